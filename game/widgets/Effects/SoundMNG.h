#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace kickvane {

// Plays the background music, with a fade between two tracks, and the named effects. Clips go by their file names below
// "Assets/ArtRes/Sounds/". The music and the effects setting are asked at every request.
class SoundMNG : public engine::Component, public engine::Single<SoundMNG> {
public:
    enum class BackGroundMusic {
        None,
        MainMenu,
        Negotiation,
        Parejas,
        Training,
        CrowdInicio,
        Pasillo,
        CrowdAmbiente,
        Newspaper
    };
    static constexpr float MusicVolume = 0.3F;

    // Others may change their volume and pitch.
    engine::Ref<engine::AudioSource> playerBebidas;         // menus, shop, rewards, games; the song of a match
    engine::Ref<engine::AudioSource> playerMenu;            // music, which is silent during a match
    engine::Ref<engine::AudioSource> playerPartido;         // looping crowd or training ambience
    engine::Ref<engine::AudioSource> playerPartidoExtras;   // whistles, passes, goals
    engine::Ref<engine::AudioSource> playerPartidoJugadas;  // what the crowd says to a play
    engine::Ref<engine::AudioSource> playerPartidoJugadores;
    engine::Ref<engine::AudioSource> playerPostPartido;
    engine::Ref<engine::AudioSource> playerTienda;  // shop and rewards

    void PlayBackgroundMusic(BackGroundMusic music);
    void ChangeMusic(BackGroundMusic music);
    // Starts or silences the selected music as the setting says.
    void PlayMusica();
    void StopMusica() { m_musicFadesOut = true; }
    void StopGallop() { m_gallopFadesOut = true; }
    void StopCrowd();
    bool CheckIsPlayBebidas() const;
    BackGroundMusic CurrentMusic() const { return m_current; }

    void PlaySoundOne(engine::AudioSource* source, std::string_view clip);
    void PlaySound(engine::AudioSource* source, std::string_view clip);
    void PlaySoundDelayed(engine::AudioSource* source, std::string_view clip, float seconds);
    // In real time: waits, then plays the clip that often.
    engine::Task<> SfxPlayMultipleTimes(std::string clip, int number, float everySeconds, float delaySeconds);
    void SoundSfxMoneditas(int number, float everySeconds, float delaySeconds);
    void SoundSfxGemitas(int number, float everySeconds, float delaySeconds);

    // --- menus, shop, rewards and games
    void SoundCancel() { PlaySoundOne(playerBebidas, "NoEnergy"); }
    void SoundNoEnergy() { PlaySoundOne(playerBebidas, "NoEnergy2"); }
    void SoundSelect2() { PlaySoundOne(playerPartidoExtras, "Select2"); }
    void SoundBebida() { PlaySoundOne(playerBebidas, "Bebida"); }
    void SoundOn() { PlaySoundOne(playerBebidas, "On"); }
    void SoundOff() { PlaySoundOne(playerBebidas, "Off"); }
    void SoundComprar() { PlaySoundOne(playerBebidas, "Comprar"); }
    void SoundAlerta1() { PlaySoundOne(playerBebidas, "Alerta1"); }
    void SoundAcertar() { PlaySoundOne(playerBebidas, "Acertar"); }
    void SoundWinGame() { PlaySoundOne(playerBebidas, "WinCup"); }
    void SoundNextRound() { PlaySoundOne(playerBebidas, "NextRound"); }
    void SoundCartas() { PlaySoundOne(playerBebidas, "CartasFlip"); }
    void SoundCoin2() { PlaySoundOne(playerBebidas, "Coin2"); }
    void SoundCoin3() { PlaySoundOne(playerBebidas, "Coin3"); }
    void SoundPuntos() { PlaySoundOne(playerBebidas, "Points"); }
    void SoundPuntosLoop() { PlayLoop(playerBebidas, "Points"); }
    void SoundPuntosLoopStop();
    void SoundFireworks() { PlaySoundOne(playerBebidas, "Fireworks"); }
    void SoundMystery() { PlaySoundOne(playerBebidas, "MysteryBox"); }
    void SoundBoton() { PlaySoundOne(playerBebidas, "Boton"); }
    void SoundPatrocinador() { PlaySoundOne(playerBebidas, "NuevoPatrocinador"); }
    void SoundPOTYTrophy() { PlaySoundOne(playerBebidas, "POTYTrophyWin"); }
    void SoundSubirNivel() { PlaySoundOne(playerBebidas, "SubirNivel"); }
    void SoundDilema() { PlaySoundOne(playerBebidas, "Dilema"); }
    void SoundLogro() { PlaySoundOne(playerPartido, "LogroDesbloqueado"); }
    void SoundSfxStar1() { PlaySoundOne(playerBebidas, "SfxStar1"); }
    void SoundSfxStar2() { PlaySoundOne(playerBebidas, "SfxStar2"); }
    void SoundSfxStar3() { PlaySoundOne(playerBebidas, "SfxStar3"); }
    void SoundSfxItemUnlock() { PlaySoundOne(playerBebidas, "SfxItemUnlock"); }
    void SoundSfxSwipe() { PlaySoundOne(playerBebidas, "SfxSwipe"); }
    void SoundSfxSwipeNations() { PlaySoundOne(playerBebidas, "SfxSwipeNations"); }
    void SoundSfxNegotiationEnd() { PlaySoundOne(playerBebidas, "SfxNegotiationEnd"); }
    void SoundSfxNegotiationCoinGain() { PlaySoundOne(playerBebidas, "SfxNegotiationCoinGain"); }
    void SoundSfxNegotiationHandshake() { PlaySoundOne(playerBebidas, "SfxNegotiationHandShake"); }
    void SoundSfxNewSponsor() { PlaySoundOne(playerBebidas, "SfxNewSponsor"); }
    void SoundSfxSponsorLost() { PlaySoundOne(playerBebidas, "SfxSponsorLost"); }
    void SoundSfxParejasFlip() { PlaySoundOne(playerBebidas, "SfxParejasFlip"); }
    void SoundSfxParejasMove() { PlaySoundOne(playerBebidas, "SfxParejasMove"); }
    void SoundSfxPopUp() { PlaySoundOne(playerBebidas, "SfxPopUp"); }
    void SoundSfxNewspaperDrop() { PlaySoundOne(playerBebidas, "SfxNewspaperDrop"); }
    void SoundSfxMoneditas() { PlaySoundOne(playerBebidas, "Moneditas"); }
    void SoundSfxStarman() { PlaySoundOne(playerBebidas, "SfxStarman"); }
    void SoundSfxAchievementCollect() { PlaySoundOne(playerBebidas, "SfxAchievementCollect"); }
    void SoundAparecerCaja() { PlaySoundOne(playerPartidoJugadas, "AparecerCaja"); }
    void SoundSalirItemCaja() { PlaySoundOne(playerPartidoJugadas, "SalirItemCaja"); }
    void SoundAbrirCaja() { PlaySoundOne(playerBebidas, "AbrirCaja"); }
    void SoundParticulasCaja();
    void SoundParticulasCajaStop();
    void SoundEnergiaUP3() { PlaySoundDelayed(playerTienda, "EnergiaUP3", 0.2F); }
    void SoundEnergiaDown3() { PlaySoundDelayed(playerTienda, "EnergiaDown3", 0.2F); }
    void PlayEnergiDownDelayed(engine::AudioSource* source, std::string_view clip, float seconds) {
        PlaySoundDelayed(source, clip, seconds);
    }
    void PlayLogroDelayed(engine::AudioSource* source, std::string_view clip, float seconds) {
        PlaySoundDelayed(source, clip, seconds);
    }
    void SoundHorseGallopStart() { PlaySound(playerTienda, "HorseGallopStart"); }
    void SoundHorseGallop() { PlayLoop(playerBebidas, "HorseGallop"); }

    // --- match and training
    void SoundSfxGoal() { PlaySoundOne(playerPartidoExtras, "SfxGol"); }
    void SoundSfxPaseRandom();
    void SoundSfxPase1() { PlaySoundOne(playerPartidoExtras, "SfxPase1"); }
    void SoundSfxPase2() { PlaySoundOne(playerPartidoExtras, "SfxPase2"); }
    void SoundPenalti() { PlaySoundOne(playerPartidoExtras, "Penalti"); }
    void SoundPitidosDescanso() { PlaySoundOne(playerPartidoExtras, "PitidosDescanso"); }
    void SoundPitidosFinal() { PlaySoundOne(playerPartidoExtras, "PitidosFinal"); }
    void SoundPitidoFalta() { PlaySoundOne(playerPartidoExtras, "PitidoFalta"); }
    void SoundPitidoGol() { PlaySoundOne(playerPartidoExtras, "PitidoGol"); }
    void SoundCrowd1() { PlayLoop(playerPartido, "CrowdAmbience"); }
    void SoundCrowd2();
    void SoundAmbienteEntrenamiento();
    void SoundAmbienteCasino() { PlayLoop(playerPartido, "AmbienteCasino"); }
    void SoundGolFavor() { PlaySoundOne(playerPartidoJugadas, "GolFavor"); }
    void SoundGolContra() { PlaySoundOne(playerPartidoJugadas, "GolContra"); }
    void SoundAbucheo() { PlaySoundOne(playerPartidoJugadas, "Abucheo"); }
    void SoundUy();
    void SoundAplauso() { PlaySoundOne(playerPartidoJugadas, "Aplauso"); }
    void SoundRewind() { PlaySoundOne(playerTienda, "Rewind"); }
    void SoundWinCompetition() { PlaySting("WinCompetition"); }
    void SoundLooseCompetition() { PlaySting("LooseCompetition"); }
    void SoundCrowdInicio();
    void Soundsfx_MarcadorIn() { PlaySoundOne(playerBebidas, "sfx_MarcadorIn"); }
    void SoundTiempoTic();
    void SoundStopTiempoTic();
    void SoundChute();
    void SoundPost() { PlaySoundOne(playerBebidas, "Post"); }
    void SoundDiana() { PlaySoundOne(playerBebidas, "Diana"); }

    void OnCreated() override;
    void OnFrame() override;

private:
    void PlaySting(std::string_view clip);
    void OnButtonTapped(const std::string& sound);
    static bool MusicIsOn();
    static bool EffectsAreOn();
    // Loops whatever the effects setting says, so that switching it on later finds the source ready.
    void PlayLoop(engine::AudioSource* source, std::string_view clip);
    std::shared_ptr<const engine::AudioClip> Clip(std::string_view name);
    engine::Task<> ReadClips();
    void FadeMusic(float step);
    void FadeGallop(float step);

    BackGroundMusic m_current = BackGroundMusic::None, m_next = BackGroundMusic::None;
    bool m_musicFadesOut = false, m_gallopFadesOut = false;
    bool m_fadesForSetting = false;  // music was switched off, and may be switched on again before it is silent
    double m_nextGroan = 0;          // real time
    std::unordered_map<std::string, std::shared_ptr<const engine::AudioClip>> m_clips;
    // Seconds. What he often comes back to goes on from there, or he would only ever know its beginning.
    std::unordered_map<std::shared_ptr<const engine::AudioClip>, float> m_leftAt;
};

}  // namespace kickvane
