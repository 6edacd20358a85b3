#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "engine/core/EnumNames.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Tactics/Boosters.h"
#include "game/pages/Newspaper/NewspaperContainerCNEWS.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {
namespace {

using engine::Label;
using engine::Localization;

const std::string Prefabs = "Assets/ArtRes/Prefabs/";

// Labels as the templates describe them, with the texts that they have to show, in every language.
class TextRoomTest : public testing::Test {
protected:
    TextRoomTest() {
        engine::Content::MountFolder("content");
        engine::Content::MountFolder("build/content");  // icons
    }
    ~TextRoomTest() override {
        Localization::SetLanguage("English");
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }

    static std::vector<std::string> Matches(const std::string& text, const std::string& pattern) {
        const std::regex wanted(pattern, std::regex::multiline);
        std::vector<std::string> found;
        for (std::sregex_iterator match(text.begin(), text.end(), wanted), end; match != end; ++match)
            found.push_back(match->str(1));
        return found;
    }
    static Label& Make(const std::string& element) {
        return *engine::Template::FromText("<template><Page/>" + element + "/></template>")
                    ->Instantiate()
                    ->GetInChildren<Label>(true);
    }
    static Label& MakeFrom(const std::string& file, const std::string& label) {
        const std::string text = engine::Content::Read(Prefabs + file + ".xml").value();
        return Make(Matches(text, "(<label name=\"" + label + "\"[^>]*[^/>])/?>").at(0));
    }
    // Not cut, and not much smaller than it is meant to be.
    static void ExpectRoom(const Label& label, const std::string& what) {
        constexpr float Smallest = 0.6F;
        const engine::Rect room = label.LocalRect();
        const float size = label.TextSize().y / static_cast<float>(label.LineCount()) / label.Style().line;
        const bool isWhole = label.CaretPlace(static_cast<int>(label.Text().size())).x <= room.x + room.width + 1;
        EXPECT_TRUE(isWhole && size >= label.Style().size * Smallest)
            << what << ", " << Localization::Language() << ": " << label.Text();
    }
};

TEST_F(TextRoomTest, LabelsAndButtonsHaveRoomForTheirTexts) {
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/" + Prefabs)) {
        if (file.path().extension() != ".xml") continue;
        const std::string text = engine::Content::Read(file.path().string().substr(sizeof "content")).value();
        for (const std::string& element :
             Matches(text, R"((<(?:label|button) (?=[^>]*\bkey="K_)(?=[^>]*\bsize=)[^>]*[^/>])/?>)")) {
            const Label& label = Make(element);
            for (const std::string& language : Localization::Languages()) {
                Localization::SetLanguage(language);
                ExpectRoom(label, file.path().filename().string());
            }
            ++count;
        }
    }
    EXPECT_GT(count, 300);
}

TEST_F(TextRoomTest, StoriesAndQuestionsHaveRoomWithLongNames) {
    struct Place {
        const char *file, *label, *keys;
        int lineLength = 0;  // of headlines, which code breaks in two
    };
    const std::string club = "Merkur Wiener Neustadt", thing = "Speedboat",
                      table = engine::Content::Read("Resources/Localization.txt").value();
    const Wordings::Words words{{"$playername", "Maximilian Kick"},
                                {"$nation", "l’équipe de Nouvelle-Zélande"},
                                {"$competition", "Coupe continentale"},
                                {"$division", "Segunda División"},
                                {"$clubname", club},
                                {"$opposingclubname", club},
                                {"$offerclubname", club},
                                {"$winningteam", club},
                                {"$losingteam", club},
                                {"$item", thing},
                                {"$property", thing},
                                {"$vehicle", thing},
                                {"$score1", "10"},
                                {"$score2", "10"},
                                {"$amount", "10,000"},
                                {"$value", "10,000"}};
    for (const Place& place : {Place{"Match/NewspaperStory", "Label_News", "K_C(?:RESULT)?NEWS_(?!.*_Title)"},
                               Place{"Match/NewspaperStory", "Label_News_Title", "K_C(?:RESULT)?NEWS_[^,]*_Title", 15},
                               Place{"Tutorial/Balloon", "Label_Text", "K_Tuto(?!rial_TapTo)"},
                               Place{"PopUps/PopUp", "Label_Txt", "K_(?:Msg_|Message|PreMatch_.*_Body|CMESSAGE)"},
                               Place{"Competitions/Panel_Dilemma", "Label_Wish", "K_Dilemma_(?!Title|Text)"},
                               Place{"Competitions/Panel_Dilemma", "Label_Txt", "K_Dilemma_Text"},
                               Place{"Menus/Home", "Label_Stage", "K_1(?:0[4-9]|11),"},
                               Place{"Menus/AchievementRow", "Label_Title", "K_Achievement_"},
                               Place{"Competitions/AwardRow", "Label_Txt_02", "K_10_[A-Z]+,"},
                               Place{"Challenges/EventName", "Label_Event_Name", "K_Event_(?!.*_Info)"},
                               Place{"Challenges/PopupInfoEvent", "Label_Descripton", "K_Event_.*_Info"}}) {
        Label& label = MakeFrom(place.file, place.label);
        const std::vector<std::string> keys = Matches(table, "^(?=" + std::string(place.keys) + ")([^,]*),");
        EXPECT_GT(keys.size(), 5U) << place.file;
        for (const std::string& key : keys)
            for (const std::string& language : Localization::Languages()) {
                Localization::SetLanguage(language);
                const std::string text = Wordings::Fill(engine::Localized(key), words);
                label.SetText(place.lineLength ? NewspaperContainerCNEWS::InTwoLines(text, place.lineLength) : text);
                ExpectRoom(label, key);
            }
    }
}

TEST_F(TextRoomTest, EachTacticHasItsNameAndDescription) {
    for (const auto& [place, ending] : {std::pair("Label_K_Header", ""), std::pair("Label_Info", "_Info")}) {
        Label& label = MakeFrom("Tactics/TacticBoostersGUI", place);
        for (const std::string_view tactic : engine::EnumNames<Boosters::Type>) {
            if (tactic == Boosters::NameOf(Boosters::Type::Empty)) continue;
            const std::string key = "K_" + std::string(tactic) + ending;
            for (const std::string& language : Localization::Languages()) {
                Localization::SetLanguage(language);
                label.SetText(engine::Localized(key));
                ExpectRoom(label, key);
            }
        }
    }
}

}  // namespace
}  // namespace kickvane
