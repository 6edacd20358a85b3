#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/widgets/Parts/TapLock.h"

namespace engine {
class CentreOnChild;
class TextureView;
}  // namespace engine

namespace kickvane {

class Encuentro;
class EquipoBase;

// The second view before a match: the map glides to the stadium, both footballers stand there in their kits, and their
// skills are compared. From here the match begins.
class PreMatchMapGUI : public engine::Component {
public:
    // He wants to see the table again.
    engine::Event<> Back;

    // Reads the picture of the world while the table is still shown.
    void LoadMap();
    bool IsMapLoading() const;
    void SetLocation();
    void ShowContainer();
    void ReferenciasEstoyConvocado();
    void CenterOnLocation();
    // Gives back what only this view needs.
    void Leave();

    void OnButtonPlay();
    void OnButtonBack();
    void OnChangeEquipacionClick();
    void ShowPrematchShop();
    void LockButtons() { m_buttonLock.Lock(); }
    void UnlockButtons() { m_buttonLock.Unlock(); }
    bool IsLockedButton() const { return m_buttonLock.IsLocked(); }

    void OnCreated() override;

    // The player's skill and the rival's share of 1: 1, 0 or -1, as his shown number is higher, equal or lower.
    static int CompareValues(float player, float rival);

private:
    engine::TextureView& Map() const;
    engine::Task<> KickOff();
    void SetCustomPlayers(const Encuentro& match);
    void SetPlayerBoots();
    void SetEnemyBoots();
    // Sparks at the toe "L" or "R" of "Special" or "Epic" boots.
    void ActivateBootsParticles(const std::string& foot, const std::string& rarity);
    void DeactivateBootsParticles(const std::string& foot, const std::string& rarity);
    void SetDataMatch(bool playerIsLocal);
    void SetDataMatchSpriteArrow(const std::string& row, int comparison, bool playerIsLocal);
    void ConfigBootsButton();
    engine::SceneObject* Data(bool left) const;

    engine::Ref<engine::SceneObject> m_containerMap, m_containerActivate, m_point;
    engine::Ref<engine::CentreOnChild> m_center;
    engine::Ref<engine::SceneObject> m_ownFootballer, m_rivalFootballer;
    TapLock m_buttonLock;
};

}  // namespace kickvane
