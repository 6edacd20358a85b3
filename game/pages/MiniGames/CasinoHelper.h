#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Lies in the menu, ready to open the casino over it.
class CasinoHelper : public engine::Component {
public:
    void CreateCasino();

    void DescribeFields(engine::FieldList& fields) override { fields("casino", m_casino); }

private:
    engine::TemplateName m_casino;
};

}  // namespace kickvane
