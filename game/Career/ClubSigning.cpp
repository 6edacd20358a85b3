#include "game/Career/ClubSigning.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/RenewalRules.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Shop/ShopMNG.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

using engine::Settings;

namespace {
std::string Key() { return PlayerPrefKeys::UNFINISHED_SIGNING(); }
}  // namespace

void ClubSigning::Write() const {
    Settings::SetText(Key(), engine::format("{};{};{};{};{};{};{};{}", club, midSeason ? 1 : 0, year, wage,
                                            terms.salary, terms.goals, terms.assists, coach));
    Settings::Save();
}

std::optional<ClubSigning> ClubSigning::Read() {
    const auto parts = engine::Split(Settings::GetText(Key()), ';');
    if (parts.size() != 8) return {};
    const auto number = [&](std::size_t place) { return engine::ToInt(parts[place]); };
    if (!FootballWorld::Current().FindEquipo(number(0))) return {};
    return ClubSigning{.club = number(0),
                       .midSeason = number(1) != 0,
                       .year = number(2),
                       .wage = number(3),
                       .terms = {number(4), number(5), number(6)},
                       .coach = number(7)};
}

void ClubSigning::Sign() const {
    Write();
    Complete();
}

void ClubSigning::FinishUnfinished() {
    if (!Settings::Has(Key())) return;
    if (const auto signing = Read()) {
        engine::LogInfo("The signing with club {} was not finished; it is now", signing->club);
        signing->Complete();
    }
    Settings::Delete(Key());
    Settings::Save();
}

// Every step may be taken again.
void ClubSigning::Complete() const {
    MoveToClub();
    SignContract();
    Settings::Delete(Key());
    Settings::Save();
}

void ClubSigning::MoveToClub() const {
    ProgressionMNG& progression = *ProgressionMNG::Instance();
    CompetitionManager& competitions = *CompetitionManager::Instance();
    PlayerMNG& player = *PlayerMNG::Instance();
    if (player.EquipoID() != club) {
        Settings::SetInt(PlayerPrefKeys::BACKEND_NEWTEAM(), club);
        Settings::SetInt(PlayerPrefKeys::BACKEND_OLDTEAM(), player.EquipoID());
        progression.SetOldTeamName(FootballWorld::Current().GetEquipo(player.EquipoID()).ShownName());
    }
    PatrocinadoresMNG::Instance()->ResetLastJornadaCambioEquipoSponsorCheck();
    progression.SetNewTeam(true);
    if (!midSeason && competitions.TemporadaActual()->AñoActual() == year) {
        player.UpdateEquipo(club);
        competitions.StartNextSeason();
    } else {
        competitions.MidSeasonTransfer(club);
        progression.SetChangedTeamThisSeason(midSeason);
    }
    if (!midSeason) Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 0);
    competitions.InitCurrentTemporadaGUI();
}

void ClubSigning::SignContract() const {
    ProgressionMNG& progression = *ProgressionMNG::Instance();
    Contract& contract = *progression.GetContract();
    contract.SetBaseSalary(wage);
    contract.SetCurrentSalary(terms.salary);
    contract.SetCurrentGoalsBonus(terms.goals);
    contract.SetCurrentAssistsBonus(terms.assists);
    progression.SaveContractData();
    progression.ClearNegotiationData();
    ShopMNG::Instance()->UpdateItemPricesOnSalaryChange();
    RelacionesMNG::Instance()->SetRelationshipsOnTeamChange(coach);
    RenewalRules::BeginWait();
    PlayerMNG::Instance()->SetNegotiationRetriesRemaining();
    RenewalRules::ForgetMessages();
}

}  // namespace kickvane
