#include "game/pages/Challenges/ChallengeContainerButtonActive.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/career/Challenges/ChallengeEntry.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

using engine::Label;
using engine::SceneObject;

ChallengeContainerButtonActive::ChallengeContainerButtonActive(const std::string& rowTemplate, SceneObject& table,
                                                               std::shared_ptr<ChallengeData> event)
    : m_event(std::move(event)), m_row(engine::Instantiate(rowTemplate, &table)) {
    m_isEventEnabled = IsChallengeEnabled(*m_event);
    m_variant = m_row->Child(m_isEventEnabled ? "Container_Button_Available" : "Container_Button_Off");
    m_row->ShowEither("Container_Button_Available", "Container_Button_Off", m_isEventEnabled);
    SettingReferencesNormalCase();
}

bool ChallengeContainerButtonActive::IsChallengeEnabled(const ChallengeData& event) {
    const ChallengeInfoState& state = ChallengeMNG::Required().State();
    if (state.IsPlayerInscribedInChallenge()) return state.CurrentChallenge()->IdChallenge == event.IdChallenge;
    return ChallengeData::IsBeginEvent(event);
}

void ChallengeContainerButtonActive::SettingReferencesNormalCase() {
    m_variant->Require<engine::Sprite>().SetSprite(EventLook::Banner(*m_event));
    UpdateTime();
    const SceneObject& info = *m_variant->Child("Table_Info_Event");
    EventLook::ShowIcons(*m_variant->Child("Container_Icon_Event"), *m_event);
    info.Child("Container_TopPrize")->SetActive(!m_event->IsPaidWithSoftCoins);
    info.Find<Label>("Container_TopPrize/Label_Item")->SetNumber(m_event->TotalCoinsReward);
    info.Find<engine::Sprite>("Container_Prize/Icon")->SetSprite(EventLook::PrizeSprite(*m_event));
    SetCostInGems(info);
    EventLook::ShowHistory(*m_variant->Child("Container_History"), *m_event);
    info.Require<engine::Layout>().Reposition();
}

void ChallengeContainerButtonActive::SetCostInGems(const SceneObject& info) const {
    const bool isFree =
        m_event->EntryPrice == 0 || ChallengeMNG::Required().State().ChallengeHistorical.IsFreeEvent(*m_event);
    info.Child("Container_Cost")->SetActive(!isFree);
    const bool isLevelEnough = ChallengeEntry::IsLevelPlayerGreaterThanMinLevel();
    m_variant->Child("Container_FreeEntry")->SetActive(isFree || !isLevelEnough);
    if (!isLevelEnough)
        m_variant->Find<Label>("Container_FreeEntry/Label")
            ->SetText(engine::Localized(
                "K_Events_FromLevel",
                engine::LocalizedNumber(ChallengeMNG::Required().State().ListChallengesData.MinLevelLimit)));
    auto* price = info.Find<Label>("Container_Cost/Label_Price");
    if (m_event->IsPaidWithSoftCoins) price->Find<engine::Sprite>("Icon")->SetSprite("Icon_Coin");
    ShowPrice(*price, m_event->EntryPrice);
}

void ChallengeContainerButtonActive::UpdateTime() {
    if (m_variant) EventLook::ShowName(*m_variant, *m_event);
}

void ChallengeContainerButtonActive::AddEvents(const OnClickInOneEvent& onClickEvent,
                                               const OnClickInOneEvent& onClickEventToShowInfo) {
    if (!m_variant) return;
    auto& tapped = m_variant->Require<engine::Button>().Tapped;
    tapped.Clear();
    tapped.Add([event = m_event, tap = m_isEventEnabled ? onClickEvent : onClickEventToShowInfo] { tap(*event); });
}

void ChallengeContainerButtonActive::Destroy() {
    if (m_row) m_row->Destroy();
}

}  // namespace kickvane
