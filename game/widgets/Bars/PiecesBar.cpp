#include "game/widgets/Bars/PiecesBar.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(UIPiecesBar);
ENGINE_COMPONENT(PiecesBarLerper);

namespace {
constexpr float BurstSeconds = 2;
constexpr float LossDelay = 1;  // seconds in which the containers pulse before their pieces go
}  // namespace

void UIPiecesBar::DescribeFields(engine::FieldList& fields) {
    fields("pieces", m_piecesContainer);
    fields("particlesContainer", m_particlesContainer);
    fields("particlesPiece", m_particlesPiece);
}

void UIPiecesBar::OnCreated() {
    for (engine::SceneObject* container : m_piecesContainer->Children()) {
        m_containers.emplace_back(container);
        for (engine::SceneObject* piece : container->Children())
            if (!piece->Name().contains("Base")) m_pieces.emplace_back(piece);
    }
    for (int i = 0; i < NumberOfPieces(); ++i) ShowPiece(i, i < m_value);
}

void UIPiecesBar::SetValue(int value, bool notify) {
    value = std::clamp(value, 0, NumberOfPieces());
    if (value == m_value) return;
    m_value = value;
    for (int i = 0; i < NumberOfPieces(); ++i) ShowPiece(i, i < m_value);
    if (notify && Object().IsActiveSelf()) Changed();
}

void UIPiecesBar::ShowPiece(int index, bool show) {
    if (index < 0 || index >= static_cast<int>(m_pieces.size())) return;
    if (engine::SceneObject* piece = m_pieces[static_cast<std::size_t>(index)]) piece->SetActive(show);
}

void UIPiecesBar::PlayContainerAnim(int index, bool bigParticles) {
    if (index < 0 || index >= static_cast<int>(m_containers.size())) return;
    engine::SceneObject* container = m_containers[static_cast<std::size_t>(index)];
    if (!container) return;
    if (auto* pulse = container->Get<engine::TweenScale>()) {
        pulse->JumpToStart();
        pulse->PlayForward();
    }
    engine::Instantiate(bigParticles ? m_particlesContainer : m_particlesPiece, container)->Destroy(BurstSeconds);
}

void PiecesBarLerper::Play(int from, int to, float duration) {
    BasePiecesLerper::Play(from, to, to < from ? 0 : duration);
}

void PiecesBarLerper::PlayDelayed(int from, int to, float duration, float delay) {
    m_flow.Stop();
    m_from = from;
    m_to = to;
    m_flow = Routine(PlayLater(from, to, duration, delay));
}

engine::Task<> PiecesBarLerper::PlayLater(int from, int to, float duration, float delay) {
    co_await engine::Seconds(delay);
    Play(from, to, duration);
}

void PiecesBarLerper::UpdateUIElement(int value, bool) { Require<UIPiecesBar>().SetValue(value); }

void PiecesBarUpdater::DescribeFields(engine::FieldList& fields) {
    OvUpdater::DescribeFields(fields);
    fields("unitDuration", m_unitDuration);
}

void PiecesBarUpdater::SetReferences() {
    if (m_piecesBar) return;
    m_piecesBar = Object().GetInChildren<UIPiecesBar>(true);
    if (m_piecesBar) m_piecesBarLerper = m_piecesBar->Object().GetOrAdd<PiecesBarLerper>();
}

void PiecesBarUpdater::ShowValue() {
    if (m_piecesBar) m_piecesBar->SetValue(m_value);
}

void PiecesBarUpdater::MoveTo(int value) {
    if (!m_piecesBar) return;
    StopUpdaterAnimations();  // a loss that still waits, too
    if (value > m_value) {
        m_piecesBarLerper->Play(m_value, value, m_unitDuration);
    } else {
        DestroyPieces(m_value, value);
        m_piecesBarLerper->PlayDelayed(m_value, value, m_unitDuration, LossDelay);
    }
}

// One large burst when exactly one whole container empties, else a small one on each that loses a piece.
void PiecesBarUpdater::DestroyPieces(int from, int to) {
    constexpr int whole = UIPiecesBar::PiecesInContainer;
    const int first = (from - 1) / whole, last = to / whole;
    const bool big = from == to + whole && first == last;
    for (int container = first; container >= last; --container) m_piecesBar->PlayContainerAnim(container, big);
}

void PiecesBarUpdater::StopUpdaterAnimations() {
    if (m_piecesBarLerper) m_piecesBarLerper->Stop();
}

}  // namespace kickvane
