#include "game/pages/Contracts/ContractPaper.h"

#include "engine/ui/Label.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Contracts/Signature.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ContractPaper);

using engine::Label;

namespace {

struct Row {
    const char* label;
    int ContractTerms::* amount;
};
constexpr std::array Rows{Row{"Base_Row_Salary/Label_Salary_Num", &ContractTerms::salary},
                          Row{"Base_Row_Goals/Label_Goals_Num", &ContractTerms::goals},
                          Row{"Base_Row_Assits/Label_Assits_Num", &ContractTerms::assists}};

}  // namespace

void ContractPaper::ShowParties(int club, int league) {
    const EquipoBase& team = FootballWorld::Current().GetEquipo(club);
    const CompeticionBase& competition = FootballWorld::Current().GetCompeticion(league);
    const std::string& name = PlayerMNG::Required().getName();
    Find<TeamShirt>("Shirt")->Show(team);
    Find<Label>("Container_User/Container_Name/Label_Name_User")->SetText(name);
    Find<Label>("Container_User/Container_Club/Label_Club_User")->SetText(team.ShownName());
    Find<Label>("Container_User/Container_Legue/Label_League_User")->SetText(CompetitionWords(competition).Title());
    Find<Signature>("Signature")->SetName(name);
}

void ContractPaper::ShowTerms(const ContractTerms& terms, const char* ending) {
    for (const Row& row : Rows)
        Find<Label>("Data_Earnings/" + std::string(row.label) + ending)->SetNumber(terms.*row.amount);
}

void ContractPaper::ShowCurrent(const ContractTerms& terms) {
    m_current = terms;
    ShowTerms(terms, "_Current");
}

void ContractPaper::ShowNew(const ContractTerms& terms) {
    ShowTerms(terms, "");
    for (const Row& row : Rows) {
        const int change = terms.*row.amount - m_current.*row.amount;
        Find<Label>("Data_Earnings/" + std::string(row.label))
            ->SetPaint(engine::Theme::GetPaint(change > 0   ? "good"
                                               : change < 0 ? "bad"
                                                            : "ink"));
    }
}

void ContractPaper::HideNew() {
    for (const char* part : {"Label_New", "Line_Signature", "Label_Signature"}) Child(part)->SetActive(false);
    for (const Row& row : Rows) Child("Data_Earnings/" + std::string(row.label))->SetActive(false);
}

void ContractPaper::Sign(std::function<void()> signedIt) {
    Find<Signature>("Signature")->Write(SigningSeconds);
    SoundMNG::Required().SoundSfxNegotiationEnd();
    After(SigningSeconds, [this] { Child("Stamp")->SetActive(true); });
    After(SigningSeconds + 0.5F, std::move(signedIt));
}

}  // namespace kickvane
