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
#include "game/career/Player/GuideProgress.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/Liga.h"
#include "game/system/Basics/Director.h"
#include "tools/career/QuickMatch.h"

// A career's rules alone: no window, no sound, no screen is linked. Buys boots and plays a season in them.
using namespace kickvane;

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
    engine::Random::Seed(7);
    engine::SceneObject::Make("Director")->Add<Director>();
    engine::SceneObject::Make("GuideProgress")->Add<GuideProgress>();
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
    const Temporada& season = *CurrentSeason();
    int played = 0, missed = 0, goals = 0;
    while (!season.TemporadaJugadorFinalizada() && played + missed < 100) {
        player.AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
        if (QuickMatch::Play()) {
            ++played;
            goals += match.getPlayerGoles();
            QuickMatch::Leave();
        } else {
            ++missed;
            match.StartMatchNoConvocated();
            CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
        }
        PendingRewardsMNG::Required().PayRest();
    }
    CompetitionManager::Required().SaveDataDirect();
    const Liga* league = season.LigaDe(club.ID());
    std::cout << club.Nombre() << ": " << played << " matches played and " << missed << " missed, " << goals
              << " goals, place " << (league ? league->PosicionDe(club.ID()) : 0) << ", level " << player.Level()
              << ", boots " << boots << (hasBought ? " bought" : " not bought") << ", coins " << player.Coins() << "\n";
    engine::Runtime::Reset();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
