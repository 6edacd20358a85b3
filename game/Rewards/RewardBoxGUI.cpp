/*
 * Fetches a reward and then shows it in a box that opens over the menu. Both entry points first
 * let RewardsMNG work out the reward, then Show creates the box and runs Open on it. Open reads
 * the result back from RewardsMNG, so the fetch has to come first.
 */
#include "game/Rewards/RewardBoxGUI.h"

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Rewards/RewardsMNG.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(RewardBoxGUI);

using engine::SceneObject;

// What is in it belongs to the player before it is shown.
void RewardBoxGUI::OpenLevelUpBoxInstant() {
    RewardsMNG::Instance()->GetLevelUpRewards();
    Show();
}

void RewardBoxGUI::OpenCompetitionRewardBoxInstant(int competitionType) {
    RewardsMNG::Instance()->GetCompetitionRewards(competitionType);
    Show();
}

void RewardBoxGUI::Show() {
    const auto* menu = Menu_Production_LS::Instance();
    // Without a menu there is nowhere to put the box, so it is skipped; the reward has been
    // fetched by then.
    if (!menu) return;
    if (SceneObject* box = engine::Instantiate("Assets/ArtRes/Prefabs/Menus/RewardBox", menu->Child("UI Root")))
        box->Get<RewardBoxGUI>()->Run(box->Get<RewardBoxGUI>()->Open());
}

engine::Task<> RewardBoxGUI::Open() {
    auto* sounds = SoundMNG::Instance();
    if (sounds) sounds->SoundAparecerCaja();
    co_await engine::Seconds(0.8);
    if (sounds) sounds->SoundAbrirCaja();
    Child("Box_Closed")->SetActive(false);
    Child("Box_Open")->SetActive(true);

    const RewardsMNG& rewards = *RewardsMNG::Instance();
    Find<engine::Label>("Content/Coins/Label")->SetNumber(rewards.LastRewardCoins);
    Find<engine::Label>("Content/Gems/Label")->SetNumber(rewards.LastRewardGems);
    const auto* shop = ShopMNG::Instance();
    // The gift stays null without a shop, without a reward item or for an unknown item, and its
    // part of the content is then hidden.
    const Comprable* gift = shop && !rewards.GetRewardItem().empty() ? shop->FindComprable(rewards.GetRewardItem()) : nullptr;
    Child("Content/Gift")->SetActive(gift != nullptr);
    if (gift) Find<engine::Sprite>("Content/Gift/Icon")->SetSprite(gift->SpriteName());
    Child("Content")->SetActive(true);
    if (sounds) sounds->SoundSalirItemCaja();
    co_await engine::Seconds(0.5);
    Child("Label_Tap")->SetActive(true);
    while (!engine::Input::PressBegan()) co_await engine::NextFrame();
    Object().Destroy();
}

}  // namespace kickvane
