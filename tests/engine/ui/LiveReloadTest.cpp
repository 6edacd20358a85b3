#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Label.h"
#include "engine/ui/LiveReload.h"
#include "tests/support/TestFolder.h"

namespace engine {
namespace {

TEST(LiveReloadTest, ChangedFilesAreSeenInWhatWasMadeFromThem) {
    const TestFolder folder;
    int turn = 0;
    const auto write = [&](const std::string& name, const std::string& text) {
        const std::string path = folder.Path() + "/" + name;
        std::ofstream(path) << text;
        std::filesystem::last_write_time(path,
                                         std::filesystem::file_time_type::clock::now() + std::chrono::seconds(++turn));
    };
    write("Row.xml", R"(<template><widget name="A" size="1 1"/></template>)");
    write("List.xml", R"(<template><use template="Row" name="First"><set path="A" size="5 5"/></use></template>)");
    write("Menu.xml", R"(<scene><object name="Root"/></scene>)");
    Content::MountFolder(folder.Path());
    Scenes::LoadNow("Menu");
    SceneObject* list = Instantiate("List", Scenes::Find("/Root"));
    list->SetName("Mine");
    Instantiate("Row", Scenes::Find("/Root"));
    LiveReload::Check();

    write("Row.xml", R"(<template><widget name="A" size="2 2"/><widget name="B"/></template>)");
    LiveReload::Check();
    const SceneObject* root = Scenes::Find("/Root");
    EXPECT_EQ(root->ChildCount(), 2);
    EXPECT_EQ(root->Find<Widget>("Row/A")->Width(), 2);
    EXPECT_EQ(root->Find<Widget>("Mine/First/A")->Width(), 5);
    EXPECT_TRUE(root->ChildOptional("Mine/First/B"));
    write("Menu.xml", R"(<scene><object name="Root"/><object name="More"/></scene>)");
    LiveReload::Check();
    EXPECT_TRUE(Scenes::Find("/More"));
    Runtime::Reset();
    Template::ForgetAll();
    Content::UnmountAll();
}

}  // namespace
}  // namespace engine
