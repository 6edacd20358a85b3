#pragma once

#include <string_view>

namespace kickvane {

// Where a relation needs care.
struct SocialRelationNotificationUtil {
    static bool IsLowRelation(std::string_view key);
    static bool HasLowClubRelations();
    static bool HasLowSelectionRelations();  // only while he is called up
    static bool HasLowSponsorsRelation();
    static bool ShouldShowMainNavNotification();
    static bool IsCalledUp();
    static bool PlaysForNationNext();  // pages open with his national team then
};

}  // namespace kickvane
