#include "game/pages/Rewards/RewardsPanel.h"

#include <algorithm>
#include <array>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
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
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/GiftCard.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_COMPONENT(RewardsPanel);

using engine::SceneObject;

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
constexpr engine::EnumTable<Gift::Kind, const char*> CardNames{
    {"", "Item_Coins", "Item_Gems", "Item_Energy", "Item_Energy_24", "Item_Boots", "Item_CustomProfile",
     "Item_Xp_Booster", "Item_Luxury", "Item_TrainerAgent", "Item_TrainerAgent", "Item_Tactic_Boosters", "Item_Drink"}};

int AmountOf(const std::vector<Gift>& gifts, Gift::Kind kind) {
    int amount = 0;
    for (const Gift& gift : gifts) amount += gift.kind == kind ? gift.amount : 0;
    return amount;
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

void RewardsPanel::StartRedBox() { OpenRedBox(RewardsMNG::Required().GetQuick()); }
void RewardsPanel::StartSideBarRedBox() { OpenRedBox(RewardsMNG::Required().GetQuickForSideBarGrant()); }

void RewardsPanel::OpenRedBox(const std::vector<Gift>& gifts) {
    HideMenu();
    Routine(OpenBox(RewardChest::Look::Free, RewardTypes::Free, gifts));
}

void RewardsPanel::StartGoldBox(bool backToMenu, bool enableMainNavigation) {
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::Goals, RewardsMNG::Required().GetSlow());
}

void RewardsPanel::StartCompetitionRewardBox(bool backToMenu, bool enableMainNavigation) {
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::Competition,
                RewardsMNG::Required().GetCompetitionRewards());
}

void RewardsPanel::StartLevelUpBox(bool backToMenu, bool enableMainNavigation) {
    const auto gifts = RewardsMNG::Required().GetLevelUpRewards();
    // After a match the menu has not been shown yet, nor has this page of it.
    if (auto* achievements = AchievementsGUI::Instance()) achievements->CloseAchievementsGUI();
    OpenGoldBox(backToMenu, enableMainNavigation, RewardTypes::LevelUp, gifts);
}

void RewardsPanel::OpenGoldBox(bool backToMenu, bool enableMainNavigation, RewardTypes source,
                               const std::vector<Gift>& gifts) {
    m_backToMainNavigation = backToMenu;
    m_enableMainNavigation = enableMainNavigation;
    if (enableMainNavigation) HideMenu();
    Routine(OpenBox(RewardChest::Look::Scorer, source, gifts));
}

void RewardsPanel::StartCrateGacha(const std::vector<Gift>& gifts, Crate::Type crateType) {
    HideMenu();
    std::vector<Card> cards;
    for (const Gift& gift : gifts) cards.push_back({gift});
    Routine(OpenGiftCode(RewardChest::LookOf(crateType), std::move(cards)));
}

void RewardsPanel::StartGiftCodeBox(const std::vector<Gift>& gifts) {
    using enum ChallengeInfoState::ChallengeState;
    m_locksButtons = ChallengeInfoState::IsChallengeState(MatchChallengeMenu) ||
                     ChallengeInfoState::IsChallengeState(RefleshChallengeMenu);
    m_backToMainNavigation = !m_locksButtons;
    if (m_locksButtons)
        ChallengeFlagsLockerButtons::LockInterfaceButtons(ChallengeFlagsLockerButtons::TYPE_LOCK::GIVING_REWARDS);
    else
        HideMenu();
    Routine(OpenGiftCode(RewardChest::Look::Scorer, Bundled(gifts)));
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
std::vector<RewardsPanel::Card> RewardsPanel::Bundled(const std::vector<Gift>& gifts) {
    std::vector<Card> cards;
    for (const Gift& gift : gifts) {
        Card* last = cards.empty() ? nullptr : &cards.back();
        if (last && gift.IsAmount() && last->gift.kind == gift.kind)
            last->gift.amount += gift.amount;
        else if (last && last->gift == gift)
            ++last->count;
        else
            cards.push_back({gift});
    }
    return cards;
}

// --- sequences

engine::Task<> RewardsPanel::OpenBox(RewardChest::Look look, RewardTypes source, std::vector<Gift> gifts) {
    if (gifts.empty()) {
        CloseBoxAndReturnToMainNav();
        co_return;
    }
    WaitForHim();
    auto cards = Bundled(gifts);
    for (std::size_t i = 0; i < cards.size(); ++i) cards[i].pace = BoxPaces[std::min(i, BoxPaces.size() - 1)];
    co_await Show(look, std::move(cards));
    CloseBoxAndReturnToMainNav();
    if (source == RewardTypes::Free) co_return;
    if (auto* boxes = RewardsGUI::Instance())
        boxes->CoinsAndGemsFX(false, AmountOf(gifts, Gift::Kind::Coins), AmountOf(gifts, Gift::Kind::Gems));
}

engine::Task<> RewardsPanel::OpenGiftCode(RewardChest::Look look, std::vector<Card> cards) {
    co_await Show(look, cards);
    const engine::Vector3 from = Object().Position();
    CloseBoxAndReturnToMainNav();
    OnOpenGiftCodeBoxFinished(cards, from);
}

// Money flies from where its cards were to the counters.
void RewardsPanel::OnOpenGiftCodeBoxFinished(const std::vector<Card>& cards, engine::Vector3 from) {
    constexpr int MoneyPerPicture = 10;
    for (const auto& [gift, pace, count] : cards) {
        const int pictures = gift.amount / MoneyPerPicture;
        if (pictures > 0 && gift.kind == Gift::Kind::Coins) FX::Coins(from, FX::CornerCoinPosition(), pictures);
        if (pictures > 0 && gift.kind == Gift::Kind::Gems) FX::Gems(from, FX::CornerGemsPosition(), pictures);
    }
}

// What fails here costs him only the sight: the gifts are his already, and the box closes.
engine::Task<> RewardsPanel::Show(RewardChest::Look look, std::vector<Card> cards) {
    try {
        m_chest->SetLook(look);
        m_chest->Arrive();
        Play(&SoundMNG::SoundAparecerCaja);
        co_await engine::Seconds(0.6);
        m_chest->Tremble();
        co_await Present(std::move(cards));
    } catch (...) {
        engine::LogFailure(Description());
    }
}

engine::Task<> RewardsPanel::Present(std::vector<Card> cards) {
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const auto& [gift, pace, count] = cards[i];
        co_await engine::Seconds(pace.before);
        Flourish(i == 0);
        ShowPoints(cards.size(), i);
        const bool becameMoney = gift.kind == Gift::Kind::Appearance && gift.wasHis;
        Find<engine::Label>("Title/Label_Title")
            ->SetKey(engine::format("K_Rewards_Title_{}", becameMoney ? "Duplicated" : engine::EnumName(gift.kind)));
        Child("Title")->SetActive(true);

        auto* card = Find<GiftCard>(std::string("Cards/") + CardNames[gift.kind]);
        card->Show(gift);
        ShowNotes(*card, gift);
        if (count > 1) card->SetDetail(engine::format("x{}", count));
        card->Arrive(m_chest->Object().Position());
        co_await ShowUntilRead(pace);
        card->Leave();
        Child("Title")->SetActive(false);
        co_await engine::Seconds(pace.after);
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

void RewardsPanel::ShowNotes(GiftCard& card, const Gift& gift) {
    if (const auto tactic = gift.kind == Gift::Kind::Tacticbooster ? Boosters::FromName(gift.name) : std::nullopt)
        card.SetDetail(
            engine::Localized("K_Rewards_YouHave", std::to_string(BoostersMNG::Required().GetBoosterAmount(*tactic))));
    if (!gift.wasHis) return;
    if (gift.kind == Gift::Kind::Luxury) return card.ShowRepaired();
    if (const Comprable* look = gift.Thing())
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

void RewardsPanel::CloseBoxAndReturnToMainNav() {
    if (m_backToMainNavigation) MenuScene::Required().ShowMainNavPanel(m_enableMainNavigation);
    Object().Destroy();
}

}  // namespace kickvane
