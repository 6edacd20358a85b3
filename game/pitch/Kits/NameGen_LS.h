#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Texture.h"
#include "game/system/Services/LevelScript.h"

namespace kickvane {

class Encuentro;
class NameRT_Generator;
class TShirtRT_Generator;

// Of the scene that draws names and shirts into textures. It stays loaded for the whole run.
// Nothing shows the intro's name and the home club's yet.
class NameGen_LS : public LevelScript, public engine::Single<NameGen_LS> {
public:
    void SetPlayerName(const std::string& name);
    // A moment later, so that several requests draw the last name.
    void RenderPlayerName();
    void RenderIntroPlayerName(const std::string& name);
    // The shirts of the next match and its home club's name.
    void OnMatchStart();

    NameRT_Generator& NameGen_Player() const { return *m_player; }
    // The shirt that a side wore in the last match; none for a team that didn't play in it.
    std::shared_ptr<engine::Texture> FindShirt(int teamID) const;

    void OnLoad() override { IsLoaded = true; }
    void OnCreated() override;
    void OnStart() override;

private:
    static std::shared_ptr<Encuentro> NextMatch();
    void OnProfileLoaded(int profile);
    void DrawPlayer();

    engine::Ref<NameRT_Generator> m_player, m_introPlayer, m_team;
    engine::Ref<TShirtRT_Generator> m_homeShirt, m_awayShirt;
    std::shared_ptr<Encuentro> m_encuentro;
};

}  // namespace kickvane
