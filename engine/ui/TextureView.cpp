#include "engine/ui/TextureView.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Brush.h"

namespace engine {
namespace {

// In bands, each small enough for one frame.
std::vector<Picture> InParts(const std::optional<std::string>& file) {
    constexpr int BytesInAFrame = 1 << 20;
    std::vector<Picture> parts;
    const std::optional<Channels> pixels = file ? Channels::Decode(*file) : std::nullopt;
    if (!pixels) return parts;
    const int rows = std::max(1, BytesInAFrame / (pixels->width * 4));
    for (int y = 0; y < pixels->height; y += rows) {
        Picture& part = parts.emplace_back(pixels->width, std::min(rows, pixels->height - y));
        for (int row = 0; row < part.height; ++row) pixels->CopyRow(y + row, part.At(0, row));
    }
    return parts;
}

}  // namespace

ENGINE_WIDGET(TextureView, "texture");

void TextureView::SetTexture(std::shared_ptr<Texture> texture) {
    m_reading.Stop();
    m_large.clear();
    if (texture == m_texture) return;
    m_texture = std::move(texture);
    MarkChanged();
}

void TextureView::LoadLarge(std::string address) {
    SetTexture(nullptr);
    m_large = std::move(address);
    m_reading = Run(ReadLarge());
}

void TextureView::OnStart() {
    if (!m_large.empty() && !m_texture && !m_reading.IsRunning()) LoadLarge(m_large);
}

Task<> TextureView::ReadLarge() {
    const std::vector<Picture> parts =
        co_await OnWorker([read = Content::Reader(m_large, Channels::FileEndings())] { return InParts(read()); });
    if (parts.empty()) co_return LogError("the picture {} is missing or can't be read", m_large);
    int height = 0;
    for (const Picture& part : parts) height += part.height;
    const std::shared_ptr<Texture> texture = Texture::MakeTarget(parts.front().width, height, m_large);
    if (m_part.width > 1) texture->SetWrap(Texture::Wrap::Repeat);
    int y = 0;
    for (const Picture& part : parts) {
        texture->Update(0, std::exchange(y, y + part.height), part);
        co_await NextFrame();
    }
    m_texture = texture;
    MarkChanged();
}

void TextureView::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    std::string address;
    fields("texture", address);
    if (!address.empty()) SetTexture(Texture::Load(address));
    fields("large", m_large);
    Vector4 part{m_part.x, m_part.y, m_part.width, m_part.height};
    fields("visible", part);
    m_part = {part.x, part.y, part.z, part.w};
}

void TextureView::Draw(Brush& brush) {
    if (!m_texture) return;
    const Region region{m_texture, {m_part.x, 1 - m_part.y - m_part.height}, {m_part.x + m_part.width, 1 - m_part.y}};
    brush.Quad(region, LocalRect(), ShownPaint());
}

}  // namespace engine
