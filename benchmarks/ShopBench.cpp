#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/ui/Page.h"
#include "engine/ui/ScrollView.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/pages/Shop/ShopGUI.h"
#include "tools/career/CareerGame.h"

using namespace kickvane;

namespace {

// All the gear of the shop for a player who owns many boots.
class FullShop {
public:
    FullShop() : m_home(Session::HomeFolder()), m_game(std::make_unique<CareerGame>(m_home, 1)) {
        const auto& teams = DataManager::Required().Equipos();
        m_game->NewCareer(
            "Alex", std::ranges::find_if(teams, [](const auto& team) { return team.second->GetLeague(); })->first);
        PlayerMNG::Required().SetLevel(8);
        for (const auto& [name, boots] : ShopMNG::Required().GetItems())
            if (boots->UnlockLevel() == 7) boots->SetDurRest(1);
        m_root = engine::Template::FromText(R"(<template name="Menu"><Page/>
            <use template="Assets/ArtRes/Prefabs/Menus/Shop"/><ShopGUI findChildPrefix="Container_Shop"/></template>)")
                     ->Instantiate();
        m_root->Get<ShopGUI>()->SetResourcesTabSelected();
        for (int i = 0; i < 100; ++i) Scroll();
    }
    ~FullShop() {
        m_game.reset();
        engine::Content::MountFolder(m_home + "/build/content");
        engine::Content::MountFolder(m_home + "/content");
    }
    void Scroll() {
        auto* list = m_root->GetInChildren<engine::ScrollView>();
        list->MoveBy({0, m_speed});
        const float place = list->Object().LocalPosition().y;
        if (place < 0 || place > 15'000) m_speed = place < 0 ? 40 : -40;
        Frame();
    }
    void Fill() {
        m_root->Get<ShopGUI>()->Outdate();
        Frame();
    }

private:
    void Frame() {
        engine::Runtime::Step(1.0 / 60);
        m_root->Get<engine::Page>()->Prepare(0.625F);
    }
    std::string m_home;
    std::unique_ptr<CareerGame> m_game;
    engine::SceneObject* m_root;
    float m_speed = 40;
};

void ScrolledShop(benchmark::State& state) {
    FullShop shop;
    for (auto _ : state) shop.Scroll();
}
TIME_LIMIT(ScrolledShop, 0.22);

// As after everything that is saved.
void FilledShop(benchmark::State& state) {
    FullShop shop;
    for (auto _ : state) shop.Fill();
}
TIME_LIMIT(FilledShop, 1.5);

}  // namespace
