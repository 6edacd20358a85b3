#pragma once

#include <string>

#include "engine/core/Color.h"
#include "engine/scene/Scenes.h"

namespace engine {
class Material;
}

namespace kickvane {

class EquipoBase;
class UserProfileData;

// Dresses the footballer of the menus: his own look in street clothes, or the kit of his club. What he wears are
// templates below "Prefabs/Avatar", put under his object by kind: one hat, one shirt…
class Avatar3DMNG : public engine::Component, public engine::Single<Avatar3DMNG> {
public:
    static constexpr const char* PlayerModel = "Assets/ArtRes/Prefabs/Avatar/PlayerModelEdit";

    // A new footballer in the place of the one that stood there.
    engine::SceneObject* PlaceAvatar(engine::SceneObject& parent, bool soccer);
    static void RemoveAvatar(engine::SceneObject& parent);

    // Without data it is the player himself.
    void Initialize(engine::SceneObject& playerModel, bool soccer);
    static void ResetAvatar(engine::SceneObject& playerModel);
    void UpdateAvatarSoccer(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    void UpdateAvatarAppearance(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    void UpdateAvatarNoClothes(engine::SceneObject& playerModel, const UserProfileData* data = nullptr);
    // The home kit of any team, with a number on the back and the name that was drawn last.
    void WearKit(engine::SceneObject& playerModel, const EquipoBase& team, int number);

    // One item in the place of what he wore. " " is none; unknown ones fall back to the usual one.
    void ChangeHat(engine::SceneObject& playerModel, const std::string& name);
    void ChangeHair(engine::SceneObject& playerModel, const std::string& name);
    void ChangeFacialHair(engine::SceneObject& playerModel, const std::string& name);
    void ChangeShirt(engine::SceneObject& playerModel, const std::string& name);
    void ChangePants(engine::SceneObject& playerModel, const std::string& name);
    void ChangeShoes(engine::SceneObject& playerModel, const std::string& name);

    // Colours go by "color1" and on.
    static engine::Color SkinColour(const std::string& name);
    void ChangeSkinColor(engine::SceneObject& playerModel, const std::string& name);
    void ChangeHairColor(engine::SceneObject& playerModel, const std::string& name);
    void ChangeFacialHairColor(engine::SceneObject& playerModel, const std::string& name);

private:
    struct Kit;
    void WearKit(engine::SceneObject& playerModel, const Kit& kit);
};

}  // namespace kickvane
