#include "game/pages/Contracts/HandShakeMinigame.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Page.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Tween.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Contracts/NewContractPopUp.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(HandShakeMinigame);

namespace {

constexpr int TryAgainRelation = 50, TryAgainPrice = 20, StrongClub = 81, MostFailedLessons = 3;
constexpr float SpriteSeconds = 0.1F, HideSeconds = 0.05F, OutcomeSeconds = 2, TickSeconds = 5;
constexpr const char* LessonPanel = "UI Root/TutorialGUI/Panel_Tutorial/TutoHandShakeGame";

RelacionesMNG& Relations() { return RelacionesMNG::Required(); }
bool CoachAllowsAnotherTry() { return Relations().getRelacionByName(RelacionesMNG::COACH) >= TryAgainRelation; }

void ShowLessonPanel(bool shown) {
    if (SceneObject* panel = Scenes::Find(LessonPanel)) panel->SetActive(shown);
}

}  // namespace

void HandShakeMinigame::DescribeFields(FieldList& fields) {
    fields("tuning", m_tuning);
    fields("resetSpeed", m_resetSpeed);
    fields("newContractPopUp", m_newContractPopUp);
}

void HandShakeMinigame::SetNegotiationConditions(const ContractTerms& base, const ContractTerms& current,
                                                 const ContractTerms& most, int teamStrength, int teamId) {
    m_talks.emplace(m_tuning);
    m_talks->SetConditions(base, current, most, teamStrength);
    m_teamStrength = teamStrength;
    m_teamId = teamId;
}

void HandShakeMinigame::ShowHandShakeMinigame() {
    if (!TutorialManager::Required().HasLearntToNegotiate()) SetTutorialMode();
    SetReferences();
    m_talks->Restart();
    m_phase = Phase::Playing;
    m_sinks = false;
    HideHands(false);
    EnemyBehaviour();
    GraphicsUpdate();
    Every(m_tuning.reactionTime, m_tuning.reactionTime, &HandShakeMinigame::EnemyBehaviour);
    Every(SpriteSeconds, SpriteSeconds, &HandShakeMinigame::GraphicsUpdate);
    if (m_isLesson) {
        Find<Label>("Container_Timer/Label_Time")->SetText("-");
        if (m_lesson == TutorialState::BALLOON_1) {
            ShowLessonPanel(true);
            ShowBalloon(1);
        }
    } else {
        TimeUpdate();
        Every(1, 1, &HandShakeMinigame::TimeUpdate);
    }
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Negotiation);
    ShowHands();
}

void HandShakeMinigame::OnDestroyed() { ShowLessonPanel(false); }

// --- the player's arm

void HandShakeMinigame::SetInitialY(float y) { m_touchDelta = m_talks->ArmY() - y; }

// A finger below the arm moves it from where it is; the arm jumps to a finger above it.
void HandShakeMinigame::MoveArm(float y) {
    if (m_phase != Phase::Playing) return;
    float arm = y + std::max(m_touchDelta, 0.0F);
    if (arm < HandShakeTalks::MIN_Y) {
        SetInitialY(y);
        arm = HandShakeTalks::MIN_Y;
    }
    m_talks->SetArmY(std::min(arm, HandShakeTalks::MAX_Y));
}

// --- the game

void HandShakeMinigame::OnFrame() {
    if (m_isLesson) TutorialFlow();
    if (m_phase != Phase::Playing) return;
    const float seconds = Clock::FrameSeconds();
    if (m_sinks) m_talks->SinkArm(m_resetSpeed * seconds * Page::Height / 2);
    m_talks->Advance(seconds);
    ShowHands();
    if (m_talks->HandsMeet()) ShowHandShakeAnimation();
}

void HandShakeMinigame::EnemyBehaviour() {
    const int offer = m_talks->Offer().salary;
    const auto move = m_talks->Decide();
    UpdateSalary();
    SoundMNG& sounds = SoundMNG::Required();

    if (move == HandShakeTalks::Move::PullsBack) sounds.SoundSfxSwipe();
    if (move != HandShakeTalks::Move::Waits && m_talks->Offer().salary > offer) sounds.SoundSfxNegotiationCoinGain();
}

void HandShakeMinigame::GraphicsUpdate() {
    const float distance = m_talks->Distance();
    const char* hand = distance < HandShakeTalks::Range / 3       ? "HandShake_03"
                       : distance < HandShakeTalks::Range * 2 / 3 ? "HandShake_02"
                                                                  : "HandShake_01";
    m_user->Find<Sprite>("HandShake")->SetSprite(hand);
    m_club->Find<Sprite>("HandShake")->SetSprite(std::string(hand) + "_Down");
    if (m_phase == Phase::Playing && m_talks->HandsTouch()) ShowHandShakeAnimation();
}

void HandShakeMinigame::TimeUpdate() {
    if (!m_talks->IsTimeOver()) return ShowClock();
    if (m_phase != Phase::Playing) return;
    StopPlay(Phase::Over);
    NegotiationFailed();
}

void HandShakeMinigame::StopPlay(Phase next) {
    m_phase = next;
    CancelAfter(&HandShakeMinigame::EnemyBehaviour);
    CancelAfter(&HandShakeMinigame::GraphicsUpdate);
    CancelAfter(&HandShakeMinigame::TimeUpdate);
    SoundMNG::Required().SoundStopTiempoTic();
}

void HandShakeMinigame::ShowHandShakeAnimation() {
    if (m_phase == Phase::Agreed) return;
    StopPlay(Phase::Agreed);
    m_struck = m_talks->Offer();
    SceneObject* hands = Child("Animation_HandShakeGame");
    hands->SetLocalPosition(m_club->LocalPosition());
    hands->Child("Deal")->SetActive(!m_isLesson || m_talks->HasPassedMiddle());  // else he has to try again
    hands->SetActive(true);
    SoundMNG::Required().SoundSfxNegotiationHandshake();
    After(HideSeconds, [this] { HideHands(true); });
    if (m_isLesson) return;
    // His already while they shake hands.
    m_mode == Mode::NewContract ? OnStruckCallback(m_struck) : EndTry(m_struck);
    After(OutcomeSeconds, &HandShakeMinigame::NegotiationSuccess);
}

void HandShakeMinigame::Restart() {
    StopPlay(Phase::Over);
    ShowHandShakeMinigame();
}

// --- what comes of it

// The wait for the next talks begins, whatever came of these.
void HandShakeMinigame::EndTry(const ContractTerms& terms) {
    const Files::Together together;
    Stakes::Settle();
    RenewalRules::BeginWait();
    RenewalRules::ForgetMessages();
    ProgressionMNG& progression = ProgressionMNG::Required();
    progression.GetContract()->SetCurrent(terms);
    progression.SaveContractData();
}

void HandShakeMinigame::NegotiationSuccess() {
    if (m_mode == Mode::NewContract) return Finish(m_struck);
    ShowYourNewContractPopup(true);
}

void HandShakeMinigame::NegotiationFailed() {
    SoundMNG::Required().SoundCancel();
    if (m_mode == Mode::NewContract) {
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_HandShake_NoDeal"));
        return Finish(m_talks->Base());
    }
    EndTry(m_talks->Current());  // what he had struck before another try is gone
    ShowYourNewContractPopup(false);
}

// Whoever hears it destroys the game.
void HandShakeMinigame::Finish(const ContractTerms& terms) {
    CancelAllAfter();
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
    OnNegotiationFinishedCallback(terms);
}

void HandShakeMinigame::ShowYourNewContractPopup(bool success) {
    m_popUp = Instantiate(m_newContractPopUp, &Object())->Get<NewContractPopUp>();
    const ContractTerms now = m_talks->Current(), next = success ? m_struck : now;
    m_popUp->Show(m_teamId, now, next, success);
    m_popUp->Find<Label>("Container_Base/Button_Renew/Label_Price")
        ->SetText(LocalizedPercent(Relations().ShownChange(RelacionesMNG::COACH, -TryAgainPrice)));
    m_popUp->Find<Button>("Container_Base/Button_Renew")->SetInteractive(CoachAllowsAnotherTry());
    m_popUp->Renew.Add(this, &HandShakeMinigame::OnRenewClicked);
    m_popUp->Accept.Add(this, [this, next] { Finish(next); });
    m_popUp->Cancel.Add(this, [this, now] { Finish(now); });
}

void HandShakeMinigame::OnRenewClicked() {
    if (!CoachAllowsAnotherTry()) return;
    m_popUp->Lock();
    {
        const Files::Together together;
        Relations().IncrementarRelacion(RelacionesMNG::COACH, -TryAgainPrice);
        Stakes::PutTrust(TryAgainPrice);
    }
    const auto strength = static_cast<float>(FootballWorld::Current().GetEquipo(m_teamId).Fuerza());
    m_talks->SetDifficulty(std::clamp(strength * 1.05F, 0.0F, 100.0F));
    After(OutcomeSeconds, &HandShakeMinigame::DestroyPanelAndReset);
}

void HandShakeMinigame::DestroyPanelAndReset() {
    if (m_popUp) m_popUp->Object().Destroy();
    Restart();
}

// --- the lesson

void HandShakeMinigame::ShowBalloon(int number) {
    for (const int one : {1, 2}) {
        SceneObject* balloon = Child("Balloon_HandShakeGame_0" + std::to_string(one));
        balloon->SetActive(one == number);
        balloon->Child("Icon_Tick")->SetActive(false);
    }
}

void HandShakeMinigame::TutorialFlow() {
    const auto tick = [this](int balloon, auto then) {
        m_lesson = TutorialState::STANDBY;
        Child("Balloon_HandShakeGame_0" + std::to_string(balloon) + "/Icon_Tick")->SetActive(true);
        After(1, then);
    };
    switch (m_lesson) {
        case TutorialState::BALLOON_1:
            // He was asked to lift it a little. The club's hand also finds one that stays low; after that he can't.
            if (m_talks->ArmShare() <= 0.1F && m_phase != Phase::Agreed) return;
            m_lesson = TutorialState::BALLOON_1_CHECK;
            return ShowLessonPanel(false);
        case TutorialState::BALLOON_1_CHECK:
            return tick(1, [this] {
                m_lesson = TutorialState::BALLOON_2;
                ShowBalloon(2);
            });
        case TutorialState::BALLOON_2:
            if (m_phase != Phase::Agreed) return;
            // He let the club come down past the middle, or never will.
            if (m_talks->HasPassedMiddle() || ++m_failedLessons > MostFailedLessons) {
                m_lesson = TutorialState::BALLOON_2_CHECK;
                return;
            }
            m_lesson = TutorialState::STANDBY;
            ShowBalloon(0);
            OvPopUpMNG::Required().ShowPopUpOk(Localized("K_HandShake_Tuto03"), "", Localized("K_Ok"),
                                               OvPopUpMNG::While(this, [this](PopUpButtons) { FailLesson(); }), true);
            return;
        case TutorialState::BALLOON_2_CHECK:
            return tick(2, [this] {
                ShowBalloon(0);
                OvPopUpMNG::Required().ShowPopUpOk(Localized("K_HandShake_Tuto04"), "", Localized("K_Ok"),
                                                   OvPopUpMNG::While(this, [this](PopUpButtons) { PassLesson(); }),
                                                   true);
            });
        case TutorialState::STANDBY:
            return;
    }
}

void HandShakeMinigame::FailLesson() {
    OvPopUpMNG::Required().DismissPopUp();
    Restart();
    m_lesson = TutorialState::BALLOON_2;
    ShowBalloon(2);
}

// From here on it's for real, against the clock.
void HandShakeMinigame::PassLesson() {
    m_isLesson = false;
    TutorialManager::Required().ClearNegotiationTutorial();
    OvPopUpMNG::Required().DismissPopUp();
    Restart();
}

// --- the picture

void HandShakeMinigame::SetReferences() {
    m_user = Child("Arm_User");
    m_club = Child("Arm_Offer");
    ShowBalloon(0);
    for (const auto& arm : {m_user, m_club}) arm->Child("Line")->SetActive(m_teamStrength < StrongClub);
    Child("Animation_HandShakeGame")->SetActive(false);
    DressHands();
}

// He wears his club's colours and his own skin, the club's man a suit.
void HandShakeMinigame::DressHands() {
    PlayerMNG& player = PlayerMNG::Required();
    const EquipoBase& team = FootballWorld::Current().GetEquipo(player.EquipoID());
    const Color skin = Avatar3DMNG::SkinColour(player.GetUserProfileData().SkinColor);
    const Color other = Avatar3DMNG::SkinColour("color" + std::to_string(1 + (m_teamId + 2) % 6));
    for (const char* part : {"Arm_User/HandShake", "Animation_HandShakeGame/Hands/Lower"})
        Find<Sprite>(part)->SetColor(skin);
    for (const char* part : {"Arm_Offer/HandShake", "Animation_HandShakeGame/Hands/Upper"})
        Find<Sprite>(part)->SetColor(other);
    for (const std::string arm : {"Arm_User/", "Animation_HandShakeGame/Hands/"}) {
        for (const char* part : {"HandShake_Arm", "HandShake_Tshirt"})
            Find<Sprite>(arm + part)->SetColor(team.ColorLocal1());
        Find<Sprite>(arm + "Cuff")->SetColor(team.ColorLocal2());
    }
}

// Near each other the hands begin to shake, and the light between them to burn.
void HandShakeMinigame::ShowHands() {
    const float nearness = std::clamp(1 - m_talks->Distance() / m_tuning.followDistance, 0.0F, 1.0F);
    const auto time = static_cast<float>(std::fmod(Clock::Time(), 60));
    const auto tremble = [&](float speed) { return 5 * nearness * std::sin(time * speed); };
    m_user->SetLocalPosition({m_user->LocalPosition().x, m_talks->ArmY(), 0});
    m_club->SetLocalPosition({m_club->LocalPosition().x, m_talks->ClubY(), 0});
    m_user->Find<Sprite>("HandShake")
        ->Object()
        .SetLocalPosition({tremble(47), m_user->Child("HandShake")->LocalPosition().y, 0});
    m_club->Find<Sprite>("HandShake")
        ->Object()
        .SetLocalPosition({tremble(41), m_club->Child("HandShake")->LocalPosition().y, 0});
    auto* spark = Find<Sprite>("Spark");
    spark->SetAlpha(0.9F * nearness);
    spark->Object().SetLocalPosition({m_user->LocalPosition().x, (m_talks->ArmY() + m_talks->ClubY()) / 2, 0});
}

void HandShakeMinigame::HideHands(bool hidden) {
    for (const char* part : {"HandShake_Arm", "HandShake", "HandShake_Tshirt", "Cuff"})
        m_user->Child(part)->SetActive(!hidden);
    m_club->SetActive(!hidden);
    Child("Spark")->SetActive(!hidden);
    if (!hidden) Child("Animation_HandShakeGame")->SetActive(false);
}

void HandShakeMinigame::UpdateSalary() {
    const ContractTerms &offer = m_talks->Offer(), &now = m_talks->Current();
    ShowDifference("Salary", offer.salary, now.salary);
    ShowDifference("Goals", offer.goals, now.goals);
    ShowDifference("Assists", offer.assists, now.assists);
    Find<ProgressBar>("Meter/Bar")->SetValue(m_talks->OfferShare());
}

void HandShakeMinigame::ShowDifference(const char* row, int offer, int now) {
    const std::string path = format("Data_Negotiation/Base_Row_{0}/Label_{0}", row);
    Find<Label>(path + "_Offer")->SetNumber(offer);
    auto* difference = Find<Label>(path + "_Num");
    difference->SetText((offer >= now ? "+" : "") + LocalizedNumber(offer - now));
    difference->SetColor(Color::Parse(offer >= now ? "#0768A8FF" : "#AB1010FF").value());
}

void HandShakeMinigame::ShowClock() {
    const int left = m_talks->SecondsLeft();
    auto* label = Find<Label>("Container_Timer/Label_Time");
    label->SetText(std::to_string(left) + "\"");
    const bool hurries = static_cast<float>(left) <= TickSeconds;
    label->SetPaint(Theme::GetPaint(hurries ? "yellow" : "white"));
    if (!hurries) return;
    Find<TweenScale>("Container_Timer")->ResetToBeginning();
    Find<TweenScale>("Container_Timer")->PlayForward();
    SoundMNG::Required().SoundTiempoTic();
}

}  // namespace kickvane
