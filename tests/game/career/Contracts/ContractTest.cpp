#include "game/career/Contracts/Contract.h"

#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

namespace {

class ContractTest : public CareerTest {
protected:
    static void SetLevel(int level) { Player().SetLevel(level); }
};

}  // namespace

TEST_F(ContractTest, BonusesFollowTheLevel) {
    SetLevel(2);
    const int goals[] = {25,  25,  50,  75,  75,  75,  100, 125, 125, 125, 150,
                         175, 175, 175, 200, 225, 225, 225, 250, 275, 275};
    const int assists[] = {5, 5, 5, 10, 10, 10, 10, 10, 15, 15, 15, 15, 15, 20, 20, 20, 20, 20, 25, 25, 25};
    for (int level = 0; level <= 20; ++level) {
        EXPECT_EQ(Contract::GetBaseGoalBonus(level), goals[level]) << "level " << level;
        EXPECT_EQ(Contract::GetBaseAssistBonus(level), assists[level]) << "level " << level;
    }
    SetLevel(1);
    EXPECT_EQ(Contract::GetBaseAssistBonus(10), 0);
}

TEST_F(ContractTest, WagesFollowTheClub) {
    struct Case {
        int strength, wages[5];
    };
    const int levels[] = {1, 2, 5, 10, 20};
    auto teams = std::make_shared<EquipoMap>();
    const Case cases[] = {{35, {62, 75, 112, 175, 300}},    {60, {212, 225, 262, 325, 450}},
                          {75, {388, 400, 438, 500, 625}},  {80, {550, 562, 600, 662, 788}},
                          {90, {875, 888, 925, 988, 1112}}, {95, {1038, 1050, 1088, 1150, 1275}}};
    for (const Case& one : cases)
        (*teams)[one.strength] = std::make_shared<Equipo>(EquipoData{.id = one.strength, .fuerza = one.strength}, 1);
    The<DataManager>().SetEquipos(teams);
    for (const Case& one : cases)
        for (int i = 0; i < 5; ++i) {
            SetLevel(levels[i]);
            EXPECT_EQ(Contract::GetBaseSalaryFromTeamId(one.strength), one.wages[i])
                << "strength " << one.strength << ", level " << levels[i];
        }
}

TEST_F(ContractTest, TheFirstContract) {
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    EXPECT_EQ(contract.BaseSalary, 62);
    EXPECT_EQ(contract.CurrentSalary, 62);
    EXPECT_EQ(contract.MaxSalary, 78);
    EXPECT_EQ(contract.CurrentGoalsBonus, 25);
    EXPECT_EQ(contract.CurrentAssistsBonus, 0);
}

TEST_F(ContractTest, OldFilesAreBroughtUpToDate) {
    const auto read = [](const char* text) {
        return JsonSerializer::DeserializeContract(engine::Json::ParseOrThrow(text));
    };
    const char* const beforeBalance = R"({"BaseSalary":"1000", "CurrentSalary":"1000", "CurrentGoalBonus":"100",
                                          "CurrentAssistsBonus":"40", "MaxSalaryMultiplier":"1.25"})";
    const auto old = read(beforeBalance);
    EXPECT_EQ(old->BaseSalary, 500);
    EXPECT_EQ(old->CurrentSalary, 500);
    EXPECT_EQ(old->CurrentGoalsBonus, 50);
    EXPECT_EQ(old->CurrentAssistsBonus, 20);
    const auto generous = read(R"({"BaseSalary":"1000", "CurrentSalary":"1000", "MaxSalaryMultiplier":"1.5",
                                   "AppliedBalanceMultiplier":"true"})");
    EXPECT_EQ(generous->CurrentSalary, 833);
    SetLevel(9);
    EXPECT_EQ(read(beforeBalance)->CurrentAssistsBonus, 15);
}

TEST_F(ContractTest, WhatHeSignedForHoldsAfterARestart) {
    SetLevel(9);
    Player().SaveData();
    Contract& agreed = *The<ProgressionMNG>().GetContract();
    agreed.SetBaseSalary(575);
    agreed.SetCurrent({.salary = 644, .goals = 110, .assists = 12});
    The<ProgressionMNG>().SaveContractData();
    const std::string before = agreed.Text();
    Restart();
    Contract& kept = *The<ProgressionMNG>().GetContract();
    kept.CurrentSalaryMultiplier = 1;  // isn't stored
    EXPECT_EQ(kept.Text(), before);
}

TEST_F(ContractTest, ALevelRaisesWhatTalksMayReach) {
    Player().AddExperience(80, "test");
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    EXPECT_EQ(contract.BaseSalary, Contract::GetBaseSalaryFromTeamId(Player().EquipoID()));
    EXPECT_EQ(contract.CurrentSalary, 62);
    EXPECT_EQ(contract.MaxGoalsBonus, 50);
    EXPECT_EQ(Player().NegotiationRetriesRemaining(), 3);
}
