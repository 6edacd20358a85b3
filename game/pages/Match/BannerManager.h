#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

enum class ResultTypes;

// Tells in slow motion how a play ended, and then ends it or offers to try it again.
class BannerManager : public engine::Component, public engine::Single<BannerManager> {
public:
    enum class BannerType {
        Goal,
        Assist,
        Pass,
        Enemy,
        PassEnemy,
        Out,
        PassOut,
        Goalkeeper,
        PassGoalkeeper,
        Offside,
        None
    };
    static BannerType TypeOf(ResultTypes result);
    static std::string GetRandomKey(BannerType type);

    // The banner alone.
    engine::Task<> Announce(BannerType type);
    void ShowChanceEndBanner() { Show(false); }
    void ShowChanceEndBannerAndReplay() { Show(true); }

    // The play goes on after all.
    void Withdraw();

    void OnDisabled() override;

private:
    void Show(bool offersReplay);
    engine::Task<> ShowBanner(BannerType type, bool offersReplay);
    void Fill(BannerType type);
    void End(bool offersReplay);
    engine::TaskHandle m_shown;
    bool m_slow = false;
};

}  // namespace kickvane
