#include <set>

#include "engine/storage/Settings.h"
#include "game/pages/Newspaper/HighlightsMNG.h"
#include "game/system/Saving/MessageKeys.h"
#include "tests/game/CareerTest.h"

namespace kickvane {

TEST_F(CareerTest, TheLastLineIsNoneOfTheLatest) {
    auto& highlights = The<HighlightsMNG>();
    std::set<std::string> lines;
    for (int page = 0; page < 30; ++page) lines.insert(highlights.GetRandomHighlight());
    EXPECT_EQ(lines.size(), 30U);
    EXPECT_FALSE(lines.contains(""));
    engine::Settings::SetInt(PlayerPrefKeys::LAST_HIGHLIGHT(), 1'000'000);  // the list was longer once
    const std::string first = highlights.GetRandomHighlight();
    engine::Settings::SetInt(PlayerPrefKeys::LAST_HIGHLIGHT(), -1);
    EXPECT_EQ(highlights.GetRandomHighlight(), first);
}

}  // namespace kickvane
