#include "game/pages/Contracts/NewContractPopUp.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/pages/Contracts/ContractPaper.h"

namespace kickvane {

ENGINE_COMPONENT(NewContractPopUp);

using engine::Button;
using engine::SceneObject;

namespace {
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
    auto* paper = Find<ContractPaper>("Paper");
    paper->ShowParties(club, FootballWorld::Current().GetEquipo(club).GetLeague()->ID());
    paper->ShowCurrent(now);
    paper->ShowNew(next);
    if (success) return;
    // Nothing is on offer, so there is nothing to turn down either.
    paper->HideNew();
    Child(Answers[2])->SetActive(false);
    SceneObject& ok = *Child(Answers[1]);
    ok.Find<engine::Label>("Label")->SetKey("K_Ok");
    ok.Require<engine::TapArea>().SetLeadsBack();
    ok.SetLocalPosition({0, ok.LocalPosition().y, 0});
}

void NewContractPopUp::Lock() {
    for (const char* answer : Answers) Find<Button>(answer)->SetInteractive(false);
}

void NewContractPopUp::OnAccept() {
    Lock();
    if (!m_success) return Accept();
    Find<ContractPaper>("Paper")->Sign([this] { Accept(); });
}

}  // namespace kickvane
