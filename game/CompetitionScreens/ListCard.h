#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// The card "Base" behind the list "ScrollView" of a stage. It ends below the last row, and the cup at stake takes what
// is left of the room. Where the card keeps to the top of a tall window, the room grows downwards.
class ListCard : public engine::Component {
public:
    // Where the rows may lie: centre and size.
    void SetRoom(const engine::Vector4& room);
    // No cup is shown for an empty name.
    void SetContent(float height, const std::string& cup);

    void OnFrame() override;

private:
    float Spare() const;
    void Fit();

    engine::Vector4 m_room{0, -66, 1008, 1316};
    float m_content = 0, m_spare = 0;
    std::string m_cup;
};

}  // namespace kickvane
