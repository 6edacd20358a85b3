#include "engine/audio/AudioDevice.h"
#include "engine/core/Clock.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/BannerManager.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pages/Match/PartidoMenuGUI.h"
#include "game/pages/Match/ReplayMNG.h"
#include "game/pages/Tactics/BoosterSlotGUI.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/system/Basics/Wordings.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/Fingers.h"
#include "tests/support/Videos.h"

namespace kickvane {
namespace {

using engine::Label;
using engine::SceneObject;

// The screen over a running match, whose own plays end by dice or by the test.
class MatchScreenTest : public CareerTest {
protected:
    MatchScreenTest() { Player().AddGems(10); }
    void Begin() {
        m_root = engine::Template::FromText(R"(<template name="UI Root"><Page/>
            <use template="Assets/ArtRes/Prefabs/Match/MatchGUI">
              <set path=""><MatchGUI score2="Panel_Match/ScoreBoard" labelMatchSpeed="Panel_Match/Container_Comments/Button_Time_Control/Label_Speed"/></set></use>
            <use template="Assets/ArtRes/Prefabs/Match/Banner"/>
            <use template="Assets/ArtRes/Prefabs/Tactics/MatchBoosters"/><use template="Assets/ArtRes/Prefabs/Match/Replay"/>
            <use template="Assets/ArtRes/Prefabs/Tutorial/TutorialMatchGUI"/></template>)")
                     ->Instantiate();
        Wait(0.1);
        Match().StartMatch();
        The<MatchGUI>().ShowComments();
        Wait(0.1);
    }
    // On which plays run that no dice end.
    static SceneObject* Pitch() {
        return engine::Template::FromText(R"(<template>
            <object name="3DGameROOT"><use template="Assets/ArtRes/Prefabs/Game/Campo"/></object>
            <use template="Assets/ArtRes/Prefabs/Game/Jugadas"/></template>)")
            ->Instantiate();
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    static PartidoMNG& Match() { return The<PartidoMNG>(); }
    SceneObject& At(const std::string& path) { return *m_root->Child("MatchGUI/Panel_Match/" + path); }
    SceneObject& Lines() { return At("Container_Comments/Container_Match_Commentary/ScrollView/Table"); }
    SceneObject& LastLine() { return *Lines().ChildAt(Lines().ChildCount() - 1); }
    void EndPlay(OvGameEvents end) {
        OvGameEventsMNG::Instance().MatchEventResults(end);
        OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(end));
    }

    engine::Ref<SceneObject> m_root;
};

TEST_F(MatchScreenTest, TellsEveryLineOnce) {
    Begin();
    const int before = Lines().ChildCount();
    EXPECT_EQ(before, 2) << "the kick-off and his place in the squad";
    Match().Clock.SetMinute(37);
    Match().Commentary.AgregarJugada("K_PARTIDO_SHOOTGOOD1", Match().Oponente, Comment::Goal);
    EXPECT_EQ(Lines().ChildCount(), before + 1) << "at once";
    EXPECT_TRUE(LastLine().Child("Sprite_Event_Goal")->IsActive());
    EXPECT_EQ(LastLine().Find<Label>("Base_Time/Label_Time")->Text(), "37'");
    const float height = LastLine().Get<engine::Widget>()->Height();
    const auto ribbon = [&] { return LastLine().Find<engine::Widget>("Sprite_Event_Goal/Ribbon")->GetPaint(); };
    const engine::Paint rivals = ribbon();
    Match().Commentary.AgregarJugada("K_PARTIDO_SHOOTGOOD1", Match().MiEquipo, Comment::Goal);
    EXPECT_FALSE(ribbon() == rivals) << "theirs is no good news";
    Match().Commentary.AgregarJugada("K_PARTIDO_PLAYERON", -1, Comment::Boo);
    EXPECT_FALSE(LastLine().Child("Base_Time")->IsActive()) << "the same minute";
    EXPECT_TRUE(LastLine().Child("Sprite_Event_Boo")->IsActive());
    EXPECT_FALSE(LastLine().Child("Sprite_Bench")->IsActive());
    EXPECT_GT(height, 150) << "room for the ribbon";
}

TEST_F(MatchScreenTest, AGoalIsToldRightAfterTheScore) {
    Begin();
    for (int i = 0; i < 15; ++i)
        Match().Commentary.AgregarJugada("K_PARTIDO_SHOOTGOOD1", Match().Oponente, Comment::Plain);
    Wait(1);
    Match().Commentary.AgregarJugada("K_PARTIDO_SHOOTGOOD1", Match().Oponente, Comment::Goal);
    Wait(0.4);
    const auto edge = [](const SceneObject& object) { return object.Get<engine::Widget>()->PageRect().y; };
    EXPECT_GT(edge(*LastLine().Child("Sprite_Event_Goal/Ribbon")),
              edge(At("Container_Comments/Container_Match_Commentary")));
}

TEST_F(MatchScreenTest, HeReadsWhatCallsHimBeforeHePlays) {
    Begin();
    for (int i = 0; i < 15; ++i)
        Match().Commentary.AgregarJugada("K_PARTIDO_SHOOTGOOD1", Match().Oponente, Comment::Plain);
    Match().Clock.SetVelocidad(2);
    const auto edge = [](const SceneObject& object) { return object.Get<engine::Widget>()->PageRect().y; };
    for (const bool taps : {false, true}) {
        Match().PredefinedChanceForPlayer("jugadapase_0/1");
        Wait(0.5);
        EXPECT_GT(edge(LastLine()), edge(At("Container_Comments/Container_Match_Commentary")));
        if (taps) {
            fingers::Press(At("Container_Comments/Button_Time_Control/Button_Fast_01_Off")
                               .Get<engine::Widget>()
                               ->PageRect()
                               .Centre());
            Wait(0.1);
            fingers::Lift();
        } else {
            Wait(0.6);
            EXPECT_TRUE(At("Container_Comments").IsActive());
        }
        Wait(0.3);
        EXPECT_FALSE(At("Container_Comments").IsActive());
        EXPECT_EQ(MatchClock::getVelocidad(), taps ? 0 : 2) << "his tap was on a button";
        EndPlay(OvGameEvents::Gol);
        Wait(2);
    }
}

TEST_F(MatchScreenTest, AtFullTimeItStillShowsTheMatchThatWasPlayed) {
    Begin();
    SceneObject& next = At("Container_Comments/Button_Continue");
    const auto teams = [&] {
        const SceneObject& header = At("Container_Comments/Header/Container_HeaderMatch");
        return header.Find<Label>("Label_Team_Left")->Text() + header.Find<Label>("Label_Team_Right")->Text();
    };
    const std::string before = teams();
    for (const int minute : {45, 90}) {
        if (next.IsActive()) fingers::Tap(next);
        Match().Clock.SetMinute(minute);
        for (int second = 0; second < 20 && !next.IsActive(); ++second) Wait(1);
        ASSERT_TRUE(next.IsActive()) << minute;
    }
    ASSERT_TRUE(Match().getCurrentEncuentro()->EncuentroJugado());
    Wait(1);
    EXPECT_EQ(teams(), before);
}

TEST_F(MatchScreenTest, BeginsAtTheSpeedOfHisLastMatch) {
    Begin();
    fingers::Tap(At("Container_Comments/Button_Time_Control/Button_Fast_03_Off"));
    Restart();
    Begin();
    EXPECT_EQ(Match().Clock.getVelocidad(), 2);
    EXPECT_TRUE(At("Container_Comments/Button_Time_Control/Button_Fast_03_On").IsActiveSelf());
}

TEST_F(MatchScreenTest, PlaysATacticThatIsDroppedOnThePitch) {
    auto& tactics = The<BoostersMNG>();
    const Boosters::Type defence = Boosters::Type::SolidDefenseI;
    tactics.AddBooster(defence, 2);
    tactics.Equip(Boosters(defence), BoosterSlot::Sockets::Socket1);
    Begin();
    SceneObject& card = At("Container_Comments/Tactics_Slots_Ingame/Container_Tactics_01/Slot_Tactic_Booster");
    const engine::Vector2 slot = card.Get<engine::Widget>()->PageRect().Centre();

    fingers::Press(slot);
    for (const float way : {0.2F, 0.5F, 0.8F}) fingers::Move({slot.x, slot.y + way * 300});
    const int minute = Match().Clock.getMatchMinute();
    Wait(2);
    EXPECT_EQ(Match().Clock.getMatchMinute(), minute) << "the clock stands still while he thinks";
    fingers::Move({0, 0});
    fingers::Lift();
    Wait(0.2);
    EXPECT_EQ(tactics.GetBoosterAmount(defence), 1);
    EXPECT_TRUE(tactics.SolidDefenseEnabled());
    EXPECT_TRUE(LastLine().Child("Tactic_Comment")->IsActive());

    fingers::Drag(slot, {0, 0}, 6);
    EXPECT_EQ(tactics.GetBoosterAmount(defence), 1) << "each tactic helps once in a match";
}

TEST_F(MatchScreenTest, TheStrongerSideIsGreenAlsoAfterAPepTalk) {
    The<HabilidadesMNG>().UpdateAbilities(0.25F, 0.25F, 0.25F, 0.25F);
    Begin();
    const bool local = Match().MiEquipoLocal();
    const auto part = [&](bool left, const char* name) -> SceneObject& {
        return At(std::string("Container_Comments/Container_Media_Bars/Container_") + (left ? "Left" : "Right") +
                  "_Bar/" + name);
    };
    const auto isGreen = [&](bool left) { return part(left, "Bar_Fill_Upper").IsActiveSelf(); };
    const auto average = [&] {
        const std::string text = part(local, "Label_Media_Value").Get<Label>()->Text();
        return std::stof(text.substr(text.rfind(' ')));
    };
    ASSERT_TRUE(isGreen(!local) && !isGreen(local)) << "he is a beginner";
    EXPECT_EQ(average(), 0) << "as he read it before the match";
    auto& header = The<MatchGUI>().Require<HeaderMatchGUI>();
    header.IncreaseStatsBar(0.3F);
    EXPECT_TRUE(isGreen(local));
    EXPECT_FALSE(isGreen(!local));
    header.IncreaseStatsBar(0.3F);
    Wait(0.05);
    EXPECT_GE(average(), 60) << "another tactic that ends takes nothing away";

    auto& rival = The<DifficultyMNG>();
    rival.rival_power = rival.rival_technique = rival.rival_fk = rival.rival_vision = 0.3F;
    The<HabilidadesMNG>().UpdateAbilities(30, 30, 30, 30);
    header.GetDataHeader();
    EXPECT_EQ(average(), 60);
    EXPECT_FALSE(isGreen(local) || isGreen(!local)) << "nobody is stronger";
}

TEST_F(MatchScreenTest, AsksForATacticOnlyWhileHeCanPlayOne) {
    auto& tactics = The<BoostersMNG>();
    tactics.AddBooster(Boosters::Type::Corner, 1);
    tactics.Equip(Boosters(Boosters::Type::Corner), BoosterSlot::Sockets::Socket1);
    Player().SetForzarSustituto(true);
    Begin();
    const SceneObject& hint = At("Container_Comments/Tactics_Slots_Ingame/Label_Drag");
    EXPECT_FALSE(hint.IsActiveSelf()) << "nobody takes a corner from the bench";
    Match().Clock.SetVelocidad(2);
    while (Match().Clock.getMatchMinute() < Match().iMinutePlayerOn) {
        if (Match().Clock.IsDescanso()) The<MatchGUI>().OnButtonContinue();
        Wait(0.1);
    }
    EXPECT_TRUE(hint.IsActiveSelf());
    tactics.UseBooster(Boosters(Boosters::Type::Corner));
    EXPECT_FALSE(hint.IsActiveSelf()) << "it was his last one";
}

TEST_F(MatchScreenTest, TheLessonAboutTacticsWaitsUntilASubstituteComesOn) {
    auto& tactics = The<BoostersMNG>();
    tactics.AddBooster(Boosters::Type::GoalChance, 1);
    tactics.Equip(Boosters(Boosters::Type::GoalChance), BoosterSlot::Sockets::Socket1);
    Player().SetForzarSustituto(true);
    auto& guide = The<TutorialManager>();
    guide.SetTutorialProgress(TutorialManager::TutorialSteps::Boosters, 3, false);
    guide.TutorialBoosterMatchEnable = true;
    Begin();
    const SceneObject& lesson = *m_root->Child("TutorialGUI/Panel_Tutorial/TutoCommentsTactic");
    const auto playOn = [] {
        Wait(30);
        if (Match().Clock.IsDescanso()) The<MatchGUI>().OnButtonContinue();
        return Match().Clock.getMatchMinute();
    };
    EXPECT_FALSE(lesson.IsActive()) << "his card is locked";
    EXPECT_EQ(playOn(), 45);
    EXPECT_EQ(playOn(), Match().iMinutePlayerOn) << "the clock waits for his card";
    EXPECT_TRUE(lesson.IsActive());
    const SceneObject& card = At("Container_Comments/Tactics_Slots_Ingame/Container_Tactics_01/Slot_Tactic_Booster");
    fingers::Drag(card.Get<engine::Widget>()->PageRect().Centre(), {0, 0}, 6);
    EXPECT_EQ(tactics.GetBoosterAmount(Boosters::Type::GoalChance), 0);
    EXPECT_FALSE(lesson.IsActive());
    Wait(5);
    EXPECT_TRUE(Match().IsMiniJuegoTime()) << "it gives him a free kick";
}

TEST_F(MatchScreenTest, HelpsInAPlayUntilTheBallIsKicked) {
    const engine::Host host({.width = 360, .height = 640, .window = false});
    engine::Screen::SetDrawsFrames(false);
    const engine::Ref<SceneObject> pitch = Pitch();
    auto& tactics = The<BoostersMNG>();
    tactics.AddBooster(Boosters::Type::Focus, 2);
    tactics.Equip(Boosters(Boosters::Type::Focus), BoosterSlot::Sockets::Socket1);
    Begin();
    SceneObject& cards = *m_root->Child("MatchBoostersGUI/Panel_Match/Tactics_Slots_Ingame/Tactics_Slots");
    EXPECT_FALSE(cards.IsActive());
    Match().SetPlayerAsAttackTeam();
    for (const char* shot : {"jugadacorner_1/1", "jugadaarea_0/1"}) {
        Match().PredefinedChanceForPlayer(shot);
        Wait(2);
        EXPECT_TRUE(cards.IsActive()) << shot;
        EndPlay(OvGameEvents::Gol);
        Wait(2);
    }
    tactics.UseBooster(Boosters(Boosters::Type::AssistChance));
    for (int i = 0; i < 60 && !Match().IsMiniJuegoTime(); ++i) Wait(0.1);
    Wait(2);
    ASSERT_TRUE(cards.IsActive()) << "also in a play that another card has brought";
    EXPECT_TRUE(cards.Child("Container_Tactics_Timewarp/Slot_Tactic_Booster/Tactic/Deselected")->IsActive())
        << "he has none";

    const engine::Vector2 card =
        cards.Find<engine::Widget>("Container_Tactics_Focus/Slot_Tactic_Booster")->PageRect().Centre();
    fingers::Drag(card + engine::Vector2{0, 100}, card + engine::Vector2{0, 140});
    Wait(0.1);
    EXPECT_FALSE(tactics.FocusActive()) << "his finger slipped off its edge";
    fingers::Drag(card + engine::Vector2{0, 30}, card + engine::Vector2{-30, 40});
    Wait(0.1);
    EXPECT_FALSE(tactics.FocusActive()) << "his finger only slipped";
    fingers::Drag(card - engine::Vector2{60, 0}, {0, 160}, 30);  // where a swipe may begin, too
    Wait(0.1);
    EXPECT_TRUE(tactics.FocusActive());
    EXPECT_EQ(tactics.GetBoosterAmount(Boosters::Type::Focus), 1);
    EXPECT_FALSE(The<JugadasMNG>().Ball()->Swipe()->IsSwipeFinished()) << "the card was dragged, not the ball";
    EXPECT_TRUE(The<JugadasMNG>().Ball()->Swipe()->ShootEnabled);
    The<BocadillosManager>().MostrarBocadillo(BocadilloType::Gol, {});
    const SceneObject* exclamation = engine::Scenes::Find("3DGameROOT/Bocadillo");
    ASSERT_TRUE(exclamation);
    EndPlay(OvGameEvents::Gol);
    EXPECT_FALSE(exclamation->IsActive()) << "the banner speaks now";
    Wait(2);
    EXPECT_FALSE(tactics.FocusActive()) << "for one play";
    EXPECT_FALSE(At("Container_Comments/Drag_Zone_Active").IsActive()) << "he has dropped it, and not there";
    EXPECT_FALSE(cards.IsActive());
}

TEST_F(MatchScreenTest, OffersNoHelpWithATeammatesShotInAShootOut) {
    const engine::Ref<SceneObject> pitch = Pitch();
    The<BoostersMNG>().AddBooster(Boosters::Type::Focus, 1);
    The<BoostersMNG>().Equip(Boosters(Boosters::Type::Focus), BoosterSlot::Sockets::Socket1);
    Match().DEBUG_PENALTIES = true;
    Begin();
    for (int i = 0; i < 400 && !Match().IsMiniJuegoTime(); ++i) {
        if (At("Container_Comments/Button_Continue").IsActive()) The<MatchGUI>().OnButtonContinue();
        Wait(0.1);
    }
    ASSERT_TRUE(Match().Clock.PlayingPenalties() && Match().IsMiniJuegoTime());
    Wait(2);
    EXPECT_FALSE(m_root->Child("MatchBoostersGUI/Panel_Match")->IsActive());
}

TEST_F(MatchScreenTest, OffersAFailedPlayAgainForMoreAndMoreGems) {
    Begin();
    const int gems = Player().Gems(), goals = Match().GetPlayerTeamGoals();
    Match().SetPlayerAsAttackTeam();
    Match().PredefinedChanceForPlayer("jugadaarea_0/1");
    for (const int price : {2, 4}) {
        const int left = Player().Gems();
        Match().Figures.longestPass = 40;
        EndPlay(OvGameEvents::Fuera);
        EXPECT_LT(engine::Clock::Scale(), 0.5F) << "the banner comes in slow motion";
        Wait(1.7);
        EXPECT_EQ(engine::Clock::Scale(), 1);
        SceneObject& offer = *m_root->Child("ReplayGUI/PanelReplay");
        ASSERT_TRUE(offer.IsActive());
        EXPECT_EQ(offer.Find<Label>("Table_Button_Replay/Button_Replay_Gems/Sprite_fondoMoneda/Label_Price")->Text(),
                  std::to_string(price));
        fingers::Tap(*offer.Child("Table_Button_Replay/Button_Replay_Gems"));
        EXPECT_EQ(Player().Gems(), left - price);
        EXPECT_EQ(Match().Figures.longestPass, 0) << "he has taken it back";
        EXPECT_TRUE(Match().IsMiniJuegoTime());
        Wait(0.6);
    }
    EndPlay(OvGameEvents::Gol);
    Wait(1.7);
    EXPECT_EQ(Match().GetPlayerTeamGoals(), goals + 1) << "the goal counts, the failures don't";
    EXPECT_EQ(Match().getPlayerOportunity(), 1);
    EXPECT_EQ(Player().Gems(), gems - 6);

    Match().PredefinedChanceForPlayer("jugadaarea_0/2");
    const int lines = Lines().ChildCount();
    EndPlay(OvGameEvents::Enemigo);
    Wait(1.7);
    EndPlay(OvGameEvents::TimeOut);  // the ball has come to rest meanwhile
    for (int i = 0; i < 60 && Match().IsMiniJuegoTime(); ++i) Wait(0.1);
    EXPECT_FALSE(Match().IsMiniJuegoTime()) << "nobody took the offer";
    EXPECT_EQ(Lines().ChildCount(), lines + 1) << "the chance is gone, and he is told";
    EXPECT_EQ(The<ReplayMNG>().iRetryReplay, 1);

    const engine::Vector2 beside{0, -800}, cross{450, 354};
    for (const engine::Vector2 no : {beside, cross}) {
        Match().PredefinedChanceForPlayer("jugadaarea_0/3");
        EndPlay(OvGameEvents::Enemigo);
        Wait(2.2);
        EXPECT_TRUE(Match().IsMiniJuegoTime());
        fingers::Tap(no);
        Wait(0.1);
        EXPECT_FALSE(Match().IsMiniJuegoTime()) << "he needn't wait";
    }
}

TEST_F(MatchScreenTest, WhoTapsThroughTheBannerBuysNoSecondTry) {
    Videos videos;
    Begin();
    const SceneObject& offer = *m_root->Child("ReplayGUI/PanelReplay");
    const int gems = Player().Gems();
    Match().PredefinedChanceForPlayer("jugadaarea_0/1");
    EndPlay(OvGameEvents::Fuera);
    for (int tapsSinceItCame = 0; tapsSinceItCame < 8; tapsSinceItCame += offer.IsActive()) {
        fingers::Press({0, -240});  // where it asks for gems
        fingers::Lift();
        Wait(0.45);
    }
    EXPECT_EQ(Player().Gems(), gems) << "he hasn't seen it yet";
    EXPECT_TRUE(offer.IsActive());
    fingers::Tap(engine::Vector2{});
    videos.WatchToTheEnd();
    Wait(0.6);
    EXPECT_FALSE(offer.IsActive()) << "what he sees first lets him try again";
    EXPECT_EQ(Player().Gems(), gems) << "for nothing";
}

TEST_F(MatchScreenTest, SaysWhatBecameOfAPassAndOfAShot) {
    using enum OvGameEvents;
    struct Case {
        const char* play;
        std::vector<OvGameEvents> events;
        std::vector<const char*> lines;  // of commentary
        int passes;
        const char* second;  // line of the banner
    };
    const Case cases[] = {
        {"jugadapase_0/1", {Pase}, {"PASSGOOD"}, 1, nullptr},
        {"jugadapase_0/1", {Pase, Enemigo}, {"PASSGOOD", "MATEBLOCKED"}, 1, "K_Banner_GoodPass"},
        {"jugadapase_0/1", {Pase, PorteroDespeje, Fuera}, {"PASSGOOD", "MATESAVED"}, 1, "K_Banner_GoodPass"},
        {"jugadapase_0/1", {OutSide}, {"PASSBAD"}, 0, nullptr},
        {"jugadaarea_0/1", {Pase, PorteroParada}, {"MATESAVED", "CHANCEMISSED"}, 1, "K_Banner_GoodPass"},
        {"jugadaarea_0/1", {PorteroDespeje, Enemigo}, {"CHANCEMISSED"}, 0, nullptr},
        {"jugadatl_1/1", {Poste, Fuera}, {"FREEKICKBAD"}, 0, nullptr},
        {"jugadapenalti/1", {PorteroParada}, {"PENALTYBAD"}, 0, nullptr},
        {"jugadacorner_1/1", {Fuera}, {"PASSBAD"}, 0, nullptr},
        {"jugadacorner_1/1", {Pase, Fuera}, {"MATEMISSED", "CHANCEMISSED"}, 1, "K_Banner_GoodPass"},
        {"jugadaarea_0/1", {PorteroDespeje, TimeOut}, {"CHANCEMISSED"}, 0, nullptr},
        {"jugadapase_0/1",
         {PorteroDespeje, Pase, Fuera},
         {"MATEMISSED", "CHANCEMISSED"},
         1,
         nullptr}};  // no pass of his
    Begin();
    std::vector<std::string> told;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        if (key.starts_with("K_PARTIDO_")) told.push_back(key);
    }));
    for (const Case& one : cases) {
        Match().SetPlayerAsAttackTeam();
        Match().PredefinedChanceForPlayer(one.play);
        Wait(0.3);
        told.clear();
        Match().Figures = {};
        for (const OvGameEvents event : one.events) OvGameEventsMNG::Instance().InsertEvent(event);
        EndPlay(one.events.back());
        const SceneObject& second = *The<BannerManager>().Child("Container_Match_Banner/Container_SecondLine");
        EXPECT_EQ(second.IsActive(), one.second != nullptr);
        const auto isShown = [&second](const std::string& key) {
            return second.Find<Label>("Label_SecondLine")->Text() == engine::Localized(key);
        };
        if (one.second) EXPECT_TRUE(std::ranges::any_of(Wordings::AllOf(one.second), isShown));
        for (int i = 0; i < 120 && Match().IsMiniJuegoTime(); ++i) Wait(0.1);
        const auto isWordingOf = [](const std::string& key, const char* line) { return key.contains(line); };
        EXPECT_TRUE(std::ranges::equal(told, one.lines, isWordingOf)) << one.play << testing::PrintToString(told);
        EXPECT_EQ(Match().Figures.passes, one.passes) << one.play;
        const bool costsNothing = one.passes || std::string_view(one.play).starts_with("jugadacorner");
        EXPECT_EQ(Match().Figures.failures.size(), costsNothing ? 0U : 1U) << one.play;
    }
}

TEST_F(MatchScreenTest, StandsStillWhileHeIsAskedWhetherToLeaveIt) {
    const engine::Ref<SceneObject> scene =
        engine::Template::FromText("<template><LeaveQuestion/></template>")->Instantiate();
    Wait(0.1);
    engine::Host::Leave();
    EXPECT_EQ(scene->ChildCount(), 0) << "no match runs yet";
    Begin();
    OvPopUpMNG::Required().ShowPopUpOkAndCancelOnUpperLayer(
        "that he has to answer", "", "Yes", "No", [](PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); });
    Wait(0.3);
    const int minute = Match().Clock.getMatchMinute();
    engine::Clock::SetScale(0);  // the guide waits for his tap
    {
        engine::Host host({.width = 90, .height = 160, .window = false});
        engine::Host::Leave();
        Wait(0.3);
        engine::Host::Leave();
        EXPECT_TRUE(host.Step()) << "a double click leaves no match";
    }
    engine::Clock::SetScale(1);
    Wait(9);
    EXPECT_EQ(Match().Clock.getMatchMinute(), minute);
    fingers::Tap(*scene->Child("LeaveQuestion/PopUp/Container_Base/Button_Cancel"));
    fingers::Tap(*OvPopUpMNG::Required().CurrentPopUp()->Child("Container_Base/Button_Cancel"));
    Wait(9);
    EXPECT_GT(Match().Clock.getMatchMinute(), minute);
    scene->Destroy();
}

TEST_F(MatchScreenTest, AFailureNamesTheSkillThatTheSwipeAskedFor) {
    PlayUntilALesson();
    const engine::Ref<SceneObject> pitch = Pitch();
    Begin();
    std::string told;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        if (key.starts_with("K_PARTIDO_LACKS_")) told += key.substr(16, key.find("_v") - 16);
    }));
    struct Case {
        const char* play;
        float bow;
        const char* skill;
    };
    for (const Case& one : {Case{"jugadapase_0/5", 0, "Power"},
                            {"jugadapase_0/5", 0, ""},
                            {"jugadaarea_0/5", 0, ""},
                            {"jugadaarea_0/5", 10, "Technique"},
                            {"jugadaarea_0/5", 10, ""}}) {
        if (one.bow > 0) Match().Figures.hasTaught = false;  // as in another match
        if (one.bow > 0 && !*one.skill)                      // no drill can lift it now
            for (int level = 1; level <= The<HabilidadesMNG>().GetMaxSkillsAtCurrentLevel(); ++level)
                The<EntrenamientoMNG>().SetEstrellasExterno(1, level, 3);
        told.clear();
        Match().SetPlayerAsAttackTeam();
        Match().PredefinedChanceForPlayer(one.play);
        Wait(2);
        BallShooter& ball = *The<JugadasMNG>().Ball();
        const engine::Vector3 from = ball.Position().Flat(), to{-8, 0, GoalLine - 2};
        std::vector<engine::Vector3> swipe;
        for (const float share : {0.3F, 0.5F, 0.7F, 1.0F})
            swipe.push_back(Lerp(from, to, share) + engine::Vector3{one.bow * 4 * share * (1 - share), 0, 0});
        ASSERT_TRUE(ball.Swipe()->Shoot(swipe));
        for (int i = 0; i < 20 && !ball.BallLaunched(); ++i) Wait(0.1);
        EndPlay(OvGameEvents::Enemigo);
        for (int i = 0; i < 120 && Match().IsMiniJuegoTime(); ++i) Wait(0.1);
        EXPECT_EQ(told, one.skill) << one.play << " " << one.bow;
    }
}

TEST_F(MatchScreenTest, ABallThatRollsInAfterItWasLostIsAGoal) {
    using enum OvGameEvents;
    const ExpectedLog noCamera("RT_NamePlayer");  // for the back of his shirt
    const engine::Ref<SceneObject> pitch = Pitch();
    engine::Template::FromText(
        R"(<template><PartidoJugadas3D_LS scoreIntro="Intro"/><object name="Intro"/></template>)")
        ->Instantiate(pitch);
    const Videos videos;
    Begin();
    const SceneObject& offer = *m_root->Child("ReplayGUI/PanelReplay");
    const SceneObject& banner = *The<BannerManager>().Child("Container_Match_Banner");
    const SceneObject& praise = *banner.Child("Container_Header_Good");
    const auto lose = [&] {
        Match().SetPlayerAsAttackTeam();
        Match().PredefinedChanceForPlayer("jugadapase_0/1");
        Wait(2);
        auto pass = std::make_shared<OvGameEvent>(Pase);
        pass->priority = 4;  // he is near enough to shoot
        OvGameEventsMNG::Instance().InsertEvent(pass);
        OvGameEventsMNG::Instance().InsertEvent(Enemigo);
        Wait(1.6);
        ASSERT_TRUE(banner.IsActive());
        EXPECT_FALSE(praise.IsActive());
    };
    const auto rollIn = [] {
        BallShooter& ball = *The<JugadasMNG>().Ball();
        ball.ActivateRB();
        ball.Object().SetPosition({9, 1, GoalLine + 4});
        ball.Body().SetVelocity({0, 0, -70});
    };
    const auto shownScore = [&] { return At("ScoreBoard").Find<Label>("Label_Result")->Text(); };

    for (const double later : {0.1, 2.0}) {  // under the banner, and behind the offer
        const int goals = Match().GetPlayerTeamGoals(), assists = Match().getPlayerAsist();
        ASSERT_NO_FATAL_FAILURE(lose());
        Wait(later);
        EXPECT_EQ(offer.IsActive(), later > 1);
        const std::string before = shownScore();
        rollIn();
        for (int i = 0; i < 14 && shownScore() == before; ++i) Wait(0.1);
        EXPECT_NE(shownScore(), before);
        EXPECT_FALSE(offer.IsActive() || banner.IsActive());
        EXPECT_EQ(engine::Clock::Scale(), 1);
        Wait(5.2);
        EXPECT_TRUE(banner.IsActive() && praise.IsActive());
        for (int i = 0; i < 20 && Match().IsMiniJuegoTime(); ++i) Wait(0.1);
        EXPECT_EQ(Match().GetPlayerTeamGoals(), goals + 1);
        EXPECT_EQ(Match().getPlayerAsist(), assists + 1);
        EXPECT_TRUE(LastLine().Child("Sprite_Event_Goal")->IsActive());
    }

    ASSERT_NO_FATAL_FAILURE(lose());
    Wait(1.8);
    fingers::Tap(*offer.Child("Table_Button_Replay/Button_Replay_Video"));
    const std::string before = shownScore();
    rollIn();
    Wait(2);
    EXPECT_EQ(shownScore(), before) << "he watches a video, to try it again";
    auto goal = std::make_shared<OvGameEvent>(Gol);
    goal->DistanceToTarget = 30;
    OvGameEventsMNG::Instance().InsertEvent(goal);
    EXPECT_EQ(Match().Figures.longestGoal, 30) << "its length is told all the same";
}

TEST_F(MatchScreenTest, ABannerDoesNotRepeatTheExclamationBeforeIt) {
    using enum BannerManager::BannerType;
    for (const auto& [exclamation, banner] : {std::pair{BocadilloType::Portero, PassGoalkeeper},
                                              {BocadilloType::Enemigo, Enemy},
                                              {BocadilloType::Amigo, Pass},
                                              {BocadilloType::FueraJuego, Offside}})
        for (int i = 0; i < 30; ++i)
            ASSERT_NE(engine::Localized(BocadillosManager::GetRandomKey(exclamation)),
                      engine::Localized(BannerManager::GetRandomKey(banner)));
}

TEST_F(MatchScreenTest, TheOfferStaysForWhoLacksGemsAndTakesOneVideo) {
    Player().AddGems(-Player().Gems());
    Videos videos;
    Begin();
    SceneObject& offer = *m_root->Child("ReplayGUI/PanelReplay/Table_Button_Replay");
    Match().SetPlayerAsAttackTeam();
    Match().PredefinedChanceForPlayer("jugadaarea_0/1");
    EndPlay(OvGameEvents::Fuera);
    Wait(6);  // its time is nearly up
    for (int tap = 0; tap < 2; ++tap) fingers::Tap(*offer.Child("Button_Replay_Gems"));
    Wait(1);
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_EQ(OvPopUpMNG::Required().WaitingPopUps(), 0) << "he is told once";
    ASSERT_TRUE(offer.IsActive());
    The<SoundMNG>().playerPartido->SetVolume(0);  // the stands
    ASSERT_TRUE(engine::AudioDevice::Get().OpenSilently());
    Wait(0.02);
    EXPECT_GT(std::ranges::max(engine::AudioDevice::Get().Render(engine::AudioDevice::RenderRate)), 0.01F)
        << "the clock ticks on";
    engine::AudioDevice::Get().Close();
    fingers::Tap(*offer.Child("Button_Replay_Video"));
    videos.WatchToTheEnd();
    Wait(0.6);
    ASSERT_TRUE(Match().IsMiniJuegoTime());
    EndPlay(OvGameEvents::Fuera);
    Wait(1.7);
    EXPECT_EQ(The<ReplayMNG>().CosteReplays(), 4);
    EXPECT_TRUE(offer.IsActive());
    EXPECT_FALSE(offer.Child("Button_Replay_Video")->IsActive());
}

TEST_F(MatchScreenTest, CountsTheKicksOfAShootOut) {
    Match().DEBUG_PENALTIES = true;
    Begin();
    Match().Clock.SetVelocidad(2);
    int kicks = 0;
    Match().OnPenaltyLaunchCallback.Add([&](int, bool) { ++kicks; });
    Match().Clock.SetMinute(120);  // nothing is left of extra time
    Wait(0.5);
    The<MatchGUI>().OnButtonContinue();
    Match().Clock.SetMinute(120);
    for (int i = 0; i < 400 && !(Match().Clock.IsEndMatch() && !Match().Clock.PlayingPenalties()); ++i) {
        if (Match().Clock.PlayingPenalties()) Surroundings::NoteLength(&CountedFigures::longestGoal, 11);
        if (At("Container_Comments/Button_Continue").IsActive()) The<MatchGUI>().OnButtonContinue();
        Wait(0.5);
    }
    ASSERT_TRUE(Match().Clock.IsEndMatch());
    EXPECT_GE(kicks, 6);
    EXPECT_EQ(Match().Figures.longestGoal, 0) << "they are no goals of the match";
    int marks = 0;
    for (const char* side : {"Left", "Right"})
        for (SceneObject* mark :
             At(std::string("Container_Comments/Container_Penalties/Penalties_Team_") + side).Children())
            marks += mark->ChildAt(1)->IsActiveSelf() + mark->ChildAt(2)->IsActiveSelf();
    EXPECT_EQ(marks, kicks);
}

TEST_F(MatchScreenTest, OffersTheWayBackWhenThereIsNoMatchToPlay) {
    auto& competitions = The<CompetitionManager>();
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    Begin();
    EXPECT_TRUE(At("Container_Comments/Button_Continue").IsActive());
}

TEST_F(MatchScreenTest, WidgetsThatNoScreenHasYetWork) {
    Begin();
    SceneObject& spare = *engine::Template::FromText(R"(<template name="Spare">
        <marquee name="Marquee" velocity="60"><panel name="View" size="100 40"><label name="Label" text="Goal"/></panel>
        </marquee>
        <object name="Score"><label name="LabelEquipoLocal"/><label name="LabelEquipoVis"/><label name="LabelTiempo"/>
          <label name="LabelMarcadorLocal"/><sprite name="SpriteBanderaLocal" sprite="white" active="false"/>
          <sprite name="SpriteBanderaVisitante" sprite="white" active="false"/><PartidoMenuGUI/></object>
        <button name="Card" size="100 100"><BoosterSlotGUI/></button>
        <object name="Sparks"><MeshRenderer/><SetParticleLayer renderQueue="3020"/></object></template>)")
                              ->Instantiate(m_root);
    Wait(0.5);
    EXPECT_NEAR(spare.Child("Marquee/View/Label")->LocalPosition().x, -30, 3);
    spare.Find<engine::Button>("Card")->Tapped();
    EXPECT_EQ(spare.Find<engine::Widget>("Card")->Depth(), BoosterSlotGUI::UPPER_LAYER);

    Match().getCurrentEncuentro()->SetGolesVisitante(7);
    const ExpectedLog clubsHaveNoFlag("there is no sprite");
    spare.Find<PartidoMenuGUI>("Score")->LoadData();
    EXPECT_EQ(spare.Find<Label>("Score/LabelMarcadorLocal")->Text(), "0-7");
    The<MatchGUI>().Require<HeaderMatchGUI>().UpdateMatchData();
    EXPECT_EQ(At("Container_Comments/Header/Container_HeaderMatch").Find<Label>("Label_Result")->Text(), "0-7");
    The<MatchGUI>().ShowScore();
    EXPECT_EQ(At("ScoreBoard").Find<Label>("Label_Result")->Text(), "0-7");
    The<MatchGUI>().OnButtonTimer();
    EXPECT_EQ(At("Container_Comments/Button_Time_Control").Find<Label>("Label_Speed")->Text(), "1.5x");
    Match().Commentary.swTestingRandomComment = true;
    Match().Commentary.AgregarJugada("K_PARTIDO_PLAYERON", -1);
    EXPECT_TRUE(LastLine().Find<Label>("Label_Comment")->Text().ends_with("xxxxxxxxxx"));
}

}  // namespace
}  // namespace kickvane
