#pragma once

#include <optional>
#include <string>

#include "game/career/Match/ChanceType.h"
#include "game/career/Match/MatchCommentary.h"
#include "game/career/Match/MatchRating.h"
#include "game/career/Match/MatchSides.h"

namespace kickvane {

// What the match is waiting for: a chance that was announced, and ends a moment later. He plays some, dice decide
// others.
class PendingChance {
public:
    PendingChance(MatchSides& sides, MatchCommentary& commentary, AllFigures& figures)
        : m_sides(sides), m_commentary(commentary), m_figures(figures) {}

    bool IsStandby() const { return m_kind == ChanceType::standby; }
    float Minutes() const;  // from its announcement to its end
    // What he plays of it, or standby. One that is only told may lead to another. No shot passes a solid defence.
    MiniGameType End(bool rivalIsHeld);
    void Forget() { m_kind = ChanceType::standby; }

    void ChanceForPlayer(bool isGoalChance);
    void ChancePlayerWonBall();
    // Of whichever side attacks. It counts as his when he is on the pitch and they leave it to him.
    void ChanceSetPiece(ChanceType kind, bool isOnPitch);
    void ChanceShoot(std::optional<bool> goesIn = {});  // none: luck decides
    void ChanceIntercept();
    void ChanceMoveForward();

private:
    void Await(ChanceType kind, bool isHis = false);
    void Shoot(const std::string& line, std::optional<bool> goesIn = {});
    void Tell(const std::string& key, Comment kind = Comment::Plain);  // of whoever attacks
    void EndShot(bool isHeld);
    void EndIntercept();
    void EndMoveForward();

    MatchSides& m_sides;
    MatchCommentary& m_commentary;
    AllFigures& m_figures;
    ChanceType m_kind = ChanceType::standby;
    std::optional<bool> m_goesIn;
};

}  // namespace kickvane
