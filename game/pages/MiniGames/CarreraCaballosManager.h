#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/pages/MiniGames/CasinoGame.h"
#include "game/pages/MiniGames/RaceRules.h"

namespace kickvane {

class RaceLens;

// The horse race: its scene, the field of six horses, and how they run. Horses are told by texts, "Caballo1" to
// "Caballo6".
class CarreraCaballosManager : public CasinoGame, public engine::Single<CarreraCaballosManager> {
public:
    std::string CaballoJugador;  // the horse that he has bet on, from the start until the next field comes
    bool CarreraActiva() const { return !CaballoJugador.empty(); }

    // Behind the curtain.
    engine::Task<> LoadSceneCarrera();
    void Destroy3DGame();
    void RecrearCaballos();   // a new field
    void ResetearCaballos();  // back to the stalls
    void IniciarCarrera(const std::string& horse);
    int ComingWinner() const;  // known from the start
    // Brings the camera back to the stalls.
    engine::Task<> LerpCamara();
    void ActivarColliderVolver();

    std::string GetCaballoName(int horse) const;
    int GetCaballoFuerza(int horse) const;
    int GetCaballoPos(int horse) const;
    Caballo* GetHorseInfoByHorseID(const std::string& horse);
    bool IsInPlayerRichWorseProbabilityCase() const { return IsRigged(); }
    bool IsPlayerChangeVelocity() const { return IsInPlayerRichCase() && IsInPlayerRichWorseProbabilityCase(); }
    engine::SceneObject* HorseObject(int horse) const;
    RaceLens* Lens() const;

    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDestroyed() override;

private:
    struct Runner {
        Caballo record;
        engine::Ref<engine::SceneObject> object;
        RaceRules::Run run;
        int place = 0;  // at the finish; 0 until then
    };
    static engine::Task<> ChangeSpeeds(Runner& runner);
    void FindHorses();
    void Gallop(bool running);
    void Rank();
    void RecordFinish();
    void SlowDown() const;
    static void SetTimeScale(float scale, float pitch);
    float LeaderX() const;

    std::array<Runner, RaceRules::Runners> m_runners;
    std::vector<int> m_names;  // numbers of those not used yet
    engine::Ref<engine::SceneObject> m_course, m_camera;
    int m_finished = 0;
    float m_pullUp = 1;  // after the finish the horses pull up
};

}  // namespace kickvane
