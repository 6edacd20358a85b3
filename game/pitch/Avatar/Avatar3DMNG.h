#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class EquipoBase;
class UserProfileData;
enum class AppearanceElement;

// Dresses the footballer of the menus: his own look in street clothes, or the kit of his club. What he wears are
// templates below "Prefabs/Avatar", put under his object by kind: one hat, one shirt… Hair and beard that a hat covers
// stay there, hidden, and are back as soon as it comes off.
class Avatar3DMNG : public engine::Component, public engine::Single<Avatar3DMNG> {
public:
    static constexpr const char* PlayerModel = "Assets/ArtRes/Prefabs/Avatar/PlayerModelEdit";

    // A new footballer in the place of the one that stood there.
    engine::SceneObject* PlaceAvatar(engine::SceneObject& parent, bool soccer);
    // The same in street clothes, with some items to be shown over his own.
    engine::SceneObject* PlaceAvatarAppearancePreview(engine::SceneObject& parent,
                                                      const std::vector<std::string>& items);
    // In the kit of the coming match, which he follows when it changes. A negative phase starts his clip anywhere; it
    // is written back, so that the next footballer moves half a round apart.
    engine::SceneObject* PlaceSoccerAvatarPrematch(engine::SceneObject& parent, const std::string& plan, int opponentID,
                                                   bool isOpponent, float& phase);
    static void RemoveAvatar(engine::SceneObject& parent);
    static bool HasModel(const std::string& item);

    // Without data it is the player himself.
    void Initialize(engine::SceneObject& playerModel, bool soccer);
    static void ResetAvatar(engine::SceneObject& playerModel);
    void UpdateAvatarSoccer(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    void UpdateAvatarAppearance(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    void UpdateAvatarNoClothes(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    // The home kit of any team, with a number on the back and the name that was drawn last.
    void WearKit(engine::SceneObject& playerModel, const EquipoBase& team, int number);
    // In the colours of the last match, which may have been the team's second ones.
    void WearPlayedKit(engine::SceneObject& playerModel, const EquipoBase& team, int number);

    // One item in the place of what he wore. " " is none; unknown ones fall back to the usual one.
    void ChangeHat(engine::SceneObject& playerModel, const std::string& name);
    void ChangeHair(engine::SceneObject& playerModel, const std::string& name);
    void ChangeFacialHair(engine::SceneObject& playerModel, const std::string& name);
    void ChangeShirt(engine::SceneObject& playerModel, const std::string& name);
    void ChangePants(engine::SceneObject& playerModel, const std::string& name);
    void ChangeShoes(engine::SceneObject& playerModel, const std::string& name);
    void ChangeTattoo(engine::SceneObject& playerModel, const std::string& name);
    // The same by element; shirt numbers are none of these.
    void Change(engine::SceneObject& playerModel, AppearanceElement element, const std::string& name);
    // Also in the player's record, and saved.
    void ChangeUser(engine::SceneObject* playerModel, AppearanceElement element, const std::string& name);

    // Colours go by "color1" and on.
    static int SkinColourCount();
    static int ColourNumber(const std::string& name);  // 1 for what is none
    static std::string ColourName(int number) { return "color" + std::to_string(number); }
    static engine::Color SkinColour(const std::string& name);
    static engine::Color HairColour(const std::string& name);
    void ChangeSkinColor(engine::SceneObject& playerModel, const std::string& name);
    void ChangeHairColor(engine::SceneObject& playerModel, const std::string& name);
    void ChangeFacialHairColor(engine::SceneObject& playerModel, const std::string& name);
    // Also in the player's record, and saved.
    void ChageUserHairColor(engine::SceneObject& playerModel, const std::string& name);
    void ChageUserFacialHairColor(engine::SceneObject& playerModel, const std::string& name);

    // Another side's footballer: hair and beard follow from the team.
    void SetRandomHair(engine::SceneObject& playerModel, int teamID);
    void SetRandomFacialHair(engine::SceneObject& playerModel, int teamID);
    void SetWhiteSkinColor(engine::SceneObject& playerModel) { ChangeSkinColor(playerModel, ColourName(1)); }
    // The player's own hair, beard, skin and tattoo on a footballer of the match.
    static void WearOwnLook(const engine::SceneObject& matchFootballer, const UserProfileData& look);
    // For the matches of the masked ball.
    static void WearMaskedSkin(const engine::SceneObject& matchFootballer, bool isSkeleton);
    static const char* MaskedSkin(bool isSkeleton) { return isSkeleton ? "Tattoo_05" : "Tattoo_06"; }
    // The body's picture in menus or in matches.
    static std::shared_ptr<engine::Texture> GetTattooTexture(const std::string& tattoo, bool match);
    static bool IsATatooHalloween(const std::string& name);
    // The skins of the masked ball bring their own colours.
    static bool NeedWhiteColor(const engine::Texture* texture);
    // Covers the beard.
    static bool IsSpecialHat(const std::string& hatName);

private:
    struct Kit;
    void WearKit(engine::SceneObject& playerModel, const Kit& kit);
};

}  // namespace kickvane
