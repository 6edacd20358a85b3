"""Makes every effect and crowd bed of the game: python3 sounds.py [names...]

Each clip comes from a function in match_sounds.py or menu_sounds.py. Here it is trimmed, brought to its
level and written to Assets/ArtRes/Sounds/NAME.ogg.
"""
import os
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

import dsp
import match_sounds
import menu_sounds

CLIPS = {**match_sounds.CLIPS, **menu_sounds.CLIPS}
FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'Assets', 'ArtRes', 'Sounds')


def finish(sound, level, loop, peak):
    """Trims and levels a clip. Short effects are measured where they are loudest, loops over their whole length."""
    sound = dsp.ring_filter(sound, (20, -60), (45, -3), (60, 0)) if loop else dsp.high(sound, 45)
    if not loop:
        sound = dsp.trim(sound, -50)
        sound = dsp.fade(sound, 0.0005, min(0.06, len(sound) / dsp.RATE / 4))
    measure = dsp.loudness if loop else dsp.punch
    for _ in range(3):  # holding the peaks costs a little loudness, so measure again
        sound = dsp.limit(sound * dsp.db(level - measure(sound)), peak, ring=loop)
    return sound


def make(name):
    level, quality, loop, peak, build = CLIPS[name]
    sound = finish(build(), level, loop, peak)
    if not np.isfinite(sound).all():
        raise ValueError(f'{name} is broken')
    path = dsp.save(FOLDER, name, sound, quality)
    return f'{name:24} {len(sound) / dsp.RATE:6.2f} s {os.path.getsize(path) / 1024:6.1f} KB'


if __name__ == '__main__':
    with ProcessPoolExecutor() as pool:
        for line in pool.map(make, sys.argv[1:] or CLIPS):
            print(line, flush=True)
