#pragma once

#include <functional>
#include <string>

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"

namespace kickvane {

class ProgressBarUpdater;

// Two relations side by side before a match: a tap takes the side of one, and both bars move.
class DilemmaPanelConfigurer : public engine::Component, public engine::Single<DilemmaPanelConfigurer> {
public:
    // Points for the one whose side he takes, and for the other.
    static constexpr float Gain = 5, Loss = -10;

    using Action = std::function<void()>;
    void SetDilemmaConfig(const std::string& relation1, const std::string& relation2, Action accept, Action cancel);
    void EnableButtons();
    // Forgets what they do, too.
    void DisableButtons();
    // Seconds for each point of the bars.
    void SetUpdatersUnitDuration(float left, float right);
    void DelayedHide(float seconds) { After(seconds, &DilemmaPanelConfigurer::Hide); }
    void Hide();

private:
    struct Side {
        engine::Ref<engine::Button> button;
        engine::Ref<ProgressBarUpdater> updater;
    };
    void SetReferences();
    void ClearUpdaters();
    void SetRelationUpdater(Side& side, const std::string& relation, const char* picture);
    static void ShowChange(const Side& side, const char* place, const std::string& relation, float points);

    Side m_left, m_right;
};

}  // namespace kickvane
