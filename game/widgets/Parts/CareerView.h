#pragma once

#include "engine/scene/Component.h"
#include "engine/storage/Settings.h"
#include "game/career/Shop/Purse.h"
#include "game/system/Saving/SaveFile.h"

namespace kickvane {

// Shows something of the career, and needs to hear of no change: once anything was saved, or it comes into view, it is
// filled anew before it is drawn. That also happens below a finger and for nothing, so Fill is quick, keeps his place,
// and changes what is there instead of making it again.
class CareerView : public engine::Component {
public:
    // For what changes without being saved, as by the end of an offer.
    void Outdate() { m_shown = Nothing; }
    void OnEnabled() override { Outdate(); }
    void OnLateFrame() override {
        if (m_shown != Changes() && Purse::Required().PlayerStatsLoaded()) FillNow();
    }

protected:
    virtual void Fill() = 0;
    void FillNow() {
        Fill();
        m_shown = Changes();
    }

private:
    static int Changes() { return SaveFile::Changes() + engine::Settings::Changes(); }
    static constexpr int Nothing = -1;
    int m_shown = Nothing;  // by the count of changes
};

}  // namespace kickvane
