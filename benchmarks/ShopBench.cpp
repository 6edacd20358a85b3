#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/ui/Page.h"
#include "engine/ui/ScrollView.h"
#include "game/Shop/Screens/ShopGUI.h"
#include "tools/career/CareerGame.h"

using namespace kickvane;

namespace {

// All the gear of the shop for a player who owns many boots, scrolled up and down without a rest.
void ScrolledShop(benchmark::State& state) {
    const std::string home = Session::HomeFolder();
    auto game = std::make_unique<CareerGame>(home + "/content", 1);
    engine::Content::MountFolder(home + "/build/content");
    const auto& teams = DataManager::Instance()->Equipos();
    game->NewCareer("Alex", std::ranges::find_if(teams, [](const auto& team) { return team.second->GetLeague(); })->first);
    PlayerMNG::Instance()->SetLevel(8);
    for (const auto& [name, boots] : ShopMNG::Instance()->GetItems())
        if (boots->UnlockLevel() == 7) boots->SetDurRest(1);

    engine::SceneObject* root = engine::Template::FromText(R"(<template name="Menu"><Page/>
        <use template="Assets/ArtRes/Prefabs/Menus/Shop"/><ShopGUI findChildPrefix="Container_Shop"/></template>)")->Instantiate();
    auto* page = root->Get<engine::Page>();
    root->Get<ShopGUI>()->SetResourcesTabSelected();
    auto* list = root->GetInChildren<engine::ScrollView>();
    float speed = -40;
    const auto scroll = [&] {
        list->MoveBy({0, speed});
        const float place = list->Object().LocalPosition().y;
        if (place < 0 || place > 15'000) speed = place < 0 ? 40 : -40;
        engine::Runtime::Step(1.0 / 60);
        page->Prepare(0.625F);
    };
    for (int i = 0; i < 100; ++i) scroll();
    for (auto _ : state) scroll();
    game.reset();
    engine::Content::MountFolder(home + "/build/content");
    engine::Content::MountFolder(home + "/content");
}
TIME_LIMIT(ScrolledShop, 2);

}  // namespace
