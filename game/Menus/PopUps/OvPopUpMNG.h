#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/Menus/PopUps/PopUp.h"
#include "game/Menus/PopUps/PopUpConfig.h"

namespace kickvane {

class GenericPopupConfigurer;

// The main queue of popups, and the builders of the game's popups. Texts come localized. A listener gets the tapped button
// and dismisses the popup.
class OvPopUpMNG : public PopUp, public engine::Single<OvPopUpMNG> {
public:
    using Listener = PopUpConfig::Action;

    // They return the view, also when the queue refused the popup: its object is destroyed then.
    GenericPopupConfigurer* ShowPopUpOk(const std::string& text, const std::string& title, const std::string& okText,
                                        Listener listener, bool lock = false);
    GenericPopupConfigurer* ShowPopUpOkAndCancel(const std::string& text, const std::string& title, const std::string& okText,
                                                 const std::string& cancelText, Listener listener);
    GenericPopupConfigurer* ShowPopUpOkAndCancelOnUpperLayer(const std::string& text, const std::string& title,
                                                             const std::string& okText, const std::string& cancelText,
                                                             Listener listener);
    GenericPopupConfigurer* ShowGirlPopUpOk(const std::string& text, const std::string& title, const std::string& okText,
                                            Listener listener);
    // A short notice that goes by itself.
    void ShowFadeInFadeOutPopUp(const std::string& text, bool lock = false);

    void DescribeFields(engine::FieldList& fields) override;

private:
    GenericPopupConfigurer* Make(const std::string& address, const PopUpConfig& config);

    engine::TemplateName m_genericTemplate, m_fadeTemplate;
};

}  // namespace kickvane
