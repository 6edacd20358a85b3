#pragma once

namespace kickvane {

// Where a relation needs care. One that never began (0) doesn't.
struct SocialRelationNotificationUtil {
    static bool IsLowRelation(float withoutBonus) { return withoutBonus > 0 && withoutBonus < 40; }
    static bool HasLowClubRelations();
    static bool HasLowSelectionRelations();  // only while he is called up
    static bool HasLowSponsorsRelation();
    static bool ShouldShowMainNavNotification();
    static bool IsCalledUp();
    static bool PlaysForNationNext();  // pages open with his national team then
};

}  // namespace kickvane
