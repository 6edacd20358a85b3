#include "tools/driver/Follower.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Touch.h"
#include "tools/driver/Finder.h"

using engine::Button;

namespace {

// From what he likes best. Others he takes only when nothing else is there.
constexpr std::array WaysOn{"ButtonDilemma1", "Button_Cancel",  "Button_Close",    "Button_Accept_Centered",
                            "Button_Accept",  "Button_Collect", "Button_Continue", "Label_Continue",
                            "Button_Claim",   "Button_Back",    "Button_Open",     "Button_Fast_03_Off",
                            "Button_Play"};

// "Container_Pre_Map/Button_Play", with the title for what comes up again and again with other words.
std::string PageOf(const engine::SceneObject& button) {
    const engine::SceneObject* page = button.Parent();
    while (page->Parent() && !page->Name().starts_with("Panel") && !page->Name().starts_with("Container_P") &&
           !page->Name().starts_with("PopUp"))
        page = page->Parent();
    std::string title;
    for (const engine::SceneObject* found : FindShown("Label_Title"))
        if (found->IsBelow(page) && FindText(*found)) title = fmt::format(" \"{}\"", *FindText(*found));
    return button.Path().substr(page->Path().size() - page->Name().size()) + title;
}

}  // namespace

std::optional<Follower::Step> Follower::Next(bool takesAnything) {
    std::optional<Step> best;
    std::size_t bestRank = WaysOn.size() + (takesAnything ? 1 : 0);
    for (const Button* button : engine::Scenes::FindComponents<Button>()) {
        const std::size_t rank = std::size_t(std::ranges::find(WaysOn, button->Name()) - WaysOn.begin());
        if (rank >= bestRank || !button->IsInteractive()) continue;
        const auto place = TouchPointOf(button->Object());
        if (!place) continue;
        best = {PageOf(button->Object()), *place, button->Object().Path().ends_with("Container_MainNav/Button_Play")};
        bestRank = rank;
    }
    if (best || !takesAnything) return best;
    const engine::Vector2 middle{float(engine::Screen::Width()) / 2, float(engine::Screen::Height()) / 2};
    const engine::SceneObject* page = engine::Touch::ObjectAt(middle);
    return page ? std::optional(Step{page->Path(), middle}) : std::nullopt;
}
