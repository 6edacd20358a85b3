#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/graphics/Model.h"
#include "engine/packages/Package.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Platform/HostActivity.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Testing/TestingJugadasMNG.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/system/Platform/CloudSaveFileCatalog.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/ProfileKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "services/LocalServices.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::SceneObject;
using engine::Scenes;

// The whole game from its first scene on, with the services in the same process.
class StartUpTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        engine::Content::MountFolder("build/content");
        engine::Content::MountFolder("content");
        engine::Packages::Places() = {.content = "content"};
        BuildSettings::UseLocalServices(engine::InsideAddress);
        engine::Settings::SetText("Language", "English");
        HostActivity::Settings().delaySeconds = 0;
        Scenes::LoadNow(OvGameManager::GlobalPersistant, engine::SceneLoad::Single);
    }
    void TearDown() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        engine::Packages::Places() = {};
        BuildSettings::UseLocalServices("");
    }

    static void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) engine::Runtime::Step(0.05);
    }
    static void Until(const char* what, const std::function<bool()>& holds) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!holds() && std::chrono::steady_clock::now() < end) {
            engine::Runtime::Step(0.05);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        if (!holds()) throw std::runtime_error(std::string("never came: ") + what);
    }
    static bool Shows(const char* name) { return Scenes::Find(name) != nullptr; }
    static void Tap(const char* name) {
        SceneObject* object = Scenes::Find(name);
        if (!object || !object->Get<engine::Button>()) throw std::runtime_error(std::string("no button: ") + name);
        object->Get<engine::Button>()->OnTap();
    }
    static void LogIn() {
        Until("the login panel", [] { return Shows("Button_Login"); });
        Tap("Button_Login");
        Until("the login panel is gone", [] { return !Shows("LoginPanel"); });
    }
    static bool IsCovered() { return LoadingScreenHelper::Required().IsLoading(); }

    void StartCareer() {
        Until("the new player", [] { return Shows("Button_Accept_Nation"); });
        Until("the transition is over", [] { return !IsCovered(); });
        Tap("Button_Accept_Nation");
        Until("his shirt", [] { return Shows("InputName"); });
        Scenes::Find("InputName")->Get<engine::TextInput>()->SetText("Leo");
        TutorialManager::Required().DEBUG_SkipTutorialMatch = true;
        Tap(Shows("Button_Accept_Centered") ? "Button_Accept_Centered" : "Button_Accept");
        Until("the clubs", [] { return Shows("ButtonClub"); });
        Until("the transition is over", [] { return !IsCovered(); });
        Tap("ButtonClub");
        Tap(Shows("Button_Accept_Centered") ? "Button_Accept_Centered" : "Button_Accept");
        Until("the newspaper", [] { return Shows("Container_Post_Newspaper") && !IsCovered(); });
        Tap("Container_Post_Newspaper/Button_Continue");
        Until("the menu", [] { return Shows("Panel_MainNav") && !IsCovered(); });
    }

    static void StartAgain() {
        engine::Runtime::Reset();
        Scenes::LoadNow(OvGameManager::GlobalPersistant, engine::SceneLoad::Single);
        LogIn();
        Until("the game again", [] {
            const bool shows = Shows("Panel_MainNav") || Shows("GetRewardsGUI") || Shows("Button_Accept_Nation") ||
                               Shows("Panel_EndCompeSeason");
            return (shows || HasPopUp()) && !LoadingScreenHelper::Required().IsCovering();
        });
    }
    static bool HasPopUp() { return OvPopUpMNG::Required().CurrentPopUp() != nullptr; }

    TestFolder m_folder;
    services::LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = "build/packages"}};
};

TEST_F(StartUpTest, APlayUnderTestComesAgainAndAgainWithoutACareer) {
    Until("the login panel", [] { return Shows("Button_Login"); });
    Tap("Button_Login");
    Until("the managers", [] { return OvGameManager::Instance() != nullptr; });
    TestingJugadasMNG& testing = *OvGameManager::Required().TestingJugadas;
    testing.Testing_MatchScene = testing.CabronMode = true;
    const auto ball = [] { return JugadasMNG::Instance() ? JugadasMNG::Required().Ball() : nullptr; };
    Until("the play", [&] { return ball() != nullptr; });
    Pass(0.5);
    EXPECT_EQ(JugadasMNG::Required().Portero()->FactorFallo, 0);
    const engine::Ref<BallShooter> first = ball();
    ASSERT_TRUE(first->Swipe()->Shoot({{24, 0, -40}, {24, 0, -60}, {24, 0, -92}}));
    Until("the play again", [&] { return !first && ball(); });
}

TEST_F(StartUpTest, ACareerIsMadeListedDeletedAndMadeAnew) {
    LogIn();
    StartCareer();
    EXPECT_EQ(ProfileManager::Required().profiles.At(0).Name, "Leo");
    for (const auto& file : CloudSaveFileCatalog::CloudSyncEntries())
        EXPECT_TRUE(engine::Files::Exists(CloudSaveFileCatalog::GetAbsolutePath(0, file)))
            << file.FileId << ": the store may have that of a deleted career";
    engine::Settings::SetInt(PlayerPrefKeys::FREE_CAREER_SLOTS(), 1);  // he had deleted it, and it came back
    engine::Settings::SetText(PlayerPrefKeys::FACIAL_HAIR_STYLE(), "Barba01");

    // At a start the only career is loaded by itself; who asks for the careers sees them listed.
    engine::Forget(OvGameManager::Required().ReloadGlobalPersistant());
    LogIn();
    Until("the list of careers", [] { return Shows("ProfileSlot"); });
    Until("the transition is over", [] { return !IsCovered(); });
    EXPECT_FALSE(Shows("Button_New Career"));

    Tap("Button_Delete");
    Until("the question", [] { return Shows("Button_Cancel"); });
    Pass(0.5);
    Tap("Button_Accept");
    Until("an empty list", [] { return Shows("Button_New Career") && !Shows("ProfileSlot"); });
    EXPECT_TRUE(ProfileManager::Required().profiles.IsEmpty());
    EXPECT_EQ(PlayerMNG::Required().GetUserProfileData().FacialHairStyle, UserProfileData::DefaultFacialHairStyle);
    EXPECT_FALSE(std::filesystem::exists(m_folder / "0"));
    engine::Runtime::Quit();
    engine::Files::Settle();
    EXPECT_FALSE(std::filesystem::exists(m_folder / "0")) << "who saves on the way out must not bring it back";

    Pass(0.6);  // the list takes one tap in half a second
    Tap("Button_New Career");
    StartCareer();
    EXPECT_EQ(ProfileManager::Required().TotalProfiles(), 1);
}

TEST_F(StartUpTest, WhoLeavesAfterASeasonsLastWhistleIsToldHowItEnded) {
    LogIn();
    StartCareer();
    TutorialManager::Required().SkipTutorial();
    CompetitionManager& competitions = CompetitionManager::Required();
    competitions.WinMatch = true;
    competitions.UpdatePlayerStats(*competitions.TemporadaActual()->GetSiguienteCompeticionJugador(),
                                   DataManager::Required().GetEquipo(PlayerMNG::Required().EquipoID()),
                                   {{.goals = 3}, 2, Statistics::MATCH_WON, 10});
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    competitions.SaveDataDirect();
    const int coins = PlayerMNG::Required().Coins();
    StartAgain();
    EXPECT_EQ(CompetitionManager::Required().TemporadaActual()->AñoActual(), 1);
    EXPECT_TRUE(Shows("Container_EndCompetition")) << "the first that he sees: home has no match to show";
    EXPECT_GT(ProfileManager::Required().CurrentProfile().Gems, 0) << "written when his files had been read";
    Tap("Container_EndCompetition/Button_Continue");
    Until("the winner's box", [&] { return PlayerMNG::Required().Coins() > coins; });
}

TEST_F(StartUpTest, ASceneThatCannotBeLoadedLeadsHome) {
    LogIn();
    StartCareer();
    TutorialManager::Required().SkipTutorial();
    engine::Files::WriteAtomic(m_folder / "broken/" + OvGameManager::MatchScene + ".xml", "<scene");
    engine::Content::MountFolder(m_folder / "broken");
    const ExpectedLog broken("PartidoJugadas3D");
    LoadingScreen::ShowLS();
    OvGameManager::Required().StartMatch();
    LoadingScreen::HideLS();  // which has to wait for the transition
    Pass(1.5);
    Until("the home page and a word", [] { return Shows("Panel_MainNav") && !IsCovered() && HasPopUp(); });
    Pass(0.2);
    EXPECT_FALSE(Shows("Panel_Loading"));
}

TEST_F(StartUpTest, TheRestartAfterABrokenSceneReadsItAnew) {
    const std::string scene = std::string(OvGameManager::NewCareerScene) + ".xml", served = m_folder / "served";
    const std::string sound = *engine::Content::Read(scene);
    engine::Files::WriteAtomic(served + "/" + scene, "<scene");
    engine::Content::MountFolder(served);
    {
        const ExpectedLog broken("Intro");
        LogIn();
        Until("a word about it", [] { return OvPopUpMNG::Instance() && HasPopUp(); });
    }
    engine::Files::WriteAtomic(served + "/" + scene, sound);
    const std::weak_ptr shirt = engine::Model::Load("Assets/ArtRes/Models/Footballer/clothes_Camiseta");
    Pass(0.5);
    Tap("Button_Accept_Centered");
    LogIn();
    Until("the new player", [] { return Shows("Button_Accept_Nation"); });
    EXPECT_TRUE(shirt.expired()) << "its file may be another one, too";
}

TEST_F(StartUpTest, ACareerWhoseListIsLostIsNotOverwritten) {
    LogIn();
    StartCareer();
    PlayerMNG::Required().AddCoins(1000);
    for (const char* name : {"Profiles", "Profiles_bkp"}) engine::Files::WriteAtomic(m_folder / name, "torn");
    const ExpectedLog damaged("is damaged");
    StartAgain();
    Until("a word about it", HasPopUp);
    OvPopUpMNG::Required().DismissPopUp();
    StartCareer();
    EXPECT_LT(PlayerMNG::Required().Coins(), 1000);
    EXPECT_TRUE(engine::Files::Exists(m_folder / "0.damaged-1/PlayerStats.txt"));
}

TEST_F(StartUpTest, ACareerOfAnUnknownClubIsRefusedAndKept) {
    LogIn();
    StartCareer();
    ProfileManager& profiles = ProfileManager::Required();
    profiles.profiles[0].TeamID = 99999;
    profiles.SaveProfilesJson(profiles.profiles);
    const ExpectedLog refused("the career can't be loaded");
    StartAgain();
    Until("a word about it", HasPopUp);
    EXPECT_TRUE(engine::Files::Exists(m_folder / "0/Temporada.txt"));
}

}  // namespace
}  // namespace kickvane
