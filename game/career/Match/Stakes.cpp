#include "game/career/Match/Stakes.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/XPBooster.h"

namespace kickvane {

namespace {

const CareerFile StakesFile("Stakes");
constexpr const char *Energy = "EnergyPieces", *Talks = "Talks", *Trust = "Trust", *Coins = "Coins",
                     *BoosterMatch = "BoosterMatch";  // the others are called as in the codes of gifts

engine::Json LoadStakes() {
    constexpr int Most = 100;  // far above what a match can take
    engine::Json stakes = engine::Json::List();
    StakesFile.Load(CareerFile::Profile(), [&](const engine::Json& record) {
        if (!record.IsList() || record.Count() > Most) throw engine::JsonError("it is no list of stakes");
        stakes = record;
    });
    return stakes;
}

void Put(const char* kind, const std::string& value) {
    if (!PlayerMNG::Required().PlayerStatsLoaded()) return;  // the guide's first match has no career yet
    // An event's match counts as lost when the game ends in it, and isn't played anew.
    if (PartidoMNG::IsEventMatch()) return;
    StakesFile.Save(LoadStakes().Add(engine::format("{},{}", kind, value)));
}

void PutAmount(const char* kind, int amount) {
    if (amount > 0) Put(kind, std::to_string(amount));
}

void GiveBackBoosterMatch(const std::string& name) {
    PlayerMNG& player = PlayerMNG::Required();
    const bool isWornOut = !player.HasBoughtThisXPBooster(name);
    if (isWornOut) player.AddNewXPBooster(name);
    if (XPBooster* booster = player.SearchXPBoosterBought(name))
        booster->CurrentMatchDuration = isWornOut ? 1 : booster->CurrentMatchDuration + 1;
    player.SaveAllXPBooster();
}

}  // namespace

void Stakes::PutEnergy(int pieces) { PutAmount(Energy, pieces); }
void Stakes::PutBoosterMatch(const std::string& booster) { Put(BoosterMatch, booster); }
void Stakes::PutTactic(const std::string& tactic) { Put("Tacticbooster", tactic); }
void Stakes::PutTalks() { PutAmount(Talks, 1); }
void Stakes::PutTrust(int points) { PutAmount(Trust, points); }
void Stakes::PutCoins(int coins) { PutAmount(Coins, coins); }
void Stakes::PutGems(int gems) { PutAmount("Gems", gems); }

void Stakes::Settle() { StakesFile.Remove(); }

engine::Event<const std::string&>& Stakes::OnLeftHalfway() {
    static engine::Event<const std::string&> event;
    return event;
}

void Stakes::GiveBack() {
    const engine::Json stakes = LoadStakes();
    if (stakes.Count() == 0) return;
    const engine::Files::Together together;
    Settle();
    std::string news;
    for (const engine::Json& stake : stakes.Items()) {
        const auto parts = engine::Split(stake.Text() + ",", ',');
        const int amount = engine::ToInt(parts[1]);
        if (parts[0] == Energy || parts[0] == Talks) news = engine::Localized("K_LeftHalfway");
        if (parts[0] == Coins) news = engine::Localized("K_LeftBet", engine::LocalizedNumber(amount));
        if (parts[0] == BoosterMatch) {
            GiveBackBoosterMatch(parts[1]);
        } else if (parts[0] == Talks) {
            PlayerMNG::Required().GiveBackNegotiation();
        } else if (parts[0] == Trust) {
            RelacionesMNG::Required().IncrementarRelacion(RelacionesMNG::COACH, static_cast<float>(amount));
        } else {
            CrateLocalRewardFlow::ApplyOneGift(Gift::Of(stake.Text()));
        }
    }
    if (!news.empty()) OnLeftHalfway()(news);
}

}  // namespace kickvane
