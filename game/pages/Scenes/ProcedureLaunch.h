#pragma once

#include "game/pages/Scenes/ProcedureComponent.h"

namespace kickvane {

// Builds the objects that stay for the whole run and hands over to the scene director.
class ProcedureLaunch : public ProcedureBase {
public:
    void OnEnter(Machine& fsm) override;

private:
    static engine::Task<> Launch();
};

}  // namespace kickvane
