#include "engine/figures/AnimatorPlan.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/graphics/Model.h"
#include "engine/storage/Content.h"
#include "engine/storage/Xml.h"

namespace engine {

class AnimatorPlanReader {
public:
    explicit AnimatorPlanReader(std::string name) { m_plan->m_name = std::move(name); }

    std::shared_ptr<const AnimatorPlan> Read(std::string_view text) {
        pugi::xml_document document;
        if (!ReadXml(document, text, m_plan->m_name)) return nullptr;
        const pugi::xml_node root = document.child("animator");
        if (!root) {
            LogError("{}: the file must hold an <animator>", m_plan->m_name);
            return nullptr;
        }
        for (const std::string& address : Split(root.attribute("clips").value(), ';'))
            if (!Trim(address).empty())
                if (auto model = Model::Load(Trim(address))) m_plan->m_models.push_back(std::move(model));
        for (const pugi::xml_node node : root.children("parameter"))
            m_plan->m_parameters.push_back({node.attribute("name").value(), node.attribute("value").as_float(),
                                            node.attribute("trigger").as_bool()});
        for (const pugi::xml_node node : root.children("state"))
            m_plan->m_states.push_back({node.attribute("name").value()});
        std::size_t next = 0;
        for (const pugi::xml_node node : root.children("state")) ReadState(node, m_plan->m_states[next++]);
        for (const pugi::xml_node node : root.children("go"))
            m_plan->m_steps.push_back({node.attribute("from").as_string("*"), StateNumber(node.attribute("to").value()),
                                       node.attribute("fade").as_float(0.15F),
                                       Conditions(node.attribute("if").value())});
        return m_plan;
    }

private:
    void Fault(std::string_view what, std::string_view name) {
        LogError("{}: there is no {} \"{}\"", m_plan->m_name, what, name);
    }
    int StateNumber(std::string_view name) {
        const int number = m_plan->FindState(name);
        if (number < 0) Fault("state", name);
        return std::max(number, 0);
    }
    int ParameterNumber(std::string_view name) {
        const int number = m_plan->FindParameter(name);
        if (number < 0) Fault("parameter", name);
        return std::max(number, 0);
    }
    AnimatorPlan::Value ReadValue(const pugi::xml_attribute& attribute, float standard) {
        const std::string_view text = attribute.value();
        if (text.empty()) return {-1, standard};
        const bool number = text[0] == '-' || (text[0] >= '0' && text[0] <= '9');
        return number ? AnimatorPlan::Value{-1, ToFloat(text)} : AnimatorPlan::Value{ParameterNumber(text), 0};
    }

    // "Speed > 0.1 and !IdleTurn and AnimState = 3"
    std::vector<AnimatorPlan::Condition> Conditions(std::string_view text) {
        using Kind = AnimatorPlan::Condition::Kind;
        std::vector<AnimatorPlan::Condition> conditions;
        if (Trim(text).empty()) return conditions;
        for (const std::string& part : Split(ReplaceAll(std::string(text), " and ", "\n"), '\n')) {
            const std::string_view one = Trim(part);
            const std::size_t sign = one.find_first_of("<>=");
            if (sign == std::string_view::npos) {
                const bool not_ = one.starts_with('!');
                conditions.push_back(
                    {not_ ? Kind::Equal : Kind::NotEqual, ParameterNumber(one.substr(not_ ? 1 : 0)), 0});
            } else {
                const Kind kind = one[sign] == '>' ? Kind::Above : one[sign] == '<' ? Kind::Below : Kind::Equal;
                conditions.push_back({kind, ParameterNumber(Trim(one.substr(0, sign))), ToFloat(one.substr(sign + 1))});
            }
        }
        return conditions;
    }

    std::shared_ptr<const ClipData> FindClip(std::string_view name) {
        for (const auto& model : m_plan->m_models)
            for (const auto& clip : model->Clips())
                if (clip->name == name) return clip;
        Fault("clip", name);
        return nullptr;
    }

    void AddClip(AnimatorPlan::State& state, std::string_view name, float at) {
        if (auto clip = FindClip(name)) state.clips.push_back({std::move(clip), at});
    }

    void ReadState(const pugi::xml_node& node, AnimatorPlan::State& state) {
        for (const pugi::xml_node clip : node.children("clip"))
            AddClip(state, clip.attribute("name").value(), clip.attribute("at").as_float());
        if (!node.child("clip")) AddClip(state, node.attribute("clip").as_string(state.name.c_str()), 0);
        if (const auto by = node.attribute("by")) state.by = ParameterNumber(by.value());
        if (const auto then = node.attribute("then")) state.then = StateNumber(then.value());
        state.fade = node.attribute("fade").as_float(state.fade);
        state.rate = node.attribute("rate").as_float(state.rate);
        state.pace = node.attribute("pace").as_float();
        state.until = node.attribute("until").as_float(state.until);
        state.most = node.attribute("most").as_float(state.most);
        state.speed = ReadValue(node.attribute("speed"), 1);
        state.way = ReadValue(node.attribute("way"), 0);
        state.wayX = ReadValue(node.attribute("wayX"), 0);
        state.wayZ = ReadValue(node.attribute("wayZ"), 0);
        state.turn = ReadValue(node.attribute("turn"), 0);
        state.towards = node.attribute("wayX") || node.attribute("wayZ");
        state.wayIf = Conditions(node.attribute("if").value());
    }

    std::shared_ptr<AnimatorPlan> m_plan = std::make_shared<AnimatorPlan>();
};

std::shared_ptr<const AnimatorPlan> AnimatorPlan::FromText(std::string_view text, std::string name) {
    return AnimatorPlanReader(std::move(name)).Read(text);
}

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Load(std::string_view address) {
    static std::map<std::string, std::weak_ptr<const AnimatorPlan>> loaded;
    const std::string path = Content::Resolve(address, {".animator"}).value_or(std::string(address));
    if (auto plan = loaded[path].lock()) return plan;
    const std::optional<std::string> text = Content::Read(path);
    if (!text) {
        LogError("there is no animator {}", address);
        return nullptr;
    }
    auto plan = FromText(*text, path);
    loaded[path] = plan;
    return plan;
}

int AnimatorPlan::FindParameter(std::string_view name) const {
    const auto found = std::ranges::find(m_parameters, name, &Parameter::name);
    return found == m_parameters.end() ? -1 : static_cast<int>(found - m_parameters.begin());
}

int AnimatorPlan::FindState(std::string_view name) const {
    const auto found = std::ranges::find(m_states, name, &State::name);
    return found == m_states.end() ? -1 : static_cast<int>(found - m_states.begin());
}

}  // namespace engine
