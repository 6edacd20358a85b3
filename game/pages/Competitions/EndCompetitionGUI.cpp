#include "game/pages/Competitions/EndCompetitionGUI.h"

#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/ReviewCompetitionGUI.h"
#include "game/pages/Platform/ShareButtons.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/system/Basics/Contains.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(EndCompetitionGUI);

static const char* MedalFor(int place) {
    return place == 1 ? "1f947" : place == 2 ? "1f948" : place == 3 ? "1f949" : "";
}

std::string EndCompetitionGUI::GetPositionSign(int position) {
    return Localized(position == 1 || position == 21   ? "K_First"
                     : position == 2 || position == 22 ? "K_Second"
                     : position == 3 || position == 23 ? "K_Third"
                                                       : "K_Ordinal");
}

bool EndCompetitionGUI::NeedPrefixChange() { return Localization::Language() == "Chinese"; }

EndCompetitionGUI::Outcome EndCompetitionGUI::OutcomeOf(const CompeticionBase& competition, int side) {
    if (competition.IsLiga()) {
        const int position = competition.PosicionDe(side);
        const std::string number = std::to_string(position), sign = GetPositionSign(position);
        return {position == 1 ? Outcome::Winner : Outcome::Loser, NeedPrefixChange() ? sign + number : number + sign,
                position == 1 ? "K_Title_League" : "", MedalFor(position)};
    }
    if (competition.IsFaseGrupos()) {
        const bool isThrough = competition.DestinoDe(side) != nullptr;
        return {isThrough ? Outcome::Winner : Outcome::Loser, Localized(isThrough ? "K_Qualified" : "K_Eliminated")};
    }
    const auto& knockout = dynamic_cast<const FaseEliminatoria&>(competition);
    const auto& winners = knockout.EquiposClasificados();
    if (Contains(winners, side) && winners.size() == 1)
        return {Outcome::Winner, Localized("K_Champion"), "K_Title_Cup", MedalFor(1)};
    if (Contains(winners, side)) return {Outcome::Winner, Localized("K_Qualified")};
    if (!Contains(knockout.EquiposEliminados(), side)) return {};
    if (CompetitionWords(competition).IsFinal()) return {Outcome::Loser, Localized("K_RunnerUp"), "", MedalFor(2)};
    return {Outcome::Loser, Localized("K_Eliminated")};
}

void EndCompetitionGUI::Show(int competitionId, bool) {
    const auto* found = DataManager::Required().Competiciones().Find(competitionId);
    SceneObject* panel = found ? Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel() : nullptr;
    if (!panel) return;
    m_id = competitionId;
    const CompeticionBase& competition = **found;
    SceneObject& view = *panel->Child("Container_EndCompetition");
    view.SetActive(true);
    view.Find<Button>("Button_Continue")->Tapped.Add(this, &EndCompetitionGUI::OnButtonContinue);
    view.Require<ShareButtons>().EnableShareButton();

    const int side = competition.GetPlayerTeam();
    const Outcome outcome = OutcomeOf(competition, side);
    ShowAward(*view.Child("Container_Award"), competition, side, outcome);
    ShowWayOn(*view.Child("Container_PositionInfo"), competition, side);
    if (outcome.card == Outcome::Winner) SoundMNG::Required().SoundWinCompetition();
    if (outcome.card == Outcome::Loser) SoundMNG::Required().SoundLooseCompetition();
}

void EndCompetitionGUI::ShowAward(SceneObject& award, const CompeticionBase& competition, int side,
                                  const Outcome& outcome) {
    const CompetitionWords words(competition);
    const int year =
        CompetitionManager::Required().TemporadaActual()->AñoActual() + CompetitionRows::YearBeforeTheCareer;
    CompetitionRows::ShowTeam(award, "Label_Txt_01", "Shirt", side);
    award.Find<Label>("Side/Label_Txt_02")->SetText(outcome.text);
    award.Find<Sprite>("Side/Medal")->SetSprite(outcome.medal);
    award.Find<Label>("Label_Txt_03")->SetText(words.Title());
    // What the title says already isn't said again.
    CompetitionRows::ShowLine(*award.Child("Side/Line"), {{"Label_Season", format("{}/{}", year, year + 1)},
                                                          {"Label_Txt_04", competition.IsLiga() ? "" : words.Stage()},
                                                          {"Label_Txt_05", words.Region()}});
    award.Find<Label>("Container_Winner/Label_Cheer")->SetText(outcome.cheer.empty() ? "" : Localized(outcome.cheer));
    for (const auto& [name, card] :
         {std::pair{"Container_Winner", Outcome::Winner}, std::pair{"Container_Loser", Outcome::Loser}}) {
        award.Child(name)->SetActive(outcome.card == card);
        award.Child(name)->Find<Sprite>("Icon_Award")->SetSprite(UtilsGUI::CalculateCompetitionSprite(competition));
    }
}

void EndCompetitionGUI::ShowWayOn(SceneObject& line, const CompeticionBase& competition, int side) {
    const CompeticionBase* goal = competition.DestinoDe(side);
    line.SetActive(goal != nullptr);
    if (!goal) return;
    const auto *from = dynamic_cast<const Liga*>(&competition), *to = dynamic_cast<const Liga*>(goal);
    const int rise = from && to ? from->Division() - to->Division() : 0;
    line.Find<Label>("Label_Txt_07")
        ->SetKey(rise > 0   ? "K_IncreaseLeague"
                 : rise < 0 ? "K_DecreaseLeague"
                            : "K_QualifiedFor");
    line.Find<Sprite>("Base")->SetPaint(Theme::GetPaint(rise > 0 ? "green" : rise < 0 ? "red" : "quiet"));
    const CompetitionWords words(*goal);
    line.Find<Label>("Label_Txt_08")
        ->SetText(goal->NameID() == competition.NameID() ? words.Headline() : words.Title());
}

void EndCompetitionGUI::OnButtonContinue() {
    const Files::Together together;  // the box that this page opens, and that it has done so
    auto& pages = Require<EndCompeSeasonGUIHelper>();
    pages.CreateEndCompeSeasonPanel()->Child("Container_EndCompetition")->SetActive(false);

    const int year = CompetitionManager::Required().TemporadaActual()->AñoActual();
    const CompetitionHistory* record = DataManager::Required().EndOf(m_id, year);
    if (!record) return pages.GoOn();  // the next phase of it is to come
    ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::Review);
    Require<ReviewCompetitionGUI>().Show(m_id);
    if (record->CompetitionWon) RewardsGUI::OpenCompetitionRewardBoxInstant(false, false);
}

}  // namespace kickvane
