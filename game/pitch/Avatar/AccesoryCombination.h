#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// Marks a hat that is two accessories worn together:
// <AccesoryCombination Accesory1="Cascos" Accesory2="Gorra02"/>
class AccesoryCombination : public engine::Component {
public:
    std::string Accesory1, Accesory2;

    void DescribeFields(engine::FieldList& fields) override {
        fields("Accesory1", Accesory1);
        fields("Accesory2", Accesory2);
    }
};

}  // namespace kickvane
