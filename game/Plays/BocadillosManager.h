#pragma once

#include <deque>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

enum class BocadilloType { Portero, Amigo, Enemigo, Gol, Fuera, FueraJuego };

// Short exclamations over the pitch. A few bubbles take turns: the oldest one goes to the next place.
class BocadillosManager : public engine::Component, public engine::Single<BocadillosManager> {
public:
    void MostrarBocadillo(BocadilloType type, engine::Vector3 place);
    static std::string GetRandomKey(BocadilloType type);
    // Where there is a manager.
    static void Show(BocadilloType type, engine::Vector3 place) {
        if (BocadillosManager* manager = Instance()) manager->MostrarBocadillo(type, place);
    }

    void OnStart() override;

private:
    std::deque<engine::Ref<engine::SceneObject>> m_bubbles;
    engine::Ref<engine::SceneObject> m_parent;
};

// Turns its object towards the camera.
class LookCameraBocadillo : public engine::Component {
public:
    void HideAfter(float seconds);
    void OnLateFrame() override;

private:
    void Hide();
};

}  // namespace kickvane
