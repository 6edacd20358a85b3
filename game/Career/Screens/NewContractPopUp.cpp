/*
 * Shows how contract talks ended, with the present and the new terms on one paper, and takes the
 * answer. OnStart wires the buttons, Show fills in the result, and OnAccept depends on the success
 * that Show stored.
 */
#include "game/Career/Screens/NewContractPopUp.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Career/Screens/ContractPaper.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(NewContractPopUp);

using engine::Button;

namespace {
// The order matters: OnStart and Show pick the buttons by index.
constexpr const char* Answers[] = {"Container_Base/Button_Renew", "Container_Base/Button_Accept",
                                   "Container_Base/Button_Cancel"};
}

void NewContractPopUp::OnStart() {
    Find<Button>(Answers[0])->Tapped.Add(this, [this] { Renew(); });
    Find<Button>(Answers[1])->Tapped.Add(this, &NewContractPopUp::OnAccept);
    Find<Button>(Answers[2])->Tapped.Add(this, [this] { Cancel(); });
}

void NewContractPopUp::Show(int club, const ContractTerms& now, const ContractTerms& next, bool success) {
    m_success = success;
    Find<engine::Label>("Ribbon/Label_Title")->SetKey(success ? "K_HandShake_Deal" : "K_HandShake_NoDeal");
    // Without a deal there is nothing to accept, so the button only confirms.
    if (!success) Find<engine::Label>(std::string(Answers[1]) + "/Label")->SetKey("K_Ok");
    auto* paper = Find<ContractPaper>("Paper");
    paper->ShowParties(club, FootballWorld::Current().GetEquipo(club).GetLeague()->ID());
    paper->ShowCurrent(now);
    paper->ShowNew(next);
}

void NewContractPopUp::Lock() {
    for (const char* answer : Answers) Find<Button>(answer)->SetInteractive(false);
}

// Locks all answers first, so nobody can renew or cancel while the signature runs. Accept follows
// when signing is done, or at once without a deal.
void NewContractPopUp::OnAccept() {
    Lock();
    if (!m_success) return Accept();
    Find<ContractPaper>("Paper")->Sign([this] { Accept(); });
}

}  // namespace kickvane
