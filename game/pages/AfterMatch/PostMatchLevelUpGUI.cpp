#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Profile/UserProfileGUI.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PostMatchLevelUpGUI);

void PostMatchLevelUpGUI::DescribeFields(FieldList& fields) {
    fields("panel", m_panelNivel);
    fields("level", m_labelNivel);
    fields("flash", m_fxBlanco);
    fields.Optional("burst", m_fxParticulas);
    fields("oldShield", m_escudoAntiguo);
    fields("newShield", m_escudoNuevo);
}

void PostMatchLevelUpGUI::ShowInMenu() {
    Instantiate("Assets/ArtRes/Prefabs/Match/Container_LevelUp", MenuScene::Required().Child("UI Root"))
        ->Require<PostMatchLevelUpGUI>()
        .SubirNivel(true, false);
}

void PostMatchLevelUpGUI::SubirNivel(bool backToMenu, bool fromAchievements) {
    const int level = PlayerMNG::Required().Level() - std::max(RewardsMNG::LevelBoxesOwed() - 1, 0);
    m_panelNivel->SetActive(true);
    SoundMNG::Required().SoundSubirNivel();
    if (m_fxParticulas) m_fxParticulas->SetActive(true);
    auto& flash = m_fxBlanco->Require<TweenAlpha>();
    flash.JumpToStart();
    flash.PlayForward();
    ShowWhatUnlocks(level);
    constexpr int LevelOfNegotiation = 3;
    if (level == LevelOfNegotiation) TutorialManager::Required().StartNegotiationTutorial();
    Routine(EnumSubirLevel(level, backToMenu, fromAchievements));
}

void PostMatchLevelUpGUI::ShowWhatUnlocks(int level) {
    const auto unlocks = [level](const auto& items) {
        return std::ranges::any_of(items, [level](const auto& item) { return item.second->UnlockLevel() == level; });
    };
    const bool boots = unlocks(ItemsMNG::Required().getItems());
    const bool accessories = unlocks(ShopMNG::Required().GetAppearance());
    if (accessories) UserProfileGUI::NewAppearanceUnlocked();
    Child("Base_Unlocked")->SetActive(boots || accessories);
    Child("Base_Unlocked/Boots_Centered")->SetActive(boots && !accessories);
    Child("Base_Unlocked/Boots_Side")->SetActive(boots && accessories);
    Child("Base_Unlocked/Accesories_Side")->SetActive(accessories);
    Child("Label_NewBoots")->SetActive(boots && !accessories);
    Child("Label_NewBootsAndAccesories")->SetActive(accessories);
}

Task<> PostMatchLevelUpGUI::EnumSubirLevel(int level, bool backToMenu, bool fromAchievements) {
    auto& number = m_labelNivel->Require<Label>();
    const auto grow = [](SceneObject& object, float to, float seconds) {
        BeginTween<TweenScale>(object, seconds, {to, to, 1});
    };
    number.SetNumber(level - 1);
    m_escudoNuevo->SetLocalScale(0);
    m_labelNivel->SetLocalScale(0);
    grow(*m_labelNivel, 1, 0.4F);
    co_await Seconds(0.8);
    number.SetNumber(level);
    m_labelNivel->SetLocalScale(0.2F);
    grow(*m_labelNivel, 1, 0.4F);
    grow(*m_escudoNuevo, 1, 0.4F);
    grow(*m_escudoAntiguo, 1.6F, 0.4F);
    BeginTween<TweenAlpha>(*m_escudoAntiguo, 0.4F, 0);
    co_await Seconds(0.5);
    SoundMNG::Required().SoundSfxItemUnlock();
    Child("Label_Tap")->SetActive(true);
    co_await WaitForTap();
    OnLevelUpPopupFinishedCallback();
    OnLevelUpPopupFinishedCallback.Clear();
    RewardsGUI::OpenLevelUpBoxInstant(backToMenu, !fromAchievements);
    Object().Destroy();
}

}  // namespace kickvane
