#pragma once

#include "engine/scene/Component.h"
#include "game/career/Shop/IOnBuyListener.h"

namespace kickvane {

// Shows how full the piggy bank is, and breaks it for who buys it.
class PiggyBankPopupController : public engine::Component, public IOnBuyListener {
public:
    void SetConfig();
    void OnBuyButton();
    void OnCloseButton() { Object().Destroy(); }
    void OnIAPProcessSuccess(const std::string& storeId) override;

    void OnCreated() override;

private:
    void ShowGems(int gems) const;
    engine::Task<> Break(int gems);
};

}  // namespace kickvane
