#include "game/pages/NewCareer/NationPicker.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Nacion.h"
#include "game/pages/NewCareer/ButtonNation.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(NationPicker);

int ContinentCount() { return FootballWorld::Current().Continentes().Size(); }

void PlaySwipe() { SoundMNG::Required().SoundSfxSwipeNations(); }

}  // namespace

void NationPicker::OnCreated() {
    m_grid = Find<engine::Grid>("ScrollView_Nations/Grid");
    m_centre = Find<engine::CentreOnChild>("ScrollView_Nations/Grid");
    m_centre->Centring.Add(this, &NationPicker::GridNationsOnCenter);
    Find<engine::ScrollView>("ScrollView_Nations")->DragStarted.Add(this, [] { PlaySwipe(); });
    Find<engine::Button>("Container_Continent/Button_Next")->Tapped.Add(this, &NationPicker::NextContinentClick);
    Find<engine::Button>("Container_Continent/Button_Prev")->Tapped.Add(this, &NationPicker::PrevContinentClick);
}

void NationPicker::Show(const Nacion& nation, NationsOf nations) {
    m_nationsOf = std::move(nations);
    Continent = nation.ContinenteID();
    Nation = nation.ID();
    ShowContinent();
    m_centre->CentreOn(FillNations(Nation));
}

void NationPicker::ShowContinent() {
    if (const auto* continent = FootballWorld::Current().Continentes().Find(Continent))
        Find<engine::Label>("Container_Continent/Label_Continent")->SetKey("K_Continent" + (*continent)->TLA());
    Find<engine::Button>("Container_Continent/Button_Next")->SetInteractive(Continent < ContinentCount());
    Find<engine::Button>("Container_Continent/Button_Prev")->SetInteractive(Continent > 1);
}

void NationPicker::TurnContinent(int step) {
    const int next = Continent + step;
    if (next < 1 || next > ContinentCount()) return;
    Continent = next;
    ShowContinent();
    if (engine::SceneObject* first = FillNations(0)) return m_centre->CentreOn(first);
    Nation = 0;
    Chosen();
}

// The wanted nation's button, or the first one.
engine::SceneObject* NationPicker::FillNations(int wanted) {
    engine::SceneObject& row = m_grid->Object();
    row.DestroyChildren();
    engine::SceneObject* chosen = nullptr;
    std::vector<const Nacion*> nations = m_nationsOf(Continent);
    std::ranges::sort(nations, [](const Nacion* a, const Nacion* b) {
        return engine::Localization::Compare(engine::Localized(a->TLA()), engine::Localized(b->TLA())) < 0;
    });
    for (const Nacion* nation : nations) {
        engine::SceneObject* button = engine::Instantiate(m_nationTemplate, &row);
        button->Find<engine::Label>("Label_Country")->SetKey(nation->TLA());
        button->Require<ButtonNation>().Init(nation->ID(),
                                             [this](int, engine::SceneObject* tapped) { BtNationClick(tapped); });
        if (!chosen || nation->ID() == wanted) chosen = button;
    }
    m_grid->Reposition();
    return chosen;
}

void NationPicker::BtNationClick(engine::SceneObject* button) {
    if (button->Require<ButtonNation>().NationID != Nation) PlaySwipe();
    m_centre->CentreOn(button);
}

void NationPicker::GridNationsOnCenter(engine::SceneObject* centred) {
    if (!centred) return;
    if (m_selected) m_selected->SetSelected(false);
    m_selected = centred->Get<ButtonNation>();
    m_selected->SetSelected(true);
    if (std::exchange(Nation, m_selected->NationID) != Nation) Chosen();
}

}  // namespace kickvane
