/*
 * Gives neutral answers throughout: increments and durations are zero, texts and lists come back
 * empty, and neither the constructor nor SaveData keeps what it is given.
 */
#include "game/Shop/XPBooster.h"

namespace kickvane {

XPBooster::XPBooster(std::string) {}
float XPBooster::GetBoosterXPIncrement(const std::string&) { return {}; }
int XPBooster::GetBoosterXPMatchDuration(const std::string&) { return {}; }
std::string XPBooster::FromItemIDSToNameSprite(const std::string&) { return {}; }
std::string XPBooster::FromItemIDSToKLabel(const std::string&) { return {}; }
void XPBooster::SaveData(const List&) {}
XPBooster::List XPBooster::LoadData(int) { return {}; }


}  // namespace kickvane
