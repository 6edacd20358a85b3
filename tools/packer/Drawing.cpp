/*
 * Composes a sprite from layers of vector and bitmap files. For each layer the source name is
 * resolved to a file, drawn or resized to the layer's size, recoloured or greyed if asked, and
 * then placed on a shared Cairo surface. The pixel work is done on pictures with straight alpha,
 * while Cairo wants colours multiplied by alpha, so the pixels are converted on the way in and
 * again on the way out.
 */
#include "tools/packer/Drawing.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <numbers>
#include <stdexcept>

namespace packer {
namespace {

using engine::Picture;
using CairoSurface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Cairo = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// Cairo's pixels are blue, green, red, alpha, and already multiplied by alpha.
Picture FromCairo(cairo_surface_t* surface) {
    // Cairo may still hold back drawing; the pixels can be read only after this.
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const unsigned char* pixels = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            // Rows are found by the stride, which may be longer than four bytes for each pixel.
            const unsigned char* from = pixels + std::ptrdiff_t(y) * stride + std::ptrdiff_t(x) * 4;
            std::uint8_t* to = picture.At(x, y);
            const int alpha = from[3];
            // Divides alpha out again, rounded: 64 at alpha 128 gives (16320 + 64) / 128 = 128. A
            // pixel with alpha 0 is skipped, as it has no colour to recover and would divide by
            // zero.
            for (int i = 0; i < 3 && alpha > 0; ++i)
                to[i] = std::uint8_t(std::min(255, (from[2 - i] * 255 + alpha / 2) / alpha));
            to[3] = std::uint8_t(alpha);
        }
    return picture;
}

CairoSurface ToCairo(const Picture& picture) {
    CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height),
                         cairo_surface_destroy);
    unsigned char* pixels = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const std::uint8_t* from = picture.At(x, y);
            unsigned char* to = pixels + std::ptrdiff_t(y) * stride + std::ptrdiff_t(x) * 4;
            // The reverse of FromCairo, also rounded: 128 at alpha 128 gives 16511 / 255 = 64.
            for (int i = 0; i < 3; ++i) to[2 - i] = static_cast<unsigned char>((from[i] * from[3] + 127) / 255);
            to[3] = from[3];
        }
    // Tells Cairo that the pixels were changed behind its back.
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

// Brightness from 0 to 1, with green weighing most. It expects colours that aren't multiplied by
// alpha.
float Light(const std::uint8_t* pixel) {
    return (0.3F * float(pixel[0]) + 0.59F * float(pixel[1]) + 0.11F * float(pixel[2])) / 255;
}

// Keeps light and dark, so that a coloured icon stays as round as it was. Its lighter parts count as white.
void Paint(Picture& picture, const engine::Color& color) {
    std::vector<float> lights;
    // Faint pixels, such as soft edges, have no say in what counts as white.
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4)
        if (picture.pixels[i + 3] > 127) lights.push_back(Light(&picture.pixels[i]));
    if (lights.empty()) return;
    // Nine tenths of the way up, so a few bright spots don't set the measure. Only this one
    // element has to be in its sorted place, and its index is below the size for any list that
    // isn't empty.
    const auto peak = lights.begin() + std::ptrdiff_t(lights.size() * 9 / 10);
    std::nth_element(lights.begin(), peak, lights.end());
    // The lower limit keeps a very dark icon from being blown up to full brightness.
    const float white = std::max(0.2F, *peak);
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        const float light = Light(&picture.pixels[i]) / white;
        const float parts[] = {color.r, color.g, color.b};
        for (int part = 0; part < 3; ++part) {
            // Up to 1 the colour is darkened, above it is mixed with white. If white is 0.8, a
            // light of 0.4 gives half the colour, and a light of 1 gives 1.25, a quarter of the
            // way to white.
            const float value =
                light <= 1 ? parts[part] * light : parts[part] + (1 - parts[part]) * std::min(1.0F, light - 1);
            picture.pixels[i + std::size_t(part)] = std::uint8_t(std::lround(std::clamp(value, 0.0F, 1.0F) * 255));
        }
    }
}

void SwitchOff(Picture& picture) {
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        const auto gray = std::uint8_t(Light(&picture.pixels[i]) * 255);
        picture.pixels[i] = picture.pixels[i + 1] = picture.pixels[i + 2] = gray;
        // Keeps 55 percent of the alpha, so 200 becomes 110.
        picture.pixels[i + 3] = std::uint8_t(picture.pixels[i + 3] * 55 / 100);
    }
}

}  // namespace

// A file that can't be opened gives an empty string and no error.
std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string SourceFile(const std::string& projectFolder, const std::string& source) {
    const std::string modules = projectFolder + "/node_modules/";
    // The order decides: the first folder that has the name wins. For the flags a leading "flag-"
    // is dropped, so flag-es looks for es.svg.
    for (const std::string& path :
         {projectFolder + "/content/Theme/Shapes/" + source + ".svg",
          projectFolder + "/content/art/pictures/" + source + ".svg",
          projectFolder + "/content/art/pictures/" + source + ".png",
          projectFolder + "/content/Assets/ArtRes/Textures/Footballer/numbers/" + source + ".png",
          modules + "@lobehub/fluent-emoji-3d/assets/" + source + ".webp",
          modules + "flag-icons/flags/4x3/" + source.substr(source.starts_with("flag-") ? 5 : 0) + ".svg"})
        if (std::filesystem::exists(path)) return path;
    return {};
}

Picture DrawSvg(const std::string& svg, int width, int height) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    // Without a handle the library has filled in the error, so its message can be read.
    if (!handle) throw std::runtime_error(error->message);
    const CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const Cairo cairo(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle page{0, 0, double(width), double(height)};
    if (!rsvg_handle_render_document(handle.get(), cairo.get(), &page, &error))
        throw std::runtime_error(error->message);
    return FromCairo(surface.get());
}

Picture Draw(const std::string& projectFolder, const Sprite& sprite) {
    // A new surface is fully transparent, and so is whatever no layer covers.
    const CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, sprite.width, sprite.height),
                               cairo_surface_destroy);
    const Cairo cairo(cairo_create(surface.get()), cairo_destroy);
    // Later layers are painted over earlier ones.
    for (const Layer& layer : sprite.layers) {
        const std::string path = SourceFile(projectFolder, layer.source), bytes = ReadFile(path);
        // The scale is a share of the sprite: 0.25 of 200 pixels is 50. A tiny layer still gets
        // one pixel.
        const int width = std::max(1, int(std::lround(float(sprite.width) * layer.scaleX)));
        const int height = std::max(1, int(std::lround(float(sprite.height) * layer.scaleY)));
        Picture picture;
        if (path.ends_with(".svg")) {
            picture = DrawSvg(bytes, width, height);
        } else {
            std::optional<Picture> decoded = Picture::Decode(bytes);
            if (!decoded) throw std::runtime_error(fmt::format("{} can't be read", path));
            // A picture of the right size is used as it is, without resampling.
            picture = decoded->width == width && decoded->height == height ? std::move(*decoded)
                                                                           : decoded->Resized(width, height);
        }
        if (layer.colored) Paint(picture, layer.color);
        // Comes after the painting, so a layer with both ends up grey, with the light that its
        // colour gave it.
        if (layer.off) SwitchOff(picture);
        const CairoSurface source = ToCairo(picture);
        // Saved and restored around each layer, or its shift and turn would carry over to the
        // next.
        cairo_save(cairo.get());
        // The offsets are shares of the sprite, from its middle: in 200 pixels, 0.25 is 150.
        cairo_translate(cairo.get(), double(sprite.width) * (0.5 + layer.x), double(sprite.height) * (0.5 + layer.y));
        if (layer.turn != 0) cairo_rotate(cairo.get(), layer.turn * std::numbers::pi / 180);
        // Cairo applies the last change first, so the picture is mirrored, then turned about its
        // middle, then moved into place.
        if (layer.flipped) cairo_scale(cairo.get(), -1, 1);
        // Puts the picture's middle at the origin, by whole pixels: a width of 5 gives -2 and not
        // -2.5, which would blur it.
        cairo_set_source_surface(cairo.get(), source.get(), -std::floor(width / 2.0), -std::floor(height / 2.0));
        cairo_paint(cairo.get());
        cairo_restore(cairo.get());
    }
    return FromCairo(surface.get());
}

}  // namespace packer
