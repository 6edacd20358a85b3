#include <map>
#include <set>

#include "engine/core/Text.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Label.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Ranking/PodiumGUI.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Ranking/RankingHeaderTime.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/system/Platform/WebPicture.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/ProfileKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "services/LocalServices.h"
#include "services/Rankings.h"
#include "tests/game/pages/Menu/MenuTest.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"

namespace {

using namespace kickvane;
using engine::DateTime;
using engine::Json;
using engine::Label;
using engine::TimeSpan;
using services::Rankings;

// Before the game, which asks them from its start on.
struct Services {
    Services() { BuildSettings::UseLocalServices(engine::InsideAddress); }
    ~Services() { BuildSettings::UseLocalServices(""); }

    TestFolder servicesFolder;
    services::LocalServices services{{.dataFolder = servicesFolder / "services",
                                      .packagesFolder = servicesFolder / "packages",
                                      .picturesFolder = servicesFolder / "pictures"}};
};

class RankingTest : public Services, public CareerTest {
protected:
    static RankingSeasonMNG& Season() { return The<RankingSeasonMNG>(); }
    static RankingLeaguesMNG& Leagues() { return The<RankingLeaguesMNG>(); }
    static void TellLeagues(const char* document) { Leagues().OnLeaguesObtained(Json::ParseOrThrow(document)); }
    static void Score(int goals) { The<DataManager>().ClubCareerStats().Goals += goals; }
    // A week of the ranking with so many goals, until the next has begun.
    static void PlayWeek(int goals) {
        Await(Season().CheckWeek());
        Score(goals);
        CareerGame::PassTime(TimeSpan::Days(7));
        Await(Season().CheckWeek());
    }
};

class OpenRankingTest : public Services, public MenuTest {
protected:
    static std::string OwnGoals() {
        return Players().Child("Container_Own")->ChildAt(0)->Find<Label>("Base/Label_Goals")->Text();
    }
    static const engine::SceneObject& Players() { return *The<RankingGUI>().Child("Panel_Ranking/Data_Players"); }
};

TEST_F(RankingTest, PicturesComeOnlyFromSafeAddressesAndInAFairSize) {
    const std::string photo = engine::Picture(8, 8).EncodePng();
    engine::Files::WriteAtomic(servicesFolder / "pictures/face.png", photo);
    engine::Files::WriteAtomic(servicesFolder / "pictures/huge.png", photo + std::string(2 << 20, ' '));
    engine::Files::WriteAtomic(servicesFolder / "pictures/text.png", "no picture");
    engine::Files::WriteAtomic(servicesFolder / "secret.png", photo);
    const std::string service = engine::InsideAddress;
    EXPECT_TRUE(Await(WebPicture::Load("/pictures/face.png", service)));
    for (const std::string& address :
         {std::string("/pictures/huge.png"), std::string("/pictures/text.png"), std::string("/pictures/none.png"),
          std::string("/pictures/../secret.png"), service + "/pictures/face.png", std::string()})
        EXPECT_FALSE(Await(WebPicture::Load(address, service))) << address;
}

// Within two weeks and over their Mondays. What a Sunday evening shows is what counts.
const DateTime Moments[] = {DateTime::Of(2026, 3, 4, 18),     DateTime::Of(2026, 3, 7, 20),
                            DateTime::Of(2026, 3, 8, 23, 50), DateTime::Of(2026, 3, 9, 2),
                            DateTime::Of(2026, 3, 12, 12),    DateTime::Of(2026, 3, 15, 23, 50),
                            DateTime::Of(2026, 3, 16, 6)};

Json AskNow(const char* what, Json question) {
    return Rankings::Answer(std::string("/ranking/") + what, question.Set("time", engine::Clock::UtcNow().Text()));
}

Json AllIds() {
    Json ids = Json::List();
    for (const auto& league : Rankings::PlayersAt(Rankings::WeekOf(engine::Clock::UtcNow())))
        for (const auto& player : league) ids.Add(player.Id());
    return ids;
}

TEST_F(RankingTest, ListsFriendsAndProfilesTellTheSameOfEveryRival) {
    struct Told {
        std::string name;
        int league = 0, next = 0;  // where this week's goals take him
        int place = 0, goals = 0, career = 0, bestGoals = 0, bestLeague = 0, bestPlace = 0;
    };
    std::map<std::string, Told> all;
    const auto leagueOf = [](const Json& code) { return Leagues().GetLeagueIndex(code.Text()); };
    for (int week = 0; const DateTime moment : Moments) {
        engine::Clock::SetNow(moment);
        Await(Leagues().GetLeagues());
        const bool isNewWeek = std::exchange(week, Rankings::WeekOf(moment)) != week;
        const std::map<std::string, Told> before = std::exchange(all, {});
        int newcomers = 0;
        for (const LeagueInfo& league : Leagues().GetLeaguesArray()) {
            const Json question = Json().Set("league", league.LeagueCode).Set("ids", AllIds());
            std::map<std::string, int> friends;
            for (const Json& row : AskNow("friends", question)["players"].Items())
                friends[row["id"].Text()] = row["goals"].Int();
            int place = 0;
            for (const Json& row : AskNow("players", question)["players"].Items()) {
                const std::string& id = row["id"].Text();
                const Json profile = AskNow("profile", Json().Set("id", id));
                Told& now = all[id];
                now = {.name = row["name"].Text(),
                       .league = leagueOf(profile["RankingLeague"]),
                       .place = ++place,
                       .goals = row["goals"].Int(),
                       .career = profile["Goals"].Int(),
                       .bestGoals = profile["BestGoals"].Int(),
                       .bestLeague = leagueOf(profile["BestLeague"]),
                       .bestPlace = profile["BestPosition"].Int()};
                now.next = now.league + (!league.NextLeague.empty() && now.goals > league.NextGoals) -
                           (!league.PreviousLeague.empty() && now.goals < league.PreviousGoals);
                SCOPED_TRACE(engine::format("{} on {}, number {} in {}", profile["Name"].Text(), moment.Text(), place,
                                            league.LeagueCode));
                EXPECT_EQ(profile["Name"].Text(), now.name);
                EXPECT_EQ(profile["Nation"].Int(), row["nation"].Int());
                EXPECT_EQ(now.league, leagueOf(league.LeagueCode));
                ASSERT_TRUE(friends.contains(id));
                EXPECT_EQ(friends[id], now.goals);
                EXPECT_GE(now.bestGoals, now.goals);
                EXPECT_GE(now.career, now.bestGoals);
                EXPECT_GE(now.bestLeague, now.league);
                if (now.goals > 0) EXPECT_LE(now.bestPlace, place);
                if (before.empty()) continue;
                if (!before.contains(id)) {
                    ++newcomers;
                    EXPECT_TRUE(isNewWeek);
                    EXPECT_EQ(now.league, 0);
                    EXPECT_EQ(now.career, now.goals);
                    EXPECT_TRUE(std::ranges::none_of(before, [&](const auto& one) {
                        return one.second.name == now.name;
                    })) << "or he would have lost what he was known for";
                    continue;
                }
                const Told& then = before.at(id);
                EXPECT_EQ(now.name, then.name) << "friends stay who they are";
                EXPECT_EQ(now.league, isNewWeek ? then.next : then.league);
                EXPECT_EQ(now.career - now.goals, then.career - (isNewWeek ? 0 : then.goals));
                EXPECT_GE(now.bestGoals, then.bestGoals);
                EXPECT_GE(now.bestLeague, then.bestLeague);
                if (isNewWeek && then.goals > 0) EXPECT_LE(now.bestPlace, then.bestPlace);
            }
        }
        EXPECT_EQ(std::ssize(all), Rankings::AllPlayers) << "each has one place";
        EXPECT_LT(newcomers, 20) << "friends stay";
        for (const auto& [id, then] : before)
            EXPECT_EQ(AskNow("profile", Json().Set("id", id))["Name"].Text(), then.name) << "he may be on the podium";
        const auto first = std::ranges::count_if(all, [](const auto& each) { return each.second.bestPlace == 1; });
        EXPECT_LT(first, Rankings::AllPlayers / 2) << "a best rank tells players apart";
    }
}

TEST_F(RankingTest, EachTitleHasOneWinnerAndIsFromBeforeTheCareer) {
    std::set<std::string> titles;
    for (const Json& id : AllIds().Items()) {
        const Json profile = AskNow("profile", Json().Set("id", id));
        for (const Json& cup : profile["Cups"]["cups"].Items()) {
            EXPECT_LT(cup["year"].Int(), CurrentSeason()->AñoActual());
            EXPECT_GT(profile["Goals"].Int(), 40) << "a beginner has won nothing yet";
            EXPECT_TRUE(titles.insert(profile["Cups"]["TLA"].Text() + std::to_string(cup["year"].Int())).second);
        }
    }
    EXPECT_GT(titles.size(), 10U);
}

TEST_F(RankingTest, ARivalHasTheLevelAtWhichHisGoalsAreExpected) {
    const auto plan = engine::Split(*engine::Files::Read("tools/data/economy/plan/levels.csv"), '\n');
    for (int level = 1; level <= 20; ++level) {
        const std::string& row = plan.at(static_cast<std::size_t>(level));
        const services::RankedPlayer rival{.goals = engine::ToInt(engine::Split(row, ',').at(3))};
        EXPECT_EQ(rival.Profile()["Level"].Int(), level) << rival.goals << " goals";
    }
}

TEST_F(RankingTest, HisOwnPageTellsWhatTheRankingDoes) {
    engine::Settings::SetText(PlayerPrefKeys::RANKING_WEEK(), R"({"league":"GoalsSI","bestLeague":"GoalsFR"})");
    Restart();  // with what an earlier version has noted
    const UserProfileData& page = Player().GetUserProfileData();
    int week = 0, place = 0, best = 0, bestGoals = 0;
    std::string next;
    for (const DateTime moment : Moments) {
        engine::Clock::SetNow(moment);
        Await(Season().CheckWeek());
        Await(Leagues().GetLeagues());
        if (std::exchange(week, Rankings::WeekOf(moment)) != week && !next.empty()) {
            EXPECT_EQ(Json::ParseOrThrow(RankingSeasonMNG::SeasonChange())["Position"].Int(), place);
            EXPECT_EQ(Season().League(), next);
            EXPECT_EQ(Season().Goals(), 0);
        }
        Score(9);
        const auto answer = Await(RankingService::Ask("players", Json().Set("league", Season().League())));
        const auto isBetter = [&](const Json& rival) { return rival["goals"].Int() > Season().Goals(); };
        place = 1 + static_cast<int>(std::ranges::count_if((*answer)["players"].Items(), isBetter));
        Season().SetPlace(place);
        Season().ShowInProfile();
        const LeagueInfo& league = *Leagues().GetLeagueInfo(Season().League());
        next = Season().Goals() > league.NextGoals       ? league.NextLeague
               : Season().Goals() < league.PreviousGoals ? league.PreviousLeague
                                                         : league.LeagueCode;
        EXPECT_EQ(page.RankingLeague, Season().League());
        EXPECT_GE(std::max(0, Leagues().GetLeagueIndex(page.BestLeague)), Leagues().GetLeagueIndex(Season().League()));
        best = best == 0 ? place : std::min(best, place);
        EXPECT_EQ(page.BestPosition, best);
        bestGoals = std::max(bestGoals, Season().Goals());
        EXPECT_EQ(page.BestGoals, bestGoals);
    }
}

TEST_F(RankingTest, EveryRankedPlayerHasAProfileThatTheGameKnows) {
    std::set<std::string> names;
    const EquipoMap clubs = The<DataManager>().ReadAllClubs();
    for (const auto& league : Rankings::PlayersAt(Rankings::WeekOf(DateTime::Of(2026, 3, 4))))
        for (const auto& player : league) {
            const auto profile = RankedProfile::Read(player.Profile());
            EXPECT_TRUE(names.insert(profile->Name).second) << "two are called " << profile->Name;
            const auto& world = The<DataManager>();
            EXPECT_EQ(profile->Club / 100 - 100, profile->Nation) << "he stays at his club, also outside this season";
            ASSERT_NE(TeamNames::OfClub(profile->Club), "") << profile->Club;
            ASSERT_TRUE(world.FindEquipo(profile->Nation)) << profile->Nation;
            for (const std::string& item :
                 {profile->Boots, profile->Shirt, profile->Pants, profile->Shoes, profile->Hat})
                EXPECT_TRUE(item.empty() || Shop().FindComprable(item)) << item;
            EXPECT_EQ(profile->ShirtColorData.substr(0, 6),
                      clubs.Get(profile->Club)->ColorLocal1().Text().substr(1, 6));
        }
    const auto strange =
        RankedProfile::Read(Json::ParseOrThrow(R"({"Awards":[{"award":9},{"award":-1},{"award":1}],"Nation":62})"));
    EXPECT_EQ(strange->Awards.Size(), 1U) << "unknown awards are left out";
    EXPECT_EQ(strange->Awards.At(PlayerAward::POTY_National)[0].team, engine::Localized("ENGLAND"));
}

TEST_F(RankingTest, LeaguesComeInTheOrderOfTheirDocument) {
    EXPECT_FALSE(Leagues().Initialized());
    EXPECT_EQ(Leagues().GetLeagueIndex("GoalsFR"), -1);
    EXPECT_EQ(Leagues().GetleagueName("GoalsFR"), "");
    TellLeagues(R"([{"LeagueCode":"Z","LeagueInfo":{"LeagueIcon":"low","PrizeRanges":[1,3,10,12],
        "PrizeList":[500,200,50,-50]}},{"LeagueCode":"A"}])");
    EXPECT_EQ(Leagues().GetLeagueCodes(), (std::vector<std::string>{"Z", "A"}));
    EXPECT_EQ(Leagues().GetLeagueIcon("Z"), "low");
    EXPECT_TRUE(Leagues().GetLeaguePrizes("A").empty());
    for (const auto& [place, prize] : {std::pair{-1, 0}, {1, 500}, {2, 200}, {10, 50}, {11, 0}})
        EXPECT_EQ(Leagues().GetLeagueInfo("Z")->PrizeOf(place), prize) << place;

    const ExpectedLog complaints("[Ranking");
    services.SetMood("/ranking", services::LocalServices::Mood::Nonsense);
    Await(Leagues().GetLeagues());
    EXPECT_EQ(Leagues().GetLeagueIndex("A"), 1) << "the leagues stay as they were";
    TellLeagues(R"([{"LeagueCode":"B"},{"LeagueCode":"B"},{"LeagueCode":"C"}])");
    EXPECT_EQ(Leagues().GetLeagueCodes(), std::vector<std::string>{"B"});
    TellLeagues("{}");
    EXPECT_FALSE(Leagues().Initialized());
}

TEST_F(RankingTest, LeaguesBeyondTheLastTabAreLeftOut) {
    TellLeagues(R"([{"LeagueCode":"A"},{"LeagueCode":"B"},{"LeagueCode":"C"},{"LeagueCode":"D"},
        {"LeagueCode":"E"},{"LeagueCode":"F"},{"LeagueCode":"G"}])");
    auto& screen = engine::Instantiate("Assets/ArtRes/Prefabs/Ranking/RankingGUI")->Require<RankingGUI>();
    screen.FillLeagueTabs();
    screen.SetLeagueSelected("G");
    const engine::SceneObject& tabs = *screen.Child("Panel_Ranking/Data_Players/Container_Ranking_Header_Tabs");
    for (const engine::SceneObject* tab : tabs.Children()) EXPECT_TRUE(tab->IsActiveSelf());
}

TEST_F(RankingTest, TheWeekEndsOnMondayAtMidnight) {
    engine::Localization::Load();
    auto* label = engine::SceneObject::Make("Time")->Add<Label>();
    label->Object().Add<RankingHeaderTime>();
    const std::tuple<int, int, int, int, const char*> times[] = {
        {7, 12, 0, 0, "1d 11h"},    {8, 12, 0, 0, "11:55:00"},   {8, 23, 54, 59, "00:00:01"},
        {8, 23, 55, 0, "Finished"}, {8, 23, 59, 59, "Finished"}, {9, 0, 0, 0, "6d 23h"}};
    for (const auto& [day, hour, minute, second, text] : times) {
        engine::Clock::SetNow(DateTime::Of(2026, 3, day, hour, minute, second));
        engine::Runtime::Step(0);
        EXPECT_EQ(label->Text(), text);
    }
}

TEST_F(RankingTest, AWeekTakesHimUpOrDownOrLeavesHimWhereHeIs) {
    PlayWeek(0);
    EXPECT_EQ(Season().League(), "GoalsFR") << "nobody falls out of the lowest league";
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), 0);
    EXPECT_EQ(RankingSeasonMNG::SeasonChange(), "") << "no podium for a week that he was away";
    PlayWeek(300);
    EXPECT_EQ(Season().League(), "GoalsSI");
    EXPECT_EQ(Season().Goals(), 0) << "a new week has begun";
    const Json change = Json::ParseOrThrow(RankingSeasonMNG::SeasonChange());
    EXPECT_EQ(change["Position"].Int(), 1);
    EXPECT_EQ(change["LastSeasonGoals"].Int(), 300);
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), 10);
    EXPECT_EQ(Player().GetUserProfileData().BestPosition, 1);

    const auto rivals = Rankings::PlayersAt(Rankings::WeekOf(engine::Clock::UtcNow()))[1];
    PlayWeek(rivals[rivals.size() / 2].weekGoals);
    EXPECT_EQ(Season().League(), "GoalsSI");
    PlayWeek(0);
    EXPECT_EQ(Season().League(), "GoalsFR");
}

TEST_F(RankingTest, HisFirstWeekIsHisBestSoFar) {
    Await(Season().CheckWeek());
    Score(3);
    Season().SetPlace(19);
    Season().ShowInProfile();
    EXPECT_EQ(Player().GetUserProfileData().BestPosition, 19);
}

TEST_F(RankingTest, AnyServiceCanRankHim) {
    engine::AnswerInside([](engine::HttpRequest request) -> engine::Task<engine::HttpReply> {
        const std::map<std::string, const char*> answers{
            {"leagues", R"([{"LeagueCode":"sunday","LeagueInfo":{"NextLeague":"pro","PrizeRanges":[2],"PrizeList":[6]}},
                            {"LeagueCode":"pro"}])"},
            {"season", R"({"LastSeasonGoals":9,"LastSeasonLeague":"sunday","NextSeasonLeague":"pro","Position":2})"}};
        const auto answer = answers.find(request.url.substr(request.url.rfind('/') + 1));
        co_return answer == answers.end() ? engine::HttpReply{.status = 404} : engine::HttpReply{200, answer->second};
    });
    Await(Season().CheckWeek());
    EXPECT_EQ(Season().League(), "sunday");
    PlayWeek(9);
    EXPECT_EQ(Season().League(), "pro");
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), 6);
}

TEST_F(RankingTest, AWeekWithoutTheServiceIsSettledOnceItAnswers) {
    Await(Season().CheckWeek());
    Score(300);
    CareerGame::PassTime(TimeSpan::Days(7));
    services.SetMood("/ranking", services::LocalServices::Mood::Failing);
    {
        const ExpectedLog failures("[RankingService]");
        Await(Season().CheckWeek());
    }
    EXPECT_EQ(Season().League(), "GoalsFR");
    Score(2);
    Restart();
    services.SetMood("/ranking", services::LocalServices::Mood::Normal);
    Await(Season().CheckWeek());
    EXPECT_EQ(Season().League(), "GoalsSI");
}

TEST_F(RankingTest, ARefusalIsNoAnswer) {
    Await(Season().CheckWeek());
    Score(300);
    CareerGame::PassTime(TimeSpan::Days(7));
    services.SetMood("/ranking", services::LocalServices::Mood::Refusing);
    Await(Season().CheckWeek());
    EXPECT_FALSE(Await(RankingService::Ask("players", Json::Object())));
    services.SetMood("/ranking", services::LocalServices::Mood::Normal);
    Await(Season().CheckWeek());
    EXPECT_EQ(Season().League(), "GoalsSI");
    EXPECT_GT(RankingSeasonMNG::PendingPrize(), 0);
}

TEST_F(RankingTest, GoalsCountAlsoWhenTheClockWasWrongForAWhile) {
    Await(Season().CheckWeek());
    Score(300);
    for (const int days : {-365, 365}) {
        CareerGame::PassTime(TimeSpan::Days(days));
        Await(Season().CheckWeek());
    }
    EXPECT_EQ(Season().League(), "GoalsSI");
    EXPECT_GT(RankingSeasonMNG::PendingPrize(), 0);
}

TEST_F(RankingTest, AWeekHoldsNoMoreGoalsThanTheCareerAndNoFewerThanNone) {
    using engine::Settings;
    Await(Season().CheckWeek());
    Settings::SetInt(PlayerPrefKeys::CHALLENGE_GOALS(), 7);
    for (const auto& [before, goals] : {std::pair{-2'000'000'000, 7}, {8, 0}}) {
        const std::string key = PlayerPrefKeys::RANKING_WEEK();
        Settings::SetText(key, Json::ParseOrThrow(Settings::GetText(key)).Set("before", before).WriteTyped());
        Settings::Save();
        Restart();
        EXPECT_EQ(Season().Goals(), goals);
    }
}

TEST_F(RankingTest, APrizeIsPaidExactlyOnce) {
    PlayWeek(300);
    const int gems = Player().Gems(), prize = RankingSeasonMNG::PendingPrize();
    ASSERT_GT(prize, 0);
    Restart();
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), prize) << "it waits for him";
    RankingSeasonMNG::PayPrize();
    RankingSeasonMNG::PayPrize();
    EXPECT_EQ(Player().Gems(), gems + prize);
    Restart();
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), 0);
    EXPECT_EQ(Player().Gems(), gems + prize);
}

TEST_F(RankingTest, TheServiceNamesTheBestOfEveryLeagueAndClosesBeforeMidnight) {
    const Json tops = Rankings::Answer(
        "/ranking/tops",
        Json().Set("week", 9).Set("league", "GoalsFR").Set("goals", 999).Set("name", "A,b;c").Set("id", "me"));
    EXPECT_TRUE(tops["GoalsFR"].Text().starts_with("A b c,999,me;")) << tops["GoalsFR"].Text();
    EXPECT_FALSE(tops["GoalsLE"].Text().empty());
    for (const auto& [time, closed] : {std::pair{"08/09/2026 23:54:00", false}, {"08/09/2026 23:56:00", true}})
        EXPECT_EQ(Rankings::Answer("/ranking/players", Json().Set("time", time))["closed"].Flag(), closed);
}

TEST_F(RankingTest, WhoClaimsTheImpossibleIsBannedAndWinsNothing) {
    for (const auto& [goals, banned] : {std::pair{2000, false}, {2001, true}})
        EXPECT_EQ(Rankings::Answer("/ranking/players", Json().Set("goals", goals))["banned"].Flag(), banned);
    PlayWeek(2001);
    EXPECT_EQ(RankingSeasonMNG::PendingPrize(), 0);
    EXPECT_EQ(Season().League(), "GoalsFR");
}

TEST_F(RankingTest, ThePodiumShowsTheBestOfTheHighestLeagueThatHasAny) {
    engine::Localization::Load();
    TellLeagues(R"([{"LeagueCode":"low","LeagueInfo":{"PrizeList":[5,3]}},{"LeagueCode":"high"}])");
    auto* podium = engine::Instantiate("Assets/ArtRes/Prefabs/Ranking/PopupPodiumFinalSeason")->Get<PodiumGUI>();
    podium->FillPodiumData(Json().Set("high", "null").Set("low", "Ana#77,12,id-1;;Bo,9,id-3"));
    const engine::SceneObject& season = *podium->Child("Panel_NewSeason/Container_Season");
    EXPECT_EQ(season.Find<Label>("Base_Podium_01/Label_Name")->Text(), "Ana");
    EXPECT_EQ(season.Find<Label>("Base_Podium_01/Table/Container_Goals_01/Label_NumGoals")->Text(), "12");
    EXPECT_EQ(season.Find<Label>("Base_Podium_01/Container_Podium_Data/Label_Prize")->Text(), "5");
    EXPECT_EQ(season.Find<Label>("Base_Podium_02/Label_Name")->Text(), "") << "an empty entry leaves its place free";
    EXPECT_EQ(season.Find<Label>("Base_Podium_03/Label_Name")->Text(), "Bo");
    EXPECT_EQ(PodiumGUI::GetIDBackendTopPlayer("Bo,9,id-3"), "id-3");
}

TEST_F(RankingTest, TheServiceCanTellOfHisFriendsHoweverManyHeHasMade) {
    Await(Season().CheckWeek());
    for (int stranger = 1000; stranger-- > 0;) Season().Follow(engine::format("stranger {}", stranger));
    for (const Json& id : AllIds().Items()) Season().Follow(id.Text());
    const auto answer = Await(RankingService::Ask("friends", Json().Set("ids", Season().LastFollowed())));
    ASSERT_TRUE(answer);
    const auto bronze = Rankings::PlayersAt(Rankings::WeekOf(engine::Clock::UtcNow()))[0];
    EXPECT_EQ((*answer)["players"].Count(), std::ssize(bronze)) << "those whom he followed last";
}

TEST_F(OpenRankingTest, MondayComesAlsoToWhoWatches) {
    The<DataManager>().ClubCareerStats().Goals += 30;
    engine::Clock::SetNow(DateTime::Of(2026, 3, 8, 23, 50));
    The<RankingGUI>().OnClickRanking();
    Wait(1);
    EXPECT_EQ(OwnGoals(), "30");
    EXPECT_FALSE(Players().Descendant("Container_CollectPrize")->IsActive());
    CareerGame::PassTime(TimeSpan::Minutes(15));
    Wait(1);
    EXPECT_EQ(OwnGoals(), "0");
    EXPECT_TRUE(Players().Descendant("Container_CollectPrize")->IsActive());
    EXPECT_EQ(The<RankingSeasonMNG>().League(), "GoalsSI");
}

TEST_F(OpenRankingTest, MondayComesAlsoToWhoLooksAtHisFriends) {
    The<DataManager>().ClubCareerStats().Goals += 30;
    engine::Clock::SetNow(DateTime::Of(2026, 3, 8, 23, 50));
    The<RankingGUI>().OnClickRanking();
    Wait(1);
    The<RankingGUI>().OnClickTabFriends();
    Wait(1);
    CareerGame::PassTime(TimeSpan::Minutes(15));
    Wait(1);
    The<RankingGUI>().OnClickTabPlayers();
    Wait(1);
    EXPECT_EQ(Players().Child("Container_Own")->ChildCount(), 1) << "he sees the league that he has left";
}

TEST_F(OpenRankingTest, WhoseFriendsAreAllGoneIsToldHowToFindOthers) {
    The<RankingSeasonMNG>().Follow("of a service that is no more");
    for (const bool isMissing : {true, false}) {
        The<RankingGUI>().OnClickRanking();
        Wait(1);
        The<RankingGUI>().OnClickTabFriends();
        Wait(1);
        EXPECT_EQ(The<RankingGUI>().Child("Panel_Ranking/Data_Friends/Container_Empty")->IsActive(), isMissing);
        The<RankingGUI>().OnClickClose();
        The<RankingSeasonMNG>().Follow(AllIds()[0].Text());
    }
}

TEST_F(RankingTest, FiveLikesADayAndOneToEachPlayer) {
    engine::Clock::SetNow(engine::DateTime::Of(2026, 3, 2, 20), TimeSpan::Hours(-5));  // tomorrow in UTC
    Await(Season().CheckWeek());
    for (const char* id : {"A", "B", "C", "D", "E"}) {
        EXPECT_TRUE(ProfileLikes::CanLike(id));
        ProfileLikes::Like(*RankedProfile::Read(Json().Set("PFId", id).Set("Name", "Leo")));
        EXPECT_FALSE(ProfileLikes::CanLike(id));
    }
    EXPECT_EQ(engine::Settings::GetText(PlayerPrefKeys::LIKED_PROFILES()), ",Leo,Leo,Leo,Leo,Leo");
    EXPECT_FALSE(ProfileLikes::CanLike("F"));
    CareerGame::PassTime(TimeSpan::Days(1));
    EXPECT_TRUE(ProfileLikes::CanLike("F"));
    EXPECT_FALSE(ProfileLikes::CanLike("A"));
    EXPECT_EQ(RankedProfile::Read(Json().Set("PFId", "A").Set("Likes", 6))->Likes, 7) << "his own counts";
}

}  // namespace
