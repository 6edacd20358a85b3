/*
 * Puts the mini-game platform's systems, whose classes are complete in the header, through
 * ENGINE_COMPONENT.
 */
#include "game/Platform/PlatformSystems.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(LMPlatformSDKSystem);
ENGINE_COMPONENT(TTSideBarSystem);
ENGINE_COMPONENT(TTShareSystem);
ENGINE_COMPONENT(TTFeedSystem);
}  // namespace
}  // namespace kickvane
