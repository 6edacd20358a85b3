#include "game/career/Rewards/Rewards.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/Contract.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Tunables/OvValues.h"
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

void GiveAgent(const std::string& name, int matches) { AgentePersonalMNG::Required().RegalarAgente(name, matches); }
void GiveTrainer(const std::string& name, int matches) {
    EntrenadorPersonalMNG::Required().RegalarEntrenador(name, matches);
}

// Gives what the line holds besides money, if the kind of box gives it, and returns its name.
std::string TakeGift(const OvReward& line, bool gives) {
    if (line.Type == "Helper") return gives ? Rewards::RegaloHelper(line.Item) : std::string();
    if (line.Type == "R") return gives ? Rewards::RegaloRandom(line.Item) : std::string();
    if (line.Type == "Agent") {
        if (gives) GiveAgent("Agent" + line.Item, 3);
        return "Agent" + line.Item;
    }
    if (line.Type == "Trainer") {
        if (gives) GiveTrainer("Train" + line.Item, 3);
        return "Train" + line.Item;
    }
    const std::string item = line.Item == "R1" ? Rewards::GetLujo() : line.Item;
    if (!gives || line.Type.empty()) return item;
    const char* kind = line.Type == "EnergyBuff" ? "Energy24" : line.Type.c_str();
    const auto gifts =
        CrateLocalRewardFlow::GiveAll({engine::format("{},{}", kind, item)}, CrateLocalRewardFlow::ApplyOneGift);
    const auto given = engine::Split(gifts[0], ',');
    if (given[0] != "Coins") return item;
    RewardsMNG::Required().LastRewardCoins += engine::ToInt(given[1]);  // shown with those of the box
    return {};
}

}  // namespace

void Rewards::LoadData() {
    s_tableA = ReadTable("Resources/RewardsA");
    s_tableB = ReadTable("Resources/RewardsB");
}

const OvReward& Rewards::GetRewardA(int place) { return LineOf(s_tableA, place, &RewardsMNG::slowCounter); }
const OvReward& Rewards::GetRewardB(int place) { return LineOf(s_tableB, place, &RewardsMNG::quickCounter); }

void Rewards::GetOnlineRewardA(const std::function<void(const OvReward&)>& onReward, int place) {
    const OvReward& line = GetRewardA(place);
    if (onReward) onReward(line);
}
void Rewards::GetOnlineRewardB(const std::function<void(const OvReward&)>& onReward, int place) {
    const OvReward& line = GetRewardB(place);
    RewardsMNG::Required().IsRewardsFreeBoxCase = Random::Int(0, 2) == 1;
    if (onReward) onReward(line);
}

std::string Rewards::OpenReward(const OvReward& line, RewardTypes source) {
    RewardsMNG& manager = RewardsMNG::Required();
    PlayerMNG& player = PlayerMNG::Required();
    const Contract* contract = ProgressionMNG::Required().GetContract();

    const int scale = ShopMNG::Required().CoinsScale();
    const float coins = line.Coins * static_cast<float>(contract ? contract->BaseSalary : 0);
    manager.LastRewardCoins = std::clamp(engine::RoundToEven(coins), scale, 30 * scale);
    manager.LastRewardGems = Random::Int(1, 6);
    if (source == RewardTypes::Competition) {
        manager.LastRewardCoins = ForCompetition(manager.LastRewardCoins);
        manager.LastRewardGems = ForCompetition(manager.LastRewardGems);
    }
    player.AddCoins(manager.LastRewardCoins);
    player.AddGems(manager.LastRewardGems);
    manager.RewardType = line.Type;

    const bool givesThings = source == RewardTypes::LevelUp || source == RewardTypes::Competition;
    if (!givesThings) SaveRewardCode(manager.RewardCodeItem);
    return TakeGift(line, givesThings);
}

// It has a word of its own for an experience booster.
std::vector<std::string> Rewards::SaveRewardCode(const std::string& code) {
    return CrateLocalRewardFlow::GiveAll(
        CrateLocalRewardFlow::SplitCode(code), [](const std::string& kind, const std::string& value) {
            if (kind == "Boosterxp") return engine::LogError("There is no gift '{}' here", kind);
            CrateLocalRewardFlow::ApplyOneGift(kind == "Xpbooster" ? "Boosterxp" : kind, value);
        });
}

// --- gifts by chance

std::string Rewards::GetLujo() { return Random::Pick(std::vector<std::string>{"Phone", "ArcadeFight", "Chopper"}); }

std::string Rewards::GetItem() { return ItemsMNG::Required().GetCurrentEquipedBoots() ? "Drink" : "Boots"; }

std::string Rewards::RegaloHelper(const std::string& level) {
    const bool agent = Random::Int(1, 11) < 5;
    const std::string name = (agent ? "Agent" : "Train") + level;
    (agent ? GiveAgent : GiveTrainer)(name, 5);
    return name;
}

std::string Rewards::RegaloRandom(const std::string& level) {
    std::vector<std::string> gifts;
    if (level == "1") gifts = {"EngMax", "EngHab", "EngMax", "BootsL1", "BootsL2", "EngMax", "EngRel"};
    if (level == "2") gifts = {"EngHabRel", "EngHab", "EngRel", "EngHabRel", "BootsL5", "BootsL4", "EngHabRel"};
    if (gifts.empty()) return {};
    std::string gift = Random::Pick(gifts);
    ItemsMNG& items = ItemsMNG::Required();
    if (gift.starts_with("Boots")) {
        if (!items.GetCurrentEquipedBoots()) {
            items.RegaloItem(gift, 3);
            return gift;
        }
        gift = "EngHabRel";
    }
    BebidasMNG::Required().RegaloLata(gift);
    return gift;
}

void Rewards::RegaloEnergy() { PlayerMNG::Required().AddEnergyPieces(5); }

// --- from the catalogue's words to those of tables and codes

namespace {
struct Words {
    const char *kind, *type, *code, *cutFromLine, *cutFromCode;
};
constexpr std::array KindWords{
    Words{"ENERGY24", "EnergyBuff", "Energy24", "Energy24", "Energy24"},
    Words{"BOOSTERXP", "Boosterxp", "Boosterxp", "", ""},
    Words{"ENERGYPIECES", "Energypieces", "Energypieces", "Energy", "Energy"},
    Words{"ITEM", "Item", "Item", "", ""},
    Words{"LUXURY", "Luxury", "Luxury", "", ""},
    Words{"APPEARANCE", "Appearance", "Appearance", "", ""},
    Words{"GEMS", "Gems", "Gems", "Gems", "Gems"},
    Words{"COINS", "Coins", "Coins", "Coins", "Coins"},
    Words{"TRAINER", "Trainer", "Trainer", "Train", ""},
    Words{"AGENT", "Agent", "Agent", "Agent", ""},
    Words{"TACTICBOOSTER", "Tacticbooster", "Tacticbooster", "", ""},
};
const Words* WordsOf(const std::string& kind) {
    const auto found = std::ranges::find_if(KindWords, [&](const Words& words) { return kind == words.kind; });
    return found == KindWords.end() ? nullptr : &*found;
}
std::string Without(const std::string& text, const std::string& word) {
    return word.empty() ? text : engine::ReplaceAll(text, word, "");
}
}  // namespace

OvReward Rewards::CreateOnlineOvReward(const std::string& kind, const std::string& id, float coins) {
    const Words* words = WordsOf(kind);
    if (!words) return {.Coins = coins};
    return {.Coins = coins, .Type = words->type, .Item = Without(id, words->cutFromLine)};
}

std::string Rewards::ParseToRewardCode(const std::string& kind, const std::string& id) {
    const Words* words = WordsOf(kind);
    return words ? engine::format("{},{}", words->code, Without(id, words->cutFromCode)) : ",";
}

}  // namespace kickvane
