#pragma once

namespace kickvane {

// Opens the popup for the points of a drink that are not given away yet: skills first, then relations.
void ShareOwedPoints();

}  // namespace kickvane
