#include "game/system/Device/QualityMNG.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/system/Device/Device.h"
#include "game/system/Device/ScreenSystem.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"

namespace kickvane {
namespace {

ENGINE_LASTING(QualityMNG);
ENGINE_COMPONENT(QualitySwitch);

// 0 up to the lower limit, 1 from the upper one, half a point between them.
float Points(int value, int lower, int upper) { return value >= upper ? 1 : value > lower ? 0.5F : 0; }

int NativeSide(const char* key, int now) {
    int side = engine::Settings::GetInt(key, -1);
    if (side == -1) engine::Settings::SetInt(key, side = now);
    return side;
}

}  // namespace

float QualityMNG::Score(const Values& device, bool wantsQuality) {
    return Points(device.systemMemory, 1024, 2048) + Points(device.processorCount, 2, 4) +
           Points(device.processorFreqPerProcessorCount, 4800, 9600) + Points(device.vRam, 256, 1024) +
           (wantsQuality ? 4.0F : 0.0F);
}

DeviceQuality QualityMNG::TierOf(float score) {
    return score < 5    ? DeviceQuality::Low
           : score < 8  ? DeviceQuality::Medium
           : score < 10 ? DeviceQuality::High
                        : DeviceQuality::Best;
}

float QualityMNG::EvaluateDevice() const {
    return Score(ReadDevice(), IsSwitchedOn(PlayerPrefKeys::SETTINGS_QUALITY()));
}

void QualityMNG::OnStart() {
    quality = EvaluateDevice();
    deviceQuality = TierOf(quality);
    sliderCalidad = engine::Settings::GetInt(PlayerPrefKeys::SETTINGS_QUALITY_SLIDER(), -1);
    // Older versions stored 3 for everybody who hadn't chosen.
    const bool hasChosen =
        sliderCalidad == 3 ? IsSwitchedOn(PlayerPrefKeys::SETTINGS_QUALITY_CHOSEN(), false) : sliderCalidad > 0;
    SetResolutionLevel(hasChosen ? sliderCalidad : engine::Screen::IsSlow() ? 1 : 3);
}

float QualityMNG::CalcMultiplier(int level) { return level <= 1 ? 0.6F : level == 2 ? 0.8F : 1.0F; }

std::pair<int, int> QualityMNG::RecoverSizeScreen() {
    return {NativeSide(PlayerPrefKeys::QUALITY_WIDTH_SCREEN, ScreenSystem::Width()),
            NativeSide(PlayerPrefKeys::QUALITY_HEIGHT_SCREEN, ScreenSystem::Height())};
}

void QualityMNG::SetResolutionLevel(int level) {
    RecoverSizeScreen();
    // The window keeps its size: the worlds are drawn with fewer pixels and enlarged.
    engine::Screen::SetWorldScale(CalcMultiplier(level));
    resolutionLevel = level;
}

engine::Task<> QualityMNG::ResolutionChange(int level) {
    std::vector<engine::Ref<engine::Camera>> cameras;
    for (engine::Camera* camera : engine::Scenes::FindComponents<engine::Camera>())
        if (camera->IsEnabled()) cameras.emplace_back(camera)->SetEnabled(false);
    co_await engine::EndOfFrame();
    SetResolutionLevel(level);
    co_await engine::EndOfFrame();
    for (const auto& camera : cameras)
        if (camera) camera->SetEnabled(true);
}

void QualitySwitch::DescribeFields(engine::FieldList& fields) {
    fields("minQuality", m_minQuality);
    fields("maxQuality", m_maxQuality);
}

void QualitySwitch::OnStart() {
    const float score = QualityMNG::Required().GetQuality();
    Object().SetActive(m_minQuality <= score && score <= m_maxQuality);
}

}  // namespace kickvane
