#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The hour of a match in the stadium that it lies on: sky, sun, and how bright stands and grass are.
class Daylight : public engine::Component {
public:
    enum class Hour { Afternoon, Sunset, Floodlit };
    // Each club has its kick-off time; finals are played under the lights.
    static Hour HourOf(int homeID, bool isFinal);
    void Show(Hour hour);

    // Grass and crowd are also those of the training ground and the newspaper.
    void OnDestroyed() override;
};

}  // namespace kickvane
