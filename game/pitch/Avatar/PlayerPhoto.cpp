#include "game/pitch/Avatar/PlayerPhoto.h"

#include "engine/core/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"

namespace kickvane {

ENGINE_LASTING(PlayerPhoto);

void PlayerPhoto::OnCreated() {
    constexpr int Size = 192;
    m_picture = engine::Texture::MakeTarget(Size, Size, "the player's photo");
}

const std::shared_ptr<engine::Texture>& PlayerPhoto::Picture() {
    const UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    std::string now = engine::format("{};{};{};{};{};{};{}", look.SkinColor, look.Tattoo, look.HairStyle,
                                     look.HairColor, look.FacialHairStyle, look.FacialHairColor, look.Hat);
    if (now != m_look) {
        m_look = std::move(now);
        m_taking.Stop();
        m_taking = Run(Take());
    }
    return m_picture;
}

// In steps: the first time it reads what he wears.
engine::Task<> PlayerPhoto::Take() {
    constexpr int Head = 0;
    if (engine::SceneObject* before = Object().ChildOptional("PhotoStudio")) before->Destroy();
    engine::SceneObject& studio = *engine::Instantiate("Assets/ArtRes/Prefabs/Parts/PhotoStudio", &Object());
    co_await engine::NextFrame();
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    engine::SceneObject& player = *studio.Child("Player");
    avatars.UpdateAvatarNoClothes(player);
    co_await engine::NextFrame();
    avatars.ChangeHat(player, PlayerMNG::Required().GetUserProfileData().Hat);
    auto& body = player.RequireInChildren<engine::Renderer>(true);
    for (int part = 0; part < body.MaterialCount(); ++part)
        if (part != Head) body.Cover(part, true);
    auto& camera = studio.RequireInChildren<engine::Camera>(true);
    camera.SetTarget(m_picture);
    studio.Child("Sun")->SetActive(true);
    camera.DrawNow();
    studio.SetActive(false);
    studio.Destroy();
}

}  // namespace kickvane
