#pragma once

#include <functional>

namespace kickvane {

enum class PopUpButtons;

// What the season's course tells him on the home page.
struct SeasonNews {
    static void OnMenuShown();
    // In the middle of a season he hears which clubs want him.
    static void MidSeasonFlow();
    // Whether he wants to see offers; also at the end of a season.
    static void AskAboutTransfer(const std::function<void(PopUpButtons)>& answered);
    // His team mates think differently of one who has looked at the offers first.
    static void TellTeamThatHeStays(bool sawOffers);
};

}  // namespace kickvane
