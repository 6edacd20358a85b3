/*
 * Turns the player's relation values into yes or no answers about where care is needed. Each value
 * goes through IsLowRelation, one low value is enough for its group, and the groups are joined for
 * the mark on the main navigation. Nothing is stored, so an answer reflects the managers at the
 * moment of the call.
 */
#include "game/Career/SocialRelationNotificationUtil.h"

#include "game/Career/CurrentSeason.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"

namespace kickvane {

bool SocialRelationNotificationUtil::HasLowClubRelations() {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    return (IsLowRelation(relations.getEntrenadorClubWithoutBonus()) ||
            IsLowRelation(relations.getEquipoClubWithoutBonus()) || IsLowRelation(relations.getFansClubWithoutBonus()));
}

bool SocialRelationNotificationUtil::IsCalledUp() { return PlayerMNG::Required().ConvocadoSeleccion(); }

bool SocialRelationNotificationUtil::PlaysForNationNext() { return IsCalledUp() && IsNextForNation(); }

bool SocialRelationNotificationUtil::HasLowSelectionRelations() {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    // The call-up is tested first: with fans at 39 the result is true for a called-up player and
    // false for one who isn't.
    return IsCalledUp() && (IsLowRelation(relations.getEntrenadorSeleccionWithoutBonus()) ||
                            IsLowRelation(relations.getEquipoSeleccionWithoutBonus()) ||
                            IsLowRelation(relations.getFansSeleccionWithoutBonus()));
}

bool SocialRelationNotificationUtil::HasLowSponsorsRelation() {
    return IsLowRelation(RelacionesMNG::Required().getPatrocinadores());
}

bool SocialRelationNotificationUtil::ShouldShowMainNavNotification() {
    return HasLowClubRelations() || HasLowSponsorsRelation() || HasLowSelectionRelations();
}

}  // namespace kickvane
