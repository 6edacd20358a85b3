#include "game/system/Saving/PrefKey.h"

#include "engine/core/Text.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

static std::vector<const PrefKey*>& Keys() {
    static std::vector<const PrefKey*> keys;
    return keys;
}

PrefKey::PrefKey(std::string_view text, std::string_view name)
    : Text(text), Name(!name.empty() ? name : text.substr(0, text.find(text.contains("_#") ? "_#" : "#"))) {
    Keys().push_back(this);
}

const std::vector<const PrefKey*>& PrefKey::All() { return Keys(); }

std::string PrefKey::Of(int career) const { return engine::ReplaceAll(std::string(Text), "#", std::to_string(career)); }

std::string PrefKey::operator()() const {
    return Text.contains('#') ? Of(Director::Required().selectedProfile) : std::string(Text);
}

}  // namespace kickvane
