#include "engine/packages/TextAsset.h"

#include "engine/storage/Content.h"

namespace engine {

std::shared_ptr<const TextAsset> TextAsset::Load(std::string_view address) {
    std::optional<std::string> text = Content::Read(address, {".txt", ".csv", ".json"});
    return text ? std::shared_ptr<const TextAsset>(new TextAsset(std::move(*text))) : nullptr;
}

}  // namespace engine
