#include "game/career/Relations/SocialRelationNotificationUtil.h"

#include <algorithm>

#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"

namespace kickvane {

bool SocialRelationNotificationUtil::IsLowRelation(std::string_view key) {
    const float value = RelacionesMNG::Required().getValue(key);
    const bool hasBegun = value > 0 || key != RelacionesMNG::SPONSORS;  // nobody misses a sponsor before the first one
    return hasBegun && value < 40;
}

bool SocialRelationNotificationUtil::HasLowClubRelations() {
    return std::ranges::any_of(RelacionesMNG::KeysOf(false), IsLowRelation);
}

bool SocialRelationNotificationUtil::IsCalledUp() { return PlayerMNG::Required().ConvocadoSeleccion(); }

bool SocialRelationNotificationUtil::PlaysForNationNext() { return IsCalledUp() && IsNextForNation(); }

bool SocialRelationNotificationUtil::HasLowSelectionRelations() {
    return IsCalledUp() && std::ranges::any_of(RelacionesMNG::KeysOf(true), IsLowRelation);
}

bool SocialRelationNotificationUtil::HasLowSponsorsRelation() { return IsLowRelation(RelacionesMNG::SPONSORS); }

bool SocialRelationNotificationUtil::ShouldShowMainNavNotification() {
    return HasLowClubRelations() || HasLowSponsorsRelation() || HasLowSelectionRelations();
}

}  // namespace kickvane
