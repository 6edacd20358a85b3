#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace kickvane {

// Stands in for a rewarded video on the desktop: a few seconds that can be waited for, or cancelled.
class VideoDialog : public engine::Component {
public:
    using Answer = std::function<void(bool watched)>;
    // Over everything else, in the place of one that still runs.
    static void Show(Answer answer);

    void OnCreated() override;
    void OnFrame() override;

private:
    void End(bool watched);

    Answer m_answer;
    double m_startSeconds = 0;
};

}  // namespace kickvane
