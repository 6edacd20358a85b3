#pragma once

#include <gtest/gtest.h>

#include "game/career/Competitions/CurrentSeason.h"
#include "tests/game/career/Saving/StoredNames.h"
#include "tests/support/TestFolder.h"
#include "tools/career/CareerGame.h"
#include "tools/career/QuickMatch.h"

// A career of its own for each test, at a club of strength 45, at noon.
class CareerTest : public testing::Test {
protected:
    CareerTest() { Start(); }
    ~CareerTest() override {
        m_game.reset();
        if (m_isPlayed) StoredNames::Note(m_folder.Path());
    }

    void Start(int club = 0) {
        m_game.reset();
        m_game = std::make_unique<CareerGame>(".", 1);
        m_game->NewCareer("Alex", club ? club : ClubOfStrength(45));
    }
    // The game is closed and started again.
    void Restart() {
        m_game.reset();
        m_folder.Enter();
        m_game = std::make_unique<CareerGame>(".", 1);
        m_game->LoadCareer();
    }
    // The weakest club that is at least so strong.
    static int ClubOfStrength(int strength) {
        const kickvane::EquipoBase* found = nullptr;
        for (const auto& [id, team] : kickvane::DataManager::Required().Equipos())
            if (!team->IsNation() && team->GetLeague() && team->Fuerza() >= strength &&
                (!found || team->Fuerza() < found->Fuerza()))
                found = team.get();
        return found ? found->ID() : throw std::runtime_error("the world has no such club");
    }
    // The commentary of his next match may say what skills are good for.
    static void PlayUntilALesson() {
        for (; kickvane::CareerMatches() % 4 != 3; QuickMatch::Leave()) ASSERT_TRUE(QuickMatch::Play());
    }
    std::string PathOf(const std::string& record) const { return m_folder / ("0/" + record + ".txt"); }
    void Damage(const std::string& path) const { engine::Files::WriteAtomic(path, "no record at all"); }

    template <typename Manager>
    static Manager& The() {
        return Manager::Required();
    }
    static kickvane::PlayerMNG& Player() { return The<kickvane::PlayerMNG>(); }
    static kickvane::ShopMNG& Shop() { return The<kickvane::ShopMNG>(); }

    bool m_isPlayed = true;  // or the test writes files that no game would
    TestFolder m_folder;
    std::unique_ptr<CareerGame> m_game;
};
