#include "game/Career/SocialRelationNotificationUtil.h"

#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"

namespace kickvane {

bool SocialRelationNotificationUtil::HasLowClubRelations() {
    const auto* relations = RelacionesMNG::Instance();
    return relations && (IsLowRelation(relations->getEntrenadorClubWithoutBonus()) ||
                         IsLowRelation(relations->getEquipoClubWithoutBonus()) ||
                         IsLowRelation(relations->getFansClubWithoutBonus()));
}

bool SocialRelationNotificationUtil::IsCalledUp() {
    const auto* player = PlayerMNG::Instance();
    return player && player->ConvocadoSeleccion();
}

bool SocialRelationNotificationUtil::HasLowSelectionRelations() {
    const auto* relations = RelacionesMNG::Instance();
    return relations && IsCalledUp() &&
           (IsLowRelation(relations->getEntrenadorSeleccionWithoutBonus()) ||
            IsLowRelation(relations->getEquipoSeleccionWithoutBonus()) ||
            IsLowRelation(relations->getFansSeleccionWithoutBonus()));
}

bool SocialRelationNotificationUtil::HasLowSponsorsRelation() {
    const auto* relations = RelacionesMNG::Instance();
    return relations && IsLowRelation(relations->getPatrocinadores());
}

bool SocialRelationNotificationUtil::ShouldShowMainNavNotification() {
    return HasLowClubRelations() || HasLowSponsorsRelation() || HasLowSelectionRelations();
}

}  // namespace kickvane
