#include "game/pitch/Kits/HomeGround.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"
#include "game/career/World/EquipoBase.h"
#include "game/pitch/Kits/MaterialsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(HomeGround);

namespace {

struct Light {
    const char *sky, *skyTint;
    const char *sun, *skyLight;
    engine::Vector3 sunAngles;
    float strength, shadows;
    engine::Vector3 roofShade;
    engine::Color stands, grass;
};
// Afternoon, sunset, floodlit.
constexpr std::array Lights{Light{"sky_day",
                                  "#FFFFFF",
                                  "#FFEFC8",
                                  "#9EBDE6",
                                  {44, 228, 0},
                                  1.08F,
                                  0.42F,
                                  {1, 62, 0.12F},
                                  {1, 1, 1, 1},
                                  {1, 1, 1, 1}},
                            Light{"sky_sunset",
                                  "#FFFFFF",
                                  "#FFD29A",
                                  "#B4B0D8",
                                  {27, 238, 0},
                                  1.22F,
                                  0.46F,
                                  {1, 66, 0.12F},
                                  {1.04F, 0.84F, 0.72F, 1},
                                  {1.14F, 0.97F, 0.76F, 1}},
                            Light{"sky_evening",
                                  "#8C94C4",
                                  "#FFFFFF",
                                  "#A6B6E0",
                                  {48, 200, 0},
                                  1.14F,
                                  0.32F,
                                  {},
                                  {0.78F, 0.81F, 0.96F, 1},
                                  {0.84F, 0.98F, 1.02F, 1}}};

// The more colourful of the two that it plays in, a little darker than the fans' shirts before it.
engine::Color PaintOf(const EquipoBase& team) {
    const auto colourfulness = [](const engine::Color& c) {
        return std::max({c.r, c.g, c.b}) - std::min({c.r, c.g, c.b});
    };
    constexpr float Enough = 0.25F;
    const engine::Color shirt = team.ColorLocal1(), trim = team.ColorLocal2();
    return (colourfulness(shirt) >= std::min(Enough, colourfulness(trim)) ? shirt : trim) *
           engine::Color{0.8F, 0.8F, 0.8F, 1};
}

}  // namespace

void HomeGround::Show(const EquipoBase& home, bool isFinal) {
    const Light& light =
        isFinal ? Lights.back() : Lights[static_cast<std::size_t>(std::abs(home.ID())) % Lights.size()];
    engine::Material& sky = Child("Sky")->RequireInChildren<engine::Renderer>(true).OwnMaterial();
    sky.SetTexture("_MainTex", engine::Texture::Load(std::string("Assets/ArtRes/Textures/Stadium/") + light.sky));
    sky.SetColor("_Color", *engine::Color::Parse(light.skyTint));

    engine::Sun& sun = *Find<engine::Sun>("Sun");
    sun.Object().SetLocalEuler(light.sunAngles);
    sun.color = *engine::Color::Parse(light.sun);
    sun.sky = *engine::Color::Parse(light.skyLight);
    sun.strength = light.strength;
    sun.shadows = light.shadows;

    Furnish(home, isFinal, light.stands);
    sun.shade = Child("Upper")->IsActive() ? light.roofShade : engine::Vector3{};
    const MaterialsMNG& kits = MaterialsMNG::Required();
    kits.matCrowd->SetColor("_Color", light.stands);
    kits.matGrass->SetColor("_Color", light.grass);
}

void HomeGround::Furnish(const EquipoBase& home, bool isFinal, const engine::Color& light) {
    constexpr int FillsLowerTier = 45, HasUpperTier = 60;
    const int strength = isFinal ? HasUpperTier : home.Fuerza();
    Child("Crowd_3")->SetActive(strength >= FillsLowerTier);
    Child("Upper")->SetActive(strength >= HasUpperTier);

    // Their light is painted on. Lamps, screens and boards keep theirs.
    for (const char* name : {"Stands", "Upper/Stands_Upper", "Upper/Roof"})
        for (engine::Renderer* mesh : Child(name)->GetAllInChildren<engine::Renderer>(true))
            for (int part = 0; part < mesh->MaterialCount(); ++part) {
                engine::Material& paint = mesh->OwnMaterial(part);
                const bool isClubs = paint.Name().starts_with("Seats") || paint.Name().starts_with("Club");
                paint.SetColor("_Color", isClubs ? light * PaintOf(home) : light);
            }
}

void HomeGround::OnDestroyed() {
    if (const MaterialsMNG* kits = MaterialsMNG::Instance())
        for (const auto& shared : {kits->matCrowd, kits->matGrass}) shared->SetColor("_Color", engine::White);
}

}  // namespace kickvane
