#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

class Shuffle;

// A memory game with which the player works on one of his relations.
class FindThePairGameGUI : public engine::Component, public engine::Single<FindThePairGameGUI> {
public:
    void OnEntrenadorClick();
    void OnEntrenadorSeleccionClick();
    void OnEquipoClick();
    void OnEquipoSeleccionClick();
    void OnFansClick();
    void OnFansSeleccionClick();
    void OnSponsorClick();
    void OnMemoryContinuarClick();

    bool IsOpen() const;
    // What a win adds.
    static float Prize(float relation) { return relation < 25 ? 15 : 10; }

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Relation;
    static const Relation Relations[];
    void Start(std::string_view key);
    void Open(const Relation& relation);
    void ShowTries() const;
    void ShowHint() const;
    void CountGame() const;
    void ShowEnd();
    Shuffle& Board() const;

    engine::Ref<engine::SceneObject> m_panel;
    // When the game began; endless energy may end meanwhile.
    float m_relation = 0;
    bool m_isFree = false;
    std::string m_resolutionText;
    bool m_endIsToCome = false;
};

}  // namespace kickvane
