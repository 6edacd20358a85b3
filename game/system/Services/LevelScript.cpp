#include "game/system/Services/LevelScript.h"

#include "game/system/Services/ClassNames.h"

namespace kickvane {
namespace {
ENGINE_LASTING(Global_Persistant_LS);
}

void LevelScript::OnCreated() {
    OnLoad();
    const std::string& name = ShortClassName(typeid(*this));
    SceneName = name.substr(0, name.find('_'));
}

void LevelScript::Unload() const {
    if (engine::Scene* scene = engine::Scenes::FindLoaded(SceneName)) engine::Scenes::UnloadNow(scene);
}

}  // namespace kickvane
