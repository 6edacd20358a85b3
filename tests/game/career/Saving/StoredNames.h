#pragma once

#include <string>

// The names by which careers find their values again. Each test notes those that its career has stored, and the test
// stored_names compares them all with stored_names.txt.
class StoredNames {
public:
    static void Note(const std::string& folder);
};
