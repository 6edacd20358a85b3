#include "tools/driver/Player.h"
#include "tools/driver/MessageKinds.h"

#include <fmt/format.h>
#include <fnmatch.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/Page.h"
#include "game/Career/PlayerMNG.h"
#include "game/Match/PartidoMNG.h"
#include "game/MiniGames/Casino/CasinoHelper.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Platform/HostActivity.h"
#include "game/Plays/PlayRepeater.h"
#include "game/Presentation/Development/DebugOptions.h"
#include "game/Rewards/Offers/LiveOpsMNG.h"
#include "game/Rewards/Offers/OffersMNG.h"
#include "game/Rewards/Offers/Screens/PackDebugOpener.h"
#include "game/Rewards/PiggyBank/PiggyBankMNG.h"
#include "game/Rewards/RewardsMNG.h"
#include "game/Shop/BoostersMNG.h"
#include "game/Tutorial/TutorialManager.h"
#include "game/World/DataManager.h"
#include "tools/driver/Finder.h"
#include "tools/driver/Follower.h"
#include "tools/driver/Roamer.h"

namespace fs = std::filesystem;
using engine::Vector2;

namespace {

constexpr double StepSeconds = 1.0 / 60, PatienceSeconds = 5;

double Number(const std::string& word) {
    const double value = engine::ToDouble(word, NAN);
    if (std::isnan(value)) throw std::runtime_error(fmt::format("\"{}\" is no number", word));
    return value;
}

// "720x1280" or "576,1500".
std::optional<Vector2> Pair(const std::string& word, char separator) {
    const std::vector<std::string> parts = engine::Split(word, separator);
    if (parts.size() != 2) return {};
    const Vector2 pair{engine::ToFloat(parts[0], NAN), engine::ToFloat(parts[1], NAN)};
    return std::isnan(pair.x) || std::isnan(pair.y) ? std::nullopt : std::optional(pair);
}

void Tell(services::LocalServices& services, const Command& command) {
    using Mood = services::LocalServices::Mood;
    static constexpr std::pair<std::string_view, Mood> moods[] = {
        {"normal", Mood::Normal}, {"slow", Mood::Slow},       {"silent", Mood::Silent},    {"nonsense", Mood::Nonsense},
        {"cut", Mood::Cut},       {"failing", Mood::Failing}, {"refusing", Mood::Refusing}};
    const auto mood = std::ranges::find(moods, command.Word(2), &std::pair<std::string_view, Mood>::first);
    if (mood == std::end(moods)) throw std::runtime_error(fmt::format("a service can't be \"{}\"", command.Word(2)));
    services.SetMood(command.Word(1), mood->second, engine::ToDouble(command.Word(3, "1")));
}

std::unique_ptr<engine::Host> MakeHost() {
    return std::make_unique<engine::Host>(engine::HostOptions{.window = false, .stepSeconds = StepSeconds});
}

}  // namespace

const std::vector<Player::Handler>& Player::Handlers() {
    static const std::vector<Handler> handlers{
        {"measure", &Player::Measure},    {"figures", &Player::Figures},   {"start", &Player::Start},
        {"keep", &Player::Keep},          {"gallery", &Player::Gallery},   {"tap", &Player::Tap},
        {"swipe", &Player::Swipe},        {"pinch", &Player::Pinch},       {"key", &Player::Key},
        {"roam", &Player::Roam},          {"type", &Player::Type},         {"wait", &Player::Wait},
        {"until", &Player::Until},        {"whenever", &Player::Whenever}, {"expect", &Player::Expect},
        {"picture", &Player::Picture},    {"size", &Player::Size},         {"play", &Player::PlayPlay},
        {"tree", &Player::Tree},          {"allow", &Player::Allow},       {"say", &Player::Say},
        {"service", &Player::Service},    {"quits", &Player::Quits},       {"career", &Player::Career},
        {"message", &Player::Message},    {"casino", &Player::Casino},     {"match", &Player::Match},
        {"debug", &Player::Debug},        {"offer", &Player::Offer},       {"matches", &Player::Matches},
        {"proofread", &Player::Proofread}};
    return handlers;
}

Player::Player(std::string pictureFolder) : m_pictureFolder(std::move(pictureFolder)) {
    engine::SetLogListener([this](engine::LogLevel level, const std::string& line) {
        if (m_meter && gettid() == getpid()) m_meter->Note(line);
        if (level < engine::LogLevel::Warning) return;
        m_log.push_back(line);
        fmt::print(stderr, "{}\n", line);
    });
    engine::SetLogEcho(std::getenv("KICKVANE_LOG") != nullptr);
    m_host = MakeHost();
    engine::Screen::SetDrawsFrames(false);
}

Player::~Player() {
    m_session.reset();
    m_host.reset();
    engine::SetLogListener({});
    if (!m_dataFolder.empty()) fs::remove_all(m_dataFolder);
}

void Player::Do(const Command& command) {
    const auto found = std::ranges::find(Handlers(), command.Name(), &Handler::name);
    if (found == Handlers().end()) throw std::runtime_error(fmt::format("there is no command \"{}\"", command.Name()));
    if (!m_session && command.Name() != "start" && command.Name() != "allow" && command.Name() != "size" &&
        command.Name() != "gallery" && command.Name() != "service" && command.Name() != "whenever")
        throw std::runtime_error("the script has to start the game first");
    (this->*found->run)(command);
}

std::vector<std::string> Player::Complaints() const {
    std::vector<std::string> lines = m_log;
    std::erase_if(lines, [this](const std::string& line) {
        return std::ranges::any_of(m_allowed, [&](const std::string& part) { return line.contains(part); });
    });
    return lines;
}

// start data=career seed=7 language=German scene=Gallery/Parts now="08/01/2026 10:00:00"
void Player::Start(const Command& command) {
    m_session.reset();
    const std::string home = Session::HomeFolder(), data = command.Setting("data");
    if (m_dataFolder.empty()) {
        m_dataFolder = (fs::temp_directory_path() / "kickvane-XXXXXX").string();
        if (!mkdtemp(m_dataFolder.data())) throw std::runtime_error("there is no room for the player's data");
    }
    if (data != "same") {
        fs::remove_all(m_dataFolder);
        fs::create_directories(m_dataFolder);
    }
    if (!data.empty() && data != "same" && data != "new") {
        const std::string kept = home + "/build/careers/" + data;
        if (!fs::exists(kept)) throw std::runtime_error(fmt::format("no script has kept a career as \"{}\" yet", data));
        fs::copy(kept, m_dataFolder, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    }
    const int seed = engine::ToInt(command.Setting("seed", "1"));
    const std::optional<engine::DateTime> now = engine::DateTime::Parse(command.Setting("now", "08/01/2026 10:00:00"));
    if (!now) throw std::runtime_error("dates are written like \"08/01/2026 10:00:00\"");
    engine::Clock::SetNow(*now + engine::TimeSpan::Seconds(seed));  // the game takes its seed from the clock
    engine::Random::Seed(std::uint32_t(seed));
    engine::SecretRandom().Seed(std::uint32_t(seed));

    Session::Options options{.dataFolder = m_dataFolder,
                             .language = command.Setting("language", data == "same" ? "" : "English")};
    if (const std::string scene = command.Setting("scene"); !scene.empty()) options.scene = scene;
    m_offersComeUp = command.Setting("offers") == "up";
    options.fetchesPackages = command.Setting("content") == "packages";
    m_session = std::make_unique<Session>(options);
    if (!m_session->HasStarted()) throw std::runtime_error(fmt::format("the scene {} can't be loaded", options.scene));
    kickvane::HostActivity::Settings().channel = command.Setting("channel");
    for (const Command& service : m_services) Tell(m_session->Services(), service);
    Steps(0.1);
}

// service /account slow 2
void Player::Service(const Command& command) {
    m_services.push_back(command);
    if (m_session) Tell(m_session->Services(), command);
}

// gallery in 1: a picture of each scene of the gallery, that long after its start
void Player::Gallery(const Command& command) {
    if (!m_session) Start({command.file, command.line, command.text, {"start"}});
    for (const std::string& scene : engine::Content::List("Gallery/")) {
        if (!scene.ends_with(".xml") || !engine::Content::Read(scene).value_or("").contains("<scene>")) continue;
        Start({command.file, command.line, command.text, {"start", "scene=" + scene}});
        Steps(Number(command.After("in", "1")));
        TakePicture(fs::path(scene).stem().string() + ".png");
    }
}

// keep career: other scripts start from here with data=career
void Player::Keep(const Command& command) {
    const fs::path kept = Session::HomeFolder() + "/build/careers/" + command.Word(1, "career");
    engine::Files::Settle();
    // In one step, since another script may be copying the old one right now.
    const std::string own = kept.string() + "." + fs::path(m_dataFolder).filename().string();
    fs::create_directories(own);
    fs::copy(m_dataFolder, own, fs::copy_options::recursive);
    std::error_code none;
    fs::rename(kept, own + ".old", none);
    fs::rename(own, kept);
    fs::remove_all(own + ".old", none);
}

Vector2 Player::PointToTouch(const std::string& word) {
    if (Pair(word, ',')) return PointOf(word);
    for (double seconds = 0; seconds < PatienceSeconds; seconds += StepSeconds) {
        try {
            return TouchPoint(word);
        } catch (const std::runtime_error&) {
            Steps(StepSeconds);
        }
    }
    return TouchPoint(word);
}

Vector2 Player::PointOf(const std::string& word) const {
    const std::optional<Vector2> point = Pair(word, ',');
    if (!point) return MiddleOf(word);
    const Vector2 window{float(engine::Screen::Width()), float(engine::Screen::Height())};
    const Vector2 page{engine::Page::Height * 9 / 16, engine::Page::Height};
    const float pixelsPerUnit = std::min(window.x / page.x, window.y / page.y);
    return window / 2 + Vector2{point->x - page.x / 2, page.y / 2 - point->y} * pixelsPerUnit;
}

// tap Button_Play      tap 576,1500      tap Button_Next times 3
// "twice" is a double tap: the second finger comes down on whatever lies at that place by then.
void Player::Tap(const Command& command) {
    const int touches = command.Word(2) == "twice" ? 2 : 1;
    for (int i = engine::ToInt(command.After("times", "1")); i > 0; --i) {
        const Vector2 point = PointToTouch(command.Word(1));
        for (int touch = 0; touch < touches; ++touch) {
            if (touch > 0) Steps(0.1);
            engine::Input::FeedPress(0, point);
            Steps(StepSeconds * 2);
            engine::Input::FeedRelease(0, point);
            Steps(StepSeconds * 2);
        }
    }
}

// roam 60 seed=7 avoid=Button_Play;Button_Quit: so many seconds of taps and swipes at random
void Player::Roam(const Command& command) {
    Roamer roamer(engine::ToInt(command.Setting("seed", "1")), engine::Split(command.Setting("avoid"), ';'));
    try {
        for (double left = Number(command.Word(1)); left > 0;) {
            const Roamer::Gesture gesture = roamer.Next();
            engine::Input::FeedPress(0, gesture.from);
            for (int step = 1; step <= gesture.steps; ++step) {
                Steps(StepSeconds);
                engine::Input::FeedMove(0, engine::Lerp(gesture.from, gesture.to, float(step) / float(gesture.steps)));
            }
            engine::Input::FeedRelease(0, gesture.to);
            Steps(StepSeconds);
            roamer.Check();
            Steps(gesture.pause);
            left -= gesture.pause + StepSeconds * (gesture.steps + 1);
        }
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(error.what() + roamer.LastTaps());
    }
}

// play jugadaarea_0/1, in a scene with a pitch: start scene=Gallery/Play
// play jugadaarea_0/1: on the gallery's pitch again and again, in a running match as its next chance
void Player::PlayPlay(const Command& command) {
    if (FindShown("Panel_Match").empty())
        kickvane::PlayRepeater::Begin(command.Word(1));
    else
        kickvane::PartidoMNG::Required().PredefinedChanceForPlayer(command.Word(1));
    Steps(0.5);
}

// swipe 576,1500 -> 500,1100 -> 480,700 in 0.25
void Player::Swipe(const Command& command) {
    std::vector<Vector2> points;
    for (std::size_t i = 1; i < command.words.size() && command.words[i] != "in"; ++i)
        if (command.words[i] != "->")
            points.push_back(points.empty() ? PointToTouch(command.words[i]) : PointOf(command.words[i]));
    if (points.size() < 2) throw std::runtime_error("a swipe needs two points: swipe 576,1500 -> 480,700 in 0.25");
    const int steps = std::max(1, int(std::lround(Number(command.After("in", "0.25")) / StepSeconds)));
    engine::Input::FeedPress(0, points.front());
    Steps(StepSeconds);
    for (int i = 1; i <= steps; ++i) {
        const float way = float(i) / float(steps) * float(points.size() - 1);
        const std::size_t leg = std::min(std::size_t(way), points.size() - 2);
        engine::Input::FeedMove(0, points[leg] + (points[leg + 1] - points[leg]) * (way - float(leg)));
        Steps(StepSeconds);
    }
    engine::Input::FeedRelease(0, points.back());
    Steps(StepSeconds * 2);
}

// pinch 200 -> 700 in 0.5: two fingers, so far apart
void Player::Pinch(const Command& command) {
    const double from = Number(command.Word(1)), to = Number(command.After("->", ""));
    const int steps = std::max(1, int(std::lround(Number(command.After("in", "0.5")) / StepSeconds)));
    const auto place = [](int finger, double apart) {
        constexpr double Middle = 576, Height = 700;
        return fmt::format("{},{}", Middle + (finger ? apart : -apart) / 2, Height);
    };
    for (int i = 0; i <= steps + 1; ++i) {
        for (const int finger : {0, 1}) {
            const Vector2 point = PointOf(place(finger, from + (to - from) * std::min(double(i) / steps, 1.0)));
            (i == 0      ? engine::Input::FeedPress
             : i > steps ? engine::Input::FeedRelease
                         : engine::Input::FeedMove)(finger, point);
        }
        Steps(StepSeconds);
    }
}

void Player::Key(const Command& command) {
    const std::pair<const char*, engine::Key> keys[] = {
        {"back", engine::Key::Back}, {"enter", engine::Key::Enter}, {"backspace", engine::Key::Backspace}};
    const auto found = std::ranges::find(keys, command.Word(1), &std::pair<const char*, engine::Key>::first);
    if (found == std::end(keys)) throw std::runtime_error("keys are back, enter and backspace");
    for (int i = engine::ToInt(command.After("times", "1")); i > 0; --i) {
        engine::Input::FeedKey(found->second);
        Steps(StepSeconds * 2);
    }
}

void Player::Type(const Command& command) {
    engine::Input::FeedText(command.Word(1));
    Steps(StepSeconds * 2);
}

void Player::Wait(const Command& command) { Steps(Number(command.Word(1, "1"))); }

std::string Player::Missing(const Command& command) const {
    const bool gone = command.Word(1) == "no";
    const std::string& name = command.words.at(gone ? 2 : 1);
    const std::vector<engine::SceneObject*> found = FindShown(name);
    if (gone) return found.empty() ? "" : fmt::format("{} is still there", name);
    if (found.empty()) return fmt::format("{} is not there", name);
    if (command.words.size() < 3 || command.words[2] == "in") return "";
    std::string shown;
    for (const engine::SceneObject* object : found) {
        const engine::Label* label = FindText(*object);
        if (label && fnmatch(command.words[2].c_str(), label->Text().c_str(), 0) == 0) return "";
        if (shown.empty()) shown = label ? fmt::format("says \"{}\"", label->Text()) : "shows no text";
    }
    return fmt::format("{} {}, not \"{}\"", name, shown, command.words[2]);
}

// until Panel_Shop      until no Panel_Shop      until Label_Result "2 - *" in 90
void Player::Until(const Command& command) {
    const double limit = Number(command.After("in", "30"));
    std::string missing = Missing(command);
    for (double seconds = 0; !missing.empty(); seconds += StepSeconds) {
        if (seconds > limit) throw std::runtime_error(fmt::format("after {} s {}", limit, missing));
        Steps(StepSeconds);
        if (std::lround(seconds / StepSeconds) % 15 == 0) FollowHabits();
        missing = Missing(command);
    }
}

// whenever Button_Continue tap Button_Continue      whenever Label_Rank "7" tap Button_Lower
void Player::Whenever(const Command& command) {
    const auto& words = command.words;
    const auto act = std::ranges::find_if(words.begin() + 1, words.end(), [](const std::string& word) {
        return std::ranges::find(Handlers(), word, &Handler::name) != Handlers().end();
    });
    if (act == words.end() || act - words.begin() < 2)
        throw std::runtime_error("whenever needs a thing and what to do then");
    Habit habit{command, command};
    habit.look.words = {"expect"};
    habit.look.words.insert(habit.look.words.end(), words.begin() + 1, act);
    habit.act.words.assign(act, words.end());
    m_habits.push_back(std::move(habit));
}

void Player::FollowHabits() {
    if (std::exchange(m_followsHabit, true)) return;
    for (const Habit& habit : m_habits)
        if (Missing(habit.look).empty()) Do(habit.act);
    m_followsHabit = false;
}

void Player::Expect(const Command& command) {
    if (const std::string missing = Missing(command); !missing.empty()) throw std::runtime_error(missing);
}

void Player::Proofread(const Command&) {
    for (const engine::Label* label : FindCutLabels())
        engine::LogWarning("{} has no room for \"{}\"", label->Object().Path(), label->Text());
}

void Player::Picture(const Command& command) { TakePicture(command.Word(1)); }

void Player::TakePicture(const std::string& name) {
    const fs::path path = fs::path(name).is_absolute() ? fs::path(name) : fs::path(m_pictureFolder) / name;
    fs::create_directories(path.parent_path());
    engine::Screen::Draw();
    if (!m_host->TakePicture().SavePng(path.string()))
        throw std::runtime_error(fmt::format("{} can't be written", path.string()));
}

// size 768x1024
void Player::Size(const Command& command) {
    const std::optional<Vector2> size = Pair(command.Word(1), 'x');
    if (!size) throw std::runtime_error("sizes are written like 720x1280");
    m_host->Resize(int(size->x), int(size->y));
    if (m_session) Steps(0.1);
}

void Player::Tree(const Command& command) { fmt::print("{}", TreeText(command.Word(1))); }
void Player::Allow(const Command& command) { m_allowed.push_back(command.Word(1)); }
// career level=7 coins=20000 tactics=UpliftI;Corner: and the guide of the first matches is done with him
void Player::Career(const Command& command) {
    auto* player = kickvane::PlayerMNG::Instance();
    if (!player || !player->PlayerStatsLoaded()) throw std::runtime_error("no career is loaded yet");
    engine::Settings::SetInt(kickvane::PlayerPrefKeys::RATE_FIRST_PROMPT_SHOWN(), 1);
    auto* tutorial = kickvane::TutorialManager::Instance();
    const bool isGuided = tutorial && (tutorial->PlayingTutorial() || !tutorial->IsBoosterTutorialCompleted());
    if (isGuided && command.Setting("guide") != "stays") tutorial->SkipTutorial();
    const auto change = [&](const char* what, int now, const std::function<void(int)>& add) {
        if (const std::string value = command.Setting(what); !value.empty()) add(std::stoi(value) - now);
    };
    change("level", player->Level(), [&](int more) {
        player->SetLevel(player->Level() + more);
        player->LevelUpdated();
        engine::Settings::SetInt(kickvane::PlayerPrefKeys::LEVEL_BOXES_OWED(), 0);  // no boxes for these levels
        player->ExperienceDataUpdated();
    });
    change("experience", player->Experience(), [&](int more) { player->AddExperience(more, "script"); });
    change("coins", player->Coins(), [&](int more) { player->AddCoins(more); });
    change("gems", player->Gems(), [&](int more) { player->AddGems(more); });
    change("energy", player->EnergyPieces(), [&](int more) { player->AddEnergyPieces(more); });
    auto& records = kickvane::DataManager::Required();
    change("goals", records.ClubCareerStats().Goals, [&](int more) {
        records.ClubCareerStats().Goals += more;
        records.SavePlayerCareerStats();
    });
    change("scored", 0, [](int goals) {
        kickvane::RewardsMNG::Required().AddGoals(goals);
        kickvane::PiggyBankMNG::Required().AddGoals(goals);
    });
    if (const std::string tactics = command.Setting("tactics"); !tactics.empty())
        for (const std::string& name : engine::Split(tactics, ';')) GiveTactic(name);
}

void Player::GiveTactic(const std::string& name) {
    const auto tactic = kickvane::Boosters::FromName(name);
    if (!tactic) throw std::runtime_error(fmt::format("there is no tactic \"{}\"", name));
    kickvane::BoostersMNG::Required().AddBooster(*tactic, 1);
}

// message Message_DILEMMA: whether or not it is time for it
void Player::Message(const Command& command) {
    const auto message = MessageCalled(command.Word(1));
    message->CalculatePriority();
    message->Generate();
    message->Show();
}

// match won, match lost: from now on they end at once; match played: they don't
void Player::Match(const Command& command) {
    auto* match = kickvane::PartidoMNG::Instance();
    if (!match) throw std::runtime_error("no career is loaded yet");
    using enum kickvane::PartidoMNG::Skip;
    match->SkipMatch = command.Word(1) == "won" ? Win : command.Word(1) == "lost" ? Lose : None;
}

// offer STARTER_PACK: its popup, whether or not it is on offer
// offer live=bundles.json: as if a server had sent them; the file says how long
void Player::Offer(const Command& command) {
    const std::string file = command.Setting("live");
    if (file.empty()) {
        if (!kickvane::PackDebugOpener::TryOpenPackPopup(command.Word(1), false))
            throw std::runtime_error(fmt::format("there is no pack \"{}\" to open", command.Word(1)));
        return;
    }
    auto* live = kickvane::LiveOpsMNG::Instance();
    std::ifstream stream(fs::path(Session::HomeFolder()) / file);
    const std::string text((std::istreambuf_iterator<char>(stream)), {});
    const engine::Json source = engine::Json::ParseOrThrow(text);
    live->BundleOffer = std::make_unique<kickvane::LiveOpsOffer>(source);
    live->DoubleHCEndDate = live->BundleOffer->EndDate;
    live->DoubleHC = source["DoubleGems"].Flag();
    kickvane::OffersMNG::Required().OnPacksUpdatedCallback();
}

// matches 5: as a player in a hurry, from the menu until he could play the sixth; tells what he had to pass
// matches 0: only to the home page      matches 40 until Container_Winner: no further than that
void Player::Matches(const Command& command) {
    constexpr double LookSeconds = 1, ImpatientSeconds = 4, LostSeconds = 90;
    constexpr int MostTaps = 40;
    double since = 0;
    bool hasPlayed = false;
    Command goal = command;  // "until THING"
    goal.words.erase(goal.words.begin(), std::ranges::find(goal.words, "until"));
    const auto isAtGoal = [&] { return !goal.words.empty() && Missing(goal).empty(); };
    for (int left = engine::ToInt(command.Word(1, "1")), taps = 0;;) {
        if (isAtGoal()) return;
        if (!FindShown("Panel_Match/ScoreBoard").empty())
            Swipe({command.file, command.line, command.text, {"swipe", "576,1403", "->", "560,900", "in", "0.2"}});
        const bool takesAnything = since > ImpatientSeconds && FindShown("Panel_Match").empty();
        if (takesAnything && !FindShown("HandShakeMiniGame").empty() && !Follower::Next(false))
            Swipe({command.file, command.line, command.text, {"swipe", "746,1574", "->", "746,400", "in", "1.5"}});
        if (!Follower::Next(takesAnything)) {
            since += LookSeconds / 4;
            if (since > LostSeconds) throw std::runtime_error("there is no way on");
            Steps(LookSeconds / 4);
            continue;
        }
        Steps(LookSeconds);
        const std::optional<Follower::Step> step = Follower::Next(takesAnything);  // it may have moved
        if (!step || isAtGoal()) continue;
        if (m_pagesSeen.insert(step->page).second) TakePicture(fmt::format("{:03}.png", m_pagesSeen.size()));
        fmt::print("{:6.1f} s  {}\n", std::exchange(since, 0) + LookSeconds, step->page);
        if (++taps > MostTaps) throw std::runtime_error("he doesn't get to his match");
        hasPlayed |= !FindShown("Panel_PostMatch").empty();
        if (step->isHome) {
            if (std::exchange(hasPlayed, false)) --left, taps = 0;
            if (left <= 0 && !goal.words.empty()) throw std::runtime_error(Missing(goal));
            if (left <= 0) return;
            Rest();
        }
        engine::Input::FeedPress(0, step->tap);
        Steps(StepSeconds * 2);
        engine::Input::FeedRelease(0, step->tap);
        Steps(StepSeconds * 2);
    }
}

// Until he has the energy for a match: the menu counts the hours by itself.
void Player::Rest() {
    using kickvane::PlayerMNG;
    int hours = 0;
    for (; PlayerMNG::Required().EnergyPieces() < PlayerMNG::PiecesOfAMatch && hours < 24; ++hours) {
        engine::Clock::SetNow(engine::Clock::Now() + engine::TimeSpan::Hours(1));
        Steps(1.5);
    }
    if (hours) fmt::print("          ... {} hours later\n", hours);
}

// casino seed=7: as when he accepts an invitation; cards and races come as the seed says
void Player::Casino(const Command& command) {
    auto* casino = engine::Scenes::FindComponent<kickvane::CasinoHelper>();
    if (!casino) throw std::runtime_error("the casino can only be entered from the menu");
    engine::SecretRandom().Seed(std::uint32_t(engine::ToInt(command.Setting("seed", "1"))));
    casino->CreateCasino();
}

// debug GoToWeek 12
void Player::Debug(const Command& command) {
    const auto options = kickvane::DebugOptions::All();
    const auto option = std::ranges::find(options, command.Word(1), &kickvane::DebugOptions::Option::name);
    if (option == options.end()) throw std::runtime_error(fmt::format("there is no option \"{}\"", command.Word(1)));
    kickvane::DebugOptions& current = kickvane::DebugOptions::Current();
    current.WeekToGo = engine::ToInt(command.Word(2), current.WeekToGo);
    (current.*option->run)();
}

void Player::Measure(const Command& command) { m_meter.emplace(std::max(1, std::stoi(command.Word(1, "1")))); }

void Player::Figures(const Command& command) {
    if (!m_meter) throw std::runtime_error("nothing is measured");
    m_meter->Print(command.Word(1));
    m_meter.reset();
}

void Player::Say(const Command& command) { fmt::print("{}\n", command.Word(1)); }

void Player::Quits(const Command&) {
    for (double left = 30; left > 0; left -= StepSeconds)
        if (!m_host->Step()) {
            m_session.reset();
            m_host.reset();  // before the next one
            m_host = MakeHost();
            return;
        }
    throw std::runtime_error("the game goes on");
}

void Player::Steps(double seconds) {
    for (int i = std::max(1, int(std::lround(seconds / StepSeconds))); i > 0; --i) {
        if (auto* offers = kickvane::OffersMNG::Instance(); offers && !m_offersComeUp) offers->PopupShowed = true;
        if (!(m_meter ? m_meter->Step(*m_host) : m_host->Step())) throw std::runtime_error("the game has ended");
    }
}
