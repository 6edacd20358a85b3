#include "game/pages/Platform/TTSubscribePanel.h"

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/system/Platform/TTSubscribeData.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/UIGlobalMask.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(TTSubscribePanel);

TTSubscribeData& Data() { return SavableContainer::Instance()->Get<TTSubscribeData>(); }

}  // namespace

TTSubscribePanelArgs* TTSubscribePanelArgs::Create(TTSubscribeType type) {
    auto* args = Services::Reference->Acquire<TTSubscribePanelArgs>();
    args->Type = type;
    return args;
}

void TTSubscribePanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    UIGlobalMask::OpenMask();
    auto* own = dynamic_cast<TTSubscribePanelArgs*>(args);
    if (!own) return engine::LogError("TTSubscribePanelArgs is not TTSubscribePanelArgs");
    m_type = own->Type;
    own->Release();
    Child("Card/Button_Subscribe")->SetActive(true);
    Child("Card/Button_GetAward")->SetActive(false);
    Child("Card/Info_Energy")->SetActive(m_type == TTSubscribeType::Energy);
    Child("Card/Info_FreeAward")->SetActive(m_type == TTSubscribeType::FreeAward);
    Find<engine::Button>("Card/Button_Close")->Tapped.Add(this, [this] { Close(); });
    Find<engine::Button>("Card/Button_GetAward")->Tapped.Add(this, &TTSubscribePanel::OnGetAward);
}

void TTSubscribePanel::OnClose(bool fromStack, IPanelArgs* args) {
    UIGlobalMask::CloseMask();
    for (engine::Button* button : Object().GetAllInChildren<engine::Button>(true)) button->Tapped.RemoveAllOf(this);
    UIPanelEntity::OnClose(fromStack, args);
}

void TTSubscribePanel::OnGetAward() {
    FX::Gems(Child("Card/Button_GetAward")->Position(), FX::CornerGemsPosition(), SUBSCRIBE_GEM_REWARD);
    PlayerMNG::Required().AddGems(SUBSCRIBE_GEM_REWARD);
    m_type == TTSubscribeType::Energy ? Data().SetGetEnergySubscribeAward() : Data().SetGetFreePackSubscribeAward();
    Close();
}

}  // namespace kickvane
