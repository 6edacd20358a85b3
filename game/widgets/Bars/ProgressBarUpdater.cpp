#include "game/widgets/Bars/ProgressBarUpdater.h"

#include <algorithm>
#include <cmath>

#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/PercentLabels.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

ENGINE_COMPONENT(PowerBarUpdater);
ENGINE_COMPONENT(EquipmentCircleProgressBarUpdater);
ENGINE_COMPONENT(LevelProgressBarUpdater);
ENGINE_COMPONENT(LevelCircleProgressBarUpdater);

namespace {

float Share(int part, int whole) { return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0; }

void PlayExperience(BaseLerper& lerper, float fromShare, float toShare, float secondsPerPoint, float longest) {
    const float seconds = std::abs(toShare - fromShare) * 100 * secondsPerPoint;
    lerper.Play(fromShare * 100, toShare * 100, seconds <= 0 || seconds > longest ? longest : seconds);
}

}  // namespace

// --- bars

void ProgressBarUpdater::DescribeFields(engine::FieldList& fields) {
    OvUpdater::DescribeFields(fields);
    fields("unitDuration", m_unitDuration);
}

void ProgressBarUpdater::SetReferences() {
    if (m_progressBar) return;
    m_progressBar = BarObject().GetInChildren<engine::ProgressBar>(true);
    if (!m_progressBar) return;
    m_progressBarLerper = m_progressBar->Object().GetOrAdd<ProgressBarLerper>();
    m_notification = ChildOptional("Notification");
    m_tweenColor = BarObject().GetInChildren<engine::TweenColor>(true);
    // A label that follows the bar by itself, or the one beside the bar.
    m_numLabel = dynamic_cast<engine::Label*>(m_progressBar->Changed.FirstOwner());
    if (!m_numLabel) m_numLabel = m_progressBar->FindOptional<engine::Label>("Label_Num");
    if (!m_numLabel) return;
    m_labelLerper = m_numLabel->Object().GetOrAdd<LabelLerper>();
    m_labelLerper->SetAnimCurve(m_progressBarLerper->AnimCurve());
    m_labelLerper->SetFormat("0");
    if (dynamic_cast<UILabelPercent*>(m_numLabel.Get())) m_labelLerper->ShowPercent();
}

void ProgressBarUpdater::SetValue() {
    const float value = GetFloatValue();
    StopUpdaterAnimations();
    if (!m_progressBar) return;
    m_progressBar->SetValue(value / 100);
    if (m_labelLerper) m_numLabel->SetText(m_labelLerper->Text(GetLabelValue()));
    if (m_tweenColor) {
        m_tweenColor->JumpToEnd();
        m_tweenColor->SetEnabled(false);
    }
    m_value = engine::RoundToEven(value);
    SaveIfLasting();
    UpdateNotification();
}

void ProgressBarUpdater::ShowValue() {
    if (!m_progressBar) return;
    m_progressBar->SetValue(static_cast<float>(m_value) / 100);
    if (m_labelLerper) m_numLabel->SetText(m_labelLerper->Text(static_cast<float>(m_value)));
}

void ProgressBarUpdater::UpdateValue() {
    const float from = static_cast<float>(m_value), to = GetFloatValue();
    const int value = engine::RoundToEven(to);
    if (MustSet() || !m_progressBar || value == m_value) return SetValue();
    const float seconds = std::abs(from - to) * m_unitDuration;
    Flash(to < from, seconds + 0.5F);
    const float moves = std::min(seconds, BaseDuration());
    m_progressBarLerper->Play(from, to, moves);
    // After the bar, which some labels follow by themselves: this one has the last word in every frame.
    if (m_labelLerper) m_labelLerper->Play(from, to, moves);
    m_value = value;
    SaveIfLasting();
    UpdateNotification();
}

void ProgressBarUpdater::Flash(bool falls, float seconds) {
    if (!m_tweenColor) return;
    m_tweenColor->SetDuration(seconds);
    m_tweenColor->SetFrom(Colors::GetColor(falls ? Colors::ColorRed04 : Colors::ColorGreen07));
    m_tweenColor->JumpToStart();
    m_tweenColor->PlayForward();
}

void ProgressBarUpdater::StopUpdaterAnimations() {
    if (m_progressBarLerper && m_progressBarLerper->IsPlaying()) m_progressBarLerper->Stop();
    if (m_labelLerper && m_labelLerper->IsPlaying()) m_labelLerper->Stop();
}

void ProgressBarUpdater::UpdateNotification() {
    if (m_notification) m_notification->SetActive(m_value >= 1 && m_value <= 39);
}

// --- gauges

void CircleProgressBarUpdater::SetReferences() {
    if (m_circleProgress) return;
    m_circleProgress = Object().GetInChildren<CircleProgressBarSetter>(true);
    m_circleProgressBarLerper = m_circleProgress->Object().GetOrAdd<CircleProgressBarLerper>();
    m_labelProgressLerper = Object().GetInChildren<LabelLerper>(true);
    m_labelProgressLerper->SetFormat("0");
}

void CircleProgressBarUpdater::Show(float gauge, int number) {
    m_circleProgress->SetValue(gauge);
    m_labelProgressLerper->ForceValue(static_cast<float>(number));
}

void CircleProgressBarUpdater::ShowValue() { Show(static_cast<float>(m_value) / m_full, m_value); }

void CircleProgressBarUpdater::MoveTo(int value) {
    const auto from = static_cast<float>(m_value), to = static_cast<float>(value);
    const float seconds = std::min(BaseDuration(), m_unitDuration * std::abs(to - from));
    m_circleProgressBarLerper->Play(from / m_full * 100, to / m_full * 100, seconds);
    m_labelProgressLerper->Play(from, to, seconds);
}

void CircleProgressBarUpdater::StopUpdaterAnimations() {
    if (m_circleProgressBarLerper->IsPlaying()) m_circleProgressBarLerper->Stop();
    if (m_labelProgressLerper->IsPlaying()) m_labelProgressLerper->Stop();
}

int PowerBarUpdater::GetValue() const { return PlayerMNG::Required().GetPowerLevel(); }
int EquipmentCircleProgressBarUpdater::GetValue() const { return ItemsMNG::Required().getEquipmentPower(); }

// --- levels

void LevelProgressBarUpdater::SetReferences() {
    ProgressBarUpdater::SetReferences();
    m_levelLabel = FindOptional<engine::Label>("Label_Level");
}

void LevelProgressBarUpdater::ShowLevel() {
    if (auto* experience = dynamic_cast<BarLabel*>(m_numLabel.Get())) experience->Follow();
    if (m_levelLabel) m_levelLabel->SetNumber(m_level);
}

void LevelProgressBarUpdater::ShowValue() {
    if (m_progressBar) m_progressBar->SetValue(Share(m_value, PlayerMNG::Required().getMaxExperience()));
    ShowLevel();
}

void LevelProgressBarUpdater::SetValue() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (!m_progressBar) return;
    StopUpdaterAnimations();
    m_value = GetValue();
    m_level = std::min(player.Level(), OvValues::MAX_PLAYER_LEVEL);
    ShowValue();
    if (m_persistantChanges) SaveValue();
}

void LevelProgressBarUpdater::UpdateValue() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (m_level > 0 && m_level != player.Level()) ResetValue();  // else it would count down from the old level's points
    if (MustSet() || !m_progressBar || player.Experience() == m_value || player.HasMaxLevel()) return SetValue();
    DoLerp(player.Experience(), player.getMaxExperience(), player.Level());
}

void LevelProgressBarUpdater::DoLerp(int experience, int maximum, int level) {
    PlayExperience(*m_progressBarLerper, Share(m_value, maximum), Share(experience, maximum), m_unitDuration,
                   BaseDuration());
    m_value = experience;
    m_level = level;
    ShowLevel();
    if (m_persistantChanges) SaveValue();
}

void LevelCircleProgressBarUpdater::SetValue() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (m_level > 0 && m_level != player.Level()) {
        ForceSet = true;
        OnPostMatchLevelUpdaterCallback(this);
    }
    m_level = player.Level();
    OvUpdater::SetValue();
}

void LevelCircleProgressBarUpdater::ShowValue() {
    Show(Share(m_value, PlayerMNG::Required().getMaxExperience()), m_level);
}

void LevelCircleProgressBarUpdater::UpdateValue() {
    const PlayerMNG& player = PlayerMNG::Required();
    const int experience = GetValue(), previousMaximum = player.getPreviousLevelMaxExperience();
    if (MustSet() || experience == m_value) return SetValue();
    if (previousMaximum <= 0 || player.Level() == m_level)
        return DoLerp(experience, player.getMaxExperience(), player.Level());
    // First to the end of the level that he left; value and level stay until then.
    const float from = Share(m_value, previousMaximum) * 100;
    const float points = Share(std::abs(experience - m_value), previousMaximum) * 100;
    m_circleProgressBarLerper->Play(from, 100, std::min(BaseDuration(), points * m_unitDuration),
                                    [this] { UpdateNextLevel(); });
    SaveIfLasting();
}

void LevelCircleProgressBarUpdater::UpdateNextLevel() {
    if (!OnPostMatchLevelUpdaterCallback.IsEmpty()) return OnPostMatchLevelUpdaterCallback(this);
    const PlayerMNG& player = PlayerMNG::Required();
    ResetValue();
    DoLerp(GetValue(), player.getMaxExperience(), player.Level());
}

void LevelCircleProgressBarUpdater::DoLerp(int experience, int maximum, int level) {
    PlayExperience(*m_circleProgressBarLerper, Share(m_value, maximum), Share(experience, maximum), m_unitDuration,
                   BaseDuration());
    m_value = experience;
    m_level = level;
    m_labelProgressLerper->ForceValue(static_cast<float>(level));
    SaveIfLasting();
}

}  // namespace kickvane
