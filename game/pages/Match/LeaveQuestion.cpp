#include "engine/core/Clock.h"
#include "engine/host/Host.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

// A match that he leaves isn't kept: whoever closes the window before its end is told so, and asked. Closing it once
// more leaves at once. The match stands still meanwhile.
class LeaveQuestion : public engine::Component {
public:
    void OnStart() override {
        engine::Host::SetLeaveQuestion([this] { return Ask(); });
    }
    void OnDestroyed() override {
        engine::Host::SetLeaveQuestion({});
        engine::Clock::Hold(false);
    }
    void OnFrame() override { engine::Clock::Hold(static_cast<bool>(m_question)); }

private:
    // Past the queue of popups: he has to see it before he closes the window once more.
    bool Ask() {
        constexpr double DoubleClickSeconds = 1;
        if (!PartidoMNG::Required().Clock.IsUnderWay()) return false;
        if (m_question) return engine::Clock::RealTime() < m_askedAt + DoubleClickSeconds;
        m_question = engine::Instantiate("Assets/ArtRes/Prefabs/Match/LeaveQuestion", &Object());
        if (!m_question) return false;
        const char* text = PartidoMNG::IsEventMatch() ? "K_Quit_EventMatch" : "K_Quit_Match";
        auto& view = *m_question->Find<GenericPopupConfigurer>("PopUp");
        view.SetConfig(PopUpConfig()
                           .SetText(engine::Localized(text))
                           .SetOkButtonText(engine::Localized("K_Ok"))
                           .SetCancelButtonText(engine::Localized("K_Cancel"))
                           .SetButtonsActions([this](PopUpButtons button) {
                               m_question->Destroy();
                               if (button == PopUpButtons::BT_OK) engine::Host::Quit();
                           }));
        view.PreferCancel();
        SoundMNG::Required().SoundSfxPopUp();
        m_askedAt = engine::Clock::RealTime();
        return true;
    }

    engine::Ref<engine::SceneObject> m_question;
    double m_askedAt = 0;
};
ENGINE_COMPONENT(LeaveQuestion);

}  // namespace kickvane
