#include "game/pages/MiniGames/CasinoHelper.h"

#include "engine/scene/Template.h"
#include "game/pages/MiniGames/CasinoGUI.h"

namespace kickvane {

ENGINE_COMPONENT(CasinoHelper);

void CasinoHelper::CreateCasino() {
    if (engine::SceneObject* casino = engine::Instantiate(m_casino, &Object()))
        casino->Require<CasinoGUI>().OnCasinoClick();
}

}  // namespace kickvane
