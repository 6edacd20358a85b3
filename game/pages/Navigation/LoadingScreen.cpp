#include "game/pages/Navigation/LoadingScreen.h"

#include "engine/tasks/Waits.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(LoadingScreen);

constexpr const char* Panel = "Panel_Loading";
constexpr const char* VideoLabel = "Panel_Loading/Container_Loading/Label_Loading_Video";
constexpr const char* LoadingLabel = "Panel_Loading/Container_Loading/Label_Loading";
constexpr const char* SavingLabel = "Panel_Loading/Container_Loading/Label_Saving";

bool InTransition() {
    const LoadingScreenHelper* transition = LoadingScreenHelper::Instance();
    return transition && transition->IsLoading();
}

}  // namespace

void LoadingScreen::OnStart() {
    for (const char* label : {VideoLabel, LoadingLabel, SavingLabel}) Child(label)->SetActive(false);
}

void LoadingScreen::Show(const char* label) {
    ++m_timesShown;
    Object().Parent()->Child("Camera")->SetActive(true);
    Child(Panel)->SetActive(true);
    Child(label)->SetActive(true);
}

void LoadingScreen::ShowLS(float timeoutSeconds) {
    LoadingScreen* overlay = Instance();
    if (!overlay) return;
    overlay->Show(LoadingLabel);
    if (timeoutSeconds <= 0) return;
    overlay->CancelAfter(&LoadingScreen::HideLoadingScreen);
    overlay->After(timeoutSeconds, &LoadingScreen::HideLoadingScreen);
}

void LoadingScreen::ShowSavingLS(float) {
    if (LoadingScreen* overlay = Instance()) overlay->Show(SavingLabel);
}

void LoadingScreen::HideLS() {
    if (LoadingScreen* overlay = Instance()) overlay->HideLoadingScreen();
}

void LoadingScreen::HideLSAfterATime(float seconds) {
    if (LoadingScreen* overlay = Instance()) overlay->After(seconds, &LoadingScreen::HideLoadingScreen);
}

// Whoever asked has no reason to ask again, and the overlay would stay for good.
engine::Task<> LoadingScreen::HideAfterTransition() {
    const int shown = m_timesShown;
    co_await engine::Until([] { return !InTransition(); });
    if (shown == m_timesShown) HideLoadingScreen();
}

void LoadingScreen::HideLoadingScreen() {
    if (InTransition()) {
        Run(HideAfterTransition());
        return;
    }
    Object().Parent()->Child("Camera")->SetActive(false);
    for (const char* part : {Panel, VideoLabel, LoadingLabel, SavingLabel}) Child(part)->SetActive(false);
}

}  // namespace kickvane
