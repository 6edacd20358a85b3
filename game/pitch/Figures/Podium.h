#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// The player lifts a cup among his team mates, in the middle of the pitch.
class Podium : public engine::Component {
public:
    // Puts one up from its template, with the cup of that sprite's name.
    static void Show(const engine::TemplateName& podium, engine::SceneObject& pitch, const std::string& cup);

    void OnLateFrame() override;

private:
    void Dress(const std::string& cup);

    engine::Ref<engine::SceneObject> m_cups, m_leftHand, m_rightHand;
};

}  // namespace kickvane
