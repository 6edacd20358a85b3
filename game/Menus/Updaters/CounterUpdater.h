/*
 * Declares labels for counted numbers: CounterUpdater holds the label and overrides the updater's
 * steps, and the coin and gem labels add just a kind, a key and their GetValue.
 */
#pragma once

#include "game/Menus/Updaters/OvUpdater.h"

namespace kickvane {

// A declaration is enough for the Ref below and spares those who include this header the lerper's
// own.
class LabelLerper;

// A number that counts to its new value. The label is the one with a LabelLerper.
class CounterUpdater : public OvUpdater {
public:
    using OvUpdater::OvUpdater;
    void SetReferences() override;
    void SetValue() override;
    void SetSavedValue() override;
    void UpdateValue() override;
    void StopUpdaterAnimations() override;

    void DescribeFields(engine::FieldList& fields) override;
    void OnDisabled() override;

private:
    void Show();
    engine::Ref<LabelLerper> m_labelLerper;
    bool m_setOnDisable = false;
};

class CoinsLabelUpdater : public CounterUpdater {
public:
    CoinsLabelUpdater() : CounterUpdater(UpdaterKind::Coins, "CoinsLabelUpdater") {}
    int GetValue() const override;
};

class GemsLabelUpdater : public CounterUpdater {
public:
    GemsLabelUpdater() : CounterUpdater(UpdaterKind::Gems, "GemsLabelUpdater") {}
    int GetValue() const override;
};

}  // namespace kickvane
