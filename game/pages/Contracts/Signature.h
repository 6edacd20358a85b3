#pragma once

#include "engine/core/Curve.h"
#include "engine/ui/Widget.h"

namespace kickvane {

// A name written by hand: tall and low letters leave their mark, no letter is readable. Every name has its own.
// <Signature/> below a widget's place; a child "Pen" follows the ink.
class Signature : public engine::Widget {
public:
    void SetName(std::string_view name);
    void Write(float seconds);  // from the first stroke to the last
    void Clear();
    bool IsWriting() const { return m_speed > 0; }

    void Draw(engine::Brush& brush) override;
    void OnFrame() override;

private:
    void ShowPen();
    engine::BezierPath m_line;
    float m_written = 0, m_speed = 0;  // of the line
};

}  // namespace kickvane
