#pragma once

#include <array>

#include "engine/ui/DragItem.h"
#include "game/Shop/Boosters.h"

namespace kickvane {

class TacticSlotConfigurer;

// Lets a tactic be dragged: before a match into a slot, in a match onto the pitch, where it is played. The match's
// clock stands still while it is held.
class BoosterCustomDrag : public engine::DragItem {
public:
    // Where the card lies: some tactics serve the match, others a play.
    enum class Use { Menu, InGame, Comments };
    friend constexpr auto FieldNames(Use) { return std::array{"Menu", "InGame", "Comments"}; }

    void DescribeFields(engine::FieldList& fields) override;

protected:
    bool OnDragBegins() override;
    void OnCopied(DragItem& source) override;
    void OnReleased(engine::SceneObject* surface) override;

private:
    static void AllowShots(bool allowed);
    static void Equip(Boosters::Type tactic, const engine::SceneObject* surface);
    void Play(const engine::SceneObject* surface);

    Use m_use = Use::Comments;
};

}  // namespace kickvane
