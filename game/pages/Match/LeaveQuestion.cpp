#include "engine/core/Clock.h"
#include "engine/host/Host.h"
#include "engine/scene/Component.h"
#include "engine/ui/Localization.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

// A match that he leaves isn't kept: whoever closes the window before its end is told so, and asked. Closing it once
// more leaves at once. The match stands still meanwhile.
class LeaveQuestion : public engine::Component {
public:
    void OnStart() override {
        engine::Host::SetLeaveQuestion([this] { return Ask(); });
    }
    void OnDestroyed() override { engine::Host::SetLeaveQuestion({}); }
    void OnFrame() override {
        if (!m_question || !m_question->IsActive() || engine::Clock::Scale() == 0) return;
        m_scale = engine::Clock::Scale();
        engine::Clock::SetScale(0);
    }

private:
    bool Ask() {
        OvPopUpMNG& popups = OvPopUpMNG::Required();
        // While the guide holds the clock no question could come up.
        if (!PartidoMNG::Required().IsUnderWay() || popups.IsActivePopUp() || engine::Clock::Scale() == 0) return false;
        const char* text = PartidoMNG::IsEventMatch() ? "K_Quit_EventMatch" : "K_Quit_Match";
        const auto answer = [self = engine::Ref(this)](PopUpButtons button) {
            OvPopUpMNG::Required().DismissPopUp();
            engine::Clock::SetScale(self ? self->m_scale : 1);
            if (button == PopUpButtons::BT_OK) engine::Host::Quit();
        };
        auto* view = popups.ShowPopUpOkAndCancelOnUpperLayer(engine::Localized(text), "", engine::Localized("K_Ok"),
                                                             engine::Localized("K_Cancel"), answer);
        if (!view) return false;
        view->PreferCancel();
        m_question = &view->Object();
        return true;
    }

    engine::Ref<engine::SceneObject> m_question;
    float m_scale = 1;
};
ENGINE_COMPONENT(LeaveQuestion);

}  // namespace kickvane
