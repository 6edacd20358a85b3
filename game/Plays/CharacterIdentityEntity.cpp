#include "game/Plays/CharacterIdentityEntity.h"

#include "engine/core/Color.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Text3D.h"
#include "engine/scene/Template.h"
#include "game/Plays/NPCBaseController.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CharacterIdentityEntity);
ENGINE_COMPONENT(FacingTargetComponnet);

void CharacterIdentityEntity::AddTo(NPCBaseController& footballer, float height) {
    SceneObject* object =
        Instantiate("Assets/ArtRes/GameRes/jugadasprefabs/CharacterIdentityEntity", &footballer.Object());
    auto* marker = ComponentOf<CharacterIdentityEntity>(object);
    if (!marker) return;
    object->SetLocalPosition({0, height, 0});
    marker->Initialize(footballer.Info().number, footballer.Info().team == NpcTeam::PlayerPrincipal);
    footballer.SetCharacterIdentityEntity(marker);
}

void CharacterIdentityEntity::Initialize(int number, bool isPlayer) {
    for (const char* part : {"Number", "NumberStroke", "Triangle"})
        if (SceneObject* object = ChildOptional(part)) object->SetActive(!isPlayer);
    if (SceneObject* own = ChildOptional("PlayerTriangle")) own->SetActive(isPlayer);
    for (const char* part : {"Number", "NumberStroke"})
        if (auto* text = FindOptional<Text3D>(part)) text->SetText(std::to_string(number));
}

void FacingTargetComponnet::OnLateFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}  // namespace kickvane
