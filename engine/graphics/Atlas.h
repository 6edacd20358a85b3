#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

// A part of a texture: from its upper left to its lower right corner.
struct Region {
    std::shared_ptr<Texture> texture;
    Vector2 from, to{1, 1};
};

// A large texture that glyphs, shapes and icons share, so that whole panels are drawn in one go.
class Atlas {
public:
    struct Entry;
    // Finds a picture in the atlas again, wherever it has been moved.
    class Ticket {
    public:
        // None once the atlas has let the picture go. It keeps those that are asked for.
        const Region* Use() const;
        bool IsVoid() const { return m_entry.expired(); }

    private:
        friend class Atlas;
        std::weak_ptr<Entry> m_entry;
    };

    // Copies the picture in, with its border repeated around it. Too large ones get a texture of their own, which rests
    // where it isn't drawn if `again` can read it anew.
    static Ticket Add(Channels picture, std::function<std::optional<Channels>()> again = {});
    // Grows when the atlas was tidied or emptied: regions from before show nothing sensible any more. Never happens
    // while a frame is drawn.
    static int Generation();
    // Lets go of what no scene has asked for lately, and puts the rest on one page that is just large enough.
    static void Tidy();
    // When it is full, or the window has changed its size.
    static void Empty();
};

}  // namespace engine
