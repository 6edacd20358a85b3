#include "game/widgets/Parts/TeamComparison.h"

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using engine::SceneObject;

namespace {

// Degrees to which an arrow that points up is turned.
constexpr float Up = 0, Down = 180, Inwards = 90;

void ShowArrow(SceneObject& side, const std::string& row, float degrees, std::string_view color) {
    auto* arrow = side.Find<engine::Sprite>(row + "/Icon_Arrow/Sprite_Arrow");
    arrow->Object().SetLocalEuler({0, 0, degrees});
    arrow->SetColor(Colors::GetColor(color));
}

engine::Color ColorOf(bool isPlayers) {
    return Colors::GetColor(isPlayers ? Colors::ColorBlue01Team : Colors::ColorOrange01Team);
}

}  // namespace

SceneObject* TeamComparison::Side(bool left) const {
    return m_card->Child(left ? "Panel_Info_Teams/Container_Data_Player_Left"
                              : "Panel_Info_Teams/Container_Data_Player_Right");
}

void TeamComparison::FillTeamsSkills(bool playerIsLocal) {
    DifficultyMNG::Required().Calculate();
    CheckStrongerRival();

    int leftSum = 0, rightSum = 0;
    m_playerIsLocal = playerIsLocal;
    const auto asItIs = [](int number) { return std::to_string(number); };
    for (const auto& [skill, name] : FourSkills) {
        const auto [player, rival] = Of(skill);
        const int left = playerIsLocal ? player : rival, right = playerIsLocal ? rival : player;
        FillTeamSkill(engine::format("Base_Skill_{}", name), left, right, asItIs);
        leftSum += left;
        rightSum += right;
    }
    FillTeamSkill("Base_Skill_Total", leftSum, rightSum, &HabilidadesMNG::ShownAverage);
    for (const bool left : {true, false}) {
        const bool isPlayers = left == playerIsLocal;
        auto* whose = Side(left)->Find<engine::Label>("Label_Whose");
        whose->SetKey(isPlayers ? "K_You" : "K_Rival");
        whose->SetColor(ColorOf(isPlayers));
    }
}

TeamComparison::Skills TeamComparison::Of(SkillTypes skill) {
    return {HabilidadesMNG::Shown(HabilidadesMNG::Required().GetSkill(skill)),
            HabilidadesMNG::Shown(DifficultyMNG::Required().RivalSkill(skill) * 100)};
}

bool TeamComparison::CanTrain() {
    return PlayerMNG::Required().EnergyPieces() >= OvValues::TRAINING_ENERGY_COST &&
           HabilidadesMNG::Required().CheckEntrenar() && EntrenamientoMNG::Required().HasMuchToTrain();
}

void TeamComparison::CheckStrongerRival() {
    SceneObject& warning = *m_card->Child("Container_Message");
    warning.SetActive(DifficultyMNG::Required().IsRivalClearlyStronger() &&
                      !GuideProgress::Required().PlayingTutorial());
    warning.Find<engine::Label>("Label")->SetKey(CanTrain() ? "K_Home_StrongRival_Train" : "K_Home_StrongRival");
}

void TeamComparison::FillTeamSkill(const std::string& row, int left, int right, std::string (*shown)(int)) {
    const auto write = [&](SceneObject& side, int value, bool isPlayers) {
        auto* number = side.Find<engine::Label>(row + "/Label_Num");
        number->SetText(shown(value));
        number->SetColor(ColorOf(isPlayers));
    };
    SceneObject &leftSide = *Side(true), &rightSide = *Side(false);
    write(leftSide, left, m_playerIsLocal);
    write(rightSide, right, !m_playerIsLocal);
    if (left == right) {
        ShowArrow(leftSide, row, -Inwards, Colors::ColorLabel03);
        ShowArrow(rightSide, row, Inwards, Colors::ColorLabel03);
        return;
    }
    ShowArrow(left > right ? leftSide : rightSide, row, Up, Colors::ColorGreen01);
    ShowArrow(left > right ? rightSide : leftSide, row, Down, Colors::ColorRed01);
}

engine::Task<> TeamComparison::ShowUntilTouch() {
    m_card->Child("Panel_Info_Teams")->SetActive(true);
    co_await WaitForTap();
    Close();
}

void TeamComparison::Close() { m_card->Child("Panel_Info_Teams")->SetActive(false); }

}  // namespace kickvane
