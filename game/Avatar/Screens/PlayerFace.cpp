#include "game/Avatar/Screens/PlayerFace.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"
#include "engine/ui/Sprite.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/UserProfileData.h"

namespace kickvane {

ENGINE_COMPONENT(PlayerFace);

// There is a face for each of five skins; of the light ones only the palest has dark hair.
std::string PlayerFace::Sprite(const UserProfileData& look) {
    struct Skin {
        const char *tone, *withDarkHair;
    };
    constexpr std::array Skins{Skin{"1f3fd", "1f3fb"}, Skin{"1f3fb", "1f3fb"}, Skin{"1f3fd", "1f3fc"},
                               Skin{"1f3fc", "1f3fc"}, Skin{"1f3fe", "1f3fe"}, Skin{"1f3ff", "1f3ff"}};
    constexpr const char *Blond = "1f471-{}-200d-2642-fe0f", *Red = "1f468-{}-200d-1f9b0", *Dark = "1f468-{}",
                         *White = "1f468-{}-200d-1f9b3";
    constexpr std::array Hairs{Blond, Blond, Red, Dark, Dark, Dark, White, White};
    const auto pick = [](const auto& of, const std::string& colour) {
        return of[std::min(static_cast<std::size_t>(Avatar3DMNG::ColourNumber(colour)), of.size()) - 1];
    };
    const Skin skin = pick(Skins, look.SkinColor);
    const char* hair = pick(Hairs, look.HairColor);
    return engine::ReplaceAll(hair, "{}", hair == Dark ? skin.withDarkHair : skin.tone);
}

void PlayerFace::OnFrame() {
    PlayerMNG* player = PlayerMNG::Instance();
    if (!player) return;
    const UserProfileData& look = player->GetUserProfileData();
    if (look.SkinColor == m_skin && look.HairColor == m_hair) return;
    m_skin = look.SkinColor;
    m_hair = look.HairColor;
    Require<engine::Sprite>().SetSprite(Sprite(look));
}

}  // namespace kickvane
