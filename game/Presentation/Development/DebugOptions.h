#pragma once

#include <span>
#include <string_view>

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

private:
    // The weeks before this one, at once; his matches are won.
    static void PlayUntil(int week, bool settlesMatches);
};

}  // namespace kickvane
