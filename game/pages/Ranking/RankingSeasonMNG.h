#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// The player's own part in the weekly ranking: his league, his goals since Monday, whom he follows, and how the last
// week ended. All of it lies in the settings store and is written at once, so that no week counts twice and no prize is
// lost.
class RankingSeasonMNG : public engine::Component, public engine::Single<RankingSeasonMNG> {
public:
    static constexpr const char* OwnId = "me";

    // Begins a new week where the old one is over, and says whether it did.
    bool FollowCalendar();
    // That too, and asks how the last one ended for him. Without an answer it asks again the next time.
    engine::Task<> CheckWeek();

    void ShowInProfile() const;

    int Goals() const;  // in all matches of this week
    const std::string& League() const { return m_record["league"].Text(); }

    // How he ended the last week, until the podium has shown it: the service's words, empty for none.
    static std::string SeasonChange();
    static void ForgetSeasonChange();

    // The prize of the last week, in gems, until he has collected it.
    static int PendingPrize();
    static void PayPrize();

    // Where he stands this week, as far as the service has told; 0 while it hasn't.
    int Place() const { return m_record["place"].Int(); }
    void SetPlace(int place);
    // How many places he has won since he looked last.
    int TakeClimb();

    bool Follows(const std::string& id) const;
    void Follow(const std::string& id);
    engine::Json LastFollowed() const;  // as many as the service is asked about

    void OnStart() override;

private:
    void OnCareerLoaded();
    void BeginWeek(int week);
    void Finish(const engine::Json& result);
    void NoteLeague();                     // the best one is no lower than his own, also in careers of before
    void NotePlace(int place, int goals);  // the best one counts, in whatever league
    void Save() const;

    engine::Json m_record;
};

}  // namespace kickvane
