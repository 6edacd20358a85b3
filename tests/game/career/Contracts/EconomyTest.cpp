#include <cstdio>

#include "engine/storage/Json.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/career/World/JsonSerializer.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

class EconomyTest : public CareerTest {
protected:
    static void Become(int level, int sponsors) {
        auto& patrons = The<PatrocinadoresMNG>();
        if (Player().Level() == level && patrons.getTotalDesbloqueados() == sponsors) return;
        CareerFile("Sponsors").Save(JsonSerializer::SerializePatrocinadores(patrons).Set("nextPatron", sponsors + 1));
        patrons.LoadData(0);
        Player().SetLevel(level);
        The<ProgressionMNG>().UpdateContract();
    }
    static int Answer(const std::string& formula, const std::string& about) {
        const int number = engine::ToInt(about, 0);
        if (formula == "price") return Shop().FindComprable(about)->Price();
        if (formula == "gems")
            return std::max(1, static_cast<int>(OvValues::GetGemRatio(number) * static_cast<float>(number)));
        if (formula == "goal") return Contract::GetBaseGoalBonus(number);
        for (const auto& [id, team] : The<DataManager>().Equipos())
            if (team->Fuerza() == number) return Contract::GetBaseSalaryFromTeamId(id);
        throw std::runtime_error("the world has no team of strength " + about);
    }
};

// The checks of the economy's tables count with formulas of their own.
TEST_F(EconomyTest, TheTablesAreCheckedWithTheGamesPricesAndWages) {
    The<ProgressionMNG>().UpdateContract();
    const std::unique_ptr<FILE, int (*)(FILE*)> examples(popen("python3 -B tools/data/economy/economy_tables.py", "r"),
                                                         pclose);
    char formula[16], about[64];
    int level = 0, sponsors = 0, answer = 0, count = 0;
    for (; std::fscanf(examples.get(), "%15s %63s %d %d %d", formula, about, &level, &sponsors, &answer) == 5;
         ++count) {
        Become(level, sponsors);
        EXPECT_EQ(Answer(formula, about), answer) << formula << " of " << about << " at level " << level;
    }
    EXPECT_GT(count, 100);
}

}  // namespace
}  // namespace kickvane
