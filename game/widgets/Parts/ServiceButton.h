#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace kickvane {

class ComprableItem;
class ComprableItemWearable;

// A card of the home page for a thing that the player can have: trainer, agent or boots. Children, for "Trainer":
// "Label_Trainer"; "Container_On" with "Item_Trainer", "Calendar/Label" and the rest; "Container_Off".
class ServiceButton {
public:
    ServiceButton(engine::SceneObject* button, std::string kind) : m_button(button), m_kind(std::move(kind)) {}

    // What he has, or none.
    void ShowHelper(const ComprableItem* helper, int tier);
    void ShowBoots();
    // How rare the boots on a card are; false if that can't be told, and the card stays as it is.
    static bool ShowRarity(const engine::SceneObject& card, const ComprableItemWearable& boots);

    // "Sign me up!", at most once in its life.
    void ShowSignMeUp(bool isReady);  // he has matches left, and only waits to be chosen
    void HideSignMeUp();

private:
    void Show(const ComprableItem& item);
    void ShowNone(const std::string& key);
    void SetShown(const char* child, bool shown);
    engine::Ref<engine::SceneObject> m_button;
    std::string m_kind;
    bool m_shownSignMeUp = false;
};

}  // namespace kickvane
