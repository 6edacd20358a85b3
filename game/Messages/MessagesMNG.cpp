#include "game/Messages/MessagesMNG.h"

#include "engine/ui/Localization.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Messages/Message_BOSS_NOTIFICATION.h"
#include "game/World/OvValues.h"

namespace kickvane {

ENGINE_COMPONENT(MessagesMNG);

std::unique_ptr<IMessage> MessagesMNG::PreMatch_Notification() {
    if (PrematchNotificationsGenerated) return nullptr;
    const auto sentence = [](const char* key) { return engine::Localized(key) + ".\n"; };
    const float coach = RelacionesMNG::Instance()->getEntrenadorValue();
    std::string text;
    if (coach < OvValues::BOSS_RELATION_NOT_CONVOCATED)
        text = sentence("K_Msg_noconvocado") + sentence("K_Msg_mejorarentrenador");
    else if (coach < OvValues::BOSS_RELATION_REPLACEMENT)
        text = sentence("K_Msg_entrenadornocontento");
    else
        return nullptr;
    PrematchNotificationsGenerated = true;
    return std::make_unique<Message_BOSS_NOTIFICATION>(std::move(text));
}

}  // namespace kickvane
