/*
 * Opens the casino and has bets of an earlier run given back, at the start and again whenever
 * profile data has loaded, since the note is matched against the player's coins.
 */
#include "game/MiniGames/Casino/CasinoHelper.h"

#include "engine/scene/Template.h"
#include "game/Career/PlayerMNG.h"
#include "game/MiniGames/Casino/CasinoGUI.h"
#include "game/MiniGames/Casino/OpenBet.h"

namespace kickvane {

ENGINE_COMPONENT(CasinoHelper);

void CasinoHelper::OnStart() {
    OpenBet::GiveBack();
    if (auto* player = PlayerMNG::Instance())
        player->OnUserProfileDataLoadedCallback.Add(this, [] { OpenBet::GiveBack(); });
}

void CasinoHelper::CreateCasino() {
    if (engine::SceneObject* casino = engine::Instantiate(m_casino, &Object()))
        casino->Get<CasinoGUI>()->OnCasinoClick();
}

}  // namespace kickvane
