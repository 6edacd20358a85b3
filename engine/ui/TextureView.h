#pragma once

#include <memory>

#include "engine/ui/Widget.h"

namespace engine {

class Texture;

// A texture of its own: a downloaded picture, or something that a camera drew.
class TextureView : public Widget {
public:
    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }
    void SetTexture(std::shared_ptr<Texture> texture);
    // A large, opaque picture, which appears some frames later and holds up none of them. In a file: large="ADDRESS",
    // read only if the view is ever shown. With visible="-0.25 0 1.5 1" each side goes on with the other one.
    void LoadLarge(std::string address);
    bool HasPicture() const { return m_texture || !m_large.empty(); }  // also one that is on its way
    bool IsReading() const { return m_reading.IsRunning(); }

    void Draw(Brush& brush) override;
    void DescribeFields(FieldList& fields) override;
    void OnStart() override;

private:
    Task<> ReadLarge();

    std::string m_large;
    TaskHandle m_reading;
    std::shared_ptr<Texture> m_texture;
    Rect m_part{0, 0, 1, 1};
};

}  // namespace engine
