#pragma once

#include "engine/core/Event.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/OvUpdater.h"

namespace kickvane {

// A bar of whole pieces, four in each container; children named "Base…" belong to the container itself. Containers that
// lose pieces pulse and burst.
class UIPiecesBar : public engine::Component {
public:
    engine::Event<> Changed;

    int Value() const { return m_value; }
    void SetValue(int value, bool notify = true);
    int NumberOfPieces() const { return PiecesInContainer * static_cast<int>(m_containers.size()); }
    void ShowPiece(int index, bool show);
    void PlayContainerAnim(int index, bool bigParticles);
    static constexpr int PiecesInContainer = 4;

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> m_piecesContainer;
    engine::TemplateName m_particlesContainer, m_particlesPiece;
    std::vector<engine::Ref<engine::SceneObject>> m_containers, m_pieces;
    int m_value = 20;
};

class PiecesBarLerper : public BasePiecesLerper {
public:
    // Emptying takes a frame for each piece.
    void Play(int from, int to, float duration);
    void PlayDelayed(int from, int to, float duration, float delay);

protected:
    void UpdateUIElement(int value, bool animated) override;

private:
    engine::Task<> PlayLater(int from, int to, float duration, float delay);
};

class PiecesBarUpdater : public OvUpdater {
public:
    using OvUpdater::OvUpdater;
    void SetReferences() override;
    void StopUpdaterAnimations() override;
    void MoveTo(int value) override;

    void DescribeFields(engine::FieldList& fields) override;

protected:
    void ShowValue() override;

private:
    void DestroyPieces(int from, int to);
    engine::Ref<UIPiecesBar> m_piecesBar;
    engine::Ref<PiecesBarLerper> m_piecesBarLerper;
    float m_unitDuration = 0.1F;
};

}  // namespace kickvane
