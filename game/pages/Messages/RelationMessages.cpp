#include "game/pages/Messages/RelationMessages.h"

#include "engine/storage/Files.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

namespace kickvane {

using namespace messages;

constexpr float Change = 10;

void Message_Extended::ChangeRelation(const char* title, const char* picture, float points) {
    const engine::Files::Together together;
    Message_Base::OnAccept();
    m_picture = picture;
    auto* popUp = PopUps().ShowBarPopupOk(m_text, Localized(title), Localized("K_Ok"), m_relation, Listener());
    if (popUp) popUp->ShowChange(Relations().IncrementarRelacion(m_relation, points));
    Illustrate(popUp);
}

void Message_DECREASE_RELATIONSHIP::Show() {
    const engine::Files::Together together;
    ChangeRelation("K_RelationshipDecreaseTitle", "Item_BadRel", -Change);
    if (Messages().IsForcedShopping())
        Messages().UnsetForcedShopping();
    else if (Messages().IsForcedCasino())
        Messages().UnsetForcedCasino();
}

void Message_INCREASE_RELATIONSHIP::Show() { ChangeRelation("K_RelationshipIncreaseTitle", "Item_GoodRel", Change); }

void Message_TRAP::Show() {
    m_popUp = PopUps().ShowBarPopupOkCancel(m_text, Localized("K_TrapTitle"), Localized("K_Ok"), Localized("K_Cancel"),
                                            m_relation, Listener());
}

void Message_TRAP::OnAccept() {
    Message_Base::OnAccept();
    if (m_popUp) m_popUp->SetText(m_extraText);
    Spring();
}

void Message_TRAP::OnCancel() {
    Message_Base::OnCancel();
    Spring();
}

void Message_TRAP::Spring() {
    Relations().IncrementarRelacionPorMensaje(m_relation, -15);
    DismissLaterAndFinish();
}

}  // namespace kickvane
