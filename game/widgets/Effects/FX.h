#pragma once

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Rewards fly as a burst of small pictures from where they were won to where they are counted. Places are world
// positions. Its object lies on the page, its child "Effects" holds what flies.
class FX : public engine::Component, public engine::Single<FX> {
public:
    using Place = engine::Vector3;

    // Between 1 and 60 pictures fly, however many were won.
    static void Coins(Place start, Place end, int count);
    static void CoinsSmall(Place start, Place end, int count);
    static void CoinsBlackJack(Place start, Place end, int count);
    static void Energy(Place start, Place end, int count, float scale);
    static void Experience(Place start, Place end, int count);
    static void Gems(Place start, Place end, int count);
    // Takes away all that flies and rings, so that nothing crosses another page.
    static void Clear();

    // The counters: those of the shop while it is open over the menu, else those of the menu's display.
    static Place CornerCoinPosition();
    static Place CornerGemsPosition();
    static Place CornerEnergyPosition();
    static Place CornerCoinPositionBlackJack();
    static Place PiggyBankGemsPosition();

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct Burst {
        Place start, end;
        int count = 1;
        float randomSpeed = 0.5F, verticalSpeed = 0, travelSpeed = 3.5F;
        float itemsPerSecond = 50, finalScale = 1, delaySeconds = 0, startScale = 1;
    };
    static void Play(engine::TemplateName FX::* picture, Burst burst);
    engine::Task<> Emit(std::string picture, Burst burst);
    void Spawn(const std::string& picture, const Burst& burst);

    engine::TemplateName m_coin, m_smallCoin, m_energy, m_experience, m_gem;
    int m_clears = 0;  // each ends the bursts that run
};

}  // namespace kickvane
