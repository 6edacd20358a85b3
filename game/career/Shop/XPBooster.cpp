#include "game/career/Shop/XPBooster.h"

#include <array>

#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

namespace {
struct XPKind {
    const char* name;
    float increment;
    int matches;
    const char *sprite, *label;
};
constexpr std::array XPKinds{
    XPKind{"BoosterXPx1", 1.5F, XPBooster::DURATION_BOOSTERXP_X2, "Booster_Xp_Little", "x1.5"},
    XPKind{"BoosterXPx2", 2, XPBooster::DURATION_BOOSTERXP_X4, "Booster_Xp_Medium", "x2"},
    XPKind{"BoosterXPx4", 4, XPBooster::DURATION_BOOSTERXP_X8, "Booster_Xp_Big", "x4"},
};
constexpr XPKind NoKind{"", 1, 1, "", ""};

const XPKind& KindOf(const std::string& name) {
    for (const XPKind& kind : XPKinds)
        if (name == kind.name) return kind;
    return NoKind;
}

const CareerFile XPBoosterFile("XPBooster");
}  // namespace

XPBooster::XPBooster(std::string name)
    : NameBooster(std::move(name)),
      IncrementXP(GetBoosterXPIncrement(NameBooster)),
      TotalMatchDuration(GetBoosterXPMatchDuration(NameBooster)),
      CurrentMatchDuration(TotalMatchDuration) {}

bool XPBooster::IsKind(const std::string& name) { return &KindOf(name) != &NoKind; }
float XPBooster::GetBoosterXPIncrement(const std::string& name) { return KindOf(name).increment; }
int XPBooster::GetBoosterXPMatchDuration(const std::string& name) { return KindOf(name).matches; }
std::string XPBooster::FromItemIDSToNameSprite(const std::string& name) { return KindOf(name).sprite; }
std::string XPBooster::FromItemIDSToKLabel(const std::string& name) { return engine::Localized(KindOf(name).label); }

void XPBooster::SaveData(const List& boosters) { XPBoosterFile.Save(JsonSerializer::SerializeXPBooster(boosters)); }

XPBooster::List XPBooster::LoadData(int profile) {
    List boosters;
    if (!XPBoosterFile.Load(
            profile, [&](const engine::Json& record) { boosters = JsonSerializer::DeserializeXPBooster(record); }))
        boosters.clear();
    return boosters;
}

}  // namespace kickvane
