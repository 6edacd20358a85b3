#include "game/career/Rewards/Rewards.h"

#include <algorithm>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/Contracts/Contract.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

using engine::Random;

namespace {

// Read line by line; from the mark "*" on the lines repeat for ever.
struct Table {
    std::vector<OvReward> lines;
    int loopStart = 0;
};
Table s_tableA, s_tableB;

Table ReadTable(const char* address) {
    Table table;
    const auto text = LoadTableText(address);
    if (!text) engine::LogError("The table of boxes {} is missing", address);
    const auto lines = engine::Split(engine::ReplaceAll(text.value_or(""), "\r", "\n"), '\n');
    for (std::size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].contains('*')) {
            table.loopStart = static_cast<int>(i);
            continue;
        }
        const auto parts = engine::Split(lines[i], ',');
        table.lines.push_back({.Coins = std::max(0.0F, engine::ToFloat(parts[0])),
                               .Type = parts.size() > 1 ? parts[1] : std::string(),
                               .Item = parts.size() > 2 ? parts[2] : std::string()});
    }
    return table;
}

const OvReward& LineOf(const Table& table, int place, int RewardsMNG::* counter) {
    static const OvReward nothing;
    if (table.lines.empty()) return nothing;
    if (place >= static_cast<int>(table.lines.size())) {
        place = std::min(table.loopStart, static_cast<int>(table.lines.size()) - 1);
        RewardsMNG::Required().*counter = place;
    }
    return table.lines[static_cast<std::size_t>(std::max(0, place))];
}

int ForCompetition(int amount) {
    return static_cast<int>(static_cast<float>(amount) * OvValues::COMPETITION_REWARD_MULTIPLIER);
}

Gift Helper(bool isAgent, const std::string& level, int matches) {
    return {.kind = isAgent ? Gift::Kind::Agent : Gift::Kind::Trainer,
            .name = (isAgent ? "Agent" : "Train") + level,
            .amount = matches};
}

// What the line holds besides money.
Gift GiftOf(const OvReward& line) {
    if (line.Type.empty()) return {};
    if (line.Type == "Helper") return Rewards::RegaloHelper(line.Item);
    if (line.Type == "R") return Rewards::RegaloRandom(line.Item);
    if (line.Type == "Agent" || line.Type == "Trainer") return Helper(line.Type == "Agent", line.Item, 3);
    return Gift::Of(engine::format("{},{}", line.Type == "EnergyBuff" ? "Energy24" : line.Type,
                                   line.Item == "R1" ? Rewards::GetLujo() : line.Item));
}

}  // namespace

void Rewards::LoadData() {
    s_tableA = ReadTable("Resources/RewardsA");
    s_tableB = ReadTable("Resources/RewardsB");
}

const OvReward& Rewards::GetRewardA(int place) { return LineOf(s_tableA, place, &RewardsMNG::slowCounter); }
const OvReward& Rewards::GetRewardB(int place) { return LineOf(s_tableB, place, &RewardsMNG::quickCounter); }

std::vector<Gift> Rewards::OpenReward(const OvReward& line, RewardTypes source) {
    const Contract* contract = ProgressionMNG::Required().GetContract();
    const int scale = ShopMNG::Required().CoinsScale();
    const float wages = line.Coins * static_cast<float>(contract ? contract->BaseSalary : 0);
    int coins = std::clamp(engine::RoundToEven(wages), scale, 30 * scale), gems = Random::Int(1, 6);
    if (source == RewardTypes::Competition) {
        coins = ForCompetition(coins);
        gems = ForCompetition(gems);
    }
    std::vector<Gift> gifts{{.kind = Gift::Kind::Gems, .amount = gems}, {.kind = Gift::Kind::Coins, .amount = coins}};
    if (source == RewardTypes::LevelUp || source == RewardTypes::Competition) gifts.push_back(GiftOf(line));
    return CrateLocalRewardFlow::GiveAll(gifts);
}

std::vector<Gift> Rewards::SaveRewardCode(const std::string& code) {
    return CrateLocalRewardFlow::GiveAll(Gift::OfCode(code));
}

// --- gifts by chance

std::string Rewards::GetLujo() { return Random::Pick(std::vector<std::string>{"Phone", "ArcadeFight", "Chopper"}); }

std::string Rewards::GetItem() { return ItemsMNG::Required().GetCurrentEquipedBoots() ? "Drink" : "Boots"; }

Gift Rewards::RegaloHelper(const std::string& level) { return Helper(Random::Int(1, 11) < 5, level, 5); }

Gift Rewards::RegaloRandom(const std::string& level) {
    std::vector<std::string> names;
    if (level == "1") names = {"EngMax", "EngHab", "EngMax", "BootsL1", "BootsL2", "EngMax", "EngRel"};
    if (level == "2") names = {"EngHabRel", "EngHab", "EngRel", "EngHabRel", "BootsL5", "BootsL4", "EngHabRel"};
    if (names.empty()) return {};
    const std::string name = Random::Pick(names);
    if (!name.starts_with("Boots")) return {.kind = Gift::Kind::Drink, .name = name};
    if (ItemsMNG::Required().GetCurrentEquipedBoots()) return {.kind = Gift::Kind::Drink, .name = "EngHabRel"};
    return {.kind = Gift::Kind::Item, .name = name, .amount = 3};
}

void Rewards::RegaloEnergy() { PlayerMNG::Required().AddEnergyPieces(5); }

// --- from the catalogue's words to those of tables and codes

// Not drinks: the catalogue also counts experience boosters among them.
static std::string WordOf(const std::string& kind) {
    for (const std::string_view word : engine::EnumNames<Gift::Kind>)
        if (engine::ToUpperAscii(word) == kind && word != "Drink") return std::string(word);
    return {};
}

OvReward Rewards::CreateOnlineOvReward(const std::string& kind, const std::string& id, float coins) {
    const std::string word = WordOf(kind);
    std::string item = Crate::GetRealGifValueFromCrateItemValue(word, id);
    if (word == "Agent" || word == "Trainer") item = engine::ReplaceAll(item, word == "Agent" ? "Agent" : "Train", "");
    return {.Coins = coins, .Type = word == "Energy24" ? "EnergyBuff" : word, .Item = item};
}

std::string Rewards::ParseToRewardCode(const std::string& kind, const std::string& id) {
    const std::string word = WordOf(kind);
    return engine::format("{},{}", word, Crate::GetRealGifValueFromCrateItemValue(word, id));
}

}  // namespace kickvane
