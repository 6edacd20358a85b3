#include "game/pages/MessageKinds/SkillMessages.h"

#include "engine/core/Text.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

namespace kickvane {

using namespace messages;

namespace {

HabilidadesMNG& Training() { return HabilidadesMNG::Required(); }

}  // namespace

// --- a level less

Message_SKILLS::Message_SKILLS(MSG_Locations location, engine::Json losses, std::string text, MSG_SOURCE source)
    : Message_Extended(MSG_Types::SKILLS, location, std::move(text), "", "", source), m_losses(std::move(losses)) {
    constexpr int StrongClub = 61;
    const int strength = DataManager::Required().GetEquipo(Player().EquipoID()).Fuerza();
    m_coachUpset = strength >= StrongClub && Points(strength, {60, 100}, 20, 50) > Random::Int(0, 100);
}

int Message_SKILLS::CalculatePriority() {
    m_losses = HabilidadesMNG::LossesToTell();
    return m_losses.Count() == 0 ? MessagesPriorities::NOT_NOW : MessagesPriorities::SKILLS;
}

void Message_SKILLS::Generate() {
    std::string names;
    for (const std::string& skill : m_losses.Names())
        names += (names.empty() ? "" : ", ") + Localized("K_Skill_" + skill);
    m_text = Localized("K_Msg_perdidohab") + names;
}

void Message_SKILLS::Show() {
    auto* popup = PopUps().ShowBarSkillsPopupOk(m_text, Localized("K_MsgSkillsTitle"), Localized("K_Ok"),
                                                PopUpBarConfig::ALL, Listener(), m_coachUpset);
    for (const std::string& skill : m_losses.Names())
        popup->ShowChange(engine::ToUpperAscii(skill), m_losses[skill].Int());
}

void Message_SKILLS::OnAccept() {
    Settings::Delete(Keys::SKILLS_NEWS());
    if (m_coachUpset) Relations().IncrementarRelacion(Relations().getEntrenadorName(), -10);
    AcceptAndFinish();
}

// --- the warning

int Message_SKILLS_FIRST_TIME_WARNING::CalculatePriority() {
    const bool isDue = Settings::GetInt(Keys::FIRST_SKILL_LOST_ADVICE(), -1) == 0;
    return isDue ? MessagesPriorities::SKILLS : MessagesPriorities::NOT_NOW;
}

void Message_SKILLS_FIRST_TIME_WARNING::Show() {
    Settings::SetInt(Keys::FIRST_SKILL_LOST_ADVICE(), 1);
    PopUps().ShowPopUpWarningOk(m_text, Localized("K_Advice"), Localized("K_Ok"), Listener());
}

// --- the trainer's reminder

int Message_TRAINER::CalculatePriority() {
    m_text.clear();
    if (!EntrenadorPersonalMNG::Required().hasTrainer()) return MessagesPriorities::NOT_NOW;
    const auto rusty = Training().RustySkills(1);
    for (const auto& [skill, name] : FourSkills) {
        const int weeks = Training().WeeksWithout(skill);
        if (Contains(rusty, skill))
            m_text += Sentence("-" + Localized(engine::format("K_Skill_{}", name)) + " " +
                               Localized(weeks < 2 ? "K_Week" : "K_Weeks", std::to_string(weeks)));
    }
    if (m_text.empty()) return MessagesPriorities::NOT_NOW;
    m_text = Localized(Wordings::Next("K_Msg_entrenadorrecuerda")) + "\n" + m_text;
    return MessagesPriorities::TRAINER;
}

void Message_TRAINER::Show() {
    PopUps().ShowPopUpImageOkAgentType(
        m_text, Localized("K_Advice"), Localized("K_Ok"),
        MakeItemPicture("MsgAgentOrTrainer", EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer()), Listener());
}

}  // namespace kickvane
