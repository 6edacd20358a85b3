#include "game/pages/Match/HeaderMatchGUI.h"

#include <algorithm>
#include <utility>

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ProgressBar.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(HeaderMatchGUI);

void HeaderMatchGUI::DescribeFields(FieldList& fields) { fields("panel", m_panelMatch); }

SceneObject* HeaderMatchGUI::ContainerHolder() const {
    const std::string& panel = m_panelMatch->Name();
    if (panel == "Panel_PreMatch") return m_panelMatch->Child("Container_HeaderPreMatch");
    if (panel == "Panel_PostMatch") return m_panelMatch->Child("Container_HeaderPostMatch");
    return m_panelMatch->Descendant("Container_HeaderMatch");
}

HeaderMatchGUI::Match HeaderMatchGUI::ComingMatch() const {
    if (const auto& tutorial = TutorialManager::Required(); tutorial.OnTutorialMatch())
        return {tutorial.TutorialFixture, tutorial.TutorialCompetition, ""};
    if (ChallengeInfoState::IsChallengeMatch()) {
        const ChallengeInfoState& events = ChallengeMNG::Required().State();
        const ChallengeData* event = events.CurrentChallenge();
        return {events.MatchData, nullptr, event ? event->Name : ""};
    }
    return {NextFixture(), NextCompetition(), ""};
}

HeaderMatchGUI::Match HeaderMatchGUI::PlayedMatch() {
    const PartidoMNG& match = PartidoMNG::Required();
    if (match.getCurrentEncuentro()) return {match.getCurrentEncuentro(), match.getCurrentCompetition(), ""};
    const TutorialManager& tutorial = TutorialManager::Required();
    if (!tutorial.PlayingTutorial()) return {};
    return {tutorial.TutorialFixture, tutorial.TutorialCompetition, ""};
}

void HeaderMatchGUI::GetDataHeader() {
    const Match match = m_panelMatch->Name() == "Panel_PostMatch" ? PlayedMatch() : ComingMatch();
    if (!match.fixture) return;
    SceneObject& card = *ContainerHolder();
    card.Find<Label>("Label_Competition")
        ->SetText(match.competition ? CompetitionWords(*match.competition).Headline() : match.title);
    const bool isComing = m_panelMatch->Name() == "Panel_PreMatch";
    card.Find<Label>("Label_Result")
        ->SetText(isComing ? "VS" : LocalizedScore(match.fixture->GolesLocal(), match.fixture->GolesVisitante()));
    card.Child("Penalties")->SetActive(match.fixture->HasShootOut());
    const bool playerIsLocal = match.fixture->PlayerIsLocal();
    ShowTeam("Left", match.fixture->EquipoLocalID(), playerIsLocal);
    ShowTeam("Right", match.fixture->EquipoVisitanteID(), !playerIsLocal);
    card.Child("Container_Power")->SetActive(isComing);
    FillPowerBars();
}

void HeaderMatchGUI::UpdateMatchData() {
    const PartidoMNG& match = PartidoMNG::Required();
    ContainerHolder()->Find<Label>("Label_Result")->SetText(LocalizedScore(match.getHomeScore(), match.getAwayScore()));
}

// --- the skills of both sides

SceneObject* HeaderMatchGUI::PowerBar(bool left) const {
    return m_panelMatch->ChildOptional(std::string("Container_Comments/Container_Media_Bars/") +
                                       (left ? "Container_Left_Bar" : "Container_Right_Bar"));
}

void HeaderMatchGUI::FillPowerBars() {
    if (!PowerBar(true) || BoostersMNG::Required().UpliftActive()) return;
    m_lift = 0;
    const auto averages = PartidoMNG::Required().AverageSkills();
    ShowStronger(averages, averages);
    for (const bool left : {true, false}) {
        SceneObject& bar = *PowerBar(left);
        bar.Child("Bar_Pre_Fill")->SetActive(false);
        auto* number = bar.Find<LabelLerper>("Label_Media_Value");
        number->SetPrefix(Localized("K_Home_Total") + " ");
        number->ForceValue(2 * averages[left ? 0 : 1]);
    }
}

void HeaderMatchGUI::ShowStronger(const std::array<float, 2>& averages, const std::array<float, 2>& lifted) {
    for (const bool left : {true, false}) {
        const SceneObject& bar = *PowerBar(left);
        const bool isStronger = lifted[left ? 0 : 1] > lifted[left ? 1 : 0];
        bar.ShowEither("Bar_Fill_Upper", "Bar_Fill_Lower", isStronger);
        bar.Find<ProgressBar>(isStronger ? "Bar_Fill_Upper" : "Bar_Fill_Lower")->SetValue(averages[left ? 0 : 1] / 100);
    }
}

void HeaderMatchGUI::IncreaseStatsBar(float amount) {
    const PartidoMNG& match = PartidoMNG::Required();
    SceneObject* bar = PowerBar(match.MiEquipoLocal());
    if (!bar) return;
    const auto averages = match.AverageSkills();
    const std::size_t own = match.MiEquipoLocal() ? 0 : 1;
    auto lifted = averages;
    const float before = averages[own] + std::exchange(m_lift, amount * 100);
    lifted[own] += m_lift;
    ShowStronger(averages, lifted);
    bar->Child("Bar_Pre_Fill")->SetActive(true);
    bar->Find<ProgressBar>("Bar_Pre_Fill")->SetValue(std::min(1.0F, lifted[own] / 100));
    bar->Find<LabelLerper>("Label_Media_Value")->Play(2 * before, 2 * lifted[own], 1);
}

void HeaderMatchGUI::ShowTeam(const char* side, int teamID, bool isPlayers) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID);
    if (!team) return;
    SceneObject& card = *ContainerHolder();
    const Color color = Colors::GetColor(isPlayers ? Colors::ColorBlue03 : Colors::ColorOrange01Team);
    auto* name = card.Find<Label>(std::string("Label_Team_") + side);
    name->SetText(team->ShownName());
    name->SetColor(color);
    name->SetFace(isPlayers ? "head" : "headPlain");
    auto* shirt = card.Find<TeamShirt>(std::string("Sprite_Tshirt_") + side);
    m_panelMatch->Name() == "Panel_PostMatch" ? shirt->ShowPlayed(*team) : shirt->ShowWorn(*team);
    auto* glow = card.Find<Widget>(std::string("Sides/Glow_") + side);
    glow->SetColor(
        Colors::GetColor(isPlayers ? Colors::ColorBlue01Team : Colors::ColorOrange01Team).WithAlpha(glow->Alpha()));
    card.Child(format("Container_Power/Base_{}/Star_Team", side))
        ->ShowFirst(static_cast<int>(team->CalculateTeamStars()));
}

}  // namespace kickvane
