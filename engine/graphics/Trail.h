#pragma once

#include <vector>

#include "engine/graphics/QuadRenderer.h"

namespace engine {

// A band that its object leaves behind.  <Trail seconds="0.4" width="0.9 0" color="#FFFFFFB0" endColor="#FFFFFF00"/>
// Width: at the object and at the end.
class Trail : public QuadRenderer {
public:
    void SetSeconds(float seconds) { m_seconds = seconds; }  // 0: none

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

protected:
    void Prepare(const Camera& camera) override;

private:
    struct Mark {
        Vector3 position;
        double time;
    };
    float m_seconds = 0.5F;
    Vector2 m_width{1, 0};
    Color m_color, m_endColor{1, 1, 1, 0};
    std::vector<Mark> m_marks;  // the oldest first
    std::vector<BandPoint> m_points;
};

// A band through given points, such as an aim line.  <Line width="0.3" color="#FFFFFF80" points="0 0 0; 0 0 10"/>
class Line : public QuadRenderer {
public:
    // In the object's own space.
    std::vector<Vector3>& Points() { return m_points; }
    void SetWidth(float width) { m_width = width; }
    void SetColor(const Color& color) { m_color = color; }

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

protected:
    void Prepare(const Camera& camera) override;

private:
    std::vector<Vector3> m_points;
    std::vector<BandPoint> m_band;
    float m_width = 1;
    Color m_color;
};

}  // namespace engine
