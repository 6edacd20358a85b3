#include "game/pages/Navigation/OvFadePopUpMNG.h"

#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

ENGINE_LASTING(OvFadePopUpMNG);

void OvFadePopUpMNG::DescribeFields(engine::FieldList& fields) {
    PopUp::DescribeFields(fields);
    fields("toastTemplate", m_template);
}

void OvFadePopUpMNG::ShowFadeInFadeOutAchievementPopUp(const std::string& text, const std::string& title, bool lock) {
    engine::SceneObject* toast = MakePopUp(m_template);
    if (!toast) return;
    toast->Require<GenericPopupConfigurer>().SetConfig(PopUpConfig().SetText(text).SetTitle(title).SetFadeInFadeOut());
    ShowPopUp(toast, lock);
}

void OvFadePopUpMNG::PlaySound(const engine::SceneObject&) const { SoundMNG::Required().SoundLogro(); }

void OvFadePopUpMNG::OnFrame() {
    if (CurrentPopUp() && MainMenu::Instance() && !MenuNews::IsHomePageFree()) DismissPopUp();
}

}  // namespace kickvane
