#pragma once

#include <stdexcept>
#include <string>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/Equipo.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "tools/career/DicePlay.h"

// The game with all of its managers and popups, and without any screen. Time passes only as it is told to.
class CareerGame {
public:
    // Reads what the data folder holds, as a start of the game does.
    CareerGame(const std::string& home, unsigned seed, engine::DateTime now = engine::DateTime::Of(2026, 3, 2, 12)) {
        engine::Runtime::Reset();
        engine::Settings::Forget();
        engine::Content::UnmountAll();
        engine::Content::MountFolder(home + "/build/content");
        engine::Content::MountFolder(home + "/content");
        engine::Clock::SetNow(now);
        engine::Random::Seed(seed);
        // What else the start scene brings.
        engine::SceneObject::Make("SoundMNG")->Add<kickvane::SoundMNG>();
        engine::InstantiateLasting("Assets/ArtRes/Prefabs/PopUps/PopUps");
        engine::InstantiateLasting("Assets/ArtRes/Prefabs/Launch/Global_ROOT");
        engine::SceneObject::Make("Dice")->Add<DicePlay>();
        engine::Runtime::Step(0);
        for (int frame = 0; frame < 100 && !kickvane::ShopMNG::Required().ProductsLoaded(); ++frame)
            engine::Runtime::Step(0);
    }
    ~CareerGame() {
        engine::Settings::SaveChangesOfThisThread();  // as the frame does that runs
        engine::Runtime::Reset();
        engine::Settings::Forget();
        engine::Content::UnmountAll();
        engine::Clock::SetNow({});
    }
    CareerGame(const CareerGame&) = delete;
    CareerGame& operator=(const CareerGame&) = delete;

    void NewCareer(const std::string& name, int club) {
        using namespace kickvane;
        const int nation = dynamic_cast<const Equipo&>(DataManager::Required().GetEquipo(club)).NacionID();
        ProfileManager::Required().DeleteProfileFromDictionary(0);
        ProfileManager::Required().BeginCareer(name, nation, club, 10);
        TutorialManager::Required().SkipTutorial();
        Frames(5);
    }
    void LoadCareer() {
        kickvane::ProfileManager::Required().LoadCareer();
        Frames(5);
    }

    static void Frames(int count) {
        for (int frame = 0; frame < count; ++frame) engine::Runtime::Step(1.0 / 60);
    }
    // The player is away: the clock goes on, the game stands still until it is back.
    static void PassTime(engine::TimeSpan time) {
        const auto offset = engine::Clock::Now() - engine::Clock::UtcNow();
        engine::Clock::SetNow(engine::Clock::Now() + time, offset);
        engine::Runtime::Step(1.1);
        kickvane::EnergyOverTimeMNG::Required().CheckRecovery();  // as the menu does
    }
};
