#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/FieldList.h"

namespace kickvane {

class NPCBaseController;

enum class NpcTeam { Atacante, Defensor, PlayerPrincipal };

struct NPCInfo {
    std::string name;
    NpcTeam team = NpcTeam::Atacante;
    int aggro = 5;   // eagerness for the ball
    int number = 0;  // on the shirt; given at registration
    void DescribeFields(engine::FieldList& fields) {
        fields("team", team);
        fields("aggro", aggro);
    }
};

// How the one who goes for the ball sees it.
enum class BallType {
    None,
    Raso,      // loose, on the ground
    Normal,    // in reach when he gets there
    Alta,      // too high for the feet
    Disputada  // too far away to meet
};

struct BallInfo {
    BallType type = BallType::None;
    engine::Ref<NPCBaseController> owner;  // who was chosen last to go for the ball
    float ownerDistance = 0;
};

struct TeamInfo {
    NpcTeam type;
    BallInfo ball;
    std::vector<engine::Ref<NPCBaseController>> allNpcs, npcPassive;
};

}  // namespace kickvane
