#include "game/pages/Scenes/ProcedureLaunch.h"

#include "engine/audio/AudioSource.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "game/pages/Navigation/LoadingEvents.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Content/PackageOperations.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {
namespace {

engine::Task<engine::SceneObject*> MakeRoot(std::string name) {
    const auto source =
        co_await Services::Loader().LoadAssetAsync<engine::Template>("Assets/ArtRes/Prefabs/Launch/" + name);
    if (!source) throw std::runtime_error("the template " + name + " is missing");
    engine::SceneObject* root = source->InstantiateLasting();
    root->SetName(name);
    co_return root;
}

void BindTransition(engine::SceneObject& root) {
    LoadingScreenHelper::Required().Bind(
        root.Child("Loading"), root.Child("Camera"),
        root.Find<BallAnimation>("Loading/Container_Base_FullScreen/Container_Ball_Animation"),
        root.Find<engine::Label>("Loading/Container_Base_FullScreen/Base/Label_Advice"));
}

}  // namespace

void ProcedureLaunch::OnEnter(Machine& fsm) {
    ProcedureBase::OnEnter(fsm);
    engine::Forget(Launch(), "the launch of the game");
}

engine::Task<> ProcedureLaunch::Launch() {
    engine::SceneObject* overlay = co_await MakeRoot("UIRoot");
    co_await MakeRoot("Global_ROOT");
    BindTransition(*overlay);
    co_await Services::Loader().LoadAdditiveSceneAsync("Assets/Scene/COMMONS/Rendering/NamesGenerator/NameGen");
    co_await engine::NextFrame();
    OvGameManager::Required().StartGame();

    if (!IsSwitchedOn(PlayerPrefKeys::SETTINGS_SOUNDS())) {
        SoundMNG::Required().playerMenu->SetVolume(0);
        SoundMNG::Required().StopMusica();
    }
    co_await engine::Until([] { return LoadingScreenHelper::Required().IsLoadFinished(); });
    co_await engine::RealSeconds(5);  // what he sees first may still end the game
    KeepPackageVersions();
}

}  // namespace kickvane
