#include "game/pages/Platform/VideoDialog.h"

#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace kickvane {

ENGINE_COMPONENT(VideoDialog);

void VideoDialog::Show(Answer answer) {
    if (auto running = engine::Scenes::FindComponent<VideoDialog>()) running->Object().Destroy();
    engine::SceneObject* dialog = engine::Instantiate("Assets/ArtRes/Prefabs/UIPrefabs/VideoDialog");
    if (!dialog) return answer(false);
    engine::Scenes::KeepAlways(dialog);
    dialog->Require<VideoDialog>().m_answer = std::move(answer);
}

void VideoDialog::OnCreated() {
    m_startSeconds = engine::Clock::RealTime();
    Find<engine::Button>("Card/Button_CancelVideo")->Tapped.Add(this, [this] { End(false); });
}

void VideoDialog::OnFrame() {
    constexpr double Seconds = 3;
    const double watched = engine::Clock::RealTime() - m_startSeconds;
    if (watched >= Seconds) return End(true);
    Find<engine::ProgressBar>("Card/Bar")->SetValue(static_cast<float>(watched / Seconds));
    Find<engine::Label>("Card/Label_Seconds")->SetNumber(static_cast<int>(std::ceil(Seconds - watched)));
}

void VideoDialog::End(bool watched) {
    const Answer answer = std::exchange(m_answer, {});
    Object().Destroy();
    if (answer) answer(watched);
}

}  // namespace kickvane
