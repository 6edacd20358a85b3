#include "engine/core/Text.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Text3D.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Newspaper/MessageNewspaper.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Match/MatchIntro.h"
#include "game/pages/Newspaper/NewspaperPhoto.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Kits/HomeGround.h"
#include "game/pitch/Kits/KitColours.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/pitch/Kits/NameRT_Generator.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

class KitsTest : public CareerTest {
protected:
    static engine::SceneObject& Footballer() {
        return *engine::Template::FromText(
                    R"(<template name="Man"><Figure model="Assets/ArtRes/Models/Footballer/match_footballer"/></template>)")
                    ->Instantiate();
    }
    static const engine::Material& Worn(const engine::SceneObject& man, const std::string& part) {
        return *man.Descendant("Player:Geometria:" + part)->Get<engine::Renderer>()->SharedMaterial();
    }
};

TEST_F(KitsTest, HePlaysInTheKitThatHeChoseWithHisNameOnIt) {
    engine::Scenes::LoadNow("Assets/Scene/COMMONS/Rendering/NamesGenerator/NameGen");
    MaterialsMNG& kits = The<MaterialsMNG>();
    const Encuentro& match = *The<CompetitionManager>().TemporadaActual()->GetSiguienteEncuentroJugador();
    const int chosen = kits.ChooseColorShirt(match);
    for (int tap = 1; tap <= 4; ++tap) {
        const int cases = kits.GetCasesChangeEquipacion();
        kits.ChangeEquipacion(cases, true);
        const MaterialsMNG::Kits wanted = *kits.GetShirtAndTrousersColorsChoose(match, (chosen + cases) % 4);
        engine::SceneObject &he = Footballer(), &rival = Footballer();
        kits.SetupEquipacion(he, 7, NpcTeam::PlayerPrincipal);
        kits.SetupEquipacion(rival, 4, NpcTeam::Defensor);
        EXPECT_EQ(Worn(match.PlayerIsLocal() ? he : rival, "PlayerEquipacion").GetColor("_ShirtColor"),
                  wanted.homeShirt);
        EXPECT_EQ(Worn(match.PlayerIsLocal() ? rival : he, "PlayerEquipacion").GetColor("_ShirtColor"),
                  wanted.awayShirt);
        EXPECT_EQ(kits.FindIcon(match.EquipoVisitanteID())->GetColor("_ColorA"), wanted.awayShirt);
        EXPECT_EQ(Worn(he, "PlayerEquipacion").GetTexture("_DecalTex"),
                  The<NameGen_LS>().NameGen_Player().TargetTexture());
    }
    for (const auto& [shirt, letters] :
         {std::pair{engine::White, KitColours::DarkNumber}, {engine::Black, KitColours::LightNumber}}) {
        kits.matAmigo->SetColor("_ShirtColor", shirt);
        engine::SceneObject& he = Footballer();
        kits.SetupEquipacion(he, 7, NpcTeam::PlayerPrincipal);
        EXPECT_EQ(Worn(he, "PlayerEquipacion").GetColor("_DecalColor"), letters);
    }
}

TEST_F(KitsTest, NoTapDressesBothSidesAlike) {
    MaterialsMNG& kits = The<MaterialsMNG>();
    Encuentro& match = *The<CompetitionManager>().TemporadaActual()->GetSiguienteEncuentroJugador();
    const int own = match.PlayerIsLocal() ? match.EquipoLocalID() : match.EquipoVisitanteID();
    match = Encuentro(own, own);  // with the same two kits
    const int chosen = kits.ChooseColorShirt(match);
    for (int tap = 1; tap <= 4; ++tap) {
        const int cases = kits.GetCasesChangeEquipacion();
        const MaterialsMNG::Kits worn = *kits.GetShirtAndTrousersColorsChoose(match, (chosen + cases) % 4);
        EXPECT_NE(worn.homeShirt, worn.awayShirt) << tap;
    }
}

TEST_F(KitsTest, OtherKitsAreOfferedWhereThereAreSome) {
    MaterialsMNG& kits = The<MaterialsMNG>();
    const auto match = The<CompetitionManager>().TemporadaActual()->GetSiguienteEncuentroJugador();
    ChallengeInfoState& event = The<ChallengeMNG>().State();
    event.MatchData = match;
    const auto shirtsAfter = [&kits](int cases) {
        kits.ChangeEquipacion(cases, true);
        return std::pair{kits.matTShirtSpriteHome->GetColor("_ColorA"), kits.matTShirtSpriteAway->GetColor("_ColorA")};
    };
    using State = ChallengeInfoState::ChallengeState;
    for (const State state : {State::NoneButInitialized, State::PreMatchChallengeMenu}) {
        event.CurrentChallengeState = state;
        int offered = 0;
        for (const auto& [rival, team] : The<DataManager>().Equipos()) {
            if (team->IsNation() || rival == Player().EquipoID()) continue;
            *match = Encuentro(Player().EquipoID(), rival);
            kits.SetCasosEquipacion(0);
            const auto before = shirtsAfter(0);
            if (!kits.HasOtherKits()) continue;
            ++offered;
            EXPECT_NE(shirtsAfter(kits.GetCasesChangeEquipacion()), before) << team->ShownName();
        }
        EXPECT_GT(offered, 0);
    }
}

TEST_F(KitsTest, ALongNameIsDrawnNarrowerSoThatItFitsOnHisBack) {
    engine::Scenes::LoadNow("Assets/Scene/COMMONS/Rendering/NamesGenerator/NameGen");
    const engine::SceneObject& words = *engine::Scenes::Find("NameGen_LS/NameGen_Player/Name");
    const auto widthOf = [&words](const std::string& name) {
        The<NameGen_LS>().SetPlayerName(name);
        The<NameGen_LS>().RenderPlayerName();
        for (int frame = 0; frame < 20; ++frame) engine::Runtime::Step(0.02);
        return words.Get<engine::Text3D>()->Width() * words.LocalScale().x;
    };
    EXPECT_LT(widthOf("Leo Kick"), 29);
    EXPECT_NEAR(widthOf("WWWWWWWWWWW"), 30, 0.1);
}

TEST_F(KitsTest, TheTeamsWalkOutInTheKitsOfTheMap) {
    MaterialsMNG& kits = The<MaterialsMNG>();
    const Encuentro& match = *The<CompetitionManager>().TemporadaActual()->GetSiguienteEncuentroJugador();
    const int first = kits.ChooseColorShirt(match);
    const int cases = kits.GetCasesChangeEquipacion();
    kits.ChangeEquipacion(cases, true);
    const MaterialsMNG::Kits chosen = *kits.GetShirtAndTrousersColorsChoose(match, (first + cases) % 4);
    Footballer();
    kits.SetTrainingTshirt();  // he goes back for a drill
    const engine::TaskHandle intro = The<PartidoMNG>().Run(MatchIntro::IntroPartido());
    EXPECT_EQ(kits.matAmigo->GetColor("_ShirtColor"), match.PlayerIsLocal() ? chosen.homeShirt : chosen.awayShirt);
}

TEST_F(KitsTest, TheHomeSideWalksOutOnTheLeftAsInTheHeader) {
    Encuentro& match = *The<CompetitionManager>().TemporadaActual()->GetSiguienteEncuentroJugador();
    for (int leg = 0; leg < 2; ++leg) {
        match = Encuentro(match.EquipoVisitanteID(), match.EquipoLocalID());
        engine::SceneObject& stage = *engine::Instantiate("Assets/ArtRes/Prefabs/Match/Intro");
        const engine::TaskHandle intro = The<PartidoMNG>().Run(MatchIntro::IntroPartido());
        for (const auto& [own, rival] : {std::pair{"EntradaCampo/A1", "EntradaCampo/D1"},
                                         {"ManoCentro/PlayerPrincipal", "ManoCentro/Defensor-JugadorEnemigo"}})
            EXPECT_EQ(stage.Child(own)->LocalPosition().x < stage.Child(rival)->LocalPosition().x,
                      match.PlayerIsLocal())
                << own;
        stage.Destroy();
    }
}

TEST_F(KitsTest, ASubstituteLeadsNobodyOut) {
    auto& relations = The<RelacionesMNG>();
    for (const auto& [coach, summoned] : {std::pair{90.0F, 2}, {20.0F, 1}}) {
        relations.IncrementarRelacion(RelacionesMNG::COACH, coach - relations.getEntrenadorValue());
        ASSERT_EQ(Player().CheckStatusConvocado(), summoned);
        engine::SceneObject& stage = *engine::Instantiate("Assets/ArtRes/Prefabs/Match/Intro");
        const engine::TaskHandle intro = The<PartidoMNG>().Run(MatchIntro::IntroPartido());
        CareerGame::Frames(30);
        const auto number = Worn(*stage.Child("ManoCentro/PlayerPrincipal"), "NumeroTrasero").GetTexture("_MainTex");
        const auto his = engine::Texture::Load(
            engine::format("Assets/ArtRes/Textures/Footballer/numbers/{:02}", Player().TShirtNumber()));
        EXPECT_EQ(number == his, summoned == 2);
        stage.Destroy();
    }
}

TEST_F(KitsTest, TheNumberIsReadOnTheTrainingShirtAfterAMatchInADarkOne) {
    MaterialsMNG& kits = The<MaterialsMNG>();
    kits.matAmigo->SetColor("_ShirtColor", engine::Black);
    engine::SceneObject& he = Footballer();
    kits.SetupEquipacion(he, 7, NpcTeam::PlayerPrincipal);
    EXPECT_EQ(Worn(he, "NumeroTrasero").GetColor("_Color"), KitColours::LightNumber);
    kits.SetTrainingTshirt();
    EXPECT_EQ(Worn(he, "NumeroTrasero").GetColor("_Color"), KitColours::DarkNumber);
}

TEST_F(KitsTest, TheNewspaperShowsHimInTheShirtOfTheMatchAndANewSigningInThatOfHisClub) {
    constexpr int WorldCupFinal = 60;
    The<PartidoMNG>().SetCompeticionYEncuentro(FootballWorld::Current().Competiciones().At(WorldCupFinal),
                                               std::make_shared<Encuentro>(Player().NacionID(), 71));
    const engine::SceneObject& page = *engine::Instantiate("Assets/ArtRes/Prefabs/Match/Newspaper");
    const engine::Color played{0.1F, 0.2F, 0.3F, 1};
    The<MaterialsMNG>().matAmigo->SetColor("_ShirtColor", played);
    const auto first = [](int team) { return FootballWorld::Current().FindEquipo(team)->ColorLocal1(); };
    for (const auto& [story, colour] : {std::pair{MSG_NewsTypes::NEWS_TUTORIALWELCOME, first(Player().EquipoID())},
                                        {MSG_NewsTypes::NEWS_TUTORIALFIRSTNEWS, first(Player().NacionID())},
                                        {MSG_NewsTypes::NEWS_RESULT, played}}) {
        engine::SceneObject& studio = *engine::Instantiate("Assets/ArtRes/Prefabs/Match/NewspaperPhoto");
        studio.Require<NewspaperPhoto>().Take(*page.Child("Container_CNEWS_Club"), {.Type = story});
        const auto* shirt = studio.Descendant("Item:Equipacion")->Get<engine::Renderer>()->SharedMaterial().get();
        EXPECT_EQ(shirt->GetColor("_ShirtColor"), colour);
    }
}

TEST_F(KitsTest, HisProfileShowsTheClubsOwnTrousers) {
    engine::SceneObject& man = *The<Avatar3DMNG>().PlaceAvatar(*engine::SceneObject::Make("Stage"), true);
    const EquipoBase& club = The<DataManager>().GetEquipo(Player().EquipoID());
    ASSERT_NE(club.ColorPantalon(), club.ColorLocal2());
    EXPECT_EQ(man.Descendant("Item:Equipacion")->Get<engine::Renderer>()->SharedMaterial()->GetColor("_TrouserColor"),
              club.ColorPantalon());
}

TEST_F(KitsTest, AWeakClubHasASmallGroundInItsColourExceptInAFinal) {
    engine::SceneObject& stadium = *engine::Instantiate("Assets/ArtRes/Prefabs/Game/Estadio");
    const auto seats = [&stadium] {
        const engine::Renderer& stands = *stadium.Child("Stands")->GetInChildren<engine::Renderer>();
        for (int part = 0; part < stands.MaterialCount(); ++part)
            if (stands.SharedMaterial(part)->Name() == "Seats") return stands.SharedMaterial(part)->GetColor("_Color");
        return engine::Clear;
    };
    const engine::Color plain = seats();
    for (const auto& [strength, isFinal, isLarge] :
         {std::tuple{30, false, false}, {80, false, true}, {30, true, true}}) {
        stadium.Require<HomeGround>().Furnish(DataManager::Required().GetEquipo(ClubOfStrength(strength)), isFinal);
        EXPECT_EQ(stadium.Child("Upper")->IsActive(), isLarge) << strength;
        EXPECT_NE(seats(), plain);
    }
}

TEST_F(KitsTest, SkeletonsStayWhiteOnAnySkin) {
    Player().GetUserProfileData().SkinColor = "color6";
    Avatar3DMNG& wardrobe = The<Avatar3DMNG>();
    engine::SceneObject& he = *wardrobe.PlaceAvatar(*engine::SceneObject::Make("Stage"), false);
    const auto skin = [&he] { return he.GetInChildren<engine::Renderer>(true)->SharedMaterial()->GetColor("_Color"); };
    wardrobe.ChangeTattoo(he, Avatar3DMNG::MaskedSkin(true));
    EXPECT_EQ(skin(), engine::White);
    wardrobe.ChangeTattoo(he, " ");
    EXPECT_EQ(skin(), Avatar3DMNG::SkinColour("color6"));
}

}  // namespace
}  // namespace kickvane
