#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>

#include "engine/storage/Xml.h"

namespace engine {

inline pugi::xml_node Node(void* element) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(element)); }
inline void* Pointer(pugi::xml_node node) { return node.internal_object(); }

// What a template's file says. Elements are handed around as plain pointers, so that no other header needs the XML
// library.
struct TemplateDocument {
    pugi::xml_document xml;
    std::string text;
    std::shared_ptr<const std::string> file;
    mutable int faults = 0;

    bool Read(std::string from, std::string name) {
        text = std::move(from);
        file = std::make_shared<const std::string>(std::move(name));
        return ReadXml(xml, text, *file);
    }
    // An error line with the file and line of this element. Nobody reads more than some, and each takes a while.
    void Fault(void* element, const std::string& fault) const {
        if (++faults <= 100) LogXmlFault(*file, text, Node(element).offset_debug(), fault);
    }
};

}  // namespace engine
