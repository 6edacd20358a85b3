#include "game/Plays/FootballerClips.h"

#include <map>
#include <string>

#include "engine/core/Log.h"

namespace kickvane {

using namespace engine;

const Clip* FootballerClips::Find(std::string_view name, const Skeleton& skeleton) {
    static std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;
    if (clips.empty())
        for (const char* file : {"match_clips_field", "match_clips_keeper", "match_clips_joy", "match_clips_menu"}) {
            const auto model = Model::Load(std::string("Assets/ArtRes/Models/Footballer/") + file);
            if (!model) continue;
            // The first of a name counts: the menus have an "Idle" too, which is not the keeper's.
            for (const auto& data : model->Clips()) clips.try_emplace(data->name, Clip::For(data, skeleton));
        }
    const auto found = clips.find(name);
    if (found != clips.end()) return found->second.get();
    LogError("The footballers have no clip {}", name);
    return nullptr;
}

}  // namespace kickvane
