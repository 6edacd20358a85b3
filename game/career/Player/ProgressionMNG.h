#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Contracts/Contract.h"

namespace kickvane {

class Equipo;

// What a season does to a career: interest of other clubs, awards, the national team, the contract, the end of a
// season.
class ProgressionMNG : public engine::Component, public engine::Single<ProgressionMNG> {
public:
    // --- flags of the running season
    static bool IsEndSeason();
    int LastMatchCompetitionEnd() const;  // its id, until he has left the page about it; -1 for none
    void SetLastMatchCompetitionEnd(int competition);
    bool LastMatchCompetitionWon() const;
    bool LastMatchCompetitionLost() const;  // he is out of a cup
    // Other clubs may ask for him and he hasn't answered; kept until he does, also over another start.
    bool LastMatchMidSeason() const;
    void SetLastMatchMidSeason(bool offered);
    // A transfer was offered; he goes or stays.
    void OnTransferAnswered(bool goes);
    // He has signed, and no newspaper has told it yet; kept until one does, also over another start.
    bool NewTeam() const;
    void SetNewTeam(bool accepted);
    // Called up, but he hasn't played for his country yet. That may take months, and many starts.
    bool NewInNationalTeam() const;
    void SetNewInNationalTeam(bool called);
    bool ChangedTeamThisSeason() const { return m_changedTeamThisSeason; }
    void SetChangedTeamThisSeason(bool changed) { m_changedTeamThisSeason = changed; }
    std::string OldTeamName() const;  // where he played before
    bool ForceNationalTeamNextSeason = false;

    // --- interest of other clubs
    float TransferScore() const;     // at his club
    float GetScore(int club) const;  // from its strength and the next three
    static float ClassificationScore(int club);
    static float EffectivityScore();
    static float TitularityScore();
    static std::vector<std::shared_ptr<Equipo>> FindTeams(float score, bool midSeason);

    // --- end of a competition and of a season, told on one page after the other
    enum class EndPage { None, Result, Review, Awards, Transfers };
    // The first that he hasn't left yet, also after another start.
    EndPage NextEndPage() const;
    static void SetNextEndPage(EndPage page);
    int EndedCompetition() const;  // which the first two are about
    void GiveSeasonHonours();      // the awards and the call-up, once a season
    void CalculatePlayerAwards();
    bool CheckNationalTeam();  // calls him up for the next season, or drops him
    bool CheckNationalTeamCompetitions() const;
    int CalculatePlayerValue() const;

    // --- contract
    Contract* GetContract() const { return m_contract.get(); }  // none until a career is loaded
    void UpdateContract();
    void SaveContractData();
    void LoadContractData();
    // Talks with other clubs, kept until he signs or stays; none before the first one.
    TransferNegotiationData* GetNegotiationConditions(int club);
    void SaveNegotiationConditions(int club, const TransferNegotiationData& data);
    void ClearNegotiationData();

    void OnSeasonFinished();
    void OnSeasonLeft();  // for the next one
    void OnSeasonBegun();
    void OnMidSeason();
    void OnLeagueFinished(int competition) { SetLastMatchCompetitionEnd(competition); }
    void OnPhaseCompleted(int competition);
    void OnCompetitionWon(int competition) { SetLastMatchCompetitionEnd(competition); }
    void OnCompetitionLost(int competition) { SetLastMatchCompetitionEnd(competition); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    void SaveNegotiations() const;
    void LoadNegotiations();

    engine::Curve m_maxTeamByLevel;
    bool m_changedTeamThisSeason = false;
    engine::OrderedMap<int, TransferNegotiationData> m_negotiations;
    std::unique_ptr<Contract> m_contract;
};

}  // namespace kickvane
