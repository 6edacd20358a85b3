#include "game/pages/Training/ContainerTrainingGUI.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Training/MiniGameType.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Training/TrainingLevelsGUI.h"
#include "game/widgets/Parts/LockScreen.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerTrainingGUI);

namespace {
constexpr const char* Page = "Panel_MainNav/ScrollView/Table/Container_Training/";
constexpr const char* Bar = "Panel_MainNav/Container_MainNav";
std::string RowOf(int skill) {
    return std::string(Page) + "Container_Skills/Container_Skill_" + FourSkills[static_cast<std::size_t>(skill)].second;
}
constexpr float PageWidth = 1536, SlideSeconds = 0.35F;
constexpr int MostStars = 3 * EntrenamientoMNG::LevelCount;
}  // namespace

void ContainerTrainingGUI::OnCreated() {
    const std::string bottom = std::string(Page) + "Container_Data_Bottom/";
    auto* trainer = Find<engine::Button>(bottom + "Button_Trainer");
    auto* boots = Find<engine::Button>(bottom + "Button_Boots");
    m_trainer.emplace(&trainer->Object(), "Trainer");
    m_boots.emplace(&boots->Object(), "Boots");
    for (int skill = 0; skill < static_cast<int>(FourSkills.size()); ++skill)
        Find<engine::Button>(RowOf(skill) + "/Button_Train")->Tapped.Add(this, [this, skill] {
            OnTrainButtonClicked(static_cast<MiniGameType>(skill));
        });
    Levels()
        .Find<engine::Button>("Bottom/Button_Prev")
        ->Tapped.Add(this, &ContainerTrainingGUI::OnTrainingLevelsBackButtonClicked);
}

void ContainerTrainingGUI::Fill() {
    UpdateTrainingWeeksData();
    UpdateTrainerAndBoots();
}

void ContainerTrainingGUI::UpdateTrainingWeeksData() {
    if (!CurrentSeason()) return;
    for (int skill = 0; skill < static_cast<int>(FourSkills.size()); ++skill) {
        const engine::SceneObject& row = *Child(RowOf(skill));
        const int stars = EntrenamientoMNG::Required().GetTotalStars(skill);
        row.Find<engine::Label>("Label_Stars")->SetText(engine::format("{}/{}", stars, MostStars));
        const int last = HabilidadesMNG::Required().LastJornada(static_cast<SkillTypes>(skill));
        const int weeks = HabilidadesMNG::Required().WeeksWithout(static_cast<SkillTypes>(skill));
        std::string text;
        if (stars == 0 && last == 0)
            text = "–";  // never yet
        else if (weeks == 0)
            text = engine::Localized("K_ThisWeek");
        else if (weeks > 0)
            text = engine::Localized(weeks == 1 ? "K_Week" : "K_Weeks", std::to_string(weeks));
        row.Find<engine::Label>("Label_LastTrained_Data")->SetText(text);
    }
}

// --- the levels of a skill

engine::SceneObject& ContainerTrainingGUI::Levels() const { return *Child("Panel_MainNav/Container_TrainingLevels"); }

engine::SceneObject& ContainerTrainingGUI::Column() const {
    return *Child("Panel_MainNav/ScrollView/Table/Container_Training");
}

void ContainerTrainingGUI::OnTrainButtonClicked(MiniGameType kind) {
    constexpr float OpeningDelay = 0.2F;
    if (m_isOpen || LockScreen::Locked() || Require<MainMenu>().IsDraggingPanel()) return;
    LockScreen::Lock(OpeningDelay + 2 * SlideSeconds);  // until the levels stand
    m_isOpen = true;
    m_slides.Stop();
    m_slides = Run(SlideIn(kind, OpeningDelay));
}

// The page and the bar make room, and the levels follow: what leaves takes twice as long, so that it is never empty.
engine::Task<> ContainerTrainingGUI::SlideIn(MiniGameType kind, float delay) {
    co_await engine::Seconds(delay);
    Levels().SetActive(true);
    Levels().SetLocalPosition({PageWidth, 0, 0});
    Require<TrainingLevelsGUI>().SetTrainingType(kind);
    Find<engine::TweenPosition>(Bar)->PlayForward();
    if (!m_columnPlace) m_columnPlace = Column().LocalPosition();
    engine::BeginTween<engine::TweenPosition>(Column(), 2 * SlideSeconds,
                                              *m_columnPlace - engine::Vector3{PageWidth, 0, 0});
    co_await engine::Seconds(SlideSeconds);
    engine::BeginTween<engine::TweenPosition>(Levels(), SlideSeconds, engine::Vector3{});
}

// Where nothing has slid aside, as after a drill, all is back at once.
engine::Task<> ContainerTrainingGUI::SlideOut() {
    if (!m_columnPlace) {
        Find<engine::TweenPosition>(Bar)->JumpToStart();
        co_return HideLevels();
    }
    engine::BeginTween<engine::TweenPosition>(Levels(), 2 * SlideSeconds, engine::Vector3{PageWidth, 0, 0});
    co_await engine::Seconds(SlideSeconds);
    Find<engine::TweenPosition>(Bar)->PlayReverse();
    engine::BeginTween<engine::TweenPosition>(Column(), SlideSeconds, *m_columnPlace);
    co_await engine::Seconds(SlideSeconds);
    m_columnPlace.reset();
    HideLevels();
}

void ContainerTrainingGUI::OnTrainingLevelsBackButtonClicked() {
    if (!m_isOpen) return;
    CloseLevels();
    if (m_columnPlace)
        LockScreen::Lock(2 * SlideSeconds);
    else
        Require<MainMenu>().FocusTrainingTab();
}

// The strip finds its pages by their places: before it moves, this one must be back.
void ContainerTrainingGUI::NotifyTrainingLevelsTabSwitchClose() {
    CloseLevels();
    if (m_columnPlace) engine::BeginTween<engine::TweenPosition>(Column(), SlideSeconds, *m_columnPlace)->JumpToEnd();
}

void ContainerTrainingGUI::CloseLevels() {
    if (!std::exchange(m_isOpen, false)) return;
    Require<MainMenu>().ShowMainTable(true);
    m_slides.Stop();
    m_slides = Run(SlideOut());
}

void ContainerTrainingGUI::HideLevels() {
    Require<TrainingLevelsGUI>().Clean();
    Levels().SetActive(false);
}

void ContainerTrainingGUI::ConfirmTrainingLevelsLayoutAfterReturn() { Find<engine::TweenPosition>(Bar)->JumpToEnd(); }

void ContainerTrainingGUI::PrepareTrainingLevelsAfterReturn() {
    m_isOpen = true;
    Levels().SetActive(true);
    Levels().SetLocalPosition({});
}

void ContainerTrainingGUI::UpdateTrainerAndBoots() {
    const EntrenadorPersonalMNG& trainers = EntrenadorPersonalMNG::Required();
    m_trainer->ShowHelper(trainers.GetCurrentEquipedTrainer(), trainers.GetTrainerValue(trainers.getCurrentTrainer()));
    m_boots->ShowBoots();
    // A trainer brings drills. Without any left he can still look at them.
    const engine::Paint paint = engine::Theme::GetPaint(HabilidadesMNG::Required().CheckEntrenar() ? "green" : "grey");
    for (int skill = 0; skill < static_cast<int>(FourSkills.size()); ++skill) {
        auto* button = Find<engine::Sprite>(RowOf(skill) + "/Button_Train");
        button->SetPaint(paint);
        button->Find<engine::Label>("Label")->SetOn(paint);
    }
}

}  // namespace kickvane
