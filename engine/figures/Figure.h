#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// <Figure model="Assets/…/match_footballer"/>: makes this object the top node of a skinned model: its bones, sockets
// and meshes become children with the names that they have there. Meshes below another mesh are its simpler versions.
// materials="PlayerEquipacion=Assets/…/away; Botas=Assets/…/red" gives single meshes another material than the model's.
class Figure : public Component {
public:
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_model;
    std::vector<std::string> m_materials;
};

// <Socket on="Copas"/>: puts its object on the bone or marked place of that name, of the figure that it lies under. It
// keeps its own local place there.
class Socket : public Component {
public:
    void DescribeFields(FieldList& fields) override { fields("on", m_on); }
    void OnCreated() override;

private:
    std::string m_on;
};

}  // namespace engine
