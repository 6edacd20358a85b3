#pragma once

#include "engine/graphics/Material.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Scrolls the advertising boards through three posters, again and again. All boards share the material.
class AnimacionCarteles : public engine::Component {
public:
    void AnimCarteles();  // from the first poster

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override { AnimCarteles(); }
    void OnDisabled() override;

private:
    engine::Task<> Cycle();
    engine::Task<> AnimPhotoNetwork();
    engine::Task<> AnimSocialNetwork();
    engine::Task<> AnimKickvane();
    std::string m_materialName;
    std::shared_ptr<engine::Material> m_board;
    std::vector<std::string> m_posters;
};

// Fades a board between its two pictures, and plays a tween at each change. No template carries it yet.
class CambioCarteles : public engine::Component {
public:
    bool ActivarTiempo = false;

    void StartEnumerator() { Routine(CambioCartel()); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnPhysicsStep() override;

private:
    engine::Task<> CambioCartel();
    engine::Ref<engine::SceneObject> m_board, m_photos;
    float m_secondsLeft = 2.5F;
    bool m_fading = false;
};

}  // namespace kickvane
