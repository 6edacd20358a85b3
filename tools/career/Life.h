#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Random.h"
#include "game/pages/Messages/Message_Base.h"
#include "tools/career/CareerGame.h"
#include "tools/career/Repeats.h"

std::unique_ptr<CareerGame> BeginCareer(unsigned luck);  // a new one, at any club that takes a beginner

// How a footballer plays and spends.
struct Habits {
    Skill swipes = Skill::Good;
    int matchesADay = 3;
    int rewinds = 1;              // of a failed play in each match; the first costs a video, the others gems
    float boots = 0.34F;          // part of a match's coins that a match in boots may cost
    float patience = 1.3F;        // he buys when he has this many times the price
    bool followsProfile = false;  // trains and shops as LifeTestingMNG's profile says instead
    float trains = 0.7F;          // part of the possible drills that he does
    bool buys = true;
};

// Lives a career in the game's own managers. Drawn at random is only how his swipes, drills and cards end; what follows
// from them is up to the game.
class Life : public engine::Trackable {
public:
    Life(Habits habits, unsigned seed) : m_habits(habits), m_random(seed) {}

    void Enter();  // after every start of the game
    void LiveADay();

    // One line of the table, and the table's head.
    std::string Row() const;
    static std::string Head();

    int day = 0, seasons = 0, matches = 0, wins = 0, draws = 0, benched = 0, missed = 0, tactics = 0;
    struct Record {
        int matches = 0, wins = 0, draws = 0;
        int warned = 0, winsWarned = 0;  // when the home page has said that the rival has more skill
        int stronger = 0;                // when he had more himself
        int leaps = 0;                   // where some rivals showed far more of their strength than others
        int tenths = 0;                  // of his ratings
        int capped = 0;                  // while he was in the national team
        Record& operator+=(const Record& other);
    };
    std::map<int, Record> bySeason;
    std::map<int, float> costOfLevel;                         // points of win chance that he lost with a new level
    std::map<std::string, int> scores;                        // "3-1", his side first
    float rating = 0;                                         // of the last season
    int firstTrophy = 0, firstContinental = 0, firstCap = 0;  // numbers of seasons; 0 for never
    Repeats repeats;
    long long earned = 0;  // coins
    std::map<std::string, int> earnedBy, spentOn;
    std::vector<std::string> told;   // the kinds of all messages, in their order
    std::vector<std::string> diary;  // a line for each match

private:
    bool HasEnergy();
    void PlayNextMatch();
    void EquipTactics();
    void PlayTactic();
    void PassMatchdayWithoutHim();
    void TakeEarnings();
    static float ChanceAt(int level);
    void NoteHonours(const kickvane::CompeticionBase& played);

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
    int m_level = 1;
    engine::RandomStream m_random;
};
