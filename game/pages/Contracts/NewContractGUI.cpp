#include "game/pages/Contracts/NewContractGUI.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Contracts/ClubSigning.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Contracts/CareerGUI.h"
#include "game/pages/Contracts/ContractPaper.h"
#include "game/pages/Contracts/HandShakeMinigame.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Bars/SocialUpdaters.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(NewContractGUI);

namespace {
constexpr int LeastCoach = 25, PriceOfTalks = 10, CoachAtFirst = 50;
constexpr float PaidTalksDelay = 2, AnswerSeconds = 0.4F;
constexpr const char *Negotiate = "Base_Negotiate/Button_Negotiate", *Back = "Button_Prev_Screen",
                     *Continue = "Button_Continue";
}  // namespace

SceneObject* NewContractGUI::View() const {
    return Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_NewContract");
}

CoachRelationProgressBarUpdater& NewContractGUI::CoachBar() const {
    return *View()->Child("Container_Social_Coach")->GetInChildren<CoachRelationProgressBarUpdater>(true);
}

void NewContractGUI::Init(int teamId, int leagueId, int wage, bool midSeason) {
    m_newTeamId = teamId;
    m_midSeason = midSeason;
    // The bonuses that he will sign for.
    const Contract offer(wage, OvValues::MAX_SALARY_MULTIPLIER);
    m_offer = m_agreed = {wage, offer.BaseGoalsBonus, offer.BaseAssistsBonus};
    m_highest = offer.Highest();
    const TransferNegotiationData* earlier = ProgressionMNG::Required().GetNegotiationConditions(teamId);
    if (earlier && earlier->Agreed.salary > 0)  // before he looked at other offers, or the game ended
        m_agreed = {std::clamp(earlier->Agreed.salary, m_offer.salary, m_highest.salary),
                    std::clamp(earlier->Agreed.goals, m_offer.goals, m_highest.goals),
                    std::clamp(earlier->Agreed.assists, m_offer.assists, m_highest.assists)};
    m_firstNegotiation = true;
    m_buttonLock.Unlock();

    SceneObject& view = *View();
    view.SetActive(true);
    view.Find<Button>(Negotiate)->Tapped.AddOnce(this, &NewContractGUI::OnButtonNegotiate);
    view.Find<Button>(Back)->Tapped.AddOnce(this, &NewContractGUI::OnButtonBack);
    view.Find<Button>(Continue)->Tapped.AddOnce(this, &NewContractGUI::OnButtonContinue);

    auto& paper = view.Require<ContractPaper>();
    paper.ShowParties(teamId, leagueId);
    paper.ShowCurrent(ProgressionMNG::Required().GetContract()->Current());
    paper.ShowNew(m_agreed);

    m_previousNegotiationRetries = earlier ? earlier->Retries : 0;
    CoachBar().newContractFakeCoachValue = true;
    SetCoach(earlier ? earlier->CoachRelationShip : CoachAtFirst, false);
    UpdateButtons();
}

void NewContractGUI::SetCoach(int value, bool animated) {
    m_coach = value;
    CoachRelationProgressBarUpdater& bar = CoachBar();
    bar.FakeCoachValue = value;
    if (animated)
        bar.UpdateValue();
    else
        bar.SetValue();
}

void NewContractGUI::UpdateButtons() {
    SceneObject& view = *View();
    const bool canRise = m_agreed != m_highest;
    view.Find<Button>(Negotiate)->SetInteractive(!m_negotiation && canRise &&
                                                 (m_firstNegotiation || m_coach >= LeastCoach));
    auto* price = view.Find<Label>("Base_Negotiate/Button_Negotiate/Label_Price");
    price->SetText(LocalizedPercent(RelacionesMNG::ShownPercent(RelacionesMNG::COACH, -PriceOfTalks)));
    price->Object().SetActive(canRise && !AreTalksFree());
    view.Find<Button>(Back)->SetInteractive(!m_negotiation);
    view.Find<Button>(Continue)->SetInteractive(!m_negotiation);
}

// --- talks

void NewContractGUI::OnButtonNegotiate() {
    if (!m_buttonLock.Take(AnswerSeconds)) return;
    if (m_coach < LeastCoach)
        return OvPopUpMNG::Required().ShowNotice(Localized("K_NotEnoughRelationshipWithCoach"),
                                                 Localized("K_NotEnoughRelationship"));
    if (AreTalksFree()) return StartNegotiation();
    SetCoach(m_coach - PriceOfTalks, true);
    // Nothing else may be answered until the talks are over.
    m_buttonLock.Lock(TapLock::UntilUnlocked);
    for (const char* button : {Negotiate, Back, Continue}) View()->Find<Button>(button)->SetInteractive(false);
    After(PaidTalksDelay, &NewContractGUI::StartNegotiation);
}

void NewContractGUI::StartNegotiation() {
    m_firstNegotiation = false;
    m_negotiation = CareerGUI::Required().CreateHandShakeMiniGame();
    // What they have agreed on stays his, as at his own club.
    m_negotiation->SetNegotiationConditions(m_agreed, m_agreed, m_highest,
                                            FootballWorld::Current().GetEquipo(m_newTeamId).Fuerza(), m_newTeamId);
    m_negotiation->SetNewContractMode();
    m_negotiation->ShowHandShakeMinigame();
    m_negotiation->OnStruckCallback.Add(this, &NewContractGUI::KeepTerms);
    m_negotiation->OnNegotiationFinishedCallback.Add(this, &NewContractGUI::OnNegotitationFinished);
    UpdateButtons();
}

// Not in his contract until he signs: it is still that of his club.
void NewContractGUI::KeepTerms(ContractTerms terms) {
    ProgressionMNG::Required().SaveNegotiationConditions(m_newTeamId,
                                                         {.CoachRelationShip = m_coach, .Retries = 1, .Agreed = terms});
}

void NewContractGUI::OnNegotitationFinished(ContractTerms terms) {
    KeepTerms(terms);
    m_negotiation->Object().Destroy();
    m_negotiation = nullptr;
    m_agreed = terms;
    View()->Require<ContractPaper>().ShowNew(m_agreed);
    UpdateButtons();
    m_buttonLock.Lock(AnswerSeconds);
}

// --- the answer

void NewContractGUI::OnButtonBack() {
    if (!m_buttonLock.Take(AnswerSeconds)) return;
    View()->SetActive(false);
    Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_Transfer")->SetActive(true);
}

void NewContractGUI::OnButtonContinue() {
    if (!m_buttonLock.Take(TapLock::UntilUnlocked)) return;
    for (const char* button : {Negotiate, Back, Continue}) View()->Find<Button>(button)->SetInteractive(false);
    // Before the pen moves: he has given his word.
    ClubSigning{
        .club = m_newTeamId, .midSeason = m_midSeason, .wage = m_offer.salary, .terms = m_agreed, .coach = m_coach}
        .Sign();
    View()->Require<ContractPaper>().Sign([this] {
        LoadingScreenHelper& loading = LoadingScreenHelper::Required();
        loading.UnSetLoadFinished();
        loading.Loading("", 0, 1);
        After(1, &NewContractGUI::FlowOnAcceptNewContract);
    });
}

void NewContractGUI::FlowOnAcceptNewContract() {
    Require<EndCompeSeasonGUIHelper>().DestroyEndCompeSeasonPanel();
    MenuScene::Required().ShowNewspaperDirect();
    // Until the newspaper drops in, its page is empty.
    After(1, [] { LoadingScreenHelper::Required().SetLoadFinished(); });
}

}  // namespace kickvane
