#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/graphics/Channels.h"
#include "engine/graphics/Demand.h"
#include "engine/graphics/Picture.h"
#include "engine/tasks/Task.h"

namespace engine {

// A picture for drawing. Texture coordinates have their origin in the upper left corner, also in targets.
// Works without a graphics chip too: the pixels wait until something is drawn.
// One that can be read again rests, without its pixels, in scenes that don't draw it (see Recent).
class Texture {
public:
    enum class Filter { Nearest, Linear, Smooth };  // Smooth: also when drawn much smaller or aslant
    enum class Wrap { Clamp, Repeat };

    // By address in Content. The same address gives the same texture as long as somebody holds it. None, after an error
    // line, when it is missing or broken.
    static std::shared_ptr<Texture> Load(std::string_view address);
    static bool Has(std::string_view address);
    static std::shared_ptr<Texture> Make(Picture picture, std::string name = "a picture");
    // From a picture file's bytes, which are read when its size or pixels are first needed.
    static std::shared_ptr<Texture> FromFile(std::string bytes, std::string name);
    // Something that cameras and canvases draw into. It starts clear.
    static std::shared_ptr<Texture> MakeTarget(int width, int height, std::string name = "a target");
    static const std::shared_ptr<Texture>& White();
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    const std::string& Name() const { return m_name; }
    int Width();
    int Height();

    void SetFilter(Filter filter);
    void SetWrap(Wrap wrap);
    // New pixels for a part of it, with its upper left corner there. Targets and atlases only.
    void Update(int x, int y, const Picture& part, int level = 0);
    void Resize(int width, int height);  // targets only; the content is lost
    // One that can be read again gives up its pixels until it is drawn next.
    void Rest();
    // What a target shows now. Waits for the graphics chip.
    Picture Read();

    // True for targets and atlases: their colours are multiplied by alpha already.
    bool IsPremultiplied() const { return m_premultiplied; }
    // For the drawing code: OpenGL's names, made when first asked for.
    unsigned Handle();
    unsigned FrameBuffer();

private:
    friend class Atlas;
    friend Task<> PreloadTexture(std::string address, int scenesAhead);
    friend Task<> WakeTextures();
    friend void RestTextures();
    Texture() = default;
    static std::shared_ptr<Texture> Shared(const std::string& path);
    static std::shared_ptr<Texture> MakeAtlasPage(int width, int height, int levels);
    using Reader = std::function<std::optional<Channels>()>;
    static std::shared_ptr<Texture> MakePremultiplied(Channels pixels, Reader again);
    void Take(Channels pixels);
    bool IsAwake() const { return m_handle || !m_pixels.bytes.empty(); }
    bool Decode();
    void Create();
    void ApplyFilter();
    void Free();

    std::string m_name;
    Reader m_read;            // none: its pixels are only here
    std::size_t m_bytes = 0;  // that it takes while it is awake
    int m_width = 0, m_height = 0;
    int m_levels = 0;  // smaller copies that an atlas makes itself
    bool m_target = false, m_premultiplied = false, m_changed = false;
    Filter m_filter = Filter::Smooth;
    Wrap m_wrap = Wrap::Clamp;
    Channels m_pixels;  // empty once the chip has them
    Demand m_drawn;
    int m_awakeUntil = 0;  // by Demand::Visits, drawn or not
    unsigned m_handle = 0, m_frameBuffer = 0, m_depthBuffer = 0;
};

// For Recent: the textures that the current scene is likely to draw come back, and the others go to rest.
Task<> WakeTextures();
void RestTextures();

}  // namespace engine
