#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

// Counts what the player reads and plays again and again.
class Repeats : public engine::Trackable {
public:
    Repeats();
    void WatchMatches();  // after every start of the game
    void EndMatch();      // with its newspaper
    // The commonest headlines, stories, lines of commentary, messages and plays.
    void Print(int most) const;

private:
    using Counts = std::map<std::string, int>;
    void OnRead(const std::string& key);
    void OnPlay(const std::string& play);

    Counts m_headlines, m_stories, m_lines, m_messages;
    std::set<std::string> m_linesOfMatch;
    std::vector<std::vector<std::string>> m_plays{1};  // of each match
    int m_pages = 0;
};
