/*
 * Reads a table's text by address through the asset loader, giving an empty optional when there is
 * none.
 */
#include "game/Framework/TableLoading.h"

#include "game/AssetSystem/AssetLoaders.h"
#include "game/Framework/GameRoot.h"

namespace kickvane {

std::optional<std::string> LoadTableText(std::string_view address) {
    constexpr std::string_view BuiltIn = "Resources/";
    // "Resources/Items" becomes "res#Items"; an address without that prefix stays as it is.
    const std::string name =
        address.starts_with(BuiltIn) ? "res#" + std::string(address.substr(BuiltIn.size())) : std::string(address);
    const auto table = GameRoot::Loader().LoadAsset<engine::TextAsset>(name);
    if (!table) return {};
    GameRoot::Loader().UnloadAsset(name);
    return table->Text();
}

}  // namespace kickvane
