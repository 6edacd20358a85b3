#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

// A text or table file as an asset.
class TextAsset {
public:
    // None when there is no such file.
    static std::shared_ptr<const TextAsset> Load(std::string_view address);
    const std::string& Text() const { return m_text; }

private:
    explicit TextAsset(std::string text) : m_text(std::move(text)) {}
    std::string m_text;
};

}  // namespace engine
