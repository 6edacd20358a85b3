#include "game/system/Content/TableLoading.h"

#include "engine/core/Log.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Services/Services.h"

namespace kickvane {

// Four times the longest. A server may send any, and readers keep a record of each line.
constexpr std::size_t LargestTable = 500'000;

std::optional<std::string> LoadTableText(std::string_view address) {
    constexpr std::string_view BuiltIn = "Resources/";
    const std::string name =
        address.starts_with(BuiltIn) ? "res#" + std::string(address.substr(BuiltIn.size())) : std::string(address);
    const auto table = Services::Loader().LoadAsset<engine::TextAsset>(name);
    if (!table) return {};
    Services::Loader().UnloadAsset(name);
    if (table->Text().size() <= LargestTable) return table->Text();
    engine::LogError("{} is too long for a table: {} bytes", address, table->Text().size());
    return {};
}

}  // namespace kickvane
