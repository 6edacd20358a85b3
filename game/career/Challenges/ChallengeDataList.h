#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/career/Challenges/ChallengeData.h"

namespace kickvane {

// The catalogue of events, in the order of their groups.
class ChallengeDataList {
public:
    struct HeaderChallenge {
        std::string TextHeader;
        std::vector<std::string> IdsChallenge;
    };

    ChallengeDataList() = default;
    // Raises JsonError when any of it can't be read.
    explicit ChallengeDataList(const engine::Json& list);

    int MinLevelLimit = 0;
    bool IsEnabledEvents = false;
    std::vector<HeaderChallenge> EventHeaders;

    int Length() const { return static_cast<int>(m_events.size()); }
    ChallengeData& operator[](int place) const { return *m_events[static_cast<std::size_t>(place)]; }
    auto begin() const { return m_events.begin(); }
    auto end() const { return m_events.end(); }

    std::vector<std::string> GetAllHeaders() const;  // the panel shows no titles yet
    std::string GetHeaderEvent(const std::string& id) const;
    std::shared_ptr<ChallengeData> SearchChallengeDataById(const std::string& id) const;  // none when absent
    int SearchChallengeDataIndexById(const std::string& id) const;                        // -1 when absent
    void PutFirstChallengePlayerData(int place);
    engine::DateTime GetBeginDateOfChallengeMostFar() const;

    ChallengeDataList FilterDataList(const std::function<bool(const ChallengeData&)>& keep) const;
    ChallengeDataList FilterDataListByEnable() const { return FilterDataList(ChallengeData::IsEnableEvent); }
    ChallengeDataList FilterDataListByEnableNotCheckChallengePlayer(const ChallengePlayerData& run) const;
    ChallengeDataList FilterDataListByEventsNotPlayed(const std::vector<std::string>& playedOnce,
                                                      const std::string& joined) const;

private:
    std::vector<std::shared_ptr<ChallengeData>> m_events;
};

}  // namespace kickvane
