#include <gtest/gtest.h>

#include <set>

#include "tests/game/pages/Menu/MenuTest.h"

namespace {

// The templates that code makes copies of. A part of another file wakes with that file, and a play on its pitch.
std::set<std::string> TemplatesOfTheirOwn() {
    std::set<std::string> own, parts;
    for (const std::string& path : engine::Content::List("Assets/")) {
        if (!path.ends_with(".xml")) continue;
        const std::string text = engine::Content::Read(path).value(), use = "<use template=\"";
        for (std::size_t at = text.find(use); at != std::string::npos; at = text.find(use, at)) {
            at += use.size();
            parts.insert(text.substr(at, text.find('"', at) - at) + ".xml");
        }
        const bool isPlay = path.contains("/jugadasprefabs/") || path.contains("/EntrenamientosPrefabs/") ||
                            path.contains("/BallLauncher");
        if (text.contains("<template") && !isPlay && !path.contains("Global_ROOT")) own.insert(path);
    }
    std::erase_if(own, [&](const std::string& path) { return parts.contains(path); });
    return own;
}

using WakingTest = MenuTest;

// A component looks for its widgets when it wakes, so only then one shows that was renamed or taken out.
TEST_F(WakingTest, EveryTemplateWakesOverTheMenu) {
    const std::set<std::string> templates = TemplatesOfTheirOwn();
    EXPECT_GT(templates.size(), 100);
    for (const std::string& path : templates) {
        SCOPED_TRACE(path);
        const engine::Ref<engine::SceneObject> object = engine::Instantiate(path, Menu().Child("UI Root"));
        if (object) object->SetActive(true);
        CareerGame::Frames(2);
        if (object) object->Destroy();
    }
}

}  // namespace
