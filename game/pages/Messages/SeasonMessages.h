#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Before the first match for his country.
class Message_FIRST_SELECTION_SUMMON : public Message_Base {
public:
    explicit Message_FIRST_SELECTION_SUMMON(MSG_Locations location)
        : Message_Base(MSG_Types::FIRST_TIME_SELECTION, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override { AcceptAndFinish(); }
};

// The coach says why the player isn't in the first team.
class Message_BOSS_NOTIFICATION : public Message_Base {
public:
    Message_BOSS_NOTIFICATION(MSG_Locations location, std::string text, MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Base(MSG_Types::BOSS_NOTIFICATION, location, std::move(text), source) {}
    void Show() override;
    void OnAccept() override { AcceptAndFinish(); }
};

// The guide consoles him when he isn't called up for the first time. Nobody makes it yet.
class Messages_FIRST_TIME_NOT_SUMMONED : public Message_Base {
public:
    Messages_FIRST_TIME_NOT_SUMMONED(MSG_Locations location, std::string text, MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Base(MSG_Types::FIRST_TIME_NOT_SUMMONED, location, std::move(text), source) {}
    void Show() override;
    void OnAccept() override;
};

// Once a season has begun.
class Message_NEW_SEASON_START : public Message_Base {
public:
    explicit Message_NEW_SEASON_START(MSG_Locations location) : Message_Base(MSG_Types::NEW_SEASON, location) {}
    int CalculatePriority() override;
    void Generate() override { Say("K_NewSeasonStart"); }
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
};

// Between two seasons: the national team has called him, or no longer does.
class Messages_NATIONAL_TEAM_STATUS_CHANGED : public Message_Base {
public:
    Messages_NATIONAL_TEAM_STATUS_CHANGED(MSG_Locations location, std::string text,
                                          MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Base(MSG_Types::NATIONAL_TEAM_STATUS_CHANGED, location, std::move(text), source) {}
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
};

}  // namespace kickvane
