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
int WeeksWithout(SkillTypes skill) { return Season().SemanasTotales() - Training().LastJornada(skill); }

int ThisWeek() { return 100 * Season().AñoActual() + Season().SemanasTotales(); }

// Those that lose a level so many weeks from now, unless he trains them.
std::vector<SkillTypes> RustySkills(int weeksFromNow = 0) {
    const int period = Training().CalcularJornadaPerdidaHabilidades();
    std::vector<SkillTypes> rusty;
    for (const auto& [skill, name] : FourSkills) {
        const int weeks = WeeksWithout(skill) + weeksFromNow;
        if (weeks != 0 && weeks % period == 0 && Training().GetSkillWithoutItem(skill) > 1) rusty.push_back(skill);
    }
    return rusty;
}

bool WasWarned() { return Settings::GetInt(Keys::FIRST_SKILL_LOST_ADVICE(), -1) == 1; }

}  // namespace

// --- a level less

Message_SKILLS::Message_SKILLS(MSG_Locations location, std::vector<SkillTypes> skills, std::string text,
                               MSG_SOURCE source)
    : Message_Extended(MSG_Types::SKILLS, location, std::move(text), "", "", source), m_skills(std::move(skills)) {
    constexpr int StrongClub = 61;
    const int strength = DataManager::Required().GetEquipo(Player().EquipoID()).Fuerza();
    m_coachUpset = strength >= StrongClub && Points(strength, {60, 100}, 20, 50) > Random::Int(0, 100);
}

int Message_SKILLS::CalculatePriority() {
    // Not again before the second match of a week.
    if (WasWarned() && Settings::GetInt(Keys::SKILLS_LOST_WEEK(), -1) != ThisWeek()) m_skills = RustySkills();
    return m_skills.empty() ? MessagesPriorities::NOT_NOW : MessagesPriorities::SKILLS;
}

void Message_SKILLS::Generate() {
    std::string names;
    for (const auto& [skill, name] : FourSkills)
        if (Contains(m_skills, skill))
            names += (names.empty() ? "" : ", ") + Localized(engine::format("K_Skill_{}", name));
    m_text = Localized("K_Msg_perdidohab") + names;
}

void Message_SKILLS::Show() {
    auto* popup = PopUps().ShowBarSkillsPopupOk(m_text, Localized("K_MsgSkillsTitle"), Localized("K_Ok"),
                                                PopUpBarConfig::ALL, Listener(), m_coachUpset);
    for (const auto& [skill, name] : FourSkills)
        if (Contains(m_skills, skill))
            popup->ShowChange(engine::ToUpperAscii(name),
                              HabilidadesMNG::Shown(Training().GetSkillAfterLoss(skill)) -
                                  HabilidadesMNG::Shown(Training().GetSkillWithoutItem(skill)));
}

void Message_SKILLS::OnAccept() {
    Settings::SetInt(Keys::SKILLS_LOST_WEEK(), ThisWeek());
    for (const SkillTypes skill : m_skills) Training().DisminuirHabilidad(skill);
    if (m_coachUpset) Relations().IncrementarRelacion(Relations().getEntrenadorName(), -10);
    Message_Base::OnAccept();
    DismissLaterAndFinish(2);
}

// --- the warning

int Message_SKILLS_FIRST_TIME_WARNING::CalculatePriority() {
    return !WasWarned() && !RustySkills().empty() ? MessagesPriorities::SKILLS : MessagesPriorities::NOT_NOW;
}

void Message_SKILLS_FIRST_TIME_WARNING::Generate() { Say("K_Advice_SkillLost"); }

void Message_SKILLS_FIRST_TIME_WARNING::Show() {
    Settings::SetInt(Keys::FIRST_SKILL_LOST_ADVICE(), 1);
    PopUps().ShowPopUpWarningOk(m_text, Localized("K_Advice"), Localized("K_Ok"), Listener());
}

// --- the trainer's reminder

int Message_TRAINER::CalculatePriority() {
    m_text.clear();
    if (!EntrenadorPersonalMNG::Required().hasTrainer()) return MessagesPriorities::NOT_NOW;
    const auto rusty = RustySkills(1);
    for (const auto& [skill, name] : FourSkills) {
        const int weeks = WeeksWithout(skill);
        if (Contains(rusty, skill))
            m_text += Sentence("-" + Localized(engine::format("K_Skill_{}", name)) + " " +
                               Localized(weeks < 2 ? "K_Week" : "K_Weeks", std::to_string(weeks)));
    }
    if (m_text.empty()) return MessagesPriorities::NOT_NOW;
    m_text = Localized(Wordings::Next("K_Msg_entrenadorrecuerda")) + "\n" + m_text;
    return MessagesPriorities::TRAINER;
}

void Message_TRAINER::Show() {
    const auto* trainer = EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer();
    PopUps().ShowPopUpImageOkAgentType(m_text, Localized("K_Advice"), Localized("K_Ok"),
                                       MakeItemPicture("MsgAgentOrTrainer", trainer ? trainer->SpriteName() : ""),
                                       Listener());
}

}  // namespace kickvane
