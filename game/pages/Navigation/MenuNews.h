#pragma once

#include <functional>
#include <map>

#include "engine/scene/Scenes.h"

namespace kickvane {

// What comes up by itself in the menu: one thing after the other, each when the last one has gone and he is at home. It
// goes with the menu's scene: who still has something to tell does so whenever the menu is shown.
class MenuNews : public engine::Component, public engine::Single<MenuNews> {
public:
    // In their order.
    enum class Kind {
        OwedBox,
        EndOfSeason,
        Transfer,
        NationalTeam,
        Stakes,
        Refund,
        Message,
        Rating,
        Lesson,
        Podium,
        Offer,
        PiggyBank,
        Achievements,
    };
    // Takes the place of one of its kind that still waits. Without a menu nobody hears it.
    static void Tell(Kind kind, std::function<void()> show);
    // He is on the home page, and no popup, page, box or lesson lies over it.
    static bool IsHomePageFree();

    void OnFrame() override;

private:
    std::map<Kind, std::function<void()>> m_waiting;
    float m_freeSeconds = 0;
};

}  // namespace kickvane
