#include "game/widgets/Bars/GUIUpdatersMNG.h"

#include <algorithm>

#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

ENGINE_LASTING(GUIUpdatersMNG);

namespace {

template <typename Map>
auto Saved(const Map& values, const std::string& key) {
    const auto found = values.find(key);
    return found == values.end() ? typename Map::mapped_type(-1) : found->second;
}

void EraseFrom(std::vector<engine::Ref<OvUpdater>>& list, const OvUpdater* updater) {
    std::erase_if(list, [&](const auto& one) { return !one || one.Get() == updater; });
}

}  // namespace

int GUIUpdatersMNG::GetSavedValue(const std::string& key) const { return Saved(m_values, key); }
float GUIUpdatersMNG::GetFloatSavedValue(const std::string& key) const { return Saved(m_floatValues, key); }

void GUIUpdatersMNG::OnStart() {
    Director& director = Director::Required();
    director.OnMenuShownCallback.AddOnce(this, &GUIUpdatersMNG::OnMainNavigationEnabled);
    director.OnMenuHiddenCallback.AddOnce(this, &GUIUpdatersMNG::SaveValues);
    director.OnMenuUnloadCallback.Add(this, &GUIUpdatersMNG::OnMenuUnloaded);
    ProfileManager::Required().OnProfileLoadedCallback.Add(this, &GUIUpdatersMNG::SetGUIData);
    ListenToCareer();
}

void GUIUpdatersMNG::ListenToCareer() {
    using enum UpdaterKind;
    const auto refresh = [this](engine::Event<>& event, std::vector<UpdaterKind> kinds) {
        event.Add(this, [this, kinds] {
            for (const UpdaterKind kind : kinds) Update(kind);
        });
    };
    PlayerMNG& player = PlayerMNG::Required();
    refresh(player.OnEnergyDataUpdatedCallback, {Energy});
    refresh(player.OnCoinsUpdatedCallback, {Coins});
    refresh(player.OnGemsUpdatedCallback, {Gems});
    refresh(player.OnExperienceUpdatedCallback, {Level, Power, LevelCircle});
    refresh(ItemsMNG::Required().OnEquipmentUpdatedCallback, {Equipment, Power});
    RelacionesMNG& relations = RelacionesMNG::Required();
    refresh(relations.OnCoachRelationUpdatedCallback, {SocialCoach});
    refresh(relations.OnFansRelationUpdatedCallback, {SocialFans});
    refresh(relations.OnSponsorsRelationUpdatedCallback, {SocialSponsors});
    refresh(relations.OnTeamRelationUpdatedCallback, {SocialTeam});
    refresh(relations.OnAnyRelationUpdated, {Social});
    refresh(relations.OnSelectionCoachRelationUpdatedCallback, {SocialSelectionCoach});
    refresh(relations.OnSelectionFansRelationUpdatedCallback, {SocialSelectionFans});
    refresh(relations.OnSelectionTeamRelationUpdatedCallback, {SocialSelectionTeam});
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    refresh(skills.OnHabilitiesUpdatedCallback, {Training, Power});
    refresh(skills.OnFreekicksUpdatedCallback, {TrainingFreeKicks});
    refresh(skills.OnVisionUpdatedCallback, {TrainingVision});
    refresh(skills.OnPowerUpdatedCallback, {TrainingPower});
    refresh(skills.OnTechniqueUpdatedCallback, {TrainingTechnique});
    refresh(LujoMNG::Required().OnLuxuryItemBoughtCallback, {Luxury});
}

void GUIUpdatersMNG::Suscribe(OvUpdater* updater) {
    if (std::ranges::any_of(m_updaters, [&](const auto& one) { return one.Get() == updater; })) return;
    m_updaters.emplace_back(updater);
    m_byKind[static_cast<std::size_t>(updater->Kind())].emplace_back(updater);
    switch (m_currentState) {
        case GUIState::HOME:
            updater->RestoreValue();
            if (updater->ShowsProposal())
                updater->SetValue();
            else if (ManagersLoadingFinished())
                updater->UpdateValue();
            break;
        case GUIState::PRE_MATCH:
        case GUIState::CASINO:
        case GUIState::POSTMATCH_LEVELS:
        case GUIState::POST_MATCH_EARNINGS:
            updater->SetReferences();  // screens register their updaters before these start
            updater->SetValue();
            updater->SetPersistantChanges();
            break;
        default:
            break;
    }
}

void GUIUpdatersMNG::Unsuscribe(OvUpdater* updater) {
    EraseFrom(m_updaters, updater);
    EraseFrom(m_byKind[static_cast<std::size_t>(updater->Kind())], updater);
}

int GUIUpdatersMNG::Count(UpdaterKind kind) const {
    return static_cast<int>(m_byKind[static_cast<std::size_t>(kind)].size());
}

void GUIUpdatersMNG::Update(UpdaterKind kind) { UpdateSpecificList(m_byKind[static_cast<std::size_t>(kind)]); }

void GUIUpdatersMNG::UpdateSpecificList(const Updaters& updaters) {
    for (const auto& updater : Updaters(updaters)) {
        if (!updater) continue;
        if (updater->Object().IsActive())
            updater->UpdateValue();
        else if (!updater->IsHomeUpdater())  // those keep their old value, and move from it when they are seen again
            updater->SetValue();
    }
}

void GUIUpdatersMNG::SaveValues() {
    for (const auto& updater : m_updaters)
        if (updater) updater->SaveValue();
}

void GUIUpdatersMNG::SetGUIData() {
    for (const auto& updater : Updaters(m_updaters))
        if (updater) updater->SetValue();
}

void GUIUpdatersMNG::TakeOver(GUIState state) {
    SaveValues();
    m_currentState = state;
}

void GUIUpdatersMNG::OnMenuUnloaded() {
    SaveValues();
    m_updaters.clear();
    for (Updaters& updaters : m_byKind) updaters.clear();
}

void GUIUpdatersMNG::OnMainNavigationEnabled() {
    const bool fromElsewhere = m_currentState == GUIState::PRE_MATCH || m_currentState == GUIState::POSTMATCH_LEVELS ||
                               m_currentState == GUIState::POST_MATCH_EARNINGS || m_currentState == GUIState::CASINO;
    if (fromElsewhere)
        for (const auto& updater : m_updaters)
            if (updater) updater->RestoreValue();
    m_currentState = GUIState::HOME;
    if (ManagersLoadingFinished()) UpdateSpecificList(m_updaters);
}

bool GUIUpdatersMNG::ManagersLoadingFinished() {
    return PlayerMNG::Required().PlayerStatsLoaded() && RelacionesMNG::Required().RelationshipsLoaded() &&
           HabilidadesMNG::Required().HabilitiesLoaded() && ItemsMNG::Required().ItemsLoaded();
}

}  // namespace kickvane
