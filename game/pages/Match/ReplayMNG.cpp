#include "game/pages/Match/ReplayMNG.h"

#include <algorithm>

#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Match/MatchOnPitch.h"
#include "game/pages/Match/ReplayGUI.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ReplayMNG);

void ReplayMNG::DescribeFields(engine::FieldList& fields) { fields("seconds", MaxReplayTime); }

void ReplayMNG::ShowReplay() {
    if (ReplayGUI& offer = ReplayGUI::Required(); !offer.IsOpen()) offer.Open();
}

void ReplayMNG::ResetReplay() {
    iContadorReplays = 0;
    iRetryReplay = 1;
}

int ReplayMNG::CosteReplays() const {
    constexpr std::array Costs{2, 4, 6, 9, 13, 19, 28, 42, 63, 94, 141, 211, 316, 474, 711};
    const int place = std::clamp(iRetryReplay, 1, static_cast<int>(Costs.size())) - 1;
    return GuideProgress::Required().PlayingTutorial() ? 0 : Costs[static_cast<std::size_t>(place)];
}

void ReplayMNG::ReplayJugada(bool forVideo) {
    const int gems = forVideo ? 0 : CosteReplays();
    if (forVideo)
        bVideoReplayAvailable = false;
    else
        ++iContadorReplays;
    ++iRetryReplay;
    MatchOnPitch::Required().ReplayPlay();
    if (gems > 0) {
        PlayerMNG::Required().AddGems(-gems);
        Stakes::PutGems(gems);
    }
    SoundMNG::Required().SoundRewind();
    PartidoMNG::Required().OnReplayPlayCallback();
}

}  // namespace kickvane
