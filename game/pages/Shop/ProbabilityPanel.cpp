#include "game/pages/Shop/ProbabilityPanel.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Rewards/WeightedCrateRewardPicker.h"
#include "game/pages/Shop/ShopCrateConfigurer.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Parts/GiftLook.h"
#include "game/widgets/Parts/UIGlobalMask.h"

namespace kickvane {

ENGINE_COMPONENT(ProbabilityPanel);

using engine::Button;
using engine::Label;

ProbabilityPanelArgs* ProbabilityPanelArgs::Create(Crate::Type type) {
    auto* args = Services::Reference->Acquire<ProbabilityPanelArgs>();
    args->CrateType = type;
    return args;
}

void ProbabilityPanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    Find<Button>("Card/Button_Close")->Tapped.Add(this, &ProbabilityPanel::Close);
    Find<Button>("Card/Button_PageDown")->Tapped.Add(this, &ProbabilityPanel::PageDown);
    Find<Button>("Card/Button_PageUp")->Tapped.Add(this, &ProbabilityPanel::PageUp);
}

void ProbabilityPanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    UIGlobalMask::OpenMask();
    m_currentPage = 0;
    Crate::Type type = Crate::Type::BIG;
    if (auto* own = dynamic_cast<ProbabilityPanelArgs*>(args)) {
        type = own->CrateType;
        own->Release();
    }
    ApplyCrateType(type);
}

void ProbabilityPanel::OnClose(bool fromStack, IPanelArgs* args) {
    UIGlobalMask::CloseMask();
    UIPanelEntity::OnClose(fromStack, args);
}

void ProbabilityPanel::ApplyCrateType(Crate::Type type) {
    Find<Label>("Card/Ribbon/Label_Title")->SetText(ShopCrateConfigurer::NameOf(type));
    m_chances = WeightedCrateRewardPicker::ChancesOf(type);
    ChangePage(m_currentPage);
}

int ProbabilityPanel::PageCount() const {
    const int rows = Child("Card/Rows")->ChildCount();
    return std::max(1, (static_cast<int>(m_chances.size()) + rows - 1) / rows);
}

void ProbabilityPanel::ChangePage(int next) {
    m_currentPage = std::clamp(next, 0, PageCount() - 1);
    const auto rows = Child("Card/Rows")->Children();
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const std::size_t place = static_cast<std::size_t>(m_currentPage) * rows.size() + i;
        rows[i]->SetActive(place < m_chances.size());
        if (place >= m_chances.size()) continue;
        const auto& [item, chance] = m_chances[place];
        const GiftLook look = GiftLook::Of(Crate::GiftOf(item));
        rows[i]->Find<engine::Sprite>("Item")->SetSprite(look.sprite);
        rows[i]->Find<Label>("Label_Item")->SetText(look.name);
        rows[i]->Find<Label>("Label_Chance")->SetText(engine::LocalizedPercent(engine::format("{:.1f}", chance * 100)));
    }
    Find<Button>("Card/Button_PageUp")->SetInteractive(m_currentPage > 0);
    Find<Button>("Card/Button_PageDown")->SetInteractive(m_currentPage < PageCount() - 1);
    ShowPoints();
}

void ProbabilityPanel::ShowPoints() const {
    const auto points = Child("Card/Points")->Children();
    for (int i = 0; i < static_cast<int>(points.size()); ++i) {
        engine::SceneObject& point = *points[static_cast<std::size_t>(i)];
        point.SetActive(i < PageCount());
        point.SetLocalPosition({(static_cast<float>(i) - static_cast<float>(PageCount() - 1) / 2) * 48, 0, 0});
        point.Child("Active")->SetActive(i == m_currentPage);
    }
}

}  // namespace kickvane
