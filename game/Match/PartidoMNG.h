#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// The match that is played.
class PartidoMNG : public engine::Component, public engine::Single<PartidoMNG> {
public:
    engine::Event<> OnInitMatchCallback, OnMatchEndCallback, OnMiniGameEndCallback;
    int iMatchMinute = 0;

    // Effects of the tactic that BoostersMNG holds as the last one used.
    engine::Task<> IncreaseStats() { co_return; }
    engine::Task<> SolidDefense() { co_return; }
    engine::Task<> InsertPlay() { co_return; }
    void DisableBoosterDragged() {}
};

}  // namespace kickvane
