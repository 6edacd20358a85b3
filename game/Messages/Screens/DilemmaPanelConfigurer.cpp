/*
 * Fills the two sides of a dilemma, each with the relation it concerns and the action behind its
 * button. SetDilemmaConfig has to come first: it looks up the buttons, which the other methods use
 * without checking them. It clears what an earlier dilemma left, then dresses each side and
 * connects its tap. DisableButtons ends the choice, and Hide clears both sides and switches the
 * panel off.
 */
#include "game/Messages/Screens/DilemmaPanelConfigurer.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/Menus/PopUps/BarKinds.h"
#include "game/Menus/PopUps/PopUpConfig.h"
#include "game/Menus/Updaters/ProgressBarUpdater.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(DilemmaPanelConfigurer);

// The national variants share the picture of their club counterparts; whatever isn't fans, team or
// sponsors gets the coach.
const char* PictureOf(std::string_view relation) {
    using Bars = PopUpBarConfig;
    if (relation == Bars::FANS || relation == Bars::NAT_FANS) return "DilemmaFans";
    if (relation == Bars::TEAM || relation == Bars::NAT_TEAM) return "DilemmaTeam1";
    return relation == Bars::SPONSORS ? "DilemmaSponsors" : "DilemmaCoach1";
}

}  // namespace

void DilemmaPanelConfigurer::SetReferences() {
    m_left.button = Find<engine::Button>("Container_Dilemma/ButtonDilemma1");
    m_right.button = Find<engine::Button>("Container_Dilemma/ButtonDilemma2");
}

void DilemmaPanelConfigurer::SetDilemmaConfig(const std::string& relation1, const std::string& relation2, Action accept,
                                              Action cancel) {
    // Clear works on the buttons, so they must be found before it runs.
    SetReferences();
    Clear();  // of a dilemma that nobody answered
    SetRelation(m_left, relation1, "SpriteDilemma1");
    SetRelation(m_right, relation2, "SpriteDilemma2");
    // Registered under this object, so that RemoveAllOf(this) takes off these actions and leaves
    // other listeners alone.
    m_left.button->Tapped.Add(this, std::move(accept));
    m_right.button->Tapped.Add(this, std::move(cancel));
}

void DilemmaPanelConfigurer::SetRelation(Side& side, const std::string& relation, const char* picture) {
    const BarKind* kind = FindBarKind(relation);
    // A relation without a bar leaves the side's label, icon and picture as they were; its button
    // still gets its action.
    if (!kind || !kind->updater) return;
    engine::SceneObject& button = side.button->Object();
    button.Find<engine::Label>("Progress_Bar/Label_Relation")->SetKey(kind->key);
    button.Find<engine::Sprite>("Progress_Bar/Icon")->SetSprite(kind->icon);
    button.Find<engine::Sprite>(picture)->SetSprite(PictureOf(relation));
    // The updater is made anew for each dilemma and added to the button, which is why Clear has to
    // remove the previous one.
    side.updater = dynamic_cast<ProgressBarUpdater*>(button.Add(kind->updater()));
    side.updater->SetPersistantChanges();
}

// Doesn't bring back actions that DisableButtons has removed; for those SetDilemmaConfig must run
// again.
void DilemmaPanelConfigurer::EnableButtons() {
    for (const Side* side : {&m_left, &m_right}) {
        side->button->SetInteractive(true);
        side->button->Get<engine::TapArea>()->SetEnabled(true);
    }
}

// The side that was taken keeps its colours.
void DilemmaPanelConfigurer::DisableButtons() {
    for (const Side* side : {&m_left, &m_right}) {
        // Interactivity and taps are switched apart: after a tap on the left button it stays
        // interactive while the right one doesn't, yet neither takes another tap.
        const bool isChosen = side->button == engine::Button::Current();
        side->button->SetInteractive(isChosen);
        side->button->Get<engine::TapArea>()->SetEnabled(false);
        side->button->Tapped.RemoveAllOf(this);
    }
}

void DilemmaPanelConfigurer::SetUpdatersUnitDuration(float left, float right) {
    // A side whose relation has no bar has no updater to set.
    if (m_left.updater) m_left.updater->SetUnitDuration(left);
    if (m_right.updater) m_right.updater->SetUnitDuration(right);
}

void DilemmaPanelConfigurer::Hide() {
    Clear();
    Object().SetActive(false);
}

void DilemmaPanelConfigurer::Clear() {
    for (const Side* side : {&m_left, &m_right}) {
        side->button->Tapped.RemoveAllOf(this);
        if (side->updater) side->button->Object().Remove(side->updater);
    }
}

}  // namespace kickvane
