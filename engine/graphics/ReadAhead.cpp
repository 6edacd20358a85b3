#include <string>
#include <vector>

#include "engine/graphics/Recent.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

// Reads, bit by bit from when it is first shown, what the next page would otherwise have to read in one frame.
//   <ReadAhead pictures="ADDRESS; ADDRESS" models="ADDRESS"/>
class ReadAhead : public Component {
public:
    void DescribeFields(FieldList& fields) override {
        fields("pictures", m_pictures);
        fields("models", m_models);
    }
    void OnStart() override { Run(Read()); }

private:
    Task<> Read() {
        for (const std::string& picture : m_pictures) co_await PreloadTexture(picture);
        for (const std::string& model : m_models) {
            co_await NextFrame();
            co_await PreloadModel(model);
        }
    }

    std::vector<std::string> m_pictures, m_models;
};

ENGINE_COMPONENT(ReadAhead);

}  // namespace
}  // namespace engine
