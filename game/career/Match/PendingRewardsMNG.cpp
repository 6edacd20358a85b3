#include "game/career/Match/PendingRewardsMNG.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"

namespace kickvane {

ENGINE_LASTING(PendingRewardsMNG);

static const CareerFile RewardsFile("MatchRewards");

void PendingRewardsMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PendingRewardsMNG::OnProfileLoaded);
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &PendingRewardsMNG::OnCareerLoaded);
}

void PendingRewardsMNG::Keep(const Amounts& amounts, bool nationalTeam) {
    PayRest();
    m_amounts = m_left = amounts;
    m_isNational = nationalTeam;
    Save();
}

const char* PendingRewardsMNG::RelationKey(MatchReward reward) const {
    switch (reward) {
        case MatchReward::Coach:
            return m_isNational ? RelacionesMNG::NAT_COACH : RelacionesMNG::COACH;
        case MatchReward::Team:
            return m_isNational ? RelacionesMNG::NAT_TEAM : RelacionesMNG::TEAM;
        default:
            return m_isNational ? RelacionesMNG::NAT_FANS : RelacionesMNG::FANS;
    }
}

void PendingRewardsMNG::Give(MatchReward reward, int amount) {
    PlayerMNG& player = PlayerMNG::Required();
    switch (reward) {
        case MatchReward::Experience:
            if (!player.HasMaxLevel()) player.AddExperience(amount, "Match");
            break;
        case MatchReward::Coins:
            player.AddCoins(amount);
            break;
        case MatchReward::Energy:  // also while a drink keeps him from spending any
            player.SetEnergyPiecesWithoutSave(player.EnergyPieces() + amount);
            player.SaveEnergyData();
            break;
        case MatchReward::Coach:
        case MatchReward::Team:
        case MatchReward::Fans:
            RelacionesMNG::Required().IncrementarRelacion(RelationKey(reward), static_cast<float>(amount));
            break;
        case MatchReward::Count:
            break;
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

void PendingRewardsMNG::PayRest() {
    const engine::Files::Together together;
    for (std::size_t reward = 0; reward < m_left.size(); ++reward) Pay(static_cast<MatchReward>(reward));
}

void PendingRewardsMNG::Save() const {
    if (std::ranges::all_of(m_left, [](int amount) { return amount == 0; })) return RewardsFile.Remove();
    engine::Json left = engine::Json::List();
    for (const int amount : m_left) left.Add(amount);
    RewardsFile.Save(engine::Json::Object().Set("left", std::move(left)).Set("national", m_isNational));
}

// --- after the game was ended in between

void PendingRewardsMNG::OnProfileLoaded(int) {
    m_amounts = m_left = {};
    m_isPaidUp = false;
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
    const bool isThere = RewardsFile.Load(CareerFile::Profile(), [this](const engine::Json& record) {
        for (std::size_t reward = 0; reward < m_left.size(); ++reward)
            m_left[reward] = record["left"][static_cast<int>(reward)].Int();
        m_isNational = record["national"].Flag();
    });
    if (isThere) PayRest();
}

}  // namespace kickvane
