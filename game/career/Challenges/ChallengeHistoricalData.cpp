#include "game/career/Challenges/ChallengeHistoricalData.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "game/career/Challenges/ChallengeData.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

std::string NewId() {
    const std::string hex = engine::Md5Hex(engine::RandomBytes(16));
    return engine::format("{}-{}-4{}-8{}-{}", hex.substr(0, 8), hex.substr(8, 4), hex.substr(13, 3), hex.substr(17, 3),
                          hex.substr(20, 12));
}

engine::DateTime Today() { return engine::Clock::Now().Date(); }

}  // namespace

ChallengeHistoricalData::ChallengeHistoricalData(const engine::Json& list) {
    for (const engine::Json& object : list.Items()) {
        const std::string& id = object["IDChallenge"].Text();
        const auto end = engine::DateTime::Parse(object["DisableDate"].Text());
        if (!end || Records.Has(id)) throw engine::JsonError("The record of event '" + id + "' is damaged");
        Records[id] = {.IdEventChallenge = id,
                       .DeltaID = object.Has("DeltaID") ? object["DeltaID"].Text() : NewId(),
                       .NumWin = object["NumWin"].Int(),
                       .NumLoses = object["NumLoses"].Int(),
                       .OnlyPlayOneTime = object["NotPlayAgain"].Flag(),
                       .LastTimePlayed = engine::DateTime::Parse(object["LastTimePlayed"].Text()).value_or(Today()),
                       .EndChallengeDate = *end};
        if (Records[id].OnlyPlayOneTime) ListIdEventsPlayedOneTimeOnly.push_back(id);
    }
}

void ChallengeHistoricalData::AddToHistoricalData(const ChallengeData& data, Change change) {
    const bool isNew = !Records.Has(data.IdChallenge);
    if (isNew) {
        Records[data.IdChallenge].IdEventChallenge = data.IdChallenge;
        Records[data.IdChallenge].DeltaID = NewId();
    }
    ChallengeRecording& record = Records[data.IdChallenge];
    if (change == Change::Won) ++record.NumWin;
    if (change == Change::Lost) ++record.NumLoses;
    record.OnlyPlayOneTime = data.IsOnlyOneTimePlay;
    if (data.IsOnlyOneTimePlay && !Contains(ListIdEventsPlayedOneTimeOnly, data.IdChallenge))
        ListIdEventsPlayedOneTimeOnly.push_back(data.IdChallenge);
    record.LastTimePlayed = Today();
    if (isNew || change == Change::Joined) record.EndChallengeDate = data.EndChallengeDate;
}

engine::Json ChallengeHistoricalData::GetSaveRecordingData(const ChallengeData& data, Change change) {
    AddToHistoricalData(data, change);
    return engine::Json::Object().Set("ChallengeEventHistorical", Record());
}

bool ChallengeHistoricalData::IsFreeEvent(const ChallengeData& data) const {
    const ChallengeRecording* record = Records.Find(data.IdChallenge);
    return data.IsFirstPlayFree && (!record || !IsSameDate(record->EndChallengeDate, data.EndChallengeDate));
}

bool ChallengeHistoricalData::IsSameDate(engine::DateTime one, engine::DateTime other) {
    return one.Date() == other.Date() && one.Hour() == other.Hour();
}

engine::Json ChallengeHistoricalData::Record() const {
    engine::Json list = engine::Json::List();
    for (const auto& [id, record] : Records)
        list.Add(engine::Json::Object()
                     .Set("IDChallenge", id)
                     .Set("NotPlayAgain", record.OnlyPlayOneTime)
                     .Set("DeltaID", record.DeltaID)
                     .Set("NumWin", record.NumWin)
                     .Set("NumLoses", record.NumLoses)
                     .Set("LastTimePlayed", record.LastTimePlayed.Text())
                     .Set("DisableDate", record.EndChallengeDate.Text()));
    return list;
}

std::string ChallengeHistoricalData::Text() const {
    std::string list;  // its own form: no blanks but those within a record
    for (const engine::Json& record : Record().Items()) list += (list.empty() ? "" : ",") + record.WriteTexts();
    return "[" + list + "]";
}

}  // namespace kickvane
