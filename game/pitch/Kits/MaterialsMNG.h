#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/World/CustomTypes.h"
#include "game/pitch/Kits/KitColours.h"

namespace kickvane {

class Encuentro;
class EquipoBase;
enum class NpcTeam;

// The kits of a fixture. What it decides goes into a few shared materials, which every footballer, the crowd, the flags
// and the shirt icons wear. There is one for the whole run, so the match is played in what the menu chose.
// Plays are also tried with one alone, without the other managers.
class MaterialsMNG : public engine::Component, public engine::Single<MaterialsMNG> {
public:
    using MaterialPtr = std::shared_ptr<engine::Material>;
    using TexturePtr = std::shared_ptr<engine::Texture>;
    static constexpr const char* BOOTS_BASE = "Boots_Common_01";

    MaterialPtr matAmigo, matEnemigo;                      // kits of the player's side and of the rivals
    MaterialPtr matTShirtSpriteHome, matTShirtSpriteAway;  // shirt icons
    MaterialPtr matCrowd, matFlags, matFlags2, matSmallFlags, matFlagsCrowd, matFlagsCrowd2, matGrass;
    MaterialPtr matBodyBlack;
    std::vector<MaterialPtr> NumerosAmigo, NumerosEnemigo;  // number n at n - 1
    std::vector<MaterialPtr> Botas;                         // the player's, plain ones, then random ones
    engine::Color playerMainColor;                          // the shirt of the player's side
    engine::Event<> OnChangeEquipacionCallback;             // the icons have other colours

    // --- which kit
    int ChooseColorShirt(const Encuentro& encuentro) const;
    struct Kits {
        engine::Color homeShirt, homeBorder, awayShirt, awayBorder, homeTrousers, awayTrousers;
    };
    // -1 chooses on the spot; none for anything else beyond 0 to 3.
    std::optional<Kits> GetShirtAndTrousersColorsChoose(const Encuentro& encuentro, int choice) const;
    void SetEquipaciones(const Encuentro& encuentro);
    void SetupTShirtsSprites(const Encuentro& encuentro);
    void ResetTShirtSprites() { m_shirtColorElection = NULL_CASE; }
    // The icon of a side of the fixture that was set up last; none for any other team.
    const engine::Material* FindIcon(int teamID) const;
    void ChangeAllColorsMatTeams(const Encuentro& encuentro, int choice);
    int CasosEquipacion() const { return m_casosEquipacion; }
    void SetCasosEquipacion(int counter) { m_casosEquipacion = counter; }
    int GetCasesChangeEquipacion() { return m_casosEquipacion = NextCases(); }
    bool HasOtherKits() const { return NextCases() != m_casosEquipacion; }
    // So many combinations after the chosen one, for the next fixture or the one that is being played.
    void ChangeEquipacion(int cases, bool isNextMatch);
    void SetColorHomeTeamToCrowdAndFlags(const engine::Color& shirt, const engine::Color& border);
    static void SetTShirtSpriteManually(const EquipoBase& team, engine::Material& material);  // its first kit
    static TexturePtr GetTextureTShirt(TipoEquipacion type);
    static std::string ShirtPicture(TipoEquipacion type);     // the address of that texture
    static std::string GetSpriteTShirt(TipoEquipacion type);  // the pattern's shape, over "shirt_a"

    // --- who wears what
    void SetupEquipacion(engine::SceneObject& jugador, int dorsal, NpcTeam team);
    // The user himself, once his boots are read.
    engine::Task<> SetupMainPlayerAsync(engine::SceneObject* figure);
    // The same once the figure has been drawn twice; nothing calls it.
    engine::Task<> LateSetupEquipacion(engine::Ref<engine::SceneObject> figure);
    // A kit that neither side wears, the number 1 and gloves.
    void SetupPortero(engine::SceneObject& portero);
    // In the match of a Halloween event.
    static bool AreSkeletons(bool playersSide);
    void SetBoots(engine::SceneObject& jugador, int dorsal, NpcTeam team);
    static void SetupHalloween(const engine::SceneObject& jugador, NpcTeam team);
    engine::Task<> WaitBootsTexturesReadyAsync();
    void UpdatePlayerBoots();
    MaterialPtr GetPlayerBoots();
    MaterialPtr GetBootsByName(const std::string& boots);
    MaterialPtr GetRandomBoots() const;
    void SetTrainingTshirt();

    // --- the stadium
    void SetupFlags(engine::SceneObject* banderas, engine::SceneObject* banderasAnim);
    void SetupGrass(int homeID);

    void OnCreated() override;
    void OnStart() override { Run(InitializeBoots()); }

private:
    int NextCases() const;
    void Dress(const Kits& kits, const Encuentro& encuentro);
    void SetKit(engine::Material& material, const engine::Color& shirt, const engine::Color& border,
                const engine::Color& trousers, const EquipoBase& team) const;
    void SetIcons(const Kits& kits, const Encuentro& encuentro);
    static void ApplyPlayerNameDecal(engine::Material& shirt, const engine::Color& numberColour);
    engine::Task<> InitializeBoots();
    TexturePtr BootsTexture(const std::string& key) const;
    std::string WornBootsKey() const;

    std::map<std::string, TexturePtr> m_bootsTextures;
    engine::Color m_homeTrousers;
    int m_ownTeam = 0, m_rivalTeam = 5;  // who wears the two kits
    int m_homeIconTeam = -1, m_awayIconTeam = -1;
    int m_shirtColorElection = NULL_CASE, m_casosEquipacion = 0;
    bool m_bootsTexturesReady = false;
};

}  // namespace kickvane
