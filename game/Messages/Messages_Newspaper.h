#pragma once

#include <string>

#include "game/Messages/MessageNewspaper.h"

namespace kickvane {

// Chooses the story of the newspaper: what was most worth telling about the last match, or about the player since then.
// Most kinds don't come twice in a row.
class Messages_Newspaper {
public:
    // NEWS_EMPTY when there is nothing to tell. Settles what the stories tell of: they use up the flags of a transfer,
    // a purchase or a call-up, and a match that was lost for money may come out.
    MessageNewspaper CheckNewspaperMessages() const;
    // The last story went by this key.
    static bool CheckRepeatedNews(const std::string& key);
    // An award that he hasn't won, to try the page with. Nothing asks for it.
    static MessageNewspaper GetTestingMessage();

private:
    // Writes the story and tells so, if it is one.
    using Check = bool (*)(MessageNewspaper& story);
    static bool CheckNews_Tutorial(MessageNewspaper& story);
    static bool CheckNews_TutorialWelcome(MessageNewspaper& story);
    static bool CheckNews_Debut(MessageNewspaper& story);
    static bool CheckNews_DebutEffectivity(MessageNewspaper& story);
    static bool CheckCompetitionWon(MessageNewspaper& story);
    static bool CheckPlayerAwards(MessageNewspaper& story);
    static bool CheckNews_Transfered(MessageNewspaper& story);
    static bool CheckPossibleTransfer(MessageNewspaper& story);
    static bool CheckNews_Starman(MessageNewspaper& story);
    static bool CheckNews_DebutNationalTeam(MessageNewspaper& story);
    static bool CheckNews_Manipulation(MessageNewspaper& story);
    static bool CheckNews_Average(MessageNewspaper& story);
    static bool CheckNews_ShockingResult(MessageNewspaper& story);
    static bool CheckQuore_Gadgets(MessageNewspaper& story);
    static bool CheckQuore_Houses(MessageNewspaper& story);
    static bool CheckQuore_Vehicles(MessageNewspaper& story);
    static bool CheckQuore_StyleLow(MessageNewspaper& story);
    static bool CheckNews_BadRelationships(MessageNewspaper& story);
    static bool CheckQuore_Gambling(MessageNewspaper& story);
    static bool CheckNews_MatchEffectivity(MessageNewspaper& story);
    static bool CheckRandomNews(MessageNewspaper& story);
};

}  // namespace kickvane
