#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/career/Achievements/Achievement.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/MessageKinds/AllKinds.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Messages/SeasonNews.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/OvFadePopUpMNG.h"
#include "game/pages/Relations/SharePoints.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/system/Basics/Director.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

// Hears what happened in the career and shows it: the rules know no screen.
class CareerNews : public engine::Component {
public:
    void OnStart() override {
        PartidoMNG::Required().OnTakenOffCallback.AddOnce(&TutorialManager::Required(), &TutorialManager::OnTakenOff);
        Director::Required().OnMenuShownCallback.Add(this, &SeasonNews::OnMenuShown);
        LogrosMNG::Required().OnAchievementsAnnounced.Add(this, &CareerNews::ShowAchievements);
        Stakes::OnLeftHalfway().Add(this, &CareerNews::TellOfLeaving);
        CrateLocalRewardFlow::GiftsGiven().Add(this, &CareerNews::ShowGifts);
        DrinksManager::Required().OnPointsOwed.Add(&ShareOwedPoints);
        MessagesMNG::Required().Kinds = AllMessageKinds();
        auto& bought = IAPHelper::Instance().OnPackBought;
        bought.AddOnce(&PiggyBankMNG::Required(), &PiggyBankMNG::OnPackBought);
        bought.AddOnce(&OffersMNG::Required(), &OffersMNG::OnPackBought);
        bought.AddOnce(&LiveOpsMNG::Required(), &LiveOpsMNG::OnPackBought);
    }

private:
    // One notice for all since the last one.
    void ShowAchievements() {
        MenuNews::Tell(MenuNews::Kind::Achievements, [] {
            const auto all = LogrosMNG::Required().TakeNews();
            if (all.empty()) return;
            OvFadePopUpMNG::Required().ShowFadeInFadeOutAchievementPopUp(
                all.size() > 1 ? engine::format("+{}", all.size() - 1) : all[0]->GetProgressText(), all[0]->GetName());
        });
    }
    void TellOfLeaving(const std::string& text) {
        MenuNews::Tell(MenuNews::Kind::Stakes, [text] { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(text); });
    }
    void ShowGifts(const std::vector<Gift>& gifts, Crate::Type type) {
        RewardsPanel* panel = RewardsPanel::Create();
        if (!panel)
            return engine::LogInfo(
                "[CRATE] 未找到 UI Root（Menu_Production_LS/UI Root 或 Menu_ROOT/UI Root），无法挂载开箱动画面板");
        panel->StartCrateGacha(gifts, type);
    }
};
ENGINE_LASTING(CareerNews);

}  // namespace kickvane
