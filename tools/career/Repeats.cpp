#include "tools/career/Repeats.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/Text.h"
#include "game/Match/PartidoMNG.h"
#include "game/Plays/ContadorJugadas.h"
#include "game/Presentation/Wordings.h"

using namespace kickvane;

namespace {

std::string FamilyOf(MiniGameType play, int level) {
    switch (play) {
        case MiniGameType::matchPenalti:
            return level == 0 ? "rondapenalti" : "jugadapenalti";
        case MiniGameType::matchTiroLibre:
            return engine::format("jugadatl_{}", std::max(level, 1));
        case MiniGameType::matchCorner:
            return engine::format("jugadacorner_{}", std::clamp(level, 1, 2));
        default:
            return engine::format("{}_{}", play == MiniGameType::matchPase ? "jugadapase" : "jugadaarea", level);
    }
}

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

void Repeats::WatchMatches() { PartidoMNG::Required().OnMiniGameStartCallback.Add(this, &Repeats::OnPlay); }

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

void Repeats::OnPlay() {
    const PartidoMNG& match = PartidoMNG::Required();
    m_families.back().push_back(FamilyOf(match.PlayMiniJuego(), match.JugadaDifficultyLevel));
}

void Repeats::EndMatch() {
    for (const std::string& key : std::exchange(m_linesOfMatch, {})) ++m_lines[key];
    m_families.emplace_back();
}

void Repeats::Print(int most) const {
    constexpr std::size_t LastMatches = 100;
    const std::size_t matches = m_families.size() - 1;
    PrintCommonest("headlines, of 100 front pages", m_headlines, m_pages, most);
    PrintCommonest("stories, of 100 front pages", m_stories, m_pages, most);
    PrintCommonest("lines of commentary, in 100 matches", m_lines, static_cast<double>(matches), most);
    PrintCommonest("messages, in 100 matches", m_messages, static_cast<double>(matches), most);
    ContadorJugadas::ContarJugadas();
    Counts families;
    int chances = 0;
    for (std::size_t match = matches - std::min(matches, LastMatches); match < matches; ++match)
        for (const std::string& family : m_families[match]) ++families[family], ++chances;
    for (auto& [family, count] : families) {  // its plays take turns
        const int plays = std::max(ContadorJugadas::NumJugadas(family), 1);
        count = (count + plays - 1) / plays;
    }
    PrintCommonest("families, one play of each of 100 chances of the last hundred matches", families, chances, most);
}
