#include "game/pages/Ranking/LeagueInfo.h"

#include <algorithm>

#include "engine/ui/Localization.h"
#include "game/system/Basics/JsonLists.h"

namespace kickvane {

LeagueInfo::LeagueInfo(std::string code, const engine::Json& info)
    : LeagueCode(std::move(code)),
      LeagueName(info["LeagueName"].Text().empty() ? "" : engine::Localized(info["LeagueName"].Text())),
      LeagueIcon(info["LeagueIcon"].Text()),
      PreviousLeague(info["PreviousLeague"].Text()),
      NextLeague(info["NextLeague"].Text()),
      PreviousGoals(info["PreviousGoals"].Int()),
      NextGoals(info["NextGoals"].Int()),
      PrizeRanges(ReadInts(info["PrizeRanges"])),
      PrizeList(ReadInts(info["PrizeList"])) {}

int LeagueInfo::PrizeOf(int place) const {
    if (place < 0) return 0;
    const auto band = std::ranges::find_if(PrizeRanges, [&](int last) { return last >= place; }) - PrizeRanges.begin();
    return band < static_cast<std::ptrdiff_t>(PrizeList.size()) &&
                   band < static_cast<std::ptrdiff_t>(PrizeRanges.size())
               ? std::max(0, PrizeList[static_cast<std::size_t>(band)])
               : 0;
}

}  // namespace kickvane
