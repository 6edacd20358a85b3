/*
 * Lets the player spend points on rows that a derived class supplies. Each tap takes one point,
 * calls the row's raise and redraws from freshly fetched rows, so bars and buttons follow the new
 * values. Continue destroys the popup and tells the listeners.
 */
#include "game/Shop/Screens/SharePointsPopup.h"

#include <algorithm>

#include "engine/core/Math.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace kickvane {

using engine::Button;

void SharePointsPopup::SetPoints(int points) {
    m_points = points;
    Refresh();
}

void SharePointsPopup::OnStart() {
    const std::vector<Row> rows = Rows();
    // The button remembers only its index, and the rows are fetched again at each tap, so Rows()
    // must keep the same order while the popup is open.
    for (std::size_t i = 0; i < rows.size(); ++i)
        Child(rows[i].container)->Find<Button>("Button_Add")->Tapped.Add(this, [this, i] { OnAddClicked(i); });
    Find<Button>("Container_Base/Button_Continue")->Tapped.Add(this, &SharePointsPopup::OnContinueClicked);
    Refresh();
}

void SharePointsPopup::Refresh() {
    const std::vector<Row> rows = Rows();
    for (const Row& row : rows) {
        const engine::SceneObject& container = *Child(row.container);
        container.Find<Button>("Button_Add")->SetInteractive(m_points > 0 && !row.isFull);
        container.Find<engine::ProgressBar>("Progress_Bar")->SetValue(row.share);
        // A share above 1 still reads 100%; 0.256 becomes 26%.
        const int percent = engine::RoundToEven(std::min(row.share, 1.0F) * 100);
        container.Find<engine::Label>("Progress_Bar/Label_Num")->SetText(std::to_string(percent) + "%");
    }
    Find<engine::Label>("Container_Base/Points/Label_Num")->SetNumber(m_points);
    // Opens also with points left over once every row is full, or the player would be stuck here.
    Find<Button>("Container_Base/Button_Continue")
        ->SetInteractive(m_points < 1 || std::ranges::all_of(rows, &Row::isFull));
}

void SharePointsPopup::OnAddClicked(std::size_t row) {
    if (m_points < 1) return;
    --m_points;
    Rows()[row].raise();
    Refresh();
}

void SharePointsPopup::OnContinueClicked() {
    Object().Destroy();
    OnFinished();
}

}  // namespace kickvane
