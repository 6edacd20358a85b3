#include "game/pages/MessageKinds/ShopMessages.h"

#include "engine/scene/SceneObject.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Messages/MessageHelpers.h"

namespace kickvane {

using namespace messages;

namespace {

struct Suggestion {
    MSG_Types type;
    const char *picture, *item;
    int stars;
    ItemTab tab;
    const char* text;
};
constexpr Suggestion Suggestions[] = {
    {MSG_Types::BUY_BOOTS, "Boots", "BootsL1", 0, ItemTab::RESOURCES, "K_MesaggeBoots"},
    {MSG_Types::BUY_TRAINER, "Agent", "TrainAmateur", 1, ItemTab::RESOURCES, "K_GetTrainerTip"},
    {MSG_Types::BUY_DRINK_REL_SKILL, "Drink", "EngHabRel", 0, ItemTab::DRINKS, "K_GetEnergySkillRelPostMatchMessage"},
    {MSG_Types::BUY_DRINK_SKILL, "Drink", "EngHab", 0, ItemTab::DRINKS, "K_GetEnergySkillPostMatchMessage"},
    {MSG_Types::BUY_DRINK, "Drink", "EngMax", 0, ItemTab::DRINKS, "K_MesaggeEnergy"},
    {MSG_Types::BUY_DRINKMAX, "Drink", "Lightning", 0, ItemTab::DRINKS, "K_GetDrinkLightingPostMatchMessage"},
    {MSG_Types::BUY_AGENT, "Agent", "AgentAmateur", 1, ItemTab::RESOURCES, "K_GetAgentTip"},
    {MSG_Types::BUY_AGENT_PRO, "Agent", "AgentPro", 2, ItemTab::RESOURCES, "K_GetAgentTip"},
    {MSG_Types::BUY_AGENT_GAL, "Agent", "AgentExp", 3, ItemTab::RESOURCES, "K_GetAgentTip"},
    {MSG_Types::BUY_TRAINER_PRO, "Agent", "TrainPro", 2, ItemTab::RESOURCES, "K_GetTrainerTip"},
    {MSG_Types::BUY_TRAINER_GAL, "Agent", "TrainExp", 3, ItemTab::RESOURCES, "K_GetTrainerTip"},
};

const Suggestion* Find(MSG_Types type) {
    const auto* found = std::ranges::find(Suggestions, type, &Suggestion::type);
    return found == std::end(Suggestions) ? nullptr : found;
}

}  // namespace

void Message_BUY::Show() {
    const Suggestion* suggestion = Find(m_type);
    const Comprable* item = suggestion ? ShopMNG::Required().FindComprable(suggestion->item) : nullptr;
    if (!item) return;
    engine::SceneObject* picture = MakeItemPicture(suggestion->picture, item->SpriteName(), item->Price());
    for (int star = suggestion->stars + 1; star <= 3; ++star)
        if (auto* dark = picture->ChildOptional("Star_0" + std::to_string(star))) dark->SetActive(false);
    PopUps().ShowPopUpImageOkAndClose(Localized(suggestion->text), Localized("K_Ok"), picture, Listener());
}

void Message_BUY::OnAccept() {
    if (const Suggestion* suggestion = Find(m_type))
        IAPHelper::Instance().BuyItem(suggestion->item, suggestion->tab, this);
    BebidasMNG::Required().OnDrinksLoadedCallback();
    DismissAndFinish();
}

void Message_PERSONAL_TRAINER::Show() {
    constexpr const char* Texts[] = {"K_SkillsPowerPostMatchMessage", "K_SkillsTechniquePostMatchMessage",
                                     "K_SkillsFreeKicksPostMatchMessage", "K_SkillsVisionPostMatchMessage"};
    const int skill = static_cast<int>(m_type) - static_cast<int>(MSG_Types::TRAINER_POWER);
    if (skill >= 0 && skill < 4) m_text = Localized(Texts[skill]);
    PopUps().ShowPopUpImageOkAgentType(
        m_text, "", Localized("K_Ok"),
        MakeItemPicture("MsgAgentOrTrainer", EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer()), Listener());
}

}  // namespace kickvane
