#include "game/career/Challenges/ChallengeEntry.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tunables/EconomyValues.h"

namespace kickvane {

ChallengeEntry::ChallengeEntry(std::shared_ptr<ChallengeData> event, std::function<void()> onJoined)
    : m_event(std::move(event)),
      m_onJoined(std::move(onJoined)),
      m_isFree(ChallengeMNG::Required().State().ChallengeHistorical.IsFreeEvent(*m_event)) {}

bool ChallengeEntry::ChoosesTeam() const {
    using enum ChallengeData::ChallengeType;
    return m_event->Type == CHOOSE_TEAM || m_event->Type == ONE_VS_ONE;
}

bool ChallengeEntry::IsOpen() {
    const ChallengeDataList& catalogue = ChallengeMNG::Required().State().ListChallengesData;
    if (const auto event = catalogue.SearchChallengeDataById(m_event->IdChallenge)) m_event = event;
    return ChallengeData::IsBeginEvent(*m_event);
}

bool ChallengeEntry::IsLevelPlayerGreaterThanMinLevel() {
    return PlayerMNG::Required().Level() >= ChallengeMNG::Required().State().ListChallengesData.MinLevelLimit;
}

bool ChallengeEntry::CanBuyEvent() const {
    const PlayerMNG& player = PlayerMNG::Required();
    return m_isFree || (m_event->IsPaidWithSoftCoins ? player.Coins() : player.Gems()) >= m_event->EntryPrice;
}

int ChallengeEntry::CalculateGemsNeededToReachCoinsCost() const {
    const int missing = std::max(0, m_event->EntryPrice - PlayerMNG::Required().Coins());
    // At least one, or a few coins would be had for nothing.
    return std::max(1, static_cast<int>(OvValues::GetGemRatio(missing) * static_cast<float>(missing)));
}

bool ChallengeEntry::CanPayMissingCoinsWithGems() const {
    return m_event->IsPaidWithSoftCoins && PlayerMNG::Required().Gems() >= CalculateGemsNeededToReachCoinsCost();
}

bool ChallengeEntry::InscribeInChallenger(int indexTeamSelected) {
    ChallengeInfoState& state = ChallengeMNG::Required().State();
    if (m_isJoined || state.IsPlayerInscribedInChallenge() || !IsOpen() || !IsLevelPlayerGreaterThanMinLevel() ||
        !(CanBuyEvent() || CanPayMissingCoinsWithGems()))
        return false;
    const engine::Files::Together together;
    if (ChoosesTeam()) {
        const auto place = static_cast<std::size_t>(indexTeamSelected);
        if (indexTeamSelected < 0 || place >= m_event->TeamToChoose.size()) return false;
        state.InscribeInChallenger(m_event->IdChallenge, m_event->TeamToChoose[place], m_isFree);
    } else {
        state.InscribeInChallenger(m_event->IdChallenge, m_isFree);
    }
    m_isJoined = state.IsPlayerInscribedInChallenge();
    if (m_isJoined && !m_isFree) BuyEvent();
    return m_isJoined;
}

void ChallengeEntry::BuyEvent() const {
    PlayerMNG& player = PlayerMNG::Required();
    const int price = m_event->EntryPrice;
    if (price < 1) return;
    if (!m_event->IsPaidWithSoftCoins) return player.AddGems(-price);
    if (!CanBuyEvent()) player.AddGems(-CalculateGemsNeededToReachCoinsCost());
    player.AddCoins(-std::min(price, player.Coins()));
}

void ChallengeEntry::RefleshDataChallenge() const { ChallengeMNG::Required().State().Reflesh(m_onJoined); }

}  // namespace kickvane
