#include "tools/career/Repeats.h"

#include <algorithm>
#include <cstdio>

#include "game/system/Basics/Wordings.h"
#include "tools/career/DicePlay.h"

using namespace kickvane;

namespace {

void PrintCommonest(const char* title, const std::map<std::string, int>& counts, double whole, int most) {
    std::vector<std::pair<std::string, int>> sorted(counts.begin(), counts.end());
    std::ranges::stable_sort(sorted, std::greater(), &std::pair<std::string, int>::second);
    std::printf("%zu %s:", sorted.size(), title);
    sorted.resize(std::min(sorted.size(), static_cast<std::size_t>(most)));
    for (const auto& [key, count] : sorted) std::printf("  %s %.1f", key.c_str(), 100 * count / whole);
    std::printf("\n");
}

}  // namespace

Repeats::Repeats() { Wordings::OnChosen.Add(this, &Repeats::OnRead); }

void Repeats::WatchMatches() { DicePlay::Required().Began.Add(this, &Repeats::OnPlay); }

void Repeats::OnRead(const std::string& key) {
    if (key.starts_with("K_PARTIDO_")) {
        m_linesOfMatch.insert(key);
    } else if (key.contains("_Title")) {
        ++m_headlines[key];
        ++m_pages;
    } else {
        ++(key.starts_with("K_CNEWS_") ? m_stories : m_messages)[key];
    }
}

void Repeats::OnPlay(const std::string& play) { m_plays.back().push_back(play); }

void Repeats::EndMatch() {
    for (const std::string& key : std::exchange(m_linesOfMatch, {})) ++m_lines[key];
    m_plays.emplace_back();
}

void Repeats::Print(int most) const {
    constexpr std::size_t LastMatches = 100;
    const std::size_t matches = m_plays.size() - 1;
    PrintCommonest("headlines, of 100 front pages", m_headlines, m_pages, most);
    PrintCommonest("stories, of 100 front pages", m_stories, m_pages, most);
    PrintCommonest("lines of commentary, in 100 matches", m_lines, static_cast<double>(matches), most);
    PrintCommonest("messages, in 100 matches", m_messages, static_cast<double>(matches), most);
    Counts plays;
    int chances = 0;
    for (std::size_t match = matches - std::min(matches, LastMatches); match < matches; ++match)
        for (const std::string& play : m_plays[match]) ++plays[play], ++chances;
    PrintCommonest("plays, of 100 chances of the last hundred matches", plays, chances, most);
}
