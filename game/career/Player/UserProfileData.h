#pragma once

#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/core/Ref.h"

namespace kickvane {

enum class AppearanceElement;
enum class PlayerAward;

// The footballer as others see him: his looks, clothes, figures and trophies.
class UserProfileData : public engine::Trackable {
public:
    struct CupData {
        int year = 0, phase = 0;
        std::string team, teamNationTLA;
    };
    struct CompetitionData {
        std::string spriteName, TLA;
        std::vector<CupData> cups;
    };
    struct AwardData {
        int year = 0;
        std::string team;
    };

    static constexpr const char* DefaultHairStyle = "Pelo01";
    static constexpr const char* DefaultHairColor = "color5";
    static constexpr const char* DefaultFacialHairStyle = " ";
    static constexpr const char* HiddenFacialHair = "Bigote02";  // nobody wears it any more, whoever had it
    static constexpr const char* DefaultFacialHairColor = "color5";
    static constexpr const char* DefaultTattoo = " ";
    static constexpr const char* DefaultSkinColor = "color1";

    UserProfileData();

    std::string PFId, HairColor, FacialHairColor, HairStyle, FacialHairStyle, Tattoo, SkinColor;
    int Number = 0;
    std::string Hat, Shirt, Pants, Shoes;  // names of the items he wears; empty: none
    std::string Name;
    int Level = 0, Club = 0, Nation = 0, Age = 0, TransferValue = 0, Goals = 0, Matches = 0;
    int SocialPercent = 0, LifestylePercent = 0;
    std::string BestLeague;
    int BestGoals = 0, BestPosition = 0, Experience = 0;
    float StatPower = 0, StatTechnique = 0, StatFreeKicks = 0, StatVision = 0;
    std::string Boots;
    engine::OrderedMap<std::string, CompetitionData> Cups;
    engine::OrderedMap<PlayerAward, std::vector<AwardData>> Awards;
    int Coins = 0, Gems = 0;
    std::vector<std::string> BoughtItems;  // each once
    std::string ShirtColorData;            // "RRGGBB,RRGGBB,kit number"
    int ProfileViews = 0, Likes = 0;
    std::string RankingLeague;

    void UpdateProfileData();
    void SetDefaultAppearance();
    void LoadPlayerPrefHair();
    void SavePlayerPrefHairTattoo();
    bool LoadBoughtItems();  // false when there is no usable record
    bool LoadAppearanceFromDisk() { return LoadBoughtItems(); }
    void SaveAppearanceToDisk();
    void SaveEquippedAppearance() { SaveAppearanceToDisk(); }
    void UpdateBoughtItems() { SaveAppearanceToDisk(); }
    void UpdateCups();
    void UpdateShirtColor();
    bool HasBought(const std::string& item) const;
    // Where the name of what he wears of this kind stands; none for his shirt number.
    std::string* WornItem(AppearanceElement element);

    static int GetAppearanceProfileId();
    static std::string GetAppearanceSavePath();
};

}  // namespace kickvane
