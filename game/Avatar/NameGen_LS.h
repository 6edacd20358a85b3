#pragma once

#include <string>

#include "game/Framework/LevelScript.h"

namespace kickvane {

// Of the scene that draws names onto shirts.
class NameGen_LS : public LevelScript, public engine::Single<NameGen_LS> {
public:
    void SetPlayerName(const std::string& name) { m_playerName = name; }
    void RenderPlayerName() {}
    void OnLoad() override { IsLoaded = true; }

private:
    std::string m_playerName;
};

}  // namespace kickvane
