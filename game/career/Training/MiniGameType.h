#pragma once

namespace kickvane {

// The kinds of 3D play that a match, the training or the tutorial asks for.
enum class MiniGameType {
    skillPotencia,
    skillTecnica,
    skillTiroLibre,
    skillVision,
    matchPenalti,
    matchTiroLibre,
    matchPase,
    matchPorteria,
    matchPorteriaVolea,
    matchCorner,
    tutorialDiana1,
    tutorialDiana2,
    tutorialGol,
    tutorialPartido,
    standby,
};

}  // namespace kickvane
