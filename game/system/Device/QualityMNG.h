#pragma once

#include <string>
#include <utility>

#include "engine/scene/Scenes.h"

namespace kickvane {

enum class DeviceQuality { Low, Medium, High, Best };

// Rates the machine once at start, and draws the worlds smaller when the player asks for it, or from the start where
// there is no graphics chip.
class QualityMNG : public engine::Component, public engine::Single<QualityMNG> {
public:
    struct Values {
        std::string deviceName;
        int systemMemory = 0;  // MB
        int processorCount = 0;
        int processorFreqPerProcessorCount = 0;  // count times MHz
        int vRam = 0;                            // MB
    };

    float quality = 0;
    DeviceQuality deviceQuality = DeviceQuality::Medium;
    int sliderCalidad = -1;   // of the settings screen
    int resolutionLevel = 3;  // the last one applied

    float GetQuality() const { return quality; }
    DeviceQuality GetDeviceQuality() const { return deviceQuality; }
    // 0 to 8.
    float EvaluateDevice() const;
    static float Score(const Values& device, bool wantsQuality);
    static DeviceQuality TierOf(float score);

    // 1, 2 or 3: 60, 80 or 100 % of the native size.
    void SetResolutionLevel(int level);
    static float CalcMultiplier(int level);
    // The size that the screen had when it was first asked for; it is kept in the settings.
    static std::pair<int, int> RecoverSizeScreen();
    // Sets the level with all cameras off around the change. Nothing calls it.
    engine::Task<> ResolutionChange(int level);
    void InitResolucion() {}
    void OnStart() override;
};

// Shows its object only on machines whose score lies in its range. No template carries it yet.
class QualitySwitch : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    float m_minQuality = 0, m_maxQuality = 10;
};

}  // namespace kickvane
