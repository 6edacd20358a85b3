#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// A plain overlay for slow steps. It stays up while a scene transition runs.
class LoadingScreen : public engine::Component, public engine::Single<LoadingScreen> {
public:
    // With a time limit it hides by itself.
    static void ShowLS(float timeoutSeconds = 0);
    static void ShowSavingLS(float timeoutSeconds = 0);
    static void HideLS();
    static void HideLSAfterATime(float seconds);
    // Nothing: a video covers the page by itself.
    static void ShowVideoLS(float = 0) {}
    static void HideVideoLS() {}

    void OnStart() override;

private:
    void Show(const char* label);
    void HideLoadingScreen();
    engine::Task<> HideAfterTransition();

    int m_timesShown = 0;
};

}  // namespace kickvane
