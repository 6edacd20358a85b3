#pragma once

namespace engine {

// For development: takes files of the content folder anew while the game runs.
// - A template: objects made from it are made again in their place, or the whole scene when it stands in one's file.
// - Theme and shapes: everything is drawn with them at once; labels take new text styles when they are made again.
class LiveReload {
public:
    // Looks for changes twice a second from now on.
    static void Start();
    // Looks now.
    static void Check();
};

}  // namespace engine
