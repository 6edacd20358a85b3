/*
 * Turns XML text into templates and keeps those loaded from content in a cache by address. Load
 * resolves and reads a file, Make parses and checks it, and TemplateBuilder creates the objects
 * from the result. Callers share ownership, so a template they hold outlives its removal from the
 * cache.
 */
#include "engine/scene/Template.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/scene/TemplateDocument.h"
#include "engine/storage/Content.h"

namespace engine {
namespace {

// The transparent comparison lets find take a string_view without building a string.
std::map<std::string, std::shared_ptr<const Template>, std::less<>> g_loaded;

}  // namespace

Template::Template() : m_document(std::make_unique<TemplateDocument>()) {}
Template::~Template() = default;

std::shared_ptr<const Template> Template::FromText(std::string_view text, std::string name) {
    return Make(text, std::move(name));
}

// Returns a non-const template so that Load can still mark it as coming from a file; none when
// reading fails or the outermost element is of another kind.
std::shared_ptr<Template> Template::Make(std::string_view text, std::string name) {
    std::shared_ptr<Template> made(new Template);
    if (!made->m_document->Read(std::string(text), name)) return nullptr;
    const std::string_view kind = made->m_document->xml.document_element().name();
    if (kind != "template" && kind != "scene" && kind != "use") {
        LogError("{}:1: the file must hold a <template>, a <use> or a <scene>, not <{}>", name, kind);
        return nullptr;
    }
    // The file name without folders and last extension: "menus/Shop.v2.xml" gives "Shop.v2". A dot
    // before the last slash doesn't count, so "ui.old/Shop" gives "Shop".
    const std::size_t start = name.rfind('/') + 1, dot = name.rfind('.');
    made->m_name = name.substr(start, dot == std::string::npos || dot < start ? std::string::npos : dot - start);
    return made;
}

std::shared_ptr<const Template> Template::Load(std::string_view address) {
    const auto known = g_loaded.find(address);
    if (known != g_loaded.end()) return known->second;
    const std::optional<std::string> path = Content::Resolve(address, {".xml"});
    const std::optional<std::string> text = path ? Content::Read(*path) : std::nullopt;
    if (!text) {
        LogError("there is no template or scene \"{}\"", address);
        return nullptr;
    }
    const std::shared_ptr<Template> loaded = Make(*text, *path);
    if (loaded) loaded->m_isFile = true;
    // A file that was read but rejected is stored as null, so later calls return none without
    // reading it again until it is forgotten. A missing file isn't stored and is looked for each
    // time.
    return g_loaded[std::string(address)] = loaded;
}

void Template::Forget(std::string_view address) {
    const auto known = g_loaded.find(address);
    if (known != g_loaded.end()) g_loaded.erase(known);
}
void Template::ForgetAll() { g_loaded.clear(); }

SceneObject* Template::Instantiate(SceneObject* parent) const {
    return TemplateBuilder::Build(*this, parent, !m_isFile);
}
SceneObject* Template::InstantiateLasting() const { return TemplateBuilder::Build(*this, nullptr, true); }
void Template::Check() const { TemplateBuilder::Check(*this); }

// Turns the null result of Load into an exception, so the two functions below can use the pointer
// unchecked.
static std::shared_ptr<const Template> LoadRequired(std::string_view address) {
    std::shared_ptr<const Template> source = Template::Load(address);
    if (!source) throw std::runtime_error(format("{} can't be shown", address));
    return source;
}
SceneObject* Instantiate(std::string_view address, SceneObject* parent) {
    // The temporary pointer keeps the template alive until building ends, even if the cache is
    // cleared meanwhile.
    return LoadRequired(address)->Instantiate(parent);
}
SceneObject* InstantiateLasting(std::string_view address) { return LoadRequired(address)->InstantiateLasting(); }

}  // namespace engine
