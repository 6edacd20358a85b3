#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"

#include <unordered_map>

#include "engine/ui/Localization.h"

namespace kickvane {

namespace {
struct Row {
    const char *key, *sprite, *nameKey, *descriptionKey;  // empty: none
};
constexpr Row Rows[] = {
    {"Coins", "15Monedas", "", ""},
    {"EngMax", "Item_Drink_01", "K_DrinkNrg", ""},
    {"EngHab", "Item_Drink_03", "K_DrinkNrgSkills", ""},
    {"EngRel", "Item_Drink_04", "K_DrinkNrgMotivation", ""},
    {"Lightning", "Item_Drink_02", "K_DrinkNrgBolt", ""},
    {"EngHabRel", "Item_Drink_05", "K_DrinkNrgComplete", ""},
    {"TrainAmateur", "Item_Trainer_01", "K_AmateurTrainer", ""},
    {"TrainPro", "Item_Trainer_02", "K_ProfessionalTrainer", ""},
    {"TrainExp", "Item_Trainer_03", "K_SuperstarTrainer", ""},
    {"TrainOff", "Item_Trainer_Off", "", ""},
    {"AgentAmateur", "Item_Agent_01", "K_AmateurAgent", ""},
    {"AgentPro", "Item_Agent_02", "K_ProfessionalAgent", ""},
    {"AgentExp", "Item_Agent_03", "K_SuperstarAgent", ""},
    {"AgentOff", "Item_Agent_Off", "", ""},
    {"LightningPack", "Item_Drink_06", "K_DrinkNrgBoltx4", ""},
    {"E", "BalonLogo", "", ""},
    {"BootsL1", "Item_Boots_01", "K_BasicBoots", ""},
    {"BootsL2", "Item_Boots_02", "K_BeginnerBoots", ""},
    {"BootsL3", "Item_Boots_03", "K_AdvancedBoots", ""},
    {"BootsL4", "Item_Boots_04", "K_MasterBoots", ""},
    {"BootsL5", "Item_Boots_05", "K_ProfessionalBoots", ""},
    {"BootsL6", "Item_Boots_06", "K_ExpertBoots", ""},
    {"BootsL7", "Item_Boots_07", "K_SuperstarBoots", ""},
    {"BootsL8", "Item_Boots_08", "K_SuperstarBoots", ""},
    {"BootsL9", "Item_Boots_09", "K_SuperstarBoots", ""},
    {"BootsL10", "Item_Boots_10", "K_SuperstarBoots", ""},
    {"BootsL11", "Item_Boots_07", "K_SuperstarBoots", ""},
    {"BootsL12", "Item_Boots_07", "K_SuperstarBoots", ""},
    {"BootsOff", "Item_Boots_Off", "", ""},
    {"Phone", "Item_01_Mobile", "K_Item_Smartphone", "K_Item_Smartphone_Info"},
    {"ArcadeFight", "Item_03_Arcade", "K_Item_FightGame", "K_Item_FightGame_Info"},
    {"ArcadeFut", "Item_04_SoccerMachine", "K_Item_FootballGame", "K_Item_FootballGame_Info"},
    {"Billar", "Item_06_BilliarTable", "K_Item_Pool", "K_Item_Pool_Info"},
    {"Jukebox", "Item_07_JukeBox", "K_Item_Jukebox", "K_Item_Jukebox_Info"},
    {"Gym_Weight", "Item_Gym_Weight", "K_Gym_Weight", ""},
    {"Gym_Boxing", "Item_Gym_Boxing", "K_Gym_Boxing", ""},
    {"Gym_Bicycle", "Item_Gym_Bicycle", "K_Gym_Bicycle", ""},
    {"Gym_StrengthMachine", "Item_Gym_StrengthMachine", "K_Gym_StrengthMachine", ""},
    {"Gym_Treadmill", "Item_Gym_Treadmill", "K_Gym_Treadmill", ""},
    {"Chopper", "Item_33_MotorbikeChopper", "K_Item_Chopper", "K_Item_Chopper_Info"},
    {"OffRoader", "Item_34_OffRoader", "K_Item_StationWagon", "K_Item_StationWagon_Info"},
    {"SportsCar", "Item_35_Car", "K_Item_SportsCar", "K_Item_SportsCar_Info"},
    {"Yatch", "Item_40_Yacht", "K_Item_Yacht", "K_Item_Yacht_Info"},
    {"Jet", "Item_42_Jet", "K_Item_Jet", "K_Item_Jet_Info"},
    {"Bungalow", "Item_60_Bungalow", "K_Item_Bungalow", "K_Item_Building_Info"},
    {"ChaletSki", "Item_62_ChaletSki", "K_Item_SkiChalet", "K_Item_Building_Info"},
    {"Stable", "Item_61_Stable", "K_Item_HorseStable", "K_Item_Building_Info"},
    {"Chalet01", "Item_64_ChaletBeach", "K_Item_VillaBeach", "K_Item_Building_Info"},
    {"Chalet02", "Item_63_ChaletPool", "K_Item_VillaPool", "K_Item_Building_Info"},
    {"Chalet03", "Item_65_Mansion", "K_Item_Mansion", "K_Item_Building_Info"},
    {"30Coins", "Item_Coin_01", "K_Shop_Coins_01", "K_Shop_Coins_01_Info"},
    {"75Coins", "Item_Coin_02", "K_Shop_Coins_02", "K_Shop_Coins_02_Info"},
    {"125Coins", "Item_Coin_03", "K_Shop_Coins_03", "K_Shop_Coins_03_Info"},
    {"250Coins", "Item_Coin_04", "K_Shop_Coins_04", "K_Shop_Coins_04_Info"},
    {"500Coins", "Item_Coin_05", "K_Shop_Coins_05", "K_Shop_Coins_05_Info"},
    {"1000Coins", "Item_Coin_06", "K_Shop_Coins_06", "K_Shop_Coins_06_Info"},
    {"2500Coins", "Item_Coin_07", "K_Shop_Coins_07", "K_Shop_Coins_07_Info"},
    {"5000Coins", "Item_Coin_08", "K_Shop_Coins_08", "K_Shop_Coins_08_Info"},
};

struct Texts {
    std::string name, description;
};
std::unordered_map<std::string, Texts> s_texts;
bool s_initialized = false;

const Texts& TextsOf(const std::string& key) {
    static const Texts none;
    if (s_texts.empty()) NameToSpritesAndLocatizationDB::initializeDB();
    const auto found = s_texts.find(key);
    return found == s_texts.end() ? none : found->second;
}
std::string Translated(const std::string& key) { return key.empty() ? key : engine::Localization::Get(key); }
}  // namespace

void NameToSpritesAndLocatizationDB::initializeDB() {
    if (s_initialized) return;
    s_initialized = true;
    s_texts.clear();
    for (const Row& row : Rows) s_texts[row.key] = {Translated(row.nameKey), Translated(row.descriptionKey)};
}

void NameToSpritesAndLocatizationDB::Invalidate() { s_initialized = false; }

std::string NameToSpritesAndLocatizationDB::getSpriteName(const std::string& key) {
    for (const Row& row : Rows)
        if (key == row.key) return row.sprite;
    return {};
}
std::string NameToSpritesAndLocatizationDB::getItemLocalization(const std::string& key) { return TextsOf(key).name; }
std::string NameToSpritesAndLocatizationDB::getItemDescription(const std::string& key) {
    return TextsOf(key).description;
}

}  // namespace kickvane
