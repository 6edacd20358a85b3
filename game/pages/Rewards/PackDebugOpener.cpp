#include "game/pages/Rewards/PackDebugOpener.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/OfferPackPopUpController.h"
#include "game/pages/Rewards/PacksGUI.h"
#include "game/widgets/Parts/LockScreen.h"

namespace kickvane {

ENGINE_COMPONENT(PackDebugPopupLifetime);

namespace {

bool Refuse(const std::string& reason) {
    engine::LogWarning("[PackDebug] {}", reason);
    return false;
}

}  // namespace

PackDebugOpener::PackPopupKind PackDebugOpener::ResolvePopupKind(const std::string& packId) {
    if (packId.contains("STARTER")) return PackPopupKind::Starter;
    if (packId.contains("HALLOWEEN")) return PackPopupKind::Halloween;
    return packId.contains("CHRISTMAS") ? PackPopupKind::Christmas : PackPopupKind::StandardOffer;
}

std::string PackDebugOpener::GetPopupKindLabel(PackPopupKind kind) {
    switch (kind) {
        case PackPopupKind::Starter:
            return "新手包 P_StarterPack_PopUp";
        case PackPopupKind::Halloween:
            return "万圣 P_HalloweenPack_PopUp";
        case PackPopupKind::Christmas:
            return "圣诞 P_ChristmasPack_PopUp";
        case PackPopupKind::StandardOffer:
            break;
    }
    return "通用 P_OfferPack_PopUp";
}

bool PackDebugOpener::TryOpenPackPopup(const std::string& packId, bool asPremiumUser) {
    auto* offers = OffersMNG::Instance();
    if (!offers) return Refuse("OffersMNG 未就绪。");
    const OffersMNG::PackRef* found = offers->Packs().Find(packId);
    if (!found) return Refuse(engine::format("未找到礼包配置: {}（OffersMNG 是否已 LoadPackData？）", packId));
    const auto* menu = MenuScene::Instance();
    engine::SceneObject* root = menu ? menu->ChildOptional("UI Root") : nullptr;
    if (!root) return Refuse("未找到 UI Root。");

    const OffersMNG::PackRef pack = *found;
    offers->DebugSetPremiumUser(asPremiumUser);
    offers->DebugForceActivePack(pack);
    const PackPopupKind kind = ResolvePopupKind(packId);
    const auto* bar = menu->Object().GetInChildren<PacksGUI>(true);
    const std::string address = bar ? bar->PopupOf(kind) : std::string();
    if (address.empty()) return Refuse("未找到弹窗 Prefab: " + GetPopupKindLabel(kind));

    LockScreen::Lock(1);
    SuppressPackPopupTimeout = true;
    engine::SceneObject* popup = engine::Instantiate(address, root);
    if (!popup) {
        SuppressPackPopupTimeout = false;
        return false;
    }
    popup->Require<OfferPackPopUpController>().Init(pack);
    popup->Add<PackDebugPopupLifetime>();
    engine::LogInfo("[PackDebug] 已打开 {} → {}", packId, GetPopupKindLabel(kind));
    return true;
}

}  // namespace kickvane
