#include "game/pages/Contracts/TransferGUI.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/PlayerAwardsGUI.h"
#include "game/pages/Contracts/NewContractGUI.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/NewCareer/ButtonLeague.h"
#include "game/pages/NewCareer/HeaderLeague.h"
#include "game/pages/NewCareer/NationPicker.h"

namespace kickvane {

ENGINE_COMPONENT(TransferGUI);

using engine::SceneObject;

void TransferGUI::DescribeFields(engine::FieldList& fields) {
    fields("clubTemplate", m_clubTemplate);
    fields("noTeamsTemplate", m_noTeamsTemplate);
    fields("leagueTemplate", m_leagueTemplate);
}

SceneObject* TransferGUI::View() const {
    return Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_Transfer");
}

void TransferGUI::Show(bool midSeason) {
    m_midSeason = midSeason;
    m_isLeaving = false;
    m_offers = TransferOffers(midSeason);
    SceneObject& view = *View();
    view.SetActive(true);
    view.Find<engine::Button>("Button_Accept")->Tapped.AddOnce(this, &TransferGUI::OnButtonAccept);
    view.Find<engine::Button>("Button_Cancel")->Tapped.AddOnce(this, &TransferGUI::OnButtonCancel);
    // What he has, beside what he is offered.
    const SceneObject& stay = *view.Child("Button_Cancel");
    const EquipoBase& club = FootballWorld::Current().GetEquipo(PlayerMNG::Required().EquipoID());
    stay.Child("Star_Team")->ShowFirst(static_cast<int>(club.CalculateTeamStars()));
    stay.Find<engine::Label>("Label_Salary")->SetNumber(ProgressionMNG::Required().GetContract()->CurrentSalary);
    ShowNations();
    FillTeams();
}

void TransferGUI::ShowNations() {
    SceneObject& lists = *View()->Child("Container_Transfer");
    auto* picker = lists.Find<NationPicker>("Data_ChooseCountry");
    const FootballWorld& world = FootballWorld::Current();
    const auto& club = dynamic_cast<const Equipo&>(world.GetEquipo(PlayerMNG::Required().EquipoID()));
    picker->Nation = club.NacionID();
    if (!m_midSeason) {
        picker->Chosen.AddOnce(this, &TransferGUI::FillTeams);
        return picker->Show(dynamic_cast<const Nacion&>(world.GetEquipo(club.NacionID())),
                            [this](int continent) { return m_offers.NationsOf(continent); });
    }
    // Only clubs of the nation that he plays in: their list takes the room of the nations.
    constexpr float Room = 468;
    picker->Object().SetActive(false);
    auto* base = lists.Find<engine::Widget>("Base_Select_Club");
    base->SetHeight(base->Size().y + Room);
    base->Object().SetLocalPosition(base->Object().LocalPosition() + engine::Vector3{0, Room / 2, 0});
    auto* list = lists.Find<engine::Panel>("Data_ChooseClub/ScrollView_Club");
    engine::Vector4 region = list->ClipRegion();
    region.y += Room / 2;
    region.w += Room;
    list->SetClipRegion(region);
}

void TransferGUI::FillTeams() {
    SceneObject& lists = *View()->Child("Container_Transfer");
    auto* clubs = lists.Find<engine::Layout>("Data_ChooseClub/ScrollView_Club/Grid");
    SceneObject& list = clubs->Object();
    list.DestroyChildren();
    m_club = -1;
    View()->Find<engine::Button>("Button_Accept")->SetInteractive(false);
    const auto& offers = m_offers.Of(lists.Find<NationPicker>("Data_ChooseCountry")->Nation);
    if (offers.empty()) engine::Instantiate(m_noTeamsTemplate, &list);
    View()->Child("Picture")->SetActive(offers.size() <= (m_midSeason ? 3U : 2U));
    int league = -1;
    for (const TransferOffers::Offer& offer : offers) {
        if (std::exchange(league, offer.league->ID()) != offer.league->ID())
            engine::Instantiate(m_leagueTemplate, &list)->Require<HeaderLeague>().Init(league);
        auto& row = engine::Instantiate(m_clubTemplate, &list)->RequireInChildren<ButtonLeague>();
        row.Wage = Contract::GetBaseSalaryFromTeamId(offer.club->ID());
        row.Init(*offer.club, [this, league](int club, SceneObject* tapped) {
            m_league = league;
            ButtonClubClick(club, tapped);
        });
    }
    clubs->Reposition();
    lists.Find<engine::ScrollView>("Data_ChooseClub/ScrollView_Club")->ResetPosition();
}

void TransferGUI::ButtonClubClick(int clubId, SceneObject* row) {
    m_club = clubId;
    if (m_selectedClub) m_selectedClub->UnSelected();
    m_selectedClub = row->Get<ButtonLeague>();
    m_selectedClub->Selected();
    View()->Find<engine::Button>("Button_Accept")->SetInteractive(true);
}

void TransferGUI::Close() {
    m_offers = {};
    Require<EndCompeSeasonGUIHelper>().DestroyEndCompeSeasonPanel();
}

// --- he stays

void TransferGUI::OnButtonCancel() {
    if (std::exchange(m_isLeaving, true)) return;
    if (!m_midSeason) {
        After(1, &TransferGUI::Close);
        return Require<PlayerAwardsGUI>().BeginNextSeason(true);
    }
    ProgressionMNG::Required().OnTransferAnswered(false);
    Close();
    MenuScene::Required().ShowMainNavPanel(true);
}

// --- he goes

void TransferGUI::OnButtonAccept() {
    if (m_club < 0 || m_isLeaving) return;
    View()->SetActive(false);
    Require<NewContractGUI>().Init(m_club, m_league, Contract::GetBaseSalaryFromTeamId(m_club), m_midSeason);
}

}  // namespace kickvane
