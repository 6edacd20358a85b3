#include "game/widgets/Effects/SoundMNG.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"

namespace kickvane {
namespace {

ENGINE_LASTING(SoundMNG);

const std::string SoundsFolder = "Assets/ArtRes/Sounds/";
constexpr float StandsVolume = 0.5F;  // what the clips of the stands are levelled for

// Of each kind of background music.
constexpr engine::EnumTable<SoundMNG::BackGroundMusic, const char*> MusicClips{
    {"MenuMusicBG", "MenuMusicBG", "NegotiationMusicBG", "SfxParejasAmb", "AmbienteEntrenamiento", "CrowdInicio",
     "AmbientePasillo", "CrowdAmbience", "NewspaperBG"}};

}  // namespace

void SoundMNG::OnCreated() {
    const auto source = [this](const char* name) {
        engine::SceneObject* child = ChildOptional(name);
        if (!child) child = engine::SceneObject::Make(name, &Object());
        return child->GetOrAdd<engine::AudioSource>();
    };
    playerBebidas = source("Bebidas");
    playerMenu = source("Menu");
    playerPartido = source("Partido");
    playerPartidoExtras = source("PartidoExtras");
    playerPartidoJugadas = source("PartidoJugadas");
    playerPartidoJugadores = source("PartidoJugadores");
    playerPostPartido = source("PostPartido");
    playerTienda = source("Tienda");
    playerMenu->SetLooping(true);
    playerPartido->SetVolume(StandsVolume);
    engine::Button::AnyTapped().Add(this, &SoundMNG::OnButtonTapped);
}

// Buttons may name another clip, or "none".
void SoundMNG::OnButtonTapped(const std::string& sound) {
    if (sound.empty())
        SoundBoton();
    else if (sound != "none")
        PlaySoundOne(playerBebidas, sound);
}

bool SoundMNG::MusicIsOn() { return IsSwitchedOn(PlayerPrefKeys::SETTINGS_SOUNDS()); }
bool SoundMNG::EffectsAreOn() { return IsSwitchedOn(PlayerPrefKeys::SETTINGS_EFFECTS()); }

std::shared_ptr<const engine::AudioClip> SoundMNG::Clip(std::string_view name) {
    auto& clip = m_clips[std::string(name)];
    if (!clip) clip = engine::AudioClip::Load(SoundsFolder + std::string(name));
    return clip;
}

// Beside the game, before they are first heard: music would take half a frame.
engine::Task<> SoundMNG::ReadClips() {
    for (const std::string& path : engine::Content::List(SoundsFolder)) {
        auto clip = co_await engine::OnWorker(
            [path, read = engine::Content::Reader(path)] { return engine::AudioClip::FromFile(path, read()); });
        if (clip) m_clips.try_emplace(clip->Name(), clip);
    }
}

// --- music

void SoundMNG::PlayBackgroundMusic(BackGroundMusic music) { music == m_current ? PlayMusica() : ChangeMusic(music); }

void SoundMNG::ChangeMusic(BackGroundMusic music) {
    if (m_clips.empty()) Run(ReadClips());
    m_next = music;
    playerMenu->SetClip(Clip(MusicClips[music]));
    m_musicFadesOut = true;
}

void SoundMNG::PlayMusica() {
    m_next = BackGroundMusic::None;
    if (!playerMenu->IsPlaying() && MusicIsOn()) {
        playerMenu->SetVolume(MusicVolume);
        playerMenu->Play(0, m_leftAt[playerMenu->Clip()]);
    } else if (playerMenu->IsPlaying() && !MusicIsOn()) {
        m_musicFadesOut = m_fadesForSetting = true;
    } else if (m_fadesForSetting) {
        playerMenu->SetVolume(MusicVolume);
        m_musicFadesOut = m_fadesForSetting = false;
    }
}

void SoundMNG::OnFrame() {
    if (m_musicFadesOut) FadeMusic(engine::Clock::FrameSeconds());
    if (m_gallopFadesOut) FadeGallop(engine::Clock::FrameSeconds());
}

void SoundMNG::FadeMusic(float step) {
    playerMenu->SetVolume(playerMenu->Volume() - step);
    if (playerMenu->Volume() > 0) return;
    playerMenu->SetVolume(0);
    if (m_current == BackGroundMusic::MainMenu && playerMenu->IsPlaying())
        m_leftAt[Clip(MusicClips[m_current])] = playerMenu->PlayedSeconds();
    playerMenu->Stop();
    m_musicFadesOut = m_fadesForSetting = false;
    if (m_next == BackGroundMusic::None) return;
    m_current = m_next;
    PlayBackgroundMusic(m_current);
}

void SoundMNG::FadeGallop(float step) {
    playerBebidas->SetVolume(playerBebidas->Volume() - step);
    if (playerBebidas->Volume() > 0) return;
    playerBebidas->SetLooping(false);
    playerBebidas->SetVolume(1);
    playerBebidas->Stop();
    m_gallopFadesOut = false;
}

void SoundMNG::StopCrowd() {
    if (playerPartido->IsPlaying()) m_leftAt[playerPartido->Clip()] = playerPartido->PlayedSeconds();
    constexpr float WhileHeLeaves = 1;  // seconds
    playerPartido->Stop(WhileHeLeaves);
    playerPartido->SetVolume(StandsVolume);
    // A short match is over before the song that opened it.
    if (playerBebidas->Clip() == Clip("CrowdInicio")) playerBebidas->Stop(WhileHeLeaves);
}
bool SoundMNG::CheckIsPlayBebidas() const { return playerBebidas->IsPlaying(); }

// --- effects

void SoundMNG::PlaySoundOne(engine::AudioSource* source, std::string_view clip) {
    if (source && EffectsAreOn()) source->PlayOneShot(Clip(clip));
}

void SoundMNG::PlaySound(engine::AudioSource* source, std::string_view clip) { PlaySoundDelayed(source, clip, 0); }

void SoundMNG::PlaySoundDelayed(engine::AudioSource* source, std::string_view clip, float seconds) {
    if (!source || !EffectsAreOn()) return;
    source->SetClip(Clip(clip));
    source->Play(seconds);
}

// Stings share the music's source and are to stand out from it: a fade, which would take them along, ends at once.
void SoundMNG::PlaySting(std::string_view clip) {
    if (m_musicFadesOut) FadeMusic(1);
    if (!playerMenu->IsPlaying()) playerMenu->SetVolume(MusicVolume);
    if (EffectsAreOn()) playerMenu->PlayOneShot(Clip(clip), 1 / MusicVolume);
}

void SoundMNG::PlayLoop(engine::AudioSource* source, std::string_view clip) {
    if (!source) return;
    source->SetLooping(true);
    // What sounds already goes on: else the same voices would call from the stands after every play.
    if (!EffectsAreOn() || (source->IsPlaying() && source->Clip() == Clip(clip))) return;
    source->SetClip(Clip(clip));
    source->Play(0, m_leftAt[source->Clip()]);
}

engine::Task<> SoundMNG::SfxPlayMultipleTimes(std::string clip, int number, float everySeconds, float delaySeconds) {
    // Each rings on under the next ones. However many do, they are as loud as three.
    constexpr float Most = 3;
    const auto sound = Clip(clip);
    if (!sound) co_return;
    const float together = std::min(static_cast<float>(number), sound->Seconds() / everySeconds);
    const float volume = std::min(Most / together, 1.0F);
    co_await engine::RealSeconds(delaySeconds);
    for (int i = 0; i < number; ++i) {
        if (EffectsAreOn()) playerBebidas->PlayOneShot(sound, volume);
        co_await engine::RealSeconds(everySeconds);
    }
}

void SoundMNG::SoundSfxMoneditas(int number, float everySeconds, float delaySeconds) {
    Routine(SfxPlayMultipleTimes("Moneditas", number, everySeconds, delaySeconds));
}
void SoundMNG::SoundSfxGemitas(int number, float everySeconds, float delaySeconds) {
    Routine(SfxPlayMultipleTimes("SfxStar1", number, everySeconds, delaySeconds));
}

void SoundMNG::SoundPuntosLoopStop() {
    playerBebidas->Stop();
    playerBebidas->SetLooping(false);
}
void SoundMNG::SoundParticulasCaja() {
    playerTienda->SetLooping(true);
    PlaySoundOne(playerTienda, "ParticulasCaja");
}
void SoundMNG::SoundParticulasCajaStop() {
    playerTienda->SetLooping(false);
    playerTienda->Stop();
    playerTienda->StopOneShots(Clip("ParticulasCaja"));
}
void SoundMNG::SoundCrowd2() {
    if (!playerPartido->IsPlaying()) SoundCrowd1();
}
// The band on the training ground is music too.
void SoundMNG::SoundAmbienteEntrenamiento() {
    playerPartido->SetVolume(MusicIsOn() ? MusicVolume : StandsVolume);
    PlayLoop(playerPartido, MusicIsOn() ? "AmbienteEntrenamiento" : "AmbienteCampo");
}
// So are the fanfare and the song before a match.
void SoundMNG::SoundCrowdInicio() { MusicIsOn() ? PlaySound(playerBebidas, "CrowdInicio") : SoundCrowd1(); }
// A clock that is wound up again doesn't tick twice.
void SoundMNG::SoundTiempoTic() {
    SoundStopTiempoTic();
    PlaySoundOne(playerBebidas, "TiempoTic");
}
void SoundMNG::SoundStopTiempoTic() { playerBebidas->StopOneShots(Clip("TiempoTic")); }

void SoundMNG::SoundSfxPaseRandom() {
    PlaySoundOne(playerPartidoExtras, "SfxPase" + std::to_string(Wordings::Draw("SfxPase", 2)));
}
// The stands draw breath between two groans, however quickly the minutes go by.
void SoundMNG::SoundUy() {
    constexpr double BreathSeconds = 1.2;
    if (engine::Clock::RealTime() < m_nextGroan) return;
    m_nextGroan = engine::Clock::RealTime() + BreathSeconds;
    PlaySoundOne(playerPartidoJugadas, Wordings::Draw("Uy", 2) == 1 ? "Uy" : "Uy2");
}
void SoundMNG::SoundChute() { PlaySoundOne(playerBebidas, "Pelota" + std::to_string(Wordings::Draw("Pelota", 4))); }

}  // namespace kickvane
