#include "tools/season/Career.h"

#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "game/system/Basics/Director.h"

using namespace kickvane;

Career::Career(unsigned seed) {
    engine::Random::Seed(seed);
    m_data.OnCreated();
    m_data.LoadAllCSVData();
    m_data.SetCareer(&m_footballer);
}

void Career::Begin(int club) {
    m_footballer.side.equipoID = club;
    m_footballer.side.nacionID = dynamic_cast<const Equipo&>(m_data.GetEquipo(club)).NacionID();
    m_season = std::make_unique<Temporada>();
}

bool Career::Read(const std::string& folder) {
    engine::Files::SetDataFolder(folder);
    engine::SceneObject::Make("Director")->Add<Director>()->selectedProfile = 0;
    m_season = m_data.LoadTemporadaJson();
    auto teams = m_data.LoadEquiposJson();
    auto competitions = m_data.LoadCompeticionesJson();
    if (!m_season || !teams || !competitions) return false;
    m_season->Install(std::move(teams), std::move(competitions));
    return true;
}

void Career::PlayTo(int year, int week) {
    while (m_season->AñoActual() < year || m_season->SemanaActualJugador() < week) {
        if (m_season->TemporadaJugadorFinalizada()) {
            if (m_season->AñoActual() >= year) return;
            m_season->PrepararSiguienteTemporada();
            continue;
        }
        m_season->SimularSiguienteJornada();
        m_season->UpdateCalendarSimulation();
        if (m_season->TemporadaJugadorFinalizada() && onSeasonEnd) onSeasonEnd();
    }
}
