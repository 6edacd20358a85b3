#pragma once

#include "game/system/Services/Reference.h"
#include "game/system/Services/Services.h"

namespace kickvane {

// A plain value as a pooled reference.
template <typename T>
class ReferenceValue : public IReference {
public:
    T Value{};
    void Clear() override { Value = T{}; }

    static ReferenceValue* Create(T value) {
        ReferenceValue* made = Services::Reference->Acquire<ReferenceValue>();
        made->Value = std::move(value);
        return made;
    }
    void Release() { Services::Reference->Release(this); }
};

}  // namespace kickvane
