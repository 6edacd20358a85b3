#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Celebrates a new level, and tells what can be bought from now on. A tap closes it.
class PostMatchLevelUpGUI : public engine::Component {
public:
    // Once, when the player closes it.
    engine::Event<> OnLevelUpPopupFinishedCallback;

    // After a drill, or a match whose pages he didn't see to their end.
    static void ShowInMenu();
    // The first level that he hasn't been told of.
    void SubirNivel(bool backToMenu, bool fromAchievements);
    void Salir() { m_panelNivel->SetActive(false); }

    void DescribeFields(engine::FieldList& fields) override;

private:
    void ShowWhatUnlocks(int level);
    engine::Task<> EnumSubirLevel(int level, bool backToMenu, bool fromAchievements);

    engine::Ref<engine::SceneObject> m_panelNivel, m_labelNivel, m_fxBlanco, m_fxParticulas, m_escudoAntiguo,
        m_escudoNuevo;
};

}  // namespace kickvane
