#include "game/Career/ProgressionMNG.h"

namespace kickvane {

float ProgressionMNG::GetScore(int) { return {}; }
std::vector<Equipo*> ProgressionMNG::FindTeams(float, bool) { return {}; }
void ProgressionMNG::CalculatePlayerAwards() {}
bool ProgressionMNG::CheckNationalTeam() { return {}; }
bool ProgressionMNG::CheckNationalTeamCompetitions() const { return {}; }
int ProgressionMNG::CalculatePlayerValue() const { return {}; }
void ProgressionMNG::UpdateContract() {}
void ProgressionMNG::SaveContractData() {}
void ProgressionMNG::LoadContractData() {}
TransferNegotiationData* ProgressionMNG::GetNegotiationConditions(int) { return {}; }
void ProgressionMNG::SaveNegotiationConditions(int, const TransferNegotiationData&) {}
void ProgressionMNG::OnTransferPopUpButton(int) {}
void ProgressionMNG::OnNoTeamsInterestedPopupButton(int) {}
void ProgressionMNG::OnSeasonFinished() {}
void ProgressionMNG::OnMidSeason() {}
void ProgressionMNG::OnLeagueFinished(int) {}
void ProgressionMNG::OnCompetitionWon(int) {}
void ProgressionMNG::OnCompetitionLost(int) {}
void ProgressionMNG::DescribeFields(engine::FieldList&) {}
void ProgressionMNG::OnStart() {}
void ProgressionMNG::OnProfileLoaded(int) {}
void ProgressionMNG::FollowSeason(Temporada&) {}
void ProgressionMNG::StartMidSeasonFlow() {}
void ProgressionMNG::MidSeasonFlow() {}
float ProgressionMNG::ClassificationPart(int) const { return {}; }
float ProgressionMNG::EffectivityPart() const { return {}; }
float ProgressionMNG::TitularityPart() const { return {}; }

ENGINE_COMPONENT(ProgressionMNG);

}  // namespace kickvane
