#include "engine/storage/Content.h"

#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"

// Every scene and template there is: unknown elements, components, fields, pictures and text keys are error lines, and
// those fail the test.
TEST(Content, EveryFileIsSound) {
    engine::Content::MountFolder("build/content");
    engine::Content::MountFolder("content");
    engine::Localization::Load();
    int count = 0;
    for (const char* folder : {"Assets/", "Gallery/", "Resources/"})
        for (const std::string& path : engine::Content::List(folder)) {
            if (!path.ends_with(".xml")) continue;
            SCOPED_TRACE(path);
            if (const auto file = engine::Template::Load(path)) file->Check();
            ++count;
        }
    EXPECT_GT(count, 10);
    engine::Runtime::Reset();
    engine::Template::ForgetAll();
    engine::Content::UnmountAll();
}
