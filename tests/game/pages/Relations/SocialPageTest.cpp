#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/CompetitionIds.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/MiniGames/MemoryCard.h"
#include "game/pages/MiniGames/Shuffle.h"
#include "tests/game/pages/Menu/MenuTest.h"
#include "tests/support/Videos.h"

namespace kickvane {
namespace {

class SocialPageTest : public MenuTest {
protected:
    SocialPageTest() {
        The<MainNavigationGUI>().CenterOnTab(MainNavContainer::SOCIAL);
        Wait(1);
    }
    static void Tap(const char* button) {
        fingers::Tap(*The<MainNavigationGUI>().Object().Descendant("Container_Social")->Descendant(button));
    }
    // What the popup says after a tap on a button of one party.
    static std::string Refusal(const std::string& button) {
        fingers::Tap(*engine::Scenes::Find("Container_Social_Relations/Container_Social_" + button));
        Wait(0.6);
        engine::SceneObject* popup = OvPopUpMNG::Required().CurrentPopUp();
        std::string said;
        if (popup)
            for (const auto* label : popup->GetAllInChildren<engine::Label>()) said += label->Text();
        OvPopUpMNG::Required().DismissAndClear();
        Wait(0.6);
        return said;
    }
};

TEST_F(SocialPageTest, CardsAndTheVideoNeedSomebodyToCharmAndAPlayLeft) {
    auto& relations = The<RelacionesMNG>();
    EXPECT_TRUE(Refusal("Sponsors/Button_PlayCards").contains(engine::Localized("K_NoSponsorsMessage")));
    EXPECT_TRUE(Refusal("Sponsors/Button_Video").contains(engine::Localized("K_NoSponsorsMessage")));
    Tap("Button_InternationalRelations");
    Wait(0.3);
    EXPECT_TRUE(Refusal("Selection_Coach/Button_PlayCards").contains(engine::Localized("K_NotSummonedNationalTeam")));

    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, 50);
    Videos videos;
    const int plays = relations.EntrenamientosMax();
    for (int video = 0; video < plays; ++video) {
        Refusal("Sponsors/Button_Video");
        videos.WatchToTheEnd();
    }
    EXPECT_EQ(relations.getPatrocinadores(), 50 + 5 * plays);
    EXPECT_TRUE(Refusal("Sponsors/Button_Video").contains(engine::Localized("K_SocialYouCantPlayMore")));
}

TEST_F(SocialPageTest, CardsLookOffWithWhomHeCannotPlay) {
    const auto looksOn = [](const std::string& party) {
        Wait(0.1);
        return engine::Scenes::Find("Container_Social_" + party + "/Button_PlayCards/Button_On")->IsActiveSelf();
    };
    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, 100);
    EXPECT_FALSE(looksOn("Coach")) << "he can’t like him more";
    EXPECT_FALSE(looksOn("Selection_Fans")) << "he isn’t called up";
    EXPECT_TRUE(looksOn("Team"));
    while (relations.CheckPlayRelacion()) relations.DecreaseRelacionesMax();
    EXPECT_FALSE(looksOn("Team"));
}

TEST_F(SocialPageTest, ThePageTurnsToTheSideOfHisNextMatch) {
    Player().SetConvocadoSeleccion(true);
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    TemporadaData forClub = season.Data(), forNation = forClub;
    forNation.calendarioJugador[forNation.semanaActualJugador] = {CompetitionId::WorldGroups};
    for (const auto& [next, coach] : {std::pair{&forNation, "Selection_Coach"}, {&forClub, "Coach"}}) {
        season.Restore(Temporada(*next));
        Player().SaveData();  // with the match that he watched
        Wait(0.1);
        EXPECT_TRUE(
            engine::Scenes::Find(std::string("Container_Social_Relations/Container_Social_") + coach)->IsActive());
    }
}

TEST_F(SocialPageTest, AGameOfCardsCountsOnceAndAsSoonAsItIsDecided) {
    const auto state = [] {
        const auto& relations = The<RelacionesMNG>();
        return std::array{Player().EnergyPieces(), relations.EntrenamientosMax(),
                          static_cast<int>(relations.Entrenador())};
    };
    auto& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, OvValues::MAX_BASE_RELATION - 12 - relations.Entrenador());
    const auto [energy, plays, coach] = state();
    const int before = relations.ShownPercent(RelacionesMNG::COACH);
    fingers::Tap(*engine::Scenes::Find("Container_Social_Relations/Container_Social_Coach/Button_PlayCards"));
    Wait(8);
    const auto& cards = Menu().Object().GetInChildren<Shuffle>(true)->Cards();
    cards[0]->Show();
    for (std::size_t place = 1; place < cards.size(); ++place)
        if (cards[place]->Picture() == cards[0]->Picture()) cards[place]->Show();
    for (const double seconds : {0.1, 3.0}) {
        Wait(seconds);
        EXPECT_EQ(state(), (std::array{energy - 1, plays - 1, coach + 10})) << seconds;
    }
    EXPECT_EQ(engine::Scenes::Find("Container_End/Won/Label_Prize")->Get<engine::Label>()->Text(),
              engine::format("+{}%", relations.ShownPercent(RelacionesMNG::COACH) - before));
}

}  // namespace
}  // namespace kickvane
