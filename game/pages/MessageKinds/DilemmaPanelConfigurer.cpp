#include "game/pages/MessageKinds/DilemmaPanelConfigurer.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/system/Basics/Wordings.h"
#include "game/widgets/Bars/BarKinds.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"
#include "game/widgets/PopUps/PopUpConfig.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(DilemmaPanelConfigurer);

// Who it is that wants him, of his club or of his country.
struct Suitor {
    const char *picture, *wish;
};
Suitor SuitorOf(std::string_view relation) {
    using Bars = PopUpBarConfig;
    if (relation == Bars::FANS || relation == Bars::NAT_FANS) return {"DilemmaFans", "K_Dilemma_Fans"};
    if (relation == Bars::TEAM || relation == Bars::NAT_TEAM) return {"DilemmaTeam1", "K_Dilemma_Team"};
    if (relation == Bars::SPONSORS) return {"DilemmaSponsors", "K_Dilemma_Sponsors"};
    return {"DilemmaCoach1", "K_Dilemma_Coach"};
}

}  // namespace

void DilemmaPanelConfigurer::SetReferences() {
    m_left.button = Find<engine::Button>("Container_Dilemma/ButtonDilemma1");
    m_right.button = Find<engine::Button>("Container_Dilemma/ButtonDilemma2");
}

void DilemmaPanelConfigurer::SetDilemmaConfig(const std::string& relation1, const std::string& relation2, Action accept,
                                              Action cancel) {
    SetReferences();
    ClearUpdaters();  // of a dilemma that nobody answered
    Find<engine::Label>("Container_Dilemma/Title/Label_Title")->SetKey(Wordings::Next("K_Dilemma_Title"));
    Find<engine::Label>("Container_Dilemma/Label_Txt")->SetKey(Wordings::Next("K_Dilemma_Text"));
    SetRelationUpdater(m_left, relation1, "SpriteDilemma1");
    SetRelationUpdater(m_right, relation2, "SpriteDilemma2");
    ShowChange(m_left, "Gain", relation1, Gain);
    ShowChange(m_left, "Loss", relation2, Loss);
    ShowChange(m_right, "Gain", relation2, Gain);
    ShowChange(m_right, "Loss", relation1, Loss);
    m_left.button->Tapped.Add(this, std::move(accept));
    m_right.button->Tapped.Add(this, std::move(cancel));
}

void DilemmaPanelConfigurer::SetRelationUpdater(Side& side, const std::string& relation, const char* picture) {
    const BarKind* kind = FindBarKind(relation);
    if (!kind || !kind->updater) return;
    engine::SceneObject& button = side.button->Object();
    button.Find<engine::Label>("Progress_Bar/Label_Relation")->SetKey(kind->key);
    button.Find<engine::Sprite>("Progress_Bar/Icon")->SetSprite(kind->icon);
    button.Find<engine::Sprite>(picture)->SetSprite(SuitorOf(relation).picture);
    button.Find<engine::Label>("Label_Wish")->SetKey(Wordings::Next(SuitorOf(relation).wish));
    side.updater = kind->AddUpdater(button);
    side.updater->SetPersistantChanges();
}

void DilemmaPanelConfigurer::ShowChange(const Side& side, const char* place, const std::string& relation,
                                        float points) {
    const engine::SceneObject& change = *side.button->Object().Child(place);
    if (const BarKind* kind = FindBarKind(relation)) change.Find<engine::Sprite>("Icon")->SetSprite(kind->icon);
    WriteChange(*change.Find<engine::Label>("Label_Change"), RelacionesMNG::Required().ShownChange(relation, points));
}

void DilemmaPanelConfigurer::EnableButtons() {
    for (const Side* side : {&m_left, &m_right}) {
        side->button->SetInteractive(true);
        side->button->Require<engine::TapArea>().SetEnabled(true);
    }
}

// The side that was taken keeps its colours.
void DilemmaPanelConfigurer::DisableButtons() {
    for (const Side* side : {&m_left, &m_right}) {
        const bool isChosen = side->button == engine::Button::Current();
        side->button->SetInteractive(isChosen);
        side->button->Require<engine::TapArea>().SetEnabled(false);
        side->button->Tapped.RemoveAllOf(this);
    }
}

void DilemmaPanelConfigurer::SetUpdatersUnitDuration(float left, float right) {
    if (m_left.updater) m_left.updater->SetUnitDuration(left);
    if (m_right.updater) m_right.updater->SetUnitDuration(right);
}

void DilemmaPanelConfigurer::Hide() {
    ClearUpdaters();
    Object().SetActive(false);
}

void DilemmaPanelConfigurer::ClearUpdaters() {
    for (const Side* side : {&m_left, &m_right}) {
        side->button->Tapped.RemoveAllOf(this);
        if (side->updater) side->button->Object().Remove(side->updater);
    }
}

}  // namespace kickvane
