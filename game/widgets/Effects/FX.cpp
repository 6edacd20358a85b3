#include "game/widgets/Effects/FX.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Widget.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Effects/TravelingParticle.h"

namespace kickvane {

ENGINE_COMPONENT(FX);

using engine::SceneObject;

namespace {

constexpr int MostPictures = 60;
constexpr int DrawingDepth = 200;

int Pictures(int count) { return std::clamp(count, 1, MostPictures); }

FX::Place PlaceInMenu(const std::string& path) {
    const SceneObject* counter = engine::Scenes::Find("Menu_ROOT/UI Root/" + path);
    return counter ? counter->Position() : FX::Place{};
}

FX::Place Counter(const std::string& name) {
    const SceneObject* shop = engine::Scenes::Find("Shop_PopUp");
    const SceneObject* counter =
        shop ? shop->ChildOptional("Panel_ShopPopup/Container_Shop/" + name + "/Icon") : nullptr;
    return counter ? counter->Position()
                   : PlaceInMenu("MainNavigationGUI/Panel_MainNav/Container_HUD/" + name + "/Icon");
}

}  // namespace

void FX::DescribeFields(engine::FieldList& fields) {
    fields("coin", m_coin);
    fields("smallCoin", m_smallCoin);
    fields("energy", m_energy);
    fields("experience", m_experience);
    fields("gem", m_gem);
}

// --- bursts

void FX::Coins(Place start, Place end, int count) {
    count = Pictures(count);
    Play(&FX::m_coin, {.start = start, .end = end, .count = count, .randomSpeed = 1});
    SoundMNG::Required().SoundSfxMoneditas(count / 2, 0.1F, 0.05F);
}

void FX::CoinsSmall(Place start, Place end, int count) {
    Play(&FX::m_smallCoin, {.start = start,
                            .end = end,
                            .count = Pictures(count),
                            .randomSpeed = 0.2F,
                            .verticalSpeed = 0.7F,
                            .travelSpeed = 1,
                            .itemsPerSecond = 20,
                            .finalScale = 0.7F});
    SoundMNG::Required().SoundSfxMoneditas();
}

void FX::CoinsBlackJack(Place start, Place end, int count) {
    count = Pictures(count);
    Play(&FX::m_coin,
         {.start = start, .end = end, .count = count, .randomSpeed = 2, .delaySeconds = 0.8F, .startScale = 3});
    const int clinks = static_cast<int>(std::ceil(static_cast<float>(count) / 7.5F));
    SoundMNG::Required().SoundSfxMoneditas(clinks, 0.15F, 0.8F);
}

void FX::Energy(Place start, Place end, int count, float scale) {
    Play(&FX::m_energy, {.start = start, .end = end, .count = Pictures(count), .startScale = scale});
}

void FX::Experience(Place start, Place end, int count) {
    Play(&FX::m_experience, {.start = start, .end = end, .count = Pictures(count)});
}

void FX::Gems(Place start, Place end, int count) {
    count = Pictures(count);
    Play(&FX::m_gem, {.start = start, .end = end, .count = count});
    SoundMNG::Required().SoundSfxGemitas(count / 2, 0.1F, 0.05F);
}

void FX::Play(engine::TemplateName FX::* picture, Burst burst) {
    if (FX* effects = Instance()) effects->Routine(effects->Emit(effects->*picture, burst));
}

engine::Task<> FX::Emit(std::string picture, Burst burst) {
    if (burst.delaySeconds > 0) co_await engine::Seconds(burst.delaySeconds);
    const int clears = m_clears;
    float waited = 0;
    for (int count = 0; count < burst.count && clears == m_clears; co_await engine::EndOfFrame()) {
        waited += engine::Clock::FrameSeconds();
        if (waited <= 1 / burst.itemsPerSecond) continue;
        waited = 0;
        ++count;
        Spawn(picture, burst);
    }
}

void FX::Spawn(const std::string& picture, const Burst& burst) {
    SceneObject* sprite = engine::Instantiate(picture, Child("Effects"));
    if (!sprite) return;
    sprite->SetPosition(burst.start);
    sprite->SetLocalPosition({sprite->LocalPosition().x, sprite->LocalPosition().y, 0});
    sprite->SetLocalScale(sprite->LocalScale() * burst.startScale);
    sprite->SetLocalEuler({0, 0, static_cast<float>(engine::LooksRandom().Int(0, 360))});
    if (auto* widget = sprite->Get<engine::Widget>()) widget->SetDepth(DrawingDepth);

    auto* flight = sprite->Add<TravelingParticle>();
    flight->velocity = TravelingParticle::RandomInCircle() * burst.randomSpeed + engine::Up * burst.verticalSpeed;
    flight->end = {burst.end.x, burst.end.y, burst.start.z};
    flight->speed = burst.travelSpeed;
    flight->minScale = burst.finalScale;
}

void FX::Clear() {
    FX* effects = Instance();
    if (!effects) return;
    ++effects->m_clears;
    if (SceneObject* flying = effects->ChildOptional("Effects")) flying->DestroyChildren();
    SoundMNG::Required().StopRoutines();  // coins and gems ring longer than they fly
}

// --- counters

FX::Place FX::CornerCoinPosition() { return Counter("Container_Coin"); }
FX::Place FX::CornerGemsPosition() { return Counter("Container_Gem"); }
FX::Place FX::CornerEnergyPosition() {
    return PlaceInMenu(
        "MainNavigationGUI/Panel_MainNav/Container_HUD/Container_Energy_State/Progress_Bar_Energy_Heart_01/"
        "Icon_Energy");
}
FX::Place FX::CornerCoinPositionBlackJack() {
    return PlaceInMenu("MiniGames/CasinoGUI/Panel_Bets/Container_UserCoins/Container_Coin/Icon");
}
FX::Place FX::PiggyBankGemsPosition() {
    return PlaceInMenu(
        "MainNavigationGUI/Panel_MainNav/ScrollView/Table/Container_Home/Home_Table/Piggy_Bank_Home/"
        "Bubble_Gems/Icon_Gems");
}

}  // namespace kickvane
