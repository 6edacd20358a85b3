#pragma once

#include <cmath>

#include "engine/core/Math.h"

namespace kickvane {

// From places on earth to pixels of the world map, which is a Mercator projection.
class CoordinatesToPixels {
public:
    // Edges in degrees, size in pixels.
    static void Setup(float westDegrees, float eastDegrees, float southDegrees, float northDegrees, float mapWidth,
                      float mapHeight) {
        west = westDegrees * DegreesToRadians;
        ymax = mercY(northDegrees * DegreesToRadians);
        xFactor = mapWidth / (eastDegrees * DegreesToRadians - west);
        yFactor = mapHeight / (ymax - mercY(southDegrees * DegreesToRadians));
    }
    // x grows to the east from the west edge, y to the south from the north edge.
    static engine::Vector2 MapProject(float latitude, float longitude) {
        return {(longitude * DegreesToRadians - west) * xFactor, (ymax - mercY(latitude * DegreesToRadians)) * yFactor};
    }

private:
    static constexpr float DegreesToRadians = 0.017453292F, QuarterPi = 0.7853982F;
    static float mercY(float latitude) { return std::log(std::tan(latitude / 2 + QuarterPi)); }
    inline static float west = 0, ymax = 0, xFactor = 0, yFactor = 0;
};

}  // namespace kickvane
