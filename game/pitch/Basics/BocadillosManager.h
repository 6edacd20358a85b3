#pragma once

#include <deque>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

enum class BocadilloType { Portero, Amigo, Enemigo, Gol, Fuera, FueraJuego };

// Short exclamations over the pitch. A few bubbles take turns: the oldest one goes to the next place.
class BocadillosManager : public engine::Component, public engine::Single<BocadillosManager> {
public:
    // What the play has come to by now, over the place where that is seen.
    void Exclaim(engine::Vector3 place);
    void MostrarBocadillo(BocadilloType type, engine::Vector3 place);
    static std::string GetRandomKey(BocadilloType type);  // none that was read lately, here or on a banner
    void HideAll();

    void OnStart() override;

private:
    std::deque<engine::Ref<engine::SceneObject>> m_bubbles;
    engine::Ref<engine::SceneObject> m_parent;
};

// Shows a bubble's face to the camera: before everything else, always as large, and never cut by the picture's edge.
class LookCameraBocadillo : public engine::Component {
public:
    void Show(float width, bool rises);  // width of the face; it hides again by itself
    void OnLateFrame() override;

private:
    void Hide();

    float m_width = 1;
    bool m_rises = true;
    float m_height = 0;  // from -1 to 1 in the picture, below which a rising one never comes
};

}  // namespace kickvane
