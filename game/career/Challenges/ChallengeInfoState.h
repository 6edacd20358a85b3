#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "game/career/Challenges/ChallengeDataList.h"
#include "game/career/Challenges/ChallengeHistoricalData.h"
#include "game/career/Challenges/ChallengePlayerData.h"
#include "game/career/World/Encuentro.h"

namespace kickvane {

// Where the player stands with the events. Large parts of the game behave differently in an event match and ask
// IsChallengeState.
class ChallengeInfoState : public engine::Trackable {
public:
    enum class ChallengeState {
        None,
        NoneButInitialized,
        ChallengeMNGLoaded,
        PreMatchChallengeMenu,
        MatchChallengeMenu,
        RefleshChallengeMenu,
        PlayingMatchChallenge
    };
    enum class ChallengeMatchResult { WIN, LOSE };
    // What the events panel shows of a run.
    struct TweeneableInfoChallenge {
        int CurrentCoinReward = 0, NextCoinReward = 0, NumVictoriesPlayer = 0;
        float Progress = 0;
    };

    ChallengeInfoState();
    ~ChallengeInfoState() override;

    static bool IsChallengeState(ChallengeState state);
    // An event match is being prepared or played.
    static bool IsChallengeMatch();
    // That one, else his season's next match.
    static std::shared_ptr<Encuentro> ComingMatch();

    engine::Event<> BackFromPreMatch;
    std::optional<TweeneableInfoChallenge> BackupOldInfoPreMatch;  // since a match, until the panel takes it
    TweeneableInfoChallenge InfoNow() const;                       // of the run that he has joined
    ChallengeState CurrentChallengeState = ChallengeState::None;
    ChallengeDataList ListChallengesData;
    ChallengeHistoricalData ChallengeHistorical;
    std::shared_ptr<Encuentro> MatchData;  // the next one of his event; home: the player's side
    int TeamIDOpponent() const { return MatchData->EquipoVisitanteID(); }
    bool IsPlayerInscribedInChallenge() const { return m_challenge != nullptr; }
    // Both or none.
    ChallengeData* CurrentChallenge() const { return m_challenge.get(); }
    const ChallengePlayerData* CurrentChallengePlayerData() const { return m_challenge ? &*m_run : nullptr; }

    void Reflesh(const std::function<void()>& callback = {});
    void Reset();
    bool ParseChallengeDataFromJson(const std::string& text);
    bool TryLoadFallbackChallengeData(const std::string& reason);
    // Without a team: for events in which he has none to choose.
    void InscribeInChallenger(const std::string& event, bool isFree);
    void InscribeInChallenger(const std::string& event, int team, bool isFree);
    void DeletedSuscripcionInChallenger();

    // The match counts as lost from kick-off until its result is known.
    void SaveOfflineProgress(ChallengeMatchResult result);
    bool LoadOfflineProgress();  // true when there was one to count
    void UpdateChallengePostMatch(ChallengeMatchResult result, int opponent);
    void SaveProgressInChallenge();
    void SaveOfflineRewardGiven();
    bool IsOnlyOfflineRewardGiven() const;
    void CommitRewardGivenSaved();
    // A run for his own club goes with him when he moves: the season may no longer know the club that he has left.
    void FollowOwnClub();
    int FindNextOpponent();
    void FinishChallengeMatchMode();

    // Catalogue, history and run of a career.
    void LoadCareer(int profile);
    // An event has begun or ended since the catalogue was read.
    bool IsCatalogueOutdated() const;

    // Where the list of events lies.
    inline static std::string CatalogueAddress = "Assets/ArtRes/GameRes/data/Data_Challenges";

    static const std::string& FallbackChallengeEventJson();

private:
    void Store(engine::Json records);
    void LoadCatalogue();
    void DropEventsPlayedOnce();
    using Run = std::optional<ChallengePlayerData>;
    static Run ParseChallengePlayerDataFromJson(const engine::Json& record);
    std::shared_ptr<ChallengeData> EventOf(const Run& run) const;  // none when the catalogue lacks it
    void TakeUpRun();
    void PrepareMatch(int opponent);

    engine::DateTime m_catalogueRead;
    Run m_run;                                   // in the event that he joined last
    std::shared_ptr<ChallengeData> m_challenge;  // that event; none while the catalogue lacks it
    Run m_waitingRun;                            // in one that it lacked when he joined another
};

}  // namespace kickvane
