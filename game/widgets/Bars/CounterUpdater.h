#pragma once

#include "game/widgets/Bars/OvUpdater.h"

namespace kickvane {

class LabelLerper;

// A number that counts to its new value. The label is the one with a LabelLerper.
class CounterUpdater : public OvUpdater {
public:
    using OvUpdater::OvUpdater;
    void SetReferences() override;
    void StopUpdaterAnimations() override;

    void DescribeFields(engine::FieldList& fields) override;
    void OnDisabled() override;

protected:
    void ShowValue() override;
    void MoveTo(int value) override;

private:
    engine::Ref<LabelLerper> m_labelLerper;
    int m_countedFrom = 0;  // the least since it stood still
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
