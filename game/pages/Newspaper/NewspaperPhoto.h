#pragma once

#include <memory>

#include "engine/graphics/Texture.h"
#include "engine/scene/Component.h"
#include "engine/ui/TextureView.h"

namespace kickvane {

struct MessageNewspaper;
enum class NewspaperPose;

// The photographer of the newspaper, with his camera, a footballer and a stadium around him. He takes his picture and
// is gone.
class NewspaperPhoto : public engine::Component {
public:
    // For "Photo" in a layout of the page, and for "Background" when the layout has none drawn.
    void Take(engine::SceneObject& layout, const MessageNewspaper& story);

private:
    struct Shot;
    static Shot ShotFor(NewspaperPose pose);
    void DressStadium(int ground) const;
    void Pose(const Shot& shot, bool isForNation, bool isOfMatch);
    void ShowCup(const std::string& name) const;
    engine::Task<> Release(engine::Ref<engine::TextureView> photo, engine::Ref<engine::TextureView> background,
                           int ground);
    std::shared_ptr<engine::Texture> Expose(float pixelsPerUnit, const engine::TextureView& place);
};

}  // namespace kickvane
