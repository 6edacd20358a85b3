#include "game/pages/MessageKinds/Message_DILEMMA.h"

#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/MessageKinds/DilemmaPanelConfigurer.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace messages;

int Message_DILEMMA::CalculatePriority() {
    const auto affection = [](const std::string& one) { return Relations().getRelacionByName(one); };
    m_relation = std::ranges::max(WhoCouldLikeHimBetter(), {}, affection);
    if (WasLast(m_type)) return MessagesPriorities::NOT_NOW;
    return MessagesPriorities::DILEMMA + Points(Player().Level(), {2, 10}, -25, 25) +
           Points(affection(m_relation), {0, 100}, -25, 25) +
           Points(Relations().GetPromedioRelaciones(), {0, 100}, -25, 25) + Jitter();
}

void Message_DILEMMA::Generate() {
    auto others = WhoCouldLikeHimBetter();
    std::erase(others, m_relation);
    m_relation2 = Random::Pick(others);
}

void Message_DILEMMA::Show() {
    engine::SceneObject* object = PreMatchClasificationGUI::Required().PanelPreMatch()->Child("Panel_Dilemma");
    object->SetActive(true);
    auto& panel = object->Require<DilemmaPanelConfigurer>();
    const auto self = shared_from_this();
    panel.SetDilemmaConfig(m_relation, m_relation2, [self] { self->OnAccept(); }, [self] { self->OnCancel(); });
    panel.EnableButtons();
    SoundMNG::Required().SoundDilema();
}

// What rises moves slowly, what falls quickly.
constexpr float Slow = 0.1F, Quick = 1 / 30.0F;

void Message_DILEMMA::OnAccept() {
    Message_Base::OnAccept();
    if (auto* panel = DilemmaPanelConfigurer::Instance()) panel->SetUpdatersUnitDuration(Slow, Quick);
    Choose(m_relation, m_relation2);
}

void Message_DILEMMA::OnCancel() {
    Message_Base::OnCancel();
    if (auto* panel = DilemmaPanelConfigurer::Instance()) panel->SetUpdatersUnitDuration(Quick, Slow);
    Choose(m_relation2, m_relation);
}

void Message_DILEMMA::Choose(const std::string& winner, const std::string& loser) {
    constexpr float SecondsToSee = 2;
    Relations().IncrementarRelacionPorMensaje(winner, DilemmaPanelConfigurer::Gain);
    Relations().IncrementarRelacionPorMensaje(loser, DilemmaPanelConfigurer::Loss);
    if (auto* panel = DilemmaPanelConfigurer::Instance()) {
        panel->DisableButtons();
        panel->DelayedHide(SecondsToSee);
    }
    OnFinish();
}

}  // namespace kickvane
