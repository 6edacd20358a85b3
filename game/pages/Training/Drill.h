#pragma once

#include "engine/scene/Scenes.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

// A drill in the training scene: three tries, then the result popup.
class Drill : public engine::Component, public engine::Single<Drill> {
public:
    int IntentosEntrenamiento = 0;  // tries left, each worth a star; none unless a drill runs

    engine::Task<> LanzarMiniJuegoLevel(MiniGameType kind, int level);
    void OnResult(int event);
    void FinishTraining();
    static void OnAcceptFinishTraining();

    // Another three tries for a video.
    void RewardedVideoButtonClick();
    void VideoReplayTraining();
    bool PlayingMiniJuego() const { return IntentosEntrenamiento > 0; }
    MiniGameType GetTrainingGameType() const { return m_kind; }  // of the one that runs, or else of the last one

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
    engine::Task<> BuildPlay() const;
    engine::Task<> Replay();
    static engine::Task<> LeaveWhenSeen();
    engine::Task<> RetryEntrenamientos();
    engine::Task<> OpenPitch(MiniGameType kind);
    engine::Task<> ShowIntro(MiniGameType kind);

    MiniGameType m_kind = MiniGameType::standby;
    int m_level = 1;
};

}  // namespace kickvane
