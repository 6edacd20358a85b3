// Short lessons of later times: his looks, a new contract, boots that fall apart, and the bench.

#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/widgets/Parts/ServiceButton.h"

namespace kickvane {
namespace {

using Steps = TutorialManager::TutorialSteps;
using engine::Settings;

bool IsSet(const std::string& key) { return Settings::GetInt(key, -1) == 1; }

}  // namespace

void TutorialManager::OnBackToMainNavigation() {
    if (m_playingTutorial) return;
    if (IsSet(PlayerPrefKeys::PENDING_NEGOTIATION_TUTORIAL()) && !DEBUG_SkipTutorialMenu)
        SetTutorialProgress(Steps::Negotiation, 0, true);
    if (CurrentStep == Steps::Negotiation) {
        if (!IsNegotiationPostponed()) BeginAtHome(&TutorialManager::HandleNegotiationTutorial);
        return;
    }
    constexpr int FirstMatches = 9;
    const bool isTime = CareerMatches() > FirstMatches && !IsSet(PlayerPrefKeys::CUSTOMIZATION_TUTORIAL());
    if (isTime || CurrentStep == Steps::ProfileCustomization) StartCustomizationTutorial();
}

// --- his looks

void TutorialManager::StartCustomizationTutorial() {
    if (DEBUG_SkipTutorialMenu) return;
    SetTutorialProgress(Steps::ProfileCustomization, 0, true);
    BeginAtHome(&TutorialManager::HandleCustomizationTutorial);
}

engine::Task<> TutorialManager::HandleCustomizationTutorial() {
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tutorial_Profile", 0.75F);
    co_await Tapped("TutoButtonProfile");
    HideTutoGirl(true);
    Settings::SetInt(PlayerPrefKeys::CUSTOMIZATION_TUTORIAL(), 1);
    if (CurrentStep == Steps::ProfileCustomization) FinishTutorial();  // or his contract is next
}

// --- a new contract

bool TutorialManager::HasLearntToNegotiate() const {
    return DEBUG_SkipTutorialMenu || IsSet(PlayerPrefKeys::NEGOTIATION_TUTORIAL());
}

void TutorialManager::StartNegotiationTutorial() {
    if (HasLearntToNegotiate()) return;
    // The guide of the first matches comes first.
    if (m_playingTutorial)
        Settings::SetInt(PlayerPrefKeys::PENDING_NEGOTIATION_TUTORIAL(), 1);
    else
        SetTutorialProgress(Steps::Negotiation, 0, true);
}

bool TutorialManager::IsNegotiationPostponed() const {
    const auto* menu = MainMenu::Instance();
    if (!MessagesMNG::CanPlayerRenewContract() || (menu && menu->IsVideoGemActived())) return true;
    const bool bootsComeFirst = ItemsMNG::Required().LacksFirstPair() && !AgentePersonalMNG::Required().hasAgente();
    if (bootsComeFirst) Settings::SetInt(PlayerPrefKeys::PENDING_NEGOTIATION_TUTORIAL(), 1);
    return bootsComeFirst;
}

engine::Task<> TutorialManager::HandleNegotiationTutorial() {
    Settings::Delete(PlayerPrefKeys::PENDING_NEGOTIATION_TUTORIAL());
    Say(TUTOGIRL_RIGHT, TUTOTEXT_TOP, "K_Tutorial_Career", 0.75F);
    co_await PointAt("TutoButtonCareer", [] {
        const engine::SceneObject* career = engine::Scenes::Find("UI Root/CareerGUI/Panel_Career");
        return career && career->IsActive();
    });
    Advance(1);
    SayNext("K_Tutorial_Contract");
    co_await Tapped("TutoButtonRenewContract");
    HideTutoGirl(true);
    Advance(2);
}

bool TutorialManager::CheckNegotiationTutorial() {
    return PlayerMNG::Required().Level() == 2 && !IsSet(PlayerPrefKeys::NEGOTIATION_TUTORIAL());
}

void TutorialManager::ClearNegotiationTutorial() {
    Settings::SetInt(PlayerPrefKeys::NEGOTIATION_TUTORIAL(), 1);
    Settings::Delete(PlayerPrefKeys::PENDING_NEGOTIATION_TUTORIAL());
    if (CurrentStep == Steps::Negotiation) FinishTutorial();  // or he found the way himself
}

// --- boots that fall apart

void TutorialManager::StartBootsLostTutorial() { Begin(&TutorialManager::HandleBootsLostTutorial); }

engine::Task<> TutorialManager::HandleBootsLostTutorial() {
    co_await MenuShown();
    MainMenu::Required().CenterOnTab(MainNavContainer::TRAINING);
    const auto* boots = ItemsMNG::Required().GetCurrentEquipedBoots();
    const engine::Ref<engine::SceneObject> panel = TutorialPanel()->Child("TutoLosingBoots");
    if (boots) {
        const engine::SceneObject& card = *panel->Child("Button_Boots");
        card.Find<engine::Sprite>("Container_On/Item_Boots")->SetSprite(boots->SpriteName());
        card.Find<engine::Label>("Label_Boots")->SetText(boots->ItemLocalization());
        card.Child("Container_On/Container_BootsLevel")->SetActive(ServiceButton::ShowRarity(card, *boots));
        panel->SetActive(true);
        co_await engine::Seconds(2.5);
    }
    Settings::SetInt(PlayerPrefKeys::FIRST_BOOTS_BROKEN(), 1);
    Settings::Delete(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID());
    ItemsMNG::Required().RestarJornadaItems();
    if (panel) {
        panel->Child("ParticlesLosingBoots_01")->SetActive(true);
        panel->Child("Button_Boots")->SetActive(false);
        co_await engine::Seconds(2);
    }
    Say(TUTOGIRL_RIGHT, TUTOTEXT_BOTTOM, "K_Tutorial_LoosingBoot");
    co_await HideTutoGirlOnTap(false, 0.2F, 10);
    if (panel) panel->SetActive(false);
}

// --- the bench

// The first time he hears why, and the match waits for it.
void TutorialManager::OnTakenOff() {
    if (Settings::Has(PlayerPrefKeys::FIRST_TIME_BENCH_TUTORIAL())) return;
    Settings::SetInt(PlayerPrefKeys::FIRST_TIME_BENCH_TUTORIAL(), 1);
    PartidoMNG::Required().bTutorialBanquillo = true;
    StartBenchTutorial();
}

// Beside the lesson of the menu, which may wait for this match to end.
void TutorialManager::StartBenchTutorial() { Run(HandleBenchTutorial()); }

engine::Task<> TutorialManager::HandleBenchTutorial() {
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tutorial_Bench");
    co_await HideTutoGirlOnTap(true, 0, 10);
    PartidoMNG::Required().bTutorialBanquillo = false;
}

}  // namespace kickvane
