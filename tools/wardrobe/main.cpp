// Photographs everything that can be worn for the shelf of the wardrobe: content/art/pictures/Item_C_NAME.png.
//   wardrobe [NAME]
#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"
#include "game/Avatar/AccesoryCombination.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Shop/ComprableApperance.h"
#include "app/Session.h"

namespace {

using namespace kickvane;
using engine::Renderer;
using engine::SceneObject;

constexpr int Large = 640, Small = 160;
const std::string Items = "Assets/ArtRes/Prefabs/Avatar/";

// Where to look from, and which parts of his body are in the picture.
struct Shot {
    float height, distance, turn;
    std::vector<int> body;
};
Shot ShotOf(AppearanceElement element) {
    switch (element) {
        case AppearanceElement::HairStyle: return {7.5F, 7, 200, {0}};
        case AppearanceElement::FacialFeatures: return {7.3F, 6, 200, {0}};
        case AppearanceElement::Tattoo: return {5.7F, 11, 190, {0, 1, 4, 6, 7}};
        case AppearanceElement::Trousers: return {2.4F, 12, 195, {}};
        case AppearanceElement::Shoes: return {0.4F, 8, 225, {}};
        case AppearanceElement::Accesories: return {7.5F, 8, 205, {}};
        default: return {5.4F, 11, 190, {}};
    }
}

// Only what is in the picture, in a square with a little room around it.
engine::Picture Trim(const engine::Picture& picture) {
    constexpr int Seen = 3, Alpha = 24;
    int left = picture.width, right = 0, top = picture.height, bottom = 0;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (picture.At(x, y)[Seen] < Alpha) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
        }
    const int size = std::max({right - left, bottom - top, 8}) + 8;
    engine::Picture square(size, size);
    const int dx = (left + right - size) / 2, dy = (top + bottom - size) / 2;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            if (const int u = x + dx, v = y + dy; u >= 0 && v >= 0 && u < picture.width && v < picture.height)
                std::copy_n(picture.At(u, v), 4, square.At(x, y));
    return square.Resized(Small, Small);
}

void PutOn(SceneObject& footballer, const std::string& name) {
    SceneObject* worn = engine::Instantiate(Items + name, &footballer);
    const auto* pair = worn ? worn->Get<AccesoryCombination>() : nullptr;
    if (pair)
        for (const std::string& part : {pair->Accesory1, pair->Accesory2}) engine::Instantiate(Items + part, worn);
}

engine::Picture Photograph(engine::Host& host, SceneObject& stage, AppearanceElement element, const std::string& name) {
    const Shot shot = ShotOf(element);
    SceneObject* footballer = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
    footballer->SetLocalEuler({0, shot.turn, 0});
    auto* body = footballer->GetInChildren<Renderer>(true);
    for (int part = 0; part < body->MaterialCount(); ++part) {
        if (std::ranges::find(shot.body, part) == shot.body.end()) body->Cover(part, true);
        if (element == AppearanceElement::Tattoo)
            body->OwnMaterial(part).SetTexture("_MainTex", Avatar3DMNG::GetTattooTexture(name, false));
    }
    if (element != AppearanceElement::Tattoo) PutOn(*footballer, name);
    auto* camera = stage.GetInChildren<engine::Camera>(true);
    camera->Object().SetLocalPosition({0, shot.height, -shot.distance});
    if (element != AppearanceElement::Shoes) host.Step();  // lowers his arms
    camera->DrawNow();
    engine::Picture picture = camera->Target()->Read();
    footballer->Destroy();
    return Trim(picture);
}

}  // namespace

int main(int count, char** arguments) {
    const std::string only = count > 1 ? arguments[1] : "";
    engine::Host host({.width = 64, .height = 64, .window = false});
    const std::string home = Session::HomeFolder();
    engine::Content::MountFolder(home + "/content");
    engine::Content::MountFolder(home + "/build/content");
    SceneObject* stage = engine::Template::FromText(R"(<template name="Stage">
        <object name="Sun" rotation="34 -28 0"><Sun color="#FFF8EC" strength="1.05" sky="#C4D8F0" ground="#8A93A8"/></object>
        <object name="Camera"><Camera fieldOfView="36" near="1" far="100" background="#00000000" enabled="false"/></object>
        </template>)")
                             ->Instantiate();
    stage->GetInChildren<engine::Camera>(true)->SetTarget(engine::Texture::MakeTarget(Large, Large, "the picture"));
    host.Step();
    const auto table = engine::Json::Parse(*engine::Content::Read("Assets/ArtRes/GameRes/data/Data_Shop_Appearance.txt"));
    for (const engine::Json& row : table->Items()) {
        const std::string name = row["SpriteAndModelId"].Text();
        if (!only.empty() && name.find(only) == std::string::npos) continue;
        const auto element = static_cast<AppearanceElement>(row["Category"].Int());
        Photograph(host, *stage, element, name).SavePng(fmt::format("{}/content/art/pictures/Item_C_{}.png", home, name));
    }
    return 0;
}
