#include <algorithm>
#include <set>

#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CompetitionsGroup.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/Liga.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Competitions/ButtonCompetition.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/system/Basics/Contains.h"

// The cards of the competitions screen, one a season, and their buttons: one for each competition or stage.
namespace kickvane {

using namespace engine;

namespace {

bool TakesPart(const CompetitionsGroup& group) {
    return group.IsCompetitionOfNations() ? PlayerMNG::Required().ConvocadoSeleccion() : group.PlayerParticipates();
}

// The first that has not ended, else the last.
template <typename Ids>
const CompeticionBase& CurrentOf(const Ids& stages) {
    const auto running = std::ranges::find_if(
        stages, [](int id) { return !DataManager::Required().GetCompeticion(id).CompeticionFinalizada(); });
    return DataManager::Required().GetCompeticion(running == stages.end() ? stages.back() : *running);
}

// Of his side in its group; empty when he doesn't play there.
std::string GroupPosition(const CompeticionBase& stage) {
    const int position = stage.JugadorParticipa() ? stage.PosicionDe(stage.GetPlayerTeam()) : 0;
    return position > 0 ? std::to_string(position) : "";
}

// His clubs in a past season, in the order in which he played for them; his nation has a line of its own.
std::string ClubsOf(int year) {
    DataManager& data = DataManager::Required();
    const std::string& nation = data.GetEquipo(PlayerMNG::Required().NacionID()).Nombre();
    std::vector<std::string> clubs;
    for (const DataManager::TeamYear& stay : data.TeamsHistoryStats())
        if (stay.year == year && stay.team != nation) AddOnce(clubs, stay.team);
    // A competition's record tells only with which club he ended it, but is there where those figures are lost.
    for (const CompetitionHistory& record : *data.SeasonsHistory().Find(year))
        if (record.TeamNationTLA.empty()) AddOnce(clubs, record.TeamName);
    std::string text;
    for (const std::string& club : clubs) text += (text.empty() ? "" : ", ") + TeamNames::OfStored(club);
    return text;
}

SceneObject& AddSeasonCard(const std::string& card, SceneObject& list, int year) {
    SceneObject& added = *Instantiate(card, &list);
    added.Find<Label>("Label_Season")->SetText(CompetitionWords::Season(year));
    const int nation = PlayerMNG::Required().NacionID();
    added.Find<Label>("Label_National_Team_User")
        ->SetText(Localized("K_NationalTeam") + " · " + CompetitionRows::TeamName(nation));
    added.Find<Sprite>("Flag")->SetSprite(std::to_string(nation));
    return added;
}

// The card ends below its last button.
void FitSeasonCard(SceneObject& card) {
    constexpr float Margin = 28;
    const Rect buttons = BoundsOf(*card.Child("Table"), card, true);
    auto* base = card.Find<Widget>("Base");
    const float top = base->Object().LocalPosition().y + base->Height() / 2, height = top - buttons.y + Margin;
    base->SetHeight(height);
    base->Object().SetLocalPosition({0, top - height / 2, 0});
}

}  // namespace

// --- buttons

struct CompetitionsGUI::Entry {
    using Type = ButtonCompetition::ButtonType;
    enum class Look { Available, Unavailable, Disabled, Won };

    std::string key;  // buttons stand in the order of these texts
    Look look = Look::Disabled;
    std::string cup, stage, code, state, sprite;
    std::optional<Type> opens;  // none for a button that is off
    int id = 0, year = 0;

    static Entry Of(const CompetitionsGroup& group);
    static Entry Of(const CompeticionBase& stage);
    static Entry Of(const CompetitionHistory& record, int year);
    static std::vector<Entry> OfLeagues(Temporada& season);
    static std::vector<Entry> OfCup(const CompetitionsGroup& group);
};

void CompetitionsGUI::AddButtons(SceneObject& list, const std::string& button, std::vector<Entry> entries) {
    struct Paints {
        const char *base, *plate, *cup, *text, *detail;
    };
    constexpr EnumTable<Entry::Look, Paints> Looks{{{"paper", "lit", "white", "navy", "sea"},
                                                    {"row", "quiet", "white", "navy", "blue1"},
                                                    {"quiet", "navy", "steel", "ice", "row"},
                                                    {"yellow", "cupMood", "white", "navy", "navy"}}};
    std::ranges::stable_sort(entries, {}, &Entry::key);
    for (const Entry& entry : entries) {
        SceneObject& added = *Instantiate(button, &list);
        if (!entry.key.empty()) added.SetName(entry.key);
        const Paints& look = Looks[entry.look];
        for (const auto& [sprite, paint] :
             {std::pair{"Base", look.base}, {"Plate", look.plate}, {"Item_Cup", look.cup}})
            added.Find<Sprite>(sprite)->SetPaint(Theme::GetPaint(paint));
        added.Find<Sprite>("Item_Cup")->SetSprite(entry.sprite);
        for (const auto& [label, text] : {std::pair{"Label_Cup", entry.cup},
                                          {"Label_Stage", entry.stage},
                                          {"Label_Cup_Code", entry.code},
                                          {"Label_State", entry.state}}) {
            auto& shown = added.Descendant(label)->Require<Label>();
            shown.Object().SetActive(!text.empty());
            shown.SetText(text);
            shown.SetPaint(Theme::GetPaint(shown.Object().Parent() == &added ? look.text : look.detail));
        }
        added.Find<Layout>("Line")->Reposition();
        if (entry.stage.empty() && entry.code.empty()) {
            SceneObject& name = *added.Child("Label_Cup");
            name.SetLocalPosition({name.LocalPosition().x, added.Child("Label_State")->LocalPosition().y, 0});
        }
        added.Require<Button>().SetInteractive(entry.opens.has_value());
        if (entry.opens) added.Require<ButtonCompetition>().Init(*this, *entry.opens, entry.year, entry.id);
    }
    list.Require<Layout>().Reposition();
}

CompetitionsGUI::Entry CompetitionsGUI::Entry::Of(const CompetitionsGroup& group) {
    const CompeticionBase& first = DataManager::Required().GetCompeticion(group.CompetitionPhases().front());
    const CompetitionWords words(first);
    const bool takesPart = TakesPart(group);
    Entry entry{.key = "1",
                .look = Look::Available,
                .cup = words.Kind(),
                .sprite = UtilsGUI::CalculateCompetitionSprite(group),
                .opens = Type::Competition,
                .id = group.NameID()};
    if (group.CompetitionGroupType() == CompetitionsGroup::GroupType::League) return entry;
    entry.cup = words.Title();
    if (!takesPart) entry.look = Look::Unavailable;
    if (group.CalculateStagesCount() > 1) {
        entry.key = takesPart ? "1" : "2";
        entry.state = takesPart ? "" : Localized("K_DontPlay");
        return entry;
    }
    const bool hasStarted = first.CompeticionComenzada();
    const CompeticionBase& shown = hasStarted ? CurrentOf(group.CompetitionPhases()) : first;
    entry.stage = CompetitionWords(shown).Stage();
    entry.code = CompetitionWords(shown).Region();
    entry.key = !hasStarted ? "3" : group.IsCompetitionOfNations() && !takesPart ? "2" : "1";
    entry.state = hasStarted ? GroupPosition(first) : Localized("K_CompetitionNotStarted");
    entry.opens = hasStarted ? std::optional(Type::Stage) : std::nullopt;
    entry.id = shown.ID();
    if (!hasStarted) entry.look = Look::Disabled;
    return entry;
}

CompetitionsGUI::Entry CompetitionsGUI::Entry::Of(const CompetitionHistory& record, int year) {
    return {.look = record.CompetitionWon ? Look::Won : Look::Disabled,
            .cup = CompetitionWords(record).Title(),
            .state = CompetitionWords::ResultOf(record),
            .sprite = record.CompetitionSpriteName,
            .opens = Type::CompetitionHistory,
            .id = record.CompetitionID,
            .year = year};
}

// --- season cards

void CompetitionsGUI::FillSeasons() {
    Temporada& season = *CompetitionManager::Required().TemporadaActual();
    auto* list = m_seasons->Find<Layout>("ScrollView/Table");
    CompetitionRows::Clear(list->Object());
    FillCurrentSeasonCompetitions(list->Object(), season);
    FillSeasonsHistory(list->Object(), season);
    list->Reposition();
}

void CompetitionsGUI::FillCurrentSeasonCompetitions(SceneObject& list, Temporada& season) {
    SceneObject& card = AddSeasonCard(m_season, list, season.AñoActual());
    card.Find<Label>("Label_Club_User")->SetText(CompetitionRows::TeamName(PlayerMNG::Required().EquipoID()));
    card.Find<Label>("Container_Calendar/Label_Calendar_Current")
        ->SetText(Localized("K_WeekNumber", std::to_string(season.SemanaVisible())));
    card.Find<Button>("Container_Calendar/Button_Calendar")->Tapped.Add(this, &CompetitionsGUI::OnButtonCalendar);
    std::vector<Entry> entries;
    bool hasLeague = false;  // one button stands for all leagues
    for (const auto& [id, group] : season.CompetitionGroups()) {
        const bool isLeague = group->CompetitionGroupType() == CompetitionsGroup::GroupType::League;
        if (!isLeague || !std::exchange(hasLeague, true)) entries.push_back(Entry::Of(*group));
    }
    AddButtons(*card.Child("Table"), m_competitionButton, std::move(entries));
    FitSeasonCard(card);
}

void CompetitionsGUI::FillSeasonsHistory(SceneObject& list, const Temporada& season) {
    const auto& history = DataManager::Required().SeasonsHistory();
    std::vector<int> years;
    for (const auto& [year, records] : history)
        if (year != season.AñoActual()) years.push_back(year);
    std::ranges::sort(years, std::greater());
    for (const int year : years) {
        std::vector<Entry> entries;
        for (const CompetitionHistory& record : *history.Find(year)) entries.push_back(Entry::Of(record, year));
        SceneObject& card = AddSeasonCard(m_season, list, year);
        card.Child("Container_Calendar")->SetActive(false);
        card.Child("Label_Club_User")->SetActive(false);
        card.Child("Label_Club_User_02")->SetActive(true);
        card.Find<Label>("Label_Club_User_02")->SetText(ClubsOf(year));
        AddButtons(*card.Child("Table"), m_competitionButton, std::move(entries));
        FitSeasonCard(card);
    }
}

// --- the stages of one competition

CompetitionsGUI::Entry CompetitionsGUI::Entry::Of(const CompeticionBase& stage) {
    const CompetitionWords words(stage);
    Entry entry{.cup = words.Title(),
                .stage = words.Stage(),
                .code = words.Region(),
                .sprite = UtilsGUI::CalculateCompetitionSprite(stage)};
    if (!stage.CompeticionComenzada()) {
        entry.key = "3";
        entry.state = Localized("K_CompetitionNotStarted");
        return entry;
    }
    const bool takesPart = stage.JugadorParticipa();
    entry.key = takesPart ? "1" : "2";
    entry.look = takesPart ? Look::Available : Look::Unavailable;
    entry.opens = Type::Stage;
    entry.id = stage.ID();
    if (stage.IsFaseGrupos()) {
        entry.state = GroupPosition(stage);
        if (entry.state.empty()) entry.state = Localized("K_DontPlay");
    }
    return entry;
}

std::vector<CompetitionsGUI::Entry> CompetitionsGUI::Entry::OfLeagues(Temporada& season) {
    std::vector<Entry> entries;
    std::set<std::pair<int, int>> shown;
    for (const auto& [name, group] : season.CompetitionGroups()) {
        if (group->CompetitionGroupType() != CompetitionsGroup::GroupType::League) continue;
        for (const int stageID : group->CompetitionPhases()) {
            const CompeticionBase& phase = DataManager::Required().GetCompeticion(stageID);
            if (!phase.CompeticionComenzada()) continue;
            if (phase.PhaseID() != 1 && !shown.insert({phase.NameID(), phase.PhaseID()}).second) continue;
            Entry entry = Of(phase);
            const auto* league = dynamic_cast<const Liga*>(&phase);
            entry.key = league ? std::to_string(league->Division()) : "9";
            entry.state.clear();
            if (league && league->Clasificacion()) {
                const int position = league->PosicionDe(PlayerMNG::Required().EquipoID());
                entry.state = position > 0 ? std::to_string(position) : Localized("K_DontPlay");
            }
            entries.push_back(std::move(entry));
        }
    }
    return entries;
}

std::vector<CompetitionsGUI::Entry> CompetitionsGUI::Entry::OfCup(const CompetitionsGroup& group) {
    std::vector<Entry> entries;
    std::set<int> shown;
    for (const int stageID : group.CompetitionPhases()) {
        const int phase = DataManager::Required().GetCompeticion(stageID).PhaseID();
        if (!shown.insert(phase).second) continue;
        std::vector<int> sameStage;
        for (const int other : group.CompetitionPhases())
            if (DataManager::Required().GetCompeticion(other).PhaseID() == phase) sameStage.push_back(other);
        entries.push_back(Of(CurrentOf(sameStage)));
    }
    return entries;
}

void CompetitionsGUI::FillCompetitionStages(int competitionGroupID) {
    SceneObject& list = *m_stages->Child("ScrollView/Container_Stages/Table");
    CompetitionRows::Clear(list);
    Temporada& season = *CompetitionManager::Required().TemporadaActual();
    const auto* group = season.CompetitionGroups().Find(competitionGroupID);
    if (!group) return;
    const bool isLeague = (*group)->CompetitionGroupType() == CompetitionsGroup::GroupType::League;
    const CompetitionWords words(DataManager::Required().GetCompeticion((*group)->CompetitionPhases().front()));
    m_panel->Find<Label>("Label_Title")->SetText(isLeague ? words.Kind() : words.Title());
    AddButtons(list, m_stageButton, isLeague ? Entry::OfLeagues(season) : Entry::OfCup(**group));
    m_stages->Find<ScrollView>("ScrollView")->ResetPosition();
    LogInfo("FILLED COMPETI");
}

}  // namespace kickvane
