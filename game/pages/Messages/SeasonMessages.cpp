#include "game/pages/Messages/SeasonMessages.h"

#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using namespace messages;

// --- the first match for his country

int Message_FIRST_SELECTION_SUMMON::CalculatePriority() {
    const bool calledForTheFirstTime = Settings::GetInt(Keys::FIRST_SELECTION_SUMMON(), -1) != -1;
    const bool plays = IsNextForNation() && Player().CheckStatusConvocado() != 0;
    return calledForTheFirstTime && plays ? MessagesPriorities::FIRST_SELECTION_SUMMON : MessagesPriorities::NOT_NOW;
}

void Message_FIRST_SELECTION_SUMMON::Generate() {
    Settings::SetInt(Keys::FIRST_SELECTION_SUMMON(), -1);
    Say("K_First_Selection_Game");
}

void Message_FIRST_SELECTION_SUMMON::Show() {
    Illustrate(PopUps().ShowParticlesPopUpOk(m_text, "", Localized("K_Ok"), Listener()));
}

// --- the coach

void Message_BOSS_NOTIFICATION::Show() {
    if (m_text.empty()) return;
    m_picture = "K_Msg_noconvocado";
    Message_Base::Show();
}

void Messages_FIRST_TIME_NOT_SUMMONED::Show() {
    auto& guide = TutorialManager::Required();
    guide.ShowTutoGirl(TutorialManager::TUTOGIRL_LEFT, TutorialManager::TUTOTEXT_TOP, m_text, 0);
    guide.HideTutoGirlOnTap([self = shared_from_this()] { self->OnAccept(); }, false, 0, 10);
}

void Messages_FIRST_TIME_NOT_SUMMONED::OnAccept() {
    Message_Base::OnAccept();
    OnFinish();
}

// --- a new season

int Message_NEW_SEASON_START::CalculatePriority() {
    const bool isNew = Settings::GetInt(Keys::NEW_SEASON_START(), -1) != -1;
    return (isNew ? MessagesPriorities::NEW_SEASON_START : MessagesPriorities::NOT_NOW) + Jitter();
}

void Message_NEW_SEASON_START::Show() {
    Settings::SetInt(Keys::NEW_SEASON_START(), -1);
    PopUps().ShowGirlPopUpOk(m_text, "", Localized("K_Ok"), Listener());
}

// --- the national team

void Messages_NATIONAL_TEAM_STATUS_CHANGED::Show() {
    m_picture = Player().ConvocadoSeleccion() ? "K_SummonedNationalTeam" : "K_NotSummonedNationalTeam";
    Message_Base::Show();
}

}  // namespace kickvane
