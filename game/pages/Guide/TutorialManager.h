#pragma once

#include <functional>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "game/career/Player/GuideProgress.h"

namespace kickvane {

class CompeticionBase;
class Encuentro;
class TutorialGuide;
class TutorialSpot;
enum class MainNavContainer;

// Where a career stands with its guided start, and everything that the guide does. Many screens ask it whether they may
// show up yet.
class TutorialManager : public GuideProgress, public engine::Single<TutorialManager> {
public:
    using engine::Single<TutorialManager>::Instance, engine::Single<TutorialManager>::Required;

    engine::Event<> OnBoosterTutorialMatchFinished;

    // --- for developers; fields of the template
    bool DEBUG_SkipTutorialMatch = false;  // a new player goes on to the clubs at once
    bool DEBUG_SkipTutorialMenu = false;   // no lessons in the menu
    bool DEBUG_JumpToStep = false;         // a career that is loaded begins at DEBUG_Step
    TutorialSteps DEBUG_Step = TutorialSteps::FirstMatch;

    // Leaves out all that is left of it.
    void SkipTutorial();
    void ResetTutorial();  // Nothing calls it yet.

    // --- from a new player to his first club
    // Who he has said he is, until a career knows it: the game may end before. Nothing for nobody.
    static engine::Json NewPlayer();
    static void RememberNewPlayer(bool hasWonFinal);
    bool ResumeAfterFinal();  // false when he has still to win it
    void StartTutorialMatch(const std::string& playerName, int nationId, int shirtNumber);
    void HandleTutorialMatch();  // once both teams stand on the pitch
    // After the last goal's celebration: the menu comes next.
    void OnTutorialMatchFinished();
    void StartTutorialSelectTeam();
    // Players who come through the customer feed choose their name after the match, or before it: 1 or 0.
    static int GainCustomerId();
    bool IsGainCustomersRenameTutorialPending() const;

    // --- the guided first career
    void StartFirstMatchTutorial();
    // His relations are about to be shown, one after a tap.
    void RelationsTutorialStart();

    // --- tactics
    bool IsBoosterTutorialCompleted() const;
    void MarkBoosterTutorialCompleted();
    bool TryBeginBoosterTutorialFromMenu();
    void StartBoosterTutorial();
    // Something more urgent comes up. The lesson goes on when the menu is back.
    void HideBoosterTutorial();

    // --- later lessons, each once
    void OnBackToMainNavigation();
    void StartCustomizationTutorial();
    void StartNegotiationTutorial();
    bool HasLearntToNegotiate() const;       // nobody talks against the clock before
    void ClearNegotiationTutorial();         // now he has
    static bool CheckNegotiationTutorial();  // it is still to come. Nothing asks yet.
    void StartBootsLostTutorial();
    void OnTakenOff();
    void StartBenchTutorial();

    // --- the girl who explains it all, in the menu and in a match
    static constexpr int TUTOGIRL_LEFT = 0, TUTOGIRL_RIGHT = 1, TUTOGIRL_NONE = -1;
    static constexpr int TUTOTEXT_MIDDLE = 0, TUTOTEXT_TOP = 1, TUTOTEXT_MIDDLE2 = 2, TUTOTEXT_BOTTOM = -1;
    void ShowTutoGirl(int girl, int balloon, const std::string& text, float delay);
    void ChangeBalloonText(const std::string& text);
    void HideTutoGirl(bool instant);
    // After a tap, or when the time is up. Taps don't count during the delay.
    engine::Task<> HideTutoGirlOnTap(bool instant, float delay, float time);
    void HideTutoGirlOnTap(std::function<void()> callback, bool instant, float delay, float time);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    // --- from step to step
    void ShowTutorial();
    void Resume();  // at the current step, in a career that has just been loaded
    using Lesson = engine::Task<> (TutorialManager::*)();
    void Begin(Lesson lesson);        // ends the one before
    void BeginAtHome(Lesson lesson);  // once nothing else is told there
    engine::Task<> LeadOn();
    void StopLesson();
    engine::Task<> TutorialEnd();
    static bool ShouldShowGainCustomersRenameTutorial();
    void ShowRename();
    void CompleteGainCustomersRenameTutorial();
    engine::Task<> WelcomeToClubs();

    // --- the guided first career
    void StartTrainingAndEnergyTutorial() { SetTutorialProgress(TutorialSteps::TrainingAndEnergy, 0, true); }
    void StartSecondMatchTutorial() { SetTutorialProgress(TutorialSteps::SecondMatch, 0, true); }
    void StartBootsTutorial() { SetTutorialProgress(TutorialSteps::Boots, 0, true); }
    void StartThirdMatchTutorial() { SetTutorialProgress(TutorialSteps::ThirdMatch, 0, true); }
    static void RefillEnergy();
    engine::Task<> HandleFirstMatchTutorial();
    engine::Task<> HandleTrainingAndEnergyTutorial();
    engine::Task<> LearnToTrain();
    engine::Task<> FillUpEnergy();
    engine::Task<> HandleSecondMatchTutorial();
    engine::Task<> HandleBootsTutorial();
    engine::Task<> HandleThirdMatchTutorial();
    engine::Task<> ShowRelationsTutorial();
    // What she says on the way: in the menu, before the table, before the map; nothing where a text is empty.
    struct MatchTalk {
        int number = 0;  // of the match in his career; 0 for any
        const char *menu = "", *table = "", *map = "";
    };
    // From the menu to the kick-off, and until the match is over. False when he has played it: it counts with its final
    // whistle, and he may have closed the game on the pages after it.
    engine::Task<bool> PlayMatch(MatchTalk talk);
    void Advance(int progress) { m_currentStepProgress = progress; }

    // --- tactics
    engine::Task<> HandleBoosterTutorial();
    engine::Task<> PlayWithBooster();
    engine::Task<> OpenFreeCrate();
    engine::Task<> EquipBoosters();

    // --- later lessons
    bool IsNegotiationPostponed() const;
    engine::Task<> HandleCustomizationTutorial();
    engine::Task<> HandleNegotiationTutorial();
    engine::Task<> HandleBootsLostTutorial();
    engine::Task<> HandleBenchTutorial();

    // --- showing the way
    static TutorialGuide* Guide();
    static engine::SceneObject* TutorialPanel();  // of the menu; none elsewhere
    static TutorialSpot* Spot(const char* name);
    void Say(int girl, int balloon, const char* key, float delay = 0);
    void SayNext(const char* key);  // in the same balloon
    // Her hand points there until it is so.
    engine::Task<> PointAt(const char* spot, std::function<bool()> isDone);
    engine::Task<> Tapped(const char* spot);
    engine::Task<> LeadTo(const char* spot, MainNavContainer page);
    static void HideSpots();
    static engine::Task<> Loaded();
    static engine::Task<> MenuShown();

    // --- the career's record of it
    void LoadTutorial(int profile);
    void CheckTutorialData();
    bool LoadData();
    bool HasTutorialData() const;
    void ForceTutorialData();
    void Take(const engine::Json& record);

    engine::TaskHandle m_lesson;
};

}  // namespace kickvane
