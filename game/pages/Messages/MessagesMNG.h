#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/pages/Messages/MessageKind.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Chooses what is told to the player between matches: at most one message before a match and one after it. It also
// remembers the visits to shop or casino that he promised in them.
class MessagesMNG : public Messages_Newspaper, public engine::Single<MessagesMNG> {
public:
    using engine::Single<MessagesMNG>::Instance, engine::Single<MessagesMNG>::Required;

    using Candidate = std::shared_ptr<Message_Base>;
    std::span<const MessageKind> Kinds;  // that compete for his ear; handed over at the start

    engine::Event<MSG_Types, MSG_Locations> OnMessageFinishedCallback;
    // Raised once, when the player is back from a page outside the game.
    engine::Event<> OnReturnedFromMessageCallback;
    bool swTesting = false;  // of the template: a message at every visit of the pages before a match

    // --- before a match
    // To be shown by the caller; none when this match was talked about.
    Candidate PreMatch_GenerateMessages();
    bool MessagesPrematchGenerated() const { return m_prematchGenerated; }
    // What the coach has to say to a player who isn't in the first team; none when there is nothing, or it was said
    // since the menu.
    Candidate PreMatch_Notification();
    bool PrematchNotificationsGenerated = false;
    void AddToSessionMessages(MSG_Types type);  // it was told
    bool WasLast(MSG_Types type) const;         // some kinds refuse to come twice in a row

    // --- after a match
    void OnBackToMainNavigation();
    void PostMatch_GenerateMessages();
    Candidate ChoosePostMatchMessage();            // none when the best isn't worth telling
    int MatchWeek() const { return m_matchWeek; }  // of the match that he set out for last; 0 before the first
    bool IsAgentsTurn() const;                     // to give advice

    // --- answers
    void OnPrematchMessageOk() { MarkPrematchHandled("MessageOK"); }
    void OnPrematchMessageCancel() { MarkPrematchHandled("MessageCancel"); }
    void OnMessageOk() { PartidoPrematchPlayerPref = m_partido; }
    void OnMessageCancel() { PartidoPrematchPlayerPref = m_partido; }
    void OnMessageFinish(const Message_Base& message);
    // Numbers of career matches; -1 for none.
    int Partido() const { return m_partido; }
    int PartidoPrematchPlayerPref = -1, PartidoPostmatchPlayerPref = -1;

    // --- visits that the player owes, and which relation suffers if he doesn't go
    bool IsForcedShopping() const { return !GetForcedShoppingRelationship().empty(); }
    std::string GetForcedShoppingRelationship() const;
    void SetForcedShopping(const std::string& relation);
    void UnsetForcedShopping() { SetForcedShopping(""); }
    // Scolds him at once unless he looks at the shop.
    void CheckForcedShopping();
    bool IsForcedCasino() const { return !GetForcedCasinoRelationship().empty(); }
    std::string GetForcedCasinoRelationship() const;
    void SetForcedCasino(const std::string& relation);
    void UnsetForcedCasino() { SetForcedCasino(""); }

    // Whether the club would talk about a better contract now.
    static bool CanPlayerRenewContract();

    // The vehicle that he lent, to whom, and what came of it.
    std::string VEHICLE_BORROWED, VEHICLE_OWNER;
    void VehicleResult();

    void LoadMessages() {}

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFocus(bool focused) override;

private:
    void OnProfileLoaded(int profile);
    void MarkPrematchHandled(const char* answer);
    static bool CheckNotification(std::string& text);
    Candidate ForcedVisit() const;
    struct Ranked {
        Candidate message;
        int priority;
    };
    std::vector<Ranked> Rank(MSG_Locations location) const;  // the best one first
    bool MayTellAfterMatch() const;
    void CountMatchForAgent();
    // Of kinds that were shown lately: fewer points for each time, and some for a kind that was not.
    int FindInSessionMessages(MSG_Types type) const;

    // ";ADVICE;QUESTION": told before matches, ten at most. Stored with his answer, or closing the game on a question
    // would spare him it.
    std::string m_sessionMessages;
    int m_partido = -1, m_matchWeek = 0;
    int m_matchesUntilAgent = -1;  // gives advice again; -1 before the first match
    bool m_prematchGenerated = false;
};

}  // namespace kickvane
