#pragma once

#include "game/career/Shop/IOnBuyListener.h"
#include "game/pages/Messages/Message_Base.h"
#include "game/pages/Shop/IAPHelper.h"

namespace kickvane {

// Suggests something to buy, by kind: BUY_BOOTS to BUY_TRAINER_GAL. Nobody makes it yet.
class Message_BUY : public Message_Extended, public IOnBuyListener {
public:
    Message_BUY(MSG_Locations location, MSG_Types type, MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Extended(type, location, "", "", "", source) {}
    void Show() override;
    void OnAccept() override;
    void OnCancel() override { DismissAndFinish(); }
    void OnEquipOwnedItem(const std::string& name) override { IAPHelper::EquipOwnedItem(name); }
};

// The hired trainer would like to work on one skill: TRAINER_POWER to TRAINER_VISION. Nobody makes it yet.
class Message_PERSONAL_TRAINER : public Message_Base {
public:
    Message_PERSONAL_TRAINER(MSG_Locations location, MSG_Types type) : Message_Base(type, location) {}
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
};

}  // namespace kickvane
