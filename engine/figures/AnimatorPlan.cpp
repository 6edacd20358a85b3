#include "engine/figures/AnimatorPlan.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/graphics/Model.h"
#include "engine/storage/Content.h"
#include "engine/storage/Xml.h"

namespace engine {

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Load(std::string_view address) {
    static std::map<std::string, std::weak_ptr<const AnimatorPlan>> loaded;
    const std::string path = Content::Resolve(address, {".animator"}).value_or(std::string(address));
    if (auto plan = loaded[path].lock()) return plan;
    const std::optional<std::string> text = Content::Read(path);
    pugi::xml_document document;
    if (!text || !ReadXml(document, *text, path)) {
        LogError("there is no animator {}", address);
        return nullptr;
    }
    const pugi::xml_node root = document.child("animator");
    std::map<std::string, std::shared_ptr<const ClipData>> clips;
    for (const std::string& file : Split(root.attribute("clips").value(), ';'))
        if (const auto model = Model::Load(Trim(file)))
            for (const auto& clip : model->Clips()) clips.try_emplace(clip->name, clip);

    const auto plan = std::make_shared<AnimatorPlan>();
    plan->m_name = path;
    for (const pugi::xml_node node : root.children("state")) {
        const std::string name = node.attribute("name").value();
        if (const auto clip = clips.find(name); clip != clips.end())
            plan->m_states.push_back({name, clip->second});
        else
            LogError("{}: there is no clip \"{}\"", path, name);
    }
    for (const pugi::xml_node node : root.children("state"))
        if (const int state = plan->FindState(node.attribute("name").value()); state >= 0)
            plan->m_states[std::size_t(state)].then = plan->FindState(node.attribute("then").value());
    loaded[path] = plan;
    return plan;
}

int AnimatorPlan::FindState(std::string_view name) const {
    const auto found = std::ranges::find(m_states, name, &State::name);
    return found == m_states.end() ? -1 : static_cast<int>(found - m_states.begin());
}

}  // namespace engine
