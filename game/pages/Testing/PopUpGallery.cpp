#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Toggle.h"
#include "game/pages/Navigation/OvFadePopUpMNG.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "game/widgets/PopUps/SupportPopupConfigurer.h"

namespace kickvane {
namespace {

using engine::Localized;

// What a popup of the gallery says, and who listens to it.
struct Sample {
    std::string text, title, ok = Localized("K_Accept"), no = Localized("K_Cancel");
    OvPopUpMNG::Listener heard;
    OvPopUpMNG::InputListener typed;
    SupportPopUpConfig::Action written;
};

struct Entry {
    const char* name;
    void (*show)(OvPopUpMNG& popups, const Sample& s);
};

constexpr Entry Entries[] = {
    {"Ok", [](auto& p, auto& s) { p.ShowPopUpOk(s.text, s.title, s.ok, s.heard, true); }},
    {"OkAndClose", [](auto& p, auto& s) { p.ShowPopUpOkAndClose(s.text, s.title, s.ok, s.heard); }},
    {"Warning", [](auto& p, auto& s) { p.ShowPopUpWarningOk(s.text, s.title, s.ok, s.heard); }},
    {"Particles", [](auto& p, auto& s) { p.ShowParticlesPopUpOk(s.text, s.title, s.ok, s.heard); }},
    {"Background",
     [](auto& p, auto& s) { p.ShowPopUpOkCustomBackgroundColor(s.text, s.title, s.ok, s.heard, 0.3F, 0, 0.4F, 0.9F); }},
    {"Close", [](auto& p, auto& s) { p.ShowPopUpClose(s.text, s.title, s.heard); }},
    {"OkAndCancel", [](auto& p, auto& s) { p.ShowPopUpOkAndCancel(s.text, s.title, s.ok, s.no, s.heard); }},
    {"UpperLayer", [](auto& p, auto& s) { p.ShowPopUpOkAndCancelOnUpperLayer(s.text, s.title, s.ok, s.no, s.heard); }},
    {"Decorated", [](auto& p, auto& s) { p.ShowDecoratedPopUpOkAndCancel(s.text, s.title, s.ok, s.no, s.heard); }},
    {"Competitions",
     [](auto& p, auto& s) { p.ShowPopUpCompetitions(s.title, s.text, s.ok, Localized("K_Competitions"), s.heard); }},
    {"Follow",
     [](auto& p, auto& s) {
         p.ShowPopUpPhotoNetworkFollow(s.text, s.title, s.heard)->SetPhotoNetworkFollowButtonReward(10);
     }},
    {"Like", [](auto& p, auto& s) { p.ShowPopUpSocialNetworkLike(s.text, s.title, s.heard)->SetLikeButtonReward(10); }},
    {"Rate", [](auto& p, auto& s) { p.ShowPopUpRateApp(s.text, s.title, s.heard)->SetRateButtonReward(10); }},
    {"Subscribe",
     [](auto& p, auto& s) {
         p.ShowPopUpSubscribeVideoChannel(s.text, s.title, s.heard)->SetSubscribeButtonReward(10);
     }},
    {"ImageSprite",
     [](auto& p, auto& s) {
         p.ShowPopUpImageOkAndCancel(s.text, s.title, s.ok, s.no, "1f3ce-fe0f", OvPopUpMNG::AtlasID::LUXURY, s.heard);
     }},
    {"ImageOkAndCancel",
     [](auto& p, auto& s) { p.ShowPopUpImageOkAndCancel(s.text, s.title, s.ok, s.no, "Agent", s.heard); }},
    {"ImageOk", [](auto& p, auto& s) { p.ShowPopUpImageOk(s.text, s.title, s.ok, "Boots", s.heard); }},
    {"ImageOkAndClose", [](auto& p, auto& s) { p.ShowPopUpImageOkAndClose(s.text, s.ok, "Drink", s.heard); }},
    {"SponsorOk",
     [](auto& p, auto& s) {
         p.ShowPopUpImageSponsorOk(s.text, s.title, s.ok, Localized("K_Sponsors"), "Item_Sponsor_03", 120, s.heard);
     }},
    {"SponsorLost",
     [](auto& p, auto& s) {
         p.ShowPopUpImageSponsorLost(s.text, s.title, s.ok, Localized("K_Sponsors"), "Item_Sponsor_07", 95000, s.heard);
     }},
    {"Girl", [](auto& p, auto& s) { p.ShowGirlPopUpOk(s.text, s.title, s.ok, s.heard); }},
    {"BarOk", [](auto& p, auto& s) { p.ShowBarPopupOk(s.text, s.title, s.ok, PopUpBarConfig::TRAINER, s.heard); }},
    {"BarOkCancel",
     [](auto& p, auto& s) {
         p.ShowBarPopupOkCancel(s.text, "", s.ok, s.no, PopUpBarConfig::FANS, s.heard)->ShowEnergyCost();
     }},
    {"BarOkClose",
     [](auto& p, auto& s) { p.ShowBarPopupOkClose(s.text, s.title, s.ok, PopUpBarConfig::VISION, s.heard); }},
    {"BarVideo",
     [](auto& p, auto& s) {
         p.ShowBarPopupOkVideoCancel(s.text, "", Localized("K_SeeVideo"), s.no, PopUpBarConfig::GIRLFRIEND, s.heard);
     }},
    {"BarSkills",
     [](auto& p, auto& s) { p.ShowBarSkillsPopupOk(s.text, s.title, s.ok, PopUpBarConfig::ALL, s.heard, true); }},
    {"BarImageOk",
     [](auto& p, auto& s) {
         p.ShowRelationPopUpBarImageOk(s.text, s.ok, "Sprite", "1f3e1", PopUpBarConfig::TEAM, s.heard);
     }},
    {"BarImageOkAndCancel",
     [](auto& p, auto& s) {
         p.ShowRelationPopUpBarImageOkAndCancel(s.text, s.ok, s.no, "Sprite", "1f699", PopUpBarConfig::SPONSORS,
                                                s.heard);
     }},
    {"InputOk", [](auto& p, auto& s) { p.ShowInputPopUpOk(s.text, s.title, s.ok, s.typed); }},
    {"InputOkAndClose", [](auto& p, auto& s) { p.ShowInputPopUpOkAndClose(s.text, s.title, s.ok, s.typed); }},
    {"InputClose", [](auto& p, auto& s) { p.ShowInputPopUpClose(s.text, s.title, s.typed); }},
    {"InputOkAndCancel", [](auto& p, auto& s) { p.ShowInputPopUpOkAndCancel(s.text, s.title, s.ok, s.no, s.typed); }},
    {"Coupon", [](auto& p, auto& s) { p.ShowCouponInputPopUpOk(s.text, s.title, s.ok, s.typed); }},
    {"Support",
     [](auto& p, auto& s) {
         p.ShowInputSupportPopUp(s.text, Localized("K_Support_Title"), Localized("K_Support_Send"), s.no, s.written);
     }},
    {"Gems", [](auto& p, auto& s) { p.ShowPopUpBuyWithGems(s.text, s.title, 240, s.heard); }},
    {"Fade", [](auto& p, auto& s) { p.ShowFadeInFadeOutPopUp(s.text); }},
    {"NoGems", [](auto& p, auto&) { p.ShowNotEnoughGems(); }},
    {"Achievement", [](auto& p, auto& s) { p.ShowFadeInFadeOutAchievementPopUp(s.text, s.title); }},
    {"Toast", [](auto&, auto& s) { OvFadePopUpMNG::Required().ShowFadeInFadeOutAchievementPopUp(s.text, s.title); }},
    {"Loading",
     [](auto& p, auto&) {
         p.ShowLoadingScreen();
         p.DelayedDismissPopUp(2.0F);
     }},
};

// One button for each builder of popups; a label tells what the listeners heard. For looking at them all.
class PopUpGallery : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("buttonTemplate", m_button); }

    void OnStart() override {
        engine::SceneObject& grid = *Child("Grid");
        for (const Entry& entry : Entries) {
            engine::SceneObject* button = engine::Instantiate(m_button, &grid)->ChildAt(0);
            button->SetName(entry.name);
            button->Find<engine::Label>("Label")->SetText(entry.name);
            button->Require<engine::Button>().Tapped.Add(this, [this, &entry] { Show(entry); });
        }
        grid.Require<engine::Layout>().Reposition();
    }

private:
    void Show(const Entry& entry) {
        Sample sample{.text = Localized("K_PreMatch_UnusedTraining_Body"), .title = Localized("K_NotEnoughCoins")};
        if (Find<engine::Toggle>("Long")->IsOn()) {
            for (int i = 0; i < 9; ++i) sample.text += " " + Localized("K_PreMatch_UnusedSocial_Body");
            sample.title = sample.ok = sample.no = Localized("K_RelationshipWithTeamImproved");
        }
        sample.heard = [this](PopUpButtons answer) { Hear(answer, ""); };
        sample.typed = [this](PopUpButtons answer, const std::string& text) { Hear(answer, text); };
        sample.written = [this](PopUpButtons answer, const std::string& email, const std::string& message) {
            CheckLetter(answer, email, message);
        };
        entry.show(OvPopUpMNG::Required(), sample);
    }

    void CheckLetter(PopUpButtons answer, const std::string& email, const std::string& message) {
        auto& form = OvPopUpMNG::Required().CurrentPopUp()->Require<SupportPopupConfigurer>();
        if (answer == PopUpButtons::BT_CLOSE) return Hear(answer, "");
        if (form.IsEmailTypeEmpty()) return form.ShowNotificationEmailTypeEmpty();
        if (email.empty()) return form.SetEmailEmpty(true);
        if (message.empty()) return form.SetBodyEmpty(true);
        Hear(answer, form.GetEmailType() + " " + email);
    }

    void Hear(PopUpButtons answer, const std::string& text) {
        constexpr const char* Names[] = {"OK", "CANCEL", "CLOSE", "EXTRA"};
        Find<engine::Label>("Label_Answer")
            ->SetText(std::to_string(++m_heard) + " " + Names[static_cast<int>(answer)] +
                      (text.empty() ? "" : " " + text));
        OvPopUpMNG::Required().DismissPopUp();
    }

    engine::TemplateName m_button;
    int m_heard = 0;
};

ENGINE_COMPONENT(PopUpGallery);

}  // namespace
}  // namespace kickvane
