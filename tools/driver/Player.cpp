#include "tools/driver/Player.h"

#include <fmt/format.h>
#include <fnmatch.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Shop/Purse.h"
#include "game/pages/Platform/HostActivity.h"
#include "game/system/Saving/SaveFile.h"
#include "tools/driver/Finder.h"

namespace fs = std::filesystem;
using engine::Vector2;

namespace {

void Tell(services::LocalServices& services, const Command& command) {
    using Mood = services::LocalServices::Mood;
    static constexpr std::pair<std::string_view, Mood> moods[] = {
        {"normal", Mood::Normal}, {"slow", Mood::Slow},       {"silent", Mood::Silent},    {"nonsense", Mood::Nonsense},
        {"cut", Mood::Cut},       {"failing", Mood::Failing}, {"refusing", Mood::Refusing}};
    const auto mood = std::ranges::find(moods, command.Word(2), &std::pair<std::string_view, Mood>::first);
    if (mood == std::end(moods)) throw std::runtime_error(fmt::format("a service can't be \"{}\"", command.Word(2)));
    services.SetMood(command.Word(1), mood->second, engine::ToDouble(command.Word(3, "1")));
}

// Coins, gems, and how often the career was written.
std::array<int, 3> Belongings() {
    const auto* purse = kickvane::Purse::Instance();
    return {purse ? purse->Coins() : 0, purse ? purse->Gems() : 0, kickvane::SaveFile::Writes()};
}

}  // namespace

std::unique_ptr<engine::Host> Player::MakeHost() {
    return std::make_unique<engine::Host>(engine::HostOptions{.window = false, .stepSeconds = StepSeconds});
}

const std::vector<Player::Handler>& Player::Handlers() {
    using enum Handler::Needs;
    static const std::vector<Handler> handlers{{"start", &Player::Start, Nothing},
                                               {"service", &Player::Service, Nothing},
                                               {"size", &Player::Size, Nothing},
                                               {"gallery", &Player::Gallery, Nothing},
                                               {"allow", &Player::Allow, Nothing},
                                               {"record", &Player::Record, Nothing},
                                               {"whenever", &Player::Whenever, Nothing},
                                               {"keep", &Player::Keep, Nothing},
                                               {"quits", &Player::Quits},
                                               {"wait", &Player::Wait},
                                               {"until", &Player::Until},
                                               {"expect", &Player::Expect},
                                               {"proofread", &Player::Proofread},
                                               {"picture", &Player::Picture},
                                               {"tree", &Player::Tree},
                                               {"say", &Player::Say},
                                               {"measure", &Player::Measure, Nothing},
                                               {"figures", &Player::Figures},
                                               {"tap", &Player::Tap},
                                               {"roam", &Player::Roam},
                                               {"swipe", &Player::Swipe},
                                               {"pinch", &Player::Pinch},
                                               {"key", &Player::Key},
                                               {"type", &Player::Type},
                                               {"career", &Player::Career},
                                               {"message", &Player::Message},
                                               {"offer", &Player::Offer},
                                               {"casino", &Player::Casino},
                                               {"play", &Player::PlayPlay},
                                               {"match", &Player::Match},
                                               {"matches", &Player::Matches},
                                               {"debug", &Player::Debug}};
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
    engine::Button::AnyTapped().Add([this](const std::string&) { CheckMark(); });
    m_host = MakeHost();
    engine::Screen::SetDrawsFrames(false);
}

Player::~Player() {
    m_session.reset();
    m_host.reset();
    engine::SetLogListener({});
    if (!m_dataFolder.empty()) fs::remove_all(m_dataFolder);
}

// Who is only tapping on may change nothing in his career. What leads him on or back may give, and note where he is.
void Player::CheckMark() const {
    const engine::Button* button = engine::Button::Current();
    if (!button) return;
    const auto& area = button->Require<engine::TapArea>();
    const auto [coins, gems, writes] = Belongings();
    const auto [coinsBefore, gemsBefore, writesBefore] = m_before;
    const bool pays = coins < coinsBefore || gems < gemsBefore, leads = area.LeadsOn() || area.LeadsBack();
    if (!area.Decides() && (pays || (writes != writesBefore && !leads)))
        engine::LogWarning("{} changes his career, and its template doesn't say decides=\"true\"",
                           button->Object().Path());
}

void Player::Do(const Command& command) {
    const auto found = std::ranges::find(Handlers(), command.Name(), &Handler::name);
    if (found == Handlers().end()) throw std::runtime_error(fmt::format("there is no command \"{}\"", command.Name()));
    if (!m_session && found->needs == Handler::Needs::Game)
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
    kickvane::HostActivity::Settings().rates = command.Setting("store") == "rates";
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
    if (!m_session) Start(command.With({"start"}));
    for (const std::string& scene : engine::Content::List("Gallery/")) {
        if (!scene.ends_with(".xml") || !engine::Content::Read(scene).value_or("").contains("<scene>")) continue;
        Start(command.With({"start", "scene=" + scene}));
        Steps(Number(command.After("in", "1")));
        TakePicture(fs::path(scene).stem().string() + ".png");
    }
}

// keep career: other scripts start from here with data=career
void Player::Keep(const Command& command) {
    const fs::path kept = Session::HomeFolder() + "/build/careers/" + command.Word(1, "career");
    engine::Files::Settle();
    // In one step, so that a script that is stopped meanwhile leaves no half career.
    const std::string own = kept.string() + "." + fs::path(m_dataFolder).filename().string();
    fs::create_directories(own);
    fs::copy(m_dataFolder, own, fs::copy_options::recursive);
    std::error_code none;
    fs::rename(kept, own + ".old", none);
    fs::rename(own, kept);
    fs::remove_all(own + ".old", none);
}

void Player::Quits(const Command&) {
    for (double left = 30; left > 0; left -= StepSeconds)
        if (!m_host->Step()) {
            engine::Runtime::Quit();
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
        m_before = Belongings();
        if (!(m_meter ? m_meter->Step(*m_host) : m_host->Step())) throw std::runtime_error("the game has ended");
        if (m_recorder) m_recorder->Step(StepSeconds);
        if (m_proofreads && ++m_stepsUnread % 30 == 0) ProofreadOn();
    }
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
        const std::optional<std::string> text = FindText(*object);
        if (text && fnmatch(command.words[2].c_str(), text->c_str(), 0) == 0) return "";
        if (shown.empty()) shown = text ? fmt::format("says \"{}\"", *text) : "shows no text";
    }
    return fmt::format("{} {}, not \"{}\"", name, shown, command.words[2]);
}

// until Panel_Settings      until no Panel_Settings      until Label_Result "2 - *" in 90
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
    std::vector<std::string> look{"expect"};
    look.insert(look.end(), words.begin() + 1, act);
    m_habits.push_back({command.With(std::move(look)), command.With({act, words.end()})});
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

void Player::Proofread(const Command&) { m_proofreads = true; }

// What lies still for a moment is a fault; pages on their way in pass over each other.
void Player::ProofreadOn() {
    std::vector<TextFault> faults = FindTextFaults();
    for (const TextFault& fault : faults)
        if (std::ranges::find(m_textFaults, fault) != m_textFaults.end() && m_faultsTold.insert(fault.words).second) {
            engine::LogWarning("{}", fault.words);
            TakePicture(fmt::format("text_{}.png", m_faultsTold.size()));
        }
    m_textFaults = std::move(faults);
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
void Player::Say(const Command& command) { fmt::print("{}\n", command.Word(1)); }
// record sound.wav: what is heard from now on
void Player::Record(const Command& command) {
    fs::create_directories(m_pictureFolder);
    m_recorder.emplace((fs::path(m_pictureFolder) / command.Word(1)).string());
}

void Player::Measure(const Command& command) { m_meter.emplace(std::max(1, std::stoi(command.Word(1, "1")))); }

void Player::Figures(const Command& command) {
    if (!m_meter) throw std::runtime_error("nothing is measured");
    m_meter->Print(command.Word(1));
    m_meter.reset();
}
