#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

class ComprableApperance;

// Carries out what the event screens ask, and knows the rules of a run.
class ChallengeMNG : public engine::Component, public engine::Single<ChallengeMNG> {
public:
    ChallengeMNG();

    ChallengeInfoState& State() const { return *m_state; }
    bool IsInternetConnected = false;  // the events button says so

    void StartChallengeMatch();                // the next one of his event
    engine::Event<> OnChallengeMatchPrepared;  // kits are chosen and the screens before the match open
    void BackFromPreMatch();
    // Pays the prize of the joined event and ends its run. Returns what he got.
    std::vector<Gift> FinishChallengeAndGiveRewards(const std::function<void()>& onFinished);

    std::string GetRewardCode() const;
    static std::string GetNameRewards(const ChallengeData& data);
    static std::string GetRealNameBoots(const std::string& boots);
    static bool IsAlternativeRewards(const ChallengeData& data) { return !data.FinalRewardAlt.empty(); }
    static std::vector<std::string> GetAllItemsBoughtByPlayer();
    static ComprableApperance* GetComprableApperanceRewardAppearance(const std::string& item);
    static ComprableApperance* GetComprableApperanceRewardAppearance(const ChallengeData& data);

    static bool IsHalloweenChallenge();
    bool IsThereSomeUserNotification() const;  // an event has begun that he hasn't seen
    std::vector<std::string> CreateUserNotifications() const;
    // "01/02/2021 13:45", day first or month first; raises JsonError for other texts.
    static std::optional<engine::DateTime> ParseDateTimeFromString(const std::string& text, bool dayFirst);

    void OnStart() override;

private:
    friend class ChallengeInfoState;
    void OnProfileLoaded(int profile);
    void DownloadIcons();
    engine::Task<> DownloadInTurn(std::vector<std::shared_ptr<ChallengeData>> events);

    std::unique_ptr<ChallengeInfoState> m_state;
    std::map<std::string, std::shared_ptr<engine::Texture>> m_icons;  // by their addresses
};

}  // namespace kickvane
