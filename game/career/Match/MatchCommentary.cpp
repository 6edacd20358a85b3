#include "game/career/Match/MatchCommentary.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tactics/Boosters.h"
#include "game/career/World/TeamNames.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

void MatchCommentary::AgregarJugada(const std::string& key, int team, Comment kind, const Boosters* tactic) {
    const int minute = m_clock.getMatchMinute();
    const bool isSaid = m_clock.PlayingPenalties() || minute == m_lastMinute;
    m_last = {kind, team, isSaid ? "" : engine::format("{}'", minute)};
    m_lastMinute = minute;
    Wordings::Words words{{"$playername", PlayerMNG::Required().getName()}};
    if (team > 0)
        if (const EquipoBase* side = DataManager::Required().FindEquipo(team))
            words.emplace_back("$teamname", TeamNames::InText(*side));
    if (tactic) words.emplace_back("$matchtactic", engine::Localized("K_" + Boosters::NameOf(tactic->BoosterType)));
    std::string text = Wordings::Fill(engine::Localized(Wordings::Next(key)), words);
    if (swTestingRandomComment) text.append(static_cast<std::size_t>(engine::Random::Int(10, 81)), 'x');
    m_lines.push_back(std::move(text));
    if (kind == Comment::Boo) OnSoundCallback(MatchSound::Boos);
    OnNewOpportunityCallback(kind, m_last.minute, tactic);
}

void MatchCommentary::Announce(MiniGameType type, int team) {
    const PlayKind& play = PlayKind::Of(type);
    if (play.whistle) OnSoundCallback(*play.whistle);
    if (play.announced) AgregarJugada(play.announced, team, play.IsSetPiece() ? Comment::Chance : Comment::Plain);
}

void MatchCommentary::LimpiarJugada() {
    m_lines.clear();
    m_last = {};
}

}  // namespace kickvane
