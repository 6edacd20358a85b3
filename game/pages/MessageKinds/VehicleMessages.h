#pragma once

#include <vector>

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Coach or team-mate would like to borrow one of his vehicles. Nobody asks yet.
class Message_QUESTION_VEHICLE : public Message_Extended {
public:
    explicit Message_QUESTION_VEHICLE(MSG_Locations location)
        : Message_Extended(MSG_Types::QUESTION_VEHICLE, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnCancel() override;

private:
    std::string m_vehicle;
    std::vector<std::string> m_borrowers;
};

// How the vehicle came back.
class Message_VEHICLE_RESULT : public Message_Extended {
public:
    explicit Message_VEHICLE_RESULT(MSG_Locations location) : Message_Extended(MSG_Types::VEHICLE_RESULT, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override { AcceptAndFinish(); }

private:
    std::string m_vehicle;
    bool m_isWell = false;
};

}  // namespace kickvane
