// Achievements, and the newspaper's highlights in all languages.
#include "game/career/Achievements/Achievement.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

using engine::Json;

namespace {

std::vector<float> NumbersOf(const Json& list) {
    std::vector<float> numbers;
    for (const Json& item : list.Items()) numbers.push_back(item.Float());
    return numbers;
}

// There is no such relation any more, but old tables and files know it.
bool IsOfGirlfriend(int id, const std::string& type, const std::string& parameter) {
    return id == 16 || id == 25 || type == "Girlfriend" || (type == "SocialMaxed" && parameter == "girlfriend");
}

}  // namespace

Json JsonSerializer::SerializePlayerAchievements(const std::vector<Achievement*>& achievements) {
    Json list = Json::List();
    for (const Achievement* achievement : achievements) {
        const AchievementProgress& progress = achievement->Progress();
        list.Add(Json::Object()
                     .Set("ID", progress.ID)
                     .Set("CurrentStep", progress.CurrentStep)
                     .Set("Completed", progress.Completed)
                     .Set("Collected", progress.Collected)
                     .Set("Finished", progress.Finished)
                     .Set("Untold", progress.Untold));
    }
    return list;
}

std::vector<AchievementProgress> JsonSerializer::DeserializePlayerAchievements(const Json& node) {
    std::vector<AchievementProgress> list;
    for (const Json& element : node.Items())
        list.push_back({.ID = element["ID"].Int(),
                        .CurrentStep = element["CurrentStep"].Int(),
                        .Completed = element["Completed"].Flag(),
                        .Collected = element["Collected"].Flag(),
                        .Finished = element["Finished"].Flag(),
                        .Untold = element["Untold"].Flag()});
    return list;
}

std::unique_ptr<Achievement> JsonSerializer::DeserializeAchievement(const Json& node) {
    if (IsOfGirlfriend(node["ID"].Int(), node["Type"].Text(), node["ExtraParam"].Text())) return nullptr;
    std::vector<int> steps;
    for (const Json& step : node["Steps"].Items()) steps.push_back(step.Int());
    return Achievement::NewAchievement({.ID = node["ID"].Int(),
                                        .Type = node["Type"].Text(),
                                        .Description = node["Description"].Text(),
                                        .MaxSteps = node["MaxSteps"].Int(),
                                        .Steps = std::move(steps),
                                        .ExpReward = NumbersOf(node["ExpReward"]),
                                        .CoinReward = NumbersOf(node["CoinReward"]),
                                        .EnergyReward = NumbersOf(node["EnergyReward"]),
                                        .GemsReward = NumbersOf(node["GemsReward"]),
                                        .ExtraParam = node["ExtraParam"].Text()});
}

std::map<std::string, std::string> JsonSerializer::DesearilizeHighlight(const Json& node) {
    std::map<std::string, std::string> texts;
    for (const Json& element : node.Items())
        if (element["LANG"].Text().empty() || !texts.emplace(element["LANG"].Text(), element["TEXT"].Text()).second)
            throw engine::JsonError("A highlight names no language, or one twice");
    return texts;
}

}  // namespace kickvane
