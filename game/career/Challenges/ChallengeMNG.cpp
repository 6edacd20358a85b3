#include "game/career/Challenges/ChallengeMNG.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeEntry.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Rewards/Rewards.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Platform/WebPicture.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using State = ChallengeInfoState::ChallengeState;

ChallengeMNG::ChallengeMNG() : m_state(std::make_unique<ChallengeInfoState>()) {}

void ChallengeMNG::OnStart() {
    m_state->CurrentChallengeState = State::None;
    m_state->BackFromPreMatch.AddOnce(this, &ChallengeMNG::BackFromPreMatch);
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &ChallengeMNG::OnProfileLoaded);
}

void ChallengeMNG::OnProfileLoaded(int profile) {
    m_state->LoadCareer(profile);
    m_state->CurrentChallengeState = State::NoneButInitialized;
}

// The list is read anew after every match; its pictures are not.
void ChallengeMNG::DownloadIcons() {
    std::vector<std::shared_ptr<ChallengeData>> missing;
    for (const auto& event : m_state->ListChallengesData) {
        if (!event->IsDownloadedImage()) continue;
        event->ImageDownloaded = m_icons[event->IconPath];
        if (!event->ImageDownloaded) missing.push_back(event);
    }
    Run(DownloadInTurn(std::move(missing)));
}

// One after another: all at once they would keep his login and his saves waiting.
engine::Task<> ChallengeMNG::DownloadInTurn(std::vector<std::shared_ptr<ChallengeData>> events) {
    for (const auto& event : events) {
        const auto icon = co_await WebPicture::Load(event->IconPath, BuildSettings::ContentServer());
        m_icons[event->IconPath] = event->ImageDownloaded = icon;
    }
}

// --- matches

void ChallengeMNG::StartChallengeMatch() {
    const ChallengePlayerData* run = m_state->CurrentChallengePlayerData();
    if (!run) return;
    m_state->FollowOwnClub();
    for (const int side : {run->IdTeamPlayer, m_state->TeamIDOpponent()})
        if (!FootballWorld::Current().FindEquipo(side))
            return engine::LogWarning("The event {} can't be played: the world has no team {}", run->IdEventChallenge,
                                      side);
    m_state->CurrentChallengeState = State::PreMatchChallengeMenu;
    OnChallengeMatchPrepared();
}

void ChallengeMNG::BackFromPreMatch() { m_state->CurrentChallengeState = State::MatchChallengeMenu; }

// --- prizes

std::vector<Gift> ChallengeMNG::FinishChallengeAndGiveRewards(const std::function<void()>& onFinished) {
    if (!m_state->CurrentChallenge() || m_state->IsOnlyOfflineRewardGiven()) return {};
    const std::string code = GetRewardCode();
    std::vector<Gift> gifts;
    {
        // The end of the run and its prize are stored together: the prize is neither lost nor given twice.
        const engine::Files::Together together;
        m_state->SaveOfflineRewardGiven();
        m_state->DeletedSuscripcionInChallenger();
        gifts = Rewards::SaveRewardCode(code);
        m_state->CommitRewardGivenSaved();
    }
    m_state->Reflesh(onFinished);
    return gifts;
}

std::string ChallengeMNG::GetRewardCode() const {
    const ChallengeData* event = m_state->CurrentChallenge();
    const ChallengePlayerData* run = m_state->CurrentChallengePlayerData();
    if (!event || !run) return {};
    const std::string coins = event->IsPaidWithSoftCoins ? "" : engine::format("Coins,{}", run->GetCurrentReward());
    if (run->NumVictoriesPlayer < event->TotalStages) return coins;
    const std::string prize =
        event->AreALotOfRewards()
            ? event->GetCurrentJSONRewardCode()
            : engine::format("{},{}", ChallengeData::GetTypeInString(event->FinalRewardType), GetNameRewards(*event));
    return coins.empty() ? prize : prize + ";" + coins;
}

std::string ChallengeMNG::GetNameRewards(const ChallengeData& data) {
    if (IsAlternativeRewards(data)) {
        const auto owned = GetAllItemsBoughtByPlayer();
        for (const std::string& item : data.FinalRewardAlt)
            if (!Contains(owned, engine::ReplaceAll(item, "Cuerpo256_", ""))) return item;
        return data.FinalRewardAlt.back();
    }
    return data.FinalRewardType == ChallengeRewardType::BOOTS ? GetRealNameBoots(data.FinalReward) : data.FinalReward;
}

std::string ChallengeMNG::GetRealNameBoots(const std::string& boots) {
    return FinalRewardData::GetNameBootsReward(boots);
}

std::vector<std::string> ChallengeMNG::GetAllItemsBoughtByPlayer() {
    const UserProfileData& profile = PlayerMNG::Required().GetUserProfileData();
    std::vector<std::string> items = profile.BoughtItems;
    AddOnce(items, profile.Tattoo);
    return items;
}

ComprableApperance* ChallengeMNG::GetComprableApperanceRewardAppearance(const std::string& item) {
    return ShopMNG::Required().GetAppearance().Get(Gift::Of("Appearance," + item).name);
}

ComprableApperance* ChallengeMNG::GetComprableApperanceRewardAppearance(const ChallengeData& data) {
    return GetComprableApperanceRewardAppearance(GetNameRewards(data));
}

// --- questions

bool ChallengeMNG::IsHalloweenChallenge() {
    // The gallery dresses footballers without any managers.
    ChallengeMNG* events = Instance();
    const ChallengeData* event = events ? events->State().CurrentChallenge() : nullptr;
    return event && ChallengeInfoState::IsChallengeMatch() &&
           event->HolidayType == ChallengeData::HolidayEType::HALLOWEEN;
}

// Without a date he has never looked: all of them are new to him, as soon as he may take part.
bool ChallengeMNG::IsThereSomeUserNotification() const {
    if (!ChallengeEntry::IsLevelPlayerGreaterThanMinLevel()) return false;
    const auto seen =
        ParseDateTimeFromString(engine::Settings::GetText(PlayerPrefKeys::LAST_TIME_BEGIN_CHALLENGE_LIST()), true);
    return seen.value_or(engine::DateTime{}) < m_state->ListChallengesData.GetBeginDateOfChallengeMostFar();
}

std::vector<std::string> ChallengeMNG::CreateUserNotifications() const {
    if (!IsThereSomeUserNotification()) return {};
    return {engine::Localization::Get("K_Notification_NewEvent")};
}

std::optional<engine::DateTime> ChallengeMNG::ParseDateTimeFromString(const std::string& text, bool dayFirst) {
    const auto parts = engine::Split(text, ' ');
    const auto date = engine::Split(parts[0], '/');
    const auto time = engine::Split(parts.size() > 1 ? parts[1] : std::string(), ':');
    if (date.size() < 3 || time.size() < 2) return {};
    const auto month = date[dayFirst ? 1 : 0], day = date[dayFirst ? 0 : 1];
    return engine::DateTime::Parse(engine::format("{:02}/{:02}/{:04} {:02}:{:02}:00", engine::ToInt(month, -1),
                                                  engine::ToInt(day, -1), engine::ToInt(date[2], -1),
                                                  engine::ToInt(time[0], -1), engine::ToInt(time[1], -1)));
}

ENGINE_LASTING(ChallengeMNG);

}  // namespace kickvane
