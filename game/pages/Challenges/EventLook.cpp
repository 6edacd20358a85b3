#include "game/pages/Challenges/EventLook.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/TextureView.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

using engine::Localized;

namespace {

std::string SpanText(engine::TimeSpan span) {
    const int minutes = std::max(1, static_cast<int>(span.TotalMinutes()));
    constexpr int MinutesADay = 24 * 60;
    const int hours = minutes % MinutesADay / 60;
    if (minutes >= MinutesADay)
        return engine::format("{}{} {}{}", minutes / MinutesADay, Localized("K_Days"), hours, Localized("K_H"));
    return engine::format("{}{} {}{}", hours, Localized("K_H"), minutes % 60, Localized("K_Min"));
}

// The player's run belongs to an edition that has passed.
bool IsTimeUp(const ChallengeData& event) {
    const ChallengeInfoState& state = ChallengeMNG::Required().State();
    return state.CurrentChallenge() == &event && ChallengeData::IsTimeUp(event, state.ChallengeHistorical);
}

}  // namespace

std::string EventLook::TimeText(const ChallengeData& event) {
    if (IsTimeUp(event)) return Localized("K_Events_TimeUp");
    const engine::DateTime now = engine::Clock::Now();
    if (now < event.BeginChallengeDate) return Localized("K_Events_StartsIn", SpanText(event.BeginChallengeDate - now));
    if (event.IsNeverEnd) return {};
    if (event.EndChallengeDate <= now) return Localized("K_Events_TimeUp");
    return Localized("K_Events_EndsIn", SpanText(event.EndChallengeDate - now));
}

std::string EventLook::Banner(const ChallengeData& event) {
    if (std::string own = "Event_" + event.IdChallenge; engine::Sprites::Has(own)) return own;
    constexpr engine::EnumTable<ChallengeData::ChallengeType, const char*> ByType{
        {"Event_OwnTeam", "Event_OtherTeam", "Event_ChooseTeam", "Event_OneVsOne"}};
    return ByType[event.Type];
}

void EventLook::ShowIcons(const engine::SceneObject& icons, const ChallengeData& event) {
    using enum ChallengeData::HolidayEType;
    const bool isOwnClub = event.Type == ChallengeData::ChallengeType::OWN_TEAM;
    icons.ShowEither("Face", "Icon_Event", isOwnClub);
    icons.Find<engine::Sprite>("Icon_Event")->SetSprite(event.GetNameIconEvent());
    icons.Child("Icon_Halloween")->SetActive(event.HolidayType == HALLOWEEN);
    icons.Child("Icon_Christmas")->SetActive(event.HolidayType == CHRISTMAS);
    auto* downloaded = icons.Find<engine::TextureView>("Icon_Downloaded");
    downloaded->Object().SetActive(event.ImageDownloaded != nullptr);
    downloaded->SetTexture(event.ImageDownloaded);
}

void EventLook::ShowTeam(const engine::SceneObject& holder, int id, bool isWorldMatch) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(id);
    const bool isNation = isWorldMatch && team && team->IsNation();
    holder.Child("Container_Flag")->SetActive(isNation);
    holder.Child("Base_Tshirt")->SetActive(team && !isNation);
    if (!team) return;
    if (isNation)
        holder.Find<engine::Sprite>("Container_Flag/Flag")->SetSprite(std::to_string(id));
    else
        holder.Find<TeamShirt>("Base_Tshirt")->Show(*team);
    if (auto* name = holder.FindOptional<engine::Label>("Label_Team")) name->SetText(team->ShownName());
}

GiftLook EventLook::Prize(const ChallengeData& event) {
    return GiftLook::Offered(Gift::Of(engine::format("{},{}", ChallengeData::GetTypeInString(event.FinalRewardType),
                                                     ChallengeMNG::GetNameRewards(event))));
}

GiftLook EventLook::Shirt(const ChallengeData& event) {
    const ChallengePlayerData* run = ChallengeMNG::Required().State().CurrentChallengePlayerData();
    const bool isJoined = run && run->IdEventChallenge == event.IdChallenge;
    const std::string kit = FinalRewardData::NationalKit(isJoined ? run->IdTeamPlayer : event.GetGivenTeam());
    if (kit.empty()) return {.sprite = "Item_NationalKits", .name = Localized("K_ShirtEventPrize")};
    return GiftLook::Offered({.kind = Gift::Kind::Appearance, .name = kit});
}

std::string EventLook::PrizeSprite(const ChallengeData& event) {
    if (event.IsKitAlone()) return Shirt(event).sprite;
    const std::string sprite = event.AreALotOfRewards() ? "" : Prize(event).sprite;
    return sprite.empty() ? "1f381" : sprite;
}

void EventLook::ShowHistory(engine::SceneObject& history, const ChallengeData& event) {
    const auto* record = ChallengeMNG::Required().State().ChallengeHistorical.Records.Find(event.IdChallenge);
    history.SetActive(record && record->NumWin + record->NumLoses > 0);
    if (!record) return;
    history.Find<engine::Label>("Label_Won")->SetNumber(record->NumWin);
    history.Find<engine::Label>("Label_Lost")->SetNumber(record->NumLoses);
}

engine::SceneObject& EventLook::ShowName(const engine::SceneObject& row, const ChallengeData& event) {
    const std::string time = TimeText(event);
    row.ShowEither("Base_NoTime", "Base_Time", time.empty());
    engine::SceneObject& shown = *row.Child(time.empty() ? "Base_NoTime" : "Base_Time");
    shown.Find<engine::Label>("Label_Event_Name")->SetText(event.Name);
    if (time.empty()) return shown;
    const bool isOpen = IsTimeUp(event) || event.BeginChallengeDate <= engine::Clock::Now();
    shown.ShowEither("Container_Time_EndsIn", "Container_Time_StartIn", isOpen);
    shown
        .Find<engine::Label>(isOpen ? "Container_Time_EndsIn/Label_TimeEndsIn"
                                    : "Container_Time_StartIn/Label_TimeStartIn")
        ->SetText(time);
    return shown;
}

}  // namespace kickvane
