#pragma once

#include <string>

namespace kickvane {

class Continente {
public:
    Continente(int id, std::string nombre, std::string tla, std::string gentilicio, std::string federacion,
               std::string federacionTla, int fuerza)
        : m_nombre(std::move(nombre)),
          m_tla(std::move(tla)),
          m_gentilicio(std::move(gentilicio)),
          m_federacion(std::move(federacion)),
          m_federacionTla(std::move(federacionTla)),
          m_id(id),
          m_fuerza(fuerza) {}

    int ID() const { return m_id; }
    const std::string& Nombre() const { return m_nombre; }
    const std::string& TLA() const { return m_tla; }  // "K_Continent" + TLA is the key of its name's text
    const std::string& Gentilicio() const { return m_gentilicio; }
    const std::string& Federacion() const { return m_federacion; }
    const std::string& FederacionTLA() const { return m_federacionTla; }
    int Fuerza() const { return m_fuerza; }

private:
    std::string m_nombre, m_tla, m_gentilicio, m_federacion, m_federacionTla;
    int m_id, m_fuerza;
};

}  // namespace kickvane
