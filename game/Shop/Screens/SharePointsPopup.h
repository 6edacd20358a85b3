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
    engine::Event<> OnFinished;  // all are given away, or there is nothing left to raise

    void SetPoints(int points);
    void OnStart() override;

protected:
    struct Row {
        std::string container;
        float share = 0;  // of the highest value, as the bar shows it
        bool isFull = false;
        std::function<void()> raise;
    };
    virtual std::vector<Row> Rows() const = 0;
    void Refresh();

private:
    void OnAddClicked(std::size_t row);
    void OnContinueClicked();
    int m_points = 0;
};

}  // namespace kickvane
