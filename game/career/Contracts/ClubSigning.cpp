#include "game/career/Contracts/ClubSigning.h"

#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/system/Saving/SeasonKeys.h"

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
    Settings::SetInt(PlayerPrefKeys::BACKEND_OLDTEAM(), player.EquipoID());
    PatrocinadoresMNG::Required().ResetLastJornadaCambioEquipoSponsorCheck();
    progression.OnTransferAnswered(true);
    if (midSeason) {
        competitions.MidSeasonTransfer(club);
        progression.SetChangedTeamThisSeason(true);
    } else {
        player.UpdateEquipo(club);
        competitions.StartNextSeason();
    }
    competitions.InitCurrentTemporadaGUI();
}

void ClubSigning::SignContract() const {
    ProgressionMNG& progression = ProgressionMNG::Required();
    Contract& contract = *progression.GetContract();
    contract.SetBaseSalary(wage);
    contract.SetCurrent(terms);
    progression.SaveContractData();
    ShopMNG::Required().UpdateItemPricesOnSalaryChange();
    RelacionesMNG::Required().SetRelationshipsOnTeamChange(coach);
    RenewalRules::BeginWait();
    PlayerMNG::Required().SetNegotiationRetriesRemaining();
    RenewalRules::ForgetMessages();
}

}  // namespace kickvane
