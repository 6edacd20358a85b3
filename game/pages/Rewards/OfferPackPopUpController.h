#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Shop/IOnBuyListener.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

// Shows one pack: what is in it, what it costs, and how long. Goes by itself when the time is over.
class OfferPackPopUpController : public engine::Component, public IOnBuyListener {
public:
    virtual void Init(const OffersMNG::PackRef& pack);
    void OnBuyButtonClicked();
    void OnCloseButtonClicked() { Object().Destroy(); }
    void OnIAPProcessSuccess(const std::string&) override { OnCloseButtonClicked(); }

protected:
    // What all these popups have: title, discount, and the buttons to close and to buy.
    void ShowFrame(const char* panel, const std::string& header, const std::string& title);
    void ShowPrices(const char* now, const char* old) const;
    void CountDown(const char* label, engine::DateTime end, OfferTime::Form form = OfferTime::Text);
    // Picture, name, uses and bonuses; false without such boots.
    static bool ShowBoots(const engine::SceneObject& container, const char* nameLabel, const std::string& bootsId);
    engine::SceneObject& Panel() const { return *m_panel; }

    OffersMNG::PackRef m_pack;

private:
    void AddCards();

    engine::Ref<engine::SceneObject> m_panel;
};

}  // namespace kickvane
