#pragma once

#include <string>

#include "engine/scene/FieldList.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Lets the player try boots before he buys them: one play on the training ground, again and again, until he leaves. The
// pair is worn in memory only.
class BootsTestingMNG : public engine::Component, public engine::Single<BootsTestingMNG> {
public:
    std::string TestingBootsID;  // until the menu has taken him back to this pair in the shop

    void StartBootsTesting(const std::string& bootsId);
    void FinishBootsTesting();
    void OnResult(int event);
    void StartJugada();
    void EquipTestingBoots(const std::string& bootsId);
    void RestoreBoots();

    void DescribeFields(engine::FieldList& fields) override;

private:
    void SubscribeEvents();
    void UnsubcribeEvents();
    engine::Task<> BuildPlay();

    engine::TemplateName m_play;
    std::string m_playerBootsID;
};

}  // namespace kickvane
