#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/OrderedMap.h"
#include "engine/storage/Json.h"

namespace kickvane {

class ChallengeData;

// Every event that the player ever joined.
class ChallengeHistoricalData {
public:
    struct ChallengeRecording {
        std::string IdEventChallenge, DeltaID;
        int NumWin = 0, NumLoses = 0;
        bool OnlyPlayOneTime = false;
        engine::DateTime LastTimePlayed;    // a day
        engine::DateTime EndChallengeDate;  // tells the edition
    };

    ChallengeHistoricalData() = default;
    explicit ChallengeHistoricalData(const engine::Json& list);

    engine::OrderedMap<std::string, ChallengeRecording> Records;
    std::vector<std::string> ListIdEventsPlayedOneTimeOnly;

    bool HasChallenge(const std::string& id) const { return Records.Has(id); }
    // A run belongs to the edition in which it began, also when it ends after that.
    enum class Change { Joined, Played, Won, Lost };
    void AddToHistoricalData(const ChallengeData& data, Change change);
    engine::Json GetSaveRecordingData(const ChallengeData& data, Change change);
    engine::Json Record() const;
    bool IsFreeEvent(const ChallengeData& data) const;
    // The same hour of the same day.
    static bool IsSameDate(engine::DateTime one, engine::DateTime other);
    std::string Text() const;
};

}  // namespace kickvane
