#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Short news from the football world, for the newspaper's last line.
class HighlightsMNG : public engine::Component, public engine::Single<HighlightsMNG> {
public:
    engine::Event<const std::string&> OnNewsReadyCallback;  // with all of them in one line

    void LoadFromFile();
    // They take turns, also after another start. Empty without one in the player's language.
    std::string GetRandomHighlight();
    // One long line, in the language in which they were loaded.
    const std::string& GetFullHighlights() const { return m_fullHighlights; }
    void OnBackToMainNavigation();

    // --- an online feed: the file takes its place while it doesn't answer
    void LoginSucces() { m_internetNews = true; }
    void LoginFail();
    void OnGetNewsError();

private:
    std::vector<std::map<std::string, std::string>> m_highlights;  // texts by language
    std::string m_fullHighlights;
    bool m_internetNews = false, m_newsReady = false;
};

}  // namespace kickvane
