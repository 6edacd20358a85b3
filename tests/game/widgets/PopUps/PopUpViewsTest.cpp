#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/AudioDevice.h"
#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/support/Fingers.h"

namespace kickvane {
namespace {

using engine::SceneObject;

class PopUpViewsTest : public testing::Test {
protected:
    PopUpViewsTest() {
        engine::Content::MountFolder("build/content");
        engine::Content::MountFolder("content");
        engine::Localization::Load("Assets/ArtRes/StaticAssets/Localization");
        SceneObject::Make("SoundMNG")->Add<SoundMNG>();
        m_root = engine::InstantiateLasting("Assets/ArtRes/Prefabs/PopUps/PopUps")->Child("PopUpRoot");
        m_popups = OvPopUpMNG::Instance();
    }
    ~PopUpViewsTest() override {
        engine::Runtime::Reset();
        engine::Template::ForgetAll();
        engine::Content::UnmountAll();
    }
    static void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) engine::Runtime::Step(0.05);
    }
    // The shown popup's button, as a finger finds it.
    void Tap(const char* button) {
        const SceneObject* found = m_popups->CurrentPopUp()->Child("Container_Base")->ChildOptional(button);
        if (found && found->IsActive()) found->Get<engine::Button>()->OnTap();
    }
    std::string ShownButtons() {
        std::string names;
        for (const SceneObject* part : m_popups->CurrentPopUp()->Child("Container_Base")->Children())
            if (part->IsActive() && part->Get<engine::Button>()) names += part->Name().substr(7) + " ";
        return names;
    }

    SceneObject* m_root;
    OvPopUpMNG* m_popups;
    std::vector<PopUpButtons> m_answers;
    OvPopUpMNG::Listener m_hear = [this](PopUpButtons answer) { m_answers.push_back(answer); };
};

TEST_F(PopUpViewsTest, ButtonsFollowFromTheTexts) {
    m_popups->ShowPopUpClose("text", "title", m_hear);
    m_popups->ShowPopUpOkAndClose("text", "title", "ok", m_hear);
    m_popups->ShowPopUpOkAndCancel("text", "title", "ok", "no", m_hear);
    m_popups->ShowPopUpOk("text", "title", "ok", m_hear);
    Wait(0.3);
    for (const char* buttons : {"Accept_Centered ", "Cancel Accept ", "Close Accept_Centered ", "Close "}) {
        EXPECT_EQ(ShownButtons(), buttons);
        m_popups->DismissPopUp();
    }
    EXPECT_EQ(m_root->ChildCount(), 1) << "only its camera is left";
}

// He could spend something by accident otherwise.
TEST_F(PopUpViewsTest, EnterAnswersOnlyWhereThereIsOneAnswer) {
    m_popups->ShowPopUpOk("text", "title", "ok", m_hear);
    m_popups->ShowPopUpOkAndClose("text", "title", "ok", m_hear);
    m_popups->ShowPopUpOkAndCancel("text", "title", "ok", "no", m_hear);
    for (const std::size_t answers : {0, 0, 1}) {
        Wait(0.8);
        engine::Input::FeedKey(engine::Key::Enter);
        Wait(0.2);
        EXPECT_EQ(m_answers.size(), answers);
        m_popups->DismissPopUp();
    }
}

TEST_F(PopUpViewsTest, AnAnswerIsHeardOnce) {
    m_popups->ShowPopUpOkAndCancel("text", "title", "ok", "no", m_hear);
    Wait(0.3);
    for (const char* button : {"Button_Accept", "Button_Accept", "Button_Cancel"}) Tap(button);
    EXPECT_EQ(m_answers, std::vector{PopUpButtons::BT_OK});
    m_popups->DismissPopUp();
    m_popups->ShowPopUpOkAndClose("text", "title", "ok", m_hear);
    Wait(0.3);
    for (const char* button : {"Button_Accept_Centered", "Button_Close"}) Tap(button);
    EXPECT_EQ(m_answers.size(), 2U) << "the listener may dismiss it a little later";
    Wait(2);
    Tap("Button_Close");
    EXPECT_EQ(m_answers.back(), PopUpButtons::BT_CLOSE) << "a popup that stays can still be closed";
}

TEST_F(PopUpViewsTest, OfNoticesOnlyARefusalIsHeard) {
    using engine::AudioDevice;
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    const auto loudest = [] {
        Wait(0.05);
        return std::ranges::max(AudioDevice::Get().Render(AudioDevice::RenderRate / 10));
    };
    m_popups->ShowFadeInFadeOutPopUp("text");
    EXPECT_EQ(loudest(), 0);
    m_popups->ShowNotEnoughGems();
    EXPECT_GT(loudest(), 0);
    AudioDevice::Get().Close();
}

TEST_F(PopUpViewsTest, TheAnswerOfAScreenThatIsGoneOnlyClosesThePopup) {
    SceneObject* screen = SceneObject::Make("screen");
    m_popups->ShowPopUpOk("text", "title", "ok", OvPopUpMNG::While(screen->Add<engine::Button>(), m_hear));
    Wait(0.3);
    screen->Destroy();
    Wait(0.1);
    Tap("Button_Accept_Centered");
    EXPECT_TRUE(m_answers.empty());
    EXPECT_FALSE(m_popups->IsActivePopUp());
}

TEST_F(PopUpViewsTest, ACardGrowsWithItsTextButStaysOnThePage) {
    const auto height = [&](int words) {
        std::string text;
        while (words-- > 0) text += "football ";
        m_popups->ShowPopUpOk(text, "title", "ok", m_hear);
        Wait(0.3);
        const float found = m_popups->CurrentPopUp()->Find<engine::Widget>("Container_Base")->Height();
        m_popups->DismissPopUp();
        return found;
    };
    EXPECT_EQ(height(1), height(5));
    EXPECT_LT(height(5), height(60));
    EXPECT_LT(height(2000), 2048);
}

TEST_F(PopUpViewsTest, ANoticeGoesByItselfAlsoWhenSomethingHidesIt) {
    m_popups->ShowPopUpOk("text", "title", "ok", m_hear);
    m_popups->ShowFadeInFadeOutPopUp("a notice");
    Wait(0.3);
    EXPECT_EQ(ShownButtons(), "");
    Wait(4);
    EXPECT_EQ(ShownButtons(), "Accept_Centered ") << "the question that waited";
    m_popups->DismissPopUp();
    m_popups->ShowFadeInFadeOutPopUp("a notice");
    Wait(0.3);
    m_popups->CurrentPopUp()->SetActive(false);
    EXPECT_FALSE(m_popups->IsActivePopUp());
}

TEST_F(PopUpViewsTest, ANoticeStaysUntilItCanBeReadOrHeTapsOn) {
    constexpr engine::Vector2 OnIt{0, -560}, BesideIt{};
    const auto secondsOf = [&](const std::string& text, double tapAfter = 99, engine::Vector2 place = {}) {
        m_popups->ShowFadeInFadeOutPopUp(text);
        double seconds = 0;
        for (; m_popups->IsActivePopUp() && seconds < 20; seconds += 0.05) {
            if (std::abs(seconds - tapAfter) < 0.02) fingers::Tap(place);
            Wait(0.05);
        }
        return seconds;
    };
    const std::string english(75, 'a');
    std::string chinese;
    for (int i = 0; i < 25; ++i) chinese += "字";
    EXPECT_LT(secondsOf("Saved!"), 3);
    EXPECT_NEAR(secondsOf(english), 6.5, 0.5);
    EXPECT_NEAR(secondsOf(chinese), 6.5, 0.5);
    EXPECT_NEAR(secondsOf(english, 3, BesideIt), 3, 0.2);
    EXPECT_NEAR(secondsOf(english, 1, OnIt), 1, 0.2) << "it takes the tap from what it covers";
}

}  // namespace
}  // namespace kickvane
