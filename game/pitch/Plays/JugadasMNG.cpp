#include "game/pitch/Plays/JugadasMNG.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/graphics/Bob.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/JugadaParams.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Cameras/CameraPivotRotation.h"
#include "game/pitch/Cameras/PlayCameras.h"
#include "game/pitch/Cameras/PlayView.h"
#include "game/pitch/Figures/Elbowroom.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Figures/TeammateShootController.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Plays/ContadorJugadas.h"
#include "game/pitch/Plays/Opening.h"
#include "game/system/Basics/RMath.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(JugadasMNG);

namespace {

constexpr const char* LauncherTemplate = "Assets/ArtRes/Prefabs/Game/BallLauncher";
constexpr const char* KeeperTemplate = "Assets/ArtRes/Prefabs/Game/Portero";
constexpr const char* MatchPlays = "Assets/ArtRes/GameRes/jugadasprefabs/";
constexpr const char* Drills = "Assets/ArtRes/GameRes/EntrenamientosPrefabs/";
constexpr Vector3 MatchPlace{-16.4F, -7.7F, -33.8F}, DrillPlace{-10.97353F, -0.001F, -49.5764F};
constexpr float BallHeight = 0.42F;
constexpr float GravityOfPlays = -44;  // 9.8 m/s2 at 4.5 units a metre
constexpr const char *Match = "Partido", *Training = "Entrenamiento";

}  // namespace

void JugadasMNG::DescribeFields(FieldList& fields) {
    fields("plays", m_plays);
    fields("confetti", m_confetti);
    fields("keeperByLevel", m_keeperByLevel);
    fields("keeperByTeam", m_keeperByTeam);
    fields("superHandsByLevel", m_superHandsByLevel);
    fields("flag", m_flagMaterial);
    fields("rivalFlag", m_rivalFlagMaterial);
    fields("technique", m_technique);
}

void JugadasMNG::OnStart() {
    ContadorJugadas::ContarJugadas();
    Physics::SetGravity({0, GravityOfPlays, 0});
    // Only the scene of matches has these two.
    m_infoLabel = ComponentOf<Label>(Scenes::Find("PlaysInfoGUI"));
    if (m_infoLabel) m_infoLabel->Object().SetActive(false);
    m_popUp = Scenes::Find("PopUpWindow");
    if (m_popUp) m_popUp->SetActive(false);
}

// --- what to build

std::string JugadasMNG::DrawPlay(MiniGameType kind, int level) {
    const std::string family = PlayKind::Of(kind).Family(level);
    return family + "/" + std::to_string(Surroundings::NextPlay(ContadorJugadas::NumJugadas(family), family));
}

Task<> JugadasMNG::GenerarJugada(int level, MiniGameType kind, int team, int rival, bool replay) {
    const PlayKind& plays = PlayKind::Of(kind);
    if (plays.families.empty()) {
        LogError("There are no plays of kind {}", EnumName(kind));
        co_return;
    }
    m_tipoMinijuego = plays.scene;
    m_kind = kind;
    Scenes::FindTagged(PlayTag::Goal)->Require<Collider>().SetEnabled(plays.hasGoal);
    Order order;
    order.byLevel = true;
    if (m_tipoMinijuego == Match) {
        m_team = team;
        m_rival = rival;
        m_level = level;
        if (!replay) {
            m_lastJugada = DrawPlay(kind, level);
            m_variation = plays.varies ? PlayVariation::Draw() : PlayVariation();
        }
        order.address = MatchPlays + m_lastJugada;
        order.place = MatchPlace;
        order.opens = !replay;
        order.prepare = [this, rival](SceneObject& play) {
            m_variation.Apply(play);
            SetDifficulty(play, rival);
        };
    } else {
        order.address = Drills + plays.Family(level) + "/" + std::to_string(level);
        order.place = DrillPlace;
    }
    co_await Make(std::move(order));
}

Task<> JugadasMNG::GenerarJugada(std::string name, bool replay) {
    name = ToLowerAscii(name);
    m_tipoMinijuego = Match;
    m_kind = PlayKind::TypeOf(name);
    m_level.reset();
    m_lastJugada = name;
    if (!Surroundings::InTutorialMatch()) std::tie(m_team, m_rival) = Surroundings::NextTeams();
    Order order;
    order.address = MatchPlays + name;
    order.place = MatchPlace;
    order.opens = !replay;
    order.prepare = [this](SceneObject& play) {
        if (const auto* params = play.Get<JugadaParams>()) m_keeper->FactorFallo = params->FactorFalloPortero;
    };
    co_await Make(std::move(order));
}

Task<> JugadasMNG::GenerarJugada(std::shared_ptr<const Template> play, bool removeGoalkeeper) {
    m_tipoMinijuego = Surroundings::IsMatch() ? Match : Training;
    m_kind = MiniGameType::standby;
    Order order;
    order.play = std::move(play);
    order.place = Surroundings::IsMatch() ? MatchPlace : DrillPlace;
    order.removeGoalkeeper = removeGoalkeeper;
    order.prepare = [this](SceneObject& made) {
        const bool hard = Surroundings::HardMode() || JugadaParams::Is(made, JugadaParams::Imposible);
        if (const auto* params = made.Get<JugadaParams>()) m_keeper->FactorFallo = params->FactorFalloPortero;
        if (hard) m_keeper->FactorFallo = 0;
        m_keeper->SuperHands(hard);
    };
    co_await Make(std::move(order));
}

Task<> JugadasMNG::GenerarJugadaReplay() {
    return m_level ? GenerarJugada(*m_level, m_kind, m_team, m_rival, true) : GenerarJugada(m_lastJugada, true);
}

// --- building

Task<> JugadasMNG::Make(Order order) {
    Pase = Enemigo = false;
    Resultado = ResultTypes::Pendiente;
    DestruirJugadores();
    const int number = m_buildNumber;
    const auto launcher = Template::Load(LauncherTemplate), keeper = Template::Load(KeeperTemplate);
    const auto source = order.play ? order.play : Template::Load(order.address);
    if (!launcher || !keeper || !source) throw std::runtime_error("the play " + order.address + " can't be loaded");

    // Everything is put together while it is still hidden and still, and begins in the frame in which the last play or
    // page goes: without a camera the world is black.
    SceneObject* holder = SceneObject::Make("Jugada", m_plays);
    holder->SetActive(false);
    m_holder = holder;
    SceneObject* play = source->Instantiate(holder);
    m_current = play;
    bJugadaArea = order.byLevel && !JugadaParams::Is(*play, JugadaParams::Pase) &&
                  !JugadaParams::Is(*play, JugadaParams::Penalti);
    play->SetLocalPosition(order.place);
    m_launcher = launcher->Instantiate(play);
    m_keeperObject = keeper->Instantiate(play);
    m_ball = m_launcher->Find<BallShooter>("oBall");
    m_keeper = m_keeperObject->GetInChildren<PorteroIANuevo>(true);
    SceneObject* footballer = m_launcher->Child("PlayerPrincipal");
    if (Surroundings::Match())
        co_await MaterialsMNG::Required().SetupMainPlayerAsync(footballer);
    else if (footballer)
        MaterialsMNG::Required().SetupEquipacion(*footballer, Surroundings::ShirtNumber(), NpcTeam::PlayerPrincipal);
    if (number != m_buildNumber) co_return;
    SceneObject::Make("Elbowroom", holder)->Add<Elbowroom>();

    const PlayKind& kind = PlayKind::Of(m_kind);
    m_launcher->Find<CameraPivotRotation>(PlayPath::Camera)->enableRotationAndZoom = kind.scene == Match && kind.varies;
    if (order.prepare) order.prepare(*play);
    PlaceMarkers(*play, order);
    m_view = order.byLevel && m_tipoMinijuego == Match ? m_variation.ViewOf(*play) : PlayView::Angle();
    FrameView();
    if (order.byLevel) PrepareFootballers(*play);
    if (m_tipoMinijuego == Match) {
        SetFlags(m_team, m_rival);
        ShowPlayName();
    }
    InitJugada(*holder);
    if (order.opens && kind.varies) Opening::Begin(*holder, *m_ball, !IsJugadaBalonParado());
}

void JugadasMNG::PlaceMarkers(SceneObject& play, const Order& order) {
    for (SceneObject* child : play.Children()) {
        if (child->Name() == "Portero" && child != m_keeperObject)
            PlaceKeeper(*child, order.removeGoalkeeper || child->Position().z > 0);
        if (child->Name() != "Pelota") continue;
        const Vector3 place = child->Position();
        m_launcher->SetPosition({place.x, BallHeight, place.z});
        m_launcher->SetRotation(child->Rotation());
    }
}

// The tops of all that the player has to see before he swipes.
std::vector<Vector3> JugadasMNG::WhatMatters(const SceneObject& play) const {
    constexpr float Head = 8.2F, Bar = 10.8F;
    std::vector<Vector3> tops;
    constexpr float TooFarToShoot = 30;
    const bool passes = JugadaParams::Is(play, JugadaParams::Pase) || m_launcher->Position().z > TooFarToShoot;
    for (const SceneObject* child : play.Children()) {
        const Vector3 top = child->Position().Flat() + Up * Head;
        if (child->Name() == "Diana" || child->Name() == "Aro") tops.push_back(top);
        constexpr float Elbowroom = 2.5F;
        if (passes && child->Name().starts_with("Atacante"))
            for (const float side : {-Elbowroom, Elbowroom}) tops.push_back(top + m_launcher->RightAxis() * side);
        // Where a teammate runs to.
        if (passes && child->Name().starts_with("Carrera Atacante"))
            for (const SceneObject* point : child->Children()) tops.push_back(point->Position().Flat() + Up * Head);
    }
    if (PlayKind::Of(m_kind).hasGoal)
        for (const char* post : {"PosteDerReference", "PosteIzqReference"})
            if (const SceneObject* place = Scenes::Find(post)) tops.push_back(place->Position() + Up * Bar);
    return tops;
}

void JugadasMNG::FrameView() {
    m_framedAspect = Screen::Aspect();
    PlayView::Frame(*m_launcher, WhatMatters(*m_current), m_view);
}

// A window that gets another shape shows everybody again, as long as the ball waits.
void JugadasMNG::OnFrame() {
    if (!m_ball || !m_holder->IsActive() || m_ball->BallLaunched() || m_framedAspect == Screen::Aspect()) return;
    FrameView();
    m_ball->Camera().Require<CameraAspectRatioFix>().Widen();
    m_ball->Camera().ResetCamera();
}

// Markers lie where both posts are equally far from the ball's way to them: nearer to the ball he covers more, anywhere
// else he opens a corner.
void JugadasMNG::PlaceKeeper(SceneObject& marker, bool parked) {
    constexpr Vector3 OutOfPlay{0, -500, 1000};
    m_keeperObject->SetPosition(parked ? OutOfPlay : marker.Position());
    m_keeperObject->SetRotation(marker.Rotation());
    marker.SetActive(false);  // it has the keeper's name
    ScaleKeeper();
}

float JugadasMNG::SkillFor(MiniGameType kind) {
    static constexpr EnumTable<SkillTypes, float (*)()> Skills{
        {&Surroundings::Power, &Surroundings::Technique, &Surroundings::Freekicks, &Surroundings::Vision, nullptr}};
    const std::vector<SkillTypes>& helpful = PlayKind::Of(kind).skills;
    float sum = 0;
    for (const SkillTypes skill : helpful) sum += Skills[skill]();
    return helpful.empty() ? 0 : sum / static_cast<float>(helpful.size());
}

// Whoever defends the goal is late for what he has drilled. The last drills count the most.
float JugadasMNG::Mastery() const {
    const float skill = SkillFor(m_kind) / 100;
    return skill * skill * skill;
}

// Keepers grow with his level and with their side.
void JugadasMNG::SetDifficulty(SceneObject& play, int rival) {
    const bool isHardest = JugadaParams::Is(play, JugadaParams::Imposible);
    const auto level = static_cast<float>(Surroundings::Level());
    constexpr float MissesAgainstMaster = 0.7F;
    const float misses = (m_keeperByLevel.At(level) + m_keeperByTeam.At(Surroundings::StrengthOf(rival) / 100)) * 0.5F;
    m_keeper->FactorFallo = std::lerp(misses, MissesAgainstMaster, Mastery());
    m_keeper->FactorPosicionamiento = (level - 1) / 19;
    const bool maySuper = isHardest || JugadaParams::Is(play, JugadaParams::Pase);
    bool super = maySuper && Random::Real(0, 1) <= m_superHandsByLevel.At(level) * (1 - Mastery());
    if (Surroundings::HardMode() || (isHardest && JugadaParams::Is(play, JugadaParams::TiroLibre))) {
        m_keeper->FactorFallo = 0;
        super = true;
    }
    m_keeper->SuperHands(super);
}

// Their speed follows the strength of their side; the headers of attackers spread in passing and in the hardest plays.
void JugadasMNG::PrepareFootballers(SceneObject& play) {
    const bool spreads = IsPass() || JugadaParams::Is(play, JugadaParams::Imposible);
    constexpr float Slowest = 6.5F, Fastest = 10, LostAgainstMaster = 0.4F;
    for (SceneObject* child : play.Children()) {
        auto* footballer = child->Get<NPCBaseController>();
        if (!footballer) continue;
        const bool attacks = child->Name().contains("Atacante");
        if (spreads && attacks)
            footballer->FactorFalloAttacks = Surroundings::IsNewCareer() ? 0.9F : Random::Real(0.9F, 1.175F);
        if (m_tipoMinijuego != Match) continue;
        const float strength = attacks ? Surroundings::StrengthOfOwnSide() : Surroundings::StrengthOfRivals();
        const float speed = RMath::Remap(strength, 0, 100, Slowest, Fastest) + Random::Real(-0.25F, 0.25F);
        footballer->SetNpcSpeed(attacks ? speed : speed * (1 - LostAgainstMaster * Mastery()));
    }
}

void JugadasMNG::ScaleKeeper() {
    const float factor = (1 - m_technique / 100) * 2 + 1;
    for (BoxCollider* box : m_keeperObject->GetAllInChildren<BoxCollider>(true))
        if (box->Name().starts_with("Portero")) box->SetSize(box->Size() * factor);
}

void JugadasMNG::ShowPlayName() {
    if (!m_infoLabel) return;
    m_infoLabel->Object().SetActive(Surroundings::ShowsPlayNames());
    m_infoLabel->SetText(ReplaceAll(m_lastJugada, "/", "-"));
}

void JugadasMNG::SetFlags(int team, int rival) {
    const auto set = [](const std::string& address, int id) {
        const std::string flag = "Resources/Banderas/" + std::to_string(id);
        if (Texture::Has(flag)) Material::Load(address)->SetTexture("_MainTex", Texture::Load(flag));
    };
    set(m_flagMaterial, team);
    set(m_rivalFlagMaterial, rival);
}

void JugadasMNG::InitJugada(SceneObject& play) {
    OvGameEventsMNG::Instance().ClearQueue();
    play.SetActive(true);
    IAComunicator::Instance().ResetComunicator();
    m_ball->ResetAllBall();
    m_ball->Celebrated.Add(this, &JugadasMNG::Celebrate);
    m_ball->CelebrationEnded.Add(this, &JugadasMNG::EndCelebration);
    m_keeper->InitPortero();
    m_keeper->ResetStatus();
    if (m_tipoMinijuego != Match) return;
    SoundMNG::Required().SoundCrowd2();
}

// Confetti, white and in the colour of the user's side. The fans are those of the home side: they leave their seats, or
// sit still.
void JugadasMNG::Celebrate() {
    if (const NPCBaseController* scorer = m_ball->Kicker())
        m_confetti->Child("Scorer")->SetPosition(scorer->GetClosestCelebrationTarget());
    const Color ownColor = MaterialsMNG::Required().playerMainColor.WithAlpha(1);
    for (ParticleSystem* confetti : m_confetti->GetAllInChildren<ParticleSystem>()) {
        if (confetti->Name() == "Coloured") confetti->SetColor(ownColor);
        confetti->Play();
    }
    SetCrowdJumps(Surroundings::IsAtHome() ? 1.7F : 0.0F);
    constexpr float JoySeconds = 4.5F;
    After(JoySeconds, &JugadasMNG::CalmCrowd);
}
void JugadasMNG::EndCelebration() {
    for (ParticleSystem* confetti : m_confetti->GetAllInChildren<ParticleSystem>()) {
        confetti->Stop();
        confetti->Clear();
    }
    CancelAfter(&JugadasMNG::CalmCrowd);
    CalmCrowd();
}

void JugadasMNG::CalmCrowd() { SetCrowdJumps(0.5F); }
void JugadasMNG::SetCrowdJumps(float height) {
    for (Bob* fans : Scenes::FindComponents<Bob>()) fans->SetHeight(height);
    constexpr float EachHimself = 0.024F;
    Material::Load("Assets/ArtRes/Models/Stadium/Crowd")->SetNumber("_Joy", height * EachHimself);
}

void JugadasMNG::DestruirJugadores() {
    ++m_buildNumber;  // whatever is still loading is given up
    Clock::SetScale(1);
    if (auto* slider = TeammateShootController::Instance()) slider->Reset();  // drills have none
    if (m_holder) {
        EndCelebration();
        Require<BocadillosManager>().HideAll();
        m_holder->Destroy();
    }
    m_holder = m_current = m_launcher = m_keeperObject = nullptr;
    m_ball = nullptr;
    m_keeper = nullptr;
}

void JugadasMNG::AnimPopup(std::string_view text, bool showDistance) {
    if (!m_popUp) return;
    m_popUp->SetActive(true);
    auto* info = m_popUp->Find<Label>("Label_JuegoInfo");
    info->Require<Tween>().JumpToStart();
    info->Require<Tween>().PlayForward();
    info->SetText(text);
    if (m_tipoMinijuego != Match || !m_ball) return;
    auto* distance = info->Find<Label>("LabelDistancia");
    distance->SetText(format("{} {}", Surroundings::ShownDistance(static_cast<float>(m_ball->MetrosDisparo())),
                             Localized(Surroundings::ShowsMetres() ? "K_Meters" : "K_Yards")));
    distance->Object().SetActive(showDistance);
}

}  // namespace kickvane
