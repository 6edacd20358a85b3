#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <utility>

#include "engine/core/Log.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Gl.h"
#include "engine/graphics/Recent.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

std::map<std::string, std::weak_ptr<Texture>, std::less<>>& Loaded() {
    static std::map<std::string, std::weak_ptr<Texture>, std::less<>> textures;
    return textures;
}

std::string PathOfPicture(std::string_view address) {
    return Content::Resolve(address, {".png", ".webp", ".svg", ".jpg"}).value_or(std::string(address));
}

std::shared_ptr<Texture> Share(Picture picture, const std::string& path) {
    const std::size_t bytes = picture.pixels.size() * 4 / 3;  // with the smaller copies
    auto texture = Texture::Make(std::move(picture), path);
    Loaded()[path] = texture;
    Recent::Keep(texture, bytes);
    return texture;
}

}  // namespace

std::shared_ptr<Texture> Texture::Load(std::string_view address) {
    const std::string path = PathOfPicture(address);
    if (auto texture = Loaded()[path].lock()) return texture;
    std::optional<Picture> picture = Picture::Load(path);
    return picture ? Share(std::move(*picture), path) : nullptr;
}

// What is missing or broken is left for Load to tell.
Task<> PreloadTexture(std::string address) {
    const std::string path = PathOfPicture(address);
    std::optional<std::string> bytes = Loaded()[path].expired() ? Content::Read(path) : std::nullopt;
    if (!bytes) co_return;
    auto picture = co_await OnWorker([bytes = std::move(*bytes)] { return Picture::Decode(bytes); });
    if (picture && Loaded()[path].expired()) Share(std::move(*picture), path)->Handle();
}

std::shared_ptr<Texture> Texture::Make(Picture picture, std::string name) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = std::move(name);
    texture->m_width = picture.width;
    texture->m_height = picture.height;
    texture->m_picture = std::move(picture);
    return texture;
}

std::shared_ptr<Texture> Texture::FromFile(std::string bytes, std::string name) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = std::move(name);
    texture->m_file = std::move(bytes);
    return texture;
}

void Texture::Decode() {
    if (m_file.empty()) return;
    if (auto picture = Picture::Decode(std::exchange(m_file, {}))) {
        m_picture = std::move(*picture);
    } else {
        LogError("the picture {} can't be read", m_name);
        m_picture = Picture(1, 1);
    }
    m_width = m_picture.width;
    m_height = m_picture.height;
}

int Texture::Width() {
    Decode();
    return m_width;
}

int Texture::Height() {
    Decode();
    return m_height;
}

std::shared_ptr<Texture> Texture::MakeTarget(int width, int height, std::string name) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = std::move(name);
    texture->m_width = width;
    texture->m_height = height;
    texture->m_target = texture->m_premultiplied = true;
    texture->m_filter = Filter::Linear;
    return texture;
}

std::shared_ptr<Texture> Texture::MakeAtlasPage(int size, int levels) {
    auto texture = MakeTarget(size, size, "an atlas");
    texture->m_target = false;
    texture->m_levels = levels;
    return texture;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const std::shared_ptr<Texture> white = [] {
        Picture picture(1, 1);
        std::ranges::fill(picture.pixels, std::uint8_t(255));
        return Make(std::move(picture), "white");
    }();
    return white;
}

Texture::~Texture() {
    gl::DeleteFrameBuffer(m_frameBuffer);
    gl::DeleteRenderBuffer(m_depthBuffer);
    gl::DeleteTexture(m_handle);
}

void Texture::SetFilter(Filter filter) {
    m_filter = filter;
    if (m_handle) ApplyFilter();
}

void Texture::SetWrap(Wrap wrap) {
    m_wrap = wrap;
    if (m_handle) ApplyFilter();
}

void Texture::ApplyFilter() {
    gl::EditTexture(m_handle);
    const bool smooth = m_levels > 0 || (m_filter == Filter::Smooth && !m_target);
    const int plain = m_filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
    const int wrap = m_wrap == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smooth ? GL_LINEAR_MIPMAP_LINEAR : plain);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, plain);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    if (m_levels > 0) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, m_levels);
    m_changed = m_changed || (smooth && m_levels == 0);
}

void Texture::Create() {
    Decode();
    glGenTextures(1, &m_handle);
    gl::EditTexture(m_handle);
    const void* pixels = m_picture.pixels.empty() ? nullptr : m_picture.pixels.data();
    for (int level = 0; level <= m_levels; ++level)
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, m_width >> level, m_height >> level, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     level == 0 ? pixels : nullptr);
    g_chipCounts.textureBytes += std::ssize(m_picture.pixels);
    m_picture = {};
    ApplyFilter();
}

unsigned Texture::Handle() {
    if (!gl::IsReady()) return 0;
    if (!m_handle) Create();
    if (m_changed) {
        gl::EditTexture(m_handle);
        glGenerateMipmap(GL_TEXTURE_2D);
        m_changed = false;
    }
    return m_handle;
}

unsigned Texture::FrameBuffer() {
    if (m_frameBuffer || !m_target || !gl::IsReady()) return m_frameBuffer;
    const unsigned texture = Handle();
    glGenFramebuffers(1, &m_frameBuffer);
    gl::BindFrameBuffer(m_frameBuffer, m_width, m_height);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glGenRenderbuffers(1, &m_depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, m_depthBuffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, m_width, m_height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depthBuffer);
    gl::ClearScissor();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    return m_frameBuffer;
}

void Texture::UpdateLevel(int level, int x, int y, const Picture& part) {
    if (!Handle()) return;
    gl::EditTexture(m_handle);
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
    g_chipCounts.textureBytes += std::ssize(part.pixels);
}

void Texture::Update(int x, int y, const Picture& part) {
    Decode();
    if (m_handle) {
        UpdateLevel(0, x, y, part);
        m_changed = m_filter == Filter::Smooth && !m_target;
        return;
    }
    if (m_picture.pixels.empty()) m_picture = Picture(m_width, m_height);
    for (int row = 0; row < part.height; ++row)
        std::memcpy(m_picture.At(x, y + row), part.At(0, row), std::size_t(part.width) * 4);
}

void Texture::Resize(int width, int height) {
    if (width == m_width && height == m_height) return;
    gl::DeleteFrameBuffer(m_frameBuffer);
    gl::DeleteRenderBuffer(m_depthBuffer);
    gl::DeleteTexture(m_handle);
    m_frameBuffer = m_depthBuffer = m_handle = 0;
    m_width = width;
    m_height = height;
    m_picture = {};
}

Picture Texture::Read() {
    Decode();
    if (!m_handle) return m_picture;
    Picture picture(m_width, m_height);
    gl::EditTexture(m_handle);
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}

}  // namespace engine
