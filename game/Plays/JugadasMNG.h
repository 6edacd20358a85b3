#pragma once

#include <string>

#include "engine/core/Curve.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Match/ResultTypes.h"
#include "game/Plays/MiniGameType.h"

namespace engine {
class Label;
class Material;
class Template;
}  // namespace engine

namespace kickvane {

class BallShooter;
class PorteroIANuevo;

// Builds every 3D play and drill, and takes it down again. On the object tagged "3DManager" of the match and training
// scenes. A newer build, or a teardown, gives up one that is still loading.
class JugadasMNG : public engine::Component, public engine::Single<JugadasMNG> {
public:
    // A play of this kind and level, the first team attacking. A replay is the same play again.
    engine::Task<> GenerarJugada(int level, MiniGameType kind, int team, int rival, bool replay = false);
    // By its name, for example "jugadatut/1"; upper and lower case are the same.
    engine::Task<> GenerarJugada(std::string name);
    engine::Task<> GenerarJugada(std::shared_ptr<const engine::Template> play, bool removeGoalkeeper);
    void GenerarJugadaReplay();
    void DestruirJugadores();

    bool IsJugadaBalonParado() const;
    void AnimPopup(std::string_view text, bool showDistance);

    const std::string& TipoMinijuego() const { return m_tipoMinijuego; }  // "Partido", "Entrenamiento", "Tutorial" or empty
    const std::string& TipoJugada() const { return m_tipoJugada; }        // the family, for example "jugadaarea_1"
    const std::string& LastJugada() const { return m_lastJugada; }        // family and number
    engine::SceneObject* CurrentJugada() const { return m_current; }
    BallShooter* Ball() const { return m_ball; }
    PorteroIANuevo* Portero() const { return m_keeper; }
    bool JugadaArea() const { return m_inArea; }

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    struct Family;
    struct Build;
    engine::Task<bool> MakeLauncherAndKeeper(Build& build);
    void InitJugada();
    engine::SceneObject* Place(const engine::Template& play, Build& build);
    void PlaceChildren(engine::SceneObject& play, bool removeGoalkeeper, bool byLevel);
    void PlaceKeeper(engine::SceneObject& marker, bool removeGoalkeeper);
    void SetDifficulty(engine::SceneObject& play, int rival);
    void SetSpeeds(engine::SceneObject& play);
    void ScaleKeeper();
    void SetFlags(int team, int rival);
    void Begin();
    bool IsCurrent(const Build& build) const;

    engine::Ref<engine::SceneObject> m_plays, m_popUp, m_current, m_goal, m_launcher, m_keeperObject;
    engine::Ref<BallShooter> m_ball;
    engine::Ref<PorteroIANuevo> m_keeper;
    engine::Ref<engine::Label> m_infoLabel;
    engine::Curve m_keeperByLevel, m_keeperByTeam, m_superHandsByLevel;
    std::string m_tipoMinijuego, m_tipoJugada, m_lastJugada;
    MiniGameType m_kind = MiniGameType::standby;
    int m_level = 0, m_team = 0, m_rival = 0;
    int m_buildNumber = 0;
    float m_technique = 50;  // scales the keeper's body
    bool m_inArea = false;
};

}  // namespace kickvane
