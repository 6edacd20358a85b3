#include "game/career/Match/PartidoMNG.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/SettingsKeys.h"

// Its other files: PartidoStart, PartidoClock, PartidoChances, PartidoPlays, PartidoCommentary, PartidoTactics,
// PartidoPenalties and PartidoEnd. What is seen of it, MatchOnPitch shows.
namespace kickvane {

ENGINE_LASTING(PartidoMNG);

void PartidoMNG::DescribeFields(engine::FieldList& fields) {
    fields("penalties", m_enablePenalties);
    fields("effort", m_esfuerzo);
    fields("debugPenalties", DEBUG_PENALTIES);
    fields("longComments", swTestingRandomComment);
}

void PartidoMNG::OnCreated() {
    m_timePaused = true;
    m_velocidad = std::clamp(engine::Settings::GetInt(PlayerPrefKeys::MATCH_SPEED(), 1), 0, 2);
}

void PartidoMNG::SetVelocidad(int speed) {
    m_velocidad = speed;
    engine::Settings::SetInt(PlayerPrefKeys::MATCH_SPEED(), speed);
}

// --- the score

int PartidoMNG::getHomeScore() const { return m_currentEncuentro ? m_currentEncuentro->GolesLocal() : 0; }
int PartidoMNG::getAwayScore() const { return m_currentEncuentro ? m_currentEncuentro->GolesVisitante() : 0; }

int PartidoMNG::GetGoalsDifference() const {
    const int lead = m_currentEncuentro ? m_currentEncuentro->Lead() : 0;
    return m_playerIsLocal ? lead : -lead;
}

int PartidoMNG::iMiEquipoMarcador() const {
    const int lead = GetGoalsDifference();
    return lead > 0 ? 0 : lead == 0 ? 1 : 2;
}

int PartidoMNG::RandomRange(int least, int most) { return engine::Random::Int(least, most + 1); }

// --- the app leaves, perhaps for good

static void SavePlayer() {
    if (Director::Required().SelectedProfile() != -1) PlayerMNG::Required().SaveData();
}

void PartidoMNG::OnPaused(bool paused) {
    if (paused) SavePlayer();
}

void PartidoMNG::OnQuit() { SavePlayer(); }

}  // namespace kickvane
