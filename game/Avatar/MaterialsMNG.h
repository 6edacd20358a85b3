#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Avatar/KitColours.h"
#include "game/World/CustomTypes.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace kickvane {

class Encuentro;
class EquipoBase;
enum class NpcTeam;

// The kits of a fixture. What it decides goes into a few shared materials, which every footballer, the crowd, the flags
// and the shirt icons wear.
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
    engine::Event<> OnChangeEquipacionCallback;
    engine::Event<> Dressed;  // both sides of a fixture

    // --- which kit
    int ChooseColorShirt(int homeID, int awayID, bool playerIsLocal) const;
    struct Kits {
        engine::Color homeShirt, homeBorder, awayShirt, awayBorder, homeTrousers, awayTrousers;
    };
    // -1 chooses on the spot; none for anything else beyond 0 to 3.
    std::optional<Kits> GetShirtAndTrousersColorsChoose(const Encuentro& encuentro, int choice) const;
    void SetEquipaciones(const Encuentro& encuentro);
    // Shirt and second colour of a side of the last fixture that was dressed.
    std::optional<KitColours::Pair> WornBy(int teamID) const;
    void SetupTShirtsSprites(const Encuentro& encuentro);
    void ResetTShirtSprites() { m_shirtColorElection = -1; }
    void ChangeAllColorsMatTeams(const Encuentro& encuentro, int choice);
    int CasosEquipacion() const { return m_casosEquipacion; }
    void SetCasosEquipacion(int counter) { m_casosEquipacion = counter; }
    int GetCasesChangeEquipacion();
    void ChangeEquipacion(const Encuentro& encuentro);  // as the counter says
    void SetColorHomeTeamToCrowdAndFlags(const engine::Color& shirt, const engine::Color& border);
    void SetTShirtSpriteManually(int teamID, engine::Material& material) const;
    static int PatternIndex(TipoEquipacion type);
    TexturePtr GetTextureTShirt(TipoEquipacion type) const;
    static std::string GetSpriteTShirt(TipoEquipacion type);  // the pattern's shape, over "shirt_a"

    // --- who wears what
    void SetupEquipacion(engine::SceneObject& jugador, int dorsal, NpcTeam team);
    // A kit that neither side wears, and gloves.
    void SetupPortero(engine::SceneObject& portero);
    // In the match of a Halloween event.
    static bool AreSkeletons(bool playersSide);
    void SetBoots(engine::SceneObject& jugador, NpcTeam team);
    static void SetupHalloween(const engine::SceneObject& jugador, NpcTeam team);
    engine::Task<> WaitBootsTexturesReadyAsync();
    void UpdatePlayerBoots();
    MaterialPtr GetPlayerBoots();
    MaterialPtr GetBootsByName(const std::string& boots);
    MaterialPtr GetRandomBoots() const;
    void SetTrainingTshirt();

    // What the name generator drew; the player's shirt wears it.
    void SetNameTexture(TexturePtr texture) { m_nameTexture = std::move(texture); }
    const TexturePtr& NameTexture() const { return m_nameTexture; }

    // --- the stadium
    void SetupFlags(engine::SceneObject* banderas, engine::SceneObject* banderasAnim);
    void SetupGrass(int homeID);

    void OnCreated() override;
    void OnStart() override;

private:
    void Dress(const Kits& kits, const Encuentro& encuentro);
    void SetKit(engine::Material& material, const engine::Color& shirt, const engine::Color& border,
                const engine::Color& trousers, const EquipoBase& team) const;
    void SetIcons(const Kits& kits);
    void ApplyPlayerNameDecal(engine::Material& shirt, bool darkNumber) const;
    engine::Task<> InitializeBoots();
    TexturePtr BootsTexture(const std::string& key) const;
    std::string WornBootsKey() const;

    std::map<std::string, TexturePtr> m_bootsTextures;
    std::vector<TexturePtr> m_shirtTypes;
    TexturePtr m_nameTexture;
    engine::Color m_homeTrousers;
    std::map<int, KitColours::Pair> m_worn;
    int m_shirtColorElection = -1, m_casosEquipacion = 0;
    bool m_bootsTexturesReady = false;
};

}  // namespace kickvane
