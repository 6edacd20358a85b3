#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Tween.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"

namespace kickvane {

class CircleProgressBarLerper;
class CircleProgressBarSetter;
class LabelLerper;
class ProgressBarLerper;

// A bar for a value from 0 to 100, with its number, a flash when it changes, and a badge while the value is low. Parts:
// a progress bar with its lerper somewhere below; "Label_Num"; "Notification"; a colour tween.
class ProgressBarUpdater : public OvUpdater {
public:
    using OvUpdater::OvUpdater;
    void SetReferences() override;
    void SetValue() override;
    void UpdateValue() override;
    void StopUpdaterAnimations() override;
    virtual void UpdateNotification();
    ProgressBarLerper* GetCurrentProgressBarLerper() const { return m_progressBarLerper; }
    void SetUnitDuration(float secondsPerPoint) { m_unitDuration = secondsPerPoint; }
    void SetUnseen(int change) { m_unseen = change; }  // the value has changed by so much; the bar begins with it

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override {
        OvUpdater::OnStart();
        m_value -= m_unseen;
        if (m_unseen != 0) UpdateValue();
    }

protected:
    void ShowValue() override;
    // Where its bar is, for widgets that hold several.
    virtual engine::SceneObject& BarObject() const { return Object(); }
    void Flash(bool falls, float seconds);
    engine::Ref<ProgressBarLerper> m_progressBarLerper;
    engine::Ref<engine::ProgressBar> m_progressBar;
    engine::Ref<engine::Label> m_numLabel;
    engine::Ref<LabelLerper> m_labelLerper;
    engine::Ref<engine::SceneObject> m_notification;
    engine::Ref<engine::TweenColor> m_tweenColor;
    float m_unitDuration = 0.1F;  // seconds for each point
    int m_unseen = 0;
};

// A round gauge for a value from 0 to 100, with its number.
class CircleProgressBarUpdater : public OvUpdater {
public:
    using OvUpdater::OvUpdater;
    void SetReferences() override;
    void StopUpdaterAnimations() override;

protected:
    void ShowValue() override;
    void MoveTo(int value) override;
    void Show(float gauge, int number);
    engine::Ref<CircleProgressBarLerper> m_circleProgressBarLerper;
    engine::Ref<CircleProgressBarSetter> m_circleProgress;
    engine::Ref<LabelLerper> m_labelProgressLerper;
    float m_full = 100;  // the value that closes the ring
    float m_unitDuration = 0.1F;
};

// On no screen yet.
class PowerBarUpdater : public ProgressBarUpdater {
public:
    PowerBarUpdater() : ProgressBarUpdater(UpdaterKind::Power, "PowerBar") {}
    int GetValue() const override;
};

// On no screen yet.
class EquipmentCircleProgressBarUpdater : public CircleProgressBarUpdater {
public:
    EquipmentCircleProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Equipment, "EquipmentCircle") {}
    int GetValue() const override;
};

// The experience, on either widget. It also remembers the level that was shown with it.
template <typename Widget>
class ExperienceUpdater : public Widget {
public:
    using Widget::Widget;
    // At the highest level, which takes none, it counts as full.
    int GetValue() const override {
        const PlayerMNG& player = PlayerMNG::Required();
        return player.HasMaxLevel() ? player.getMaxExperience() : player.Experience();
    }
    void SaveValue() override {
        Widget::SaveValue();
        GUIUpdatersMNG::Required().SaveValue(LevelKey(), m_level);
    }
    void RestoreValue() override {
        Widget::RestoreValue();
        m_level = GUIUpdatersMNG::Required().GetSavedValue(LevelKey());
    }
    void ResetValue() { this->m_value = 0; }

protected:
    int m_level = 0;

private:
    std::string LevelKey() const { return this->UpdaterKey() + "label"; }
};

// The experience within the level, and the level's number. A gained level shows at once.
class LevelProgressBarUpdater : public ExperienceUpdater<ProgressBarUpdater> {
public:
    LevelProgressBarUpdater() : ExperienceUpdater(UpdaterKind::Level, "LevelProgress") {}
    void SetReferences() override;
    void SetValue() override;
    void UpdateValue() override;
    void DoLerp(int experience, int maximum, int level);

protected:
    void ShowValue() override;

private:
    void ShowLevel();
    engine::Ref<engine::Label> m_levelLabel;
};

// The same as a gauge. It fills to the end of the level that was left before it goes on in the new one; in between the
// screen after a match may show what the new level brings.
class LevelCircleProgressBarUpdater : public ExperienceUpdater<CircleProgressBarUpdater> {
public:
    LevelCircleProgressBarUpdater() : ExperienceUpdater(UpdaterKind::LevelCircle, "LevelCircle") {}
    engine::Event<LevelCircleProgressBarUpdater*> OnPostMatchLevelUpdaterCallback;
    // The level had changed while nobody saw: the callback's owner must not run the second phase again.
    bool ForceSet = false;

    void SetValue() override;
    void UpdateValue() override;
    void DoLerp(int experience, int maximum, int level);

protected:
    void ShowValue() override;

private:
    void UpdateNextLevel();
};

}  // namespace kickvane
