/*
 * Shows the season's awards one after another and then leads the player into the next season, with
 * a question about transfers in between. Show starts the row animations and a tap listener, and
 * m_canContinue turns true once no row is still coming in. Until then the continue button only
 * finishes the animations; afterwards it removes the panel and asks about transfers. Refusing, or
 * having no TransferGUI, leads to BeginNextSeason, which puts up the loading screen and leaves the
 * change itself to FlowStartNextSeason a moment later.
 */
#include "game/CompetitionScreens/PlayerAwardsGUI.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/Screens/TransferGUI.h"
#include "game/CompetitionScreens/CompetitionRows.h"
#include "game/CompetitionScreens/EndCompeSeasonGUIHelper.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/LoadingScreenHelper.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Messages/Kinds/RelationMessages.h"
#include "game/Messages/Kinds/SeasonMessages.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Presentation/SoundMNG.h"
#include "game/World/Contains.h"
#include "game/World/DataManager.h"

namespace kickvane {

ENGINE_COMPONENT(PlayerAwardsGUI);

using engine::Localized;
using engine::SceneObject;
using engine::Settings;

namespace {

struct Award {
    PlayerAward kind;
    const char* row;
};
constexpr Award Awards[] = {{PlayerAward::POTY_Club, "Grid_Awards/Container_POTY_Club"},
                            {PlayerAward::POTY_National, "Grid_Awards/Container_POTY_NationalTeam"},
                            {PlayerAward::POTY_Young, "Grid_Awards/Container_POTY_Young"},
                            {PlayerAward::POTY_League, "Grid_Awards/Container_POTY_League"},
                            {PlayerAward::POTY_World, "Grid_Awards/Container_POTY_World"}};

template <typename Message>
void TellTeamRelation(const char* text) {
    std::make_shared<Message>(MSG_Locations::ENDSEASON, Localized(text), RelacionesMNG::TEAM)->Show();
}
void TellNational(const char* text) {
    std::make_shared<Messages_NATIONAL_TEAM_STATUS_CHANGED>(MSG_Locations::AFTERMATCH, Localized(text))->Show();
}

}  // namespace

// Asks the helper for the panel at each call, so no pointer is kept here that could outlive it.
// Call it only while the panel should exist, as it goes through the helper's create method.
SceneObject* PlayerAwardsGUI::View() const {
    return Get<EndCompeSeasonGUIHelper>()->CreateEndCompeSeasonPanel()->Child("Container_PlayerAwardSeason");
}

void PlayerAwardsGUI::Show() {
    ProgressionMNG& progression = ProgressionMNG::Required();
    // ShowAwards only looks up what is already recorded for the year, so the awards are calculated
    // before it runs.
    progression.CalculatePlayerAwards();
    progression.CheckNationalTeam();
    View()->Find<engine::Button>("Button_Continue")->Tapped.Add(this, &PlayerAwardsGUI::OnButtonContinue);
    View()->SetActive(true);
    ShowAwards();
    m_canContinue = false;
    m_tapListener = Run(TapListener());
}

void PlayerAwardsGUI::ShowAwards() {
    const int year = CompetitionManager::Required().TemporadaActual()->AñoActual();
    // Null when the year has no entry; then all rows show their "off" side.
    const auto* won = DataManager::Required().PlayerAwards().Find(year);
    constexpr float SecondsBetween = 0.6F;
    float delay = 0;
    for (const Award& award : Awards) {
        SceneObject& row = *View()->Child(award.row);
        const bool isWon = won && Contains(*won, award.kind);
        row.Child("Container_Award")->SetActive(isWon);
        row.Child("Container_Award_Off")->SetActive(!isWon);
        // The sound gets the same delay as its row, so each trophy is heard when it starts to
        // appear.
        if (isWon) After(delay, &PlayerAwardsGUI::PlaySoundTrophy);
        auto* appear = row.Get<engine::TweenScale>();
        appear->SetDelay(delay);
        // Puts the row back to its first scale at once, so that it does not wait out its delay at
        // the scale it had before.
        appear->JumpToStart();
        appear->PlayForward();
        // Rows that were not won take their turn too, so the five start at 0, 0.6, 1.2, 1.8 and
        // 2.4 seconds.
        delay += SecondsBetween;
    }
}

void PlayerAwardsGUI::PlaySoundTrophy() {
    if (auto* sounds = SoundMNG::Instance()) sounds->SoundPOTYTrophy();
}

// Each touch ends the first award that still comes in.
engine::Task<> PlayerAwardsGUI::TapListener() {
    // Each frame looks for the first row whose tween is still enabled, and the breaks keep one
    // touch from ending more than that row. The flag is set only in a frame that finds no such
    // row, so after the last touch it follows one frame later.
    while (!m_canContinue) {
        bool comesIn = false;
        for (const Award& award : Awards) {
            auto* appear = View()->Child(award.row)->Get<engine::TweenScale>();
            if (!appear->IsEnabled()) continue;
            comesIn = true;
            if (!engine::Input::PressBegan()) break;
            appear->JumpToEnd();
            // The search goes by the enabled flag, so clearing it is what lets the next touch
            // reach the next row.
            appear->SetEnabled(false);
            break;
        }
        m_canContinue = !comesIn;
        co_await engine::NextFrame();
    }
}

void PlayerAwardsGUI::FillAwardsInstant() {
    for (const Award& award : Awards) {
        auto* appear = View()->Child(award.row)->Get<engine::TweenScale>();
        appear->JumpToEnd();
        appear->SetEnabled(false);
    }
    // The listener has nothing left to wait for, and the flag it would have set is set here
    // directly.
    m_tapListener.Stop();
    m_canContinue = true;
}

void PlayerAwardsGUI::OnButtonContinue() {
    // A tap that comes too early only completes the rows; it takes another tap to leave the
    // screen.
    if (!m_canContinue) return FillAwardsInstant();
    Get<EndCompeSeasonGUIHelper>()->DestroyEndCompeSeasonPanel();
    Run(AskForTransfers());
}

engine::Task<> PlayerAwardsGUI::AskForTransfers() {
    auto* transfers = TransferGUI::Instance();
    if (!transfers) {  // nobody to talk to: he stays
        BeginNextSeason();
        co_return;
    }
    // Another popup may still be up, and this question has to wait until it is gone.
    co_await engine::Until([] { return !OvPopUpMNG::Required().IsActivePopUp(); });
    OvPopUpMNG::Required().ShowDecoratedPopUpOkAndCancel(Localized("K_TransfersPopUp"), Localized("K_TransferTitle"),
                                                         Localized("K_Yes"), Localized("K_No"),
                                                         [this](PopUpButtons button) {
                                                             OvPopUpMNG::Required().DismissPopUp();
                                                             if (button == PopUpButtons::BT_OK)
                                                                 Menu_Production_LS::Required().ShowTransferGUI(false);
                                                             else
                                                                 BeginNextSeason();
                                                         });
}

// --- the next season

void PlayerAwardsGUI::BeginNextSeason(bool sawOffers) {
    // Kept in a member because the delayed call below passes no argument, and FlowStartNextSeason
    // needs it to choose its limits.
    m_sawOffers = sawOffers;
    LoadingScreenHelper& loading = LoadingScreenHelper::Required();
    loading.UnSetLoadFinished();
    loading.Loading("", 1, 1);
    ProgressionMNG& progression = ProgressionMNG::Required();
    progression.SetLastMatchMidSeason(false);
    progression.SetIsEndSeason(false);
    progression.SetNewTeam(false);
    // The second in between lets the loading screen show before the work of starting a season
    // begins.
    After(1, &PlayerAwardsGUI::FlowStartNextSeason);
}

void PlayerAwardsGUI::FlowStartNextSeason() {
    CompetitionManager& competitions = CompetitionManager::Required();
    competitions.StartNextSeason();
    // Cleared only after the season has started, so until then the stored value still says what it
    // said before.
    Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 0);
    Settings::Save();
    Menu_Production_LS::Required().ShowMainNavPanel(true);
    competitions.InitCurrentTemporadaGUI();
    LoadingScreenHelper::Required().SetLoadFinished();

    const float team = RelacionesMNG::Required().getEquipoClub();
    // Without offers, a value over 80 tells of a decrease and one over 60 up to 80 of an
    // improvement. With offers the limits are over 70 and under 50, and 50 to 70 stays silent. The
    // order matters: 85 without offers would pass both tests.
    if (team > (m_sawOffers ? 70 : 80))
        TellTeamRelation<Message_DECREASE_RELATIONSHIP>("K_RelationshipWithTeamDecreased");
    else if (m_sawOffers ? team < 50 : team > 60)
        TellTeamRelation<Message_INCREASE_RELATIONSHIP>("K_RelationshipWithTeamImproved");
    TellNationalTeam();
}

// The stored state remembers what the player was last told, so each change is told once: a call-up
// moves it from NeverTold to Told, and losing the place moves it back, ready for the next call-up.
void PlayerAwardsGUI::TellNationalTeam() {
    constexpr int NeverTold = -1, Told = 1;
    PlayerMNG& player = PlayerMNG::Required();
    const std::string key = PlayerPrefKeys::NATIONAL_TEAM_SUMMONED();
    const int state = Settings::GetInt(key, NeverTold);
    if (state == NeverTold && player.ConvocadoSeleccion()) {
        // With no national competition to play, the call-up is taken back and the state stays
        // NeverTold, so a later one can still be announced.
        if (!ProgressionMNG::Required().CheckNationalTeamCompetitions()) return player.SetConvocadoSeleccion(false);
        Settings::SetInt(key, Told);
        TellNational("K_SummonedNationalTeam");
    } else if (state == Told && !player.ConvocadoSeleccion()) {
        Settings::SetInt(key, NeverTold);
        TellNational("K_NotSummonedNationalTeam");
    }
    Settings::Save();
}

}  // namespace kickvane
