#include "game/pages/MessageKinds/QuestionMessages.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/pages/MiniGames/CasinoHelper.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/system/Basics/Wordings.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

namespace kickvane {

using namespace messages;

// Points of the relation: who comes along, who watches the video, and who doesn't.
constexpr float Thanks = 5, NotComing = -15, NotShopping = -10;

// --- come along

Message_QUESTION::Message_QUESTION(MSG_Locations location, std::string relation, std::string text, bool video,
                                   MSG_SOURCE source)
    : Message_Extended(video ? MSG_Types::QUESTION_VIDEO : MSG_Types::QUESTION, location, std::move(text),
                       std::move(relation), "", source),
      m_isVideo(video) {}

int Message_QUESTION::CalculatePriority() {
    if (WasLast(m_type)) return MessagesPriorities::NOT_NOW;
    const int energy = Player().EnergyPieces();
    return (energy < 1 ? MessagesPriorities::NOT_NOW : MessagesPriorities::QUESTION) +
           Points(Player().Level(), {2, 10}, -25, 25) + Points(energy, {0, 16}, -25, 25) + Jitter();
}

void Message_QUESTION::Generate() {
    m_relation = Random::Pick(WhoCouldLikeHimBetter());
    const auto ask = [this](const std::string& invitation, const char* gain = "K_Msg_mejorarrelacion") {
        Say(invitation);
        m_text += "\n" + Localized(Wordings::Next(gain)) + "\n" + Localized(Wordings::Next("K_Msg_asistir"));
    };
    if (m_relation != RelacionesMNG::SPONSORS) return ask(Wordings::OneOf("K_Msg_pregunta_" + m_relation));
    m_isVideo = Random::Int(0, 4) <= 2;
    if (m_isVideo) return ask("K_Patrocinador_Producto", "K_Mejorarrelacion_Video");
    ask(Wordings::OneOf("K_Msg_pregunta_sponsor"));
}

void Message_QUESTION::Show() {
    if (m_isVideo) {
        m_popUp = PopUps().ShowBarPopupOkVideoCancel(m_text, "", Localized("K_SeeVideo"), Localized("K_Cancel"),
                                                     m_relation, Listener());
    } else {
        m_popUp =
            PopUps().ShowBarPopupOkCancel(m_text, "", Localized("K_Yes"), Localized("K_No"), m_relation, Listener());
        if (m_popUp && !DrinksManager::Required().EnergyBuffActive()) m_popUp->ShowEnergyCost();
    }
    if (m_popUp) m_popUp->ShowAnswers(Thanks, NotComing);
    Illustrate(m_popUp);
}

void Message_QUESTION::OnAccept() {
    Message_Base::OnAccept();
    Relations().IncrementarRelacionPorMensaje(m_relation, Thanks);
    DismissLaterAndFinish();
    Player().AddEnergyPieces(-1);
}

// The popup stays open until the video was watched, as it may fail.
void Message_QUESTION::OnExtra() {
    m_videoRequest = engine::Clock::RealTime();
    const auto message = std::static_pointer_cast<Message_QUESTION>(shared_from_this());
    const auto watched = [message] { message->OnVideoWatched(); };
    RewardedVideoBridge::Request(
        RewardedVideoMNG::Placement::POPUP, watched, [message] { message->OnVideoMissed(); }, watched);
}

void Message_QUESTION::OnVideoWatched() {
    const int change = Relations().IncrementarRelacion(m_relation, Thanks);
    if (m_popUp) {
        m_popUp->DisableButtons();
        m_popUp->SetText(Localized("K_RelationshipIncreaseTitle") + "\n" +
                         engine::LocalizedPercent(engine::format("{:+}", change)));
    }
    PopUps().DelayedDismissPopUp(2.5F);
}

void Message_QUESTION::OnVideoMissed() {
    if (engine::Clock::RealTime() - m_videoRequest < RewardedVideoBridge::LeastSeconds) PopUps().DismissAndClear();
}

void Message_QUESTION::OnCancel() {
    Message_Base::OnCancel();
    if (m_popUp) m_popUp->DisableButtons();
    Relations().IncrementarRelacionPorMensaje(m_relation, NotComing);
    DismissLaterAndFinish();
}

// --- shopping

int Message_QUESTION_SHOPPING::CalculatePriority() {
    constexpr int Poor = 999, Rich = 20000;
    if (WasLast(m_type)) return MessagesPriorities::NOT_NOW;
    const int coins = Player().Coins();
    return (coins <= Poor ? MessagesPriorities::NOT_NOW : 0) + Points(Player().Level(), {2, 10}, -50, 25) +
           Points(Player().EnergyPieces(), {1, 10}, -25, 25) + Points(std::min(coins, Rich), {1000, Rich}, -25, 50) +
           Points(Relations().GetPromedioRelaciones(), {0, 100}, -25, 35) + Jitter();
}

void Message_QUESTION_SHOPPING::Generate() {
    constexpr std::pair<const char*, const char*> Invitations[] = {{RelacionesMNG::COACH, "K_Msg_pregunta_compras2"},
                                                                   {RelacionesMNG::FANS, "K_Msg_pregunta_compras3"},
                                                                   {RelacionesMNG::TEAM, "K_Msg_pregunta_compras1"}};
    const auto& [relation, invitation] = Invitations[Random::Int(0, 3)];
    m_relation = relation;
    m_isCasino = m_isCasino || Random::Int(0, 4) == 0;
    Say(m_isCasino ? "K_Msg_casino_" + m_relation : invitation);
    m_text += "\n" + Localized(m_isCasino ? "K_Msg_pregunta_casino" : "K_Msg_acompanar");
}

void Message_QUESTION_SHOPPING::Show() {
    auto* popUp =
        PopUps().ShowBarPopupOkCancel(m_text, "", Localized("K_Ok"), Localized("K_Cancel"), m_relation, Listener());
    if (popUp) popUp->ShowAnswers(0, NotShopping);
    Illustrate(popUp);
}

void Message_QUESTION_SHOPPING::OnAccept() {
    Message_Base::OnAccept();
    if (m_isCasino) {
        LeavePreMatch();
        engine::Scenes::FindComponent<CasinoHelper>()->CreateCasino();
        Messages().SetForcedCasino(m_relation);
        return DismissAndFinish();
    }
    const std::string good = LujoMNG::Required().FindAffordable();
    Messages().SetForcedShopping(good.empty() ? "" : m_relation);
    GoToLuxury(good);
    DismissAndFinish();
}

void Message_QUESTION_SHOPPING::CenterOnLuxury() {
    MainMenu::Required().CenterOnTab(MainNavContainer::SHOP);
    MainMenu::Required().Require<ShopGUI>().SetLuxuryTabSelected();
}

void Message_QUESTION_SHOPPING::OnCancel() {
    Message_Base::OnCancel();
    Relations().IncrementarRelacionPorMensaje(m_relation, NotShopping);
    DismissLaterAndFinish();
}

}  // namespace kickvane
