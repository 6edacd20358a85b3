#pragma once

#include "engine/scene/Template.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/Fingers.h"

// The real menu over a new career.
class MenuTest : public CareerTest {
protected:
    explicit MenuTest(int level = 1) {
        Player().SetLevel(level);
        OpenMenu();
    }
    static void OpenMenu() {
        The<kickvane::OffersMNG>().PopupShowed = true;  // no offer comes up by itself
        engine::Scenes::LoadNow(kickvane::OvGameManager::MainMenuScene);
        Wait(0.1);
        kickvane::OvGameManager::Required().OnMenuLoadCallback();
        Menu().ShowMainNavPanel(true);
        Wait(1);
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    static kickvane::Menu_Production_LS& Menu() { return kickvane::Menu_Production_LS::Required(); }
};
