#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/career/Rewards/Crate.h"
#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

class ProbabilityPanelArgs : public IPanelArgs {
public:
    Crate::Type CrateType = Crate::Type::BIG;
    static ProbabilityPanelArgs* Create(Crate::Type type);
    void Clear() override { CrateType = Crate::Type::BIG; }
};

// How likely each gift of a crate is, page by page.
class ProbabilityPanel : public UIPanelEntity {
public:
    void ApplyCrateType(Crate::Type type);
    void PageDown() { ChangePage(m_currentPage + 1); }
    void PageUp() { ChangePage(m_currentPage - 1); }

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;

private:
    int PageCount() const;
    void ChangePage(int next);
    void ShowPoints() const;

    std::vector<std::pair<std::string, double>> m_chances;
    int m_currentPage = 0;
};

}  // namespace kickvane
