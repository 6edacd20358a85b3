// What a script changes in his career, and the way from match to match.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <functional>
#include <ranges>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/MiniGames/CasinoHelper.h"
#include "game/pages/Rewards/PackDebugOpener.h"
#include "game/pages/Testing/DebugOptions.h"
#include "game/pitch/Plays/PlayRepeater.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/ShopKeys.h"
#include "tools/driver/Finder.h"
#include "tools/driver/Follower.h"
#include "tools/driver/MessageKinds.h"
#include "tools/driver/Player.h"

using namespace kickvane;

// career level=7 coins=20000 tactics=UpliftI;Corner: and the guide of the first matches is done with him
void Player::Career(const Command& command) {
    auto* player = PlayerMNG::Instance();
    if (!player || !player->PlayerStatsLoaded()) throw std::runtime_error("no career is loaded yet");
    constexpr std::array Known{"level", "experience", "coins", "gems", "energy", "goals", "scored", "tactics", "guide"};
    for (const std::string& word : command.words | std::views::drop(1))
        if (const std::string name = word.substr(0, word.find('=')); std::ranges::find(Known, name) == Known.end())
            throw std::runtime_error(fmt::format("a career has no \"{}\" to set", name));
    engine::Settings::SetInt(PlayerPrefKeys::RATE_FIRST_PROMPT_SHOWN(), 1);
    auto* tutorial = TutorialManager::Instance();
    const bool isGuided = tutorial && (tutorial->PlayingTutorial() || !tutorial->IsBoosterTutorialCompleted());
    if (isGuided && command.Setting("guide") != "stays") tutorial->SkipTutorial();
    const auto change = [&](const char* what, int now, const std::function<void(int)>& add) {
        if (const std::string value = command.Setting(what); !value.empty()) add(std::stoi(value) - now);
    };
    change("level", player->Level(), [&](int more) {
        player->SetLevel(player->Level() + more);
        player->LevelUpdated();
        engine::Settings::SetInt(PlayerPrefKeys::LEVEL_BOXES_OWED(), 0);  // no boxes for these levels
        player->ExperienceDataUpdated();
    });
    change("experience", player->Experience(), [&](int more) { player->AddExperience(more, "script"); });
    change("coins", player->Coins(), [&](int more) { player->AddCoins(more); });
    change("gems", player->Gems(), [&](int more) { player->AddGems(more); });
    change("energy", player->EnergyPieces(), [&](int more) { player->AddEnergyPieces(more); });
    auto& records = DataManager::Required();
    change("goals", records.ClubCareerStats().Goals, [&](int more) {
        records.ClubCareerStats().Goals += more;
        records.SavePlayerCareerStats();
    });
    change("scored", 0, [](int goals) {
        RewardsMNG::Required().AddGoals(goals);
        PiggyBankMNG::Required().AddGoals(goals);
    });
    if (const std::string tactics = command.Setting("tactics"); !tactics.empty())
        for (const std::string& name : engine::Split(tactics, ';')) GiveTactic(name);
}

void Player::GiveTactic(const std::string& name) {
    const auto tactic = Boosters::FromName(name);
    if (!tactic) throw std::runtime_error(fmt::format("there is no tactic \"{}\"", name));
    BoostersMNG::Required().AddBooster(*tactic, 1);
}

// message Message_DILEMMA: whether or not it is time for it
void Player::Message(const Command& command) {
    const auto message = MessageCalled(command.Word(1));
    message->CalculatePriority();
    message->Generate();
    message->Show();
}

// offer STARTER_PACK: its popup, whether or not it is on offer
// offer live=bundles.json: as if a server had sent them; the file says how long
void Player::Offer(const Command& command) {
    const std::string file = command.Setting("live");
    if (file.empty()) {
        if (!PackDebugOpener::TryOpenPackPopup(command.Word(1), false))
            throw std::runtime_error(fmt::format("there is no pack \"{}\" to open", command.Word(1)));
        return;
    }
    auto* live = LiveOpsMNG::Instance();
    std::ifstream stream(std::filesystem::path(Session::HomeFolder()) / file);
    const std::string text((std::istreambuf_iterator<char>(stream)), {});
    const engine::Json source = engine::Json::ParseOrThrow(text);
    live->BundleOffer = std::make_unique<LiveOpsOffer>(source);
    live->DoubleHCEndDate = live->BundleOffer->EndDate;
    live->DoubleHC = source["DoubleGems"].Flag();
    OffersMNG::Required().OnPacksUpdatedCallback();
}

// casino seed=7: as when he accepts an invitation; cards and races come as the seed says
void Player::Casino(const Command& command) {
    auto casino = engine::Scenes::FindComponent<CasinoHelper>();
    if (!casino) throw std::runtime_error("the casino can only be entered from the menu");
    engine::SecretRandom().Seed(std::uint32_t(engine::ToInt(command.Setting("seed", "1"))));
    casino->CreateCasino();
}

// play jugadaarea_0/1: on the gallery's pitch again and again, in a running match as its next chance
void Player::PlayPlay(const Command& command) {
    if (FindShown("Panel_Match").empty())
        PlayRepeater::Begin(command.Word(1));
    else
        PartidoMNG::Required().PredefinedChanceForPlayer(command.Word(1));
    Steps(0.5);
}

// match won, match lost: from now on they end at once; match played: they don't
void Player::Match(const Command& command) {
    auto* match = PartidoMNG::Instance();
    if (!match) throw std::runtime_error("no career is loaded yet");
    using enum PartidoMNG::Skip;
    match->SkipMatch = command.Word(1) == "won" ? Win : command.Word(1) == "lost" ? Lose : None;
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
        const bool looksForBall = since > ImpatientSeconds && !FindShown("oBall").empty();
        if (!FindShown("Panel_Match/ScoreBoard").empty())
            Swipe(command.With({"swipe", looksForBall ? "oBall" : "576,1403", "->", "560,900", "in", "0.2"}));
        const bool takesAnything = since > ImpatientSeconds && FindShown("Panel_Match").empty();
        if (takesAnything && !FindShown("HandShakeMiniGame").empty() && !Follower::Next(false))
            Swipe(command.With({"swipe", "746,1574", "->", "746,400", "in", "1.5"}));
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
        PauseAfterTap(step->tap);
        Touch(step->tap);
    }
}

// Until he has the energy for a match: the menu counts the hours by itself.
void Player::Rest() {
    int hours = 0;
    for (; PlayerMNG::Required().EnergyPieces() < PlayerMNG::PiecesOfAMatch && hours < 24; ++hours) {
        engine::Clock::SetNow(engine::Clock::Now() + engine::TimeSpan::Hours(1));
        Steps(1.5);
    }
    if (hours) fmt::print("          ... {} hours later\n", hours);
}

// debug GoToWeek 12
void Player::Debug(const Command& command) {
    const auto options = DebugOptions::All();
    const auto option = std::ranges::find(options, command.Word(1), &DebugOptions::Option::name);
    if (option == options.end()) throw std::runtime_error(fmt::format("there is no option \"{}\"", command.Word(1)));
    DebugOptions& current = DebugOptions::Current();
    current.WeekToGo = engine::ToInt(command.Word(2), current.WeekToGo);
    (current.*option->run)();
}
