#include "game/career/Competitions/CompetitionWords.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/World/CompeticionBase.h"
#include "game/career/World/CompetitionIds.h"

namespace kickvane {

using engine::Localized;

CompetitionWords::CompetitionWords(const std::string& code, int nameID, int phaseInfo)
    : m_region(code.substr(0, 3)), m_nameID(nameID), m_phaseInfo(phaseInfo) {}
CompetitionWords::CompetitionWords(const CompeticionBase& competition)
    : CompetitionWords(competition.TLA(), competition.NameID(), competition.PhaseInfo()) {}
CompetitionWords::CompetitionWords(const CompetitionHistory& record)
    : CompetitionWords(record.CompetitionTLA, record.CompetitionNameID, record.CompetitionPhaseInfoID) {}

bool CompetitionWords::IsLeague() const { return CompetitionName::IsLeague(m_nameID); }

std::string CompetitionWords::OwnNameKey() const {
    return engine::format("K_{}_{}", IsLeague() ? CompetitionName::FirstLeague : m_nameID, m_region);
}

std::string CompetitionWords::Kind() const { return Named(m_nameID); }
std::string CompetitionWords::Stage() const { return Named(m_phaseInfo); }

std::string CompetitionWords::Region() const {
    const std::string key = "K_Region_" + m_region;
    return m_nameID == CompetitionName::WorldCup && engine::Localization::Has(key) ? Localized(key) : "";
}

std::string CompetitionWords::Title() const {
    if (!engine::Localization::Has(OwnNameKey())) return IsLeague() ? Stage() : Kind();
    const std::string& name = Localized(OwnNameKey());
    return IsLeague() ? engine::ReplaceAll(name, "$division", Stage()) : name;
}

std::string CompetitionWords::Headline() const { return IsLeague() ? Title() : Title() + " · " + Stage(); }

std::string CompetitionWords::Named(int number) { return Localized("K_" + std::to_string(number)); }

std::string CompetitionWords::Season(int number) { return Localized("K_Season") + " " + std::to_string(number); }

std::string CompetitionWords::Matchday(int number) { return Localized("K_Fixture", std::to_string(number)); }

std::string CompetitionWords::Group(int number) { return Localized("K_Group", std::to_string(number)); }

std::string CompetitionWords::ResultOf(const CompetitionHistory& record) {
    const CompetitionWords words(record);
    if (record.CompetitionWon) return Localized("K_Champion");
    if (words.IsLeague()) return std::to_string(record.CompetitionResult);
    return words.IsFinal() ? Localized("K_RunnerUp") : words.Stage();
}

}  // namespace kickvane
