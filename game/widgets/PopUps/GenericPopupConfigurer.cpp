#include "game/widgets/PopUps/GenericPopupConfigurer.h"

#include <utility>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Tween.h"
#include "game/widgets/PopUps/PopUpCard.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(GenericPopupConfigurer);

// After an answer no other button works for a moment: the listener may dismiss the popup a little later.
constexpr double QuietSeconds = 1.5;

constexpr std::pair<const char*, PopUpButtons> Buttons[] = {
    {"Button_Accept", PopUpButtons::BT_OK},
    {"Button_Accept_Centered", PopUpButtons::BT_OK},
    {"Button_Cancel", PopUpButtons::BT_CANCEL},
    {"Button_Close", PopUpButtons::BT_CLOSE},
    {"Button_Competitions_02", PopUpButtons::BT_EXTRA},
    {"Button_ConnectSocialNetwork", PopUpButtons::BT_EXTRA},
    {"Button_AcceptVideo", PopUpButtons::BT_EXTRA},
    {"Button_Buy_Gems", PopUpButtons::BT_OK},
    {"Button_LikeSocialNetwork_Reward", PopUpButtons::BT_OK},
    {"Button_FollowUsPhotoNetwork_Reward", PopUpButtons::BT_OK},
    {"Button_Rate_Reward", PopUpButtons::BT_OK},
    {"Button_SubscribeVideoChannel_Reward", PopUpButtons::BT_OK},
};

// The buttons that a popup shows, with their texts; an empty text leaves the template's. None: the template's own
// buttons.
std::vector<std::pair<const char*, std::string>> ButtonsFor(const PopUpConfig& config) {
    const std::string &ok = config.GetOkButtonText(), &cancel = config.GetCancelButtonText();
    const std::string &competitions = config.GetCompetitionsButtonText(), &extra = config.GetOkExtraButtonText();
    std::vector<std::pair<const char*, std::string>> shown;
    if (!competitions.empty())
        shown = {{"Button_Accept", ok}, {"Button_Competitions_02", competitions}};
    else if (!ok.empty() && !cancel.empty())
        shown = {{"Button_Accept", ok}, {"Button_Cancel", cancel}};
    else if (!ok.empty())
        shown = {{"Button_Accept_Centered", ok}};
    else if (!cancel.empty() && !extra.empty())
        shown = {{"Button_Cancel", cancel}, {"Button_AcceptVideo", extra}};
    else if (config.HasLikeButton())
        shown = {{"Button_LikeSocialNetwork_Reward", ""}, {"Button_Close", ""}};
    else if (config.HasPhotoNetworkFollowButton())
        shown = {{"Button_FollowUsPhotoNetwork_Reward", ""}, {"Button_Close", ""}};
    else if (config.HasRateButton())
        shown = {{"Button_Rate_Reward", ""}, {"Button_Close", ""}};
    else if (config.HasSubscribeButton())
        shown = {{"Button_SubscribeVideoChannel_Reward", ""}, {"Button_Close", ""}};
    if (config.HasCloseButton()) shown.emplace_back("Button_Close", "");
    return shown;
}

}  // namespace

void GenericPopupConfigurer::SetConfig(const PopUpConfig& config) {
    m_config = config;
    ShowBackground();
    BindButtons();
    if (IsFadeOutPopUp())
        StartFading();
    else
        ShowButtons();
    if (auto* title = FindOptional<engine::Label>("Container_Base/Title/Label_Title");
        title && title->GetKey().empty()) {
        title->SetText(config.GetTitle());
        ShowPart("Title", !engine::Trim(config.GetTitle()).empty());
    }
    ShowPart("Container_Particles", config.HasParticles());
    ShowPart("Container_Decoration_01", config.HasDecoration());
    if (!config.GetText().empty()) Find<engine::Label>("Container_Base/Label_Txt")->SetText(config.GetText());
    Arrange();
}

void GenericPopupConfigurer::SetText(const std::string& text) {
    Find<engine::Label>("Container_Base/Label_Txt")->SetText(text);
    Arrange();
}

void GenericPopupConfigurer::ShowBackground() {
    auto* dark = FindOptional<engine::Widget>("Base_Dark");
    if (!dark) return;
    if (const auto& color = m_config.GetBackgroundCustomColor()) dark->SetPaint(*color);
    if (m_config.HasTransparentBackground()) dark->SetPaint(engine::Clear);
}

void GenericPopupConfigurer::BindButtons() {
    for (const auto& [name, answer] : Buttons)
        if (auto* button = Card().FindOptional<engine::Button>(name))
            button->Tapped.Add(this, [this, answer] { Answer(answer); });
}

void GenericPopupConfigurer::ShowButtons() {
    auto shown = ButtonsFor(m_config);
    if (shown.empty()) return;
    for (const auto& [name, answer] : Buttons) ShowPart(name, false);
    for (const auto& [name, text] : shown) ShowButton(name, text, shown.size() == 1);
}

void GenericPopupConfigurer::ShowButton(const char* name, const std::string& text, bool isOnly) {
    engine::SceneObject* button = Card().ChildOptional(name);
    if (!button && name == std::string_view("Button_Accept_Centered")) button = Card().ChildOptional("Button_Accept");
    if (!button) return;
    button->SetActive(true);
    if (!text.empty()) button->Find<engine::Label>("Label")->SetText(text);
    auto& area = button->Require<engine::TapArea>();
    if (!isOnly) return area.SetDecides();
    area.SetLeadsOn();
    area.SetLeadsBack();
}

void GenericPopupConfigurer::CloseWithAnyTap() {
    Card().GetOrAdd<engine::Button>()->Tapped.Add(this, &GenericPopupConfigurer::OnCloseClicked);
    Child("Beside")->SetActive(true);
    Find<engine::Button>("Beside")->Tapped.Add(this, &GenericPopupConfigurer::OnCancelClicked);
}

void GenericPopupConfigurer::PreferCancel() {
    for (const auto& [name, color] : {std::pair{"Button_Accept", "blue"}, std::pair{"Button_Cancel", "green"}}) {
        auto* button = Card().Find<engine::Sprite>(name);
        button->SetPaint(engine::Theme::GetPaint(color));
        button->Find<engine::Label>("Label")->SetOn(button->GetPaint());
    }
}

void GenericPopupConfigurer::ShowPicture(const std::string& sprite) {
    engine::SceneObject* place = Card().ChildOptional("Container_Image/Item");
    if (!place) return;
    engine::Instantiate("Assets/ArtRes/GameRes/popupimages/Item_Sprite", place)
        ->Find<engine::Sprite>("Item")
        ->SetSprite(sprite);
    ShowPart("Container_Image", true);
    Arrange();
}

void GenericPopupConfigurer::ShowPart(const char* name, bool shown) {
    if (engine::SceneObject* part = Card().ChildOptional(name)) part->SetActive(shown);
}

void GenericPopupConfigurer::Arrange() {
    if (auto* card = Card().Get<PopUpCard>()) card->Arrange();
}

void GenericPopupConfigurer::ShowReward(const char* button, int amount) {
    if (engine::SceneObject* found = Card().ChildOptional(button))
        found->Find<engine::Label>("Reward/Label_Share_Num")->SetNumber(amount);
}

void GenericPopupConfigurer::DisableButtons() {
    for (const auto& [name, answer] : Buttons)
        if (auto* button = Card().FindOptional<engine::Button>(name); button && answer != PopUpButtons::BT_CLOSE)
            button->SetInteractive(false);
}

void GenericPopupConfigurer::Answer(PopUpButtons answer) {
    if (!m_dontDisableButtons) {
        if (engine::Clock::Time() < m_quietUntil) return;
        m_quietUntil = engine::Clock::Time() + QuietSeconds;
        // It may stay a while to show what the answer has changed.
        if (answer == PopUpButtons::BT_OK || answer == PopUpButtons::BT_CANCEL) DisableButtons();
    }
    if (m_config.GetInputButtonAction()) {
        const auto* input = Card().FindOptional<engine::TextInput>("Input_Field_Name");
        m_config.GetInputButtonAction()(answer, input && answer == PopUpButtons::BT_OK ? input->Text() : "");
    } else if (m_config.GetButtonAction()) {
        m_config.GetButtonAction()(answer);
    }
}

void GenericPopupConfigurer::StartFading() {
    auto* fading = Card().Get<engine::Tween>();
    if (!fading) return;
    fading->Finished.Add(this, &GenericPopupConfigurer::DismisPopUp);
    if (auto* card = Card().Get<engine::Button>()) card->Tapped.Add(this, &GenericPopupConfigurer::DismisPopUp);
    Run(StayUntilRead(fading));
}

// A long text rests before it fades, unless he taps on. Bytes count: a Chinese character has three, and takes as long
// to read as three letters.
engine::Task<> GenericPopupConfigurer::StayUntilRead(engine::Ref<engine::Tween> fading) {
    constexpr float ToNoticeIt = 1.5F, BytesPerSecond = 15, BeforeItFades = 0.8F;
    const std::size_t bytes = m_config.GetTitle().size() + m_config.GetText().size();
    const float rest = ToNoticeIt + static_cast<float>(bytes) / BytesPerSecond - fading->Duration();
    co_await engine::Until([fading] { return fading->Progress() >= BeforeItFades; });
    fading->SetEnabled(false);
    if (co_await WaitForSecondsOrTap(rest)) co_return DismisPopUp();  // what his tap leads to may be another notice
    fading->PlayForward();
}

void GenericPopupConfigurer::DismisPopUp() {
    if (Queue && Queue->CurrentPopUp() == &Object()) Queue->DismissPopUp();
}

// Something else hid the notice before its end: the next popup must not wait for it forever.
void GenericPopupConfigurer::OnDisabled() {
    if (IsFadeOutPopUp()) DismisPopUp();
}

}  // namespace kickvane
