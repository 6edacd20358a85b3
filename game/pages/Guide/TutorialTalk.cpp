// How the tutorial speaks and points.
#include <algorithm>

#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Guide/TutorialGuide.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/TutorialSpot.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {
namespace {

std::string Worded(const char* key) {
    return engine::ReplaceAll(engine::Localized(key), "$playername", PlayerMNG::Required().getName());
}

engine::Task<> CallAfter(engine::Task<> wait, std::function<void()> callback) {
    co_await std::move(wait);
    if (callback) callback();
}

}  // namespace

// Between two scenes both are there: the later one is about to be seen.
TutorialGuide* TutorialManager::Guide() {
    const auto guides = engine::Scenes::FindComponents<TutorialGuide>();
    return guides.empty() ? nullptr : guides.back();
}

engine::SceneObject* TutorialManager::TutorialPanel() {
    const auto* menu = MenuScene::Instance();
    return menu ? menu->ChildOptional("UI Root/TutorialGUI/Panel_Tutorial") : nullptr;
}

TutorialSpot* TutorialManager::Spot(const char* name) {
    const engine::SceneObject* panel = TutorialPanel();
    return panel ? panel->FindOptional<TutorialSpot>(name) : nullptr;
}

void TutorialManager::HideSpots() {
    for (TutorialSpot* spot : engine::Scenes::FindComponents<TutorialSpot>()) spot->Hide();
}

// --- the girl

void TutorialManager::ShowTutoGirl(int girl, int balloon, const std::string& text, float delay) {
    if (TutorialGuide* guide = Guide())
        guide->Show(static_cast<TutorialGuide::Side>(girl), static_cast<TutorialGuide::Height>(balloon), text, delay);
}

void TutorialManager::ChangeBalloonText(const std::string& text) {
    if (TutorialGuide* guide = Guide()) guide->ChangeText(text);
}

void TutorialManager::HideTutoGirl(bool instant) {
    if (TutorialGuide* guide = Guide()) guide->Hide(instant);
}

engine::Task<> TutorialManager::HideTutoGirlOnTap(bool instant, float delay, float time) {
    if (TutorialGuide* guide = Guide()) guide->TakeTaps();
    co_await engine::RealSeconds(delay);
    if (TutorialGuide* guide = Guide()) guide->AwaitTap();
    co_await WaitForSecondsOrTap(time);
    HideTutoGirl(instant);
}

void TutorialManager::HideTutoGirlOnTap(std::function<void()> callback, bool instant, float delay, float time) {
    Run(CallAfter(HideTutoGirlOnTap(instant, delay, time), std::move(callback)));
}

void TutorialManager::Say(int girl, int balloon, const char* key, float delay) {
    ShowTutoGirl(girl, balloon, Worded(key), delay);
}

void TutorialManager::SayNext(const char* key) { ChangeBalloonText(Worded(key)); }

// --- her hand

engine::Task<> TutorialManager::PointAt(const char* name, std::function<bool()> isDone) {
    engine::Ref<TutorialSpot> spot;
    while (!isDone()) {
        if (!spot) {  // also in a menu that was loaded meanwhile
            spot = Spot(name);
            if (spot) spot->Show();
        }
        co_await engine::NextFrame();
    }
    if (spot) spot->Hide();
}

engine::Task<> TutorialManager::Tapped(const char* name) {
    return PointAt(name, [name] {
        TutorialSpot* spot = Spot(name);
        return spot && spot->TakeTap();
    });
}

// There is no menu while he is in a match or a drill, where he may get to while her hand is hidden.
engine::Task<> TutorialManager::LeadTo(const char* name, MainNavContainer page) {
    return PointAt(name, [page] {
        const auto* menu = MainMenu::Instance();
        return menu && std::max(menu->CurrentSelectedContainer(), MainNavContainer::HOME) == page;  // he begins there
    });
}

// At least a frame: a new lesson first clears away what the last one showed.
engine::Task<> TutorialManager::Loaded() {
    do co_await engine::NextFrame();
    while (LoadingScreenHelper::Required().IsCovering());
}

// Looks every frame: until her hand is there, a tap gets through to the menu.
engine::Task<> TutorialManager::MenuShown() {
    for (;;) {
        co_await Loaded();
        const auto* menu = MenuScene::Instance();
        if (menu && menu->MainNavPanel() && menu->MainNavPanel()->Child("Panel_MainNav")->IsActive()) co_return;
    }
}

}  // namespace kickvane
