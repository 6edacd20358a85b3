#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Page.h"

namespace engine {
namespace {

// Every fault in a file is an error line, which fails the test.
TEST(GalleryTest, AllPartsOfTheInterfaceCanBeRead) {
    Content::MountFolder("content");
    Content::MountFolder("build/content");
    ASSERT_TRUE(Scenes::LoadNow("Gallery/Parts"));
    Runtime::Step(1.0 / 60);
    Page::All().front()->Prepare(0.5F);
    Runtime::Reset();
    SceneObject* page = SceneObject::Make("Page");
    page->Add<Page>();
    for (const std::string& path : Content::List("Theme/Parts/")) EXPECT_TRUE(Instantiate(path, page)) << path;
    Runtime::Reset();
    Template::ForgetAll();
    Content::UnmountAll();
}

}  // namespace
}  // namespace engine
