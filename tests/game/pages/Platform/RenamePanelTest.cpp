#include "game/pages/Platform/RenamePanel.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Scenes/GameRoot.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

TEST_F(CareerTest, ANewNameIsKeptEverywhere) {
    GameRoot::Reference = ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
    std::string confirmed;
    auto* panel = engine::Instantiate("Assets/ArtRes/Prefabs/UIPrefabs/RenamePanel")->Get<RenamePanel>();
    panel->OnInit(nullptr);
    panel->OnOpen(RenamePanelArgs::Create("Alex", [&](const std::string& name) { confirmed = name; }));
    auto* input = panel->Find<engine::TextInput>("Card/Input_Name");
    auto* confirm = panel->Find<engine::Button>("Card/Button_Confirm");
    EXPECT_EQ(input->Text(), "Alex");

    input->SetText("  ");
    EXPECT_FALSE(confirm->IsInteractive());
    input->SetText(" Kim de Vries ");
    EXPECT_TRUE(confirm->IsInteractive());
    confirm->OnTap();
    EXPECT_EQ(confirmed, "Kim de Vries");
    EXPECT_EQ(Player().getName(), "Kim de Vries");
    EXPECT_EQ(ProfileManager::Required().CurrentProfile().Name, "Kim de Vries");
}
