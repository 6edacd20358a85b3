#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "game/career/Contracts/HandShakeTalks.h"

namespace kickvane {

class NewContractPopUp;

// A contract is agreed by a handshake: the player drags his hand up, the club's comes down, and the clock runs. Whoever
// starts it sets the conditions and the mode, shows it, and listens; the listener destroys it.
class HandShakeMinigame : public engine::Component {
public:
    enum class TutorialState { STANDBY, BALLOON_1, BALLOON_1_CHECK, BALLOON_2, BALLOON_2_CHECK };

    // Once, at the very end: what the contract is to keep.
    engine::Event<ContractTerms> OnNegotiationFinishedCallback;
    engine::Event<ContractTerms> OnStruckCallback;  // with another club, as soon as they shake hands

    void SetNegotiationConditions(const ContractTerms& base, const ContractTerms& current, const ContractTerms& most,
                                  int teamStrength, int teamId);
    void SetRenewMode() { m_mode = Mode::Renewal; }
    void SetNewContractMode() { m_mode = Mode::NewContract; }
    void SetTutorialMode() { m_isLesson = true; }  // what it is about comes after the lesson
    void ShowHandShakeMinigame();
    const HandShakeTalks& Talks() const { return *m_talks; }

    // --- the finger on the player's arm, in page units
    void SetInitialY(float y);
    void MoveArm(float y);
    void ResetArmPosition() { m_sinks = true; }
    void CancelReset() { m_sinks = false; }

    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    enum class Mode { Renewal, NewContract };
    enum class Phase { Over, Playing, Agreed };

    // --- the picture
    void SetReferences();
    void DressHands();
    void ShowHands();
    void UpdateSalary();
    void ShowDifference(const char* row, int offer, int now);
    void ShowClock();
    void HideHands(bool hidden);

    // --- the game
    void EnemyBehaviour();
    void GraphicsUpdate();
    void TimeUpdate();
    void StopPlay(Phase next);
    void ShowHandShakeAnimation();
    void Restart();

    // --- what comes of it
    static void EndTry(const ContractTerms& terms);
    void NegotiationSuccess();
    void NegotiationFailed();
    void Finish(const ContractTerms& terms);

    void ShowYourNewContractPopup(bool success);
    void OnRenewClicked();
    void DestroyPanelAndReset();

    // --- the lesson
    void TutorialFlow();
    void ShowBalloon(int number);
    void FailLesson();
    void PassLesson();

    HandShakeTalks::Tuning m_tuning;
    std::optional<HandShakeTalks> m_talks;
    engine::TemplateName m_newContractPopUp;
    engine::Ref<NewContractPopUp> m_popUp;
    engine::Ref<engine::SceneObject> m_user, m_club;
    ContractTerms m_struck;
    float m_resetSpeed = 1, m_touchDelta = 0;
    int m_teamStrength = 0, m_teamId = 0, m_failedLessons = 0;
    Mode m_mode = Mode::Renewal;
    bool m_isLesson = false;
    Phase m_phase = Phase::Over;
    bool m_sinks = false;  // the arm, since he let it go
    TutorialState m_lesson = TutorialState::BALLOON_1;
};

}  // namespace kickvane
