#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/Scenes.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/pages/Rewards/PackDebugOpener.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

// The home page's button for the offer of the moment, and how long it runs. Once a day the offer comes up by itself.
class PacksGUI : public engine::Component, public engine::Single<PacksGUI> {
public:
    void UpdatePack();
    void ShowPack();
    void HidePack();
    const OffersMNG::PackRef& GetActivePack() const { return m_currentPack; }
    const std::string& PopupOf(PackDebugOpener::PackPopupKind kind) const;

    void OnButtonOfferClicked() { OpenPack(PackDebugOpener::PackPopupKind::StandardOffer); }
    void OnStarterOfferClicked() { OpenPack(PackDebugOpener::PackPopupKind::Starter); }
    void OnHalloweenOfferClicked() { OpenPack(PackDebugOpener::PackPopupKind::Halloween); }
    void OnChristmasOfferClicked() { OpenPack(PackDebugOpener::PackPopupKind::Christmas); }
    void OnOnlineOfferClicked();
    void BundleOfferClick();
    void DelayedOnOnlineOfferClicked();
    void LockButtons() { m_buttonLock.Lock(); }
    void UnlockButtons() { m_buttonLock.Unlock(); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    using Opener = void (PacksGUI::*)();
    struct Choice {
        const char* button = nullptr;  // none: there is no offer
        Opener open = nullptr;
        engine::DateTime end;
        bool comesUp = true;  // by itself
    };
    Choice Choose() const;
    static Choice ChoosePack(const OffersMNG::Pack& pack);
    void OnMainNavigationEnabled();
    void OnPacksUpdated();
    void UpdateAndOffer();
    void OnTapped();
    bool TakesTap();
    void OpenPack(PackDebugOpener::PackPopupKind kind);
    engine::SceneObject* OpenPopup(const std::string& address);
    void ShowPopup();

    engine::TemplateName m_starter, m_levelOffer, m_halloween, m_christmas, m_multiItem, m_bundles;
    OffersMNG::PackRef m_currentPack;
    Choice m_choice;
    engine::Ref<engine::SceneObject> m_offerPopup;
    engine::TaskHandle m_countdown;
    TapLock m_buttonLock;
};

}  // namespace kickvane
