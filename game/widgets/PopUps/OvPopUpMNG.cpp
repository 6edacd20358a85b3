#include "game/widgets/PopUps/OvPopUpMNG.h"

#include "engine/ui/Localization.h"
#include "engine/ui/Page.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"
#include "game/widgets/PopUps/GenericImagePopupConfigurer.h"
#include "game/widgets/PopUps/PayGemsPopupConfigurer.h"
#include "game/widgets/PopUps/SponsorPrefabConfigurer.h"
#include "game/widgets/PopUps/SupportPopupConfigurer.h"

namespace kickvane {
namespace {

ENGINE_LASTING(OvPopUpMNG);

template <typename Action>
PopUpConfig Message(const std::string& text, const std::string& title, Action listener, const std::string& ok = {}) {
    return PopUpConfig().SetText(text).SetTitle(title).SetOkButtonText(ok).SetButtonsActions(std::move(listener));
}

}  // namespace

void OvPopUpMNG::DescribeFields(engine::FieldList& fields) {
    PopUp::DescribeFields(fields);
    fields("tapTaker", m_tapTaker);
    fields("genericTemplate", m_generic);
    fields("warningTemplate", m_warning);
    fields("fadeTemplate", m_fade);
    fields("imageTemplate", m_image);
    fields("sponsorTemplate", m_sponsor);
    fields("girlTemplate", m_girl);
    fields("barTemplate", m_bar);
    fields("inputTemplate", m_input);
    fields("couponTemplate", m_coupon);
    fields("supportTemplate", m_support);
    fields("gemsTemplate", m_gems);
    fields("achievementTemplate", m_achievement);
    fields("loadingTemplate", m_loading);
}

template <typename View, typename Config>
View* OvPopUpMNG::Make(const engine::TemplateName& address, const Config& config) {
    engine::SceneObject* popup = MakePopUp(address);
    View* view = popup ? popup->Get<View>() : nullptr;
    if (view) view->SetConfig(config);
    return view;
}

template <typename View, typename Config>
View* OvPopUpMNG::Show(const engine::TemplateName& address, const Config& config) {
    View* view = Make<View>(address, config);
    return view && ShowPopUp(&view->Object()) ? view : nullptr;
}

// --- questions and messages

void OvPopUpMNG::ShowNotice(Text text, Text title) {
    ShowPopUpOk(text, title, engine::Localized("K_Ok"), [](PopUpButtons) { Required().DismissPopUp(); }, true);
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOk(Text text, Text title, Text ok, Listener listener, bool lock) {
    auto* view = Make<GenericPopupConfigurer>(m_generic, Message(text, title, std::move(listener), ok));
    return view && ShowPopUp(&view->Object(), lock) ? view : nullptr;
}

void OvPopUpMNG::ShowPopUpOkAndClose(Text text, Text title, Text ok, Listener listener) {
    Show(m_generic, Message(text, title, std::move(listener), ok).SetCloseButton());
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpWarningOk(Text text, Text title, Text ok, Listener listener) {
    return Show(m_warning, Message(text, title, std::move(listener), ok));
}

GenericPopupConfigurer* OvPopUpMNG::ShowParticlesPopUpOk(Text text, Text title, Text ok, Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener), ok).SetParticles(true));
}

void OvPopUpMNG::ShowPopUpOkCustomBackgroundColor(Text text, Text title, Text ok, Listener listener, float r, float g,
                                                  float b, float a) {
    Show(m_generic, Message(text, title, std::move(listener), ok).SetBackgroundCustomColor(r, g, b, a));
}

void OvPopUpMNG::ShowPopUpClose(Text text, Text title, Listener listener) {
    GenericPopupConfigurer* view = Show(m_generic, Message(text, title, std::move(listener)).SetCloseButton());
    if (view) view->CloseWithAnyTap();
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel,
                                                         Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener), ok).SetCancelButtonText(cancel));
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpOkAndCancelOnUpperLayer(Text text, Text title, Text ok, Text cancel,
                                                                     Listener listener) {
    GenericPopupConfigurer* view = ShowPopUpOkAndCancel(text, title, ok, cancel, std::move(listener));
    if (!view) return nullptr;
    auto* page = view->Object().GetOrAdd<engine::Page>();
    page->SetFit(engine::Page::Fit::Canvas);
    page->SetOrder(UPPER_LAYER);
    return view;
}

void OvPopUpMNG::ShowDecoratedPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel, Listener listener) {
    Show(m_generic, Message(text, title, std::move(listener), ok).SetCancelButtonText(cancel).SetDecoration(true));
}

void OvPopUpMNG::ShowPopUpCompetitions(Text title, Text text, Text ok, Text competitions, Listener listener) {
    Show(m_generic, Message(text, title, std::move(listener), ok).SetCompetitionsButtonText(competitions));
}

// --- invitations

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpPhotoNetworkFollow(Text text, Text title, Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener)).ShowPhotoNetworkFollowButton(true));
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpSocialNetworkLike(Text text, Text title, Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener)).ShowSocialNetworkLikeButton(true));
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpRateApp(Text text, Text title, Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener)).ShowRateButton(true));
}

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpSubscribeVideoChannel(Text text, Text title, Listener listener) {
    return Show(m_generic, Message(text, title, std::move(listener)).ShowVideoChannelSubcribeButton(true));
}

// --- with a picture

void OvPopUpMNG::ShowImage(const PopUpConfig& config) { Show<GenericImagePopupConfigurer>(m_image, config); }

void OvPopUpMNG::ShowPopUpImageOkAndCancel(Text text, Text title, Text ok, Text cancel, Text sprite, AtlasID,
                                           Listener listener) {
    ShowImage(Message(text, title, std::move(listener), ok).SetCancelButtonText(cancel).SetSpriteByName(sprite));
}

void OvPopUpMNG::ShowPopUpImageOkAndCancel(Text text, Text title, Text ok, Text cancel, Text itemName,
                                           Listener listener) {
    ShowImage(Message(text, title, std::move(listener), ok)
                  .SetCancelButtonText(cancel)
                  .SetTemplateByName("Item_" + itemName));
}

void OvPopUpMNG::ShowPopUpImageOk(Text text, Text title, Text ok, Text itemName, Listener listener) {
    ShowImage(Message(text, title, std::move(listener), ok).SetTemplateByName("Item_" + itemName));
}

void OvPopUpMNG::ShowPopUpImageOk(Text text, Text title, Text ok, engine::SceneObject* item, Listener listener) {
    ShowImage(Message(text, title, std::move(listener), ok).SetItemObject(item));
}

void OvPopUpMNG::ShowPopUpImageOkAgentType(Text text, Text title, Text ok, engine::SceneObject* item,
                                           Listener listener) {
    ShowPopUpImageOk(text, title, ok, item, std::move(listener));
}

void OvPopUpMNG::ShowPopUpImageOkAndClose(Text text, Text ok, Text itemName, Listener listener) {
    ShowImage(Message(text, {}, std::move(listener), ok).SetTemplateByName("Item_" + itemName).SetCloseButton());
}

void OvPopUpMNG::ShowPopUpImageOkAndClose(Text text, Text ok, engine::SceneObject* item, Listener listener) {
    ShowImage(Message(text, {}, std::move(listener), ok).SetItemObject(item).SetCloseButton());
}

void OvPopUpMNG::ShowPopUpImageSponsorOk(Text text, Text title, Text ok, Text name, Text sprite, int income,
                                         Listener listener) {
    ShowSponsor(Message(text, title, std::move(listener), ok), name, sprite, income, true);
}

void OvPopUpMNG::ShowPopUpImageSponsorLost(Text text, Text title, Text ok, Text name, Text sprite, int income,
                                           Listener listener) {
    ShowSponsor(Message(text, title, std::move(listener), ok), name, sprite, income, false);
}

void OvPopUpMNG::ShowSponsor(const PopUpConfig& message, Text name, Text sprite, int income, bool isWon) {
    PopUpSponsorConfig config(message);
    config.SetSponsorName(name).SetSponsorSprite(sprite).SetSponsorIncome(income).SetParticlesActive(isWon);
    Show<GenericImagePopupConfigurer>(m_sponsor, config);
}

GenericPopupConfigurer* OvPopUpMNG::ShowGirlPopUpOk(Text text, Text title, Text ok, Listener listener) {
    return Show(m_girl, Message(text, title, std::move(listener), ok));
}

// --- with a bar

GenericBarPopupConfigurer* OvPopUpMNG::ShowBar(PopUpBarConfig config, Text barType, Text barName, Text barIcon) {
    return Show<GenericBarPopupConfigurer>(m_bar, config.SetBarType(barType).SetBarName(barName).SetBarIcon(barIcon));
}

GenericBarPopupConfigurer* OvPopUpMNG::ShowBarPopupOk(Text text, Text title, Text ok, Text barType, Listener listener,
                                                      Text barName, Text barIcon) {
    return ShowBar(Message(text, title, std::move(listener), ok), barType, barName, barIcon);
}

GenericBarPopupConfigurer* OvPopUpMNG::ShowBarPopupOkCancel(Text text, Text title, Text ok, Text cancel, Text barType,
                                                            Listener listener, Text barName, Text barIcon) {
    return ShowBar(Message(text, title, std::move(listener), ok).SetCancelButtonText(cancel), barType, barName,
                   barIcon);
}

GenericBarPopupConfigurer* OvPopUpMNG::ShowBarPopupOkClose(Text text, Text title, Text ok, Text barType,
                                                           Listener listener, Text barName, Text barIcon) {
    return ShowBar(Message(text, title, std::move(listener), ok).SetCloseButton(), barType, barName, barIcon);
}

GenericBarPopupConfigurer* OvPopUpMNG::ShowBarPopupOkVideoCancel(Text text, Text title, Text watch, Text cancel,
                                                                 Text barType, Listener listener, Text barName,
                                                                 Text barIcon) {
    PopUpBarConfig config(
        Message(text, title, std::move(listener)).SetCancelButtonText(cancel).SetOkExtraButtonText(watch));
    return ShowBar(config.SetDontDisableButtons(), barType, barName, barIcon);
}

GenericBarPopupConfigurer* OvPopUpMNG::ShowBarSkillsPopupOk(Text text, Text title, Text ok, Text barType,
                                                            Listener listener, bool coachUpset, Text barName,
                                                            Text barIcon) {
    PopUpBarConfig config(Message(text, title, std::move(listener), ok));
    return ShowBar(config.SetCoachUpset(coachUpset), barType, barName, barIcon);
}

void OvPopUpMNG::ShowRelationPopUpBarImageOk(Text text, Text ok, Text itemName, Text sprite, Text relation,
                                             Listener listener) {
    ShowRelationPopUpBarImageOkAndCancel(text, ok, {}, itemName, sprite, relation, std::move(listener));
}

void OvPopUpMNG::ShowRelationPopUpBarImageOkAndCancel(Text text, Text ok, Text cancel, Text itemName, Text sprite,
                                                      Text relation, Listener listener) {
    PopUpConfig message = Message(text, {}, std::move(listener), ok).SetCancelButtonText(cancel);
    ShowBar(message.SetTemplateByName("Item_" + itemName).SetSpriteByName(sprite), relation, {}, {});
}

// --- with a field to type in

void OvPopUpMNG::ShowInputPopUpOk(Text text, Text title, Text ok, InputListener listener) {
    Show(m_input, Message(text, title, std::move(listener), ok));
}

void OvPopUpMNG::ShowInputPopUpOkAndClose(Text text, Text title, Text ok, InputListener listener) {
    Show(m_input, Message(text, title, std::move(listener), ok).SetCloseButton());
}

void OvPopUpMNG::ShowInputPopUpClose(Text text, Text title, InputListener listener) {
    Show(m_input, Message(text, title, std::move(listener)).SetCloseButton());
}

void OvPopUpMNG::ShowInputPopUpOkAndCancel(Text text, Text title, Text ok, Text cancel, InputListener listener) {
    Show(m_input, Message(text, title, std::move(listener), ok).SetCancelButtonText(cancel));
}

void OvPopUpMNG::ShowCouponInputPopUpOk(Text, Text, Text, InputListener listener) {
    Show(m_coupon, PopUpConfig().SetButtonsActions(std::move(listener)));
}

SupportPopupConfigurer* OvPopUpMNG::ShowInputSupportPopUp(Text, Text title, Text ok, Text,
                                                          SupportPopUpConfig::Action listener) {
    SupportPopUpConfig config;
    config.SetTitle(title);
    config.SetOkButtonText(ok);
    config.SetButtonsActions(std::move(listener));
    return Show<SupportPopupConfigurer>(m_support, config);
}

// --- others

GenericPopupConfigurer* OvPopUpMNG::ShowPopUpBuyWithGems(Text text, Text title, int gems, Listener listener) {
    auto* view = Make<PayGemsPopupConfigurer>(m_gems, Message(text, title, std::move(listener)));
    if (!view) return nullptr;
    view->SetGemsPrice(gems);
    SoundMNG::Required().SoundCancel();
    ShowPopUp(&view->Object());
    return view;
}

void OvPopUpMNG::ShowFadeInFadeOutPopUp(Text text, bool lock) {
    auto* view = Make<GenericPopupConfigurer>(m_fade, PopUpConfig().SetText(text).SetFadeInFadeOut());
    if (view) ShowPopUp(&view->Object(), lock);
}

void OvPopUpMNG::ShowFadeInFadeOutAchievementPopUp(Text text, Text title, bool lock) {
    auto* view =
        Make<GenericPopupConfigurer>(m_achievement, PopUpConfig().SetText(text).SetTitle(title).SetFadeInFadeOut());
    if (view) ShowPopUp(&view->Object(), lock);
}

void OvPopUpMNG::ShowNoSale(Text reason) {
    SoundMNG::Required().SoundCancel();
    ShowFadeInFadeOutPopUp(reason, true);
}

void OvPopUpMNG::ShowNotEnoughGems() { ShowNoSale(engine::Localized("K_NotEnoughGemsGet")); }

void OvPopUpMNG::ShowLoadingScreen() {
    if (engine::SceneObject* loading = MakePopUp(m_loading)) ShowPopUp(loading);
}

}  // namespace kickvane
