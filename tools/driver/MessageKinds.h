#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "engine/ui/Localization.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/MessageKinds/AllKinds.h"
#include "game/pages/MessageKinds/GiftMessages.h"
#include "game/pages/MessageKinds/QuestionMessages.h"
#include "game/pages/MessageKinds/ShopMessages.h"
#include "game/pages/MessageKinds/VehicleMessages.h"
#include "game/pages/Messages/RelationMessages.h"
#include "game/pages/Messages/SeasonMessages.h"

// The game's own list, and a sample of each message that is made by whoever has something to say.
inline std::vector<kickvane::MessageKind> MessagesToLookAt() {
    using namespace kickvane;
    using engine::Localized;
    using enum MSG_Locations;
#define SAMPLE(name, Class, location, ...)                                       \
    MessageKind {                                                                \
        name, location, []() -> std::shared_ptr<Message_Base> {                  \
            return std::make_shared<Class>(location __VA_OPT__(, ) __VA_ARGS__); \
        }                                                                        \
    }
#define KIND(Class, ...) SAMPLE(#Class, Class, __VA_ARGS__)
    std::vector kinds{
        SAMPLE("Message_QUESTION_CASINO", Message_QUESTION_SHOPPING, PREMATCH, true),
        KIND(Message_QUESTION_VEHICLE, PREMATCH),
        KIND(Message_GIVE, PREMATCH),
        KIND(Message_BOSS_NOTIFICATION, PREMATCH, Localized("K_Msg_noconvocado")),
        KIND(Messages_FIRST_TIME_NOT_SUMMONED, PREMATCH, Localized("K_Msg_noconvocado")),
        KIND(Message_DECREASE_RELATIONSHIP, ENDSEASON, Localized("K_RelationshipWithTeamDecreased"),
             RelacionesMNG::TEAM),
        KIND(Message_INCREASE_RELATIONSHIP, ENDSEASON, Localized("K_RelationshipWithTeamImproved"),
             RelacionesMNG::TEAM),
        KIND(Messages_NATIONAL_TEAM_STATUS_CHANGED, AFTERMATCH, Localized("K_SummonedNationalTeam")),
        KIND(Message_BUY, AFTERMATCH, MSG_Types::BUY_AGENT_PRO),
        KIND(Message_PERSONAL_TRAINER, AFTERMATCH, MSG_Types::TRAINER_FK),
    };
#undef KIND
#undef SAMPLE
    kinds.insert(kinds.begin(), AllMessageKinds().begin(), AllMessageKinds().end());
    return kinds;
}

inline std::shared_ptr<kickvane::Message_Base> MessageCalled(std::string_view name) {
    const auto kinds = MessagesToLookAt();
    const auto kind = std::ranges::find(kinds, name, &kickvane::MessageKind::name);
    if (kind == kinds.end()) throw std::runtime_error("there is no \"" + std::string(name) + "\"");
    return kind->make();
}
