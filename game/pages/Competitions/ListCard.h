#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// The card "Base" behind the list "ScrollView" of a stage. It ends below the last row, a line "Note" may follow, and
// the cup at stake takes what is left of the room. The card keeps to the top of a tall window, and the room grows
// downwards.
class ListCard : public engine::Component {
public:
    // Where the rows may lie: centre and size.
    void SetRoom(const engine::Vector4& room);
    void SetContent(float height, const std::string& cup);
    // Its one row holds the cup itself, and takes all the room.
    void SetFinal(engine::SceneObject& row);

    void OnFrame() override;

private:
    void Fit();
    void GrowFinal(float room);

    engine::Vector4 m_room{0, -66, 1008, 1316};
    float m_content = 0, m_spare = 0, m_grown = 0;
    std::string m_cup;
    engine::Ref<engine::SceneObject> m_final;
};

}  // namespace kickvane
