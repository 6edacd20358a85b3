#include "game/pages/Navigation/MenuNews.h"

#include "engine/core/Clock.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Touch.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/OvFadePopUpMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(MenuNews);

void MenuNews::Tell(Kind kind, std::function<void()> show) {
    if (MenuNews* news = Instance()) news->m_waiting[kind] = std::move(show);
}

void MenuNews::OnFrame() {
    constexpr float Breath = 0.2F;
    // Where his finger lies, it may be about to lead him elsewhere.
    const bool isFree = !m_waiting.empty() && !engine::Input::IsPressed() &&
                        !OvFadePopUpMNG::Required().IsActivePopUp() && IsHomePageFree();
    m_freeSeconds = isFree ? m_freeSeconds + engine::Clock::FrameSeconds() : 0;
    if (m_freeSeconds < Breath) return;
    m_waiting.extract(m_waiting.begin()).mapped()();
}

bool MenuNews::IsHomePageFree() {
    const MainMenu* menu = MainMenu::Instance();
    const engine::SceneObject* pages = menu ? menu->Child("Panel_MainNav") : nullptr;
    if (!pages || !pages->IsActive() || OvPopUpMNG::Required().IsActivePopUp() ||
        menu->CurrentLocation() != MainMenu::GUILocation::HOME_MAIN)
        return false;
    const engine::Vector2 middle{static_cast<float>(engine::Screen::Width()) / 2,
                                 static_cast<float>(engine::Screen::Height()) / 2};
    const engine::SceneObject* top = engine::Touch::ObjectAt(middle);
    return !top || top->IsBelow(pages);
}

}  // namespace kickvane
