#include "game/career/Rewards/WeightedCrateRewardPicker.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>

#include "game/career/Rewards/CrateDropTablesLoader.h"

namespace kickvane {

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
    const auto weightOf = [](const WeightedCrateRewardEntry& entry) { return std::max(0, entry.Weight); };
    while (static_cast<int>(picked.size()) < count) {
        int total = 0;
        for (const auto& entry : entries) total += weightOf(entry);
        if (total < 1) break;
        int draw = (random ? *random : engine::Random::Stream()).Int(0, total);
        auto entry = entries.begin();
        while (draw >= weightOf(*entry)) draw -= weightOf(*entry++);
        picked.push_back(std::move(*entry));
        entries.erase(entry);
    }
    return picked;
}

namespace {

using Entries = std::vector<WeightedCrateRewardEntry>;

Entries EntriesOf(Crate::Type type) {
    return WeightedCrateRewardPicker::ParseNodesFromTablesRoot(
        CrateDropTablesLoader::EnsureLoadedSync() ? CrateDropTablesLoader::TablesRoot() : nullptr,
        CrateDropTablesLoader::GetTableId(type));
}

bool IsTactic(const WeightedCrateRewardEntry& entry) {
    return Crate::GetRewardTypeKeyFromItemName(entry.ResultItem) == "Tacticbooster";
}

// Follows every way in which the gifts may be drawn.
void AddChances(Entries& entries, std::vector<double>& chances, int draws, int tactics, double probability) {
    if (draws == 0) return;
    const auto weightOf = [tactics](const WeightedCrateRewardEntry& entry) {
        return tactics > 0 && !IsTactic(entry) ? 0 : std::max(0, entry.Weight);
    };
    int total = 0;
    for (const auto& entry : entries) total += weightOf(entry);
    for (std::size_t i = 0; i < entries.size() && total > 0; ++i) {
        const int weight = weightOf(entries[i]);
        if (weight == 0) continue;
        const double drawn = probability * weight / total;
        chances[i] += drawn;
        const int kept = std::exchange(entries[i].Weight, 0);
        AddChances(entries, chances, draws - 1, tactics - 1, drawn);
        entries[i].Weight = kept;
    }
}

}  // namespace

std::vector<std::pair<std::string, std::string>> WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(
    Crate::Type type) {
    Entries entries = EntriesOf(type), tactics;
    std::ranges::copy_if(entries, std::back_inserter(tactics), IsTactic);
    Entries picked = PickWithoutReplacement(tactics, Crate::GuaranteedTacticBoosters(Crate::IdOf(type)));
    for (const auto& tactic : picked)
        entries.erase(std::ranges::find(entries, tactic.ResultItem, &WeightedCrateRewardEntry::ResultItem));
    std::ranges::move(PickWithoutReplacement(entries, DefaultPickCount - static_cast<int>(picked.size())),
                      std::back_inserter(picked));

    std::vector<std::pair<std::string, std::string>> gifts;
    for (const auto& entry : picked)
        gifts.emplace_back(Crate::GetRewardTypeKeyFromItemName(entry.ResultItem), entry.ResultItem);
    return gifts;
}

std::vector<std::pair<std::string, double>> WeightedCrateRewardPicker::ChancesOf(Crate::Type type) {
    Entries entries = EntriesOf(type);
    std::vector<double> chances(entries.size());
    AddChances(entries, chances, DefaultPickCount, Crate::GuaranteedTacticBoosters(Crate::IdOf(type)), 1);
    std::vector<std::pair<std::string, double>> all;
    for (std::size_t i = 0; i < entries.size(); ++i) all.emplace_back(entries[i].ResultItem, chances[i]);
    std::ranges::stable_sort(all, std::greater(), &std::pair<std::string, double>::second);
    return all;
}

}  // namespace kickvane
