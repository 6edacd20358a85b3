#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Over the menu after some drinks: the player shares out points among skills or relations, one tap each.
class SharePointsPopup : public engine::Component {
public:
    engine::Event<> OnSocialPopupFinishedCallback;  // all are given away, or there is nothing left to raise
    engine::Event<int> OnPointsLeft;                // stored together with what the last point raised

    void OnStart() override;

protected:
    struct Row {
        std::string container;
        int percent = 0;  // as the bar shows it
        bool isFull = false;
        std::function<void()> raise;
    };
    virtual std::vector<Row> Rows() const = 0;
    void Refresh();

    int m_points = 0;  // left to give

private:
    void OnAddClicked(std::size_t row);
    void OnContinueClicked();
};

}  // namespace kickvane
