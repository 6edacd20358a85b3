#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Theme.h"

namespace kickvane {

class Logic;

// A card of the pair game.
class MemoryCard : public engine::Component {
public:
    int cardnumber = 0;     // of its picture
    bool selected = false;  // face up

    void SetMemorycard(const std::string& picture, const engine::Paint& back, int number);
    void SetLogic(Logic& logic) { m_logic = &logic; }
    // The player picks it.
    void Show();
    void ShowFirst();  // to be remembered
    void Hide();
    void Cheer();  // one of the pair that won
    const std::string& Picture() const { return m_picture; }

private:
    void Flip(bool up, bool sounds);
    engine::Task<> Turn();
    std::string m_picture;
    Logic* m_logic = nullptr;
};

}  // namespace kickvane
