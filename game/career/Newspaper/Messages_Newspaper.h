#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/career/Newspaper/MessageNewspaper.h"

namespace kickvane {

// Chooses the story of the newspaper: what was most worth telling about the last match, or about the player since then.
// It also knows what he does that had better not come out. All else that he is told is MessagesMNG's.
class Messages_Newspaper : public engine::Component, public engine::Single<Messages_Newspaper> {
public:
    // A new story. After a match it comes once all is paid out, whether or not a page asks for it.
    const MessageNewspaper& NewsPaper_GenerateMessages();
    static const MessageNewspaper& LastMessage() { return s_lastStory; }
    bool NewsPaperModifyRelations = false;  // then messages wait until its changes were seen

    // NEWS_EMPTY when there is nothing to tell. Settles what the stories tell of: they use up the flags of a transfer,
    // a purchase or a call-up, send him to the bench, and a match that was lost for money may come out.
    static MessageNewspaper CheckNewspaperMessages();
    // None for an empty page.
    static const NewspaperLook* LookOf(MSG_NewsTypes type);
    // He played well and won, and his side isn't out for all that.
    static bool IsGoodNews();
    // The last story went by this key.
    static bool CheckRepeatedNews(const std::string& key);
    // An award that he hasn't won, to try the page with. Nothing asks for it.
    static MessageNewspaper GetTestingMessage();

    // --- the match that he is paid to lose; kept until he has heard what came of it, also over another start
    bool Manipulation() const { return CoinManipulacion() > 0; }  // he agreed
    int CoinManipulacion() const { return Deal(0); }
    bool IsManipulationSettled() const { return Deal(1) == 1; }  // it was played
    bool ManipulationSucess() const { return Deal(2) == 1; }     // and lost
    bool ManipulationUncover() const { return Deal(3) == 1; }    // and it comes out
    bool CheckIfManipulationSuccess() const { return ManipulationSucess() && !ManipulationUncover(); }
    bool CheckIfManipulationSuccessOrNoManipulation() const {
        return !IsManipulationSettled() || CheckIfManipulationSuccess();
    }
    void AgreeToLose(int coins) { SetDeal(coins); }
    // Settles the match that was played, once; true when it comes out, unless the newspaper has no room for it.
    bool ManipulationResult();
    // Whether the match just played was sold; asked by the next newspaper only.
    bool IsManipulationNews() const { return m_isManipulationNews; }
    void ResetManipulationNews();

    // --- the casino tells these; true every second time that he bets three quarters of what he came with
    int CoinsEnterCasino = 0, TotalGambled = 0;
    bool CheckGamblingTooMuch();

    void OnStart() override;

private:
    static int Deal(std::size_t place);
    static void SetDeal(int coins, bool isSettled = false, bool isLost = false, bool isOut = false);

    static inline MessageNewspaper s_lastStory;
    bool m_isManipulationNews = false;
    int m_gamblingCounter = 0;
};

}  // namespace kickvane
