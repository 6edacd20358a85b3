#include "game/pitch/Figures/FootballerClips.h"

#include <map>
#include <string>

#include "engine/core/Log.h"

namespace kickvane {

using namespace engine;

const Clip* FootballerClips::Find(std::string_view name, const Skeleton& skeleton) {
    struct Entry {
        std::shared_ptr<const ClipData> data;
        std::shared_ptr<const Clip> clip;  // laid out when it is first played: all of them would hold up the first play
    };
    static std::map<std::string, Entry, std::less<>> clips;
    if (clips.empty())
        for (const char* file : {"match_clips_field", "match_clips_keeper", "match_clips_joy", "match_clips_menu"}) {
            const auto model = Model::Load(std::string("Assets/ArtRes/Models/Footballer/") + file);
            if (!model) continue;
            // The first of a name counts: the menus have an "Idle" too, which is not the keeper's.
            for (const auto& data : model->Clips()) clips.try_emplace(data->name, Entry{data, nullptr});
        }
    if (const auto found = clips.find(name); found != clips.end()) {
        std::shared_ptr<const Clip>& clip = found->second.clip;
        if (!clip) clip = Clip::For(found->second.data, skeleton);
        return clip.get();
    }
    LogError("The footballers have no clip {}", name);
    return nullptr;
}

}  // namespace kickvane
