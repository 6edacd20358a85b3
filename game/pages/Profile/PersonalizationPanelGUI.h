#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

class ComprableItemLuxury;
enum class LuxuryType;

class AppearancePageGUI;

// The panel over the shop's luxury tab, of two pages: his looks, and luxury goods with their categories, a grid, and a
// box that tells of the chosen one and sells it.
class PersonalizationPanelGUI : public CareerView {
public:
    engine::Event<> OnPageShown;
    bool ShowsOutfit() const;

    void InitOnLuxury();
    void ShowLuxury(const std::string& good);  // on its shelf
    void InitOnAppearance();
    void OnClickToggle();
    // Nothing turns the toggle off yet.
    void EnableToggle();
    void DisableToggle();
    // The footballer of the page that is shown, in his saved look.
    void ResetAvatar(bool soccer);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

protected:
    void Fill() override;

private:
    AppearancePageGUI& Outfit() const;
    void ShowPage(bool luxury);
    void SelectLuxuryCategorie(const engine::SceneObject& tab);
    void SpawnLuxuryItems(LuxuryType category);
    void AddLuxuryItem(const ComprableItemLuxury& good);
    static void ShowState(const engine::SceneObject& cell, const ComprableItemLuxury& good);
    void OnClickLuxuryItem(const std::string& name);
    void SetLuxuryInfo(const ComprableItemLuxury& good) const;
    void ShowBonuses(const ComprableItemLuxury& good) const;
    void ShowPurchase(const ComprableItemLuxury& good) const;

    engine::TemplateName m_itemPreview;
    std::string m_selected;
};

}  // namespace kickvane
