"""Measures recordings of the game, each of a scene, in the order in which they were heard: python3 heard.py WAV...

length, loudness of the whole and of the first three seconds, by how much these are louder than the last three of
the scene before, highest peak, and how often a button clicked. The last line is for all of them together.
A script for tools/drive makes them: `record menu.wav`, and `record match.wav` where the next scene begins.
"""
import os
import sys

import numpy as np
from scipy import signal
from scipy.io import wavfile

import dsp
import sounds


def clicks(sound):
    """How often a button was heard: two at the same time count as two."""
    click = dsp.high(dsp.load(os.path.join(sounds.FOLDER, 'Boton.ogg')), 1500)[: dsp.count(0.03)]
    heard = dsp.db(7) * 0.5**0.5  # in either ear
    share = signal.fftconvolve(dsp.high(sound.mean(1), 1500), click[::-1], 'valid') / np.sum(click**2) / heard
    spots, _ = signal.find_peaks(share, height=0.6, distance=dsp.count(0.02))
    return int(np.sum(np.round(share[spots])))


def tell(name, sound, before=None):
    first = dsp.loudness(sound[: dsp.count(3)])
    step = '' if before is None else f'{first - dsp.loudness(before[-dsp.count(3) :]):+6.1f}'
    peak = 20 * np.log10(np.abs(sound).max() + 1e-9)
    return (
        f'{name:24} {len(sound) / dsp.RATE:6.1f} s {dsp.loudness(sound):6.1f} LUFS first {first:6.1f} {step:6} '
        f'peak {peak:5.1f} dB, {clicks(sound)} clicks'
    )


if __name__ == '__main__':
    scenes = [wavfile.read(path)[1] for path in sys.argv[1:]]
    for path, scene, last in zip(sys.argv[1:], scenes, [None, *scenes]):
        print(tell(os.path.basename(path)[:-4], scene, last))
    print(tell('all', np.concatenate(scenes)))
