#include "game/pages/AfterMatch/PostMatchEarningsPage.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pages/Shop/AgentTrainerShopPopUpGUI.h"
#include "game/pages/Testing/TestingDataMNG.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/EnergyUpdaters.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Bars/PiecesBar.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PostMatchEarningsPage);

namespace {

struct Row {
    const char *label, *effect;
    int (MatchEarnings::*amount)() const;
    bool isAgents;
};
constexpr int PiecesOfBreak = 2;
constexpr Row Rows[] = {
    {"Base_Row_Salary/Label_Salary_Num", "c11", &MatchEarnings::getCoinsSueldo, false},
    {"Base_Row_Salary/Label_Salary_Agent_Num", "c12", &MatchEarnings::getCoinsSueldoAgente, true},
    {"Base_Row_Goals/Label_Goals_Num", "c21", &MatchEarnings::getCoinsBonoGoles, false},
    {"Base_Row_Goals/Label_Goals_Agent_Num", "c22", &MatchEarnings::getCoinsGolesAgente, true},
    {"Base_Row_Assits/Label_Assits_Num", "c31", &MatchEarnings::getCoinsBonoAsistencia, false},
    {"Base_Row_Assits/Label_Assits_Agent_Num", "c32", &MatchEarnings::getCoinsAsistAgente, true},
    {"Base_Row_Sponsors/Label_Sponsors_Num", "c41", &MatchEarnings::getCoinsPatrocinio, false},
    {"Base_Row_Sponsors/Label_Sponsors_Agent_Num", "c42", &MatchEarnings::getCoinsPatrocinioAgente, true},
};
constexpr const char* TotalLabel = "Base_Row_Total_Coins/Label_Total_Coins_Num";
constexpr const char* Hearts =
    "Data_Energy/Base_Row_Total_Energy/Progress_Bar_Energy_Heart_01/Container_Life/Container_Pieces";
constexpr const char* TrainerIcon = "Data_Energy/Base_Row_TrainerEnergy/Label_RecoveryNGR/Icon";

std::string Below(const char* label) { return std::string("Data_Earnings/") + label; }
void ShowCoin(SceneObject& amount, bool shown) { amount.Find<Sprite>("Icon_Coin")->SetEnabled(shown); }

MatchEarnings& Earnings() { return PartidoMNG::Required().Earnings; }

void ShowAtOnce(const PostMatchEarningsPage& page, const Row& row) {
    auto* label = page.Find<Label>(Below(row.label));
    label->Require<LabelLerper>().Stop();
    label->SetNumber((Earnings().*row.amount)());
    ShowCoin(label->Object(), true);
}

PendingRewardsMNG& Pending() { return PendingRewardsMNG::Required(); }

}  // namespace

void PostMatchEarningsPage::OnCreated() {
    const auto bind = [this](const char* button, void (PostMatchEarningsPage::*handler)()) {
        Find<Button>(button)->Tapped.Add(this, handler);
    };
    bind("Button_VideoReward", &PostMatchEarningsPage::RewardedVideoButtonClick);
    bind("Data_Earnings/Button_Agent", &PostMatchEarningsPage::OnClickAgentButton);
    bind("Data_Energy/Button_Trainer", &PostMatchEarningsPage::OnClickTrainerButton);
    for (const char* shop : {"Panel_MiniTienda_Agent/Button_Close", "Panel_MiniTienda_Trainer/Button_Close"})
        bind(shop, &PostMatchEarningsPage::OnClickExit);
}

void PostMatchEarningsPage::Begin() {
    GUIUpdatersMNG& updaters = GUIUpdatersMNG::Required();
    updaters.OnPostMatchEarnings();
    const PlayerMNG& player = PlayerMNG::Required();
    Earnings().SetTotalEnergyPostMatch(
        std::min(player.EnergyPieces() + Pending().Left(MatchReward::Energy), PlayerMNG::MaxEnergyPieces));
    Object().SetActive(true);
    updaters.Suscribe(Object().GetInChildren<EnergyPiecesUpdater>(true));
    AgentePersonalMNG::Required().OnAgentUpdatedCallback.AddOnce(this, &PostMatchEarningsPage::UpdateAgentEarnings);
    EntrenadorPersonalMNG::Required().OnTrainerUpdatedCallback.AddOnce(this,
                                                                       &PostMatchEarningsPage::UpdateTrainerEarnings);
    SetAgentTrainerButtons();
    RewardedVideoInit();
    TestingDataMNG::Required().CaptureDataSnapshot();
    Routine(SetEarningValues());
}

void PostMatchEarningsPage::Leave() {
    FX::Clear();
    AgentePersonalMNG::Required().OnAgentUpdatedCallback.RemoveAllOf(this);
    EntrenadorPersonalMNG::Required().OnTrainerUpdatedCallback.RemoveAllOf(this);
    GUIUpdatersMNG::Required().Unsuscribe(Object().GetInChildren<EnergyPiecesUpdater>(true));
    Object().SetActive(false);
}

// --- money

void PostMatchEarningsPage::ShowCaptions() {
    const PartidoMNG& match = PartidoMNG::Required();
    const auto show = [this](const char* label, const char* key, int count) {
        Find<Label>(label)->SetText(format("{} ({})", Localized(key), count));
    };
    show("Data_Earnings/Base_Row_Goals/Label_Goals", "K_Goals", match.getPlayerGoles());
    show("Data_Earnings/Base_Row_Assits/Label_Assits", "K_Assists", match.getPlayerAsist());
    show("Data_Earnings/Base_Row_Sponsors/Label_Sponsors", "K_Sponsors",
         PatrocinadoresMNG::Required().getTotalDesbloqueados());
    show("Data_Energy/Base_Row_DaysOff/Label_DaysOff", "K_DaysOff", MatchEarnings::CalculateDaysOff());
    show("Data_Energy/Base_Row_Properties/Label_Properties", "K_Properties",
         LujoMNG::Required().CalculatePropertiesCount());
}

Task<> PostMatchEarningsPage::SetEarningValues() {
    ShowCaptions();
    for (const Row& row : Rows) {
        auto* label = Find<Label>(Below(row.label));
        label->SetText("");
        ShowCoin(label->Object(), false);
    }
    m_accTotal = 0;
    Find<Label>(Below(TotalLabel))->SetNumber(0);
    Pending().Pay(MatchReward::Coins);
    for (const Row& row : Rows) {
        if (const int amount = (Earnings().*row.amount)(); amount > 0)
            co_await SetEarningSingle(Below(row.label), amount, row.effect);
        else  // a wait would only swallow his tap on "continue"
            ShowAtOnce(*this, row);
    }
    co_await SetEnergyValuesRoutine();
}

Task<> PostMatchEarningsPage::SetEarningSingle(std::string label, int amount, std::string effect) {
    constexpr int HighCoinValue = 50, MinCoinEffect = 8, MaxCoinEffect = 15;
    auto* number = Find<LabelLerper>(label);
    number->SetFormat("0");
    number->Play(0, static_cast<float>(amount), 0.4F);
    ShowCoin(number->Object(), true);
    const int coins = amount >= HighCoinValue ? MaxCoinEffect : MinCoinEffect;
    auto* total = Find<LabelLerper>(Below(TotalLabel));
    FX::CoinsSmall(Object().Parent()->Child("CoinEffects/" + effect)->Position(), total->Child("Icon_Coin")->Position(),
                   coins);
    total->SetFormat("0");
    total->Play(static_cast<float>(m_accTotal), static_cast<float>(m_accTotal + amount), 0.5F);
    m_accTotal += amount;
    co_await WaitForSecondsOrTap(0.5F, number);
}

// --- the trainer's energy

void PostMatchEarningsPage::FlyEnergy(const char* from, int count) const {
    constexpr float Size = 0.6F;
    const auto hearts = Child(Hearts)->Children();
    const int heart = std::min(PlayerMNG::Required().EnergyPieces() / UIPiecesBar::PiecesInContainer,
                               static_cast<int>(hearts.size()) - 1);
    FX::Energy(Child(from)->Position(), hearts[static_cast<std::size_t>(heart)]->Position(), count, Size);
}

Task<> PostMatchEarningsPage::SetEnergyValuesRoutine() {
    const PlayerMNG& player = PlayerMNG::Required();
    int left = player.HasMaxEnergy() ? 0 : Pending().Left(MatchReward::Energy);
    // Where nothing follows, a pause would only swallow his tap on "continue".
    bool hurries = left > 0 && co_await WaitForSecondsOrTap(0.5F);
    for (; left > 0 && !hurries && !player.HasMaxEnergy(); --left) {
        Routine(SetEnergyEarnFX());
        hurries = co_await WaitForSecondsOrTap(0.75F);
    }
    if (hurries) co_return SetEnergyValuesWithNoWait();
    Pending().Pay(MatchReward::Energy);
    Completed();
}

Task<> PostMatchEarningsPage::SetEnergyEarnFX() {
    FlyEnergy(TrainerIcon, 2);
    co_await Seconds(0.8);
    Pending().Pay(MatchReward::Energy, 1);
}

void PostMatchEarningsPage::ShowEarningValuesWithNoWait() {
    StopRoutines();
    ShowCaptions();
    for (const Row& row : Rows) ShowAtOnce(*this, row);
    Pending().Pay(MatchReward::Coins);
    auto* total = Find<Label>(Below(TotalLabel));
    total->Require<LabelLerper>().Stop();
    total->SetNumber(Pending().Amount(MatchReward::Coins));
}

void PostMatchEarningsPage::SetEnergyValuesWithNoWait() {
    if (PlayerMNG::Required().EnergyPieces() < Earnings().GetTotalEnergyPostMatch()) FlyEnergy(TrainerIcon, 1);
    Pending().Pay(MatchReward::Energy);
    Completed();
}

// --- agent and trainer

void PostMatchEarningsPage::SetAgentTrainerButtons() {
    const bool hasAgent = AgentePersonalMNG::Required().hasAgente();
    auto& trainers = EntrenadorPersonalMNG::Required();
    const bool hasTrainer = trainers.hasTrainer();
    // One whose last match it was is still paid for it.
    for (const Row& row : Rows)
        if (row.isAgents)
            Find<Label>(Below(row.label))
                ->SetColor(Colors::GetColor(hasAgent || (Earnings().*row.amount)() > 0 ? Colors::ColorLabel01
                                                                                       : Colors::ColorRed02));
    const auto showButton = [this](const char* path, const char* icon, const Comprable* hired) {
        SceneObject& button = *Child(path);
        button.Find<Sprite>(icon)->SetColor(Colors::GetColor(hired ? Colors::ColorGreen01 : Colors::ColorRed01));
        button.ShowEither("Button_Off", "Button_On", hired);
        button.Require<TapArea>().SetEnabled(!hired);
        if (hired) button.Find<Sprite>("Icon")->SetSprite(hired->SpriteName());
    };
    showButton("Data_Earnings/Button_Agent", "Base_Icon_Agent", AgentePersonalMNG::Required().GetCurrentEquipedAgent());
    showButton("Data_Energy/Button_Trainer", "Base_Icon_Trainer", trainers.GetCurrentEquipedTrainer());
    // The same holds for his pieces.
    ShowTrainer(hasTrainer ? trainers.getEnergyRecoveryPieces() : Earnings().getEnergyTrainer());
}

// Whoever is hired now counts from the next match on.
void PostMatchEarningsPage::UpdateAgentEarnings() {
    for (const Row& row : Rows)
        if (row.isAgents) ShowAtOnce(*this, row);
}
void PostMatchEarningsPage::UpdateTrainerEarnings() { ShowTrainer(Earnings().getEnergyTrainer()); }

void PostMatchEarningsPage::ShowTrainer(int pieces) {
    const auto& trainers = EntrenadorPersonalMNG::Required();
    const auto* trainer = trainers.GetCurrentEquipedTrainer();
    if (!trainer) trainer = trainers.getEntrenador().Get(Earnings().Trainer());
    SceneObject& row = *Child("Data_Energy/Base_Row_TrainerEnergy");
    row.ShowEither("Container_On", "Container_Off", trainer);
    if (trainer) {
        row.Find<Sprite>("Container_On/Item_Trainer")->SetSprite(trainer->SpriteName());
        row.Find<Label>("Container_On/Label_Trainer")->SetText(trainer->ItemLocalization());
    }
    row.Child("Icon_Recovery")->ShowFirst(pieces);
}

void PostMatchEarningsPage::OnClickAgentButton() {
    Find<AgentTrainerShopPopUpGUI>("Panel_MiniTienda_Agent")->OpenAgents();
}

void PostMatchEarningsPage::OnClickTrainerButton() {
    Find<AgentTrainerShopPopUpGUI>("Panel_MiniTienda_Trainer")->OpenTrainers();
}

void PostMatchEarningsPage::OnClickExit() {
    for (const char* name : {"Panel_MiniTienda_Agent", "Panel_MiniTienda_Trainer"})
        Find<AgentTrainerShopPopUpGUI>(name)->Close();
    SetAgentTrainerButtons();
}

// --- the video

void PostMatchEarningsPage::RewardedVideoInit() {
    const bool isOffered = !GuideProgress::Required().PlayingTutorial() &&
                           Earnings().GetTotalEnergyPostMatch() < PlayerMNG::MaxEnergyPieces;
    Child("Button_VideoReward")->SetActive(isOffered);
    Find<Label>("Button_VideoReward/Button_On/Label_Energy")->SetText(format("+{}", PiecesOfBreak));
    EnableRewardedVideoButton(true);
}

void PostMatchEarningsPage::EnableRewardedVideoButton(bool enabled) {
    m_buttonEnabled = enabled;
    SceneObject& button = *Child("Button_VideoReward");
    button.ShowEither("Button_On", "Button_Off", enabled);
}

void PostMatchEarningsPage::RewardedVideoButtonClick() {
    if (!m_buttonEnabled) return;
    FX::Clear();
    ShowEarningValuesWithNoWait();
    SetEnergyValuesWithNoWait();
    m_timeVideoRequest = Clock::Time();
    const Ref<PostMatchEarningsPage> page = this;
    const auto tell = [page](void (PostMatchEarningsPage::*outcome)()) {
        return [page, outcome] {
            if (page) (page.Get()->*outcome)();
        };
    };
    RewardedVideoBridge::Request(RewardedVideoMNG::Placement::POSTMATCH, tell(&PostMatchEarningsPage::GiveVideoReward),
                                 tell(&PostMatchEarningsPage::CancelledVideo),
                                 tell(&PostMatchEarningsPage::VideoNotAvailable));
}

void PostMatchEarningsPage::GiveVideoReward() {
    if (!m_buttonEnabled) return;
    FlyEnergy("Button_VideoReward/Button_Off/Icon_RecoveryEnergy", PiecesOfBreak);
    EnableRewardedVideoButton(false);
    PlayerMNG::Required().AddEnergyPieces(PiecesOfBreak);
    Settings::SetInt(PlayerPrefKeys::VIDEO_ENERGY_COUNT(), 1);
}

void PostMatchEarningsPage::CancelledVideo() {
    if (Clock::Time() - m_timeVideoRequest < RewardedVideoBridge::LeastSeconds)
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_Error_Video"));
}

void PostMatchEarningsPage::VideoNotAvailable() { OvPopUpMNG::Required().ShowNotice(Localized("K_Error_Video")); }

}  // namespace kickvane
