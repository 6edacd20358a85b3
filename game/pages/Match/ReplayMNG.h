#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Lets the user try a failed play again, for gems that get more with every try, or once for a video.
class ReplayMNG : public engine::Component, public engine::Single<ReplayMNG> {
public:
    float MaxReplayTime = 2;  // seconds to decide
    bool bVideoReplayAvailable = true;
    int iContadorReplays = 0;  // of this play, without videos
    int iRetryReplay = 1;      // also with videos

    void ShowReplay();
    void ResetReplay();
    int CosteReplays() const;  // gems
    void ReplayJugada(bool forVideo);

    void DescribeFields(engine::FieldList& fields) override;
};

}  // namespace kickvane
