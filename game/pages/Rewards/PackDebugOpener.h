#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// Opens the popup of any pack of the table, as if it were on offer. For tests and pictures.
class PackDebugOpener {
public:
    enum class PackPopupKind { Starter, Halloween, Christmas, StandardOffer };

    // Popups whose time is over stay open while it is set.
    static inline bool SuppressPackPopupTimeout = false;

    // False, after a warning, when there is nothing to open.
    static bool TryOpenPackPopup(const std::string& packId, bool asPremiumUser);
    static PackPopupKind ResolvePopupKind(const std::string& packId);
    static std::string GetPopupKindLabel(PackPopupKind kind);
};

// On a popup that was opened so: later ones go in time again.
class PackDebugPopupLifetime : public engine::Component {
public:
    void OnDestroyed() override { PackDebugOpener::SuppressPackPopupTimeout = false; }
};

}  // namespace kickvane
