#include "engine/scene/Component.h"

namespace kickvane {

// A side that a template may note on a footballer. Nothing reads it: the plays go by NPCInfo.
class NPCType : public engine::Component {
public:
    enum class Side { Attacker, Defender };

    Side npcType = Side::Attacker;

    void DescribeFields(engine::FieldList& fields) override { fields("npcType", npcType); }
};
ENGINE_COMPONENT(NPCType);

}  // namespace kickvane
