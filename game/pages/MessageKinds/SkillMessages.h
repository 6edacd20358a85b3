#pragma once

#include "engine/storage/Json.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Skills that were not trained for weeks have lost a level.
class Message_SKILLS : public Message_Extended {
public:
    explicit Message_SKILLS(MSG_Locations location) : Message_Extended(MSG_Types::SKILLS, location) {}
    // For losses of other causes, which may also upset a strong club's coach. There are none yet.
    Message_SKILLS(MSG_Locations location, engine::Json losses, std::string text, MSG_SOURCE source = MSG_SOURCE::AUTO);
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;

private:
    engine::Json m_losses;  // as in HabilidadesMNG::LossesToTell
    bool m_coachUpset = false;
};

// The first time he is only warned.
class Message_SKILLS_FIRST_TIME_WARNING : public Message_Base {
public:
    explicit Message_SKILLS_FIRST_TIME_WARNING(MSG_Locations location) : Message_Base(MSG_Types::SKILLS, location) {}
    int CalculatePriority() override;
    void Generate() override { Say("K_Advice_SkillLost"); }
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
