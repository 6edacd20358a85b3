/*
 * Builds the cards of the season list and the buttons that open competitions or their stages.
 * Groups, stages and history records are first turned into Entry values, which hold the texts,
 * look, sort key and action of a button; AddButtons then sorts them and makes the scene objects. A
 * card is created first, then given its buttons, and fitted to their height last. The actions call
 * back into the CompetitionsGUI behind m_screen.
 */
#include "game/CompetitionScreens/SeasonCards.h"

#include <algorithm>
#include <set>

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionScreens/CompetitionRows.h"
#include "game/CompetitionScreens/CompetitionsGUI.h"
#include "game/CompetitionScreens/Wording.h"
#include "game/CompetitionSystem/CompetitionHistory.h"
#include "game/CompetitionSystem/CompetitionsGroup.h"
#include "game/CompetitionSystem/CupSprite.h"
#include "game/CompetitionSystem/FaseGrupos.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/World/DataManager.h"

namespace kickvane {

using engine::Label;
using engine::Localized;
using engine::SceneObject;

namespace {

// These two types are played by national teams, so his club says nothing about whether he takes
// part.
bool IsNational(const CompetitionsGroup& group) {
    using Type = CompetitionsGroup::GroupType;
    return group.CompetitionGroupType() == Type::ContinentalCup || group.CompetitionGroupType() == Type::MundialCup;
}

// For a national cup the call-up counts; for the others the group itself knows.
bool TakesPart(const CompetitionsGroup& group) {
    return IsNational(group) ? PlayerMNG::Required().ConvocadoSeleccion() : group.PlayerParticipates();
}

// The first that has not ended, else the last.
template <typename Ids>
const CompeticionBase& CurrentOf(const Ids& stages) {
    // The stages must not be empty, as back() is read when all have ended. With 11 ended, 12
    // running and 13 not begun, the result is 12.
    const auto running = std::ranges::find_if(
        stages, [](int id) { return !DataManager::Required().GetCompeticion(id).CompeticionFinalizada(); });
    return DataManager::Required().GetCompeticion(running == stages.end() ? stages.back() : *running);
}

// Of his side in its group; empty when it is in none.
std::string GroupPosition(const CompeticionBase& stage) {
    // A stage that is no group stage leaves groups null and group at -1, so the lookup below is
    // skipped and the text comes out empty.
    const auto* groups = dynamic_cast<const FaseGrupos*>(&stage);
    const int side = CompetitionRows::PlayerSide(stage), group = groups ? groups->BuscarGrupoDeEquipo(side) : -1;
    const Clasificacion* table =
        group < 0 ? nullptr : groups->Grupos()[static_cast<std::size_t>(group)].Clasificacion();
    return table ? std::to_string(table->GetClasificationPosition(side)) : "";
}

}  // namespace

// --- buttons

void SeasonCards::AddButtons(SceneObject& list, std::vector<Entry> entries) const {
    // Keys compare as text, so "10" would stand before "2". The sort is stable: entries with equal
    // keys, such as the empty ones of past seasons, keep the order in which they were added.
    std::ranges::stable_sort(entries, {}, &Entry::key);
    // Indexed by Look, so the order must match that enum: Available, Unavailable, Disabled.
    constexpr const char* Paints[] = {"white", "row", "grey"};
    for (Entry& entry : entries) {
        SceneObject* button = engine::Instantiate(m_screen.m_button, &list);
        if (!button) return;
        button->Find<engine::Sprite>("Base")->SetPaint(engine::Theme::GetPaint(Paints[static_cast<int>(entry.look)]));
        auto* name = button->Find<Label>("Label_Cup");
        name->SetText(entry.cup);
        // Without a stage below it, the cup's name moves to height 0 and keeps its x.
        if (entry.stage.empty()) name->Object().SetLocalPosition({name->Object().LocalPosition().x, 0, 0});
        button->Find<Label>("Label_Stage")->SetText(entry.stage + (entry.code.empty() ? "" : " " + entry.code));
        button->Find<Label>("Label_State")->SetText(entry.state);
        auto* cup = button->Find<engine::Sprite>("Item_Cup");
        cup->SetSprite(entry.sprite);
        if (entry.look == Look::Disabled) cup->SetAlpha(0.5F);
        // This must come before the next line, which moves the action out of the entry and leaves
        // it in no state to be tested.
        button->Get<engine::Button>()->SetInteractive(entry.open != nullptr);
        if (entry.open) button->Get<engine::Button>()->Tapped.Add(&m_screen, std::move(entry.open));
    }
    CompetitionRows::Reposition(*list.Get<engine::Layout>());
}

// Chooses among three kinds of button: a league, which opens its list of stages; a cup of several
// stages, which does the same; and a cup of a single stage, which opens that stage directly.
SeasonCards::Entry SeasonCards::EntryOf(CompetitionsGroup& group) {
    Entry entry{.cup = Named(group.NameID()), .sprite = CupSprite(group)};
    const bool takesPart = TakesPart(group);
    // Captures the screen and the ID by value instead of this, so a tap doesn't depend on the
    // SeasonCards object or on the group still being there.
    const auto openGroup = [screen = &m_screen, id = group.NameID()] { screen->OnButtonCompetition(id); };
    if (group.CompetitionGroupType() == CompetitionsGroup::GroupType::League) {
        entry.key = "1";
        entry.look = Look::Available;
        entry.open = openGroup;
    } else if (group.CalculateStagesCount() > 1) {
        entry.key = takesPart ? "1" : "2";
        entry.look = takesPart ? Look::Available : Look::Unavailable;
        entry.state = takesPart ? "" : Localized("K_DontPlay");
        entry.open = openGroup;
    } else {
        // Needs at least one phase; FindSeasonFault reports a group that has none.
        const CompeticionBase& first = DataManager::Required().GetCompeticion(group.CompetitionPhases().front());
        const bool hasStarted = first.CompeticionComenzada();
        // The single stage may consist of several competitions, so once the first has begun the
        // button shows the one now running, or the last when all have ended.
        const CompeticionBase& shown = hasStarted ? CurrentOf(group.CompetitionPhases()) : first;
        entry.stage = Named(shown.PhaseInfo());
        entry.code = shown.TLA();
        // Cups not yet begun go last, and national cups without a call-up just before them. A club
        // cup without him keeps "1" and differs by its look alone.
        entry.key = !hasStarted ? "3" : IsNational(group) && !takesPart ? "2" : "1";
        entry.look = !hasStarted ? Look::Disabled : takesPart ? Look::Available : Look::Unavailable;
        // The position is taken from the first phase, even if a later one is shown, and stays
        // empty when that phase has no groups.
        entry.state = hasStarted ? GroupPosition(first) : Localized("K_CompetitionNotStarted");
        // Before the start the action stays null, which makes AddButtons switch the button off.
        if (hasStarted) entry.open = [screen = &m_screen, id = shown.ID()] { screen->OnButtonStage(id); };
    }
    return entry;
}

// --- season cards

SceneObject* SeasonCards::AddCard(SceneObject& list, int year) {
    SceneObject* card = engine::Instantiate(m_screen.m_season, &list);
    if (!card) return nullptr;
    card->Find<Label>("Label_Season")->SetText(Localized("K_Season") + " " + std::to_string(year));
    card->Find<Label>("Label_National_Team_User")->SetText(CompetitionRows::TeamName(PlayerMNG::Required().NacionID()));
    return card;
}

// The card ends below its last button.
void SeasonCards::FitCard(SceneObject& card) {
    constexpr float Margin = 28;
    const engine::Rect buttons = engine::BoundsOf(*card.Child("Table"), card, true);
    auto* base = card.Find<engine::Widget>("Base");
    // The base is placed by its centre, so its top edge is y plus half the height. With y 0,
    // height 200 and the buttons' lower edge at -300, top is 100, the new height 428 and the new
    // centre -114: the top stays put and the bottom lies at -328, 28 below the buttons.
    const float top = base->Object().LocalPosition().y + base->Height() / 2, height = top - buttons.y + Margin;
    base->SetHeight(height);
    base->Object().SetLocalPosition({0, top - height / 2, 0});
}

void SeasonCards::AddCurrentSeason(SceneObject& list, Temporada& season) {
    SceneObject* card = AddCard(list, season.AñoActual());
    if (!card) return;
    card->Find<Label>("Label_Club_User")->SetText(CompetitionRows::TeamName(PlayerMNG::Required().EquipoID()));
    card->Find<Label>("Container_Calendar/Label_Calendar_Current")
        ->SetText(
            engine::ReplaceAll(Localized("K_WeekNumber"), "$value", std::to_string(season.SemanaActualJugador())));
    card->Find<engine::Button>("Container_Calendar/Button_Calendar")
        ->Tapped.Add(&m_screen, &CompetitionsGUI::OnButtonCalendar);
    std::vector<Entry> entries;
    bool hasLeague = false;  // one button stands for all leagues
    for (const auto& [id, group] : season.CompetitionGroups()) {
        const bool isLeague = group->CompetitionGroupType() == CompetitionsGroup::GroupType::League;
        // The exchange runs for leagues alone: the first finds false, sets the flag and is added,
        // and later ones find true and are left out. Other groups get past without touching the
        // flag.
        if (!isLeague || !std::exchange(hasLeague, true)) entries.push_back(EntryOf(*group));
    }
    AddButtons(*card->Child("Table"), std::move(entries));
    FitCard(*card);
}

void SeasonCards::AddPastSeasons(SceneObject& list, const Temporada& season) {
    const auto& history = DataManager::Required().SeasonsHistory();
    std::vector<int> years;
    for (const auto& [year, records] : history)
        if (year != season.AñoActual()) years.push_back(year);
    // Newest season first.
    std::ranges::sort(years, std::greater());
    for (const int year : years) {
        SceneObject* card = AddCard(list, year);
        if (!card) return;
        std::vector<std::string> clubs;
        std::vector<Entry> entries;
        // Find can be dereferenced unchecked, since the year was read from this same history.
        for (const CompetitionHistory& record : *history.Find(year)) {
            // A club appears in several records of a year but is named once, in the order of first
            // appearance.
            if (std::ranges::find(clubs, record.TeamName) == clubs.end()) clubs.push_back(record.TeamName);
            const bool isLeague = record.CompetitionType == static_cast<int>(TipoCompeticion::Liga);
            // No key is set, so the buttons keep the order of the records. The state tells the
            // best that is known: champion, else the final place in a league, else the phase
            // reached in a cup.
            entries.push_back({.look = record.CompetitionWon ? Look::Available : Look::Unavailable,
                               .cup = Named(record.CompetitionNameID),
                               .state = record.CompetitionWon ? Localized("K_Champion")
                                        : isLeague            ? std::to_string(record.CompetitionResult)
                                                              : Named(record.CompetitionPhaseInfoID),
                               .sprite = record.CompetitionSpriteName,
                               .open = [screen = &m_screen, year, id = record.CompetitionID] {
                                   screen->OnButtonCompetitionHistory(year, id);
                               }});
        }
        std::string names;
        for (const std::string& club : clubs) names += (names.empty() ? "" : ", ") + club;
        card->Find<Label>("Label_Club_User")->SetText(names);
        // A season that is over has no current week to show.
        card->Child("Container_Calendar")->SetActive(false);
        AddButtons(*card->Child("Table"), std::move(entries));
        FitCard(*card);
    }
}

// --- the stages of one competition

SeasonCards::Entry SeasonCards::StageEntry(const CompeticionBase& stage) const {
    Entry entry{.cup = Named(stage.NameID()),
                .stage = Named(stage.PhaseInfo()),
                .code = stage.TLA(),
                .sprite = CupSprite(stage)};
    // Look and action keep their defaults here, Disabled and null, so the button is grey and can't
    // be tapped.
    if (!stage.CompeticionComenzada()) {
        entry.key = "3";
        entry.state = Localized("K_CompetitionNotStarted");
        return entry;
    }
    const bool takesPart = stage.JugadorParticipa();
    entry.key = takesPart ? "1" : "2";
    entry.look = takesPart ? Look::Available : Look::Unavailable;
    entry.open = [screen = &m_screen, id = stage.ID()] { screen->OnButtonStage(id); };
    if (stage.IsFaseGrupos()) {
        entry.state = GroupPosition(stage);
        // An empty position means that his side is in none of the groups.
        if (entry.state.empty()) entry.state = Localized("K_DontPlay");
    }
    return entry;
}

// Gathers the stages of all league groups, not just of the one tapped, because the season card has
// a single button for them all.
std::vector<SeasonCards::Entry> SeasonCards::LeagueStages(Temporada& season) {
    std::vector<Entry> entries;
    std::set<std::pair<int, int>> shown;
    for (const auto& [id, group] : season.CompetitionGroups()) {
        if (group->CompetitionGroupType() != CompetitionsGroup::GroupType::League) continue;
        for (const int stageID : group->CompetitionPhases()) {
            const CompeticionBase& stage = DataManager::Required().GetCompeticion(stageID);
            if (!stage.CompeticionComenzada()) continue;
            // Each started stage of phase 1 is listed. Later phases are listed once per name and
            // phase: if two groups both hold name 7 in phase 2, the second insert fails and that
            // stage is skipped.
            if (stage.PhaseID() != 1 && !shown.insert({stage.NameID(), stage.PhaseID()}).second) continue;
            Entry entry = StageEntry(stage);
            const auto* league = dynamic_cast<const Liga*>(&stage);
            // Sorts by division; "9" puts stages that are no Liga behind divisions 1 to 8.
            entry.key = league ? std::to_string(league->Division()) : "9";
            // Drops the state that StageEntry may have set, since here the place of his club in
            // the table counts.
            entry.state.clear();
            if (league && league->Clasificacion()) {
                const int position =
                    league->Clasificacion()->GetClasificationPosition(PlayerMNG::Required().EquipoID());
                // The position is -1 when his club isn't in this table.
                entry.state = position > 0 ? std::to_string(position) : Localized("K_DontPlay");
            }
            entries.push_back(std::move(entry));
        }
    }
    return entries;
}

// Makes one entry for each phase ID, whatever the number of competitions that share it. With 21
// and 22 in phase 1 and 23 in phase 2, 21 stands for both of the first pair, 22 is skipped and 23
// gets its own entry.
std::vector<SeasonCards::Entry> SeasonCards::CupStages(const CompetitionsGroup& group) {
    std::vector<Entry> entries;
    std::set<int> shown;
    for (const int stageID : group.CompetitionPhases()) {
        const int phase = DataManager::Required().GetCompeticion(stageID).PhaseID();
        if (!shown.insert(phase).second) continue;
        std::vector<int> sameStage;
        for (const int id : group.CompetitionPhases())
            if (DataManager::Required().GetCompeticion(id).PhaseID() == phase) sameStage.push_back(id);
        // The list holds at least stageID itself, as CurrentOf requires.
        entries.push_back(StageEntry(CurrentOf(sameStage)));
    }
    return entries;
}

void SeasonCards::FillStages(SceneObject& list, Temporada& season, int competitionGroupID) {
    const auto* group = season.CompetitionGroups().Find(competitionGroupID);
    if (!group) return;
    const bool isLeague = (*group)->CompetitionGroupType() == CompetitionsGroup::GroupType::League;
    AddButtons(list, isLeague ? LeagueStages(season) : CupStages(**group));
}

}  // namespace kickvane
