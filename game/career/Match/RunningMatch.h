#pragma once

#include <memory>

namespace kickvane {

class Encuentro;

// The fixture that he plays, or played last. PartidoMNG says so.
struct RunningMatch {
    inline static std::weak_ptr<Encuentro> fixture;
    inline static bool isHard = false;  // nobody may beat the keeper
    static std::shared_ptr<Encuentro> Fixture() { return fixture.lock(); }
};

}  // namespace kickvane
