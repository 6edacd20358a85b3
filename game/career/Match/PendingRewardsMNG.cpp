#include "game/career/Match/PendingRewardsMNG.h"

#include <algorithm>
#include <utility>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"

namespace kickvane {

ENGINE_LASTING(PendingRewardsMNG);

static const CareerFile RewardsFile("MatchRewards");
static constexpr std::array RelationRewards{MatchReward::Coach, MatchReward::Team, MatchReward::Fans};

void PendingRewardsMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PendingRewardsMNG::OnProfileLoaded);
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &PendingRewardsMNG::OnCareerLoaded);
}

void PendingRewardsMNG::Keep(const Amounts& amounts, bool nationalTeam) {
    m_awaitsNewspaper = false;  // it would be about this match
    CloseMatch();
    m_amounts = m_left = amounts;
    m_isNational = nationalTeam;
    m_isOpen = m_awaitsNewspaper = true;
    Save();
}

const char* PendingRewardsMNG::RelationKey(MatchReward reward) const {
    return RelacionesMNG::KeysOf(m_isNational)[Place(reward) - Place(MatchReward::Coach)];
}

void PendingRewardsMNG::Give(MatchReward reward, int amount) {
    PlayerMNG& player = PlayerMNG::Required();
    if (reward == MatchReward::Experience) {
        if (!player.HasMaxLevel()) player.AddExperience(amount, "Match");
    } else if (reward == MatchReward::Coins) {
        player.AddCoins(amount);
    } else if (reward == MatchReward::Energy) {  // also while a drink keeps him from spending any
        player.SetEnergyPiecesWithoutSave(player.EnergyPieces() + amount);
        player.SaveEnergyData();
    } else {
        RelacionesMNG::Required().IncrementarRelacion(RelationKey(reward), static_cast<float>(amount));
    }
}

void PendingRewardsMNG::Pay(MatchReward reward, int most) {
    int& left = m_left[Place(reward)];
    const int amount = std::min(left, most);
    if (amount == 0) return;
    const engine::Files::Together together;
    left -= amount;
    Give(reward, amount);
    Save();
}

void PendingRewardsMNG::Pay(const std::string& relation) {
    for (const MatchReward reward : RelationRewards)
        if (relation == RelationKey(reward)) Pay(reward);
}

void PendingRewardsMNG::PayRest() {
    for (std::size_t reward = 0; reward < m_left.size(); ++reward) Pay(static_cast<MatchReward>(reward));
}

void PendingRewardsMNG::CloseMatch() {
    const engine::Files::Together together;
    PayRest();
    if (m_awaitsNewspaper) {
        Messages_Newspaper::Required().NewsPaper_GenerateMessages();
        PayRest();  // of what it costs him
    }
    if (!std::exchange(m_isOpen, false)) return;
    PatrocinadoresMNG::Required().CheckSponsors();
    Save();
}

void PendingRewardsMNG::OnNewspaper(const engine::OrderedMap<std::string, int>& percents) {
    m_awaitsNewspaper = false;
    if (percents.IsEmpty()) return;
    m_isNational = percents.Has(RelacionesMNG::NAT_COACH);
    for (const MatchReward reward : RelationRewards) {
        const std::string relation = RelationKey(reward);
        const float value = RelacionesMNG::Required().getValue(relation);
        m_left[Place(reward)] = static_cast<int>(value * static_cast<float>(percents.Get(relation)) / 100);
    }
    Save();
}

void PendingRewardsMNG::Save() const {
    if (!m_isOpen) return RewardsFile.Remove();
    engine::Json left = engine::Json::List();
    for (const int amount : m_left) left.Add(amount);
    RewardsFile.Save(engine::Json::Object().Set("left", std::move(left)).Set("national", m_isNational));
}

// --- after the game was ended in between

void PendingRewardsMNG::OnProfileLoaded(int) {
    m_amounts = m_left = {};
    m_isPaidUp = m_isOpen = m_awaitsNewspaper = false;
}

void PendingRewardsMNG::OnCareerLoaded() { Run(PayAfterLoading()); }

engine::Task<> PendingRewardsMNG::PayAfterLoading() {
    co_await engine::NextFrame();  // tactics are read with the career
    co_await engine::Until([] { return RelacionesMNG::Required().RelationshipsLoaded() && CurrentSeason(); });
    m_isPaidUp = true;  // also when a file from elsewhere names what can't be given
    Load();
    Stakes::GiveBack();
}

void PendingRewardsMNG::Load() {
    m_isOpen = RewardsFile.Load(CareerFile::Profile(), [this](const engine::Json& record) {
        for (std::size_t reward = 0; reward < m_left.size(); ++reward)
            m_left[reward] = record["left"][static_cast<int>(reward)].Int();
        m_isNational = record["national"].Flag();
    });
    if (m_isOpen) CloseMatch();
}

}  // namespace kickvane
