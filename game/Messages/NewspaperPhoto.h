#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
class TextureView;
}

namespace kickvane {

struct MessageNewspaper;

// The photographer of the newspaper, with his camera, a footballer and a stadium around him. He takes one picture and is
// gone.
class NewspaperPhoto : public engine::Component {
public:
    void Take(engine::TextureView& page, const MessageNewspaper& story);

private:
    struct Shot;
    static Shot ShotFor(const MessageNewspaper& story);
    void Pose(const Shot& shot);
    engine::Task<> Release(engine::Ref<engine::TextureView> page);
};

}  // namespace kickvane
