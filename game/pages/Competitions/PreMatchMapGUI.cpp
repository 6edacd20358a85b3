#include "game/pages/Competitions/PreMatchMapGUI.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/Theme.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/EquipoBase.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Competitions/CoordinatesToPixels.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Shop/ShopPopUpGUI.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Bars/EnergyUpdaters.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/Parts/SelectionLook.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PreMatchMapGUI);

namespace {

constexpr const char* MapPicture = "Assets/ArtRes/Textures/WorldMap";
constexpr float MapWidth = 4084, MapHeight = 3086;

void WearBoots(const SceneObject& footballer, const std::shared_ptr<Material>& boots) {
    footballer.Descendant("Item:BotasFutbol")->Require<Renderer>().SetAllMaterials(boots);
}

SceneObject& ToeOf(const SceneObject& footballer, const std::string& foot, const std::string& rarity) {
    return *footballer.Descendant("PlayerModelEdit:Bip01_" + foot + "_Toe0")->Child("Particle_" + rarity);
}

// While the player reads the table.
Task<> PreloadShirts(std::array<int, 2> teams) {
    for (const int id : teams)
        if (const EquipoBase* team = FootballWorld::Current().FindEquipo(id))
            co_await PreloadTexture(MaterialsMNG::ShirtPicture(team->TipoEquipacion()), 1);
}

}  // namespace

void PreMatchMapGUI::OnCreated() {
    m_containerMap = Child("Panel_PreMatch/Container_Pre_Map");
    m_containerActivate = m_containerMap->Child("Container_Activate");
    SceneObject& scroll = *m_containerMap->Child("Container_Map/MapScroll");
    m_center = scroll.GetInChildren<CentreOnChild>(true);
    m_point = scroll.Child("Map_Final/Container_Pointer");
    m_containerActivate->Find<Button>("Button_Play")->Tapped.Add(this, &PreMatchMapGUI::OnButtonPlay);
    m_containerActivate->Find<Button>("Button_Tshirt")->Tapped.Add(this, &PreMatchMapGUI::OnChangeEquipacionClick);
    m_containerActivate->Find<Button>("Button_Boots")->Tapped.Add(this, &PreMatchMapGUI::ShowPrematchShop);
    m_containerMap->Find<Button>("Button_Prev_Screen")->Tapped.Add(this, &PreMatchMapGUI::OnButtonBack);
}

// --- the map

TextureView& PreMatchMapGUI::Map() const {
    return *m_containerMap->Find<TextureView>("Container_Map/MapScroll/Map_Final/Map");
}

bool PreMatchMapGUI::IsMapLoading() const { return Map().IsReading(); }

void PreMatchMapGUI::LoadMap() {
    if (!Map().HasPicture()) Map().LoadLarge(MapPicture);
    if (const auto match = ChallengeInfoState::ComingMatch())
        Run(PreloadShirts({match->EquipoLocalID(), match->EquipoVisitanteID()}));
}

void PreMatchMapGUI::Leave() { Map().SetTexture(nullptr); }

void PreMatchMapGUI::SetLocation() {
    const auto match = ChallengeInfoState::ComingMatch();
    if (!match) return;
    DifficultyMNG::Required().Calculate();
    MaterialsMNG& kits = MaterialsMNG::Required();
    kits.SetEquipaciones(*match);
    kits.SetupTShirtsSprites(*match);
    auto* shirt = m_containerActivate->Find<Button>("Button_Tshirt");
    shirt->SetInteractive(kits.HasOtherKits());
    shirt->Object().Child("Again")->SetActive(kits.HasOtherKits());
    if (const EquipoBase* home = FootballWorld::Current().FindEquipo(match->EquipoLocalID())) {
        CoordinatesToPixels::Setup(-180, 180, -80, 80, MapWidth, MapHeight);
        const Vector2 place = CoordinatesToPixels::MapProject(static_cast<float>(home->EstadioLatitud()),
                                                              static_cast<float>(home->EstadioLongitud()));
        constexpr float HalfOfThePointer = 50;
        m_point->SetLocalPosition({place.x - HalfOfThePointer, -place.y, 0});
        m_point->Find<Label>("Pointer/Label_Stadium")->SetText(home->ShownName());
    }
    SetCustomPlayers(*match);
    SetDataMatch(match->PlayerIsLocal());
    SetEnemyBoots();
}

void PreMatchMapGUI::CenterOnLocation() { m_center->CentreOn(m_point->Child("Pointer")); }

// --- both sides

void PreMatchMapGUI::SetCustomPlayers(const Encuentro& match) {
    const bool isLocal = match.PlayerIsLocal();
    float phase = -1;
    for (const bool left : {true, false}) {
        SceneObject& holder = *m_containerMap->Child("Container_Jugadores")
                                   ->Child(left ? "Player3D_Position_Left" : "Player3D_Position_Right");
        const bool isRival = left != isLocal;
        (isRival ? m_rivalFootballer : m_ownFootballer) = Avatar3DMNG::Required().PlaceSoccerAvatarPrematch(
            *holder.Child("Stage"), "Assets/ArtRes/Animators/Menu_PreMatch", match.GetOtherTeam(), isRival, phase);
    }
    if (const EquipoBase* own = FootballWorld::Current().FindEquipo(match.GetPlayerTeam()))
        m_containerActivate->Find<TeamShirt>("Button_Tshirt/Sprite_Tshirt")->ShowWorn(*own);
}

SceneObject* PreMatchMapGUI::Data(bool left) const {
    return m_containerActivate->Child(left ? "Container_Data_Player_Left" : "Container_Data_Player_Right");
}

int PreMatchMapGUI::CompareValues(float player, float rival) {
    return std::clamp(HabilidadesMNG::Shown(player) - HabilidadesMNG::Shown(rival * 100), -1, 1);
}

void PreMatchMapGUI::SetDataMatch(bool playerIsLocal) {
    SceneObject &own = *Data(playerIsLocal), &rivals = *Data(!playerIsLocal);
    own.Child("Base_Name")->SetActive(true);
    rivals.Child("Base_Name")->SetActive(false);
    own.Find<Label>("Base_Name/Label_Name")->SetText(PlayerMNG::Required().getName());
    const Color ownColor = Colors::GetColor(Colors::ColorBlue01Team),
                rivalColor = Colors::GetColor(Colors::ColorOrange01Team);
    own.Find<Sprite>("Base")->SetColor(ownColor);
    rivals.Find<Sprite>("Base")->SetColor(rivalColor);

    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const DifficultyMNG& rival = DifficultyMNG::Required();
    int ownSum = 0, rivalSum = 0;  // of the numbers that he reads
    for (const auto& [skill, name] : FourSkills) {
        const std::string row = format("Base_Skill_{}", name);
        const float player = skills.GetSkill(skill), other = rival.RivalSkill(skill);
        own.Find<Label>(row + "/Label_Num")->SetNumber(HabilidadesMNG::Shown(player));
        rivals.Find<Label>(row + "/Label_Num")->SetNumber(HabilidadesMNG::Shown(other * 100));
        SetDataMatchSpriteArrow(row, CompareValues(player, other), playerIsLocal);
        ownSum += HabilidadesMNG::Shown(player);
        rivalSum += HabilidadesMNG::Shown(other * 100);
    }
    const auto showAverage = [](SceneObject& side, int sum, Color color) {
        auto* number = side.Find<Label>("Base_Skill_Total/Label_Num");
        number->SetText(HabilidadesMNG::ShownAverage(sum));
        number->SetColor(color);
    };
    showAverage(own, ownSum, ownColor);
    showAverage(rivals, rivalSum, rivalColor);
    SetDataMatchSpriteArrow("Base_Skill_Total", ownSum - rivalSum, playerIsLocal);
    SetPlayerBoots();
}

void PreMatchMapGUI::SetDataMatchSpriteArrow(const std::string& row, int comparison, bool playerIsLocal) {
    const auto show = [&](bool left, int better) {
        const auto color = better > 0 ? Colors::ColorGreen01 : better < 0 ? Colors::ColorRed01 : Colors::ColorLabel03;
        constexpr float Down = 180, TowardsTheOther = 90;
        const float turned = better > 0 ? 0 : better < 0 ? Down : left ? -TowardsTheOther : TowardsTheOther;
        auto* icon = Data(left)->Find<Sprite>(row + "/Icon_Arrow");
        icon->SetColor(Colors::GetColor(color));
        icon->Child("Sprite_Arrow")->SetLocalEuler({0, 0, turned});
    };
    show(playerIsLocal, comparison);
    show(!playerIsLocal, -comparison);
}

void PreMatchMapGUI::SetPlayerBoots() {
    WearBoots(*m_ownFootballer, MaterialsMNG::Required().GetPlayerBoots());
    const ItemsMNG& items = ItemsMNG::Required();
    for (const char* foot : {"L", "R"}) {
        for (const char* rarity : {"Special", "Epic"}) DeactivateBootsParticles(foot, rarity);
        if (items.IsCurrentEquipedBootsSpecial())
            ActivateBootsParticles(foot, "Special");
        else if (items.IsCurrentEquipedBootsEpic())
            ActivateBootsParticles(foot, "Epic");
    }
    ConfigBootsButton();
}

void PreMatchMapGUI::SetEnemyBoots() { WearBoots(*m_rivalFootballer, MaterialsMNG::Required().GetRandomBoots()); }

void PreMatchMapGUI::ActivateBootsParticles(const std::string& foot, const std::string& rarity) {
    Instantiate("Assets/ArtRes/Prefabs/Effects/Boots" + rarity, &ToeOf(*m_ownFootballer, foot, rarity));
}

void PreMatchMapGUI::DeactivateBootsParticles(const std::string& foot, const std::string& rarity) {
    for (SceneObject* sparks : ToeOf(*m_ownFootballer, foot, rarity).Children()) sparks->Destroy();
}

void PreMatchMapGUI::ConfigBootsButton() {
    SceneObject& button = *m_containerActivate->Child("Button_Boots");
    button.SetActive(!GuideProgress::Required().PlayingTutorial());
    const ComprableItemWearable* boots = ItemsMNG::Required().GetCurrentEquipedBoots();
    button.ShowEither("Container_On", "Container_Off", boots != nullptr);
    button.Child("Notification")->SetActive(!boots);
    if (!boots) return;
    button.Find<Sprite>("Container_On/Item_Boots")->SetSprite(boots->SpriteName());
    button.Find<Label>("Container_On/Calendar/Label")->SetNumber(boots->DurRest());
    constexpr const char* Categories[] = {"common", "special", "epic"};
    if (const int category = boots->Category(); category >= 1 && category <= 3)
        button.Find<Sprite>("Container_On/Base_Type")->SetPaint(Theme::GetPaint(Categories[category - 1]));
}

void PreMatchMapGUI::ShowPrematchShop() {
    if (!m_buttonLock.Take()) return;
    ShopPopUpGUI::Open()->SetResourcesTabEnabled(
        [this] { SetDataMatch(ChallengeInfoState::ComingMatch()->PlayerIsLocal()); });
}

void PreMatchMapGUI::OnChangeEquipacionClick() {
    if (m_buttonLock.IsLocked()) return;
    MaterialsMNG& kits = MaterialsMNG::Required();
    kits.ChangeEquipacion(kits.GetCasesChangeEquipacion(), true);
}

// --- kick-off

void PreMatchMapGUI::ReferenciasEstoyConvocado() {
    SelectionLook::Colour(*m_containerActivate->Child("Button_Play"), PlayerMNG::Required().MatchSummonStatus());
}

void PreMatchMapGUI::ShowContainer() {
    m_containerActivate->SetActive(true);
    const bool isFree = ChallengeInfoState::IsChallengeMatch() || DrinksManager::Required().EnergyBuffActive();
    SceneObject& energy = *m_containerActivate->Child("Container_Energy_State");
    energy.SetActive(!ChallengeInfoState::IsChallengeMatch());
    energy.Child("Container_Energy24")->SetActive(isFree);
    SceneObject& button = *m_containerActivate->Child("Button_Play");
    button.SetActive(true);
    button.ShowEither("Label_Play_Centered", "Energy_Value", isFree);
    m_containerMap->Child("Button_Prev_Screen")->SetActive(true);
}

void PreMatchMapGUI::OnButtonPlay() {
    if (!m_buttonLock.Take()) return;
    for (const char* button : {"Button_Play", "Button_Boots", "Button_Tshirt"})
        m_containerActivate->Child(button)->SetActive(false);
    m_containerMap->Child("Button_Prev_Screen")->SetActive(false);
    Run(KickOff());
}

Task<> PreMatchMapGUI::KickOff() {
    BoostersMNG& tactics = BoostersMNG::Required();
    tactics.LockSlotsActions();  // a tap only shortens the wait
    if (!ChallengeInfoState::IsChallengeMatch() && !DrinksManager::Required().EnergyBuffActive()) {
        // Only shown: the match takes its energy itself, with his first play.
        m_containerActivate->Child("Container_Energy_State")
            ->RequireInChildren<EnergyPiecesUpdater>(true)
            .MoveTo(PlayerMNG::Required().EnergyPieces() - PlayerMNG::PiecesOfAMatch);
        co_await WaitForSecondsOrTap(2.4F);
    }
    Child("Panel_PreMatch")->SetActive(false);
    tactics.UnlockSlotActions();
    Leave();
    if (ChallengeInfoState::IsChallengeMatch())
        ChallengeMNG::Required().State().CurrentChallengeState =
            ChallengeInfoState::ChallengeState::PlayingMatchChallenge;
    SceneDirector::Required().StartMatch();
}

void PreMatchMapGUI::OnButtonBack() {
    if (!m_buttonLock.Take()) return;
    Back();
    if (ChallengeInfoState::IsChallengeMatch()) {
        Child("Panel_PreMatch")->SetActive(false);
        ChallengeMNG::Required().State().BackFromPreMatch();
    }
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
}

}  // namespace kickvane
