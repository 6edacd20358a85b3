// From a new player to his first club: a match for his country, and the choice between those who would take him.
#include <array>

#include "engine/core/Random.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialMatch.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Platform/RenamePanel.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {
namespace {

using Steps = TutorialManager::TutorialSteps;
using engine::Settings;

constexpr int BeginnersAge = 16;

int FindOpponent(int nation) {
    constexpr std::array Opponents{175, 75, 62, 201, 95, 9, 133, 28, 71, 41};
    int opponent = nation;
    while (opponent == nation) opponent = Opponents[static_cast<std::size_t>(engine::Random::Int(0, Opponents.size()))];
    return opponent;
}

std::shared_ptr<CompeticionBase> FinalOfTheWorld() {
    return FootballWorld::Current().Competiciones().Get(CompetitionId::WorldFinal);
}

}  // namespace

// --- who he is, until a career knows it

void TutorialManager::RememberNewPlayer(bool hasWonFinal) {
    const PlayerMNG& player = PlayerMNG::Required();
    Settings::SetText(PlayerPrefKeys::NEW_PLAYER(), engine::Json()
                                                        .Set("name", player.getName())
                                                        .Set("nation", player.NacionID())
                                                        .Set("number", player.TShirtNumber())
                                                        .Set("hasWonFinal", hasWonFinal)
                                                        .WriteTyped());
}

engine::Json TutorialManager::NewPlayer() {
    return engine::Json::Parse(Settings::GetText(PlayerPrefKeys::NEW_PLAYER())).value_or(engine::Json());
}

bool TutorialManager::ResumeAfterFinal() {
    const engine::Json player = NewPlayer();
    const int nation = player["nation"].Int();
    if (!player["hasWonFinal"].Flag() || !FootballWorld::Current().FindEquipo(nation)) return false;
    PlayerMNG::Required().InitializeVars(player["name"].Text(), 0, nation, false, player["number"].Int(), BeginnersAge);
    OnTutorialMatchFinished();
    return true;
}

// --- the match

void TutorialManager::StartTutorialMatch(const std::string& playerName, int nationId, int shirtNumber) {
    SetTutorialProgress(Steps::TutorialMatch, 0, false);
    PlayerMNG::Required().InitializeVars(playerName, 0, nationId, false, shirtNumber, BeginnersAge);
    // Another career may have been loaded before, in the same run.
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &TutorialManager::LoadTutorial);
    if (DEBUG_SkipTutorialMatch) return OnTutorialMatchFinished();
    TutorialFixture = std::make_shared<Encuentro>(nationId, FindOpponent(nationId));
    TutorialFixture->SetGolesVisitante(2);
    TutorialCompetition = FinalOfTheWorld();
    HabilidadesMNG::Required().SetTutorialSkills(70, 100, 70, 70);
    MaterialsMNG& kits = MaterialsMNG::Required();
    kits.SetCasosEquipacion(0);
    kits.SetEquipaciones(*TutorialFixture);
    kits.SetupTShirtsSprites(*TutorialFixture);
    SceneDirector::Required().StartMatchTuto();
}

void TutorialManager::HandleTutorialMatch() {
    if (auto* match = TutorialMatch::Instance(); match && !DEBUG_SkipTutorialMatch)
        match->Begin(TutorialFixture);
    else
        OnTutorialMatchFinished();
}

void TutorialManager::OnTutorialMatchFinished() {
    HabilidadesMNG::Required().SetTutorialSkills(0, 0, 0, 0);
    SetTutorialProgress(Steps::SelectTeam, 0, false);
    SceneDirector& director = SceneDirector::Required();
    const bool asksForName = ShouldShowGainCustomersRenameTutorial() &&
                             Settings::GetInt(PlayerPrefKeys::GAIN_CUSTOMERS_RENAME_TUTORIAL()) != 1;
    director.OnMenuLoadCallback.AddOnce(
        this, asksForName ? &TutorialManager::ShowRename : &TutorialManager::StartTutorialSelectTeam);
    director.FinishMatch();
}

// --- the name, for those who were in a hurry to play

int TutorialManager::GainCustomerId() {
    static const int id = engine::Random::Int(0, 2);
    return id;
}

bool TutorialManager::ShouldShowGainCustomersRenameTutorial() {
    return Services::TTFeedSystem && Services::TTFeedSystem->FeedType == FeedType::GainCustomers &&
           GainCustomerId() == 1;
}

bool TutorialManager::IsGainCustomersRenameTutorialPending() const {
    return Settings::GetInt(PlayerPrefKeys::GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING()) == 1;
}

void TutorialManager::ShowRename() {
    SceneDirector::Required().OnMenuLoadCallback.Remove(this, &TutorialManager::ShowRename);
    MenuScene::Required().HideMainNavPanel();
    Settings::SetInt(PlayerPrefKeys::GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING(), 1);
    Services::UI->OpenPanel<RenamePanel>(
        UILayer::Popup, RenamePanelArgs::Create(PlayerMNG::Required().getName(), [this](const std::string&) {
            CompleteGainCustomersRenameTutorial();
            RememberNewPlayer(true);
            StartTutorialSelectTeam();
        }));
}

void TutorialManager::CompleteGainCustomersRenameTutorial() {
    Settings::Delete(PlayerPrefKeys::GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING());
    Settings::SetInt(PlayerPrefKeys::GAIN_CUSTOMERS_RENAME_TUTORIAL(), 1);
}

// --- the club

void TutorialManager::StartTutorialSelectTeam() {
    SceneDirector::Required().OnMenuLoadCallback.Remove(this, &TutorialManager::StartTutorialSelectTeam);
    SetTutorialProgress(Steps::SelectTeam, 0, false);
    MenuScene::Required().ShowNewCareerGUI();
    Begin(&TutorialManager::WelcomeToClubs);
}

engine::Task<> TutorialManager::WelcomeToClubs() {
    co_await Loaded();
    Say(TUTOGIRL_RIGHT, TUTOTEXT_BOTTOM, "K_Tutorial_SelectTeam", 0.5F);
    co_await HideTutoGirlOnTap(false, 1.5F, 7.5F);
}

}  // namespace kickvane
