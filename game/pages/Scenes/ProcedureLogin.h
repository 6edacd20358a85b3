#pragma once

#include <memory>

#include "game/pages/Scenes/ProcedureComponent.h"

namespace kickvane {

class ILogin;

// Shows the login panel; once the player is in, fetches his cloud saves and goes on to the launch of the game.
class ProcedureLogin : public ProcedureBase {
public:
    ProcedureLogin();
    ~ProcedureLogin() override;

    // True when logged in. The game then starts behind the panel.
    engine::Task<bool> Login();

    void OnInit(Machine& fsm) override;
    void OnEnter(Machine& fsm) override;

    // The pull ends with the limit: nothing may be replaced that the game has read by then.
    static engine::Task<> SyncCloudOnLoginWithTimeoutAsync(double limitSeconds);

private:
    std::unique_ptr<ILogin> m_login;
    Machine* m_fsm = nullptr;
};

}  // namespace kickvane
