#pragma once

#include "engine/scene/Scenes.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

// A drill in the training scene: three tries, then the result popup. EntrenamientoMNG keeps what it brought.
class Drill : public engine::Component, public engine::Single<Drill> {
public:
    MiniGameType videoReplayMiniJuego = MiniGameType::standby;  // the one that ended last
    int IntentosEntrenamiento = 3;                              // tries left

    engine::Task<> LanzarMiniJuegoLevel(MiniGameType kind, int level);
    void OnResult(int event);
    void FinishTraining();
    static void OnAcceptFinishTraining();

    // Another three tries for a video.
    void RewardedVideoButtonClick();
    void VideoReplayTraining();
    static bool PlayingMiniJuego();
    MiniGameType GetTrainingGameType() const;

    // For a training scene to bind; ours has TrainingAttempsGUI and the result popup's own button instead.
    static bool IsStarted();
    static bool IsFinished();
    int currentRetry = 1;
    void ResetSpriteIntentos() const;
    void OnPopUpRewardedRepeatButton();

private:
    void SubscribeEvents();
    void UnsubcribeEvents();
    static void RemoveMiniJuego();
    static engine::Task<> BuildPlay();
    engine::Task<> Replay();
    static engine::Task<> LeaveWhenSeen();
    engine::Task<> RetryEntrenamientos();
    engine::Task<> OpenPitch(MiniGameType kind);
    engine::Task<> ShowIntro(MiniGameType kind);
};

}  // namespace kickvane
