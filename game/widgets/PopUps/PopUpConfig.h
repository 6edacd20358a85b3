#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/core/Color.h"
#include "engine/scene/SceneObject.h"
#include "game/widgets/PopUps/PopUpButtons.h"

namespace kickvane {

// What a popup shows and whom its buttons tell. Built by chained setters:
//     PopUpConfig().SetTitle(…).SetText(…).SetOkButtonText(…).SetButtonsActions(…)
// Which buttons appear follows from the texts that are set, see GenericPopupConfigurer.
class PopUpConfig {
public:
    using Action = std::function<void(PopUpButtons)>;
    using InputAction = std::function<void(PopUpButtons, const std::string&)>;
    enum Kind { GENERIC, DILEMMA, SOCCER_NEWS, GET_COINS, YESNO, OK };

    virtual ~PopUpConfig() = default;

    PopUpConfig& SetTitle(std::string text) { return Set(m_title, std::move(text)); }
    PopUpConfig& SetText(std::string text) { return Set(m_text, std::move(text)); }
    PopUpConfig& SetOkButtonText(std::string text) { return Set(m_okButtonText, std::move(text)); }
    PopUpConfig& SetCancelButtonText(std::string text) { return Set(m_cancelButtonText, std::move(text)); }
    PopUpConfig& SetOkExtraButtonText(std::string text) { return Set(m_okExtraButtonText, std::move(text)); }
    PopUpConfig& SetCompetitionsButtonText(std::string text) { return Set(m_competitionsButtonText, std::move(text)); }
    PopUpConfig& SetCloseButton() { return Set(m_closeButton, true); }
    PopUpConfig& SetButtonsActions(Action action) { return Set(m_action, std::move(action)); }
    // For a popup with an input field; gets the typed text.
    PopUpConfig& SetButtonsActions(InputAction action) { return Set(m_inputAction, std::move(action)); }

    PopUpConfig& SetTemplateByName(std::string name) { return Set(m_templateName, std::move(name)); }
    PopUpConfig& SetSpriteByName(std::string name) { return Set(m_spriteName, std::move(name)); }
    PopUpConfig& SetItemObject(engine::SceneObject* item) { return Set(m_itemObject, engine::Ref(item)); }

    PopUpConfig& SetType(Kind kind) { return Set(m_type, kind); }
    PopUpConfig& SetFadeInFadeOut() { return Set(m_fades, true); }
    PopUpConfig& SetDuration(float seconds) { return Set(m_duration, seconds); }
    PopUpConfig& SetTransparentBackground() { return Set(m_transparentBackground, true); }
    PopUpConfig& SetBackgroundCustomColor(float r, float g, float b, float a) {
        return Set(m_backgroundColor, engine::Color{r, g, b, a});
    }
    PopUpConfig& SetParticles(bool shown) { return Set(m_particles, shown); }
    PopUpConfig& SetDecoration(bool shown) { return Set(m_decoration, shown); }
    PopUpConfig& ShowSocialNetworkLikeButton(bool shown) { return Set(m_likeButton, shown); }
    PopUpConfig& ShowPhotoNetworkFollowButton(bool shown) { return Set(m_followButton, shown); }
    PopUpConfig& ShowRateButton(bool shown) { return Set(m_rateButton, shown); }
    PopUpConfig& ShowVideoChannelSubcribeButton(bool shown) { return Set(m_subscribeButton, shown); }

    const std::string& GetTitle() const { return m_title; }
    const std::string& GetText() const { return m_text; }
    const std::string& GetOkButtonText() const { return m_okButtonText; }
    const std::string& GetCancelButtonText() const { return m_cancelButtonText; }
    const std::string& GetOkExtraButtonText() const { return m_okExtraButtonText; }
    const std::string& GetCompetitionsButtonText() const { return m_competitionsButtonText; }
    bool HasCloseButton() const { return m_closeButton; }
    const Action& GetButtonAction() const { return m_action; }
    const InputAction& GetInputButtonAction() const { return m_inputAction; }
    const std::string& GetTemplateImageRoute() const { return m_templateName; }
    const std::string& GetSprite() const { return m_spriteName; }
    engine::SceneObject* GetItemObject() const { return m_itemObject; }
    Kind GetType() const { return m_type; }
    bool IsFadeInFadeOut() const { return m_fades; }
    float GetDuration() const { return m_duration; }
    bool HasTransparentBackground() const { return m_transparentBackground; }
    const std::optional<engine::Color>& GetBackgroundCustomColor() const { return m_backgroundColor; }
    bool HasParticles() const { return m_particles; }
    bool HasDecoration() const { return m_decoration; }
    bool HasLikeButton() const { return m_likeButton; }
    bool HasPhotoNetworkFollowButton() const { return m_followButton; }
    bool HasRateButton() const { return m_rateButton; }
    bool HasSubscribeButton() const { return m_subscribeButton; }

private:
    template <typename Field, typename Value>
    PopUpConfig& Set(Field& field, Value value) {
        field = std::move(value);
        return *this;
    }

    std::string m_title, m_text, m_okButtonText, m_cancelButtonText, m_okExtraButtonText, m_competitionsButtonText;
    std::string m_templateName, m_spriteName;
    Action m_action;
    InputAction m_inputAction;
    engine::Ref<engine::SceneObject> m_itemObject;
    std::optional<engine::Color> m_backgroundColor;
    Kind m_type = GENERIC;
    float m_duration = 0;
    bool m_closeButton = false, m_fades = false, m_transparentBackground = false, m_particles = false;
    bool m_decoration = false, m_likeButton = false, m_followButton = false, m_rateButton = false;
    bool m_subscribeButton = false;
};

// Also shows the bar of a relation, a skill or the energy.
class PopUpBarConfig : public PopUpConfig {
public:
    static constexpr const char *TRAINER = "entrenador", *TEAM = "equipo", *FANS = "fans",
                                *NAT_TRAINER = "sel_entrenador", *NAT_TEAM = "sel_equipo", *NAT_FANS = "sel_fans",
                                *GIRLFRIEND = "girlfriend", *SPONSORS = "patrocinadores", *TECHNIQUE = "TECHNIQUE",
                                *POWER = "POWER", *FREEKICKS = "FREEKICKS", *VISION = "VISION", *ENERGY = "ENERGY",
                                *POWER_LEVEL = "POWER_LEVEL", *ALL = "ALL";

    PopUpBarConfig(PopUpConfig message) : PopUpConfig(std::move(message)) {}
    PopUpBarConfig& SetBarType(std::string type) { return m_barType = std::move(type), *this; }
    PopUpBarConfig& SetBarIcon(std::string icon) { return m_barIcon = std::move(icon), *this; }
    PopUpBarConfig& SetBarName(std::string name) { return m_barName = std::move(name), *this; }
    PopUpBarConfig& SetDontDisableButtons() { return m_dontDisableButtons = true, *this; }
    PopUpBarConfig& SetCoachUpset(bool upset) { return m_coachUpset = upset, *this; }

    const std::string& GetBarType() const { return m_barType; }
    const std::string& GetBarIcon() const { return m_barIcon; }
    const std::string& GetBarName() const { return m_barName; }
    bool IsDontDisableButtonsEnabled() const { return m_dontDisableButtons; }
    bool ShowCoachUpset() const { return m_coachUpset; }

private:
    std::string m_barType, m_barIcon, m_barName;
    bool m_dontDisableButtons = false, m_coachUpset = false;
};

// For the form with which a player writes to support.
class SupportPopUpConfig {
public:
    using Action = std::function<void(PopUpButtons, const std::string& email, const std::string& message)>;

    void SetTitle(std::string title) { m_title = std::move(title); }
    void SetOkButtonText(std::string text) { m_okButtonText = std::move(text); }
    void SetButtonsActions(Action action) { m_action = std::move(action); }
    const std::string& GetTitle() const { return m_title; }
    const std::string& GetOkButtonText() const { return m_okButtonText; }
    const Action& GetInputButtonAction() const { return m_action; }

private:
    std::string m_title, m_okButtonText;
    Action m_action;
};

}  // namespace kickvane
