#include "game/career/Competitions/CompetitionManager.h"

#include <optional>
#include <stdexcept>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/SeasonCheck.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProfileDataUpdater.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/World/Liga.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

ENGINE_LASTING(CompetitionManager);

// Answers the season from the game's managers.
class CompetitionManager::Career : public SeasonCareer {
public:
    explicit Career(CompetitionManager& manager) : m_manager(manager) {}

    PlayerSide Side() const override {
        PlayerSide side{.winMatch = m_manager.WinMatch, .loseMatch = m_manager.LoseMatch};
        const PlayerMNG& player = PlayerMNG::Required();
        side.equipoID = player.EquipoID();
        side.nacionID = player.NacionID();
        side.convocadoSeleccion = player.ConvocadoSeleccion();
        return side;
    }
    void AddCompetitionHistory(const CompetitionHistory& history) override { m_manager.AddCompetitionHistory(history); }
    void OnSeasonStatsOver() override {
        DataManager::Required().CurrentSeasonStats() = {};
        DataManager::Required().SavePlayerCareerStats();
    }

private:
    CompetitionManager& m_manager;
};

CompetitionManager::CompetitionManager() : m_career(std::make_unique<Career>(*this)) {}

CompetitionManager::~CompetitionManager() = default;

void CompetitionManager::OnStart() {
    DataManager& data = DataManager::Required();
    data.SetCareer(m_career.get());
    data.LoadAllCSVData();
}

void CompetitionManager::OnDestroyed() {
    if (DataManager* data = DataManager::Instance()) data->SetCareer(nullptr);
}

// --- loading

static constexpr DataManager::SaveFile SeasonFiles[] = {
    DataManager::SaveFile::Equipos, DataManager::SaveFile::Competiciones, DataManager::SaveFile::Temporada};

static void LoadRecords(DataManager& data) {
    const auto load = [&](DataManager::SaveFile file, const char* what, auto read) {
        if (!(data.*read)())
            engine::LogError("The career has lost {}: neither {} nor its copy can be read", what,
                             DataManager::PathOf(file));
    };
    load(DataManager::SaveFile::SeasonHistory, "the history of its competitions", &DataManager::LoadSeasonHistoryJson);
    load(DataManager::SaveFile::PlayerCareerStats, "the footballer's statistics", &DataManager::LoadPlayerCareerStats);
    load(DataManager::SaveFile::PlayerAwards, "the footballer's awards", &DataManager::LoadPlayerAwards);
}

// The season of the three files, as far as they could be read.
struct CompetitionManager::SavedSeason {
    std::unique_ptr<Temporada> temporada;
    std::shared_ptr<EquipoMap> equipos;
    std::shared_ptr<CompeticionMap> competiciones;
    std::optional<ErrorRestoreTemporadaFromBackUp> failedStep;  // none when it can be played

    bool IsSound() const { return !failedStep; }
};

CompetitionManager::SavedSeason CompetitionManager::ReadSeason() {
    DataManager& data = DataManager::Required();
    SavedSeason read;
    read.temporada = data.LoadTemporadaJson();
    read.equipos = data.LoadEquiposJson();
    read.competiciones = data.LoadCompeticionesJson();
    if (!read.competiciones) read.failedStep = ErrorRestoreTemporadaFromBackUp::LOAD_COMPETICIONES;
    if (!read.equipos) read.failedStep = ErrorRestoreTemporadaFromBackUp::LOAD_EQUIPOS;
    if (!read.temporada) read.failedStep = ErrorRestoreTemporadaFromBackUp::LOAD_TEMPORADA;
    if (!read.IsSound()) return read;

    const TemporadaData& season = read.temporada->Data();
    constexpr PlayerSide Any;  // he may have signed abroad, on another device
    const std::string fault = FindSeasonFault(season, *read.equipos, *read.competiciones, Any);
    if (!fault.empty()) {
        read.failedStep = ErrorRestoreTemporadaFromBackUp::NO_ERROR;
        for (DataManager::SaveFile file : SeasonFiles) engine::Files::SetAside(DataManager::PathOf(file), fault);
    }
    return read;
}

void CompetitionManager::Install(SavedSeason season) {
    m_temporadaActual = std::move(season.temporada);
    m_temporadaActual->Install(std::move(season.equipos), std::move(season.competiciones));
    if (const std::string fault = m_temporadaActual->FindCalendarFault(); !fault.empty()) {
        engine::LogError("COMPETITIONS: the calendar has no next match; the next season starts. {}", fault);
        return FollowSeason();
    }
    if (!IsSeasonOf(m_career->Side(), m_temporadaActual->EquiposTemporada(),
                    m_temporadaActual->CompeticionesTemporada())) {
        engine::LogInfo("The footballer's club plays in no league of the season; the next one starts");
        return FollowSeason();
    }
    if (!IsCalendarOfAnotherClub()) return;
    const engine::Files::Together together;
    engine::LogInfo("The season was played for another club; it goes on for the footballer's");
    m_temporadaActual->MidSeasonTransfer();
    m_temporadaActual->UpdateCalendarSimulation();
    Save();
}

// The list of careers comes from the cloud store after a transfer on another device; the season's files don't.
bool CompetitionManager::IsCalendarOfAnotherClub() const {
    const Temporada& season = *m_temporadaActual;
    const int club = m_career->Side().equipoID;
    if (club == 0 || season.TemporadaJugadorFinalizada() || !season.HasSiguienteCompeticionJugador()) return false;
    for (const auto& [week, ids] : season.Data().calendarioJugador)
        for (const int id : ids)
            if (const CompeticionBase& one = *season.CompeticionesTemporada().At(id);
                one.IsLiga() && !one.Participa(club))
                return true;
    return !m_temporadaActual->GetSiguienteEncuentroJugador();
}

// For sides that nobody knows no match would ever begin. The season keeps a club that the tables have dropped.
static void CheckSides(const DataManager& data, const PlayerSide& side) {
    const auto areIn = [&](const EquipoMap& teams) { return HasSides(teams, side.equipoID, side.nacionID); };
    if (areIn(data.Equipos())) return;
    const auto saved = DataManager::LoadEquiposJson();
    if (!saved || !areIn(*saved))
        throw std::runtime_error(engine::format("its club {} or nation {} is unknown", side.equipoID, side.nacionID));
}

void CompetitionManager::InitCurrentTemporada() {
    DataManager& data = DataManager::Required();
    CheckSides(data, m_career->Side());
    LoadRecords(data);
    if (!data.HasSavedData() && !data.ExistingBackUps()) return ResetSeason();
    SavedSeason season = ReadSeason();
    season.IsSound() ? Install(std::move(season)) : RestoreTemporadaFromBackUp();
}

void CompetitionManager::RestoreTemporadaFromBackUp() {
    RestoreBackUps();
    LoadRecords(DataManager::Required());
    SavedSeason copy = ReadSeason();
    if (copy.IsSound()) {
        engine::LogInfo("The season was restored from its copies, at week {}", copy.temporada->SemanaActualJugador());
        return Install(std::move(copy));
    }
    const auto step = copy.failedStep.value_or(ErrorRestoreTemporadaFromBackUp::NO_ERROR);
    LoseSeason("HA FALLADO LA COPIA DE SEGURIDAD. PASO FALLIDO DE CARGA DE FICHERO: " +
               std::string(engine::EnumName(step)));
}

void CompetitionManager::LoseSeason(std::string_view reason) {
    engine::BackedFile::Losses().push_back(DataManager::PathOf(DataManager::SaveFile::Temporada));
    engine::LogError("{}. The season is lost and starts again at year 1; history, statistics and awards stay", reason);
    ResetSeason();
}

// --- the season's life

// Tables from a server may lead to a season that could never be read again. It doesn't reach the files: the tables that
// came with the game take their place.
void CompetitionManager::Begin(const std::function<void()>& prepare) {
    const auto begin = [&] {
        prepare();
        DataManager::CheckSeasonFiles(*m_temporadaActual, m_career->Side());
    };
    try {
        return begin();
    } catch (const std::exception& error) {
        engine::LogWarning("The world's tables lead to no sound season: {}", error.what());
    }
    DataManager::Required().TakeOriginalTables();
    begin();
}

void CompetitionManager::GoBackToSavedSeason() {
    DataManager& data = DataManager::Required();
    const auto temporada = data.LoadTemporadaJson();
    auto equipos = data.LoadEquiposJson();
    auto competiciones = data.LoadCompeticionesJson();
    if (!temporada || !equipos || !competiciones) throw std::runtime_error("the last season can't be read");
    m_temporadaActual->Restore(*temporada);
    m_temporadaActual->Install(std::move(equipos), std::move(competiciones));
}

void CompetitionManager::CreateTemporada() {
    const engine::Files::Together together;
    DataManager& data = DataManager::Required();
    data.ClearCareerRecords();
    Begin([this] { m_temporadaActual = std::make_unique<Temporada>(); });
    data.SaveSeasonHistoryJson();  // the records' files, and with them their copies, must be this career's too
    data.SavePlayerCareerStats();
    data.SavePlayerAwards();
    Save();
}

void CompetitionManager::ResetSeason() {
    const engine::Files::Together together;
    Begin([this] { m_temporadaActual = std::make_unique<Temporada>(); });
    m_career->OnSeasonStatsOver();
    Save();
}

void CompetitionManager::StartNextSeason() {
    const engine::Files::Together together;
    ProgressionMNG::Required().OnSeasonLeft();
    FollowSeason();
    ProfileManager::Required().UpdateSelectedProfile();
}

void CompetitionManager::FollowSeason() {
    const engine::Files::Together together;
    ProgressionMNG::Required().OnSeasonBegun();
    bool isAgain = false;
    try {
        Begin([&] {
            if (std::exchange(isAgain, true)) GoBackToSavedSeason();
            m_temporadaActual->PrepararSiguienteTemporada();
        });
    } catch (const std::exception& error) {  // somebody may have sent the last one: whole, but nothing can follow it
        DataManager::Required().TakeOriginalTables();  // anew, for a season fills their competitions
        LoseSeason(error.what());
    }
    if (!ProgressionMNG::Required().CheckNationalTeamCompetitions())
        PlayerMNG::Required().SetConvocadoSeleccion(false);  // his country has no matches
    Save();
    engine::Settings::SetInt(PlayerPrefKeys::NEW_SEASON_START(), 1);
}

engine::Task<> CompetitionManager::ShowInNextFrame() {
    co_await engine::NextFrame();
    OnTemporadaReplaced();
}

void CompetitionManager::MidSeasonTransfer(int equipoID) {
    const engine::Files::Together together;
    m_temporadaActual->LeaveFor(equipoID);
    PlayerMNG::Required().UpdateEquipo(equipoID);
    m_temporadaActual->MidSeasonTransfer();
    m_temporadaActual->UpdateCalendarSimulation();
    Save();
}

engine::Task<> CompetitionManager::SimularSiguienteJornada() {
    const engine::Files::Together together;  // the week writes his records as it goes
    SimularSiguienteJornadaWithoutSave();
    return SaveData();
}

void CompetitionManager::SimularSiguienteJornadaWithoutSave() {
    if (m_temporadaActual->TemporadaJugadorFinalizada()) return;
    m_temporadaActual->SimularSiguienteJornada();
    m_temporadaActual->UpdateCalendarSimulation();
}

// --- saving

engine::Task<> CompetitionManager::SaveData() {
    Save();
    co_await engine::NextFrame();
}

void CompetitionManager::Save() {
    const engine::Files::Together together;
    DataManager& data = DataManager::Required();
    data.SaveCompeticionesJson(m_temporadaActual->CompeticionesTemporada());
    data.SaveTemporadaJson(*m_temporadaActual);
    data.SaveEquiposJson(m_temporadaActual->EquiposTemporada());
    UpdateBackUps();
}

void CompetitionManager::UpdateBackUps() {
    for (DataManager::SaveFile file : DataManager::AllSaveFiles) DataManager::Required().BackUp(file);
}

void CompetitionManager::RestoreBackUps() {
    const engine::Files::Together together;
    for (DataManager::SaveFile file : DataManager::AllSaveFiles) DataManager::Required().RestoreBackUp(file);
}

// --- the footballer's records

void CompetitionManager::UpdatePlayerStats(const CompeticionBase& competicion, const EquipoBase& equipo,
                                           const PlayedMatch& match) {
    DataManager& data = DataManager::Required();
    Statistics& career = competicion.IsCompeticionSelecciones() ? data.NationCareerStats() : data.ClubCareerStats();
    for (Statistics* statistics :
         {&data.CurrentSeasonStats(), &career, &data.TeamStats(m_temporadaActual->AñoActual(), equipo.Nombre())})
        statistics->UpdateStatistics(match);
    data.SavePlayerCareerStats();
    ProfileDataUpdater::Required().UpdateData();
}

void CompetitionManager::AddCompetitionHistory(const CompetitionHistory& history) {
    DataManager& data = DataManager::Required();
    data.SeasonsHistory()[m_temporadaActual->AñoActual()].push_back(history);
    data.SaveSeasonHistoryJson();
    if (history.CompetitionWon) RewardsMNG::OweCompetitionBox();
    ProfileDataUpdater::Required().UpdateCups();
}

void CompetitionManager::AddPlayerAward(PlayerAward award) {
    DataManager& data = DataManager::Required();
    std::vector<PlayerAward>& awards = data.PlayerAwards()[m_temporadaActual->AñoActual()];
    AddOnce(awards, award);
    OnPlayerAwardWonCallback();
    data.SavePlayerAwards();
}

// --- questions

Liga* CompetitionManager::GetFirstDivision() const {
    return m_temporadaActual ? m_temporadaActual->GetFirstDivision() : nullptr;
}

bool CompetitionManager::IsFirstDivision(int competicionID) const {
    const Liga* first = GetFirstDivision();
    return first && first->ID() == competicionID;
}

int CompetitionManager::GetDivisionCount(int nacionID) const {
    int divisions = 1;
    if (m_temporadaActual)
        for (const auto& [id, competicion] : m_temporadaActual->CompeticionesTemporada())
            if (const auto* liga = dynamic_cast<const Liga*>(competicion.get()); liga && liga->NacionID() == nacionID)
                divisions = std::max(divisions, liga->Division());
    return divisions;
}

template <typename Value>
static int OfPlayer(Value value) {
    const PlayerMNG* player = PlayerMNG::Instance();
    return player ? (player->*value)() : 0;
}
int CompetitionManager::GetPlayerCoins() const { return OfPlayer(&PlayerMNG::Coins); }
int CompetitionManager::GetPlayerGems() const { return OfPlayer(&PlayerMNG::Gems); }
int CompetitionManager::GetPlayerExperience() const { return OfPlayer(&PlayerMNG::Experience); }
int CompetitionManager::GetPlayerEnergyPieces() const { return OfPlayer(&PlayerMNG::EnergyPieces); }

}  // namespace kickvane
