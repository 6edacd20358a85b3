#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"

namespace kickvane {

class BallAnimation;

// Covers the change from one scene to another: shows a panel with a piece of advice, unloads the old scene behind it,
// and goes when the new one says that it is ready. Screens with a long step of their own use it without a scene.
class LoadingScreenHelper : public engine::Component, public engine::Single<LoadingScreenHelper> {
public:
    // Starts a transition. Whoever does so sees to it that SetLoadFinished is called, whatever happens.
    void Loading(const std::string& sceneToUnload, float introSeconds, float outroSeconds);
    void SetLoadFinished();
    // The running transition goes on waiting.
    void UnSetLoadFinished() { m_loadFinished = false; }

    bool IsLoading() const { return m_running > 0; }
    bool IsLoadFinished() const { return m_loadFinished; }
    bool IsIntroOver() const { return m_introOver; }  // the old scene is unloaded
    // The new scene goes on: it is seen as soon as it has drawn its first pictures.
    bool IsTimeFinished() const { return m_timeFinished; }
    bool IsCovering() const { return IsLoading() && !m_timeFinished; }

    // By its name, or by its address with or without folders and ending.
    static void UnloadSceneByIdentifier(const std::string& identifier);

    // The parts that it shows; bound once they are there.
    void Bind(engine::SceneObject* panel, engine::SceneObject* camera, BallAnimation* ball, engine::Label* advice);

private:
    engine::Task<> Transition(std::string sceneToUnload, float introSeconds, float outroSeconds);
    void ShowPanel(bool shown);

    engine::Ref<engine::SceneObject> m_panel, m_camera;
    engine::Ref<BallAnimation> m_ball;
    engine::Ref<engine::Label> m_advice;
    bool m_loadFinished = false, m_timeFinished = false, m_introOver = true;
    int m_running = 0;
};

}  // namespace kickvane
