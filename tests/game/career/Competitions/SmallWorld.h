#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Nacion.h"

// What decides the matches that he doesn't play.
struct Results {
    Results() {
        engine::Content::MountFolder("content");
        engine::InstantiateLasting(kickvane::DifficultyMNG::Template);
    }
    ~Results() {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }
};

// A world of one nation (1) on continent 6 whose clubs have the ids 101, 102 ... and the given strengths.
class SmallWorld {
public:
    explicit SmallWorld(const std::vector<int>& strengths) {
        auto& teams = *world.SharedEquipos();
        teams[1] = std::make_shared<kickvane::Nacion>(kickvane::EquipoData{.id = 1, .tla = "HOME"}, "", 6, "");
        for (int id = 101; int strength : strengths) {
            ids.push_back(id);
            teams[id] = std::make_shared<kickvane::Equipo>(kickvane::EquipoData{.id = id,
                                                                                .nombre = "Club " + std::to_string(id),
                                                                                .tla = "C" + std::to_string(id),
                                                                                .fuerza = strength},
                                                           1);
            ++id;
        }
        world.SetCareer(&career);
    }

    Results results;
    std::vector<int> ids;
    kickvane::SeasonCareer career;
    kickvane::FootballWorld world;
};

inline kickvane::WorldTables ShippedTables() {
    return kickvane::WorldTables::FromFolder("content/Assets/ArtRes/GameRes/data/world");
}
