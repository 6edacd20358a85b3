#include "game/pages/MessageKinds/VehicleMessages.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

namespace kickvane {

using namespace messages;

namespace {

constexpr float SecondsToSee = 2.5F, NotLent = -15;

std::string About(const char* key, const std::string& borrower, const std::string& vehicle) {
    const std::string who = Localized(borrower == RelacionesMNG::COACH ? "K_Coach" : "K_Comp");
    return engine::ReplaceAll(engine::ReplaceAll(Localized(key), "$causante", who), "$vehiculoDecision",
                              Localized("K_Msg_Prepartido_" + vehicle));
}

}  // namespace

// --- the question

int Message_QUESTION_VEHICLE::CalculatePriority() {
    constexpr float Friendly = 40;
    m_vehicle = LujoMNG::Required().GetRandomVehiculo();
    if (m_vehicle.empty() || WasLast(m_type)) return 2 * MessagesPriorities::NOT_NOW + Jitter();
    const float coach = Relations().getEntrenadorValue(), team = Relations().getEquipoValue();
    if (team > Friendly) m_borrowers.emplace_back(RelacionesMNG::COACH);
    if (coach > Friendly) m_borrowers.emplace_back(RelacionesMNG::TEAM);
    return MessagesPriorities::Message_QUESTION_VEHICLE + Points(coach + team, {0, 200}, 0, 50) + Jitter() +
           (m_borrowers.empty() ? MessagesPriorities::NOT_NOW : 0) + Jitter();
}

void Message_QUESTION_VEHICLE::Generate() {
    if (m_borrowers.empty()) m_borrowers = {RelacionesMNG::COACH, RelacionesMNG::TEAM};
    m_relation = Random::Pick(m_borrowers);
    m_text = About("K_Msg_Lujo_Prestar", m_relation, m_vehicle);
}

void Message_QUESTION_VEHICLE::Show() {
    auto* popUp = PopUps().ShowBarPopupOkCancel(m_text, Localized("K_MsgVehicleTitle"), Localized("K_Ok"),
                                                Localized("K_Cancel"), m_relation, Listener());
    if (popUp) popUp->ShowAnswers(0, NotLent);
}

void Message_QUESTION_VEHICLE::OnAccept() {
    Message_Base::OnAccept();
    Messages().VEHICLE_BORROWED = m_vehicle;
    Messages().VEHICLE_OWNER = m_relation;
    Close();
    Messages().VehicleResult();
    OnFinish();
}

void Message_QUESTION_VEHICLE::OnCancel() {
    Message_Base::OnCancel();
    Relations().IncrementarRelacionPorMensaje(m_relation, NotLent);
    DismissLaterAndFinish(SecondsToSee);
}

// --- the result

int Message_VEHICLE_RESULT::CalculatePriority() {
    const bool isOut = !Messages().VEHICLE_BORROWED.empty() && !Messages().VEHICLE_OWNER.empty() &&
                       WasLast(MSG_Types::QUESTION_VEHICLE);
    return (isOut ? MessagesPriorities::Message_VEHICLE_RESULT : 2 * MessagesPriorities::NOT_NOW) + Jitter();
}

void Message_VEHICLE_RESULT::Generate() {
    m_vehicle = Messages().VEHICLE_BORROWED;
    m_relation = Messages().VEHICLE_OWNER;
    m_isWell = Random::Int(0, 100) > 66;
    m_text = About(m_isWell ? "K_Msg_Lujo_PrestarBien" : "K_Msg_Lujo_PrestarMal", m_relation, m_vehicle);
}

void Message_VEHICLE_RESULT::Show() {
    const engine::Files::Together together;
    if (!m_isWell) LujoMNG::Required().DecreaseDuration(m_vehicle, 50);
    Messages().VEHICLE_BORROWED.clear();
    Messages().VEHICLE_OWNER.clear();
    auto* popUp =
        PopUps().ShowBarPopupOk(m_text, Localized("K_MsgVehicleTitle"), Localized("K_Ok"), m_relation, Listener());
    if (m_isWell && popUp) popUp->ShowChange(Relations().IncrementarRelacion(m_relation, 15));
}

void MessagesMNG::VehicleResult() {
    const auto result = std::make_shared<Message_VEHICLE_RESULT>(MSG_Locations::PREMATCH);
    result->Generate();
    result->Show();
}

}  // namespace kickvane
