#include "game/Training/InicioJugadorEntrenamiento.h"

#include "engine/figures/Animator.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

ENGINE_COMPONENT(InicioJugadorEntrenamiento);

void InicioJugadorEntrenamiento::OnFrame() {
    constexpr float Mark = -44.5F;
    if (Object().LocalPosition().z <= Mark) Require<engine::Animator>().SetBool("Idle", true);
}

}  // namespace kickvane
