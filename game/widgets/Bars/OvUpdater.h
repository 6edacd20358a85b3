#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// What a widget shows, and so which events of the career refresh it.
enum class UpdaterKind {
    None,
    Energy,
    Power,
    Training,
    Equipment,
    Social,
    LevelCircle,
    Level,
    TrainingPower,
    TrainingTechnique,
    TrainingFreeKicks,
    TrainingVision,
    SocialCoach,
    SocialTeam,
    SocialFans,
    SocialSelectionCoach,
    SocialSelectionTeam,
    SocialSelectionFans,
    SocialSponsors,
    Coins,
    Gems,
    Luxury,
    Count
};

// Shows one number of the career on its widget, and moves the widget from the number it showed to the new one when it
// changes. GUIUpdatersMNG tells it when.
class OvUpdater : public engine::Component {
public:
    OvUpdater(UpdaterKind kind, std::string updaterKey) : m_kind(kind), m_updaterKey(std::move(updaterKey)) {}

    UpdaterKind Kind() const { return m_kind; }
    const std::string& UpdaterKey() const { return m_updaterKey; }
    bool IsHomeUpdater() const { return m_homeUpdater; }
    // From now on every shown value is remembered at once.
    void SetPersistantChanges() { m_persistantChanges = true; }

    // Finds the parts of the widget among the children.
    virtual void SetReferences() = 0;
    // Shows the career's value at once.
    virtual void SetValue();
    // Shows the remembered value at once, without asking the career. No screen needs it yet.
    void SetSavedValue();
    // Moves from the shown value to the career's.
    virtual void UpdateValue();
    virtual void StopUpdaterAnimations() = 0;

    virtual int GetValue() const = 0;
    virtual float GetFloatValue() const { return static_cast<float>(GetValue()); }
    virtual float GetLabelValue() const { return GetFloatValue(); }

    // It shows a value that he is only offered, so there is no earlier one to move from.
    virtual bool ShowsProposal() const { return false; }

    virtual void SaveValue();
    virtual void RestoreValue();

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnDestroyed() override;

protected:
    virtual void ShowValue() = 0;  // at once
    // Starts to move there from the shown value. Not asked by widgets with an UpdateValue of their own.
    virtual void MoveTo(int /*value*/) {}
    // Nothing shown yet, or nobody sees it: set the value rather than animate.
    bool MustSet() const;
    void SaveIfLasting();
    static constexpr int NothingShown = -1;
    static float BaseDuration();  // no animation takes longer

    int m_value = NothingShown;  // what it shows, or is moving to
    bool m_persistantChanges = false, m_homeUpdater = false;

private:
    UpdaterKind m_kind;
    std::string m_updaterKey;
    bool m_manualSubscription = false;
};

}  // namespace kickvane
