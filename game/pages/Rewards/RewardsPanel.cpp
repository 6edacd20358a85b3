#include "game/pages/Rewards/RewardsPanel.h"

#include <algorithm>
#include <array>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/system/Basics/Contains.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/GiftCard.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_COMPONENT(RewardsPanel);

using engine::SceneObject;

std::function<void()> RewardsPanel::OnOpenGiftCodeBoxFinished;

namespace {

constexpr float MusicVolumeWhileOpen = 0.1F;
constexpr engine::Vector3 ChestBelowCards{0, -556, 0};

// How much longer a card of a crate or a pack stays for one who hasn't tapped it yet: he may still read.
constexpr float SecondsMoreToRead = 8;

void Play(void (SoundMNG::*sound)()) { (SoundMNG::Required().*sound)(); }
void SetMusicVolume(float volume) {
    const SoundMNG& sounds = SoundMNG::Required();
    if (sounds.playerMenu) sounds.playerMenu->FadeTo(volume, 1);
}

// The screen has a card of its own for each kind of gift.
const char* CardName(const std::string& kind) {
    static constexpr std::array<std::pair<std::string_view, const char*>, 14> names{
        {{"Gems", "Item_Gems"},
         {"Coins", "Item_Coins"},
         {"Drink", "Item_Drink"},
         {"Luxury", "Item_Luxury"},
         {"Agent", "Item_TrainerAgent"},
         {"Trainer", "Item_TrainerAgent"},
         {"Item", "Item_Boots"},
         {"Energypieces", "Item_Energy"},
         {"EnergyPieces", "Item_Energy"},
         {"Energy24", "Item_Energy_24"},
         {"Appearance", "Item_CustomProfile"},
         {"Boosterxp", "Item_Xp_Booster"},
         {"Xpbooster", "Item_Xp_Booster"},
         {"Tacticbooster", "Item_Tactic_Boosters"}}};
    const auto* found = std::ranges::find(names, kind, &std::pair<std::string_view, const char*>::first);
    return found == names.end() ? nullptr : found->second;
}

std::string TitleKey(const std::string& kind) {
    return "K_Rewards_Title_" + (kind == "EnergyPieces" ? "Energypieces" : kind == "Xpbooster" ? "Boosterxp" : kind);
}

}  // namespace

RewardsPanel* RewardsPanel::Create() {
    const auto* menu = MenuScene::Instance();
    if (!menu) return nullptr;
    return engine::ComponentOf<RewardsPanel>(
        engine::Instantiate(CrateLocalRewardFlow::RewardsPrefabPackageAddress, menu->Child("UI Root")));
}

void RewardsPanel::OnCreated() {
    m_chest = Find<RewardChest>("Box_Mistery");
    SetMusicVolume(MusicVolumeWhileOpen);
}

// However it ends.
void RewardsPanel::OnDestroyed() {
    Play(&SoundMNG::SoundParticulasCajaStop);
    SetMusicVolume(SoundMNG::MusicVolume);
    if (m_locksButtons)
        ChallengeFlagsLockerButtons::UnlockInterfaceButtons(ChallengeFlagsLockerButtons::TYPE_LOCK::GIVING_REWARDS);
}

// --- what there is to open

void RewardsPanel::StartRedBox() {
    RewardsMNG::Required().Run(RewardsMNG::Required().GetQuick());
    HideMenu();
    Routine(OpenBox(RewardChest::Look::Free, RewardTypes::Free));
}

void RewardsPanel::StartSideBarRedBox() {
    RewardsMNG::Required().Run(RewardsMNG::Required().GetQuickForSideBarGrant());
    HideMenu();
    Routine(OpenBox(RewardChest::Look::Free, RewardTypes::Free));
}

void RewardsPanel::StartGoldBox(bool backToMenu, bool enableMainNavigation) {
    RewardsMNG::Required().Run(RewardsMNG::Required().GetSlow());
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::Goals);
}

void RewardsPanel::StartCompetitionRewardBox(bool backToMenu, bool enableMainNavigation) {
    RewardsMNG::Required().GetCompetitionRewards();
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::Competition);
}

void RewardsPanel::StartLevelUpBox(bool backToMenu, bool enableMainNavigation) {
    RewardsMNG::Required().GetLevelUpRewards();
    // After a match the menu has not been shown yet, nor has this page of it.
    if (auto* achievements = AchievementsGUI::Instance()) achievements->CloseAchievementsGUI();
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::LevelUp);
}

void RewardsPanel::OpenGoldBox(bool backToMenu, bool enableMainNavigation, RewardTypes source) {
    m_backToMainNavigation = backToMenu;
    m_enableMainNavigation = enableMainNavigation;
    if (enableMainNavigation) HideMenu();
    Routine(OpenBox(RewardChest::Look::Scorer, source));
}

void RewardsPanel::StartCrateGacha(const std::vector<std::string>& entries, Crate::Type crateType) {
    HideMenu();
    Routine(OpenGiftCode(RewardChest::LookOf(crateType), GiftsOf(entries)));
}

void RewardsPanel::StartGiftCodeBox(const std::vector<std::string>& entries) {
    using enum ChallengeInfoState::ChallengeState;
    m_locksButtons = ChallengeInfoState::IsChallengeState(MatchChallengeMenu) ||
                     ChallengeInfoState::IsChallengeState(RefleshChallengeMenu);
    m_backToMainNavigation = !m_locksButtons;
    if (m_locksButtons)
        ChallengeFlagsLockerButtons::LockInterfaceButtons(ChallengeFlagsLockerButtons::TYPE_LOCK::GIVING_REWARDS);
    else
        HideMenu();
    Routine(OpenGiftCode(RewardChest::Look::Scorer, Bundled(GiftsOf(entries))));
}

void RewardsPanel::LaunchContainerRewardEvent() {
    const ChallengeInfoState& events = ChallengeMNG::Required().State();
    if (!events.CurrentChallenge() || !events.CurrentChallengePlayerData()) return;
    SceneObject& heading = *Child("Container_Reward_Event");
    heading.Find<engine::Label>("Label_Event_Name")->SetText(events.CurrentChallenge()->Name);
    heading.Find<engine::Label>("Container_Wins/Label_Wins")
        ->SetNumber(events.CurrentChallengePlayerData()->NumVictoriesPlayer);
    EventLook::ShowIcons(*heading.Child("Container_Icon_Event"), *events.CurrentChallenge());
    heading.SetActive(true);
}

// --- what is in it

// The same gift several times in a row is one card.
std::vector<RewardsPanel::Gift> RewardsPanel::Bundled(const std::vector<Gift>& gifts) {
    static constexpr std::array Amounts{"Coins", "Gems", "Energypieces"};
    std::vector<Gift> cards;
    for (const Gift& gift : gifts) {
        Gift* last = cards.empty() || cards.back().kind != gift.kind ? nullptr : &cards.back();
        if (last && Contains(Amounts, gift.kind))
            last->value = std::to_string(engine::ToInt(last->value) + engine::ToInt(gift.value));
        else if (last && last->value == gift.value)
            ++last->count;
        else
            cards.push_back(gift);
    }
    return cards;
}

std::vector<RewardsPanel::Gift> RewardsPanel::GiftsOf(const std::vector<std::string>& entries) {
    std::vector<Gift> gifts;
    for (const std::string& entry : entries) {
        const auto parts = engine::Split(entry, ',');
        if (parts.size() < 2 || !CardName(parts[0])) continue;
        gifts.push_back({parts[0], parts[1]});
    }
    return gifts;
}

std::vector<RewardsPanel::Gift> RewardsPanel::GiftsOfLastBox(RewardTypes source) {
    const RewardsMNG& rewards = RewardsMNG::Required();
    std::vector<Gift> gifts{{"Gems", std::to_string(rewards.LastRewardGems), {0.9F, 1.2F, 0.4F, true}},
                            {"Coins", std::to_string(rewards.LastRewardCoins), {0.3F, 1.15F, 0.75F, true}}};
    const bool hasCode = source == RewardTypes::Goals || (source == RewardTypes::Free && rewards.IsRewardsFreeBoxCase);
    if (hasCode)
        std::ranges::copy(GiftsOf(CrateLocalRewardFlow::SplitCode(rewards.RewardCodeItem)), std::back_inserter(gifts));
    const std::string& item = rewards.GetRewardItem();
    const bool hasItem = source == RewardTypes::LevelUp || source == RewardTypes::Competition;
    if (hasItem && !item.empty())
        gifts.push_back({rewards.RewardType == "EnergyBuff" ? "Energy24" : Crate::GetRewardTypeKeyFromItemName(item),
                         item,
                         {0.4F, 1.1F, 0.25F, true}});
    return gifts;
}

// --- sequences

engine::Task<> RewardsPanel::OpenBox(RewardChest::Look look, RewardTypes source) {
    RewardsMNG& rewards = RewardsMNG::Required();
    co_await engine::Until([&rewards] { return !rewards.IsWaitingRewardMNG; });
    if (std::exchange(rewards.IsWithoutInternetCase, false)) {
        Close();
        co_return;
    }
    WaitForHim();
    co_await Show(look, GiftsOfLastBox(source));
    Close();
    if (source == RewardTypes::Free) co_return;
    if (auto* boxes = RewardsGUI::Instance())
        boxes->CoinsAndGemsFX(false, rewards.LastRewardCoins, rewards.LastRewardGems);
    TutorialManager::Required().WaitToTutorialLastStep(source);
}

engine::Task<> RewardsPanel::OpenGiftCode(RewardChest::Look look, std::vector<Gift> gifts) {
    co_await Show(look, std::move(gifts));
    Close();
    if (auto finished = std::exchange(OnOpenGiftCodeBoxFinished, nullptr)) finished();
}

// What fails here costs him only the sight: the gifts are his already, and the box closes.
engine::Task<> RewardsPanel::Show(RewardChest::Look look, std::vector<Gift> gifts) {
    m_duplicatedItems = CrateLocalRewardFlow::DuplicatedItems();
    try {
        m_chest->SetLook(look);
        m_chest->Arrive();
        Play(&SoundMNG::SoundAparecerCaja);
        co_await engine::Seconds(0.6);
        m_chest->Tremble();
        co_await Present(std::move(gifts));
    } catch (...) {
        engine::LogFailure(Description());
    }
}

engine::Task<> RewardsPanel::Present(std::vector<Gift> gifts) {
    for (std::size_t i = 0; i < gifts.size(); ++i) {
        const Gift& gift = gifts[i];
        co_await engine::Seconds(gift.pace.before);
        Flourish(i == 0);
        ShowPoints(gifts.size(), i);
        const bool becameMoney = gift.kind == "Appearance" && IsDuplicated(gift);
        Find<engine::Label>("Title/Label_Title")->SetKey(TitleKey(becameMoney ? "Duplicated" : gift.kind));
        Child("Title")->SetActive(true);

        auto* card = Find<GiftCard>(std::string("Cards/") + CardName(gift.kind));
        card->Show(gift.kind, gift.value);
        if (gift.count > 1) card->SetDetail(engine::format("x{}", gift.count));
        ShowNotes(*card, gift);
        card->Arrive(m_chest->Object().Position());
        co_await ShowUntilRead(gift.pace);
        card->Leave();
        Child("Title")->SetActive(false);
        co_await engine::Seconds(gift.pace.after);
    }
}

void RewardsPanel::Flourish(bool first) const {
    if (first) {
        m_chest->Open();
        engine::BeginTween<engine::TweenPosition>(m_chest->Object(), 0.35F, ChestBelowCards);
        Play(&SoundMNG::SoundAbrirCaja);
    } else {
        m_chest->Jump();
        Play(&SoundMNG::SoundSalirItemCaja);
    }
    Play(&SoundMNG::SoundParticulasCaja);
    Child("Deco")->SetActive(true);
    Find<engine::TweenAlpha>("Deco/Flash")->JumpToStart();
    Find<engine::TweenAlpha>("Deco/Flash")->PlayForward();
    for (const char* particles : {"DecoParticles", "DecoStars"}) Find<engine::ParticleSystem>(particles)->Play();
}

bool RewardsPanel::IsDuplicated(const Gift& gift) const { return Contains(m_duplicatedItems, gift.value); }

void RewardsPanel::ShowNotes(GiftCard& card, const Gift& gift) const {
    if (const auto tactic = gift.kind == "Tacticbooster" ? Boosters::FromName(gift.value) : std::nullopt)
        card.SetDetail(
            engine::Localized("K_Rewards_YouHave", std::to_string(BoostersMNG::Required().GetBoosterAmount(*tactic))));
    if (!IsDuplicated(gift)) return;
    if (gift.kind == "Luxury") return card.ShowRepaired();
    if (const Comprable* look = ShopMNG::Required().FindComprable(CrateLocalRewardFlow::AppearanceKey(gift.value)))
        card.ShowDuplicated(look->DuplicatedRewardHC(), look->DuplicatedRewardSC());
}

void RewardsPanel::ShowPoints(std::size_t count, std::size_t current) const {
    constexpr float Step = 40;
    const auto points = Child("Points")->Children();
    for (std::size_t i = 0; i < points.size(); ++i) {
        points[i]->SetActive(i < count && count > 1);
        points[i]->SetLocalPosition({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * Step, 0, 0});
        auto& point = points[i]->Require<engine::Sprite>();
        point.SetWidth(i == current ? 30 : 16);
        point.SetPaint(engine::Theme::GetPaint(i == current ? "lime" : "white 0.4"));
    }
}

// --- waits

// A tap has him seen again: else the box would close in front of the next card.
void RewardsPanel::WaitForHim() {
    CancelAfter(&RewardsPanel::CloseBoxAndReturnToMainNav);
    if (TutorialManager::Required().CurrentStep == TutorialManager::TutorialSteps::End)
        After(WATCHDOG_REWARD_PANEL, &RewardsPanel::CloseBoxAndReturnToMainNav);
}

engine::Task<> RewardsPanel::ShowUntilRead(const Pace& pace) {
    const double until = engine::Clock::Time() + static_cast<double>(pace.shown);
    const bool wasTapped = co_await WaitForSecondsOrTap(pace.shown);
    co_await engine::Seconds(until - engine::Clock::Time());
    if (wasTapped && !pace.waitsForTap) co_return;
    Child("Label_Tap")->SetActive(true);
    if (pace.waitsForTap) {
        co_await WaitForTap();
        WaitForHim();
    } else {
        co_await WaitForSecondsOrTap(SecondsMoreToRead);
    }
    Child("Label_Tap")->SetActive(false);
}

// --- the end

void RewardsPanel::HideMenu() { MenuScene::Required().DeactivateMainNavPanel(); }

void RewardsPanel::Close() {
    m_isAlreadyClosed = true;
    if (m_backToMainNavigation) MenuScene::Required().ShowMainNavPanel(m_enableMainNavigation);
    Object().Destroy();
}

void RewardsPanel::CloseBoxAndReturnToMainNav() {
    if (!m_isAlreadyClosed) Close();
}

}  // namespace kickvane
