#include "game/career/Challenges/ChallengeDataList.h"

#include <algorithm>

#include "engine/storage/Json.h"
#include "game/career/Challenges/ChallengePlayerData.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

ChallengeDataList::ChallengeDataList(const engine::Json& list) {
    if (!list.IsList() || list.Count() == 0) throw engine::JsonError("The catalogue of events has no header");
    const engine::Json& header = list[0];
    MinLevelLimit = header["MinLevelLimit"].Int();
    IsEnabledEvents = header["IsEnabledEvents"].Flag();
    for (const engine::Json& group : header["EventHeaders"].Items()) {
        HeaderChallenge& added = EventHeaders.emplace_back();
        added.TextHeader = group["TextHeader"].Text();
        for (const engine::Json& id : group["IdChallenge"].Items()) added.IdsChallenge.push_back(id.Text());
    }
    for (int i = 1; i < list.Count(); ++i) m_events.push_back(std::make_shared<ChallengeData>(list[i]));

    // In the order of the groups; what no group lists is not offered.
    std::vector<std::shared_ptr<ChallengeData>> ordered;
    for (const HeaderChallenge& group : EventHeaders)
        for (const std::string& id : group.IdsChallenge)
            if (auto event = SearchChallengeDataById(id); event && !Contains(ordered, event)) {
                event->Header = GetHeaderEvent(id);
                ordered.push_back(std::move(event));
            }
    m_events = std::move(ordered);
}

std::vector<std::string> ChallengeDataList::GetAllHeaders() const {
    std::vector<std::string> titles;
    for (const HeaderChallenge& group : EventHeaders) titles.push_back(group.TextHeader);
    return titles;
}

std::string ChallengeDataList::GetHeaderEvent(const std::string& id) const {
    for (const HeaderChallenge& group : EventHeaders)
        if (Contains(group.IdsChallenge, id)) return group.TextHeader;
    return {};
}

int ChallengeDataList::SearchChallengeDataIndexById(const std::string& id) const {
    const auto found = std::ranges::find_if(m_events, [&](const auto& event) { return event->IdChallenge == id; });
    return found == m_events.end() ? -1 : static_cast<int>(found - m_events.begin());
}

std::shared_ptr<ChallengeData> ChallengeDataList::SearchChallengeDataById(const std::string& id) const {
    const int place = SearchChallengeDataIndexById(id);
    return place < 0 ? nullptr : m_events[static_cast<std::size_t>(place)];
}

void ChallengeDataList::PutFirstChallengePlayerData(int place) {
    if (place > 0 && place < Length())
        std::rotate(m_events.begin(), m_events.begin() + place, m_events.begin() + place + 1);
}

engine::DateTime ChallengeDataList::GetBeginDateOfChallengeMostFar() const {
    engine::DateTime latest;
    for (const auto& event : m_events)
        if (ChallengeData::IsBeginEvent(*event)) latest = std::max(latest, event->BeginChallengeDate);
    return latest;
}

ChallengeDataList ChallengeDataList::FilterDataList(const std::function<bool(const ChallengeData&)>& keep) const {
    ChallengeDataList filtered = *this;
    std::erase_if(filtered.m_events, [&](const auto& event) { return !keep(*event); });
    return filtered;
}

ChallengeDataList ChallengeDataList::FilterDataListByEnableNotCheckChallengePlayer(
    const ChallengePlayerData& run) const {
    return FilterDataList([&](const ChallengeData& event) {
        return event.IsEnableChallenge || event.IdChallenge == run.IdEventChallenge;
    });
}

ChallengeDataList ChallengeDataList::FilterDataListByEventsNotPlayed(const std::vector<std::string>& playedOnce,
                                                                     const std::string& joined) const {
    return FilterDataList([&](const ChallengeData& event) {
        return event.IdChallenge == joined || !Contains(playedOnce, event.IdChallenge);
    });
}

}  // namespace kickvane
