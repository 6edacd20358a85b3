#include "game/pages/Menu/SettingGUI.h"

#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Toggle.h"
#include "tests/game/pages/Menu/MenuTest.h"

namespace kickvane {
namespace {

class SettingGUITest : public MenuTest {
protected:
    static engine::SceneObject& Open() {
        auto* settings = engine::Scenes::FindComponents<SettingGUI>().front();
        settings->OnClickSettingFromMenu();
        Wait(1);
        return *settings->Child("Panel_Settings/Settings_Data");
    }
};

// Stored under these very names, from the first start on.
TEST_F(SettingGUITest, ASwitchTurnsItsOwnSettingAndNoOther) {
    std::map<std::string, std::pair<std::string, std::string>> switches{
        {"Sound", {"SETTINGS_SOUNDS", "True"}},
        {"SoundFx", {"SETTINGS_EFFECTS", "True"}},
        {"Notification", {"SETTINGS_NOTIFICATIONS", "True"}},
        {"Quality", {"SETTINGS_QUALITY", "True"}}};
    const auto check = [&](const std::string& after) {
        const auto toggles = Open().GetAllInChildren<engine::Toggle>();
        EXPECT_EQ(toggles.size(), switches.size());
        for (const engine::Toggle* toggle : toggles) {
            const auto& [key, wish] = switches.at(toggle->Object().Parent()->Name());
            EXPECT_EQ(engine::Settings::GetText(key), wish) << key << " after " << after;
            EXPECT_EQ(toggle->IsOn(), wish == "True") << key << " after " << after;
        }
    };
    check("the first start");
    for (auto& [name, setting] : switches) {
        fingers::Tap(*Open().Child(name + "/Toggle"));
        setting.second = "False";
        check(name);
        Restart();
        OpenMenu();
        check(name + " and a restart");
    }
}

TEST_F(SettingGUITest, WorldsAreCoarseWhereTheProcessorDrawsUnlessHeChooses) {
    const engine::Host host({.width = 90, .height = 160, .window = false});
    const auto restart = [this] {
        Restart();
        OpenMenu();
        return Open().Find<engine::Slider>("Quality_Slider/Slider_Quality");
    };
    const bool slow = engine::Screen::IsSlow();
    engine::Settings::SetInt("SETTINGS_QUALITY_SLIDER", 3);  // as older versions did unasked
    engine::Slider* slider = restart();
    EXPECT_EQ(slider->Value(), slow ? 0 : 1);
    EXPECT_FLOAT_EQ(engine::Screen::WorldScale(), slow ? 0.6F : 1);
    for (const float choice : {0.5F, 1.0F}) {
        slider->SetValue(choice);
        slider = restart();
        EXPECT_EQ(slider->Value(), choice);
        EXPECT_FLOAT_EQ(engine::Screen::WorldScale(), 0.6F + 0.4F * choice);
    }
}

TEST_F(SettingGUITest, EveryLanguageOfTheTextsCanBeChosen) {
    const engine::SceneObject& row = *Open().Child("Language");
    const auto choose = [&](const char* arrow, const auto& see) {
        for (see(); row.Find<engine::Button>(arrow)->IsInteractive(); see()) {
            fingers::Tap(*row.Child(arrow));
            Wait(0.1);
        }
    };
    std::set<std::string> offered;
    choose("Button_Prev", [] {});
    choose("Button_Next", [&] {
        offered.insert(engine::Localization::Language());
        EXPECT_LT(engine::Localization::Compare("a", "b"), 0);
    });
    const auto& languages = engine::Localization::Languages();
    EXPECT_EQ(offered, std::set(languages.begin(), languages.end()));
}

}  // namespace
}  // namespace kickvane
