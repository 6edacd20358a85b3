#pragma once

namespace kickvane {

enum class MSG_Types { BOSS_NOTIFICATION = 1 };
enum class MSG_Locations { PREMATCH, AFTERMATCH, NEWSPAPER, MAGAZINE, CASINO, ENDSEASON, SHOPPING };

// Something that the player is told or asked. MessagesMNG tells when he is through with it.
class IMessage {
public:
    virtual ~IMessage() = default;
    virtual void Show() = 0;
};

}  // namespace kickvane
