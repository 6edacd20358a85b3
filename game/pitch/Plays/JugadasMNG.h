#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Curve.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"
#include "game/career/Training/ResultTypes.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Plays/PlayVariation.h"

namespace kickvane {

// Builds every 3D play and drill, and takes it down again. On the object tagged "3DManager" of the match and training
// scenes. A newer build, or a teardown, gives up one that is still loading.
class JugadasMNG : public RunningPlay, public engine::Single<JugadasMNG> {
public:
    using engine::Single<JugadasMNG>::Instance, engine::Single<JugadasMNG>::Required;

    // A play of this kind and level, the first team attacking. A replay is the same play again.
    engine::Task<> GenerarJugada(int level, MiniGameType kind, int team, int rival, bool replay = false);
    // The same by its name, for example "jugadatut/1"; upper and lower case are the same.
    engine::Task<> GenerarJugada(std::string name, bool replay = false);
    engine::Task<> GenerarJugada(std::shared_ptr<const engine::Template> play, bool removeGoalkeeper);
    // The last play of the match again, whichever way it was asked for.
    engine::Task<> GenerarJugadaReplay();
    void DestruirJugadores();

    // Family and number of the play that comes next, for example "jugadaarea_1/4". Those of a family take turns.
    static std::string DrawPlay(MiniGameType kind, int level);
    // How good he is at such plays, 0 to 100.
    static float SkillFor(MiniGameType kind);

    float EndRoundTimer = 1.5F;  // never runs down: the arbiter says when a play is over
    bool IsFinished() const { return EndRoundTimer == 0; }
    // Nothing reads these yet either.
    bool Pase = false, PaseLargo = false, Enemigo = false, Celebracion = false;
    ResultTypes Resultado = ResultTypes::Pendiente;
    bool bJugadaArea = false;  // a drill, a shot or a free kick

    // A word over the pitch, with the length of the shot. Nothing calls it yet: the banners tell how a play ended.
    void AnimPopup(std::string_view text, bool showDistance);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    // Loads and makes everything, then lets it begin. Between its steps a newer build may have taken over.
    struct Order {
        std::string address;
        std::shared_ptr<const engine::Template> play;  // instead of the address
        std::function<void(engine::SceneObject& play)> prepare;
        engine::Vector3 place;
        bool byLevel = false, removeGoalkeeper = false;
        bool opens = false;  // the first time that he plays it
    };
    engine::Task<> Make(Order order);
    void PlaceMarkers(engine::SceneObject& play, const Order& order);
    std::vector<engine::Vector3> WhatMatters(const engine::SceneObject& play) const;
    void FrameView();
    void PlaceKeeper(engine::SceneObject& marker, bool parked);
    float Mastery() const;  // of the kind of this play, 0 to 1
    void SetDifficulty(engine::SceneObject& play, int rival);
    void PrepareFootballers(engine::SceneObject& play);
    void ScaleKeeper();
    void ShowPlayName();
    void SetFlags(int team, int rival);
    void InitJugada(engine::SceneObject& play);
    void Celebrate();
    void EndCelebration();
    void CalmCrowd();
    static void SetCrowdJumps(float height);

    engine::Ref<engine::SceneObject> m_plays, m_popUp, m_confetti, m_holder, m_launcher, m_keeperObject;
    engine::Ref<engine::Label> m_infoLabel;
    engine::Curve m_keeperByLevel, m_keeperByTeam, m_superHandsByLevel;
    std::string m_flagMaterial, m_rivalFlagMaterial;
    std::optional<int> m_level;  // of the last play of the match; none when it was asked for by its name
    int m_team = 0, m_rival = 0;
    PlayVariation m_variation;  // of the last play that was drawn
    int m_buildNumber = 0;
    PlayView::Angle m_view;    // of this play
    float m_framedAspect = 0;  // of the window that the view was made for
    float m_technique = 50;    // scales the keeper's body
};

}  // namespace kickvane
