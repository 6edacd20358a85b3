#pragma once

#include "engine/ui/DragItem.h"
#include "game/Shop/Boosters.h"

namespace kickvane {

class TacticSlotConfigurer;

// Lets a tactic be dragged: before a match into a slot, in a match onto the pitch, where it is played. The match's
// clock stands still while it is held.
class BoosterCustomDrag : public engine::DragItem {
public:
    // Where the card lies: some tactics serve the match, others a play.
    enum class Type { Menu, InGame, Comments };

    Type DragType = Type::Comments;

    void DescribeFields(engine::FieldList& fields) override;

protected:
    bool OnDragBegins() override;
    void OnCopied(DragItem& source) override;
    void OnReleased(engine::SceneObject* surface) override;
    void OnDropped() override { Object().Destroy(m_lingers); }

private:
    static void AllowShots(bool allowed);
    static void Equip(Boosters::Type tactic, const engine::SceneObject* surface);
    void Play(const engine::SceneObject* surface);

    float m_lingers = 0;  // seconds; a card that was played is seen for a moment
};

}  // namespace kickvane
