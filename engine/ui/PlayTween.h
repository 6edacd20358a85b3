#pragma once

#include "engine/ui/Tween.h"

namespace engine {

// Plays all tweens of one group on an object, or also below it.
// <PlayTween group="2" withChildren="true"/>
class PlayTween : public Component {
public:
    // From the beginning. A hidden object is shown before. Nothing happens while the component is switched off.
    void Play(bool forward = true);
    void SetGroup(int group) { m_group = group; }

    void DescribeFields(FieldList& fields) override;

private:
    int m_group = 0;
    bool m_withChildren = false;
};

}  // namespace engine
