#pragma once

#include <array>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/Session.h"
#include "engine/core/Math.h"
#include "engine/host/Host.h"
#include "tools/driver/Finder.h"
#include "tools/driver/Meter.h"
#include "tools/driver/Recorder.h"
#include "tools/driver/Script.h"

// Plays the real game by a script, without a window, as quickly as the machine can. README.md explains the commands.
class Player {
public:
    explicit Player(std::string pictureFolder);
    ~Player();

    // Throws std::runtime_error when something isn't as the script says.
    void Do(const Command& command);
    // Errors and warnings in the log that the script did not allow.
    std::vector<std::string> Complaints() const;
    // What the player sees now, to be looked at when a script failed.
    void TakePicture(const std::string& name);

private:
    struct Handler {
        enum class Needs { Nothing, Game };
        const char* name;
        void (Player::*run)(const Command&);
        Needs needs = Needs::Game;
    };
    // What he does on his own while he waits for something else.
    struct Habit {
        Command look, act;
    };
    static const std::vector<Handler>& Handlers();
    static std::unique_ptr<engine::Host> MakeHost();

    void Start(const Command& command);
    void Service(const Command& command);
    void Gallery(const Command& command);
    void Keep(const Command& command);
    void Quits(const Command& command);
    void Wait(const Command& command);
    void Until(const Command& command);
    void Whenever(const Command& command);
    void Expect(const Command& command);
    void Proofread(const Command& command);
    void ProofreadOn();
    void Picture(const Command& command);
    void Size(const Command& command);
    void Tree(const Command& command);
    void Allow(const Command& command);
    void Measure(const Command& command);
    void Figures(const Command& command);
    void Say(const Command& command);
    void Record(const Command& command);

    void Steps(double seconds);
    // Empty when what the command names is there; otherwise a sentence that says what is there instead.
    std::string Missing(const Command& command) const;
    void FollowHabits();
    void CheckMark() const;

    // --- PlayerGestures.cpp
    void Tap(const Command& command);
    void Roam(const Command& command);
    void Swipe(const Command& command);
    void Pinch(const Command& command);
    void Key(const Command& command);
    void Type(const Command& command);
    void Touch(engine::Vector2 point);
    void PauseAfterTap(engine::Vector2 point);
    engine::Vector2 PointOf(const std::string& word) const;
    // The same, once a finger gets there: players wait too until a screen has come in.
    engine::Vector2 PointToTouch(const std::string& word);

    // --- PlayerCareer.cpp
    void Career(const Command& command);
    static void GiveTactic(const std::string& name);
    void Message(const Command& command);
    void Offer(const Command& command);
    void Casino(const Command& command);
    void PlayPlay(const Command& command);
    void Match(const Command& command);
    void Matches(const Command& command);
    void Rest();
    void Debug(const Command& command);

    static constexpr double StepSeconds = 1.0 / 60, PatienceSeconds = 5;
    std::string m_pictureFolder, m_dataFolder;
    std::vector<std::string> m_allowed, m_log;
    std::vector<Habit> m_habits;
    bool m_followsHabit = false;
    std::vector<Command> m_services;  // how they answer, also after another start
    bool m_offersComeUp = false;      // by themselves, as for a player
    std::set<std::string> m_pagesSeen;
    std::array<int, 3> m_before{};  // his belongings until this moment
    bool m_proofreads = false;
    int m_stepsUnread = 0;
    std::vector<TextFault> m_textFaults;  // of the last look
    std::set<std::string> m_faultsTold;
    std::optional<Meter> m_meter;
    std::optional<Recorder> m_recorder;
    std::unique_ptr<engine::Host> m_host;
    std::unique_ptr<Session> m_session;
};
