/*
 * Builds popups from templates and hands them to ShowPopUp. The methods here gather their
 * arguments in a PopUpConfig, have Make create and fill the view, and only then show it. If Make
 * gives null, nothing is shown, and the methods that return the view pass the null on, so callers
 * must test it.
 */
#include "game/Menus/PopUps/OvPopUpMNG.h"

#include "engine/scene/Template.h"
#include "engine/ui/Panel.h"
#include "game/Menus/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

ENGINE_COMPONENT(OvPopUpMNG);

namespace {
constexpr int UpperLayer = 200;  // drawing depth
}

void OvPopUpMNG::DescribeFields(engine::FieldList& fields) {
    PopUp::DescribeFields(fields);
    fields("genericTemplate", m_genericTemplate);
    fields("fadeTemplate", m_fadeTemplate);
}

// Gives null if the template cannot be made or has no GenericPopupConfigurer at its root. The
// config goes in before the popup is shown, since the view's OnStart reads from it whether to
// fade.
GenericPopupConfigurer* OvPopUpMNG::Make(const std::string& address, const PopUpConfig& config) {
    engine::SceneObject* popup = engine::Instantiate(address);
    GenericPopupConfigurer* view = popup ? popup->Get<GenericPopupConfigurer>() : nullptr;
    if (view) view->SetConfig(config);
    return view;
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOk(const std::string& text, const std::string& title, const std::string& okText,
                                                Listener listener, bool lock) {
    // No cancel text is set, so the view shows its centred accept button alone.
    GenericPopupConfigurer* view = Make(
        m_genericTemplate,
        PopUpConfig().SetOkButtonText(okText).SetText(text).SetTitle(title).SetButtonsActions(std::move(listener)));
    if (view) ShowPopUp(&view->Object(), lock);
    return view;
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOkAndCancel(const std::string& text, const std::string& title,
                                                         const std::string& okText, const std::string& cancelText,
                                                         Listener listener) {
    // An empty cancelText gives the same look as ShowPopUpOk, because the view picks its buttons
    // by that text.
    GenericPopupConfigurer* view = Make(m_genericTemplate, PopUpConfig()
                                                               .SetOkButtonText(okText)
                                                               .SetCancelButtonText(cancelText)
                                                               .SetText(text)
                                                               .SetTitle(title)
                                                               .SetButtonsActions(std::move(listener)));
    if (view) ShowPopUp(&view->Object());
    return view;
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOkAndCancelOnUpperLayer(const std::string& text, const std::string& title,
                                                                     const std::string& okText,
                                                                     const std::string& cancelText, Listener listener) {
    GenericPopupConfigurer* view = ShowPopUpOkAndCancel(text, title, okText, cancelText, std::move(listener));
    // The depth belongs to a panel, so one is added if the popup's root has none.
    if (view) view->Object().GetOrAdd<engine::Panel>()->SetDepth(UpperLayer);
    return view;
}

GenericPopupConfigurer* OvPopUpMNG::ShowGirlPopUpOk(const std::string& text, const std::string& title,
                                                    const std::string& okText, Listener listener) {
    return ShowPopUpOk(text, title, okText, std::move(listener));
}

void OvPopUpMNG::ShowFadeInFadeOutPopUp(const std::string& text, bool lock) {
    // No action is set, so a tap would report nothing. The fade flag makes the view dismiss itself
    // after PopUp::SHORT_DURATION, provided it is the current popup then.
    GenericPopupConfigurer* view = Make(m_fadeTemplate, PopUpConfig().SetText(text).SetFadeInFadeOut());
    if (view) ShowPopUp(&view->Object(), lock);
}

}  // namespace kickvane
