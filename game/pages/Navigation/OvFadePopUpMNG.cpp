#include "game/pages/Navigation/OvFadePopUpMNG.h"

#include "engine/ui/Tween.h"
#include "game/pages/Navigation/MenuCover.h"
#include "game/system/Saving/SelectedCareer.h"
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

bool OvFadePopUpMNG::MayShow() const {
    const bool isInGallery = SelectedCareer::Required().SelectedProfile() < 0;
    return isInGallery || IsMenuFree();
}

void OvFadePopUpMNG::PlaySound(const engine::SceneObject&) const { SoundMNG::Required().SoundLogro(); }

// Who goes on quickly has read a notice all the same: else they would wait for him over many matches.
void OvFadePopUpMNG::OnFrame() {
    constexpr float Read = 0.25F;  // of the time that it is seen
    engine::SceneObject* notice = CurrentPopUp();
    if (!notice) return;
    engine::SceneObject& card = *notice->Child("Container_Base");
    const bool isSeen = MayShow();
    if (!isSeen && card.Require<engine::Tween>().Progress() > Read) return DismissPopUp();
    card.SetActive(isSeen);
}

}  // namespace kickvane
