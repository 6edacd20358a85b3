#pragma once

#include <memory>
#include <string>

#include "engine/tasks/Task.h"

namespace engine {

class SceneObject;

// Has in memory what the current scene is likely to show, and little else. The slow part of that lies behind the
// loading screen: Approach when it goes up, FirstPictures and Arrive just before it goes.
class Recent {
public:
    // Keeps a thing that was asked for beyond its last user, as long as some scene goes on asking for it.
    static void Keep(std::shared_ptr<const void> thing);
    // When the content may be other than it was: what nobody uses is read anew.
    static void ForgetAll();

    // Brings back, over some frames, the textures that this scene drew on its last visits.
    static Task<> Approach(std::string scene);
    // Ends once the scene is drawn without anything that it needs for the first time: what covers it can go then.
    static Task<> FirstPictures();
    // Lets go of all that the scene is unlikely to need. Nothing without an Approach before it.
    static void Arrive();
    static bool IsBetweenScenes();
    // For a world that is drawn once, into a picture: its textures come over some frames before that, and need not stay
    // until the next scene.
    static Task<> Prepare(const SceneObject& world);
    static void DoneWith(const SceneObject& world);
};

// Reads a texture beside the game: Texture::Load then has it at once, in this scene and so many after it.
Task<> PreloadTexture(std::string address, int scenesAhead = 0);
// The same for Model::Load.
Task<> PreloadModel(std::string address);

}  // namespace engine
