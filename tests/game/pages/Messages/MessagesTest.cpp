#include <algorithm>
#include <map>
#include <set>
#include <typeinfo>

#include "engine/core/EnumNames.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/CompetitionIds.h"
#include "game/pages/MessageKinds/AdviceMessages.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/PreMatchOpportunityReminder.h"
#include "game/pages/Navigation/Tips.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"
#include "tools/driver/MessageKinds.h"

namespace kickvane {
namespace {

using engine::Settings;
namespace Keys = PlayerPrefKeys;
using Message = std::shared_ptr<Message_Base>;

// A career with the queue of popups, without the menu.
class MessagesTest : public CareerTest {
protected:
    static MessagesMNG& Messages() { return The<MessagesMNG>(); }
    static RelacionesMNG& Relations() { return The<RelacionesMNG>(); }
    static float Relation(const char* name) { return Relations().getValue(name); }
    static void SetRelation(const char* name, float value) {
        Relations().IncrementarRelacion(name, value - Relation(name));
    }
    static void SetLevel(int level) { Player().SetLevel(level); }
    static void SetCoins(int coins) { Player().AddCoins(coins - Player().Coins()); }
    static void SetEnergy(int pieces) { Player().AddEnergyPieces(pieces - Player().EnergyPieces()); }

    // The dilemma's panel lies in the menu.
    static void Show(Message_Base& message) {
        if (message.Type() != MSG_Types::DILEMMA) message.Show();
        The<OvPopUpMNG>().DismissAndClear();
    }
    static Message Make(std::string_view kind) { return MessageCalled(kind); }
    static std::string KindOf(const Message_Base& message) {
        for (const MessageKind& kind : AllMessageKinds()) {
            const Message made = kind.make();
            const Message_Base& one = *made;
            if (typeid(one) == typeid(message)) return kind.name;
        }
        return typeid(message).name();
    }
    static bool IsPossible(std::string_view kind) {
        return std::ranges::find(AllMessageKinds(), kind, &MessageKind::name)->isPossible();
    }
    static bool MayBeBribed() { return IsPossible("Message_MANIPULATION"); }
    // Over many draws, as most have some luck in them.
    struct Priorities {
        int lowest = 9999, highest = -9999;
    };
    static Priorities PrioritiesOf(std::string_view kind) {
        Priorities found;
        for (int draw = 0; draw < 300; ++draw) {
            const int priority = Make(kind)->CalculatePriority();
            found.lowest = std::min(found.lowest, priority);
            found.highest = std::max(found.highest, priority);
        }
        return found;
    }
    static Message Generate(std::string_view kind) {
        const Message message = Make(kind);
        message->CalculatePriority();
        message->Generate();
        return message;
    }
};

TEST_F(MessagesTest, OneMessageBeforeEachMatchUntilItIsAnswered) {
    const Message first = Messages().PreMatch_GenerateMessages();
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Type(), MSG_Types::ADVICE) << "a beginner needs it most";
    EXPECT_TRUE(Messages().PreMatch_GenerateMessages()) << "nobody has read the first one yet";

    first->OnPopUpButton(PopUpButtons::BT_CLOSE);
    EXPECT_FALSE(Messages().PreMatch_GenerateMessages());
    Restart();
    EXPECT_FALSE(Messages().PreMatch_GenerateMessages()) << "also after a restart";

    Messages().AddToSessionMessages(MSG_Types::QUESTION_SHOPPING);
    Messages().SetForcedCasino(RelacionesMNG::FANS);
    Messages().SetForcedShopping(RelacionesMNG::TEAM);
    const float team = Relation(RelacionesMNG::TEAM);
    const Message scolding = Messages().PreMatch_GenerateMessages();
    ASSERT_TRUE(scolding) << "a broken promise is told at any time";
    EXPECT_EQ(scolding->Location(), MSG_Locations::SHOPPING);
    Show(*scolding);
    scolding->OnAccept();
    EXPECT_EQ(Relation(RelacionesMNG::TEAM), team - 10);
    EXPECT_FALSE(Messages().IsForcedShopping());
    EXPECT_EQ(Messages().PreMatch_GenerateMessages()->Location(), MSG_Locations::CASINO);
    EXPECT_TRUE(Messages().WasLast(MSG_Types::QUESTION_SHOPPING)) << "nobody asks him again at once";
    Restart();
    EXPECT_FALSE(Messages().PreMatch_GenerateMessages()) << "the game ended on his visit";
}

TEST_F(MessagesTest, PrioritiesFollowTheCareer) {
    const auto expect = [](const char* kind, int lowest, int highest, const char* when) {
        const auto [low, high] = PrioritiesOf(kind);
        EXPECT_GE(low, lowest) << kind << " " << when;
        EXPECT_LE(high, highest) << kind << " " << when;
    };
    SetEnergy(16);
    expect("Message_ADVICE", 115, 115, "for a beginner without skills");
    expect("Message_SPONSOR", -100, -100, "whose only sponsor expects nothing");
    expect("Message_REPAIRLUXURY", -100, -100, "who owns nothing");
    expect("Message_FREE_ENERGY", -100 + 50 - 15 + 15 - 10, -100 + 50 - 15 + 15 + 9, "who is rested");
    SetEnergy(0);
    expect("Message_FREE_ENERGY", 50 + 25 + 15 - 10, 50 + 25 + 15 + 9, "who is tired");
    SetEnergy(8);
    SetLevel(6);
    expect("Message_QUESTION", 50 + 0 + 0 - 10, 50 + 0 + 0 + 9, "in the middle of everything");
    expect("Message_QUESTION_SHOPPING", -200, -51, "who is poor");
    Messages().AddToSessionMessages(MSG_Types::QUESTION);
    expect("Message_QUESTION", -100, -100, "that he just heard");

    Settings::SetInt(Keys::NEW_SEASON_START(), 1);
    expect("Message_NEW_SEASON_START", 990, 1009, "in a new season");
    Messages().AgreeToLose(500);
    expect("Message_MANIPULATION_FAILED", -10, 9, "who still has to play");
    Messages().ManipulationResult();
    expect("Message_MANIPULATION_FAILED", 240, 259, "who did not lose");
    expect("Message_MANIPULATION_SUCCESS", -10, 9, "who did not lose");
    Settings::SetInt(Keys::NUM_TOTAL_MATCHS(), 13);
    Settings::SetInt(Keys::NUM_CONSECUTIVE_LOSSES(), 3);
    SetLevel(3);
    SetCoins(0);
    Player().AddGems(10 - Player().Gems());
    expect("Message_FREE_GIFT", 120, 120, "who goes under");
    Player().AddGems(1);
    expect("Message_FREE_GIFT", -100, -100, "who can help himself");
}

// Whoever he is, once he is no beginner: no kind takes more than half of his matches, and he hears of many things.
TEST_F(MessagesTest, NobodyHearsTheSameAllTheTime) {
    struct Footballer {
        int level, coins, energy;
    };
    for (const auto& [level, coins, energy] :
         {Footballer{4, 500, 4}, Footballer{8, 15000, 12}, Footballer{20, 900000, 20}}) {
        SetLevel(level);
        std::map<std::string, int> told;
        constexpr int Matches = 60;
        for (int match = 0; match < Matches; ++match) {
            SetCoins(coins);
            SetEnergy(energy);
            for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
                SetRelation(one, 55);
            Messages().PartidoPrematchPlayerPref = -1;
            const Message message = Messages().PreMatch_GenerateMessages();
            ++told[std::string(engine::EnumName(message->Type()))];
            Show(*message);
        }
        EXPECT_GE(told.size(), 3U) << "level " << level;
        for (const auto& [kind, count] : told) EXPECT_LE(count, Matches / 2) << kind << ", level " << level;
    }
}

TEST_F(MessagesTest, NorDoesHeWhoClosesTheGameAfterEachMatch) {
    constexpr int Matches = 12;
    std::map<MSG_Types, int> told;
    const auto hear = [] {
        SetLevel(10);
        SetEnergy(12);
        Messages().PartidoPrematchPlayerPref = -1;
        return Messages().PreMatch_GenerateMessages();
    };
    for (int match = 0; match < Matches; ++match) {
        const Message message = hear();
        ++told[message->Type()];
        message->Message_Base::OnAccept();
        Restart();
    }
    for (const auto& [kind, count] : told) EXPECT_LE(count, Matches / 2) << engine::EnumName(kind);

    const MSG_Types unanswered = hear()->Type();
    Restart();
    EXPECT_FALSE(Messages().WasLast(unanswered)) << "closing the game spares him no question";
}

TEST_F(MessagesTest, AdviceFitsHimAndIsNotWhatLoadingPagesTell) {
    const auto isTold = [](const std::string& tip) {
        for (int draw = 0; draw < 100; ++draw)
            if (TipForHim() == tip) return true;
        return false;
    };
    const std::string hireAgent = "K_Msg_consejo4", checkBoots = "K_Msg_consejo6", pleaseCoach = "K_Msg_consejo7",
                      train = "K_Msg_consejo19";
    SetRelation(RelacionesMNG::COACH, 30);
    EXPECT_TRUE(isTold(pleaseCoach));
    EXPECT_TRUE(isTold(hireAgent));
    EXPECT_FALSE(isTold(checkBoots));
    EXPECT_TRUE(isTold(train));
    SetEnergy(0);
    EXPECT_FALSE(isTold(train)) << "he is too tired";
    SetEnergy(8);
    PreMatchOpportunityReminder::TryShowBeforeMatch([] {});
    EXPECT_FALSE(isTold(train)) << "he was asked, and would rather play";
    Settings::Delete(Keys::PRE_MATCH_REMINDER_DISMISSED());
    The<HabilidadesMNG>().setEntrenamientosMax(0);
    EXPECT_FALSE(isTold(train)) << "no drill is left before this match";
    SetRelation(RelacionesMNG::COACH, 96);
    The<AgentePersonalMNG>().RegalarAgente("AgentPro");
    The<ItemsMNG>().RegaloItemPack("Boots_Epic_02_L3");
    EXPECT_FALSE(isTold(pleaseCoach));
    EXPECT_FALSE(isTold(hireAgent));
    EXPECT_TRUE(isTold(checkBoots));
    for (int draw = 0; draw < 50; ++draw) EXPECT_FALSE(isTold(TipForAll()));
}

TEST_F(MessagesTest, LoadingPagesRepeatNoWordingMoreThanTheOthers) {
    std::multiset<std::string> told;
    for (int page = 0; page < 300; ++page) told.insert(TipForAll());
    const std::set<std::string> tips(told.begin(), told.end());
    const double fair = static_cast<double>(told.size()) / static_cast<double>(tips.size());
    for (const std::string& tip : tips)
        for (const std::string& wording : Wordings::AllOf(tip))
            EXPECT_NEAR(static_cast<double>(told.count(wording)), fair, fair / 4) << wording;
}

TEST_F(MessagesTest, AnswersChangeWhatTheySay) {
    struct Case {
        const char* kind;
        bool yes;
        int energy;
        float relations;  // of all together
    };
    const auto together = [] {
        float sum = 0;
        for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS}) sum += Relation(one);
        return sum;
    };
    for (const Case& expected : {
             Case{"Message_ADVICE", true, 0, 0},
             Case{"Message_QUESTION", true, -1, 5},
             Case{"Message_QUESTION", false, 0, -15},
             Case{"Message_QUESTION_SHOPPING", false, 0, -10},
             Case{"Message_DILEMMA", true, 0, -5},
             Case{"Message_DILEMMA", false, 0, -5},
             Case{"Message_FREE_ENERGY", true, 4, 0},
             Case{"Message_DECREASE_RELATIONSHIP", true, 0, -10},
             Case{"Message_INCREASE_RELATIONSHIP", true, 0, 10},
         }) {
        for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS}) SetRelation(one, 40);
        SetCoins(1000);
        SetEnergy(10);
        const Message message = Generate(expected.kind);
        Show(*message);
        expected.yes ? message->OnAccept() : message->OnCancel();
        EXPECT_EQ(Player().Coins(), 1000) << expected.kind;
        EXPECT_EQ(Player().EnergyPieces() - 10, expected.energy) << expected.kind;
        EXPECT_EQ(together() - 120, expected.relations) << expected.kind;
        EXPECT_TRUE(message->Finished()) << expected.kind;
    }
}

TEST_F(MessagesTest, NobodyAsksWhoCouldNotLikeHimBetter) {
    for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS}) SetRelation(one, 75);
    EXPECT_FALSE(IsPossible("Message_QUESTION"));
    SetRelation(RelacionesMNG::TEAM, 50);
    EXPECT_TRUE(IsPossible("Message_QUESTION"));
    EXPECT_FALSE(IsPossible("Message_DILEMMA")) << "he could only please the team";
    SetRelation(RelacionesMNG::FANS, 60);
    EXPECT_TRUE(IsPossible("Message_DILEMMA"));
    Generate("Message_DILEMMA")->OnAccept();
    EXPECT_EQ(Relation(RelacionesMNG::FANS), 65);
    EXPECT_EQ(Relation(RelacionesMNG::TEAM), 40);
}

TEST_F(MessagesTest, AQuestionSaysWhatANoCosts) {
    The<LujoMNG>().RegalarItem("Chopper");  // to be borrowed
    for (const char* kind : {"Message_QUESTION", "Message_QUESTION_SHOPPING", "Message_QUESTION_VEHICLE"}) {
        for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS}) SetRelation(one, 60);
        const Message question = Generate(kind);
        question->Show();
        const std::string told =
            engine::Scenes::Find("PopUpRoot/PopUp_Bar/Container_Base/Button_Cancel/Change/Label_Change")
                ->Require<engine::Label>()
                .Text();
        question->OnCancel();
        int change = 0;
        for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
            change += Relations().ShownPercent(one) - 80;
        EXPECT_EQ(told, std::to_string(change) + "%") << kind;
        The<OvPopUpMNG>().DismissAndClear();
    }
}

TEST_F(MessagesTest, AGiftIsHisAsSoonAsHeReadsOfIt) {
    SetRelation(RelacionesMNG::COACH, 95);
    SetCoins(1000);
    ASSERT_TRUE(Messages().PreMatch_GenerateMessages());
    const Message gift = Generate("Message_REWARD");
    gift->Show();
    const int coins = Player().Coins();
    EXPECT_GT(coins, 1000);
    Restart();
    EXPECT_EQ(Player().Coins(), coins);
    EXPECT_FALSE(Messages().PreMatch_GenerateMessages()) << "nor is there another gift for starting again";

    for (const char* boots : {"Message_FREE_GIFT", "Message_GIVE"}) {
        const auto matchesLeft = [] {
            int matches = 0;
            for (const auto& [name, pair] : The<ItemsMNG>().getItems()) matches += pair->DurRest();
            return matches;
        };
        const int before = matchesLeft();
        Generate(boots)->Show();
        Restart();
        EXPECT_GT(matchesLeft(), before) << boots;
    }
}

TEST_F(MessagesTest, TrustComesAndGoesAsSoonAsHeReadsOfIt) {
    for (const auto& [kind, change] :
         {std::pair{"Message_DECREASE_RELATIONSHIP", -10.0F}, std::pair{"Message_INCREASE_RELATIONSHIP", 10.0F}}) {
        const float before = Relation(RelacionesMNG::TEAM);
        Make(kind)->Show();
        Restart();
        EXPECT_EQ(Relation(RelacionesMNG::TEAM), before + change) << kind;
    }
}

TEST_F(MessagesTest, EnergyForTheRestedIsMoney) {
    SetRelation(RelacionesMNG::TEAM, 75);
    for (const int missing : {4, 2, 0}) {
        SetCoins(1000);
        SetEnergy(PlayerMNG::MaxEnergyPieces - missing);
        const Message present = Generate("Message_REWARD");
        present->Show();
        EXPECT_TRUE(Player().HasMaxEnergy());
        EXPECT_EQ(Player().Coins(), 1000 + (4 - missing) * Shop().CoinsScale());
        EXPECT_EQ(present->Text().contains(engine::Localized("K_Coins")), missing < 4) << present->Text();
        EXPECT_EQ(present->Text().contains(engine::Localized("K_Energy")), missing > 0) << present->Text();
    }
}

TEST_F(MessagesTest, SponsorsGiveNobodyAPhoneThatHeHasAsNew) {
    SetRelation(RelacionesMNG::SPONSORS, 100);
    const std::string phone = Shop().FindComprable("Phone")->ItemLocalization();
    const auto isGiven = [&] {
        for (int gift = 0; gift < 60; ++gift)
            if (Generate("Message_REWARD")->Text().contains(phone)) return true;
        return false;
    };
    EXPECT_TRUE(isGiven());
    for (const auto& [name, good] : Shop().GetLuxury()) The<LujoMNG>().RegalarItem(name);
    EXPECT_FALSE(isGiven());
}

TEST_F(MessagesTest, SkillsAreFirstWarnedAboutAndThenLost) {
    auto& skills = The<HabilidadesMNG>();
    const auto after = [&](int weeks) {
        skills.setSavedData({.skills = {5, 5, 5, 0.9F}, .lastWeeks = {-weeks, 0, -weeks, -weeks}});
    };
    const int period = skills.CalcularJornadaPerdidaHabilidades();
    The<EntrenamientoMNG>().SetEstrellasExterno(0, 1, 3);
    after(period);
    skills.Rust();
    EXPECT_EQ(Messages().PreMatch_GenerateMessages()->Type(), MSG_Types::SKILLS) << "which can't wait";
    EXPECT_EQ(Make("Message_SKILLS")->CalculatePriority(), -100);
    EXPECT_EQ(Make("Message_SKILLS_FIRST_TIME_WARNING")->CalculatePriority(), 900);
    Make("Message_SKILLS_FIRST_TIME_WARNING")->Show();
    EXPECT_EQ(Make("Message_SKILLS_FIRST_TIME_WARNING")->CalculatePriority(), -100);

    The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    after(period - 1);  // which are as many, a week later
    EXPECT_TRUE(QuickMatch::Play()) << "and no page tells him anything";
    EXPECT_EQ(skills.GetPower(), 4);
    Restart();
    EXPECT_EQ(The<HabilidadesMNG>().GetPower(), 4);
    const Message loss = Make("Message_SKILLS");
    EXPECT_EQ(loss->CalculatePriority(), 900) << "he hasn't heard of it yet";
    loss->Generate();
    for (const char* skill : {"K_Skill_Power", "K_Skill_FreeKicks"})
        EXPECT_TRUE(loss->Text().contains(engine::Localized(skill))) << skill;
    EXPECT_FALSE(loss->Text().contains(engine::Localized("K_Skill_Vision"))) << "too low to get lost";
    OvPopUpMNG::Required().DismissPopUp();
    loss->Show();
    EXPECT_EQ(
        engine::Scenes::Find("PopUpRoot/PopUp_Bar/Container_Base/Container_Skills/POWER/Progress_Bar/Label_Change")
            ->Require<engine::Label>()
            .Text(),
        "-2%");
    loss->OnAccept();
    EXPECT_EQ(Make("Message_SKILLS")->CalculatePriority(), -100) << "once";
}

TEST_F(MessagesTest, HisTrainerRemindsHimAWeekEarlier) {
    auto& skills = The<HabilidadesMNG>();
    const int period = skills.CalcularJornadaPerdidaHabilidades(), weeks = period - 1;
    skills.setSavedData({.skills = {5, 5, 5, 0.9F}, .lastWeeks = {-weeks, 0, -weeks, -weeks}});
    EXPECT_EQ(Make("Message_TRAINER")->CalculatePriority(), -100) << "nobody there to remind him";
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro");
    const Message reminder = Make("Message_TRAINER");
    EXPECT_EQ(reminder->CalculatePriority(), 500);
    EXPECT_TRUE(reminder->Text().contains(engine::Localized("K_Skill_Power") + " " + std::to_string(period - 1)));
    EXPECT_FALSE(reminder->Text().contains(engine::Localized("K_Skill_Vision"))) << "it won't get lost";
}

TEST_F(MessagesTest, HisFirstMatchForHisCountryIsOneThatHePlays) {
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    TemporadaData data = season.Data();
    data.calendarioJugador[data.semanaActualJugador] = {CompetitionId::WorldGroups};
    season.Restore(Temporada(data));
    Player().SetConvocadoSeleccion(true);
    Settings::SetInt(Keys::FIRST_SELECTION_SUMMON(), 1);
    SetRelation(RelacionesMNG::NAT_COACH, 5);
    EXPECT_LT(Make("Message_FIRST_SELECTION_SUMMON")->CalculatePriority(), 0) << "he watches it";
    SetRelation(RelacionesMNG::NAT_COACH, 50);
    EXPECT_EQ(Messages().PreMatch_GenerateMessages()->Text(), engine::Localized("K_First_Selection_Game"));
}

// He is paid for a defeat that nobody finds out about. The fourth in a row always comes out.
TEST_F(MessagesTest, LosingForMoney) {
    std::map<int, int> uncovered;
    for (int match = 0; match < 400; ++match) {
        const int before = Settings::GetInt(Keys::MANIPULATION_COUNT());
        ASSERT_LT(before, 4);
        Messages().AgreeToLose(300);
        const bool isOut = Messages().ManipulationResult();
        EXPECT_EQ(Messages().ManipulationResult(), isOut) << "a match is settled once";
        if (isOut) ++uncovered[before];
        if (before == 3) EXPECT_TRUE(isOut);
    }
    EXPECT_EQ(uncovered.size(), 4U);

    Settings::SetInt(Keys::MANIPULATION_COUNT(), 0);
    Messages().AgreeToLose(300);
    EXPECT_FALSE(MayBeBribed()) << "a new offer would wipe out what this one owes him";
    Restart();
    The<PartidoMNG>().QA_SkipMatch(false);
    while (Messages().ManipulationUncover()) {
        Messages().AgreeToLose(300);
        The<PartidoMNG>().QA_SkipMatch(false);
    }
    Restart();
    SetCoins(0);
    ASSERT_TRUE(Messages().CheckIfManipulationSuccess());
    const Message payment = Messages().PreMatch_GenerateMessages();  // he plays on at once
    ASSERT_EQ(payment->Type(), MSG_Types::MANIPULATION);
    EXPECT_TRUE(payment->Text().contains("300"));
    payment->OnAccept();
    EXPECT_EQ(Player().Coins(), 300);
    EXPECT_FALSE(Messages().PreMatch_GenerateMessages()) << "one message before a match";
    EXPECT_TRUE(MayBeBribed());
}

TEST_F(MessagesTest, AfterAMatchOnlyWhatIsWorthTelling) {
    EXPECT_FALSE(Messages().ChoosePostMatchMessage()) << "nothing was said before the match";
    Messages().PreMatch_GenerateMessages()->OnAccept();
    EXPECT_FALSE(Messages().ChoosePostMatchMessage()) << "an ordinary match";
    EXPECT_EQ(Messages().PartidoPostmatchPlayerPref, Messages().Partido());

    Settings::SetInt(Keys::NEW_SEASON_START(), 1);
    const Message season = Messages().ChoosePostMatchMessage();
    ASSERT_TRUE(season);
    EXPECT_EQ(season->Type(), MSG_Types::NEW_SEASON);
    season->Show();
    EXPECT_FALSE(Messages().ChoosePostMatchMessage()) << "once";
}

TEST_F(MessagesTest, SponsorsAgentAndTrainerSpeakUpAfterAMatch) {
    Messages().PreMatch_GenerateMessages()->OnAccept();
    const auto told = [] {
        const Message message = Messages().ChoosePostMatchMessage();
        if (message) message->Show();
        The<OvPopUpMNG>().DismissAndClear();
        return std::string(message ? engine::EnumName(message->Type()) : "nothing");
    };
    const auto comes = [&](const std::string& kind, int matches) {
        for (; matches > 0; --matches) {
            The<PartidoMNG>().StartMatchNoConvocated();
            The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
            if (told() == kind) return true;
        }
        return false;
    };
    for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS}) SetRelation(one, 90);
    SetLevel(2);
    EXPECT_TRUE(comes("SPONSOR_UNLOCK", 16));
    EXPECT_EQ(The<PatrocinadoresMNG>().LastCheckSponsorValue(), 1) << "the next newspaper asks for it";
    EXPECT_FALSE(comes("AGENT_RENEW_CONTRACT_REMINDER", 2)) << "he has no agent";

    SetLevel(6);
    The<ProgressionMNG>().UpdateContract();
    Player().SetNegotiationRetriesRemaining();
    Player().SetFixturesRemainingToRenegotiate(0);
    The<AgentePersonalMNG>().RegalarAgente("AgentPro");
    ASSERT_TRUE(MessagesMNG::CanPlayerRenewContract());
    EXPECT_TRUE(comes("AGENT_RENEW_CONTRACT_REMINDER", 3));
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro");
    while (The<EntrenadorPersonalMNG>().getCurrentTrainerRest() > 1) The<EntrenadorPersonalMNG>().RestarJornada();
    EXPECT_TRUE(comes("RUNOUT_TRAINER", 12)) << "from his sixteenth match on";

    Settings::SetInt(Keys::NEW_SEASON_START(), 1);
    EXPECT_EQ(told(), "NEW_SEASON") << "the best one alone";
}

TEST_F(MessagesTest, TheLastMatchOfAHelperTellsWhetherThereIsAnother) {
    engine::Localization::Load();
    const auto tells = [](const char* kind, const char* key) {
        return Generate(kind)->Text() == engine::Localized(key);
    };
    The<AgentePersonalMNG>().RegalarAgente("AgentExp", 1);
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainExp", 1);
    EXPECT_FALSE(tells("Message_RUNOUT_AGENT", "K_RunOutOfAgent_Next"));
    EXPECT_FALSE(tells("Message_RUNOUT_TRAINER", "K_RunOutOfTrainer_Next"));
    The<AgentePersonalMNG>().RegalarAgente("AgentPro", 23);
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 23);
    EXPECT_TRUE(tells("Message_RUNOUT_AGENT", "K_RunOutOfAgent_Next"));
    EXPECT_TRUE(tells("Message_RUNOUT_TRAINER", "K_RunOutOfTrainer_Next"));
}

TEST_F(MessagesTest, CoachAndCasinoKeepAnEyeOnHim) {
    const auto notice = [](float coach) {
        SetRelation(RelacionesMNG::COACH, coach);
        Messages().PrematchNotificationsGenerated = false;
        const Message message = Messages().PreMatch_Notification();
        return message ? std::ranges::count(message->Text(), '\n') : 0;
    };
    EXPECT_EQ(notice(40), 0);
    EXPECT_EQ(notice(39), 1);
    EXPECT_EQ(notice(9), 2);
    EXPECT_FALSE(Messages().PreMatch_Notification()) << "said already";

    std::string warnings;
    for (int visit = 0; visit < 4; ++visit) {
        Messages().CoinsEnterCasino = 1000;
        Messages().TotalGambled = 750;
        warnings += Messages().CheckGamblingTooMuch() ? "yes " : "no ";
    }
    EXPECT_EQ(warnings, "no yes no yes ");
    Messages().TotalGambled = 749;
    EXPECT_FALSE(Messages().CheckGamblingTooMuch());
}

TEST_F(MessagesTest, WhoComesBackFromAPageIsPaidAndFindsOtherPopupsOpen) {
    const int coins = Player().Coins();
    const Message message = Generate("Message_SUBSCRIBE_VIDEOCHANNEL");
    message->OnPopUpButton(PopUpButtons::BT_OK);
    message->OnPopUpButton(PopUpButtons::BT_CLOSE);
    The<OvPopUpMNG>().ShowPopUpOk("another question", "", "", {});
    CareerGame::Frames(60);
    Messages().OnFocus(true);
    EXPECT_EQ(Player().Coins(), coins + 500);
    EXPECT_TRUE(The<OvPopUpMNG>().WaitsForAnswer());
}

// What a kind tells: when that is so, and what his yes brings him more of. A new one gets its row.
struct Claim {
    bool (*isSo)() = [] { return true; };
    float (*rises)() = [] { return -1.0F; };  // nothing
};

TEST_F(MessagesTest, WhateverHisStateNothingIsToldThatIsNotSo) {
    const auto isBarefoot = [] { return !The<ItemsMNG>().GetCurrentEquipedBoots(); };
    const auto hasAgent = [] { return The<AgentePersonalMNG>().hasAgente(); };
    const auto coins = [] { return static_cast<float>(Player().Coins()); };
    const auto energy = [] { return static_cast<float>(Player().EnergyPieces()); };
    const Claim notHere{.isSo = [] { return false; }};
    const std::map<std::string_view, Claim> claims{
        {"Message_REPAIRLUXURY", {.isSo = [] { return The<LujoMNG>().CheckRepararLujo().has_value(); }}},
        {"Message_FIRST_SELECTION_SUMMON", {.isSo = [] { return Player().CheckStatusConvocado() != 0; }}},
        {"Message_SKILLS", {}},
        {"Message_SKILLS_FIRST_TIME_WARNING", {}},
        {"Message_TRAINER", {.isSo = [] { return The<EntrenadorPersonalMNG>().hasTrainer(); }}},
        {"Message_SPONSOR", {.isSo = [] { return The<PatrocinadoresMNG>().getTotalDesbloqueados() > 0; }}},
        {"Message_ADVICE", {}},
        {"Message_REWARD",
         {.rises =
              [] {
                  auto presents = static_cast<float>(Player().EnergyPieces() + Player().Coins());
                  for (const auto& [name, good] : Shop().GetLuxury()) presents += static_cast<float>(good->DurRest());
                  return presents;
              }}},
        {"Message_DILEMMA", {}},
        {"Message_QUESTION",
         {.rises =
              [] {
                  return Relation(RelacionesMNG::COACH) + Relation(RelacionesMNG::TEAM) +
                         Relation(RelacionesMNG::FANS) + Relation(RelacionesMNG::SPONSORS);
              }}},
        {"Message_QUESTION_SHOPPING", {.isSo = [] { return The<LujoMNG>().CanAffordLuxury(); }}},
        {"Message_MANIPULATION", {.isSo = [] { return Player().CheckStatusConvocado() != 0; }}},
        {"Message_FREE_ENERGY", {.rises = energy}},
        {"Message_MANIPULATION_SUCCESS", {.rises = coins}},
        {"Message_MANIPULATION_FAILED", {.isSo = [] { return Messages().Manipulation(); }}},
        {"Message_NEW_SEASON_START", {}},
        {"Messages_SPONSOR_UNLOCK", {}},
        {"Messages_RENEWCONTRACT", {.isSo = hasAgent}},
        {"Message_AGENT_RELATIONS_ADVICE", {.isSo = hasAgent}},
        {"Message_RUNOUT_BOOTS", {.isSo = isBarefoot}},
        {"Message_RUNOUT_TRAINER", {.isSo = [] { return The<EntrenadorPersonalMNG>().getCurrentTrainerRest() == 1; }}},
        {"Message_RUNOUT_AGENT", {.isSo = [] { return The<AgentePersonalMNG>().getCurrentAgenteRest() == 1; }}},
        {"Message_FREE_GIFT", {.isSo = isBarefoot}},
        {"Message_SOCIALNETWORK_LIKE", notHere},
        {"Message_PHOTONETWORK_LIKE", notHere},
        {"Message_SUBSCRIBE_VIDEOCHANNEL", notHere},
    };
    for (const MessageKind& kind : AllMessageKinds()) ASSERT_TRUE(claims.contains(kind.name)) << kind.name;
    const auto hear = [&](const Message& message) {
        if (!message) return;
        const std::string kind = KindOf(*message);
        const auto& [isSo, rises] = claims.at(kind);
        EXPECT_TRUE(isSo()) << kind << ": " << message->Text();
        const float before = rises();
        Show(*message);
        if (kind != "Message_QUESTION_SHOPPING" && kind != "Message_REPAIRLUXURY") message->OnAccept();  // to a page
        if (before >= 0 && !message->Text().empty()) EXPECT_GT(rises(), before) << kind << ": " << message->Text();
        if (kind == "Message_RUNOUT_BOOTS") Settings::SetInt(Keys::FIRST_BOOTS_BROKEN(), 1);  // and its lesson
    };

    engine::RandomStream luck(7);
    const auto oneOf = [&](const std::vector<int>& values) { return luck.Pick(values); };
    auto& competitions = The<CompetitionManager>();
    for (int match = 0; match < 50; ++match) {
        if (competitions.TemporadaActual()->TemporadaJugadorFinalizada()) competitions.StartNextSeason();
        for (int state = 0; state < 3; ++state) {
            SetLevel(luck.Int(1, 21));
            SetCoins(oneOf({0, 900, 5000, 90000}));
            SetEnergy(oneOf({0, 4, 8, 16, 20}));
            for (const char* one : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
                SetRelation(one, static_cast<float>(oneOf({5, 30, 55, 75, 75})));
            for (const auto& [name, good] : Shop().GetLuxury()) good->SetDurRest(oneOf({0, 0, 0, 1, 50}));
            if (luck.Int(0, 5) == 0) The<AgentePersonalMNG>().RegalarAgente("AgentPro", 1);
            if (luck.Int(0, 5) == 0) The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 1);
            if (luck.Int(0, 5) == 0) The<ItemsMNG>().RegaloItem("Boots_Common_01_L0", 1);
            Messages().PartidoPrematchPlayerPref = -1;
            hear(Messages().PreMatch_GenerateMessages());
        }
        The<PartidoMNG>().QA_SkipMatch(luck.Int(0, 2) == 0);
        competitions.SimularSiguienteJornadaWithoutSave();
        The<AgentePersonalMNG>().RestarJornada();
        The<EntrenadorPersonalMNG>().RestarJornada();
        The<ItemsMNG>().RestarJornadaItems();
        hear(Messages().ChoosePostMatchMessage());
    }
}

// Every kind in every language, with all of its texts: no key and no placeholder is left, and every popup opens.
TEST_F(MessagesTest, AllTextsAreComplete) {
    The<LujoMNG>().RegalarItem("Chopper");
    The<AgentePersonalMNG>().RegalarAgente("AgentPro");
    for (const std::string& language : engine::Localization::Languages()) {
        engine::Localization::SetLanguage(language);
        for (const MessageKind& kind : MessagesToLookAt()) {
            std::set<std::string> texts;
            for (int draw = 0; draw < 12; ++draw) texts.insert(Generate(kind.name)->Text());
            for (const std::string& text : texts)
                EXPECT_FALSE(text.contains("K_") || text.contains('$'))
                    << kind.name << ", " << language << ": " << text;
        }
    }
    engine::Localization::SetLanguage("English");
    for (const MessageKind& kind : MessagesToLookAt()) Show(*Generate(kind.name));
}

}  // namespace
}  // namespace kickvane
