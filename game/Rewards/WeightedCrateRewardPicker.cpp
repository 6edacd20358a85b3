/*
 * Draws the default rewards of a crate from weighted drop tables. The crate type gives a table id,
 * the table's nodes become entries of item name and weight, and the draw takes some of them, each
 * at most once. The chosen items go out as pairs of reward type key and item name; if the tables
 * can't be loaded, the list is empty.
 */
#include "game/Rewards/WeightedCrateRewardPicker.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/storage/Json.h"
#include "game/Rewards/CrateDropTablesLoader.h"

namespace kickvane {

// A null root, an empty id or a table whose nodes are no list all give an empty result, which the
// draw accepts.
std::vector<WeightedCrateRewardEntry> WeightedCrateRewardPicker::ParseNodesFromTablesRoot(const engine::Json* root,
                                                                                          const std::string& tableId) {
    std::vector<WeightedCrateRewardEntry> entries;
    if (!root || tableId.empty()) return entries;
    const engine::Json& nodes = (*root)["Tables"][tableId]["Nodes"];
    if (!nodes.IsList()) return entries;
    for (const engine::Json& node : nodes.Items()) entries.push_back({node["ResultItem"].Text(), node["Weight"].Int()});
    return entries;
}

std::vector<WeightedCrateRewardEntry> WeightedCrateRewardPicker::PickWithoutReplacement(
    std::vector<WeightedCrateRewardEntry> entries, int count, engine::RandomStream* random) {
    std::vector<WeightedCrateRewardEntry> picked;
    // A negative weight counts as zero; such entries are never drawn.
    const auto weightOf = [](const WeightedCrateRewardEntry& entry) { return std::max(0, entry.Weight); };
    while (static_cast<int>(picked.size()) < count) {
        int total = 0;
        for (const auto& entry : entries) total += weightOf(entry);
        // With no weight left there is nothing to draw, so the result may be shorter than count.
        // The walk below also needs a positive total to stop inside the list.
        if (total < 1) break;
        int draw = (random ? *random : engine::Random::Stream()).Int(0, total);
        // With weights 5, 3 and 2 and a draw of 6, the first entry takes 5 off, and the remaining
        // 1 is below 3, so the second is picked. The draw must be below the total, or the walk
        // would leave the list.
        auto entry = entries.begin();
        while (draw >= weightOf(*entry)) draw -= weightOf(*entry++);
        picked.push_back(std::move(*entry));
        entries.erase(entry);
    }
    return picked;
}

std::vector<std::pair<std::string, std::string>> WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(
    Crate::Type type) {
    std::vector<std::pair<std::string, std::string>> gifts;
    if (!CrateDropTablesLoader::EnsureLoadedSync()) return gifts;
    const auto entries =
        ParseNodesFromTablesRoot(CrateDropTablesLoader::TablesRoot(), CrateDropTablesLoader::GetTableId(type));
    for (const auto& entry : PickWithoutReplacement(entries, DefaultPickCount))
        gifts.emplace_back(Crate::GetRewardTypeKeyFromItemName(entry.ResultItem), entry.ResultItem);
    return gifts;
}

}  // namespace kickvane
