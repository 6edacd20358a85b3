#include "game/career/Challenges/ChallengeInfoState.h"

#include <algorithm>
#include <exception>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Content/TableLoading.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using engine::Settings;
using Change = ChallengeHistoricalData::Change;

namespace {

// The runs and the history.
const CareerFile EventsFile("ChallengeEvents");
constexpr const char* RunRecord = "ChallengeEvent";
constexpr const char* WaitingRunRecord = "ChallengeEventWaiting";
constexpr const char* HistoryRecord = "ChallengeEventHistorical";

// He plays for the home side, whichever is his club.
class EventMatch : public Encuentro {
public:
    using Encuentro::Encuentro;
    bool PlayerIsLocal() const override { return true; }
};

// Earlier versions kept each record as a text, which outgrew what a file may hold.
std::string RecordText(const engine::Json& record) {
    return record.GetKind() == engine::Json::Kind::Text ? record.Text() : record.WriteTexts();
}

}  // namespace

ChallengeInfoState::ChallengeInfoState() = default;
ChallengeInfoState::~ChallengeInfoState() = default;

bool ChallengeInfoState::IsChallengeState(ChallengeState state) {
    const ChallengeMNG* events = ChallengeMNG::Instance();  // a play or a season may run alone, as in the gallery
    return events && events->State().CurrentChallengeState == state;
}

bool ChallengeInfoState::IsChallengeMatch() {
    return IsChallengeState(ChallengeState::PreMatchChallengeMenu) ||
           IsChallengeState(ChallengeState::PlayingMatchChallenge);
}

std::shared_ptr<Encuentro> ChallengeInfoState::ComingMatch() {
    return IsChallengeMatch() ? ChallengeMNG::Required().State().MatchData : NextFixture();
}

// --- catalogue and run

void ChallengeInfoState::LoadCareer(int profile) {
    Reset();
    ChallengeHistorical = {};
    MatchData.reset();
    m_progressText.clear();
    m_waitingText.clear();
    EventsFile.Load(profile, [this](const engine::Json& record) {
        const std::string progress = RecordText(record[RunRecord]);
        const std::string waiting = record.Has(WaitingRunRecord) ? record[WaitingRunRecord].WriteTexts() : "";
        for (const std::string& text : {progress, waiting})  // one that can't be read is damage like any other
            if (const auto run = engine::Json::Parse(text)) ChallengePlayerData{*run};
        ChallengeHistorical = ChallengeHistoricalData(engine::Json::ParseOrThrow(RecordText(record[HistoryRecord])));
        m_progressText = progress;
        m_waitingText = waiting;
    });
    // The run of an ended event was stored before its mark.
    CommitRewardGivenSaved();
    LoadCatalogue();
    const bool endedInMatch = LoadOfflineProgress();
    if (endedInMatch && m_playerData->LastResult == ChallengePlayerData::ChallengeMatchResultNullable::LOSE)
        ChallengeMNG::Required().OnMatchForfeited();
}

void ChallengeInfoState::LoadCatalogue() {
    m_catalogueRead = engine::Clock::Now();
    if (!ParseChallengeDataFromJson(LoadTableText(CatalogueAddress).value_or(""))) TryLoadFallbackChallengeData("");
    if (!EventOf(m_progressText) && EventOf(m_waitingText)) std::swap(m_progressText, m_waitingText);
    ParseChallengePlayerDataFromJson(m_progressText);
    DropEventsPlayedOnce();
    ChallengeMNG::Required().DownloadIcons();
}

void ChallengeInfoState::DropEventsPlayedOnce() {
    ListChallengesData = ListChallengesData.FilterDataListByEventsNotPlayed(
        ChallengeHistorical.ListIdEventsPlayedOneTimeOnly, m_challenge ? m_challenge->IdChallenge : "");
}

bool ChallengeInfoState::IsCatalogueOutdated() const {
    const auto hasPassed = [this](engine::DateTime date) {
        return m_catalogueRead < date && date <= engine::Clock::Now();
    };
    return std::ranges::any_of(ListChallengesData, [&](const auto& event) {
        return hasPassed(event->BeginChallengeDate) || (!event->IsNeverEnd && hasPassed(event->EndChallengeDate));
    });
}

void ChallengeInfoState::Reflesh(const std::function<void()>& callback) {
    CurrentChallengeState = ChallengeState::RefleshChallengeMenu;
    Reset();
    LoadCatalogue();
    if (callback) callback();
}

void ChallengeInfoState::Reset() {
    ListChallengesData = {};
    m_challenge.reset();
    m_playerData.reset();
}

bool ChallengeInfoState::ParseChallengeDataFromJson(const std::string& text) {
    if (text.empty()) return false;
    try {
        ListChallengesData = ChallengeDataList(engine::Json::ParseOrThrow(text));
        return true;
    } catch (const std::exception& error) {
        engine::LogError("The catalogue of events can't be read: {}", error.what());
        return false;
    }
}

bool ChallengeInfoState::TryLoadFallbackChallengeData(const std::string&) {
    return ParseChallengeDataFromJson(FallbackChallengeEventJson());
}

std::shared_ptr<ChallengeData> ChallengeInfoState::EventOf(const std::string& run) const {
    const auto record = engine::Json::Parse(run);
    return record ? ListChallengesData.SearchChallengeDataById((*record)["ID"].Text()) : nullptr;
}

bool ChallengeInfoState::ParseChallengePlayerDataFromJson(const std::string& text) {
    const auto event = EventOf(text);
    if (!event) {
        ListChallengesData = ListChallengesData.FilterDataListByEnable();
        return false;
    }
    m_playerData = std::make_unique<ChallengePlayerData>(engine::Json::ParseOrThrow(text));
    m_challenge = event;
    ListChallengesData = ListChallengesData.FilterDataListByEnableNotCheckChallengePlayer(*m_playerData);
    ListChallengesData.PutFirstChallengePlayerData(ListChallengesData.SearchChallengeDataIndexById(event->IdChallenge));
    PrepareMatch(FindNextOpponent());
    return true;
}

void ChallengeInfoState::PrepareMatch(int opponent) {
    MatchData = std::make_shared<EventMatch>(m_playerData->IdTeamPlayer, opponent);
}

void ChallengeInfoState::FollowOwnClub() {
    if (!m_playerData || m_challenge->Type != ChallengeData::ChallengeType::OWN_TEAM) return;
    const int club = PlayerMNG::Required().EquipoID();
    m_playerData->IdTeamPlayer = club;
    PrepareMatch(TeamIDOpponent() == club ? FindNextOpponent() : TeamIDOpponent());
}

int ChallengeInfoState::FindNextOpponent() {
    ChallengePlayerData& run = *m_playerData;
    const ChallengeData& event = *m_challenge;
    const bool hasLost = run.LastResult == ChallengePlayerData::ChallengeMatchResultNullable::LOSE;
    if (hasLost && run.LastTeamOpponent != run.IdTeamPlayer) return run.LastTeamOpponent;
    if (run.TeamsPlayed.size() >= event.Teams.size()) run.TeamsPlayed.clear();
    const bool lastStage = run.NumVictoriesPlayer >= event.TotalStages - 1;
    if (event.Type == ChallengeData::ChallengeType::ONE_VS_ONE && lastStage && event.TeamToChoose.size() >= 2)
        return event.TeamToChoose[event.TeamToChoose[0] == run.IdTeamPlayer ? 1 : 0];

    const auto candidates = [&] {
        std::vector<int> teams = event.Teams;
        std::erase_if(teams, [&](int team) { return team == run.IdTeamPlayer || Contains(run.TeamsPlayed, team); });
        return teams;
    };
    auto teams = candidates();
    if (teams.empty() || (teams.size() == 1 && teams[0] == run.LastTeamOpponent)) {
        run.TeamsPlayed.clear();
        teams = candidates();
    }
    if (teams.size() > 1) std::erase(teams, run.LastTeamOpponent);
    if (teams.empty()) return 0;
    // What is stored decides, so that each start draws the one whom he has read of.
    const std::string stored = ChallengeHistorical.Text() + std::to_string(run.NumMatchesPlayed());
    return engine::RandomStream(static_cast<std::uint32_t>(std::hash<std::string>()(stored))).Pick(teams);
}

// --- joining and leaving

void ChallengeInfoState::InscribeInChallenger(const std::string& event, bool isFree) {
    const auto data = ListChallengesData.SearchChallengeDataById(event);
    if (const int team = data ? data->GetGivenTeam() : 0; team != 0) InscribeInChallenger(event, team, isFree);
}

void ChallengeInfoState::InscribeInChallenger(const std::string& event, int team, bool isFree) {
    const auto data = ListChallengesData.SearchChallengeDataById(event);
    if (!data) return;
    if (!m_challenge && m_progressText.size() > 2) m_waitingText = m_progressText;
    ChallengePlayerData run;
    run.IdEventChallenge = event;
    run.IdTeamPlayer = team;
    run.IsPlayingFree = isFree;
    auto records = ChallengeHistorical.GetSaveRecordingData(*data, Change::Joined);
    records[RunRecord] = run.TextAtJoining();
    Store(records);
    ParseChallengePlayerDataFromJson(m_progressText);
}

void ChallengeInfoState::DeletedSuscripcionInChallenger() {
    if (!m_challenge) return;
    const bool won = m_playerData->NumVictoriesPlayer >= m_challenge->TotalStages && m_playerData->NumLosesPlayer < 3;
    auto records = ChallengeHistorical.GetSaveRecordingData(*m_challenge, won ? Change::Won : Change::Lost);
    records[RunRecord] = "{}";
    Store(records);
    m_playerData.reset();
    m_challenge.reset();
}

void ChallengeInfoState::Store(const ChallengeHistoricalData::RecordMap& records) {
    if (const std::string* run = records.Find(RunRecord)) m_progressText = *run;
    EventsFile.Save(engine::Json::Object()
                        .Set(HistoryRecord, engine::Json::ParseOrThrow(records.At(HistoryRecord)))
                        .Set(RunRecord, engine::Json::Parse(m_progressText).value_or(engine::Json::Object()))
                        .Set(WaitingRunRecord, engine::Json::Parse(m_waitingText).value_or(engine::Json::Object())));
}

// --- results

void ChallengeInfoState::SaveOfflineProgress(ChallengeMatchResult result) {
    if (!m_playerData) return;
    Settings::SetText(PlayerPrefKeys::CHALLENGE_PENDING_RESULT(),
                      engine::format("{}#{}#{}", m_playerData->IdEventChallenge,
                                     result == ChallengeMatchResult::WIN ? "WIN" : "LOSE", TeamIDOpponent()));
}

bool ChallengeInfoState::LoadOfflineProgress() {
    const std::string key = PlayerPrefKeys::CHALLENGE_PENDING_RESULT();
    if (!m_playerData) {
        Settings::Delete(key);
        return false;
    }
    const auto parts = engine::Split(Settings::GetText(key), '#');
    if (parts.size() < 3 || parts[0] != m_playerData->IdEventChallenge) return false;
    UpdateChallengePostMatch(parts[1] == "WIN" ? ChallengeMatchResult::WIN : ChallengeMatchResult::LOSE,
                             engine::ToInt(parts[2]));
    PrepareMatch(FindNextOpponent());
    return true;
}

void ChallengeInfoState::UpdateChallengePostMatch(ChallengeMatchResult result, int opponent) {
    using Result = ChallengePlayerData::ChallengeMatchResultNullable;
    if (result == ChallengeMatchResult::WIN) {
        ++m_playerData->NumVictoriesPlayer;
        m_playerData->LastResult = Result::WIN;
    } else {
        ++m_playerData->NumLosesPlayer;
        m_playerData->UpdateDifficultyAfterLose();
        m_playerData->LastResult = Result::LOSE;
    }
    m_playerData->LastTeamOpponent = opponent;
    AddOnce(m_playerData->TeamsPlayed, opponent);
    SaveProgressInChallenge();
}

void ChallengeInfoState::SaveProgressInChallenge() {
    // The mark goes first: a match counts once at most.
    Settings::Delete(PlayerPrefKeys::CHALLENGE_PENDING_RESULT());
    Settings::Save();
    auto records = ChallengeHistorical.GetSaveRecordingData(*m_challenge, Change::Played);
    records[RunRecord] = m_playerData->TextAfterMatch();
    Store(records);
}

void ChallengeInfoState::FinishChallengeMatchMode() {
    CurrentChallengeState = ChallengeState::NoneButInitialized;
    if (m_playerData) BackupOldInfoPreMatch = InfoNow();
    LoadOfflineProgress();
}

ChallengeInfoState::TweeneableInfoChallenge ChallengeInfoState::InfoNow() const {
    return {.CurrentCoinReward = m_playerData->GetCurrentReward(),
            .NextCoinReward = m_playerData->GetNextReward(),
            .NumVictoriesPlayer = m_playerData->NumVictoriesPlayer,
            .Progress = m_playerData->GetCurrentProgresss()};
}

// --- prizes

void ChallengeInfoState::SaveOfflineRewardGiven() {
    const std::string key = PlayerPrefKeys::CHALLENGE_GIFT_GIVEN();
    Settings::SetText(key, key);
}
bool ChallengeInfoState::IsOnlyOfflineRewardGiven() const {
    return Settings::Has(PlayerPrefKeys::CHALLENGE_GIFT_GIVEN());
}

void ChallengeInfoState::CommitRewardGivenSaved() {
    if (!IsOnlyOfflineRewardGiven()) return;
    // The game was closed between the prize and the end of its run.
    if (!m_challenge && m_progressText.size() > 2) {
        m_progressText = "{}";
        Store({{HistoryRecord, ChallengeHistorical.Text()}});
    }
    Settings::Delete(PlayerPrefKeys::CHALLENGE_GIFT_GIVEN());
}

}  // namespace kickvane
