#include "game/pages/Navigation/LoadingScreenHelper.h"

#include "engine/graphics/Recent.h"
#include "engine/tasks/Waits.h"
#include "game/pages/Navigation/LoadingEvents.h"
#include "game/pages/Navigation/Tips.h"

namespace kickvane {
namespace {

ENGINE_LASTING(LoadingScreenHelper);

// "Assets/Scene/Menu_Production.xml" -> "Menu_Production"
std::string ShortName(const std::string& identifier) {
    const std::string name = identifier.substr(identifier.rfind('/') + 1);
    return name.substr(0, name.find('.'));
}

}  // namespace

void LoadingScreenHelper::Bind(engine::SceneObject* panel, engine::SceneObject* camera, BallAnimation* ball,
                               engine::Label* advice) {
    m_panel = panel;
    m_camera = camera;
    m_ball = ball;
    m_advice = advice;
}

void LoadingScreenHelper::ShowPanel(bool shown) {
    if (!shown) engine::Recent::Arrive();
    if (m_panel) m_panel->SetActive(shown);
    if (m_camera) m_camera->SetActive(shown);
}

void LoadingScreenHelper::Loading(const std::string& sceneToUnload, float introSeconds, float outroSeconds) {
    if (m_advice) m_advice->SetKey(TipForAll());
    ++m_running;
    m_loadFinished = m_timeFinished = m_introOver = false;
    ShowPanel(true);
    Run(Transition(sceneToUnload, introSeconds, outroSeconds));
}

engine::Task<> LoadingScreenHelper::Transition(std::string sceneToUnload, float introSeconds, float outroSeconds) {
    co_await engine::Seconds(introSeconds);
    if (!sceneToUnload.empty()) UnloadSceneByIdentifier(sceneToUnload);
    m_introOver = true;
    co_await engine::Until([this] { return m_loadFinished; });
    m_timeFinished = true;
    co_await engine::Recent::FirstPictures();
    ShowPanel(false);
    if (m_ball) m_ball->SetState(BallAnimation::Outro);
    co_await engine::Seconds(outroSeconds);
    if (m_ball) m_ball->SetState(BallAnimation::Running);
    // A transition that began meanwhile keeps the panel.
    if (--m_running == 0) ShowPanel(false);
}

void LoadingScreenHelper::SetLoadFinished() {
    m_loadFinished = true;
    if (m_running == 0) ShowPanel(false);
}

void LoadingScreenHelper::UnloadSceneByIdentifier(const std::string& identifier) {
    engine::Scene* scene = engine::Scenes::FindLoaded(identifier);
    if (!scene) scene = engine::Scenes::FindLoaded(ShortName(identifier));
    if (scene) engine::Scenes::UnloadNow(scene);
}

}  // namespace kickvane
