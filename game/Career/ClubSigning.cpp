/*
 * Carries out an agreed transfer in two steps: first the player and the competitions move to the
 * new club, then the contract is filled with the agreed wage and terms. Both steps run under one
 * Files::Together. A transfer within the season and one between seasons take different paths
 * through CompetitionManager.
 */
#include "game/Career/ClubSigning.h"

#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/RenewalRules.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

using engine::Settings;

void ClubSigning::Sign() const {
    const engine::Files::Together together;
    MoveToClub();
    SignContract();
}

void ClubSigning::MoveToClub() const {
    ProgressionMNG& progression = ProgressionMNG::Required();
    CompetitionManager& competitions = CompetitionManager::Required();
    PlayerMNG& player = PlayerMNG::Required();
    Settings::SetInt(PlayerPrefKeys::BACKEND_NEWTEAM(), club);
    // EquipoID() has to be read before the branches below move him, or the old team would be the
    // new one.
    Settings::SetInt(PlayerPrefKeys::BACKEND_OLDTEAM(), player.EquipoID());
    PatrocinadoresMNG::Required().ResetLastJornadaCambioEquipoSponsorCheck();
    progression.OnTransferAnswered(true);
    if (midSeason) {
        competitions.MidSeasonTransfer(club);
        progression.SetChangedTeamThisSeason(true);
    } else {
        // Between seasons the club is changed first, so that the next season starts with him
        // already there.
        player.UpdateEquipo(club);
        competitions.StartNextSeason();
    }
    competitions.InitCurrentTemporadaGUI();
}

void ClubSigning::SignContract() const {
    ProgressionMNG& progression = ProgressionMNG::Required();
    Contract& contract = *progression.GetContract();
    // The new wage and terms are set and saved before the shop is told of the salary change, so
    // its prices can't be worked out from the old contract.
    contract.SetBaseSalary(wage);
    contract.SetCurrent(terms);
    progression.SaveContractData();
    progression.ClearNegotiationData();
    ShopMNG::Required().UpdateItemPricesOnSalaryChange();
    RelacionesMNG::Required().SetRelationshipsOnTeamChange(coach);
    RenewalRules::BeginWait();
    PlayerMNG::Required().SetNegotiationRetriesRemaining();
    RenewalRules::ForgetMessages();
}

}  // namespace kickvane
