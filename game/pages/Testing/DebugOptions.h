#pragma once

#include <span>
#include <string_view>

#include "engine/core/Event.h"

namespace kickvane {

// Shortcuts to states that testers need, by the game's own ways. `tools/drive` calls them by name.
class DebugOptions {
public:
    struct Option {
        std::string_view name;
        void (DebugOptions::*run)();
    };
    static DebugOptions& Current();
    static std::span<const Option> All();

    int WeekToGo = 2;

    // For a panel that lists the options; there is none yet.
    struct NumberRangeAttribute {
        double Min, Max;
    };
    struct IncrementAttribute {
        double Increment;
    };
    struct SortAttribute {
        int SortPriority;
    };
    struct DisplayNameAttribute {
        std::string_view Name;
    };
    engine::Event<DebugOptions&, std::string_view> PropertyChanged;
    void OnPropertyChanged(std::string_view property) { PropertyChanged(*this, property); }

    // --- wealth and rewards
    void TestRegalos();
    void AllAppearanceItems();
    void ResetPacks();
    void WasteXPBooster();
    void ZeroCoinsGems();
    // --- the footballer
    void AllTrainingFull();
    void IncreaseLevel();
    void DecreaseLevel();
    void SkipTutorial();
    void ForceTransfers();
    // --- matches
    void FastNormal();
    void WinMatchOn();
    void WinMatchOff();
    void FiveGoals();
    void TwoGoals();
    void ForcePenalty();
    void ToggleShowPlaysName();
    // --- the season
    void ForceNationalMatchs();
    void FinishSeason();
    void GoToWeek();

    // --- without effect: events never check the version, no screen asks for the podium, and there is one backend
    void SkipVersionEvents() {}
    void ShowPodiumNextMatch() {}
    void TestingBackendOn() {}
    void NormalBackendOn() {}
    void MarkInsideTestingGroupAB() {}
    void MarkOutsideTestingGroupAB() {}
    void MarkQADevice() {}
    void MarkNormalDevice() {}

private:
    // The weeks before this one, at once; his matches are won.
    static void PlayUntil(int week, bool settlesMatches);
};

}  // namespace kickvane
