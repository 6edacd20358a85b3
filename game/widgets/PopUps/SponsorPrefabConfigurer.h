#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/widgets/PopUps/PopUpConfig.h"

namespace kickvane {

// A popup about a sponsor that was won or lost.
class PopUpSponsorConfig : public PopUpConfig {
public:
    explicit PopUpSponsorConfig(PopUpConfig message) : PopUpConfig(std::move(message)) {}
    PopUpSponsorConfig& SetSponsorName(std::string name) { return m_name = std::move(name), *this; }
    PopUpSponsorConfig& SetSponsorIncome(int coins) { return m_income = coins, *this; }
    PopUpSponsorConfig& SetSponsorSprite(std::string sprite) { return m_sprite = std::move(sprite), *this; }
    PopUpSponsorConfig& SetParticlesActive(bool shown) { return m_particles = shown, *this; }
    const std::string& GetSponsorName() const { return m_name; }
    int GetSponsorIncome() const { return m_income; }
    const std::string& GetSponsorSprite() const { return m_sprite; }
    bool GetParticlesActive() const { return m_particles; }

private:
    std::string m_name, m_sprite;
    int m_income = 0;
    bool m_particles = false;
};

// The sponsor in that popup.
class SponsorPopUpPrefabConfigurer : public engine::Component {
public:
    void SetSponsorConfig(const std::string& name, const std::string& sprite, int income);
};

// One sponsor in the list of the career screen; grey until it is won.
class SponsorPrefabConfigurer : public engine::Component {
public:
    void SetSponsorConfig(const std::string& name, const std::string& sprite, int income, bool locked);
};

}  // namespace kickvane
