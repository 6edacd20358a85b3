#include "game/pitch/Kits/TeamMateLook.h"

#include <array>
#include <cstdlib>
#include <string>

#include "engine/figures/Skeleton.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Renderer.h"

namespace kickvane {

namespace {

struct Look {
    const char *hair, *beard;  // over the crop; empty: none
    const char *hairColour, *skin;
    float height;
};
// Neighbours differ the most: they stand side by side in walls and rows.
constexpr std::array Men{
    Look{"", "Barba01", "#2A1A10", "#E6AC80", 1.04F},       Look{"Pelo06", "", "#E2C270", "#FFD8BC", 0.98F},
    Look{"Pelo05", "", "#15110F", "#C98E60", 0.95F},        Look{"", "Barba02", "#B4501E", "#FFD2B4", 1.02F},
    Look{"Pelo06", "Barba01", "#3A2416", "#F0B88E", 1.05F}, Look{"", "", "#15110F", "#B97A4E", 0.96F},
    Look{"Pelo05", "Barba02", "#EFE0A8", "#F6BF97", 1.01F}, Look{"", "Bigote01", "#5A3820", "#E0A374", 0.97F},
    Look{"Pelo06", "", "#15110F", "#D29A6C", 1.03F},        Look{"", "Barba01", "#C98A3C", "#FFD8BC", 0.99F},
    Look{"Pelo05", "", "#7A4A26", "#F6BF97", 0.95F}};
constexpr const char* HairOfDarkSkin = "#120E0C";

engine::SceneObject* PartOf(const engine::SceneObject& footballer, const std::string& name) {
    return name.empty() ? nullptr : footballer.DescendantOptional("Player:Geometria:" + name);
}

}  // namespace

void TeamMateLook::Apply(engine::SceneObject& footballer, int teamID, int dorsal, bool isDark) {
    const Look& look = Men[static_cast<std::size_t>(std::abs(teamID) + std::abs(dorsal)) % Men.size()];
    const engine::Color colour = *engine::Color::Parse(isDark ? HairOfDarkSkin : look.hairColour);
    for (const char* name : {"LowMesh", look.hair, look.beard})
        if (engine::SceneObject* hair = PartOf(footballer, name)) {
            hair->SetActive(true);
            hair->Require<engine::Renderer>().OwnMaterial().SetColor("_Color", colour);
        }
    if (const engine::SceneObject* body = PartOf(footballer, "Player"); body && !isDark)
        for (engine::Renderer* shape : body->GetAllInChildren<engine::Renderer>(true))
            shape->OwnMaterial().SetColor("_Color", *engine::Color::Parse(look.skin));
    if (auto* figure = footballer.GetInChildren<engine::Skeleton>(true))
        figure->Object().SetLocalScale({look.height, look.height, look.height});
}

void TeamMateLook::Remove(const engine::SceneObject& footballer) {
    for (const char* name : {"Pelo05", "Pelo06", "Barba01", "Barba02", "Bigote01"})
        if (engine::SceneObject* hair = PartOf(footballer, name)) hair->SetActive(false);
}

}  // namespace kickvane
