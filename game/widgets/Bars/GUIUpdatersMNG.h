#pragma once

#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Scenes.h"
#include "game/widgets/Bars/OvUpdater.h"

namespace kickvane {

// Knows every value on the screen and refreshes exactly those that show what changed: visible ones move, hidden ones
// are set. Before another screen takes over from the menu it remembers what every widget shows; when the player comes
// home from a match or the casino, the widgets move from there to the new values.
class GUIUpdatersMNG : public engine::Component, public engine::Single<GUIUpdatersMNG> {
public:
    enum class GUIState {
        NONE,
        HOME,
        PRE_MATCH,
        POSTMATCH_LEVELS,
        POST_MATCH_EARNINGS,
        FIND_THE_PAIRS,
        TRAINING,
        CASINO,
        DEFAULT
    };
    static constexpr float BaseDuration = 3.5F;  // seconds of the longest animation

    // Also brings the updater up to date, by the screen that shows now. A second time does nothing.
    void Suscribe(OvUpdater* updater);
    void Unsuscribe(OvUpdater* updater);
    int Count(UpdaterKind kind) const;
    int Count() const { return static_cast<int>(m_updaters.size()); }

    // The last shown values by key; -1 when there is none.
    void SaveValue(const std::string& key, int value) { m_values[key] = value; }
    int GetSavedValue(const std::string& key) const;
    void SaveFloatValue(const std::string& key, float value) { m_floatValues[key] = value; }
    float GetFloatSavedValue(const std::string& key) const;

    // Called by the screens that take over.
    void OnPrematch() { TakeOver(GUIState::PRE_MATCH); }
    void OnMainNavigationEnabled();  // it has them back
    void OnCasino() { TakeOver(GUIState::CASINO); }
    void OnTraining() { TakeOver(GUIState::TRAINING); }
    void OnFindThePairs() { TakeOver(GUIState::FIND_THE_PAIRS); }
    void OnPostMatchLevels() { m_currentState = GUIState::POSTMATCH_LEVELS; }
    void OnPostMatchEarnings() { m_currentState = GUIState::POST_MATCH_EARNINGS; }
    GUIState CurrentState() const { return m_currentState; }

    void Update(UpdaterKind kind);

    void OnStart() override;

private:
    using Updaters = std::vector<engine::Ref<OvUpdater>>;
    void ListenToCareer();
    void TakeOver(GUIState state);
    void UpdateSpecificList(const Updaters& updaters);
    void SaveValues();
    void SetGUIData();
    void OnMenuUnloaded();
    static bool ManagersLoadingFinished();

    GUIState m_currentState = GUIState::NONE;
    std::unordered_map<std::string, int> m_values;
    std::unordered_map<std::string, float> m_floatValues;
    Updaters m_updaters;
    std::array<Updaters, static_cast<std::size_t>(UpdaterKind::Count)> m_byKind;
};

}  // namespace kickvane
