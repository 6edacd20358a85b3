/*
 * Picks one of three looks for a match and applies it to the stadium. HourOf turns the home side's
 * id into an index of the table below, and Show uses that row to set the sky's material, the sun,
 * and the tints of stands, roof, crowd and grass. The stands and roof are tinted through their
 * meshes' OwnMaterial, but the crowd and grass materials belong to MaterialsMNG and outlast the
 * match. That is why OnDestroyed has to turn those two back to white.
 */
#include "game/Avatar/Daylight.h"

#include <array>
#include <cstdlib>

#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"
#include "game/Avatar/MaterialsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(Daylight);

namespace {

struct Light {
    const char *sky, *skyTint;
    const char *sun, *skyLight;
    engine::Vector3 sunAngles;
    float strength, shadows;
    engine::Vector3 roofShade;
    engine::Color stands, grass;
};
// Rows are in the order of Hour, because Show uses the enum's value as the index: Afternoon is row
// 0, Sunset 1, Floodlit 2. A new hour needs its row at the same place. Tints may go above 1, as
// the sunset's 1.14 red on the grass does, to brighten a channel.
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
                                  {0.60F, 0.64F, 0.82F, 1},
                                  {0.84F, 0.98F, 1.02F, 1}}};

}  // namespace

// The same home id gives the same hour each time: 7 % 3 is 1, so Sunset. The absolute value keeps
// negative ids inside the table, so -5 gives 2, Floodlit. Ordinary matches can thus be floodlit
// too.
Daylight::Hour Daylight::HourOf(int homeID, bool isFinal) {
    return isFinal ? Hour::Floodlit : static_cast<Hour>(std::abs(homeID) % std::ssize(Lights));
}

void Daylight::Show(Hour hour) {
    const Light& light = Lights[static_cast<std::size_t>(hour)];
    engine::Material& sky = Child("Sky")->GetInChildren<engine::Renderer>(true)->OwnMaterial();
    sky.SetTexture("_MainTex", engine::Texture::Load(std::string("Assets/ArtRes/Textures/Stadium/") + light.sky));
    // The result of Parse is used without a check, so the colour strings in the table must be
    // valid.
    sky.SetColor("_Color", *engine::Color::Parse(light.skyTint));

    engine::Sun& sun = *Find<engine::Sun>("Sun");
    sun.Object().SetLocalEuler(light.sunAngles);
    sun.color = *engine::Color::Parse(light.sun);
    sun.sky = *engine::Color::Parse(light.skyLight);
    sun.strength = light.strength;
    sun.shadows = light.shadows;
    sun.shade = light.roofShade;

    // Their light is painted on. Lamps, screens and boards keep theirs.
    for (const char* name : {"Stands", "Roof"})
        for (engine::Renderer* mesh : Child(name)->GetAllInChildren<engine::Renderer>(true))
            for (int part = 0; part < mesh->MaterialCount(); ++part)
                mesh->OwnMaterial(part).SetColor("_Color", light.stands);
    const MaterialsMNG& kits = MaterialsMNG::Required();
    kits.matCrowd->SetColor("_Color", light.stands);
    kits.matGrass->SetColor("_Color", light.grass);
}

// Show requires MaterialsMNG, whereas here it may already be gone when the scene is torn down;
// then there is nothing to reset.
void Daylight::OnDestroyed() {
    if (const MaterialsMNG* kits = MaterialsMNG::Instance())
        for (const auto& shared : {kits->matCrowd, kits->matGrass}) shared->SetColor("_Color", engine::White);
}

}  // namespace kickvane
