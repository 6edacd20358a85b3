#include <iostream>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/Equipo.h"
#include "game/system/Basics/Director.h"
#include "tools/career/QuickMatch.h"

// A career's rules alone: no window, no sound, no screen is linked. Buys boots, and plays some seasons.
using namespace kickvane;

constexpr int Seasons = 3;

// The first club that isn't strong.
static const Equipo& SmallClub() {
    for (const auto& [id, team] : DataManager::Required().Equipos())
        if (!team->IsNation() && team->Fuerza() < 40) return dynamic_cast<const Equipo&>(*team);
    throw std::runtime_error("there is no small club");
}

static void BeginCareer(const Equipo& club) {
    ProfileManager::Required().DeleteProfileFromDictionary(0);  // of the last run
    ProfileManager::Required().BeginCareer("Alone", club.NacionID(), club.ID(), 10);
    GuideProgress::Required().FinishTutorial();
    for (int frame = 0; frame < 5; ++frame) engine::Runtime::Step(1.0 / 60);
}

int main(int count, char** arguments) try {
    const std::string home = count > 1 ? arguments[1] : ".";
    engine::SetLogEcho(false);
    engine::Files::SetDataFolder(count > 2 ? arguments[2] : "/tmp/alone");
    engine::Content::MountFolder(home + "/build/content");
    engine::Content::MountFolder(home + "/content");
    engine::Clock::SetNow(engine::DateTime::Of(2026, 3, 2, 12));
    engine::Random::Seed(count > 3 ? static_cast<unsigned>(std::stoi(arguments[3])) : 7);
    engine::SceneObject::Make("Director")->Add<Director>();
    engine::SceneObject::Make("GuideProgress")->Add<GuideProgress>();
    engine::SceneObject::Make("Newspaper")->Add<Messages_Newspaper>();
    engine::InstantiateLasting("Assets/ArtRes/Prefabs/Launch/Career");
    for (int frame = 0; frame < 100 && !ShopMNG::Required().ProductsLoaded(); ++frame) engine::Runtime::Step(0);
    const Equipo& club = SmallClub();
    BeginCareer(club);

    PlayerMNG& player = PlayerMNG::Required();
    player.AddCoins(100'000);
    const std::string boots = ShopMNG::Required().GetItems().begin()->first;
    const bool hasBought = ItemsMNG::Required().ComprarItems(boots);

    // Dice take his plays.
    PartidoMNG& match = PartidoMNG::Required();
    match.OnMiniGameStartCallback.Add([&match] {
        match.After(1, [&match] {
            match.TakeResult(engine::Random::Int(0, 3) ? ResultTypes::Fuera : ResultTypes::Gol);
            match.FinishPlay();
        });
    });
    // What becomes of him between matches, too, needs no page that tells him.
    const PatrocinadoresMNG& sponsors = PatrocinadoresMNG::Required();
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    skills.IncrementAll();  // and he never trains again
    int played = 0, missed = 0, goals = 0, benched = 0, won = 0, lost = 0, rusted = 0;
    for (const Temporada& season = *CurrentSeason(); season.AñoActual() <= Seasons;) {
        if (season.TemporadaJugadorFinalizada()) CompetitionManager::Required().StartNextSeason();
        player.AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
        const int sponsorsBefore = sponsors.getTotalDesbloqueados();
        const float skillsBefore = skills.GetSkillsWithoutItems();
        if (QuickMatch::Play()) {
            ++played;
            goals += match.getPlayerGoles();
            QuickMatch::Leave();
        } else {
            ++missed;
            match.StartMatchNoConvocated();
            CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
        }
        PendingRewardsMNG::Required().CloseMatch();
        won += sponsors.getTotalDesbloqueados() > sponsorsBefore;
        lost += sponsors.getTotalDesbloqueados() < sponsorsBefore;
        benched += player.GetForzarSustituto();
        rusted += skills.GetSkillsWithoutItems() < skillsBefore;
    }
    CompetitionManager::Required().SaveDataDirect();
    std::cout << club.Nombre() << ": " << played << " matches played and " << missed << " missed, " << goals
              << " goals, level " << player.Level() << ", boots " << boots << (hasBought ? " bought" : " not bought")
              << ", coins " << player.Coins() << ", " << won << " sponsors won and " << lost << " lost, skills rusted "
              << rusted << " times, sent to the bench " << benched << " times\n";
    if (won == 0 || rusted == 0 || benched == 0) throw std::runtime_error("his matches have no consequences");
    engine::Runtime::Reset();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
