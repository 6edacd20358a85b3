#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "game/Framework/ClubOffers.h"

namespace kickvane {

class NationPicker;

// The screen on which a new player says who he is: first his country, whose kit the footballer puts on, then the name
// and number on its back.
class NewProfileGUI : public engine::Component {
public:
    static constexpr int DefaultNationId = ClubOffers::DefaultNationId;
    static constexpr int LastNumber = 11;
    int TShirtNumber = 1;

    void BtNationAccept();
    void ButtonNextTShirt() { TurnNumber(1); }
    void ButtonPrevTShirt() { TurnNumber(-1); }
    void ButtonAcceptClick();
    void ButtonCancelClick();

    void OnStart() override;

private:
    void BindButtons();
    void ShowNations();
    void FollowFeedLaunch();
    void DressPlayer();
    void ShowPlayer(engine::Vector3 cameraPlace, float turn);
    void OnNameChanged();
    void TurnNumber(int step);
    void ShowNumber();
    engine::Task<> WalkOut();

    engine::Ref<NationPicker> m_nations;
    engine::Ref<engine::SceneObject> m_shirtStep, m_stage, m_player;
    engine::Ref<engine::TextInput> m_name;
    engine::Ref<engine::Button> m_accept;
};

}  // namespace kickvane
