#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Random.h"
#include "game/Messages/Message_Base.h"
#include "tools/career/CareerGame.h"

// How a footballer plays and spends.
struct Habits {
    int matchesADay = 3;
    float boots = 0.34F;    // part of a match's coins that a match in boots may cost
    float patience = 1.3F;  // he buys when he has this many times the price
    float trains = 0.7F;    // part of the possible drills that he does
};

// Lives a career in the game's own managers. Drawn at random is only how matches and drills go; what follows from them
// is up to the game.
class Life {
public:
    Life(Habits habits, unsigned seed) : m_habits(habits), m_random(seed) {}

    void LiveADay();

    // One line of the table, and the table's head.
    std::string Row() const;
    static std::string Head();

    int day = 0, seasons = 0, matches = 0, wins = 0, missed = 0;
    long long earned = 0;  // coins
    std::map<std::string, int> earnedBy, spentOn;
    std::vector<std::string> told;  // the kinds of all messages, in their order

private:
    bool HasEnergy();
    struct Match {
        int ours = 0, theirs = 0, goals = 0, assists = 0, passes = 0, failures = 0, chances = 0;
        float rating = 0;
    };
    void PlayNextMatch();
    void PassMatchdayWithoutHim();
    Match DrawMatch(int rival);
    static float Rate(const Match& match);
    void TakeEarnings(const Match& match);
    void ChangeRelations(const Match& match);
    void WearOut();

    void Hear(const std::shared_ptr<kickvane::Message_Base>& message);
    void OpenBoxes();
    void Train(int matchesLeft);
    void Shop();
    void BuyBoots();
    void HireStaff();
    void BuyGoods();
    void OpenCrate();
    void CollectAchievements();
    void MendRelations();
    void TalkAboutWage();
    bool ConsiderOffers(bool midSeason);  // true when he goes
    void JoinClub(int club, bool midSeason);
    void EndSeason();
    // Runs something that changes the coins and notes why.
    template <typename Action>
    void Account(const char* reason, Action action);

    Habits m_habits;
    engine::RandomStream m_random;
    int m_runOfResults = 0;
};
