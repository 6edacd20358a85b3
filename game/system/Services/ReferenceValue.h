#pragma once

#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Services/Reference.h"

namespace kickvane {

// A plain value as a pooled reference.
template <typename T>
class ReferenceValue : public IReference {
public:
    T Value{};
    void Clear() override { Value = T{}; }

    static ReferenceValue* Create(T value) {
        ReferenceValue* made = GameRoot::Reference->Acquire<ReferenceValue>();
        made->Value = std::move(value);
        return made;
    }
    void Release() { GameRoot::Reference->Release(this); }
};

}  // namespace kickvane
