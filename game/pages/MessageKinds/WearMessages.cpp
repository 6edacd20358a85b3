#include "game/pages/MessageKinds/WearMessages.h"

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Saving/GuideKeys.h"

namespace kickvane {

using namespace messages;

// --- luxury

int Message_REPAIRLUXURY::CalculatePriority() {
    const auto good = LujoMNG::Required().CheckRepararLujo();
    m_good = good.value_or("");
    return MessagesPriorities::NOT_NOW + (good ? MessagesPriorities::REPAIR_LUXURY : 0);
}

void Message_REPAIRLUXURY::Show() {
    PopUps().ShowPopUpImageOkAndCancel(m_text, Localized("K_RepairLuxury"), Localized("K_Ok"), Localized("K_Cancel"),
                                       NameToSpritesAndLocatizationDB::getSpriteName(m_good),
                                       OvPopUpMNG::AtlasID::LUXURY, Listener());
}

void Message_REPAIRLUXURY::OnAccept() {
    Message_Base::OnAccept();
    GoToLuxury(m_good);
    DismissAndFinish();
}

// --- boots

namespace {
bool IsFirstPair() { return Settings::GetInt(Keys::FIRST_BOOTS_BROKEN(), -1) == -1; }
}  // namespace

int Message_RUNOUT_BOOTS::CalculatePriority() {
    constexpr int Never = -1000;
    const bool isTime = ItemsMNG::Required().LacksFirstPair() && !TutorialManager::Required().PlayingTutorial();
    return (isTime ? MessagesPriorities::RUNOUT_BOOTS : Never) + Jitter();
}

// The pair comes back for one match: the lesson that follows takes it from the shelf.
void Message_RUNOUT_BOOTS::Show() {
    PopUps().ShowGirlPopUpOk(m_text, "", Localized("K_Ok"), Listener());
    if (IsFirstPair())
        ItemsMNG::Required().RegaloItem(Settings::GetText(Keys::FIRST_BOOTS_BROKEN_ID(), "Boots_Common_01_L0"), 1);
}

void Message_RUNOUT_BOOTS::OnAccept() {
    Close();
    if (IsFirstPair()) TutorialManager::Required().StartBootsLostTutorial();
    OnFinish();
}

// --- helpers

namespace {
// From his sixteenth match on, as he knows by then what they are for.
int PriorityOfLastMatch(int matchesLeft, int priority) {
    const bool isTime = matchesLeft == 1 && Season().PartidosAcumulados() > 15;
    return (isTime ? priority : 0) + Jitter();
}
}  // namespace

int Message_RUNOUT_TRAINER::CalculatePriority() {
    return PriorityOfLastMatch(EntrenadorPersonalMNG::Required().getCurrentTrainerRest(),
                               MessagesPriorities::RUNOUT_TRAINER);
}

void Message_RUNOUT_TRAINER::Generate() {
    const auto& trainers = EntrenadorPersonalMNG::Required();
    Say(trainers.HasAnother() ? "K_RunOutOfTrainer_Next" : "K_RunOutOfTrainerPostMatchMessage");
    if (const auto* hired = trainers.GetCurrentEquipedTrainer()) m_picture = hired->SpriteName();
}

int Message_RUNOUT_AGENT::CalculatePriority() {
    return PriorityOfLastMatch(AgentePersonalMNG::Required().getCurrentAgenteRest(), MessagesPriorities::RUNOUT_AGENT);
}

void Message_RUNOUT_AGENT::Generate() {
    const auto& agents = AgentePersonalMNG::Required();
    Say(agents.HasAnother() ? "K_RunOutOfAgent_Next" : "K_RunOutOfAgentPostMatchMessage");
    if (const auto* hired = agents.GetCurrentEquipedAgent()) m_picture = hired->SpriteName();
}

}  // namespace kickvane
