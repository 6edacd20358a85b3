#include "game/career/Rewards/CratesMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/career/Rewards/CrateDropTablesLoader.h"

namespace kickvane {

bool OnlineCrateInfo::IsActive() const {
    const engine::DateTime now = engine::Clock::UtcNow();
    return StartDate < now && now < EndDate;
}

void CratesMNG::OnStart() { CrateDropTablesLoader::PreloadAsync(); }

void CratesMNG::LoadOnlineCrateInfo(const std::string& json) {
    const auto info = engine::Json::Parse(json);
    if (!info) return;
    const engine::Json& titles = (*info)["Title"];
    const auto start = engine::DateTime::Parse((*info)["StartDate"].Text());
    const auto end = engine::DateTime::Parse((*info)["EndDate"].Text());
    if (!start || !end) {
        engine::LogWarning("The online crate has no dates to be sold between; it is not offered");
        return;
    }
    OnlineCrate.Title = titles[engine::Localization::Language()].Text();
    if (OnlineCrate.Title.empty() && titles.Count() > 0) OnlineCrate.Title = titles[0].Text();
    OnlineCrate.MinVersion = (*info)["MinVersionAndroid"].Int();
    OnlineCrate.StartDate = *start;
    OnlineCrate.EndDate = *end;
    OnlineCrate.Price = std::max(0, (*info)["Price"].Int());
    SpecialCrateInfoIsLoaded = true;
}

ENGINE_LASTING(CratesMNG);

}  // namespace kickvane
