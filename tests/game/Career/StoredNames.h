#pragma once

#include <string>

// The names by which careers find their values again. stored_names.txt lists what all tests together have written: the
// names in each kind of object, with "[]" behind lists, "{}" behind objects, "?" behind what only some have, and "#"
// for any number.
class StoredNames {
public:
    // Fails for names in the folder's files that the list lacks, and for those that are gone. With the environment's
    // KICKVANE_RENEW_NAMES it writes them into the list instead.
    static void Check(const std::string& folder);
};
