#include "game/pages/Newspaper/HighlightsMNG.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Content/TableLoading.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

namespace {

ENGINE_LASTING(HighlightsMNG);

constexpr const char *File = "Resources/Highlights", *Separator = "          ||         ";
constexpr const char* AllOfThem = "Top Previous Season - ";  // a line that stands for the whole list

std::string TextIn(const std::string& language, const std::map<std::string, std::string>& highlight) {
    const auto found = highlight.find(language);
    return found == highlight.end() ? "" : found->second;
}

}  // namespace

void HighlightsMNG::LoadFromFile() {
    m_highlights.clear();
    m_fullHighlights.clear();
    for (const std::string& line : engine::Split(LoadTableText(File).value_or(""), '\n')) {
        if (engine::Trim(line).empty()) continue;
        try {
            m_highlights.push_back(JsonSerializer::DesearilizeHighlight(engine::Json::ParseOrThrow(line)));
        } catch (const engine::JsonError& error) {
            engine::LogError("{}: {}", File, error.what());
            continue;
        }
        const std::string text = TextIn(engine::Localization::Language(), m_highlights.back());
        if (!text.empty()) m_fullHighlights += Separator + text;
    }
}

std::string HighlightsMNG::GetRandomHighlight() {
    if (m_highlights.empty()) LoadFromFile();
    if (m_highlights.empty()) return "";
    const int count = static_cast<int>(m_highlights.size());
    const int last = engine::Settings::GetInt(PlayerPrefKeys::LAST_HIGHLIGHT(), engine::LooksRandom().Int(0, count));
    const int number = last >= 0 && last < count - 1 ? last + 1 : 0;
    engine::Settings::SetInt(PlayerPrefKeys::LAST_HIGHLIGHT(), number);
    const auto& highlight = m_highlights[static_cast<std::size_t>(number)];
    if (TextIn("English", highlight) == AllOfThem) return engine::ReplaceAll(m_fullHighlights, Separator, "");
    return TextIn(engine::Localization::Language(), highlight);
}

void HighlightsMNG::OnBackToMainNavigation() {
    if (m_newsReady) OnNewsReadyCallback(m_fullHighlights);
}

void HighlightsMNG::LoginFail() {
    m_internetNews = false;
    OnGetNewsError();
}

void HighlightsMNG::OnGetNewsError() {
    if (m_highlights.empty()) LoadFromFile();
    m_newsReady = true;
    OnNewsReadyCallback(m_fullHighlights);
}

}  // namespace kickvane
