#include "game/pages/Match/BannerManager.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/pages/Match/ReplayMNG.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

ENGINE_COMPONENT(BannerManager);

using enum BannerManager::BannerType;

static constexpr double BannerSeconds = 1.5;
static constexpr float SlowMotion = 0.2F;

BannerManager::BannerType BannerManager::TypeOf(ResultTypes result) {
    constexpr engine::EnumTable<ResultTypes, BannerType> Types{{None, Goal, Assist, Pass, Pass, None, Enemy, PassEnemy,
                                                                Out, PassOut, Goalkeeper, PassGoalkeeper, Offside, None,
                                                                None, None}};
    return Types[result];
}

std::string BannerManager::GetRandomKey(BannerType type) {
    if (type == Goal) return "K_Banner_Goal";
    if (type == Assist) return "K_Banner_Assistance";
    if (type == Pass) return BocadillosManager::GetRandomKey(BocadilloType::Amigo);
    if (type == Enemy || type == PassEnemy) return BocadillosManager::GetRandomKey(BocadilloType::Enemigo);
    if (type == Goalkeeper || type == PassGoalkeeper) return BocadillosManager::GetRandomKey(BocadilloType::Portero);
    if (type == Offside) return BocadillosManager::GetRandomKey(BocadilloType::FueraJuego);
    return OvGameEventsMNG::Instance().HitPost() ? "K_Banner_Post" : "K_Banner_Out";
}

void BannerManager::Show(bool offersReplay) {
    const BannerType type = TypeOf(OvGameEventsMNG::Instance().Result());
    if (type == None)
        End(offersReplay);
    else
        m_shown = Routine(ShowBanner(type, offersReplay));
}

void BannerManager::Withdraw() {
    m_shown.Stop();
    Child("Container_Match_Banner")->SetActive(false);
    OnDisabled();  // the slow motion ends too
}

void BannerManager::Fill(BannerType type) {
    const bool good = type == Goal || type == Assist || type == Pass;
    const std::string banner = "Container_Match_Banner/";
    const auto show = [&](const char* container, const char* label, bool shown, const std::string& key) {
        Child(banner + container)->SetActive(shown);
        if (shown) Find<engine::Label>(banner + container + "/" + label)->SetKey(Wordings::Next(key));
    };
    const bool lostPass = type == PassEnemy || type == PassOut || type == PassGoalkeeper;
    const std::string key = GetRandomKey(type == Assist ? Goal : type);
    const std::string praise = type == Assist ? GetRandomKey(Assist)
                               : lostPass     ? "K_Banner_GoodPass"
                                              : "",
                      second = OvGameEventsMNG::Instance().IsRebound() ? "" : praise;
    show("Container_Header_Good", "Label_Good", good, key);
    show("Container_Header_Bad", "Label_Bad", !good, key);
    show("Container_SecondLine", "Label_SecondLine", !second.empty(), second);
}

engine::Task<> BannerManager::ShowBanner(BannerType type, bool offersReplay) {
    co_await Announce(type);
    End(offersReplay);
}

engine::Task<> BannerManager::Announce(BannerType type) {
    if (auto* exclamations = BocadillosManager::Instance()) exclamations->HideAll();
    m_slow = true;
    engine::Clock::SetScale(SlowMotion);
    engine::SceneObject& banner = *Child("Container_Match_Banner");
    banner.SetActive(true);
    Fill(type);
    co_await engine::RealSeconds(BannerSeconds);
    banner.SetActive(false);
    m_slow = false;
    engine::Clock::SetScale(1);
}

void BannerManager::End(bool offersReplay) {
    constexpr int MostReplays = 3;
    ReplayMNG& replays = ReplayMNG::Required();
    const bool enough = GuideProgress::Required().PlayingTutorial() && replays.iContadorReplays >= MostReplays;
    if (offersReplay && !enough) return replays.ShowReplay();
    PartidoMNG::Required().FinishPlay();
    if (enough) replays.ResetReplay();
}

void BannerManager::OnDisabled() {
    if (std::exchange(m_slow, false)) engine::Clock::SetScale(1);
}

}  // namespace kickvane
