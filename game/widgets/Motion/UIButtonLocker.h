#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// On a button: after a tap it takes no other for a while. A switch needs less, just so that a double tap doesn't undo
// it.
class UIButtonLocker : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void LockButton();

    float m_seconds = 1.5F;
};

}  // namespace kickvane
