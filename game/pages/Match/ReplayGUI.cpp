#include "game/pages/Match/ReplayGUI.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Match/ReplayMNG.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ReplayGUI);

namespace {
constexpr const char *ForGems = "Table_Button_Replay/Button_Replay_Gems",
                     *ForVideo = "Table_Button_Replay/Button_Replay_Video";
ReplayMNG& Replays() { return ReplayMNG::Required(); }
}  // namespace

void ReplayGUI::DescribeFields(engine::FieldList& fields) { fields("panel", m_panel); }

void ReplayGUI::OnCreated() {
    for (const char* no : {"Beside", "Base/Button_Close"})
        m_panel->Find<engine::Button>(no)->Tapped.Add(this, &ReplayGUI::OnDecline);
    m_panel->Find<engine::Button>(ForGems)->Tapped.Add(this, &ReplayGUI::OnReplayClic);
    m_panel->Find<engine::Button>(ForVideo)->Tapped.Add(this, &ReplayGUI::OnVideoReplayClick);
}

void ReplayGUI::Open() {
    FillPanel();
    m_panel->SetActive(true);
    StartCountdown();
}

void ReplayGUI::FillPanel() {
    const ReplayMNG& replays = Replays();
    const int cost = replays.CosteReplays();
    const std::string gems = ForGems;
    m_panel->Find<engine::Label>("Label_Frase")->SetKey("K_RewindPlay");
    m_panel->Find<engine::Label>("Container_Gems/Label_Gems")->SetNumber(PlayerMNG::Required().Gems());
    ShowPrice(*m_panel->Find<engine::Label>(gems + "/Sprite_fondoMoneda/Label_Price"), cost);
    // A hurried thumb reads no price, but takes what is green.
    m_panel->Find<engine::Sprite>(gems)->SetPaint(engine::Theme::GetPaint(cost > 0 ? "blue" : "green"));
    m_panel->Child(gems + "/Sprite_fondoMoneda")->SetActive(cost > 0);
    m_panel->Child(gems + "/PanelGratis")->SetActive(cost == 0);
    const bool forVideo = replays.bVideoReplayAvailable && cost > 0 && replays.iContadorReplays == 0;
    m_panel->Child(ForVideo)->SetActive(forVideo);
    // The card ends below its last button. The one for gems never comes to lie where a try was free.
    constexpr float OneButton = 530, RowOfButton = 246;
    auto* card = m_panel->Find<engine::Widget>("Base");
    card->SetHeight(OneButton + (forVideo ? RowOfButton : 0));
    const float top = cost > 0 && !forVideo ? -RowOfButton : 0;
    for (const auto& [part, y] :
         {std::pair{"Base", 370 - card->Height() / 2}, {"Label_Frase", 236}, {"Table_Button_Replay", 110}})
        m_panel->Child(part)->SetLocalPosition({0, top + y, 0});
    m_panel->Find<engine::Layout>("Table_Button_Replay")->RepositionLater();
    ShowTimeLeft(1);
}

// --- the countdown

void ReplayGUI::ShowTimeLeft(float share) {
    for (const char* button : {ForGems, ForVideo})
        m_panel->Find<engine::ProgressBar>(std::string(button) + "/Sprite_FondoTimer")->SetValue(share);
}

void ReplayGUI::StartCountdown() {
    m_elapsed = 0;
    SoundMNG::Required().SoundTiempoTic();
    m_countdown.Stop();
    m_countdown = Run(Countdown());
}

engine::Task<> ReplayGUI::Countdown() {
    while (m_elapsed <= Replays().MaxReplayTime) {
        ShowTimeLeft(1 - m_elapsed / Replays().MaxReplayTime);
        co_await engine::NextFrame();
        m_elapsed += engine::Clock::FrameSeconds();
    }
    TimeOut();
}

void ReplayGUI::TimeOut() {
    Close();
    PartidoMNG::Required().FinishPlay();
    Replays().ResetReplay();
}

void ReplayGUI::Withdraw() {
    m_countdown.Stop();
    if (IsOpen()) Close();
}

void ReplayGUI::Close() {
    m_panel->SetActive(false);
    SoundMNG::Required().SoundStopTiempoTic();
}

// --- the buttons

bool ReplayGUI::TakeTap() {
    if (!IsOpen() || !m_buttonLock.Take()) return false;
    m_countdown.Stop();
    OvGameEventsMNG::Instance().EndPlay();  // behind a video the ball may roll on
    SoundMNG::Required().SoundStopTiempoTic();
    return true;
}

// Who doesn't want it needn't wait for its end.
void ReplayGUI::OnDecline() {
    if (TakeTap()) TimeOut();
}

void ReplayGUI::OnReplayClic() {
    if (PlayerMNG::Required().Gems() >= Replays().CosteReplays()) {
        if (TakeTap()) LaunchReplay(false);
    } else if (m_buttonLock.Take()) {
        StartCountdown();  // he needs time to read, and may still watch a video
        OvPopUpMNG::Required().ShowNotEnoughGems();
    }
}

void ReplayGUI::OnVideoReplayClick() {
    if (!TakeTap()) return;
    const engine::Ref<ReplayGUI> self = this;
    const auto failed = [self](const char* reason) {
        engine::LogInfo("{}", reason);
        const auto goOn = [self](PopUpButtons) {
            OvPopUpMNG::Required().DismissPopUp();
            if (self) self->OnPopUpButton();
        };
        // When no popup can come, nobody would ever press its button.
        if (!OvPopUpMNG::Required().ShowPopUpOk(engine::Localized("K_Error_Video"), "", engine::Localized("K_Ok"), goOn,
                                                true))
            if (self) self->OnPopUpButton();
    };
    RewardedVideoBridge::Request(
        RewardedVideoMNG::Placement::REPLAY,
        [self] {
            if (self) self->LaunchReplay(true);
        },
        [failed] { failed("Video cancel"); }, [failed] { failed("Video not available"); });
}

void ReplayGUI::OnPopUpButton() {
    if (IsOpen()) Open();
}

void ReplayGUI::LaunchReplay(bool forVideo) {
    Close();
    Replays().ReplayJugada(forVideo);
}

}  // namespace kickvane
