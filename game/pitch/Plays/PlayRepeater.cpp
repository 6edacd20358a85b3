#include "game/pitch/Plays/PlayRepeater.h"

#include "engine/core/Log.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"

namespace kickvane {

ENGINE_COMPONENT(PlayRepeater);

void PlayRepeater::Begin(const std::string& play) {
    auto* repeater = engine::SceneObject::Make("PlayRepeater")->Add<PlayRepeater>();
    repeater->m_play = play;
}

void PlayRepeater::OnStart() {
    OvGameEventsMNG::Instance().OnResultCallback.Add(this, &PlayRepeater::OnResult);
    Again();
}

void PlayRepeater::OnResult(int) {
    engine::LogInfo("{} ended with result {}", m_play, static_cast<int>(OvGameEventsMNG::Instance().Result()));
    constexpr float Pause = 0.8F;
    After(Pause, &PlayRepeater::Again);
}

void PlayRepeater::Again() {
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada(m_play));
}

}  // namespace kickvane
