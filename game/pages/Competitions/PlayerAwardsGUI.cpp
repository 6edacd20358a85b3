#include "game/pages/Competitions/PlayerAwardsGUI.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Messages/SeasonNews.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Profile/TrophyCabinet.h"
#include "game/system/Basics/Contains.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(PlayerAwardsGUI);

using engine::SceneObject;

namespace {

// Where he earned it: the key of what that is, and its name.
std::pair<const char*, std::string> EarnedWith(PlayerAward award) {
    const PlayerMNG& player = PlayerMNG::Required();
    if (award == PlayerAward::POTY_National) return {"K_NationalTeam", CompetitionRows::TeamName(player.NacionID())};
    const Liga* league = CompetitionManager::Required().TemporadaActual()->LigaDe(player.EquipoID());
    if (league && (award == PlayerAward::POTY_Young || award == PlayerAward::POTY_League))
        return {"K_10", CompetitionWords(*league).Title()};
    return {"K_Club", CompetitionRows::TeamName(player.EquipoID())};
}

std::array<engine::TweenScale*, 2> TweensOf(const SceneObject& card) {
    return {card.Get<engine::TweenScale>(), card.Find<engine::TweenScale>("Container_Trophy")};
}

void ResetAwardAnimation(const SceneObject& card, float delay) {
    for (engine::TweenScale* tween : TweensOf(card)) {
        tween->SetDelay(delay);
        tween->JumpToStart();
        tween->PlayForward();
    }
}

void FinishAwardAnimation(const SceneObject& card) {
    for (engine::TweenScale* tween : TweensOf(card)) {
        tween->JumpToEnd();
        tween->SetEnabled(false);
    }
}

}  // namespace

SceneObject* PlayerAwardsGUI::View() const {
    return Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_PlayerAwardSeason");
}

void PlayerAwardsGUI::Show() {
    ProgressionMNG::Required().GiveSeasonHonours();
    View()->Find<engine::Button>("Button_Continue")->Tapped.Add(this, &PlayerAwardsGUI::OnButtonContinue);
    View()->SetActive(true);
    ShowAwards();
    m_canContinue = false;
    m_tapListener = Run(TapListener());
}

void PlayerAwardsGUI::ShowAwards() {
    const int year = CompetitionManager::Required().TemporadaActual()->AñoActual();
    const auto* won = DataManager::Required().PlayerAwards().Find(year);
    constexpr float SecondsBetween = 0.6F;
    View()->Child("Confetti")->SetActive(won && !won->empty());
    SceneObject& grid = *View()->Child("Grid_Awards");
    grid.DestroyChildren();
    m_cards.clear();
    for (std::size_t place = 0; place < engine::EnumNames<PlayerAward>.size(); ++place) {
        const auto award = static_cast<PlayerAward>(place);
        const bool isWon = won && Contains(*won, award);
        const std::string name = FactsOfAwards[award].name;
        SceneObject& row = *engine::Instantiate("Assets/ArtRes/Prefabs/Competitions/AwardRow", &grid);
        row.SetName("Container_POTY_" + name);
        row.ShowEither("Container_Award", "Container_Award_Off", isWon);
        SceneObject& card = *row.Child(isWon ? "Container_Award" : "Container_Award_Off");
        m_cards.emplace_back(&card);
        const auto [kind, giver] = EarnedWith(award);
        card.Find<engine::Label>("Label_Award")->SetKey(TrophyCabinet::KeyOf(award));
        if (!isWon) card.Find<engine::Label>("Label_NotWon")->SetKey("K_Award_Needs_" + name);
        card.Find<engine::Label>("Label_Txt_01")->SetKey(kind);
        card.Find<engine::Label>("Label_Txt_02")->SetText(giver);
        card.Find<engine::Sprite>("Container_Trophy")->SetSprite(UtilsGUI::CalculateAwardSpriteName(award));
        const float delay = SecondsBetween * static_cast<float>(place);
        ResetAwardAnimation(card, delay);
        if (isWon) After(delay, &PlayerAwardsGUI::PlaySoundTrophy);
    }
    grid.Require<engine::Layout>().Reposition();
    std::rotate(m_cards.begin() + 1, m_cards.begin() + 2, m_cards.end());  // that of his nation goes last
}

void PlayerAwardsGUI::PlaySoundTrophy() { SoundMNG::Required().SoundPOTYTrophy(); }

// Each touch ends one award that still comes in.
engine::Task<> PlayerAwardsGUI::TapListener() {
    while (!m_canContinue) {
        const auto coming =
            std::ranges::find_if(m_cards, [](const auto& card) { return TweensOf(*card)[1]->IsPlaying(); });
        if (coming == m_cards.end())
            m_canContinue = !engine::Input::IsPressed();  // the touch that ended the last one doesn't lead on
        else if (engine::Input::PressBegan())
            FinishAwardAnimation(**coming);
        co_await engine::NextFrame();
    }
}

void PlayerAwardsGUI::FillAwardsInstant() {
    for (const auto& card : m_cards) FinishAwardAnimation(*card);
    AllowContinue();
}

void PlayerAwardsGUI::AllowContinue() {
    m_tapListener.Stop();
    m_canContinue = true;
}

void PlayerAwardsGUI::OnButtonContinue() {
    if (!m_canContinue) return FillAwardsInstant();
    View()->Child("Button_Continue")->SetActive(false);
    Run(AskForTransfers());
}

// Over his awards: there is no other page until the next season begins.
engine::Task<> PlayerAwardsGUI::AskForTransfers() {
    co_await engine::Until([] { return !OvPopUpMNG::Required().WaitsForAnswer(); });
    SeasonNews::AskAboutTransfer(OvPopUpMNG::While(this, [this](PopUpButtons button) {
        OvPopUpMNG::Required().DismissPopUp();
        if (button != PopUpButtons::BT_OK) return BeginNextSeason();
        ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::Transfers);
        Require<EndCompeSeasonGUIHelper>().DestroyEndCompeSeasonPanel();
        MenuScene::Required().ShowTransferGUI(false);
    }));
}

// --- the next season

void PlayerAwardsGUI::BeginNextSeason(bool sawOffers) {
    m_sawOffers = sawOffers;
    LoadingScreenHelper& loading = LoadingScreenHelper::Required();
    loading.UnSetLoadFinished();
    loading.Loading("", 1, 1);
    ProgressionMNG::Required().OnTransferAnswered(false);
    After(1, &PlayerAwardsGUI::FlowStartNextSeason);
}

void PlayerAwardsGUI::FlowStartNextSeason() {
    Require<EndCompeSeasonGUIHelper>().DestroyEndCompeSeasonPanel();
    CompetitionManager& competitions = CompetitionManager::Required();
    competitions.StartNextSeason();
    MenuScene::Required().ShowMainNavPanel(true);
    competitions.InitCurrentTemporadaGUI();
    LoadingScreenHelper::Required().SetLoadFinished();

    SeasonNews::TellTeamThatHeStays(m_sawOffers);
}

}  // namespace kickvane
