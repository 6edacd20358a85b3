#include "engine/graphics/Texture.h"

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Gl.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Screen.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

// Of all pictures that are awake: several times what the game shows at once. A few bytes can unpack to any number.
constexpr std::size_t MostBytes = 160 << 20;
std::size_t g_bytes = 0;

std::map<std::string, std::weak_ptr<Texture>, std::less<>>& Loaded() {
    static std::map<std::string, std::weak_ptr<Texture>, std::less<>> textures;
    return textures;
}

std::string PathOfPicture(std::string_view address) {
    return Content::Resolve(address, Channels::FileEndings()).value_or(std::string(address));
}

std::vector<std::weak_ptr<Texture>>& ThatCanRest() {
    static std::vector<std::weak_ptr<Texture>> textures;
    return textures;
}

void ListToRest(const std::shared_ptr<Texture>& texture) {
    std::erase_if(ThatCanRest(), [](const std::weak_ptr<Texture>& other) { return other.expired(); });
    ThatCanRest().push_back(texture);
}

}  // namespace

std::shared_ptr<Texture> Texture::Shared(const std::string& path) {
    std::shared_ptr<Texture> texture = Loaded()[path].lock();
    if (!texture) {
        texture.reset(new Texture);
        texture->m_name = path;
        texture->m_read = [path] { return Channels::Load(path); };
        Loaded()[path] = texture;
        ListToRest(texture);
    }
    texture->m_awakeUntil = std::max(texture->m_awakeUntil, Demand::Visits());
    return texture;
}

std::shared_ptr<Texture> Texture::Load(std::string_view address) {
    std::shared_ptr<Texture> texture = Shared(PathOfPicture(address));
    if (!texture->Decode()) return nullptr;
    Recent::Keep(texture);
    return texture;
}

bool Texture::Has(std::string_view address) { return Content::Has(PathOfPicture(address)); }

// What is missing or broken is left for Load to tell.
Task<> PreloadTexture(std::string address, int scenesAhead) {
    const std::shared_ptr<Texture> texture = Texture::Shared(PathOfPicture(address));
    texture->m_awakeUntil = std::max(texture->m_awakeUntil, Demand::Visits() + scenesAhead);
    if (!texture->IsAwake()) {
        auto pixels = co_await OnWorker([read = Content::Reader(texture->m_name)] {
            const std::optional<std::string> bytes = read();
            return bytes ? Channels::Decode(*bytes) : std::nullopt;
        });
        if (!pixels) co_return;
        if (!texture->IsAwake()) texture->Take(std::move(*pixels));
    }
    texture->Create();
    Recent::Keep(texture);
}

Task<> WakeTextures() {
    constexpr int PixelsInAFrame = 1 << 19;
    int pixels = PixelsInAFrame;  // none in this frame, which has the tap that led here
    for (const std::vector all = ThatCanRest(); const std::weak_ptr<Texture>& listed : all) {
        const std::shared_ptr<Texture> texture = listed.lock();
        if (!texture || texture->m_handle || !texture->m_drawn.IsHere()) continue;
        if (pixels >= PixelsInAFrame) {
            pixels = 0;
            co_await NextFrame();
        }
        texture->Create();
        pixels += texture->m_width * texture->m_height;
    }
}

void RestTextures() {
    for (const std::weak_ptr<Texture>& listed : ThatCanRest())
        if (const auto texture = listed.lock())
            if (!texture->m_drawn.IsHere() && texture->m_awakeUntil < Demand::Visits()) texture->Rest();
}

std::shared_ptr<Texture> Texture::Make(Picture picture, std::string name) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = std::move(name);
    texture->Take(Channels::Fewest(std::move(picture)));
    return texture;
}

std::shared_ptr<Texture> Texture::MakePremultiplied(Channels pixels, Reader again) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = "a large picture";
    texture->m_premultiplied = true;
    texture->Take(std::move(pixels));
    texture->m_awakeUntil = Demand::Visits();
    texture->m_read = std::move(again);
    if (texture->m_read) ListToRest(texture);
    texture->Create();
    return texture;
}

std::shared_ptr<Texture> Texture::FromFile(std::string bytes, std::string name) {
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_name = name;
    texture->m_read = [bytes = std::move(bytes), name = std::move(name)] {
        std::optional<Channels> pixels = Picture::IsDrawing(bytes) ? std::nullopt : Channels::Decode(bytes);
        if (!pixels) LogError("the picture {} can't be read", name);
        return pixels;
    };
    ListToRest(texture);
    return texture;
}

void Texture::Take(Channels pixels) {
    if (g_bytes > MostBytes) {
        LogError("there is no room for the picture {}", m_name);
        pixels = Channels::All(Picture(1, 1));
    }
    g_bytes += pixels.bytes.size() - std::exchange(m_bytes, pixels.bytes.size());
    m_width = pixels.width;
    m_height = pixels.height;
    m_pixels = std::move(pixels);
}

// False, after an error line, when its file is missing or broken.
bool Texture::Decode() {
    if (!m_read || IsAwake()) return true;
    std::optional<Channels> pixels = g_bytes > MostBytes ? std::nullopt : m_read();
    const bool isRead = pixels.has_value();
    if (isRead && m_premultiplied) pixels->Premultiply();
    Take(isRead ? std::move(*pixels) : Channels::All(Picture(1, 1)));
    m_awakeUntil = std::max(m_awakeUntil, Demand::Visits());
    return isRead;
}

int Texture::Width() {
    if (m_width == 0) Decode();
    return m_width;
}

int Texture::Height() {
    if (m_height == 0) Decode();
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

std::shared_ptr<Texture> Texture::MakeAtlasPage(int width, int height, int levels) {
    auto texture = MakeTarget(width, height, "an atlas");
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

Texture::~Texture() { Free(); }

void Texture::Free() {
    gl::DeleteFrameBuffer(std::exchange(m_frameBuffer, 0));
    gl::DeleteRenderBuffer(std::exchange(m_depthBuffer, 0));
    gl::DeleteTexture(std::exchange(m_handle, 0));
    m_pixels = {};
    g_bytes -= std::exchange(m_bytes, 0);
}

void Texture::Rest() {
    if (m_read) Free();
}

void Texture::SetFilter(Filter filter) {
    if (std::exchange(m_filter, filter) != filter && m_handle) ApplyFilter();
}

void Texture::SetWrap(Wrap wrap) {
    if (std::exchange(m_wrap, wrap) != wrap && m_handle) ApplyFilter();
}

void Texture::ApplyFilter() {
    gl::EditTexture(m_handle);
    const bool smooth = m_levels > 0 || m_filter == Filter::Smooth;
    const int plain = m_filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
    const int wrap = m_wrap == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    // Surfaces of worlds repeat their pictures. The processor reads one size of those and doesn't blend two.
    const int sizes = Screen::IsSlow() && m_wrap == Wrap::Repeat ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smooth ? sizes : plain);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, plain);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    if (m_levels > 0) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, m_levels);
    m_changed = m_changed || (smooth && m_levels == 0);
}

void Texture::Create() {
    if (m_handle || !gl::IsReady()) return;
    Decode();
    const Channels pixels = std::exchange(m_pixels, {});
    const auto [kept, given] = pixels.count == 1   ? std::pair(GL_R8, GL_RED)
                               : pixels.count == 2 ? std::pair(GL_RG8, GL_RG)
                                                   : std::pair(GL_RGBA8, GL_RGBA);
    glGenTextures(1, &m_handle);
    ApplyFilter();
    for (int level = 0; level <= m_levels; ++level)
        glTexImage2D(GL_TEXTURE_2D, level, kept, m_width >> level, m_height >> level, 0, unsigned(given),
                     GL_UNSIGNED_BYTE, level == 0 && !pixels.bytes.empty() ? pixels.bytes.data() : nullptr);
    g_chipCounts.textureBytes += std::ssize(pixels.bytes);
    if (std::exchange(m_changed, false)) glGenerateMipmap(GL_TEXTURE_2D);
    constexpr std::array Sources{GL_RED, GL_GREEN, GL_BLUE, GL_ALPHA, GL_ZERO, GL_ONE};
    for (unsigned channel = 0; channel < 4; ++channel)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R + channel, Sources[std::size_t(pixels.from[channel])]);
}

unsigned Texture::Handle() {
    if (!gl::IsReady()) return 0;
    if (!Recent::IsBetweenScenes()) m_drawn.Note();  // the old scene may still be drawn below the loading screen
    Create();
    if (m_changed) {
        gl::EditTexture(m_handle);
        glGenerateMipmap(GL_TEXTURE_2D);
        m_changed = false;
    }
    return m_handle;
}

unsigned Texture::FrameBuffer() {
    if (!m_target || !gl::IsReady()) return 0;
    const unsigned texture = Handle();
    m_changed = m_filter == Filter::Smooth;  // somebody is about to draw into it
    if (m_frameBuffer) return m_frameBuffer;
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

void Texture::Update(int x, int y, const Picture& part, int level) {
    if (!Handle()) return;
    gl::EditTexture(m_handle);
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
    g_chipCounts.textureBytes += std::ssize(part.pixels);
    Screen::Renew();  // perhaps a page shows it
}

void Texture::Resize(int width, int height) {
    if (width == m_width && height == m_height) return;
    Free();
    m_width = width;
    m_height = height;
}

Picture Texture::Read() {
    Picture picture(m_width, m_height);
    if (!m_handle) return picture;
    gl::EditTexture(m_handle);
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}

}  // namespace engine
