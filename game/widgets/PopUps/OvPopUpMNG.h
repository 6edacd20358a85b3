#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/widgets/PopUps/PopUp.h"
#include "game/widgets/PopUps/PopUpConfig.h"

namespace kickvane {

class GenericBarPopupConfigurer;
class GenericPopupConfigurer;
class SupportPopupConfigurer;

// The main queue of popups, and the builders of all popups of the game. Texts come localized. A listener hears which
// button was tapped and dismisses the popup: OvPopUpMNG::Required().DismissPopUp(). Builders return the view, also
// when the queue refused the popup; its object is destroyed then. Shown popups never go unless somebody dismisses them,
// but for the short notices.
class OvPopUpMNG : public PopUp, public engine::Single<OvPopUpMNG> {
public:
    using Text = const std::string&;
    using Listener = PopUpConfig::Action;
    using InputListener = PopUpConfig::InputAction;  // also gets the typed text

    // A popup outlives the screen that asked. The answer of one that is gone only closes the popup.
    template <typename Screen, typename Answer>
    static Listener While(Screen* screen, Answer answer) {
        return [asked = engine::Ref<Screen>(screen), answer](PopUpButtons button) {
            asked ? answer(button) : Required().DismissPopUp();
        };
    }
    enum class AtlasID { LUXURY, ITEMS, ICONS };
    static constexpr int UPPER_LAYER = 200;  // the order of its page, as in LeaveQuestion.xml: also over what loads

    // --- questions and messages. With lock, later popups are thrown away until this one was dismissed.
    // With one button, which only closes it.
    void ShowNotice(Text text, Text title = {});
    GenericPopupConfigurer* ShowPopUpOk(Text text, Text title, Text ok, Listener listener, bool lock = false);
    void ShowPopUpOkAndClose(Text text, Text title, Text ok, Listener listener);
    GenericPopupConfigurer* ShowPopUpWarningOk(Text text, Text title, Text ok, Listener listener);
    GenericPopupConfigurer* ShowParticlesPopUpOk(Text text, Text title, Text ok, Listener listener);
    void ShowPopUpOkCustomBackgroundColor(Text text, Text title, Text ok, Listener listener, float r, float g, float b,
                                          float a);
    // A text alone, which any tap closes.
    void ShowPopUpClose(Text text, Text title, Listener listener);
    GenericPopupConfigurer* ShowPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel, Listener listener);
    GenericPopupConfigurer* ShowPopUpOkAndCancelOnUpperLayer(Text text, Text title, Text ok, Text cancel,
                                                             Listener listener);
    void ShowDecoratedPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel, Listener listener);
    void ShowPopUpCompetitions(Text title, Text text, Text ok, Text competitions, Listener listener);

    // --- invitations; their reward is set on the view
    GenericPopupConfigurer* ShowPopUpPhotoNetworkFollow(Text text, Text title, Listener listener);
    GenericPopupConfigurer* ShowPopUpSocialNetworkLike(Text text, Text title, Listener listener);
    GenericPopupConfigurer* ShowPopUpRateApp(Text text, Text title, Listener listener);
    GenericPopupConfigurer* ShowPopUpSubscribeVideoChannel(Text text, Text title, Listener listener);

    // --- with a picture: a sprite, "popupimages/Item_" + name, or an object, which the popup takes
    void ShowPopUpImageOkAndCancel(Text text, Text title, Text ok, Text cancel, Text sprite, AtlasID,
                                   Listener listener);
    void ShowPopUpImageOkAndCancel(Text text, Text title, Text ok, Text cancel, Text itemName, Listener listener);
    void ShowPopUpImageOk(Text text, Text title, Text ok, Text itemName, Listener listener);
    void ShowPopUpImageOk(Text text, Text title, Text ok, engine::SceneObject* item, Listener listener);
    void ShowPopUpImageOkAgentType(Text text, Text title, Text ok, engine::SceneObject* item, Listener listener);
    void ShowPopUpImageOkAndClose(Text text, Text ok, Text itemName, Listener listener);
    void ShowPopUpImageOkAndClose(Text text, Text ok, engine::SceneObject* item, Listener listener);
    void ShowPopUpImageSponsorOk(Text text, Text title, Text ok, Text name, Text sprite, int income, Listener listener);
    void ShowPopUpImageSponsorLost(Text text, Text title, Text ok, Text name, Text sprite, int income,
                                   Listener listener);
    GenericPopupConfigurer* ShowGirlPopUpOk(Text text, Text title, Text ok, Listener listener);

    // --- with a bar: one of PopUpBarConfig's types. An empty name or icon is the type's own.
    GenericBarPopupConfigurer* ShowBarPopupOk(Text text, Text title, Text ok, Text barType, Listener listener,
                                              Text barName = {}, Text barIcon = {});
    GenericBarPopupConfigurer* ShowBarPopupOkCancel(Text text, Text title, Text ok, Text cancel, Text barType,
                                                    Listener listener, Text barName = {}, Text barIcon = {});
    GenericBarPopupConfigurer* ShowBarPopupOkClose(Text text, Text title, Text ok, Text barType, Listener listener,
                                                   Text barName = {}, Text barIcon = {});
    // "Watch" answers BT_EXTRA. The buttons stay on, as a video may fail.
    GenericBarPopupConfigurer* ShowBarPopupOkVideoCancel(Text text, Text title, Text watch, Text cancel, Text barType,
                                                         Listener listener, Text barName = {}, Text barIcon = {});
    GenericBarPopupConfigurer* ShowBarSkillsPopupOk(Text text, Text title, Text ok, Text barType, Listener listener,
                                                    bool coachUpset, Text barName = {}, Text barIcon = {});
    void ShowRelationPopUpBarImageOk(Text text, Text ok, Text itemName, Text sprite, Text relation, Listener listener);
    void ShowRelationPopUpBarImageOkAndCancel(Text text, Text ok, Text cancel, Text itemName, Text sprite,
                                              Text relation, Listener listener);

    // --- with a field to type in
    void ShowInputPopUpOk(Text text, Text title, Text ok, InputListener listener);
    void ShowInputPopUpOkAndClose(Text text, Text title, Text ok, InputListener listener);
    void ShowInputPopUpClose(Text text, Text title, InputListener listener);
    void ShowInputPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel, InputListener listener);
    void ShowCouponInputPopUpOk(Text text, Text title, Text ok,
                                InputListener listener);  // the texts are the template's
    SupportPopupConfigurer* ShowInputSupportPopUp(Text text, Text title, Text ok, Text cancel,
                                                  SupportPopUpConfig::Action listener);

    // --- others
    GenericPopupConfigurer* ShowPopUpBuyWithGems(Text text, Text title, int gems, Listener listener);
    // Short notices that go by themselves. The achievements' own are in the queue of OvFadePopUpMNG.
    void ShowFadeInFadeOutPopUp(Text text, bool lock = false);
    void ShowFadeInFadeOutAchievementPopUp(Text text, Text title, bool lock = false);
    void ShowNoSale(Text reason);
    // And what brings more: no shop sells any.
    void ShowNotEnoughGems();
    void ShowLoadingScreen();

    void DescribeFields(engine::FieldList& fields) override;

private:
    template <typename View, typename Config>
    View* Make(const engine::TemplateName& address, const Config& config);
    // And offers it.
    template <typename View = GenericPopupConfigurer, typename Config>
    View* Show(const engine::TemplateName& address, const Config& config);
    void ShowImage(const PopUpConfig& config);
    void ShowSponsor(const PopUpConfig& message, Text name, Text sprite, int income, bool isWon);
    GenericBarPopupConfigurer* ShowBar(PopUpBarConfig config, Text barType, Text barName, Text barIcon);

    engine::TemplateName m_generic, m_warning, m_fade, m_image, m_sponsor, m_girl, m_bar, m_input, m_coupon, m_support,
        m_gems, m_achievement, m_loading;
};

}  // namespace kickvane
