/*
 * Keeps a picture of the player's head and retakes it when his looks change. Picture compares a
 * key of the profile's looks with the one last photographed; on a difference Take builds a
 * temporary studio, draws into the same texture and removes the studio.
 */
#include "game/Avatar/PlayerPhoto.h"

#include "engine/core/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Template.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/UserProfileData.h"

namespace kickvane {

ENGINE_COMPONENT(PlayerPhoto);

void PlayerPhoto::OnCreated() {
    constexpr int Size = 192;
    m_picture = engine::Texture::MakeTarget(Size, Size, "the player's photo");
}

const std::shared_ptr<engine::Texture>& PlayerPhoto::Picture() {
    const UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    // Whatever shows on the head has to be part of this key, or a change to it leaves the old
    // photo. The semicolons keep neighbours apart: 1 and 12 would otherwise read like 11 and 2.
    std::string now = engine::format("{};{};{};{};{};{};{}", look.SkinColor, look.Tattoo, look.HairStyle,
                                     look.HairColor, look.FacialHairStyle, look.FacialHairColor, look.Hat);
    if (now != m_look) {
        m_look = std::move(now);
        Take();
    }
    return m_picture;
}

void PlayerPhoto::Take() {
    constexpr int Head = 0;
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    engine::SceneObject* studio = engine::Instantiate("Assets/ArtRes/Prefabs/Parts/PhotoStudio", &Object());
    engine::SceneObject* player = avatars.PlaceAvatar(*studio->Child("Turntable"), false);
    avatars.ChangeShirt(*player, " ");
    auto* body = player->GetInChildren<engine::Renderer>(true);
    // Covers the body's material parts except the head, which is part 0.
    for (int part = 0; part < body->MaterialCount(); ++part)
        if (part != Head) body->Cover(part, true);
    auto* camera = studio->GetInChildren<engine::Camera>(true);
    camera->SetTarget(m_picture);
    // The camera belongs to the studio, so the drawing has to happen before the studio is
    // destroyed.
    camera->DrawNow();
    studio->SetActive(false);
    studio->Destroy();
}

}  // namespace kickvane
