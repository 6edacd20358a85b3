// Photographs everything that can be worn for the shelf of the wardrobe: content/art/pictures/Item_C_NAME.png.
//   wardrobe [NAME]            only those with that in their name
//   wardrobe [NAME] SHEET.png  shows each worn on him instead, from the front and turned, in one picture
//   wardrobe hats SHEET.png    shows every hat on every head of hair, from the front, the side and behind
//   wardrobe faces             takes the photos of the ranking's players instead: services/pictures/face_NN.png
#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "app/Session.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/pitch/Avatar/AccesoryCombination.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "services/RankedPlayers.h"

namespace {

using namespace kickvane;
using engine::Renderer;
using engine::SceneObject;

constexpr int Large = 640, Small = 160, Worn = 240;
const std::string Items = "Assets/ArtRes/Prefabs/Avatar/";

// Where to look from, and which parts of his body are in the picture.
struct Shot {
    float height, distance, turn;
    std::vector<int> body;
};
Shot ShotOf(AppearanceElement element) {
    switch (element) {
        case AppearanceElement::HairStyle:
            return {7.5F, 7, 200, {0}};
        case AppearanceElement::FacialFeatures:
            return {7.3F, 6, 200, {0}};
        case AppearanceElement::Tattoo:
            return {5.7F, 11, 190, {0, 1, 4, 6, 7}};
        case AppearanceElement::Trousers:
            return {2.4F, 12, 195, {}};
        case AppearanceElement::Shoes:
            return {0.4F, 8, 225, {}};
        case AppearanceElement::Accesories:
            return {7.5F, 8, 205, {}};
        default:
            return {5.4F, 11, 190, {}};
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

SceneObject* PutOn(SceneObject& footballer, const std::string& name) {
    SceneObject* worn = engine::Instantiate(Items + name, &footballer);
    const auto* pair = worn ? worn->Get<AccesoryCombination>() : nullptr;
    if (pair)
        for (const std::string& part : {pair->Accesory1, pair->Accesory2}) engine::Instantiate(Items + part, worn);
    if (name == "BarbaTrevolan")  // white on everybody
        worn->RequireInChildren<Renderer>(true).OwnMaterial().SetColor("_Color", engine::White);
    return worn;
}

engine::Picture Photograph(engine::Host& host, SceneObject& stage, AppearanceElement element, const std::string& name) {
    const Shot shot = ShotOf(element);
    SceneObject* footballer = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
    footballer->SetLocalEuler({0, shot.turn, 0});
    footballer->Child("Floor")->SetActive(false);
    auto* body = footballer->GetInChildren<Renderer>(true);
    for (int part = 0; part < body->MaterialCount(); ++part) {
        if (std::ranges::find(shot.body, part) == shot.body.end()) body->Cover(part, true);
        if (element == AppearanceElement::Tattoo)
            body->OwnMaterial(part).SetTexture("_MainTex", Avatar3DMNG::GetTattooTexture(name, false));
    }
    if (element != AppearanceElement::Tattoo) PutOn(*footballer, name);
    auto* camera = stage.GetInChildren<engine::Camera>(true);
    const bool isHat = element == AppearanceElement::Accesories && !name.contains("Gafas");
    camera->Object().SetLocalPosition({0, shot.height + (isHat ? 3.0F : 0.0F), -shot.distance});
    camera->Object().SetLocalEuler({isHat ? 20.0F : 0.0F, 0, 0});
    if (element != AppearanceElement::Shoes) host.Step();  // lowers his arms
    camera->DrawNow();
    engine::Picture picture = camera->Target()->Read();
    footballer->Destroy();
    return Trim(picture);
}

// Dressed, with the one thing in the place of what he wears of its kind.
void DressWith(SceneObject& footballer, AppearanceElement element, const std::string& name) {
    using enum AppearanceElement;
    const std::pair<AppearanceElement, const char*> usual[] = {
        {HairStyle, "Pelo01"}, {Shirt, "CamisetaCorta01"}, {Trousers, "PantalonLargo02"}, {Shoes, "Zapatillas01"}};
    const bool isHat = element == Accesories && !name.starts_with("Gafas") && name != "Cascos";
    for (const auto& [kind, item] : usual)
        if (kind != element && !(element == Tattoo && kind == Shirt) && !(isHat && kind == HairStyle))
            PutOn(footballer, item);
    if (isHat && !name.contains("Mascara")) PutOn(footballer, "PeloGorro");
    if (element != Tattoo) PutOn(footballer, name);
}

void Paste(engine::Picture& sheet, const engine::Picture& picture, int left, int top) {
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (const std::uint8_t* pixel = picture.At(x, y); pixel[3] > 127) {
                std::copy_n(pixel, 3, sheet.At(left + x, top + y));
            }
}

// Front and turned, side by side.
void ShowWorn(engine::Host& host, SceneObject& stage, AppearanceElement element, const std::string& name,
              engine::Picture& sheet, int left, int top) {
    SceneObject* footballer = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
    if (element == AppearanceElement::Tattoo) {
        auto* body = footballer->GetInChildren<Renderer>(true);
        for (int part = 0; part < body->MaterialCount(); ++part)
            body->OwnMaterial(part).SetTexture("_MainTex", Avatar3DMNG::GetTattooTexture(name, false));
    }
    DressWith(*footballer, element, name);
    Shot shot = ShotOf(element);
    if (element == AppearanceElement::Shoes) shot.height = 1;
    auto* camera = stage.GetInChildren<engine::Camera>(true);
    camera->Object().SetLocalPosition({0, shot.height, -shot.distance - 1});
    for (const float turn : {190.0F, 320.0F}) {
        footballer->SetLocalEuler({0, turn, 0});
        host.Step();
        camera->DrawNow();
        Paste(sheet, camera->Target()->Read().Resized(Worn, Worn), left, top);
        left += Worn * 3 / 4;
    }
    footballer->Destroy();
}

void ShowHats(engine::Host& host, SceneObject& stage, const std::vector<std::string>& hats, const std::string& file) {
    constexpr int Size = 120;
    const char* hairs[] = {"Pelo01", "Pelo02", "Pelo03", "Pelo04", "Pelo05", "Pelo06"};
    constexpr float Views[] = {180, 270, 0};
    auto* avatars = stage.GetOrAdd<Avatar3DMNG>();
    auto* camera = stage.GetInChildren<engine::Camera>(true);
    camera->Object().SetLocalPosition({0, 7.6F, -4});
    camera->SetBackground(*engine::Color::Parse("#8EC5E8"));
    engine::Picture sheet(Size * static_cast<int>(std::size(hairs) * std::size(Views)),
                          Size * static_cast<int>(hats.size()));
    std::ranges::fill(sheet.pixels, std::uint8_t{255});
    for (int row = 0; row < static_cast<int>(hats.size()); ++row) {
        int left = 0;
        for (const char* hair : hairs) {
            SceneObject* footballer = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
            PutOn(*footballer, "CamisetaCorta01");
            PutOn(*footballer, hair)->SetName("Hair");
            avatars->ChangeHat(*footballer, hats[static_cast<std::size_t>(row)]);
            for (const float turn : Views) {
                footballer->SetLocalEuler({0, turn, 0});
                host.Step();
                camera->DrawNow();
                Paste(sheet, camera->Target()->Read().Resized(Size, Size), left, row * Size);
                left += Size;
            }
            footballer->Destroy();
        }
    }
    sheet.SavePng(file);
}

// Head and shoulders, before a wall of his own colour.
void PhotographFaces(engine::Host& host, SceneObject& stage, const std::string& folder) {
    constexpr int Photo = 128;
    constexpr std::array Walls{"#8EC5E8", "#F2B45C", "#9AD08A", "#E58E7B", "#B7A4DC", "#7FC9BF"};
    constexpr std::array Shirts{"CamisetaCorta03", "SudaderaLarga02", "PoloCorta01",
                                "CamisetaLarga01", "CamisaLarga01",   "ChaquetaVaquera01"};
    auto* camera = stage.GetInChildren<engine::Camera>(true);
    int number = 0;
    for (const auto& face : services::RankedPlayer::Faces) {
        const auto look = static_cast<std::size_t>(number++);
        SceneObject* footballer = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
        auto* body = footballer->GetInChildren<Renderer>(true);
        for (int part = 0; part < body->MaterialCount(); ++part)
            body->OwnMaterial(part).SetColor("_Color", Avatar3DMNG::SkinColour(face.skin));
        for (const std::string hair : {face.hair, face.beard})
            if (hair != " ")
                for (Renderer* strands : PutOn(*footballer, hair)->GetAllInChildren<Renderer>(true))
                    strands->OwnMaterial().SetColor("_Color", Avatar3DMNG::HairColour(face.hairColour));
        PutOn(*footballer, Shirts[(look + look / Shirts.size()) % Shirts.size()]);
        footballer->SetLocalEuler({0, look % 2 == 0 ? 165.0F : 195.0F, 0});
        camera->Object().SetLocalPosition({0, 7.35F, -3.7F});
        camera->SetBackground(*engine::Color::Parse(Walls[look % Walls.size()]));
        host.Step();
        camera->DrawNow();
        camera->Target()->Read().Resized(Photo, Photo).SavePng(fmt::format("{}/face_{:02}.png", folder, number));
        footballer->Destroy();
    }
}

}  // namespace

int main(int count, char** arguments) {
    std::string only, sheetFile;
    for (int i = 1; i < count; ++i)
        (std::string_view(arguments[i]).ends_with(".png") ? sheetFile : only) = arguments[i];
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
    if (only == "faces") {
        PhotographFaces(host, *stage, home + "/services/pictures");
        return 0;
    }
    const auto table =
        engine::Json::Parse(*engine::Content::Read("Assets/ArtRes/GameRes/data/Data_Shop_Appearance.txt"));
    std::vector<std::pair<AppearanceElement, std::string>> items;
    for (const engine::Json& row : table->Items())
        if (const std::string name = row["SpriteAndModelId"].Text(); only == "hats" || name.contains(only))
            items.emplace_back(static_cast<AppearanceElement>(row["Category"].Int()), name);
    if (only == "hats") {
        std::vector<std::string> hats;
        for (const auto& [element, name] : items)
            if (element == AppearanceElement::Accesories) hats.push_back(name);
        ShowHats(host, *stage, hats, sheetFile);
        return 0;
    }
    constexpr int PerRow = 6, Width = Worn * 7 / 4;
    engine::Picture sheet(Width * PerRow, Worn * (static_cast<int>(items.size() + PerRow - 1) / PerRow));
    std::ranges::fill(sheet.pixels, std::uint8_t{150});
    int at = 0;
    for (const auto& [element, name] : items) {
        if (sheetFile.empty())
            Photograph(host, *stage, element, name)
                .SavePng(fmt::format("{}/content/art/pictures/Item_C_{}.png", home, name));
        else
            ShowWorn(host, *stage, element, name, sheet, at % PerRow * Width, at / PerRow * Worn);
        ++at;
    }
    for (std::size_t i = 3; i < sheet.pixels.size(); i += 4) sheet.pixels[i] = 255;
    if (!sheetFile.empty()) sheet.SavePng(sheetFile);
    return 0;
}
