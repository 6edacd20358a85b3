#include <string>
#include <vector>

#include "engine/graphics/Recent.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Sprites.h"

namespace engine {
namespace {

// Reads, bit by bit from when it is first shown, what the next page would otherwise have to read in one frame.
//   <ReadAhead pictures="ADDRESS; ADDRESS" sprites="NAME; NAME" models="ADDRESS"/>
class ReadAhead : public Component {
public:
    void DescribeFields(FieldList& fields) override {
        fields("pictures", m_pictures);
        fields("sprites", m_sprites);
        fields("models", m_models);
    }
    void OnStart() override { Run(Read()); }

private:
    Task<> Read() {
        for (const std::string& picture : m_pictures) co_await PreloadTexture(picture);
        for (const std::string& sprite : m_sprites) {
            co_await NextFrame();
            Sprites::Find(sprite);
        }
        for (const std::string& model : m_models) {
            co_await NextFrame();
            co_await PreloadModel(model);
        }
    }

    std::vector<std::string> m_pictures, m_models;
    std::vector<PictureName> m_sprites;
};

ENGINE_COMPONENT(ReadAhead);

}  // namespace
}  // namespace engine
