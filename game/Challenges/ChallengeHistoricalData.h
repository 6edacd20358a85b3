#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/OrderedMap.h"

namespace engine {
class Json;
}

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
    using RecordMap = engine::OrderedMap<std::string, std::string>;  // texts to store, by name

    ChallengeHistoricalData() = default;
    explicit ChallengeHistoricalData(const engine::Json& list);

    engine::OrderedMap<std::string, ChallengeRecording> Records;
    std::vector<std::string> ListIdEventsPlayedOneTimeOnly;

    bool HasChallenge(const std::string& id) const { return Records.Has(id); }
    void AddToHistoricalData(const ChallengeData& data, bool countResult = false, bool won = false);
    RecordMap GetSaveRecordingData(const ChallengeData& data, bool countResult = false, bool won = false);
    bool IsFreeEvent(const ChallengeData& data) const;
    // The same hour of the same day.
    static bool IsSameDate(engine::DateTime one, engine::DateTime other);
    std::string Text() const;
};

}  // namespace kickvane
