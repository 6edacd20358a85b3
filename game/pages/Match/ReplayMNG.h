#pragma once

#include <array>

#include "engine/scene/Scenes.h"

namespace kickvane {

// Lets the user try a failed play again, for gems that get more with every try, or once for a video.
class ReplayMNG : public engine::Component, public engine::Single<ReplayMNG> {
public:
    float MaxReplayTime = 2;  // seconds to decide
    int iReplayCost = 0;      // gems, of the open offer
    bool bVideoReplayAvailable = true;
    bool bVideoReplayLoading = false;
    int iContadorReplays = 0;  // of this play, without videos
    int iRetryReplay = 1;      // also with videos
    bool ReplayPanelOn = false;

    void ShowReplay();
    void ResetReplay();
    int CosteReplays();
    void ReplayJugada(bool forVideo);

    void DescribeFields(engine::FieldList& fields) override;
};

}  // namespace kickvane
