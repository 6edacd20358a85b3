#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class CompeticionBase;

// What the user has done in a competition this season, over all of its stages.
class CompetitionStatisticsGUI : public engine::Component {
public:
    void FillStatistics(const CompeticionBase& competicion);
};

}  // namespace kickvane
