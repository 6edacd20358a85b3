#pragma once

#include <array>
#include <string>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// What a match brings the player, in the order in which files hold it. The relations are those of the national team
// after one of its matches.
enum class MatchReward { Experience, Coach, Team, Fans, Coins, Energy, Count };

// The rewards of the last match until the pages after it have paid them out, and then what its newspaper costs him.
// They lie in a file of the career, so that none is lost or paid twice, whenever the game ends: what is left is paid
// when the career is loaded again.
class PendingRewardsMNG : public engine::Component, public engine::Single<PendingRewardsMNG> {
public:
    using Amounts = std::array<int, static_cast<std::size_t>(MatchReward::Count)>;

    // In one Files::Together with the season that counts the match.
    void Keep(const Amounts& amounts, bool nationalTeam);
    int Amount(MatchReward reward) const { return m_amounts[Place(reward)]; }
    int Left(MatchReward reward) const { return m_left[Place(reward)]; }
    // What is left of it, or a part. Nothing once all is paid.
    void Pay(MatchReward reward, int most = 1 << 30);
    void Pay(const std::string& relation);
    // The match is over for him, with or without its pages: what is left is paid, the newspaper comes out unless he has
    // it, and sponsors come and go.
    void CloseMatch();
    // It may change relations, by so many percent of their value. What the match did to them is paid by then.
    void OnNewspaper(const engine::OrderedMap<std::string, int>& percents);
    bool IsPaidUp() const { return m_isPaidUp; }  // the career is loaded, and nothing is owed from before

    void OnStart() override;

private:
    static constexpr std::size_t Place(MatchReward reward) { return static_cast<std::size_t>(reward); }
    const char* RelationKey(MatchReward reward) const;
    void Give(MatchReward reward, int amount);
    void PayRest();
    void Save() const;
    engine::Task<> PayAfterLoading();
    void Load();
    void OnProfileLoaded(int profile);
    void OnCareerLoaded();

    Amounts m_amounts{}, m_left{};
    bool m_isNational = false, m_isPaidUp = false;
    bool m_isOpen = false, m_awaitsNewspaper = false;  // the last match
};

}  // namespace kickvane
