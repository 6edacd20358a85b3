#include "game/pages/MessageKinds/SponsorMessages.h"

#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/pages/MessageKinds/ManipulationMessages.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace messages;

// --- what they expect

int Message_SPONSOR::CalculatePriority() {
    constexpr int EveryMatches = 10;
    const auto& sponsors = PatrocinadoresMNG::Required();
    const bool isLeaving = sponsors.IsOneLeaving();
    const bool isTooModest = CareerMatches() % EveryMatches == 0 && sponsors.LacksOnlyLuxury();
    if (WasLast(m_type) || (!isLeaving && !isTooModest)) return MessagesPriorities::NOT_NOW;
    Say(isLeaving ? "K_Messages_SponsorFansLow" : "K_Messages_SponsorStyleLow");
    return MessagesPriorities::SPONSOR;
}

// --- won or lost

int Messages_SPONSOR_UNLOCK::CalculatePriority() {
    const int change = Settings::GetInt(Keys::SPONSOR_NEWS());
    if (change == 0) return 0;
    m_change = change < 0 ? MessageSponsorType::SPONSORS_LOST : MessageSponsorType::SPONSORS_UNLOCKED;
    return change < 0 ? MessagesPriorities::SPONSOR_LOST : MessagesPriorities::SPONSOR_UNLOCK;
}

void Messages_SPONSOR_UNLOCK::Generate() {
    m_text = Localized(m_change == MessageSponsorType::SPONSORS_LOST ? "K_SponsorLostInfo" : "K_SponsorNewInfo");
}

void Messages_SPONSOR_UNLOCK::Show() {
    Settings::Delete(Keys::SPONSOR_NEWS());
    const bool isLost = m_change == MessageSponsorType::SPONSORS_LOST;
    const auto sponsors = PatrocinadoresMNG::Required().getdPatrocinadores();
    const int id = PatrocinadoresMNG::Required().GetNextPatrocinio() - (isLost ? 0 : 1);
    const auto sponsor = std::ranges::find(sponsors, id, &PatrocinadoresMNG::Category::id);
    if (sponsor == sponsors.end()) return;
    const auto show = isLost ? &OvPopUpMNG::ShowPopUpImageSponsorLost : &OvPopUpMNG::ShowPopUpImageSponsorOk;
    (PopUps().*show)(m_text, "", Localized("K_Ok"), Localized(sponsor->nameKey), sponsor->sprite, sponsor->income,
                     Listener());
    isLost ? SoundMNG::Required().SoundSfxSponsorLost() : SoundMNG::Required().SoundSfxNewSponsor();
}

void Messages_SPONSOR_UNLOCK::OnAccept() {
    DismissAndFinish();
    TellOfSoldMatch();
}

}  // namespace kickvane
