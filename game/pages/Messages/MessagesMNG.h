#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/pages/Messages/MessageKind.h"
#include "game/pages/Messages/Message_Base.h"
#include "game/pages/Newspaper/Messages_Newspaper.h"

namespace kickvane {

// Chooses what is told to the player between matches: at most one message before a match and one after it. It also
// remembers what he promised in them: visits to shop or casino, and a match that he is paid to lose.
class MessagesMNG : public engine::Component, public engine::Single<MessagesMNG> {
public:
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
    Candidate ChoosePostMatchMessage();  // none when the best isn't worth telling
    const MessageNewspaper& NewsPaper_GenerateMessages();
    static const MessageNewspaper& LastMessage() { return s_lastStory; }
    int MatchWeek() const { return m_matchWeek; }  // of the match that he set out for last; 0 before the first
    bool IsAgentsTurn() const;                     // to give advice
    bool NewsPaperModifyRelations = false;         // then the message waits until its changes were seen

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
    bool IsForcedShopping() const;
    std::string GetForcedShoppingRelationship() const;
    void SetForcedShopping(const std::string& relation);
    void UnsetForcedShopping();
    // Scolds him at once unless he looks at the shop.
    void CheckForcedShopping();
    bool IsForcedCasino() const;
    std::string GetForcedCasinoRelationship() const;
    void SetForcedCasino(const std::string& relation);
    void UnsetForcedCasino();

    // --- the match that he is paid to lose; kept until he has heard what came of it, also over another start
    bool Manipulation = false;         // he agreed
    bool ManipulationSucess = false;   // and lost
    bool ManipulationUncover = false;  // and was found out
    int CoinManipulacion = 0;
    void AgreeToLose(int coins);
    // Settles the match that was played, once; true when it came out.
    bool ManipulationResult();
    // Whether the match just played was sold; asked by the next newspaper only.
    bool IsManipulationNews() const { return m_manipulationIsNews; }
    bool IsManipulationSettled() const { return m_manipulationIsSettled; }
    bool CheckIfManipulationSuccess() const { return Manipulation && ManipulationSucess && !ManipulationUncover; }
    bool CheckIfManipulationSuccessOrNoManipulation() const {
        return !m_manipulationIsSettled || CheckIfManipulationSuccess();
    }
    void ResetManipulationNews();

    // --- the casino tells these; true every second time that he bets three quarters of what he came with
    int CoinsEnterCasino = 0, TotalGambled = 0;
    bool CheckGamblingTooMuch();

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
    void SaveManipulation() const;
    void LoadManipulation();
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

    Messages_Newspaper m_newspaper;
    static inline MessageNewspaper s_lastStory;
    // ";ADVICE;QUESTION": told before matches, ten at most. Stored with his answer, or closing the game on a question
    // would spare him it.
    std::string m_sessionMessages;
    int m_partido = -1, m_matchWeek = 0, m_gamblingCounter = 0;
    int m_matchesUntilAgent = -1;  // gives advice again; -1 before the first match
    bool m_prematchGenerated = false, m_manipulationIsSettled = false, m_manipulationIsNews = false;
};

}  // namespace kickvane
