#pragma once

#include <string>
#include <utility>

namespace kickvane {

class PartidoMNG;
struct CountedFigures;

// What the plays ask of the career around them and what they tell it. Without a career (tests, the developer's build)
// everything answers with Alone().
class Surroundings {
public:
    struct Values {
        bool match = true, training = false;
        float power = 50, technique = 50, freekicks = 50, vision = 50;  // 0 to 100
        int level = 10;
        int shirtNumber = 9;
        float winProbability = 50;  // percent
        bool hardMode = false;
        float ownStrength = 60, rivalStrength = 60;  // 0 to 100
        int nextPlay = 0;                            // number within its family; 0: any
        float sliderPrecision = 0.1F;                // of teammates' shots where no slider is shown
    };
    static Values& Alone();
    static bool IsAlone();
    // For as long as the match runs; none outside it.
    static void SetMatch(PartidoMNG* match);
    static PartidoMNG* Match();

    static bool IsMatch();
    static bool IsTraining();
    static float Power();
    static float Technique();
    static float Freekicks();
    static float Vision();
    static int Level();
    static int ShirtNumber();
    static float WinProbability();
    static bool HardMode();

    // 0 to 100.
    static float StrengthOf(int team);
    static float StrengthOfOwnSide();
    static float StrengthOfRivals();
    static bool IsNewCareer();  // fewer than eleven matches so far
    // Attackers and defenders of the next match.
    static std::pair<int, int> NextTeams();
    static bool IsAtHome();
    // Which play of the family comes now: 1 to count, not one of the last ones.
    static int NextPlay(int count, const std::string& family);

    // --- the slider of teammates' shots
    static bool FocusActive();
    static bool TimeWarpActive();
    static bool IsSliderTaught();
    static void SetSliderTaught();

    // The tutorial runs, or runs at the step of its first match.
    static bool InTutorial();
    static bool InTutorialMatch();

    static bool ShowsMetres();
    static int ShownDistance(float metres);         // in the unit that he chose
    static std::string DistanceText(float metres);  // "10 m", "11 yd"
    static bool ShowsPlayNames();                   // for developers
    static float TimeOutSeconds();                  // how long a ball may lie still
    static float BallTurnsDegreesPerSecond();
    static float MaxShootDistance();  // from which a teammate shoots

    static void NoteLength(float CountedFigures::* longest, float metres);  // of a pass or goal of the match
    static void GoalScored();                                               // tells the match
};

}  // namespace kickvane
