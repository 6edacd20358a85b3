#include "engine/figures/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

// The footballer who walks onto the training ground before the first drill of a kind. He stops at his mark.
class InicioJugadorEntrenamiento : public engine::Component {
public:
    void OnFrame() override {
        constexpr float Mark = -44.5F;
        constexpr const char* Idle = "Locomotion.Idle";
        auto& animator = Require<engine::Animator>();
        if (Object().LocalPosition().z <= Mark && animator.CurrentState() != Idle) animator.Play(Idle, 0, 0.3F);
    }
};
ENGINE_COMPONENT(InicioJugadorEntrenamiento);

}  // namespace kickvane
