#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The match where it is seen and heard: the plays that PartidoMNG orders run on the pitch, the arbiter's word on each
// goes back to it, and the scene is left after the last one. The match knows nothing of its pitch.
class MatchOnPitch : public engine::Component, public engine::Single<MatchOnPitch> {
public:
    static bool IsStarted();  // there is a pitch to play on
    static bool IsFinished();
    void SubscribeEvents();
    void UnsubcribeEvents();
    void ReplayPlay();  // the same play again

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void BeginPlay();
    engine::Task<> CallPlayer();
    engine::Task<> BuildPlay(bool replay);
    void OnResult(int event);
    void BallIsIn();
    static void ClearPitch();
    engine::Task<> FlowOnMatchEnd();
    engine::Task<> WinCelebration();

    engine::TemplateName m_podium;
    int m_playNumber = 0;
};

}  // namespace kickvane
