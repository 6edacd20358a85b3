#pragma once

#include <array>

#include "engine/ui/DragItem.h"
#include "game/Shop/Boosters.h"

namespace kickvane {

// A tactic in a match's slot. Dropped on the pitch, it is played. The clock stands still while it is held.
class BoosterCustomDrag : public engine::DragItem {
public:
    // Where the card lies: some tactics serve the match, others a play.
    enum class Use { Menu, InGame, Comments };
    friend constexpr auto FieldNames(Use) { return std::array{"Menu", "InGame", "Comments"}; }

    void DescribeFields(engine::FieldList& fields) override;
    void Show(Boosters::Type type, int amount, bool isUsed);
    Boosters::Type Type() const { return m_type; }

protected:
    bool OnDragBegins() override;
    void OnCopied(DragItem& source) override;
    void OnReleased(engine::SceneObject* surface) override;

private:
    static void AllowShots(bool allowed);

    Use m_use = Use::Comments;
    Boosters::Type m_type = Boosters::Type::Empty;
    bool m_isUsed = false;
};

}  // namespace kickvane
