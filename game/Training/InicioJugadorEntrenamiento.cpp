#include "engine/figures/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

// The footballer who walks onto the training ground before the first drill of a kind. He stops at his mark.
class InicioJugadorEntrenamiento : public engine::Component {
public:
    void OnFrame() override {
        constexpr float Mark = -44.5F;
        if (Object().LocalPosition().z <= Mark) Require<engine::Animator>().SetBool("Idle", true);
    }
};
ENGINE_COMPONENT(InicioJugadorEntrenamiento);

}  // namespace kickvane
