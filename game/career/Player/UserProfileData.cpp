#include "game/career/Player/UserProfileData.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/core/Color.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Saving/ProfileKeys.h"

namespace kickvane {

using engine::Settings;

namespace {
const CareerFile AppearanceFile("AppearanceItems");
}

UserProfileData::UserProfileData() {
    SetDefaultAppearance();
    LoadBoughtItems();
    UpdateProfileData();
}

void UserProfileData::UpdateProfileData() {
    const PlayerMNG& player = PlayerMNG::Required();
    Number = player.TShirtNumber();
    Name = player.getName();
    Level = player.Level();
    Club = player.EquipoID();
    Nation = player.NacionID();
    Experience = player.Experience();
    Coins = player.Coins();
    Gems = player.Gems();
    TransferValue = ProgressionMNG::Required().CalculatePlayerValue();
    const DataManager& data = DataManager::Required();
    Goals = data.CareerTotal(&Statistics::Goals);
    Matches = data.CareerTotal(&Statistics::Matches);
    SocialPercent = RelacionesMNG::Required().ShownAverage();
    LifestylePercent = LujoMNG::Required().getSumaLujoComprados();
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    StatPower = skills.GetPower();
    StatTechnique = skills.GetTechnique();
    StatFreeKicks = skills.GetFreekicks();
    StatVision = skills.GetVision();
    Boots = ItemsMNG::Required().getBotasUsingSlot();
    Likes = Settings::GetInt(PlayerPrefKeys::LIKES_PROFILE(), Likes);
    ProfileViews = Settings::GetInt(PlayerPrefKeys::VIEWS_PROFILE(), ProfileViews);
    UpdateCups();
    UpdateShirtColor();
}

// --- looks

void UserProfileData::SetDefaultAppearance() {
    LoadPlayerPrefHair();
    Hat.clear();
    Shoes.clear();
    Shirt = "CamisetaTirantes02";
    Pants = "PantalonCorto01";
    BoughtItems.clear();
    Likes = ProfileViews = 0;
}

void UserProfileData::LoadPlayerPrefHair() {
    HairStyle = Settings::GetText(PlayerPrefKeys::HAIR_STYLE(), DefaultHairStyle);
    HairColor = Settings::GetText(PlayerPrefKeys::HAIR_COLOR(), DefaultHairColor);
    FacialHairStyle = Settings::GetText(PlayerPrefKeys::FACIAL_HAIR_STYLE(), DefaultFacialHairStyle);
    FacialHairColor = Settings::GetText(PlayerPrefKeys::FACIAL_HAIR_COLOR(), DefaultFacialHairColor);
    Tattoo = Settings::GetText(PlayerPrefKeys::TATTOO(), DefaultTattoo);
    SkinColor = Settings::GetText(PlayerPrefKeys::SKIN_COLOR(), DefaultSkinColor);
}

void UserProfileData::SavePlayerPrefHairTattoo() {
    Settings::SetText(PlayerPrefKeys::HAIR_STYLE(), HairStyle);
    Settings::SetText(PlayerPrefKeys::HAIR_COLOR(), HairColor);
    Settings::SetText(PlayerPrefKeys::FACIAL_HAIR_STYLE(), FacialHairStyle);
    Settings::SetText(PlayerPrefKeys::FACIAL_HAIR_COLOR(), FacialHairColor);
    Settings::SetText(PlayerPrefKeys::TATTOO(), Tattoo);
    Settings::SetText(PlayerPrefKeys::SKIN_COLOR(), SkinColor);
}

bool UserProfileData::HasBought(const std::string& item) const {
    return std::ranges::find(BoughtItems, item) != BoughtItems.end();
}

std::string* UserProfileData::WornItem(AppearanceElement element) {
    const std::array places{&HairStyle, &FacialHairStyle, &Tattoo, static_cast<std::string*>(nullptr),
                            &Shirt,     &Pants,           &Shoes,  &Hat};
    const auto place = static_cast<std::size_t>(element);
    return place < places.size() ? places[place] : nullptr;
}

bool UserProfileData::LoadBoughtItems() {
    return AppearanceFile.Load(GetAppearanceProfileId(), [this](const engine::Json& record) {
        if (record.Has("BoughtItems")) BoughtItems.clear();
        std::set<std::string_view> known;
        for (const engine::Json& item : record["BoughtItems"].Items())
            if (known.insert(item.Text()).second) BoughtItems.push_back(item.Text());
        const auto read = [&](const char* name, std::string& field) {
            if (record.Has(name)) field = record[name].Text();
        };
        read("Hat", Hat);
        read("Shirt", Shirt);
        read("Pants", Pants);
        read("Shoes", Shoes);
    });
}

void UserProfileData::SaveAppearanceToDisk() {
    engine::Json items = engine::Json::List();
    for (const std::string& item : BoughtItems) items.Add(item);
    AppearanceFile.Save(engine::Json::Object()
                            .Set("BoughtItems", std::move(items))
                            .Set("Hat", Hat)
                            .Set("Shirt", Shirt)
                            .Set("Pants", Pants)
                            .Set("Shoes", Shoes),
                        "UserProfileData.SaveAppearance");
}

int UserProfileData::GetAppearanceProfileId() { return CareerFile::Profile(); }
std::string UserProfileData::GetAppearanceSavePath() { return AppearanceFile.Path(GetAppearanceProfileId()); }

// --- trophies

void UserProfileData::UpdateCups() {
    Cups.Clear();
    Awards.Clear();
    DataManager& data = DataManager::Required();
    for (const auto& [year, entries] : data.SeasonsHistory()) {
        for (const CompetitionHistory& entry : entries) {
            if (!entry.CompetitionWon) continue;
            CompetitionData& competition = Cups[entry.CompetitionTLA];
            if (competition.cups.empty()) {
                competition.spriteName = entry.CompetitionSpriteName;
                competition.TLA = entry.CompetitionTLA;
            }
            competition.cups.push_back({year, entry.CompetitionPhaseInfoID, entry.TeamName, entry.TeamNationTLA});
        }
        const auto* awards = data.PlayerAwards().Find(year);
        if (!awards) continue;
        const EquipoBase* nation = data.FindEquipo(Nation);
        for (const PlayerAward award : *awards) {
            const bool national = award == PlayerAward::POTY_National;
            Awards[award].push_back({year, national ? (nation ? nation->TLA() : std::string())
                                                    : (entries.empty() ? std::string() : entries.back().TeamName)});
        }
    }
}

void UserProfileData::UpdateShirtColor() {
    const DataManager& world = DataManager::Required();
    std::shared_ptr<EquipoBase> club = world.Equipos().Get(Club);
    if (!club) club = world.ReadAllClubs().Get(Club);  // a ranked player's may be in none of this season's leagues
    if (!club) return;
    ShirtColorData = engine::format("{},{},{}", club->ColorLocal1().Text().substr(1, 6),
                                    club->ColorLocal2().Text().substr(1, 6), static_cast<int>(club->TipoEquipacion()));
}

}  // namespace kickvane
