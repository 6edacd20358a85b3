#pragma once

namespace kickvane {

// Keeps the menus from reacting to taps at the wrong moment: whole screens raise a lock of the interface, and every
// guarded button locks the buttons of the challenge screens for a moment. A guarded handler starts like this:
//     if (!ChallengeFlagsLockerButtons::TakesTap()) return;
class ChallengeFlagsLockerButtons {
public:
    enum class TYPE_LOCK { GUI_OPEN, GIVING_REWARDS, BLOCK_UNTIL_INTERNET_CHECK };
    static constexpr float TIME_TO_UNLOCK_BUTTONS = 0.5F;

    static bool IsLockedInterface();
    static bool IsLockedInterface(TYPE_LOCK type) { return Flag(type); }
    static void LockInterfaceButtons(TYPE_LOCK type) { Flag(type) = true; }
    static void UnlockInterfaceButtons(TYPE_LOCK type) { Flag(type) = false; }

    // In game time. Of several locks the first to end opens the buttons.
    static void LockChallengeButton(float timeLock = TIME_TO_UNLOCK_BUTTONS);
    static bool IsChallengeButtonsLocked();

    // False while the interface is locked; else it locks the buttons.
    static bool TakesTap(float timeLock = TIME_TO_UNLOCK_BUTTONS);

private:
    static bool& Flag(TYPE_LOCK type);
};

}  // namespace kickvane
