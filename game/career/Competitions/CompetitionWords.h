#pragma once

#include <string>

namespace kickvane {

class CompeticionBase;
struct CompetitionHistory;

// What a competition is called in the language shown. No page shows its code: the first three letters of it are the
// region, and with the name's number they give most competitions a name of their own.
class CompetitionWords {
public:
    static constexpr int FinalStage = 110;

    CompetitionWords(const std::string& code, int nameID, int phaseInfo);
    explicit CompetitionWords(const CompeticionBase& competition);
    explicit CompetitionWords(const CompetitionHistory& record);

    std::string Kind() const;      // "League", "National Cup", "European Crown"
    std::string Stage() const;     // "First Division", "Final"
    std::string Title() const;     // "Austrian First Division", "Austrian Cup", "European Crown"
    std::string Headline() const;  // the title, of a cup with its stage: "Austrian Cup · Final"
    // "Asia" for the World Cup's qualifying, which each continent plays under one title. All other titles say enough.
    std::string Region() const;
    bool IsFinal() const { return m_phaseInfo == FinalStage; }

    // The text that the world's tables name by a number.
    static std::string Named(int number);
    static std::string Season(int number);
    static std::string Matchday(int number);
    static std::string Group(int number);
    // "Champion", "Runner-up", the stage that he reached, or his place in a league.
    static std::string ResultOf(const CompetitionHistory& record);

private:
    bool IsLeague() const;
    std::string OwnNameKey() const;

    std::string m_region;
    int m_nameID, m_phaseInfo;
};

}  // namespace kickvane
