#include "game/pages/Testing/DebugOptions.h"

#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialMatch.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "game/pages/Messages/SeasonNews.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

DebugOptions& DebugOptions::Current() {
    static DebugOptions options;
    return options;
}

std::span<const DebugOptions::Option> DebugOptions::All() {
#define OPTION(name) {#name, &DebugOptions::name}
    static constexpr Option Options[] = {OPTION(TestRegalos),
                                         OPTION(AllAppearanceItems),
                                         OPTION(ResetPacks),
                                         OPTION(WasteXPBooster),
                                         OPTION(ZeroCoinsGems),
                                         OPTION(AllTrainingFull),
                                         OPTION(IncreaseLevel),
                                         OPTION(DecreaseLevel),
                                         OPTION(SkipTutorial),
                                         OPTION(ForceTransfers),
                                         OPTION(FastNormal),
                                         OPTION(WinMatchOn),
                                         OPTION(WinMatchOff),
                                         OPTION(FiveGoals),
                                         OPTION(TwoGoals),
                                         OPTION(ForcePenalty),
                                         OPTION(ToggleShowPlaysName),
                                         OPTION(ForceNationalMatchs),
                                         OPTION(FinishSeason),
                                         OPTION(GoToWeek),
                                         OPTION(SkipVersionEvents),
                                         OPTION(ShowPodiumNextMatch),
                                         OPTION(TestingBackendOn),
                                         OPTION(NormalBackendOn),
                                         OPTION(MarkInsideTestingGroupAB),
                                         OPTION(MarkOutsideTestingGroupAB),
                                         OPTION(MarkQADevice),
                                         OPTION(MarkNormalDevice)};
#undef OPTION
    return Options;
}

// --- wealth and rewards

void DebugOptions::TestRegalos() { RewardsMNG::Required().testRegalos = true; }

void DebugOptions::AllAppearanceItems() {
    UserProfileData& looks = PlayerMNG::Required().GetUserProfileData();
    for (const auto& [name, item] : ShopMNG::Required().GetAppearance())
        if (!looks.HasBought(item->SpriteName())) looks.BoughtItems.push_back(item->SpriteName());
    looks.SaveAppearanceToDisk();
}

void DebugOptions::ResetPacks() { OffersMNG::Required().ResetPlayerPacks(true, true); }

void DebugOptions::WasteXPBooster() {
    PlayerMNG& player = PlayerMNG::Required();
    if (XPBooster* booster = player.XPBoosterEquipped()) booster->CurrentMatchDuration = 1;
    player.UpdateXPBoosterDuration();
}

void DebugOptions::ZeroCoinsGems() {
    PlayerMNG& player = PlayerMNG::Required();
    player.AddCoins(-player.Coins());
    player.AddGems(-player.Gems());
}

// --- the footballer

void DebugOptions::AllTrainingFull() { HabilidadesMNG::Required().IncrementAll(); }

void DebugOptions::IncreaseLevel() {
    PlayerMNG& player = PlayerMNG::Required();
    player.AddExperience(player.getMaxExperience() - player.Experience(), "debug");
}

void DebugOptions::DecreaseLevel() {
    PlayerMNG& player = PlayerMNG::Required();
    if (player.Level() <= 1) return;
    PlayerMNG::Stats stats = player.GetStats();
    --stats.level;
    stats.experience = 0;
    stats.maxExp = PlayerMNG::ExperienceOfLevel(stats.level);
    player.Init(stats);
    const int boxesOwed = engine::Settings::GetInt(PlayerPrefKeys::LEVEL_BOXES_OWED());
    player.LevelUpdated();
    engine::Settings::SetInt(PlayerPrefKeys::LEVEL_BOXES_OWED(), boxesOwed);  // there is none for a level lost
    player.ExperienceDataUpdated();
    player.SaveData();
    ProfileManager::Required().UpdateSelectedProfile();
}

void DebugOptions::SkipTutorial() {
    TutorialManager& tutorial = TutorialManager::Required();
    tutorial.DEBUG_SkipTutorialMatch = tutorial.DEBUG_SkipTutorialMenu = true;
    // In the first match there is no career yet: he still has to choose a club, and the rest is skipped then.
    if (!tutorial.OnTutorialMatch())
        tutorial.SkipTutorial();
    else if (TutorialMatch* match = TutorialMatch::Instance())
        match->Skip();
}

void DebugOptions::ForceTransfers() {
    ProgressionMNG::Required().SetLastMatchMidSeason(true);
    SeasonNews::MidSeasonFlow();
}

// --- matches

void DebugOptions::FastNormal() { PartidoMNG::Required().Clock.QA_FAST(); }
void DebugOptions::WinMatchOn() { PartidoMNG::Required().SkipMatch = PartidoMNG::Skip::Win; }
void DebugOptions::WinMatchOff() { PartidoMNG::Required().SkipMatch = PartidoMNG::Skip::None; }
void DebugOptions::FiveGoals() { PartidoMNG::Required().AddPlayerGl(5); }
void DebugOptions::TwoGoals() { PartidoMNG::Required().AddPlayerGl(2); }
void DebugOptions::ForcePenalty() { PartidoMNG::Required().DEBUG_PENALTIES = true; }

void DebugOptions::ToggleShowPlaysName() {
    bool& shows = PartidoMNG::Required().bShowPlaysName;
    shows = !shows;
}

// --- the season

void DebugOptions::PlayUntil(int week, bool settlesMatches) {
    CompetitionManager& competitions = CompetitionManager::Required();
    const Temporada& season = *competitions.TemporadaActual();
    competitions.WinMatch = true;
    while (season.SemanaActualJugador() < week && !season.TemporadaJugadorFinalizada()) {
        if (settlesMatches) PartidoMNG::Required().QA_SkipMatch(true);
        competitions.SimularSiguienteJornadaWithoutSave();
    }
    competitions.WinMatch = false;
    competitions.SaveDataDirect();
    competitions.InitCurrentTemporadaGUI();
    if (auto* menu = Menu_Production_LS::Instance(); menu && MainNavigationGUI::Instance()) {
        menu->HideMainNavPanel();
        menu->ShowMainNavPanel(true);
    }
}

void DebugOptions::ForceNationalMatchs() {
    ProgressionMNG::Required().ForceNationalTeamNextSeason = true;
    FinishSeason();
}

void DebugOptions::FinishSeason() {
    const WeekCalendar& calendar = CompetitionManager::Required().TemporadaActual()->CalendarioJugador();
    if (!calendar.empty()) PlayUntil(calendar.rbegin()->first, true);
}

void DebugOptions::GoToWeek() { PlayUntil(WeekToGo, false); }

}  // namespace kickvane
