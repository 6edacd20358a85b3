#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

// A file that describes an object with everything below it, to be copied into scenes.
class Template {
public:
    // None, after an error line with file and line, when the file is missing or can't be read. Files are kept in memory
    // until Forget.
    static std::shared_ptr<const Template> Load(std::string_view address);
    static void Forget(std::string_view address);
    static void ForgetAll();
    // From a text, for tests; messages name it so.
    static std::shared_ptr<const Template> FromText(std::string_view text, std::string name = "a text");

    // A copy as last child of the parent, or as a root of the active scene. It keeps the template's name, local place
    // and active flag and takes the parent's layer. Throws when it holds more than any scene needs.
    SceneObject* Instantiate(SceneObject* parent = nullptr) const;
    // A root that stays for the whole run: alone among copies of a file it may hold components of ENGINE_LASTING.
    SceneObject* InstantiateLasting() const;
    const std::string& Name() const { return m_name; }
    // Builds it without waking anything, so that the log tells every fault of the file.
    void Check() const;

    ~Template();

private:
    friend class TemplateBuilder;
    Template();
    static std::shared_ptr<Template> Make(std::string_view text, std::string name);
    std::string m_name;
    bool m_isFile = false;  // not a text of the program's own
    std::unique_ptr<struct TemplateDocument> m_document;
};

// Load and copy in one step; throws when the template can't be loaded.
SceneObject* Instantiate(std::string_view address, SceneObject* parent = nullptr);
SceneObject* InstantiateLasting(std::string_view address);

}  // namespace engine
