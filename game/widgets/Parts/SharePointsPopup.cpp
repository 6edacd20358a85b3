#include "game/widgets/Parts/SharePointsPopup.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ProgressBar.h"

namespace kickvane {

using engine::Button;

void SharePointsPopup::OnStart() {
    const std::vector<Row> rows = Rows();
    for (std::size_t i = 0; i < rows.size(); ++i)
        Object().Descendant(rows[i].container)->Find<Button>("Button_Add")->Tapped.Add(this, [this, i] {
            OnAddClicked(i);
        });
    auto& next = Object().Descendant("Button_Continue")->Require<Button>();
    next.Tapped.Add(this, &SharePointsPopup::OnContinueClicked);
    next.SetInteractive(false);
    Refresh();
}

void SharePointsPopup::Refresh() {
    const std::vector<Row> rows = Rows();
    for (const Row& row : rows) {
        const engine::SceneObject& container = *Object().Descendant(row.container);
        container.Find<Button>("Button_Add")->SetInteractive(m_points > 0 && !row.isFull);
        container.Find<engine::ProgressBar>("Progress_Bar")->SetValue(static_cast<float>(row.percent) / 100);
        container.Find<engine::Label>("Progress_Bar/Label_Num")->SetText(engine::LocalizedPercent(row.percent));
    }
    Object().Descendant("Points")->Find<engine::Label>("Label_Num")->SetNumber(m_points);
    if (m_points < 1 || std::ranges::all_of(rows, &Row::isFull))
        Object().Descendant("Button_Continue")->Require<Button>().SetInteractive(true);
}

void SharePointsPopup::OnAddClicked(std::size_t row) {
    if (m_points < 1) return;
    const engine::Files::Together together;
    Rows()[row].raise();
    OnPointsLeft(--m_points);
    Refresh();
}

void SharePointsPopup::OnContinueClicked() {
    OnPointsLeft(0);
    Object().Destroy();
    OnSocialPopupFinishedCallback();
}

}  // namespace kickvane
