#pragma once

#include <vector>

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

enum class SkillTypes;

// Skills that were not trained for weeks lose a level.
class Message_SKILLS : public Message_Extended {
public:
    explicit Message_SKILLS(MSG_Locations location) : Message_Extended(MSG_Types::SKILLS, location) {}
    // A strong club's coach may also be upset.
    Message_SKILLS(MSG_Locations location, std::vector<SkillTypes> skills, std::string text,
                   MSG_SOURCE source = MSG_SOURCE::AUTO);
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;

private:
    std::vector<SkillTypes> m_skills;
    bool m_coachUpset = false;
};

// The first time he is only warned.
class Message_SKILLS_FIRST_TIME_WARNING : public Message_Base {
public:
    explicit Message_SKILLS_FIRST_TIME_WARNING(MSG_Locations location) : Message_Base(MSG_Types::SKILLS, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override { AcceptAndFinish(); }
};

// His personal trainer reminds him a week earlier.
class Message_TRAINER : public Message_Base {
public:
    explicit Message_TRAINER(MSG_Locations location) : Message_Base(MSG_Types::TRAINER, location) {}
    int CalculatePriority() override;
    void Show() override;
    void OnAccept() override { AcceptAndFinish(); }
};

}  // namespace kickvane
