#include "game/pitch/Ball/DianasPrefab.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/ui/PlayTween.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(DianasPrefab);

void DianasPrefab::PlayAnimation() {
    SoundMNG::Required().SoundDiana();
    if (auto* tweens = Get<engine::PlayTween>()) tweens->Play();
    Find<engine::ParticleSystem>("Firework")->Play();
}

}  // namespace kickvane
