"""Makes the music of the game: python3 music.py [names...]

Every piece is a loop with a form of its own. They share the signature A D E A F# and, but for their moods,
the key of D and its neighbours, so that any effect sounds right over any of them.
"""
import os
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

import band
import dsp
import match_sounds as match
import voices
from mixer import Song, arpeggio, bars, bass, comp, walking

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'Assets', 'ArtRes', 'Sounds')
PIECES = {}


def piece(name, level=-16.0, fade=0.0):
    """A loop, unless it fades away in its last seconds."""

    def keep(make):
        PIECES[name] = level, fade, make
        return make

    return keep


# ---------------------------------------------------------------- menu: light and driving

HOOK = """e A4 D5 E5 q. A5 e F#5 E5 | q. D5 e E5 q F#5 - | e B4 D5 E5 q. F#5 e E5 D5 | q. E5 e D5 q B4 - |
          e A4 D5 E5 q. A5 e F#5 E5 | q. B5 e A5 q F#5 - | e B4 D5 G5 q. F#5 e E5 D5 | q E5 e F#5 q. E5 q -"""


@piece('MenuMusicBG')
def menu():
    """Forty bars: hook, hook with brass, a climb, a breather, everybody."""
    song = Song('menu', 118, 40)
    verse = 'Dadd9 Bm7 Gmaj7 A9sus4 Dadd9 Bm7 Gmaj7 A7'
    climb = 'Em7 F#m7 Gmaj7 A Em7 F#m7 Gmaj7 A7sus4,A7'
    breath = 'Gmaj7 Gmaj7 F#m7 Bm7 Em7 Em7 A9sus4 A7'
    a, a2, b, c, a3 = (bar * 4 for bar in (0, 8, 16, 24, 32))

    drums = song.player('drums', 8, -21, drums=True, club=0.12, hall=0.03, cut=35, loose=0.003)
    tops = song.player('tops', 0, -30, drums=True, pan=0.15, hall=0.05, cut=400, loose=0.004)
    for start in (a, a2, b, a3):
        drums.beat(start, 8, {'kick': 'x---o---x---o---', 'snare': '----x-------x---', 'clap': '----o-------o---'})
        tops.beat(start, 8, {'hat': 'o.-.o.-.o.-.o.-.', 'open': '--o---o---o---o-', 'shaker': 'o.x.o.x.o.x.o.x.'})
    for start in (a2 - 4, b - 4, c - 4):
        drums.beat(start, 1, {'snare2': '----------o--ox-', 'tom1': '-------------x-x'})
    for start in (a2, b, a3):
        drums.beat(start, 1, {'crash': 'o---------------'})
    drums.beat(c, 4, {'kick': 'x---------o-----', 'stick': '----x-------x---'})
    drums.beat(c + 16, 2, {'kick': 'x---------o-----', 'clap': '----x-------x---'})
    drums.beat(c + 24, 1, {'kick': 'x---x---x---x---', 'snare': '.-.-.-.-.-.-.-.-'})
    drums.beat(c + 28, 1, {'kick': 'x-x-x-x-x-x-x---', 'snare': '....ooooooxxxxXX'})
    tops.beat(c, 8, {'shaker': 'o.x.o.x.o.x.o.x.'})
    tops.beat(a3, 8, {'tambourine': '----x-------x-o-'})

    low = song.player('bass', 33, -21, cut=35, hall=0.0, width=0.0, duck=0.35, velocity=96)
    for start, chords in ((a, verse), (a2, verse), (a3, verse)):
        bass(low, start, chords, 'R__R--8-R__R-5~-')
    bass(low, b, climb, 'R-R-R-8-R-R-R-~-')
    bass(low, c, breath, 'R_____5_8___5___')

    muted = song.player('muted guitar', 28, -28, pan=-0.55, hall=0.06, club=0.1, cut=180, velocity=84)
    clean = song.player('clean guitar', 27, -28, pan=0.55, hall=0.1, club=0.1, cut=180, velocity=78)
    keys = song.player('keys', 4, -27, pan=0.1, hall=0.15, cut=160, duck=0.25, velocity=70)
    for start, chords in ((a, verse), (a2, verse), (a3, verse)):
        arpeggio(muted, start, chords, '0-20-12-0-20-132', 59)
        comp(clean, start, chords, '--x---x---x--x--', 66, most=3)
        comp(keys, start, chords, 'x_____x_________', 62)
    arpeggio(muted, b, climb, '0-0-2-1-0-0-3-2-', 59)
    comp(clean, b, climb, 'o_--x_--o_--x_x-', 66, most=3)
    comp(keys, b, climb, 'x_______________', 64)
    comp(keys, c, breath, 'x__x__x_--------', 62)
    arpeggio(clean, c, breath, '0-1-2-3-2-1-2-3-', 66)

    pad = song.player('strings', 49, -30, hall=0.3, cut=220, duck=0.4, velocity=72, width=1.0)
    comp(pad, b, climb, 'x_______________', 66, touch=1.0)
    comp(pad, c + 16, ' '.join(breath.split()[4:]), 'x_______________', 66, touch=1.0)
    comp(pad, a3, verse, 'x_______________', 69, touch=1.0)
    pad.swell(c + 16, 15, 50, 120)
    pad.swell(a3, 1, 105, 100)

    marimba = song.player('marimba', 12, -20, hall=0.14, club=0.05, cut=200, velocity=100)
    for start in (a, a2, a3):
        marimba.phrase(start, HOOK)
    bells = song.player('bells', 9, -31, pan=0.25, hall=0.25, cut=500, velocity=70, transpose=12)
    bells.phrase(a2, HOOK)
    bells.phrase(a3, HOOK)

    flute = song.player('flute', 73, -22, pan=-0.15, hall=0.22, cut=250, velocity=88, breath=True)
    flute.phrase(
        b,
        """h. B4 e D5 E5 | h. C#5 e E5 F#5 | h. D5 e F#5 G5 | q. E5 e A5 h A5 |
                       h. G5 e F#5 E5 | h. A5 e F#5 E5 | h. B5 e A5 F#5 | h D6 C#6""",
        touch=0.97,
    )
    vibes = song.player('vibes', 11, -21, pan=0.1, hall=0.25, cut=200, velocity=88)
    vibes.phrase(
        c,
        """e - F#5 - F#5 D5 - B4 - | q - - e D5 E5 q F#5 | e - E5 - E5 C#5 - A4 - | q D5 - h - |
                       e - G5 - G5 E5 - B4 - | q - - e E5 F#5 q G5 | h A5 G5 | h F#5 E5""",
    )

    brass = song.player('brass', 61, -22, pan=-0.1, hall=0.15, cut=180, velocity=92)
    reply = """w - | h. - s F#4+B4 F#4+B4 e A4+D5 | w - | h. - s G4+D5 G4+D5 e A4+E5 |
               w - | h. - s F#4+B4 F#4+B4 e A4+D5 | w - | h. - e G4+C#5 A4+E5"""
    brass.phrase(a2, reply)
    brass.phrase(a3, reply)
    brass.phrase(b + 12, 'q. C#5+E5 e E5+A5 h E5+A5', 84)
    brass.phrase(b + 28, 'h D5+G5 C#5+G5', 84)
    return song


# ---------------------------------------------------------------- match intro: big


@piece('CrowdInicio', -27, fade=12)
def kick_off():
    """Thirteen bars: four of fanfare while the teams walk out, then the stands take the tune over until the match
    has their attention."""
    song = Song('kick-off', 100, 13)
    theme = 'D Bm,G Em7,A D/A,A'
    stand = 'D D D D D D D D'
    tune = 'q A4 D5 E5 A5 | h F#5 q G5 A5 | q B5 A5 G5 E5 | h F#5 E5'
    b = 4 * 4

    trumpets = song.player('trumpets', 56, -18, pan=-0.1, hall=0.3, cut=200, velocity=112, breath=True)
    trumpets.phrase(0, tune, touch=0.95)
    trumpets.phrase(b, 'q D5 - h -')
    second = song.player('second trumpets', 56, -22, pan=0.2, hall=0.3, cut=200, velocity=100, breath=True)
    second.phrase(0, 'q A4 A4 A4 F#5 | h D5 q D5 D5 | q E5 E5 C#5 C#5 | h D5 C#5 | q A4 - h -', touch=0.95)
    horns = song.player('horns', 60, -21, pan=-0.3, hall=0.35, cut=120, velocity=104, breath=True)
    horns.phrase(0, """q A3 D4 E4 A4 | h D4+F#4 D4+G4 | h E4+G4 E4+A4 | h D4+F#4 C#4+E4 | h. D4+F#4 q -""", touch=0.98)
    low = song.player('trombones', 57, -21, pan=0.25, hall=0.3, cut=60, velocity=106, breath=True)
    low.phrase(
        0, """q D3+A3 D3+A3 D3+A3 D3+F#3 | h B2+F#3 G2+D3 | h E3+B3 A2+E3 | h A2+F#3 A2+E3 | h. D3+A3 q -""", touch=0.9
    )

    strings = song.player('strings', 48, -23, hall=0.3, cut=110, velocity=92, width=1.0)
    comp(strings, 0, theme, 'X-x-x-x-X-x-x-x-', 67, touch=1.9)
    basses = song.player('basses', 43, -22, hall=0.15, cut=35, velocity=100)
    bass(basses, 0, theme, 'R-R-R-R-R-R-R-R-', 28)
    basses.velocity = 38
    bass(basses, b, stand, 'R_______________', 26)
    choir = song.player('choir', 52, -25, hall=0.4, cut=160, velocity=96, width=1.0)
    comp(choir, 0, theme, 'x_______x_______', 69, touch=1.0)

    kettle = song.player('kettledrums', 47, -21, hall=0.25, cut=35, velocity=112)
    kettle.phrase(0, """q D3 D3 D3 e D3 D3 | h B2 G2 | h E3 A2 | q A2 A2 e A2 A2 s A2 A2 A2 A2 | h. D3 q -""")
    drums = song.player('marching drums', 48, -23, drums=True, hall=0.25, cut=40)
    drums.beat(0, 4, {'snare': 'X-oxX-oxX-oxxxxx', 'kick': 'X---X---X---X---'})
    drums.beat(0, 1, {'crash2': 'X---------------'})
    drums.beat(b, 1, {'crash2': 'X---------------', 'kick': 'X---------------'})

    # the stands: a roar as the teams appear, then the tune on ten thousand lips, with drums and hands
    seconds = song.seconds
    roar = np.zeros(dsp.count(seconds))
    cheer = match.unit(
        voices.crowd(9, 'walk out', voices.choir('walk out', 70, match.cheering), 1500, late=2.2, mass=0.5, heard=24)
    )
    dsp.place(roar, cheer * np.interp(dsp.clock(9), (0, 1, 5, 9), (0.7, 1, 0.8, 0)), seconds - 0.4, 1, True)
    bed = match.unit(
        voices.crowd(
            seconds, 'waiting', voices.choir('waiting', 60, match.talking), 1200, 'always', ring=True, mass=0.7, heard=12
        )
    )
    song.tape('stands', dsp.ring_reverb(roar + 0.3 * bed, voices.STANDS, 0.5), -23)
    words = [
        ('A3', 1),
        ('D4', 1),
        ('E4', 1),
        ('A4', 1),
        ('F#4', 2),
        ('G4', 1),
        ('A4', 1),
        ('B4', 1),
        ('A4', 1),
        ('G4', 1),
        ('E4', 1),
        ('F#4', 2),
        ('E4', 2),
    ]
    chant = match.singing(seconds, 'anthem', words + words[:-2] + [('E4', 2), ('D4', 2)], 100, song.at(b), people=260)
    song.tape('anthem', dsp.ring_reverb(chant, voices.STANDS, 0.45), -23)
    beat = np.zeros(dsp.count(seconds))
    hands = match.unit(voices.claps(0.12, 'together', 60))
    for bar in range(8):
        for when, hard in ((0, 1), (1, 0.8), (2, 0.8), (2.5, 0.7), (3, 1)):
            dsp.place(beat, match.terrace_drum(hard), song.at(b + bar * 4 + when), 1, True)
        for when in (1, 3):
            dsp.place(beat, hands, song.at(b + bar * 4 + when), 0.12, True)
    song.tape('terrace drums', dsp.ring_reverb(beat, voices.STANDS, 0.4), -25)
    return song


# ---------------------------------------------------------------- training ground: relaxed groove


@piece('AmbienteEntrenamiento', -15.0)
def training():
    """Twenty-four bars in G, in no hurry: groove, tune, a bridge that drifts home. Birds over the grass."""
    song = Song('training', 88, 24)
    verse = 'Gmaj9 Em9 Cmaj9 D9sus4 Gmaj9 Em9 Am9 D9sus4'
    bridge = 'Cmaj7 Bm7 Am7 Gmaj7 Cmaj7 Bm7 Em9 A9,D9sus4'
    a, b, c = 0, 32, 64

    drums = song.player('drums', 8, -22, drums=True, club=0.12, cut=35, loose=0.005, swing=0.35)
    tops = song.player('tops', 40, -30, drums=True, pan=0.2, club=0.1, cut=350, loose=0.006, swing=0.35)
    drums.beat(a, 24, {'kick': 'x------x--x-----', 'stick': '----x-------x---'})
    drums.beat(b, 8, {'snare': '----o--.-.--o---'})
    tops.beat(a, 24, {'hat': 'o.x.o.x.o.x.o.x.', 'cabasa': '..o...o...o...o.'})
    congas = song.player('congas', 0, -29, drums=True, pan=-0.35, club=0.15, cut=120, loose=0.006, swing=0.35)
    congas.beat(a, 24, {'conga_mute': '--o---o-----o---', 'conga1': '--------------x-', 'conga2': '---------o------'})

    low = song.player('bass', 33, -21, cut=35, hall=0, width=0, velocity=88, swing=0.35)
    bass(low, a, verse, 'R__---R_-5--8_~-')
    bass(low, b, verse, 'R__---R_-5--8_~-')
    bass(low, c, bridge, 'R_____R_5___8_~-')

    rhodes = song.player('electric piano', 4, -23, pan=-0.15, hall=0.16, cut=140, velocity=74, swing=0.35, width=1.0)
    comp(rhodes, a, verse, 'x_____x___------', 63)
    comp(rhodes, b, verse, 'x_____x_______--', 63)
    comp(rhodes, c, bridge, 'x_________o_____', 64)
    guitar = song.player('guitar', 26, -27, pan=0.45, hall=0.12, club=0.1, cut=180, velocity=76, swing=0.35)
    comp(guitar, a, verse, '----x-------x-o-', 67, most=3, touch=0.6)
    comp(guitar, b, verse, '----x-------x---', 67, most=3, touch=0.6)
    arpeggio(guitar, c, bridge, '0--1--2-3---2---', 64, touch=2)
    guitar.phrase(a + 12, 'q - e - D5 s E5 D5 B4 A4 e B4 -', 88)
    guitar.phrase(a + 28, 'q - e - A4 s B4 D5 E5 D5 q B4', 88)

    vibes = song.player('vibraphone', 11, -20, pan=0.1, hall=0.22, cut=200, velocity=86, swing=0.35)
    vibes.phrase(
        b,
        """e - B4 D5 q. E5 q D5 | q. B4 e A4 q E4 - | e - G4 B4 q. D5 q E5 | h D5 - |
                       e - B4 D5 q. G5 q F#5 | q. E5 e D5 q B4 - | e - A4 E5 q. G5 q E5 | q. D5 e E5 h A4""",
    )
    flute = song.player('flute', 73, -22, pan=-0.1, hall=0.25, cut=250, velocity=76, swing=0.35, breath=True)
    flute.phrase(
        c,
        """h. E5 e D5 B4 | h. D5 q - | h. C5 e B4 A4 | h B4 - | h. E5 e F#5 G5 | h. F#5 e D5 B4 |
                       q. E5 e F#5 h B5 | h A5 q E5 -""",
        touch=0.97,
    )

    song.tape('meadow', match.meadow(song.seconds), -42)
    return song


# ---------------------------------------------------------------- negotiation: tense and playful


@piece('NegotiationMusicBG')
def negotiation():
    """Thirty-two bars in B minor over a ticking clock: a sly clarinet, a tango for two, a held breath, and again."""
    song = Song('negotiation', 112, 32)
    sly = 'Bm BmM7/A# Bm7/A Bm6/G# G7 F#7 Bm F#7'
    tango = 'Em7 A7 Dmaj7 Gmaj7 C#m7b5 F#7 Bm F#7'
    held = 'Bm Bm C7 C7 Bm Bm G7 F#7'
    a, b, c, a2 = 0, 32, 64, 96

    clock = song.player('clock', 0, -27, drums=True, pan=0.2, club=0.15, cut=300, loose=0.002)
    clock.beat(a, 32, {'block1': 'x---o---x---o---', 'block2': '--o---o---o---o-'})
    drums = song.player('brushes', 40, -25, drums=True, club=0.12, cut=40, loose=0.004)
    for start in (a, a2):
        drums.beat(start, 8, {'kick': 'x-----o---x-----', 'snare': '----x--.----x-.-', 'hat': '--o---o---o---o-'})
    drums.beat(b, 8, {'kick': 'x-----x-----x---', 'snare': '-.o.-.o.-.o.x-oo', 'tambourine': '------x-----x---'})
    drums.beat(c, 6, {'kick': 'x---------------'})
    drums.beat(c + 24, 2, {'kick': 'x---x---x---x---', 'snare': '..o...o...o.o.oo'})

    low = song.player('upright bass', 32, -21, cut=35, hall=0.03, width=0, velocity=98)
    bass(low, a, sly, 'R---5---R---5-~-', touch=0.8)
    bass(low, b, tango, 'R_____5_--8_5-~-', touch=0.8)
    bass(low, c, held, 'R-------R-R-----', touch=0.7)
    bass(low, a2, sly, 'R---5---R-8-5-~-', touch=0.8)
    pizz = song.player('pizzicato', 45, -24, pan=-0.3, hall=0.2, cut=160, velocity=92, width=1.0)
    for start in (a, a2):
        comp(pizz, start, sly, '----x-------x---', 62, most=3)
    comp(pizz, b, tango, 'x-----x-----x---', 64, most=3)
    arpeggio(pizz, c, held, '0-1-2-1-0-1-2-1-', 59, most=3)

    sneak = """e - F#4 - F#4 s F#4 G4 e F#4 q - | e - F#4 - F#4 s F#4 G4 e A#4 q - | e - F#4 - F#4 s A4 B4 e D5 q C#5 |
               e B4 - G#4 - q. F#4 e - | e - G4 - G4 s A4 B4 e D5 q B4 | e A#4 - C#5 - q. E5 e - |
               s F#5 E5 D5 C#5 e B4 - s F#4 E4 D4 C#4 e B3 - | q - e F#4 G4 q A#4 -"""
    clarinet = song.player('clarinet', 71, -20, pan=0.05, hall=0.16, cut=180, velocity=92, breath=True)
    clarinet.phrase(a, sneak, touch=0.72)
    clarinet.phrase(a2, sneak, touch=0.72)
    bassoon = song.player('bassoon', 70, -24, pan=0.35, hall=0.16, cut=80, velocity=92, transpose=-12, breath=True)
    bassoon.phrase(a2, sneak, touch=0.6)
    bassoon.phrase(
        c,
        """e B3 - - D4 - - F#4 - | w - | e C4 - - E4 - - G4 - | w - | e B3 - - D4 - - F#4 - | q - - - e A#3 B3 |
                         e D4 - B3 - G3 - D4 - | e C#4 - A#3 - F#3 - q -""",
        96,
        touch=0.6,
    )
    squeeze = song.player('bandoneon', 23, -21, pan=-0.1, hall=0.18, cut=180, velocity=92)
    squeeze.phrase(
        b,
        """q. G5 e F#5 E5 D5 E5 B4 | q. C#5 e E5 h G5 | q. F#5 e E5 D5 C#5 D5 A4 | q. B4 e D5 h F#5 |
                         q. E5 e D5 C#5 B4 C#5 G4 | q. A#4 e C#5 h E5 |
                         s F#5 E5 D5 C#5 e B4 C#5 D5 F#5 q B5 | e A#5 - F#5 - q C#5 -""",
        touch=0.9,
    )
    mute = song.player('muted trumpet', 59, -24, pan=0.3, hall=0.16, cut=200, velocity=90, breath=True)
    mute.phrase(
        a2,
        'h. - e F#5 D5 | h. - e F#5 C#5 | h. - e F#5 D5 | h. - e F#5 D5 | h. - e F5 D5 | h. - e E5 C#5 | w - | h. - e E5 F#5',
        touch=0.5,
    )
    vibes = song.player('vibraphone', 11, -25, pan=-0.25, hall=0.28, cut=250, velocity=80)
    vibes.phrase(c, 'w - | q - F#5 h B5 | w - | q - G5 h A#5 | w - | q - F#5 h B5 | h D6 B5 | h A#5 q F#5 -')
    shiver = song.player('shivering strings', 44, -29, hall=0.3, cut=200, velocity=80, width=1.0)
    comp(shiver, c, held, 'x_______________', 66, most=3, touch=1.0)
    shiver.swell(c, 31, 45, 120)
    return song


# ---------------------------------------------------------------- pair game: casino swing


@piece('SfxParejasAmb')
def casino():
    """Forty-eight bars of swing, two riffs, a bridge, the riff again, and a solo each, with a walking bass."""
    song = Song('casino', 144, 48)
    riff = 'G6 E7 Am7 D7 Bm7,E7 Am7,D7 G6,E7 Am7,D7'
    riff_home = 'G6 E7 Am7 D7 Bm7,E7 Am7,D7 G6 G6'
    bridge = 'B7 B7 E7 E7 A7 A7 D7 D7'
    last = 'G6 E7 Am7 D7 Bm7,E7 Am7,D7 G6,E7 Am7,D7'
    form = ((0, riff), (32, riff_home), (64, bridge), (96, last), (128, riff), (160, riff_home))

    ride = song.player('ride', 32, -27, drums=True, pan=0.25, club=0.12, cut=250, loose=0.003, swing=0.9)
    drums = song.player('drums', 32, -26, drums=True, club=0.12, cut=40, loose=0.004, swing=0.9)
    ride.beat(0, 48, {'ride': 'x-xox-xo', 'pedal': '--x---x-'})
    drums.beat(0, 48, {'kick': 'o-o-o-o-'})
    fills = '---o--xx', '-o-x-oxx', 'x-oxx-ox', '--oo-oxo', '---o-oxx', '-oxo-oxx'
    for start, line in zip(range(28, 192, 32), fills):
        drums.beat(start, 1, {'snare': line})
    drums.beat(64, 7, {'snare': '---o---.'})
    for start in (32, 64, 96, 160):
        drums.beat(start, 1, {'crash': 'o-------'})

    low = song.player('upright bass', 32, -20, cut=35, hall=0.02, width=0, velocity=100, loose=0.003)
    piano = song.player('piano', 0, -25, pan=-0.35, club=0.14, cut=150, velocity=78, swing=0.9, width=1.0)
    guitar = song.player('rhythm guitar', 26, -30, pan=0.4, club=0.1, cut=200, velocity=72, loose=0.003)
    for index, (start, chords) in enumerate(form):
        walking(low, start, chords, 28, f'walk {index}')
        comp(piano, start, chords, 'x--x----' if index != 2 else '---x---x', 64, touch=0.8)
        comp(guitar, start, chords, 'x-x-x-x-', 60, most=3, touch=0.7)

    head = """e - D5 E5 G5 - E5 q D5 | e - D5 E5 G#5 - E5 q D5 | e - C5 E5 G5 q. A5 e G5 | q F#5 e D5 C5 h - |
              e - D5 F#5 A5 - G#5 q E5 | e - C5 E5 G5 - F#5 q D5 | """
    turn = 'e B4 D5 q G5 e - D5 q E5 | e E5 C5 q D5 h -'
    home = 'e B4 D5 q G5 h - | e - D5 E5 G5 h -'
    vibes = song.player('vibraphone', 11, -21, pan=0.1, club=0.1, hall=0.12, cut=200, velocity=94, swing=0.9)
    clarinet = song.player('clarinet', 71, -21, pan=-0.1, club=0.1, hall=0.1, cut=200, velocity=92, swing=0.9, breath=True)
    for start, end in ((0, turn), (32, home), (96, turn)):
        vibes.phrase(start, head + end)
        if start:
            clarinet.phrase(start, head + end, touch=0.85)
    trumpet = song.player(
        'muted trumpet', 59, -20, pan=0.05, club=0.12, hall=0.1, cut=220, velocity=98, swing=0.9, breath=True
    )
    trumpet.phrase(
        64,
        """h. F#5 e D#5 F#5 | w A5 | h. G#5 e E5 G#5 | w B5 | h. E5 e C#5 E5 | w G5 | h F#5 A5 | q C6 e A5 F#5 h D5""",
        touch=0.9,
    )
    trumpet.phrase(
        128,
        """q. B4 e D5 q E5 D5 | q. G#4 e B4 q D5 E5 | q. C5 e E5 q G5 E5 | q. F#5 e E5 q D5 C5 |
                        q D5 F#5 E5 G#4 | q A4 C5 F#4 A4 | q B4 D5 G#4 B4 | q C5 E5 F#5 D5""",
        touch=0.8,
    )
    clarinet.phrase(
        160,
        """e B5 A5 G5 E5 q D5 - | e B4 D5 E5 G#5 q B5 - | e C6 B5 A5 G5 q E5 - | e D5 F#5 A5 C6 q B5 A5 |
                        e B5 A5 F#5 D5 E5 G#5 B5 D6 | e C6 A5 G5 E5 F#5 A5 C6 A5 | h. G5 q - | e D5 E5 G5 - h -""",
        touch=0.85,
    )
    brass = song.player('brass', 61, -22, pan=0.2, club=0.14, hall=0.08, cut=160, velocity=100, swing=0.9)
    stabs = (
        'w - | w - | w - | h - e - F#4+A4+C5 q F#4+A4+C5 | w - | w - | h. - e - D4+G#4+B4 | h - e - F#4+A4+C5 q C4+F#4+A4'
    )
    brass.phrase(
        32,
        'w - | w - | w - | h - e - F#4+A4+C5 q F#4+A4+C5 | w - | w - | h - e - B3+E4+G4 q - | h - e B3+E4+G4 - q -',
        touch=0.6,
    )
    brass.phrase(
        64,
        """w - | e - D#4+A4+B4 - D#4+A4+B4 q - - | w - | e - D4+G#4+B4 - D4+G#4+B4 q - - |
                        w - | e - C#4+G4+A4 - C#4+G4+A4 q - - | w - | h - e - C4+F#4+A4 q C4+F#4+A4""",
        touch=0.6,
    )
    brass.phrase(96, stabs, touch=0.6)
    return song


# ---------------------------------------------------------------- players' tunnel: pulse


@piece('AmbientePasillo')
def tunnel():
    """Twenty bars in B minor. The door opens on the third: the whole scene may last no longer than that."""
    song = Song('tunnel', 90, 20)
    chords = 'Bm Bm Bm Bm G G Em Em Bm Bm G G A A F#m F#m G G F#7sus4 F#7'
    pulse = song.player('pulse', 38, -21, cut=35, width=0.2, duck=0.5, velocity=96, loose=0)
    bass(pulse, 0, chords, 'RRRRRRRRRRRRRRRR', 28, touch=0.7)
    pulse.swell(0, 8, 110, 115)
    pulse.swell(8, 64, 115, 120)
    pulse.swell(72, 8, 118, 110)
    heart = song.player('heart', 25, -21, drums=True, cut=30, hall=0.1, loose=0)
    heart.beat(0, 20, {'kick': 'X--o----X--o----'})
    ticks = song.player('ticks', 25, -31, drums=True, pan=0.3, hall=0.1, cut=500, loose=0.001)
    ticks.beat(8, 16, {'hat': 'o.x.o.x.o.x.o.xo'})
    drums = song.player('big drums', 116, -23, hall=0.35, cut=35, loose=0.002, velocity=112)
    for beat in (8, 24, 40, 56, 64):
        drums.phrase(beat, 'q D3 - h -')
    for beat in (36, 52, 68):
        drums.phrase(beat, 'h - e D3 D3 s D3 D3 e A2', 96)
    snap = song.player('claps', 24, -27, drums=True, hall=0.25, cut=200, loose=0.002)
    snap.beat(24, 12, {'snare': '----x-------x---'})

    song.tape('synth', synth_pulse(song, chords), -23, pan=-0.2, hall=0.12, duck=0.4)
    spark = song.player('plucked strings', 45, -25, pan=0.35, hall=0.2, cut=220, tilt=6, velocity=112, width=1.0)
    arpeggio(spark, 8, ' '.join(chords.split()[2:18]), '0-12-01-2-12-012', 68, most=3)
    strings = song.player('strings', 48, -25, hall=0.35, cut=150, velocity=88, width=1.0)
    comp(strings, 0, chords, 'x_______________', 62, most=3, touch=1.0)
    strings.swell(0, 8, 84, 118)
    strings.swell(8, 8, 112, 80)
    strings.swell(16, 48, 80, 120)
    strings.swell(64, 16, 115, 86)
    horns = song.player('horns', 60, -20, pan=0.1, hall=0.35, cut=110, velocity=98, breath=True)
    horns.swell(0, 8, 88, 120)
    horns.phrase(0, 'w F#3 | w F#3+B3 | h. B3+F#4 q -', touch=0.99)
    horns.phrase(
        32,
        """h B3 q D4 E4 | h. F#4 q D4 | h B3 q D4 E4 | h. G4 q D4 | h E4 q A4 C#5 | h. C#5 q A4 |
                        h F#4 q A4 C#5 | h. A4 q - | h B4 q A4 G4 | h. D4 q -""",
        touch=0.97,
    )
    # the stadium waits behind a door
    length = dsp.count(song.seconds)
    crowd = voices.crowd(
        song.seconds,
        'behind the door',
        voices.choir('door', 50, match.cheering),
        900,
        'always',
        ring=True,
        mass=0.8,
        heard=0,
    )
    far = dsp.ring_filter(crowd, (60, -6), (150, 0), (420, 0), (1300, -24), (20000, -80)) * dsp.ring_swell(
        length, 'door', 1, 4, 3
    )
    song.tape('stadium', dsp.ring_reverb(far, voices.STANDS, 0.7), -29)
    return song


def synth_pulse(song, chords):
    """Sixteenths on a saw wave; its filter opens with the door and closes again before the loop ends."""
    step, total = 60 / song.bpm / 4, dsp.count(song.seconds)
    out = np.zeros(total)
    for at, chord, length in bars(chords):
        root = 110 * 2 ** (((band.spell(chord)[2] - 9) % 12) / 12)
        for n in range(int(length * 4)):
            pitch = root * (1, 1, 1.5, 1, 2, 1, 1.5, 1)[n % 8]
            line = np.full(dsp.count(step * 0.95), pitch)
            note = voices.saw(line) + voices.saw(line * 1.006)
            dsp.place(
                out,
                dsp.fade(note * dsp.pluck(step * 0.95, 0.003, step * 0.45), 0.002, 0.01),
                song.at(at) + n * step,
                1 if n % 4 == 0 else 0.75,
                True,
            )
    share = np.arange(total) / total
    cutoff = np.exp(np.interp(share, (0, 0.1, 0.12, 0.4, 0.7, 0.85, 1), np.log((420, 2600, 1500, 2200, 4200, 2400, 420))))
    twice = dsp.sweep(np.tile(out, 2), np.tile(cutoff, 2), 1.6, 'low')  # the second time round the filter is in motion
    return twice[total:]


# ---------------------------------------------------------------- newspaper: hot off the press


@piece('NewspaperBG')
def newspaper():
    """Thirty-two bars: a teletype of wood, headlines on the horns, a quiet column, the headlines again."""
    song = Song('newspaper', 124, 32)
    page = 'D C G D D C G A'
    column = 'Bm7 Gmaj7 Em7 A7sus4 Bm7 Gmaj7 Em7 A7'
    a, b, c, a2 = 0, 32, 64, 96

    drums = song.player('drums', 0, -23, drums=True, club=0.1, cut=35, loose=0.003)
    for start in (a, b, a2):
        drums.beat(start, 8, {'kick': 'x-----o-x-------', 'snare': '----x--.-.--x---'})
    drums.beat(c, 7, {'kick': 'x-------o-------', 'stick': '----o-------o---'})
    drums.beat(c + 28, 1, {'snare': '....o.o.oooxoxxx', 'kick': 'x---x---x---x---'})
    tops = song.player('tops', 40, -31, drums=True, pan=0.2, club=0.1, cut=400, loose=0.003)
    tops.beat(a, 32, {'hat': 'o.o.x.o.o.o.x.o.'})
    for start in (a, a2):
        drums.beat(start, 1, {'crash': 'o---------------'})

    teletype = song.player('teletype', 13, -28, pan=0.35, hall=0.1, club=0.08, cut=300, velocity=78, loose=0.001)
    for start, chords in ((a, page), (b, page), (a2, page)):
        arpeggio(teletype, start, chords, '2212-2212-221-21', 74, most=3, touch=0.5)
    arpeggio(teletype, c, column, '0---1---2---1---', 74, most=3, touch=0.6)
    low = song.player('bass', 33, -21, cut=35, width=0, duck=0.25, velocity=94)
    for start, chords in ((a, page), (b, page), (a2, page)):
        bass(low, start, chords, 'R-R-8-R-R-R-5-~-', touch=0.8)
    bass(low, c, column, 'R_____--5___8___')
    piano = song.player('piano', 0, -24, pan=-0.3, hall=0.08, club=0.1, cut=180, velocity=84, width=1.0)
    for start, chords in ((a, page), (b, page), (a2, page)):
        comp(piano, start, chords, 'x--x--x---x--x--', 65, touch=0.7)
    comp(piano, c, column, 'x______o________', 64)
    strings = song.player('strings', 48, -27, hall=0.2, cut=200, velocity=82, width=1.0)
    comp(strings, b, page, 'x_______________', 69, most=3, touch=1.0)
    comp(strings, c, column, 'x_______________', 66, most=3, touch=1.0)
    comp(strings, a2, page, 'X-x-x-x-X-x-x-x-', 69, most=3, touch=1.8)

    headline = """q. A4 e D5 h E5 | q. G5 e E5 h C5 | q. B4 e D5 q G5 F#5 | w D5 |
                  q. A4 e D5 h E5 | q. G5 e E5 h G5 | q B5 A5 G5 D5 | w E5"""
    horns = song.player('horns', 60, -20, pan=-0.1, hall=0.2, cut=120, velocity=100, breath=True)
    horns.phrase(a, headline, touch=0.95)
    horns.phrase(a2, headline, touch=0.95)
    trumpet = song.player('trumpet', 56, -23, pan=0.15, hall=0.2, cut=200, velocity=92, breath=True)
    trumpet.phrase(a2, headline, touch=0.9)
    clarinet = song.player('clarinet', 71, -21, pan=0.1, hall=0.18, cut=200, velocity=86, breath=True)
    clarinet.phrase(
        b,
        """e F#5 E5 D5 A4 q - e D5 E5 | e G5 E5 C5 G4 q - e C5 D5 | e D5 B4 G4 B4 q D5 G5 | h. F#5 q - |
                          e F#5 E5 D5 A4 q - e D5 E5 | e G5 E5 C5 G4 q - e C5 E5 | e G5 F#5 G5 A5 q B5 G5 | h. A5 q -""",
        touch=0.85,
    )
    vibes = song.player('vibraphone', 11, -21, pan=0.05, hall=0.25, cut=200, velocity=82)
    vibes.phrase(
        c,
        """h D5 q F#5 A5 | h. B5 q A5 | h G5 q E5 B4 | h. D5 q E5 | h F#5 q D5 F#5 | h. B5 q D6 | h B5 q G5 E5 | h C#5 E5""",
    )
    return song


def make(name):
    level, fade, build = PIECES[name]
    sound = build().mix(level)
    if fade:
        sound = dsp.fade(sound, 0.0005, fade)
    path = dsp.save(FOLDER, name, sound, 2)
    return f'{name:24} {len(sound) / dsp.RATE:6.2f} s {os.path.getsize(path) / 1024:7.1f} KB'


if __name__ == '__main__':
    with ProcessPoolExecutor(4) as pool:
        for line in pool.map(make, sys.argv[1:] or PIECES):
            print(line, flush=True)
