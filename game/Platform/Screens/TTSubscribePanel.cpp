/*
 * Pays gems to a player who subscribes to the platform's cards. The opener picks the type through
 * TTSubscribePanelArgs::Create, and OnOpen copies it into the panel. OnSubscribe then sends the
 * request, a positive answer swaps the subscribe button for the award button, and OnGetAward pays,
 * records the award and closes. The global mask goes up in OnOpen and comes down in OnClose.
 */
#include "game/Platform/Screens/TTSubscribePanel.h"

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/GameRoot.h"
#include "game/Persistence/SavableContainer.h"
#include "game/Platform/MiniGame/TTSubscribeData.h"
#include "game/Platform/Screens/UIGlobalMask.h"
#include "game/Presentation/FX.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(TTSubscribePanel);

TTSubscribeData& Data() { return SavableContainer::Instance()->Get<TTSubscribeData>(); }

}  // namespace

TTSubscribePanelArgs* TTSubscribePanelArgs::Create(TTSubscribeType type) {
    auto* args = GameRoot::Reference->Acquire<TTSubscribePanelArgs>();
    args->Type = type;
    return args;
}

void TTSubscribePanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    Find<engine::Button>("Card/Button_Close")->Tapped.Add(this, [this] { Close(); });
    Find<engine::Button>("Card/Button_Subscribe")->Tapped.Add(this, &TTSubscribePanel::OnSubscribe);
    Find<engine::Button>("Card/Button_GetAward")->Tapped.Add(this, &TTSubscribePanel::OnGetAward);
}

void TTSubscribePanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    UIGlobalMask::OpenMask();
    if (auto* own = dynamic_cast<TTSubscribePanelArgs*>(args)) {
        // Copied before Release, since the args may be cleared to Default afterwards. With args of
        // another kind the panel keeps the type it had.
        m_type = own->Type;
        own->Release();
    } else {
        engine::LogError("TTSubscribePanelArgs is not TTSubscribePanelArgs");
    }
    // Each opening starts at the subscribe step again, whatever the last one left showing.
    Child("Card/Button_Subscribe")->SetActive(true);
    Child("Card/Button_GetAward")->SetActive(false);
    Child("Card/Info_Energy")->SetActive(m_type == TTSubscribeType::Energy);
    Child("Card/Info_FreeAward")->SetActive(m_type != TTSubscribeType::Energy);
}

void TTSubscribePanel::OnClose(bool fromStack, IPanelArgs* args) {
    UIGlobalMask::CloseMask();
    UIPanelEntity::OnClose(fromStack, args);
}

// Each kind of award has its own record. Types other than Energy, Default among them, count as the
// free pack, the same split as for the info texts and the scene number.
bool TTSubscribePanel::IsPaid() const {
    const auto& awards = Data().Awards();
    return m_type == TTSubscribeType::Energy ? awards.IsGetEnergySubscribeAward : awards.IsGetFreePackSubscribeAward;
}

void TTSubscribePanel::OnSubscribe() {
    m_request
        .BuildSuccessCallback([self = engine::Ref(this)](bool subscribed, const std::string&) {
            // The answer may come when the panel is gone or the award already taken, so both are
            // checked before any child is touched.
            if (!self || !subscribed || self->IsPaid()) return;
            self->Child("Card/Button_Subscribe")->SetActive(false);
            self->Child("Card/Button_GetAward")->SetActive(true);
        })
        .RequestFeedSubscribe(engine::Json::Object().Set("scene", m_type == TTSubscribeType::Energy ? 2 : 1));
}

void TTSubscribePanel::OnGetAward() {
    // Keeps another tap from paying again once the award is recorded.
    if (IsPaid()) return;
    FX::Gems(Child("Card/Button_GetAward")->Position(), FX::CornerGemsPosition(), SUBSCRIBE_GEM_REWARD);
    PlayerMNG::Required().AddGems(SUBSCRIBE_GEM_REWARD);
    m_type == TTSubscribeType::Energy ? Data().SetGetEnergySubscribeAward() : Data().SetGetFreePackSubscribeAward();
    Close();
}

}  // namespace kickvane
