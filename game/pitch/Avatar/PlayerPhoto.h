#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Texture.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// A photo of the player's head for small pictures of him: with his hair, his beard and his hat.
class PlayerPhoto : public engine::Component, public engine::Single<PlayerPhoto> {
public:
    // Taken anew when he has changed his looks. Always the same texture, which may be kept.
    const std::shared_ptr<engine::Texture>& Picture();

    void OnCreated() override;

private:
    engine::Task<> Take();

    std::shared_ptr<engine::Texture> m_picture;
    std::string m_look;  // as it is in the picture, or will be in a moment
    engine::TaskHandle m_taking;
};

}  // namespace kickvane
