/*
 * Runs the screen before a match: a world map with a pointer at the home stadium, both players as
 * 3D figures, a comparison of their skills, and the buttons for kit, boots and play. SetLocation
 * is the centre of it: it finds the next match, has the rival and the kits prepared, and then
 * fills the map, the figures and the numbers from them. The map picture is loaded apart from this
 * and dropped again when the screen is left. Buttons share a short lock against double taps, and
 * KickOff closes the screen and starts the match.
 */
#include "game/CompetitionScreens/PreMatchMapGUI.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/figures/Animator.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Touch.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Challenges/ChallengeMNG.h"
#include "game/CompetitionScreens/CoordinatesToPixels.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Encuentro.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/OvGameManager.h"
#include "game/Match/DifficultyMNG.h"
#include "game/Menus/Colors.h"
#include "game/Menus/ContainerHomeGUI.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/TeamShirt.h"
#include "game/Menus/Updaters/PiecesBar.h"
#include "game/MiniGames/DrinksManager.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Shop/BoostersMNG.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Shop/Screens/ShopPopUpGUI.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/Tutorial/TutorialManager.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(PreMatchMapGUI);

using engine::Button;
using engine::Label;
using engine::SceneObject;
using engine::Sprite;

namespace {

constexpr const char* MapPicture = "Assets/ArtRes/Textures/WorldMap.png";
// Handed to the projection as the size of the map, so the pointer only lands in the right place
// while these fit the picture and its widget.
constexpr float MapWidth = 4084, MapHeight = 3086;

bool IsEventMatch() {
    return ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::PreMatchChallengeMenu);
}

}  // namespace

// Keeps pointers to the parts used again and again and connects the buttons. The other methods
// rely on these pointers, so none of them may run before this one.
void PreMatchMapGUI::OnCreated() {
    m_containerMap = Child("Panel_PreMatch/Container_Pre_Map");
    m_containerActivate = m_containerMap->Child("Container_Activate");
    SceneObject& scroll = *m_containerMap->Child("Container_Map/MapScroll");
    m_center = scroll.GetInChildren<engine::CentreOnChild>(true);
    m_point = scroll.Child("Map_Final/Container_Pointer");
    m_containerActivate->Find<Button>("Button_Play")->Tapped.Add(this, &PreMatchMapGUI::OnButtonPlay);
    m_containerActivate->Find<Button>("Button_Tshirt")->Tapped.Add(this, &PreMatchMapGUI::OnChangeEquipacionClick);
    m_containerActivate->Find<Button>("Button_Boots")->Tapped.Add(this, &PreMatchMapGUI::ShowPrematchShop);
    m_containerMap->Find<Button>("Button_Prev_Screen")->Tapped.Add(this, &PreMatchMapGUI::OnButtonBack);
}

// --- the map

void PreMatchMapGUI::LoadMap() { Run(ReadMap()); }

// Reads the file here, decodes it on a worker so that the screen does not stall, and sets the
// texture after coming back.
engine::Task<> PreMatchMapGUI::ReadMap() {
    auto* map = m_containerMap->Find<engine::TextureView>("Container_Map/MapScroll/Map_Final/Map");
    // The flag is raised in the same step as it is tested, so a second call during the decoding
    // stops here. If a texture is already there, the flag is not touched.
    if (map->GetTexture() || std::exchange(m_readsMap, true)) co_return;
    auto bytes = engine::Content::Read(MapPicture);
    if (!bytes) co_return;  // the map stays blue
    auto picture = co_await engine::OnWorker([bytes = std::move(*bytes)] { return engine::Picture::Decode(bytes); });
    m_readsMap = false;
    // The player may have left while the picture was decoded. Setting it then would bring back the
    // texture that Leave has just dropped.
    if (picture && Child("Panel_PreMatch")->IsActive())
        map->SetTexture(engine::Texture::Make(std::move(*picture), MapPicture));
}

// Lets go of the large map texture while the screen is closed. As ReadMap tests for a texture, the
// next LoadMap reads it again.
void PreMatchMapGUI::Leave() {
    m_containerMap->Find<engine::TextureView>("Container_Map/MapScroll/Map_Final/Map")->SetTexture(nullptr);
}

// A challenge brings its own match; otherwise it is the player's next one in the season. The
// result is null without a season or without a next competition, so callers have to test it.
std::shared_ptr<Encuentro> PreMatchMapGUI::NextMatch() {
    if (ChallengeInfoState::IsChallengeMatch()) return ChallengeMNG::Required().State().MatchData;
    Temporada* season = CompetitionManager::Required().TemporadaActual();
    return season && season->HasSiguienteCompeticionJugador() ? season->GetSiguienteEncuentroJugador() : nullptr;
}

// Also serves as the refresh after a visit to the shop, so it must be fit to run more than once on
// the same screen.
void PreMatchMapGUI::SetLocation() {
    const auto match = NextMatch();
    if (!match) return;
    // Both calls come before the display is filled: SetDataMatch reads the rival's values, and
    // WearMatchKits reads the kit materials.
    if (auto* rival = DifficultyMNG::Instance()) rival->Calculate();
    if (auto* kits = MaterialsMNG::Instance()) kits->SetEquipaciones(*match);
    if (const EquipoBase* home = FootballWorld::Current().FindEquipo(match->EquipoLocalID())) {
        CoordinatesToPixels::Setup(-180, 180, -80, 80, MapWidth, MapHeight);
        const engine::Vector2 place = CoordinatesToPixels::MapProject(static_cast<float>(home->EstadioLatitud()),
                                                                      static_cast<float>(home->EstadioLongitud()));
        constexpr float HalfOfThePointer = 50;
        // The pointer moves left by half its width so that its middle marks the place. The
        // projected y is negated, so a larger one puts the pointer lower on the map.
        m_point->SetLocalPosition({place.x - HalfOfThePointer, -place.y, 0});
        m_point->Find<Label>("Pointer/Label_Stadium")->SetText(home->ShownName());
    }
    SetCustomPlayers(*match);
    SetDataMatch(match->PlayerIsLocal());
}

void PreMatchMapGUI::CenterOnLocation() {
    // Taps are ignored for the first half second of the move to the stadium.
    LockButtons();
    m_center->CentreOn(m_point->Child("Pointer"));
}

// --- both sides

void PreMatchMapGUI::SetCustomPlayers(const Encuentro& match) {
    // The figures play the same idle animation half a cycle apart, so they do not move in step.
    const float phase = engine::Random::Real(0, 1);
    PlacePlayer("Player3D_Position_Left", match.PlayerIsLocal(), match.EquipoLocalID(), phase);
    PlacePlayer("Player3D_Position_Right", !match.PlayerIsLocal(), match.EquipoVisitanteID(), phase + 0.5F);
    // Has to follow both PlacePlayer calls, since it looks for the shirts on the figures they put
    // on the stage.
    WearMatchKits(match);
    if (!ChallengeMNG::IsHalloweenChallenge()) return;
    for (const bool left : {true, false}) {
        const char* holder = left ? "Player3D_Position_Left" : "Player3D_Position_Right";
        // A side may have no figure, because PlacePlayer gives up without avatars; that side is
        // skipped.
        if (SceneObject* figure =
                m_containerMap->Child("Container_Jugadores")->Child(holder)->DescendantOptional("PlayerModelEdit"))
            Avatar3DMNG::Required().ChangeTattoo(
                *figure, Avatar3DMNG::MaskedSkin(MaterialsMNG::AreSkeletons(left == match.PlayerIsLocal())));
    }
}

// Puts a figure on one side's stage. The player's own keeps the look of his avatar, while the
// opponent gets a look and kit of his team and random boots. Without an avatar the stage is left
// as it is.
void PreMatchMapGUI::PlacePlayer(const char* holder, bool isPlayers, int teamID, float phase) {
    SceneObject& stage = *m_containerMap->Child("Container_Jugadores")->Child(holder)->Child("Stage");
    auto* avatars = Avatar3DMNG::Instance();
    SceneObject* figure = avatars ? avatars->PlaceAvatar(stage, true) : nullptr;
    if (!figure) return;
    if (!isPlayers) {
        avatars->WearOpponentLook(*figure, teamID);
        constexpr int HighestNumber = 11;
        if (const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID))
            avatars->WearKit(*figure, *team, engine::Random::Int(2, HighestNumber + 1));
        if (auto* boots = figure->DescendantOptional("Item:BotasFutbol"))
            if (const auto material = MaterialsMNG::Required().GetRandomBoots())
                boots->Get<engine::Renderer>()->SetAllMaterials(material);
    }
    if (auto* animator = figure->Get<engine::Animator>()) {
        animator->SetPlan("Assets/ArtRes/Animators/Menu_PreMatch");
        // Only the fraction counts as the starting point: a phase of 0.7 gives 0.7 on the left,
        // and 1.2 on the right becomes 0.2.
        animator->Play("Idle", phase - std::floor(phase));
    }
}

// The two kits that were chosen for this match, which may be the second ones.
void PreMatchMapGUI::WearMatchKits(const Encuentro& match) {
    const int ownTeam = match.PlayerIsLocal() ? match.EquipoLocalID() : match.EquipoVisitanteID();
    // The shirt on the button is brought up to date even when there is no MaterialsMNG; only the
    // figures need the materials from it.
    if (const EquipoBase* own = FootballWorld::Current().FindEquipo(ownTeam))
        m_containerActivate->Find<TeamShirt>("Button_Tshirt/Sprite_Tshirt")->ShowWorn(*own);
    const auto* kits = MaterialsMNG::Instance();
    if (!kits) return;
    for (const bool left : {true, false}) {
        const char* holder = left ? "Player3D_Position_Left" : "Player3D_Position_Right";
        SceneObject* shirt =
            m_containerMap->Child("Container_Jugadores")->Child(holder)->DescendantOptional("Item:Equipacion");
        // matAmigo is the kit of the player's team and matEnemigo the rival's, so the choice
        // depends on who plays at home and not on the side alone.
        const auto& kit = left == match.PlayerIsLocal() ? kits->matAmigo : kits->matEnemigo;
        if (!shirt || !kit) continue;
        engine::Material& cloth = shirt->Get<engine::Renderer>()->OwnMaterial();
        // Only the three colours are taken over from the match kit; whatever else the figure's
        // material holds stays.
        for (const char* part : {"_ShirtColor", "_BorderShirtColor", "_TrouserColor"})
            cloth.SetColor(part, kit->GetColor(part));
    }
}

SceneObject* PreMatchMapGUI::Data(bool left) const {
    return m_containerActivate->Child(left ? "Container_Data_Player_Left" : "Container_Data_Player_Right");
}

int PreMatchMapGUI::CompareValues(float player, float rival) {
    return std::clamp(engine::RoundToEven(player) - engine::RoundToEven(rival * 100), -1, 1);
}

// Fills both columns, the player's name and colour going to the side where his team plays. It also
// refreshes the boots button at the end, so new boots show up together with the skills they may
// change.
void PreMatchMapGUI::SetDataMatch(bool playerIsLocal) {
    SceneObject &own = *Data(playerIsLocal), &rivals = *Data(!playerIsLocal);
    own.Child("Base_Name")->SetActive(true);
    rivals.Child("Base_Name")->SetActive(false);
    own.Find<Label>("Base_Name/Label_Name")->SetText(PlayerMNG::Required().getName());
    const engine::Color ownColor = Colors::GetColor(Colors::ColorBlue01Team),
                        rivalColor = Colors::GetColor(Colors::ColorOrange01Team);
    own.Find<Sprite>("Base")->SetColor(ownColor);
    rivals.Find<Sprite>("Base")->SetColor(rivalColor);

    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const DifficultyMNG& rival = *DifficultyMNG::Instance();
    struct Row {
        const char* name;
        float player, rival;
    };
    const std::array rows{Row{"Base_Skill_Power", skills.GetPower(), rival.rival_power},
                          Row{"Base_Skill_Technique", skills.GetTechnique(), rival.rival_technique},
                          Row{"Base_Skill_FreeKicks", skills.GetFreekicks(), rival.rival_fk},
                          Row{"Base_Skill_Vision", skills.GetVision(), rival.rival_vision}};
    int ownSum = 0, rivalSum = 0;
    for (const Row& row : rows) {
        // Both factors lead to the same scale, as the rival's values are fractions: 31.5 * 2 and
        // 0.315 * 200 both show 63.
        const int ownValue = engine::RoundToEven(row.player * 2), rivalValue = engine::RoundToEven(row.rival * 200);
        own.Find<Label>(std::string(row.name) + "/Label_Num")->SetNumber(ownValue);
        rivals.Find<Label>(std::string(row.name) + "/Label_Num")->SetNumber(rivalValue);
        SetDataMatchSpriteArrow(row.name, CompareValues(row.player, row.rival), playerIsLocal);
        ownSum += ownValue;
        rivalSum += rivalValue;
    }
    const auto showTotal = [](SceneObject& side, int sum, engine::Color color) {
        auto* total = side.Find<Label>("Base_Skill_Total/Label_Num");
        // The total is the mean of the four numbers shown. Sums are whole, so the mean moves in
        // quarters and two decimals show it exactly: 245 gives 61.25.
        total->SetText(engine::FixedText(sum / 4.0, 2));
        total->SetColor(color);
    };
    showTotal(own, ownSum, ownColor);
    showTotal(rivals, rivalSum, rivalColor);
    // Compares the sums, which gives the same order as the means without dividing.
    SetDataMatchSpriteArrow("Base_Skill_Total", std::clamp(ownSum - rivalSum, -1, 1), playerIsLocal);
    ConfigBootsButton();
}

// Sets the arrows of one row on both sides. A comparison of 1 means that the player is better, so
// his arrow is green and points up while the rival's gets -1, red and down.
void PreMatchMapGUI::SetDataMatchSpriteArrow(const std::string& row, int comparison, bool playerIsLocal) {
    const auto show = [&](bool left, int better) {
        const auto color = better > 0 ? Colors::ColorGreen01 : better < 0 ? Colors::ColorRed01 : Colors::ColorLabel03;
        constexpr float Down = 180, TowardsTheOther = 90;
        // When level, the left arrow turns by -90 and the right one by 90, so that they point at
        // each other.
        const float turned = better > 0 ? 0 : better < 0 ? Down : left ? -TowardsTheOther : TowardsTheOther;
        auto* icon = Data(left)->Find<Sprite>(row + "/Icon_Arrow");
        icon->SetColor(Colors::GetColor(color));
        icon->Child("Sprite_Arrow")->SetLocalEuler({0, 0, turned});
    };
    show(playerIsLocal, comparison);
    show(!playerIsLocal, -comparison);
}

void PreMatchMapGUI::ConfigBootsButton() {
    SceneObject& button = *m_containerActivate->Child("Button_Boots");
    const auto* tutorial = TutorialManager::Instance();
    // The button is hidden for the length of the tutorial; the rest is filled in all the same.
    button.SetActive(!(tutorial && tutorial->PlayingTutorial()));
    const ComprableItemWearable* boots = ItemsMNG::Required().GetCurrentEquipedBoots();
    button.Child("Container_On")->SetActive(boots != nullptr);
    button.Child("Container_Off")->SetActive(!boots);
    // The notification marks the empty state and so goes away as soon as boots are worn.
    button.Child("Notification")->SetActive(!boots);
    if (!boots) return;
    button.Find<Sprite>("Container_On/Item_Boots")->SetSprite(boots->SpriteName());
    button.Find<Label>("Container_On/Calendar/Label")->SetNumber(boots->DurRest());
    constexpr const char* Categories[] = {"common", "special", "epic"};
    // Categories count from 1, so 2 picks "special". Any other number would reach outside the
    // array, and the base then keeps the paint it has.
    if (const int category = boots->Category(); category >= 1 && category <= 3)
        button.Find<Sprite>("Container_On/Base_Type")->SetPaint(engine::Theme::GetPaint(Categories[category - 1]));
}

void PreMatchMapGUI::ShowPrematchShop() {
    if (m_lockedButtons) return;
    LockButtons();
    ShopPopUpGUI* shop = ShopPopUpGUI::Open();
    if (!shop) return;
    shop->SetBootsFilter();
    // The shop is given SetLocation to call back, which leads through SetDataMatch to
    // ConfigBootsButton, so a purchase can show in the numbers and on the button.
    shop->SetResourcesTabEnabled([this] { SetLocation(); });
}

void PreMatchMapGUI::OnChangeEquipacionClick() {
    const auto match = NextMatch();
    auto* kits = MaterialsMNG::Instance();
    if (!match || !kits || m_lockedButtons) return;
    kits->GetCasesChangeEquipacion();
    // The kits change first, since WearMatchKits copies the colours that MaterialsMNG holds at
    // that moment.
    kits->ChangeEquipacion(*match);
    WearMatchKits(*match);
}

// --- kick-off

void PreMatchMapGUI::ReferenciasEstoyConvocado() {
    // Exactly one base is shown for 2, 1 or 0: green, orange or red. An event match counts as 2
    // without asking for the player's status.
    const int status = IsEventMatch() ? 2 : PlayerMNG::Required().CheckStatusConvocado();
    SceneObject& button = *m_containerActivate->Child("Button_Play");
    button.Child("Base_Green")->SetActive(status == 2);
    button.Child("Base_Orange")->SetActive(status == 1);
    button.Child("Base_Red")->SetActive(status == 0);
}

void PreMatchMapGUI::ShowContainer() {
    m_containerActivate->SetActive(true);
    const auto* drinks = DrinksManager::Instance();
    // Free means that no energy cost is shown: the button swaps its value for the centred label.
    // An event match hides the energy display altogether, while a running energy buff keeps it
    // with its own sign.
    const bool isFree = IsEventMatch() || (drinks && drinks->EnergyBuffActive());
    SceneObject& energy = *m_containerActivate->Child("Container_Energy_State");
    energy.SetActive(!IsEventMatch());
    energy.Child("Container_Energy24")->SetActive(isFree);
    SceneObject& button = *m_containerActivate->Child("Button_Play");
    button.SetActive(true);
    button.Child("Energy_Value")->SetActive(!isFree);
    button.Child("Label_Play_Centered")->SetActive(isFree);
    m_containerMap->Child("Button_Prev_Screen")->SetActive(true);
    EnableItemButtons(true);
}

// Switches off only the tap areas, so both buttons stay in view.
void PreMatchMapGUI::EnableItemButtons(bool enabled) {
    for (const char* button : {"Button_Boots", "Button_Tshirt"})
        m_containerActivate->Child(button)->Get<engine::TapArea>()->SetEnabled(enabled);
}

void PreMatchMapGUI::OnButtonPlay() {
    if (m_lockedButtons) return;
    // The lock ends after half a second, but KickOff can wait 2.4 seconds. Play and back are
    // therefore hidden and the item buttons switched off until ShowContainer brings them back.
    LockButtons();
    if (auto* tactics = BoostersMNG::Instance()) tactics->LockSlotsActions();
    m_containerActivate->Child("Button_Play")->SetActive(false);
    m_containerMap->Child("Button_Prev_Screen")->SetActive(false);
    EnableItemButtons(false);
    Run(KickOff());
}

engine::Task<> PreMatchMapGUI::KickOff() {
    const auto* drinks = DrinksManager::Instance();
    if (!ChallengeInfoState::IsChallengeMatch() && !(drinks && drinks->EnergyBuffActive())) {
        // Only shown: the match takes its energy itself, with his first play.
        constexpr int PiecesOfAMatch = 4;
        // With 10 pieces the bar runs from 10 to 6. The player's stored pieces are not changed
        // here.
        const int pieces = PlayerMNG::Required().EnergyPieces();
        auto* bar = m_containerActivate->Child("Container_Energy_State")->GetInChildren<UIPiecesBar>(true);
        bar->Object().GetOrAdd<PiecesBarLerper>()->Play(pieces, pieces - PiecesOfAMatch, 0.3F);
        // Leaves time for the bar to be seen running down, as the panel is closed right after.
        co_await engine::Seconds(2.4);
    }
    if (auto* sounds = SoundMNG::Instance()) sounds->StopMusica();
    // The panel closes before the map is dropped, and a decoding that ends later finds it inactive
    // and does not set the texture again.
    Child("Panel_PreMatch")->SetActive(false);
    Leave();
    // The state must change before the match starts. IsEventMatch looks at that same state and is
    // no longer true afterwards.
    if (IsEventMatch())
        ChallengeMNG::Required().State().CurrentChallengeState =
            ChallengeInfoState::ChallengeState::PlayingMatchChallenge;
    OvGameManager::Required().StartMatch();
}

void PreMatchMapGUI::OnButtonBack() {
    if (m_lockedButtons) return;
    LockButtons();
    Back();
    // A challenge has its own way back, so the panel is closed here and the challenge state is
    // told.
    if (ChallengeInfoState::IsChallengeMatch()) {
        Child("Panel_PreMatch")->SetActive(false);
        ChallengeMNG::Required().State().BackFromPreMatch();
    }
    if (auto* sounds = SoundMNG::Instance()) sounds->PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
}

// Shuts out further taps for half a second. The handlers test the flag themselves, so a new button
// has to do the same.
void PreMatchMapGUI::LockButtons() {
    constexpr float Seconds = 0.5F;
    m_lockedButtons = true;
    After(Seconds, &PreMatchMapGUI::UnlockButtons);
}

void PreMatchMapGUI::UnlockButtons() {
    // Drops a waiting call when the buttons are unlocked early; otherwise it could cut a later
    // lock short.
    CancelAfter(&PreMatchMapGUI::UnlockButtons);
    m_lockedButtons = false;
}

}  // namespace kickvane
