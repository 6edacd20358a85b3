#include "game/pages/Challenges/ChallengePopupInfoTeam.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "game/career/Challenges/ChallengeEntry.h"
#include "game/pages/Challenges/ChallengeGUIPopup.h"
#include "game/pages/Challenges/ChallengePopupInfo.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

namespace kickvane {

ENGINE_COMPONENT(ChallengePopupInfoTeam);

using engine::Button;
using engine::SceneObject;
using Guard = ChallengeFlagsLockerButtons;

void ChallengePopupInfoTeam::DescribeFields(engine::FieldList& fields) { fields("containerTeam", m_containerTeam); }

void ChallengePopupInfoTeam::Show(std::shared_ptr<ChallengeEntry> entry) {
    m_entry = std::move(entry);
    const std::vector<int>& teams = m_entry->Event().TeamToChoose;
    SceneObject* table = Child("Table");
    for (int i = 0; i < static_cast<int>(teams.size()); ++i) {
        SceneObject* card = engine::Instantiate(m_containerTeam, table);
        for (const char* look : {"Base_Select", "Base_NoSelect"})
            EventLook::ShowTeam(*card->Child(look), teams[static_cast<std::size_t>(i)],
                                m_entry->Event().IsAWorldMatch());
        card->Find<Button>("Base_NoSelect")->Tapped.Add([this, i] { SelectTeam(i, true); });
        card->Find<Button>("Base_Select")->Tapped.Add([this, i] { SelectTeam(i, false); });
    }
    table->Require<engine::Layout>().Reposition();
    constexpr float LargeCards = 1.42F;
    if (teams.size() <= 2) table->SetLocalScale(LargeCards);
    Find<Button>("Container_Base/Button_Accept")->Tapped.Add(this, &ChallengePopupInfoTeam::PlayChallenge);
    Find<Button>("Container_Base/Button_Close")->Tapped.Add(this, &ChallengePopupInfoTeam::Cancel);
    SelectTeam(-1, false);
}

void ChallengePopupInfoTeam::SelectTeam(int index, bool select) {
    m_indexTeamSelected = select ? index : -1;
    const auto cards = Child("Table")->Children();
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
        const SceneObject& card = *cards[static_cast<std::size_t>(i)];
        card.Child("Base_Select")->SetActive(i == m_indexTeamSelected);
        card.Child("Base_NoSelect")->SetActive(i != m_indexTeamSelected);
    }
    Find<Button>("Container_Base/Button_Accept")->SetInteractive(select);
}

void ChallengePopupInfoTeam::PlayChallenge() {
    if (m_indexTeamSelected < 0 || Guard::IsLockedInterface(Guard::TYPE_LOCK::BLOCK_UNTIL_INTERNET_CHECK)) return;
    if (ChallengePopupInfo::IsOver(*m_entry) || !m_entry->InscribeInChallenger(m_indexTeamSelected)) return Cancel();
    Guard::LockChallengeButton(1);
    m_entry->RefleshDataChallenge();
    Object().Destroy();
}

void ChallengePopupInfoTeam::Cancel() {
    Guard::LockChallengeButton();
    Object().Destroy();
}

}  // namespace kickvane
