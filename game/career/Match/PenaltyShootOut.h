#pragma once

#include <optional>

namespace kickvane {

// Five kicks for each side, the last one arranged so that somebody wins. The user takes one.
class PenaltyShootOut {
public:
    int PenaltyCount = 0, PenaltyGoalsHome = 0, PenaltyGoalsVisitor = 0;

    bool IsDecided() const;
    // Whether the next kick goes in. None: he takes it himself, as he does once while he is on the pitch.
    std::optional<bool> LaunchPenalty(bool isOwn, bool isHome, bool isOnPitch);
    void CountPenalty(bool isHome, bool scored, bool isHis) {
        if (scored) ++(isHome ? PenaltyGoalsHome : PenaltyGoalsVisitor);
        ++PenaltyCount;
        m_hasScored |= isHis && scored;
    }

private:
    static constexpr int Kicks = 10;
    bool m_hasShot = false, m_hasScored = false;
};

}  // namespace kickvane
