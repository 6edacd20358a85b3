#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tactics/Boosters.h"
#include "game/career/World/TeamNames.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

void PartidoMNG::AgregarJugada(const std::string& key, int team, Comment kind, const Boosters* tactic) {
    m_lineKind = kind;
    m_lineTeam = team;
    m_lineMinute = PlayingPenalties() || iMatchMinute == m_lastCommentTime ? "" : engine::format("{}'", iMatchMinute);
    m_lastCommentTime = iMatchMinute;
    Wordings::Words words{{"$playername", PlayerMNG::Required().getName()}};
    if (team > 0)
        if (const EquipoBase* side = DataManager::Required().FindEquipo(team))
            words.emplace_back("$teamname", TeamNames::InText(*side));
    if (tactic) words.emplace_back("$matchtactic", engine::Localized("K_" + Boosters::NameOf(tactic->BoosterType)));
    std::string text = Wordings::Fill(engine::Localized(Wordings::Next(key)), words);
    if (swTestingRandomComment) text.append(static_cast<std::size_t>(RandomRange(10, 80)), 'x');
    m_lines.push_back(std::move(text));
    if (kind == Comment::Boo) OnSoundCallback(MatchSound::Boos);
    OnNewOpportunityCallback(kind, m_lineMinute, tactic);
}

void PartidoMNG::LimpiarJugada() {
    m_lines.clear();
    m_lineKind = Comment::Plain;
    m_lineTeam = 0;
    m_lineMinute.clear();
}

}  // namespace kickvane
