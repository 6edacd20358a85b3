#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>

#include "engine/scene/Template.h"

namespace engine {

// What a template's file says. Elements are handed around as plain pointers, so that no other header needs the XML
// library.
struct Template::Document {
    pugi::xml_document xml;
    std::string text;
    std::shared_ptr<const std::string> file;
};

inline pugi::xml_node Node(void* element) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(element)); }
inline void* Pointer(pugi::xml_node node) { return node.internal_object(); }

}  // namespace engine
