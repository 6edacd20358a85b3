#include "game/pages/Guide/TutorialManager.h"

#include <stdexcept>

#include "engine/core/EnumNames.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/system/Saving/SaveFile.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {
namespace {

ENGINE_LASTING(TutorialManager);

using Steps = TutorialManager::TutorialSteps;
using engine::Settings;

const CareerFile ProgressFile("Tutorial");  // which GuideProgress writes

Steps StepOf(const std::string& name) {
    if (const auto step = engine::EnumNamed<Steps>(name)) return *step;
    throw std::runtime_error("the tutorial has no step \"" + name + "\"");
}

}  // namespace

void TutorialManager::DescribeFields(engine::FieldList& fields) {
    fields("skipMatch", DEBUG_SkipTutorialMatch);
    fields("skipMenu", DEBUG_SkipTutorialMenu);
    fields("jumpToStep", DEBUG_JumpToStep);
    fields("step", DEBUG_Step);
}

void TutorialManager::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &TutorialManager::LoadTutorial);
}

// --- from step to step

void TutorialManager::StopLesson() {
    m_lesson.Stop();
    HideTutoGirl(true);
    HideSpots();
}

void TutorialManager::Begin(Lesson lesson) {
    StopLesson();
    m_lesson = Run((this->*lesson)());
}

void TutorialManager::BeginAtHome(Lesson lesson) {
    StopLesson();
    MenuNews::Tell(MenuNews::Kind::Lesson, [=, this] { Begin(lesson); });
}

void TutorialManager::ShowTutorial() { Begin(&TutorialManager::LeadOn); }

void TutorialManager::Resume() {
    switch (CurrentStep) {
        case Steps::PostMatchRelations:  // they are explained after a match only, and that is over
        case Steps::ProfileCustomization:
            return StartCustomizationTutorial();
        case Steps::Negotiation:
            return BeginAtHome(&TutorialManager::HandleNegotiationTutorial);
        case Steps::End:
            return Begin(&TutorialManager::TutorialEnd);
        default:
            ShowTutorial();
    }
}

engine::Task<> TutorialManager::LeadOn() {
    while (m_playingTutorial) {
        switch (CurrentStep) {
            case Steps::SelectTeam:  // he has a club by now
                co_await MenuShown();
                CompetitionManager::Required().InitCurrentTemporadaGUI();
                SetTutorialProgress(Steps::FirstMatch, 0, true);
                break;
            case Steps::FirstMatch:
                co_await HandleFirstMatchTutorial();
                break;
            case Steps::TrainingAndEnergy:
                co_await HandleTrainingAndEnergyTutorial();
                break;
            case Steps::SecondMatch:
                co_await HandleSecondMatchTutorial();
                break;
            case Steps::Boots:
                co_await HandleBootsTutorial();
                break;
            case Steps::ThirdMatch:
                co_await HandleThirdMatchTutorial();
                break;
            case Steps::PostMatchRelations:
                co_await engine::NextFrame();
                break;  // his page after the match asks for it
            case Steps::Boosters:
                co_await HandleBoosterTutorial();
                break;
            default:
                co_return;
        }
    }
}

engine::Task<> TutorialManager::TutorialEnd() {
    co_await MenuShown();
    MainMenu::Required().CenterOnMainNav();
    Say(TUTOGIRL_LEFT, TUTOTEXT_TOP, "K_Tutorial_End");
    co_await HideTutoGirlOnTap(false, 0.75F, 8);
    FinishTutorial();
}

void TutorialManager::SkipTutorial() {
    StopLesson();
    TutorialBoosterMatchEnable = false;
    MarkBoosterTutorialCompleted();
    FinishTutorial();
}

void TutorialManager::ResetTutorial() {
    StopLesson();
    SetTutorialProgress(Steps::ConfigPlayer, 0, true);
}

// --- the career's record of it

// Only for the first career that is loaded: another one comes with a new manager.
void TutorialManager::LoadTutorial(int) {
    ProfileManager::Required().OnProfileLoadedCallback.Remove(this, &TutorialManager::LoadTutorial);
    if (DEBUG_JumpToStep) {
        SetTutorialProgress(DEBUG_Step, 0, false);
        Resume();
    } else if (DEBUG_SkipTutorialMenu) {
        SetTutorialProgress(Steps::End, 0, false);
        MarkBoosterTutorialCompleted();
    } else {
        CheckTutorialData();
    }
}

void TutorialManager::CheckTutorialData() {
    // A new career. Should the game end before its first match, that is where it goes on.
    if (IsAt(Steps::SelectTeam)) {
        ProgressFile.Save(Record(Steps::FirstMatch));
        return ShowTutorial();
    }
    if (LoadData()) {
        Resume();
    } else if (!HasTutorialData() && PlayerMNG::Required().Level() > 1) {
        ForceTutorialData();
    }
}

bool TutorialManager::LoadData() {
    if (!ProgressFile.Load(CareerFile::Profile(), [this](const engine::Json& record) { Take(record); })) return false;
    if (!m_boosterTutorialCompleted && IsBoosterTutorialCompleted()) {
        m_boosterTutorialCompleted = true;
        SaveTutorialProgress();
    }
    // A career from another device brings this record, and no settings.
    if (m_boosterTutorialCompleted) Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED(), 1);
    if (CurrentStep == Steps::Boosters)
        SetTutorialProgress(m_boosterTutorialCompleted ? Steps::End : Steps::Boosters,
                            m_boosterTutorialCompleted ? 0 : m_currentStepProgress, m_boosterTutorialCompleted);
    return m_playingTutorial;
}

void TutorialManager::Take(const engine::Json& record) {
    const Steps step = StepOf(record["TutorialStep"].Text());
    CurrentStep = step;
    m_playingTutorial = record["PlayingTutorial"].Flag();
    m_currentStepProgress = record["StepProgress"].Int();
    m_boosterTutorialCompleted = record["BoosterTutorialCompleted"].Flag();
}

bool TutorialManager::HasTutorialData() const {
    return SaveFile(ProgressFile.Path(CareerFile::Profile())).Read().has_value();
}

// A career from before there was a guide, or one that lost its record.
void TutorialManager::ForceTutorialData() {
    SaveTutorialProgressAsEnds();
    Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED(), 1);
    LoadData();
    DailyRewardMNG::Required().HandleDailyReward();
}

}  // namespace kickvane
