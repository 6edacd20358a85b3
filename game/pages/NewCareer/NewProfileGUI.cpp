#include <algorithm>

#include "engine/core/Log.h"
#include "engine/figures/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Tween.h"
#include "game/career/Contracts/ClubOffers.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Nacion.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/NewCareer/NationPicker.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using engine::Button;
using engine::Vector3;

namespace {
constexpr Vector3 WholePlayer{0, 3.9F, 16}, HisBack{0, 5.2F, 9.5F};  // places of the camera
constexpr float FirstSeconds = 0.25F, WalkSeconds = 5.25F;

std::vector<const Nacion*> NationsOf(int continent) {
    std::vector<const Nacion*> nations;
    for (const auto& [id, team] : FootballWorld::Current().Equipos())
        if (team->IsNation() && team->ContinenteID() == continent && !Contains(ClubOffers::HiddenNations, id))
            nations.push_back(dynamic_cast<const Nacion*>(team.get()));
    return nations;
}
}  // namespace

// The screen on which a new player says who he is: first his country, whose kit the footballer puts on, then the name
// and number on its back.
class NewProfileGUI : public engine::Component {
public:
    static constexpr int DefaultNationId = ClubOffers::DefaultNationId;
    static constexpr int LastNumber = 11;
    int TShirtNumber = 1;

    void BtNationAccept() {
        for (const char* part : {"Container_Nation", "Container_AcceptNation"})
            Child("Panel_NewProfile/Container_NewProfile")->Child(part)->SetActive(false);
        m_shirtStep->SetActive(true);
        ShowPlayer(HisBack, 180);
        m_name->Focus();
    }

    void ButtonNextTShirt() { TurnNumber(1); }
    void ButtonPrevTShirt() { TurnNumber(-1); }

    void ButtonAcceptClick() {
        PlayerMNG& player = PlayerMNG::Required();
        player.UpdateName(std::string(engine::Trim(m_name->Text())));
        player.SetTShirtNumber(TShirtNumber);
        TutorialManager::RememberNewPlayer(false);
        m_accept->SetInteractive(false);
        Child("Panel_NewProfile/Container_NewProfile")->SetActive(false);
        Child("Panel_NewProfile/Container_Intro")->SetActive(true);
        ShowPlayer(WholePlayer, 0);
        m_player->Require<engine::Animator>().Play("Walk", 0, 0.3F);
        Run(WalkOut());
    }

    void ButtonCancelClick() { SceneDirector::Required().BackToProfileSelection(); }

    void OnStart() override {
        BindButtons();
        TShirtNumber = m_before["number"].Int(TShirtNumber);
        m_name->SetTextQuietly(m_before["name"].Text());
        m_player = engine::Instantiate(Avatar3DMNG::PlayerModel, m_stage);
        Avatar3DMNG::Required().UpdateAvatarNoClothes(*m_player);
        ShowPlayer(WholePlayer, 0);
        ShowNations();
        OnNameChanged();
        ShowNumber();
        SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Training);
        FollowFeedLaunch();
    }

private:
    void BindButtons() {
        engine::SceneObject& container = *Child("Panel_NewProfile/Container_NewProfile");
        m_stage = Child("Panel_NewProfile/Player3D/Stage");
        m_nations = container.Find<NationPicker>("Container_Nation/Picker");
        m_shirtStep = container.Child("Container_Tshirt");
        container.Find<Button>("Container_AcceptNation/Button_Accept_Nation")
            ->Tapped.Add(this, &NewProfileGUI::BtNationAccept);

        m_name = m_shirtStep->Find<engine::TextInput>("InputName");
        m_name->Changed.Add(this, &NewProfileGUI::OnNameChanged);
        m_shirtStep->Find<Button>("Button_Name")->Tapped.Add(this, &NewProfileGUI::AskForName);
        m_shirtStep->Find<Button>("Button_Next_Num")->Tapped.Add(this, &NewProfileGUI::ButtonNextTShirt);
        m_shirtStep->Find<Button>("Button_Prev_Num")->Tapped.Add(this, &NewProfileGUI::ButtonPrevTShirt);
        // Who has no career yet has nowhere to go back to.
        const bool first = ProfileManager::Required().profiles.IsEmpty();
        m_shirtStep->ShowEither("Button_Accept_Centered", "Buttons_AceptAndCancel", first);
        m_accept = m_shirtStep->Find<Button>(first ? "Button_Accept_Centered" : "Buttons_AceptAndCancel/Button_Accept");
        m_accept->Tapped.Add(this, &NewProfileGUI::ButtonAcceptClick);
        m_shirtStep->Find<Button>("Buttons_AceptAndCancel/Button_Cancel")
            ->Tapped.Add(this, &NewProfileGUI::ButtonCancelClick);
    }

    void ShowNations() {
        const auto* nation =
            dynamic_cast<const Nacion*>(FootballWorld::Current().FindEquipo(m_before["nation"].Int(DefaultNationId)));
        for (const auto& [id, team] : FootballWorld::Current().Equipos())
            if (!nation && !Contains(ClubOffers::HiddenNations, id)) nation = dynamic_cast<const Nacion*>(team.get());
        m_nations->Chosen.Add(this, &NewProfileGUI::DressPlayer);
        m_nations->Show(*nation, NationsOf);
        DressPlayer();
    }

    // Who comes from the platform's feed skips the first steps. On the desktop nobody does.
    void FollowFeedLaunch() {
        const auto& feed = Services::TTFeedSystem;
        if (!feed || !feed->IsInit || feed->FeedType != FeedType::GainCustomers) return;
        const int variant = TutorialManager::GainCustomerId();
        engine::LogInfo("获客链路 {}", variant + 1);
        BtNationAccept();
        if (variant == 0)
            TTSDKHelper::ReportLaunchScene();
        else
            ButtonAcceptClick();
    }

    void DressPlayer() {
        const EquipoBase* nation = FootballWorld::Current().FindEquipo(m_nations->Nation);
        if (!nation) return;
        PlayerMNG::Required().SetNacionID(nation->ID());
        Avatar3DMNG::Required().WearKit(*m_player, *nation, TShirtNumber);
    }

    void ShowPlayer(Vector3 cameraPlace, float turn) {
        engine::BeginTween<engine::TweenPosition>(*m_stage->Child("Camera"), 0.5F, cameraPlace);
        engine::BeginTween<engine::TweenRotation>(*m_player, 0.5F, {0, turn, 0});
    }

    void OnNameChanged() {
        if (!m_name->Text().empty() && engine::Trim(m_name->Text()).empty()) m_name->SetTextQuietly("");
        m_accept->SetInteractive(!m_name->Text().empty());
        if (NameGen_LS* names = NameGen_LS::Instance()) {
            names->SetPlayerName(m_name->Text());
            names->RenderPlayerName();
        }
    }

    // Whatever he has tapped: until he has one, he types his name.
    void AskForName() {
        if (m_name->Text().empty()) m_name->Focus();
    }

    void TurnNumber(int step) {
        TShirtNumber = std::clamp(TShirtNumber + step, 1, LastNumber);
        ShowNumber();
        DressPlayer();
        AskForName();
    }

    void ShowNumber() {
        m_shirtStep->Find<engine::Label>("Label_Number")->SetNumber(TShirtNumber);
        m_shirtStep->Find<Button>("Button_Next_Num")->SetInteractive(TShirtNumber < LastNumber);
        m_shirtStep->Find<Button>("Button_Prev_Num")->SetInteractive(TShirtNumber > 1);
    }

    // He walks out of the tunnel into the light. A tap takes him there at once.
    engine::Task<> WalkOut() {
        SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Pasillo);
        co_await engine::Seconds(FirstSeconds);
        co_await WaitForSecondsOrTap(WalkSeconds);
        const PlayerMNG& player = PlayerMNG::Required();
        SceneDirector::Required().StartIntroTutorial(player.getName(), player.NacionID(), player.TShirtNumber());
    }

    const engine::Json m_before = TutorialManager::NewPlayer();  // he may want to mend what he mistyped
    engine::Ref<NationPicker> m_nations;
    engine::Ref<engine::SceneObject> m_shirtStep, m_stage, m_player;
    engine::Ref<engine::TextInput> m_name;
    engine::Ref<engine::Button> m_accept;
};

ENGINE_COMPONENT(NewProfileGUI);

}  // namespace kickvane
