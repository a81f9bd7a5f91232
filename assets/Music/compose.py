#!/usr/bin/env python3
"""Makes the music and sounds of the client: scores below, played by fluidsynth.

    apt install fluidsynth fluid-soundfont-gm vorbis-tools && assets/Music/compose.py [NAME...]

Melodies are written in numbers, as Chinese players read them: 1 2 3 5 6 are the five tones, "'" is an
octave up, "," one down, "-" a rest, and ":2" lasts two beats. Behind a tone "/" slides into it from
below, "^" touches the one above first, "~" shakes it and "*" plays it as a roll. p, mp, mf, f and ff say
how loud it goes on. "|" only helps the eye.
"""
import array
import math
import operator
import os
import random
import struct
import subprocess
import sys
import tempfile
import wave
from types import SimpleNamespace

FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
ASSETS = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
RATE = 44100
TICKS = 480  # to a beat

# Programs of the font that come near to the instruments of the time
ZHENG, PIPA, YANGQIN, KONGHOU, FLUTE, XUN, ERHU, SUONA = 107, 106, 15, 46, 73, 79, 110, 111
STRINGS, PADS, PLUCKED, HORN, TROMBONE, VOICES = 48, 49, 45, 60, 57, 53
BELLS, CELESTA, DRUM, MARIMBA, BREATH, BIRD, CROWD, DROPS = 14, 8, 116, 12, 121, 123, 126, 102
# What the font lacks. Its ERHU is a violin: the small body with its python skin sings from 1 to 2 kHz, has
# no bass and little above 6 kHz, and speaks at once. Its SUONA loses the overtones that the brass bell sends
# out. Each filter: hertz, decibels, octaves.
BODIES = {ERHU: ((350, -5, 2), (1500, 11, 2), (8000, -9, 1.5)), SUONA: ((4000, 18, 1.6),)}
SKIPPED = {ERHU: 8000}  # samples at the start of each note
STEPS = {1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11}
LOUDNESS = {"p": 52, "mp": 64, "mf": 76, "f": 90, "ff": 104}


class Score:
    """Notes in beats, each part on a channel of its own."""

    def __init__(self, tempo, key):
        self.tempo, self.key, self.events, self.channels = tempo, key, [], 0
        self.paces, self.notes, self.early = [(0, tempo)], [], {}
        self.programs = {}
        self.hand = random.Random(tempo * 128 + key)  # no player is quite even

    def part(self, program, volume=90, pan=64, room=50, early=0):
        """What speaks slowly starts `early`, in seconds."""
        channel = self.channels + (self.channels >= 9)  # the tenth is for drums
        self.channels += 1
        self.early[channel] = early
        self.programs[channel] = program
        self.events.append((0, bytes([0xC0 | channel, program])))
        if skipped := SKIPPED.get(program):
            for control, value in ((99, 120), (98, 0), (38, skipped & 127), (6, skipped + 8192 >> 7)):
                self.events.append((0, bytes([0xB0 | channel, control, value])))
        for control, value in ((7, volume), (10, pan), (91, room)):
            self.events.append((0, bytes([0xB0 | channel, control, value])))
        return channel

    def note(self, channel, at, pitch, length, strength=80):
        self.events.append((at, bytes([0x90 | channel, pitch, max(1, min(127, int(strength)))])))
        self.events.append((at + length * 0.96, bytes([0x80 | channel, pitch, 0])))

    def bend(self, channel, at, semitones):
        value = int(8192 + 8191 * max(-1, min(1, semitones / 2)))
        self.events.append((at, bytes([0xE0 | channel, value & 127, value >> 7])))

    def pitch(self, tone, octave=0):
        shift = tone.count("'") - tone.count(",") + octave
        return self.key + STEPS[int(tone.strip("',"))] + 12 * shift

    def slow(self, at, beats, share):
        """Holds back to a share of the tempo, then goes on as before."""
        self.paces += [(at + i / 2, self.tempo * (1 - (1 - share) * i / beats / 2)) for i in range(beats * 2)]
        self.paces.append((at + beats, self.tempo))

    def seconds(self, beats):
        ends = [at for at, _ in self.paces[1:]] + [beats]
        return sum(max(0, min(end, beats) - at) * 60 / tempo for (at, tempo), end in zip(self.paces, ends))

    def touch(self, channel, at, pitch, length, strength=80):
        """A note by a human hand."""
        at += (self.hand.gauss(0, 0.008) - self.early.get(channel, 0)) * self.tempo / 60
        self.notes.append((channel, pitch, max(0, at), length, strength + self.hand.gauss(0, 3)))

    def roll(self, channel, at, pitch, length, soft, loud, speed=12):
        """Fast strokes that grow from soft to loud; speed is in strokes a second."""
        count = max(2, round(length * 60 / self.tempo * speed))
        for i in range(count):
            strength = soft + (loud - soft) * i / (count - 1) - 7 * (i % 2)
            self.touch(channel, at + i * length / count, pitch, length / count, strength)

    def sing(self, channel, at, length):
        """A long breath or bow swells and dies away."""
        for i in range(9):
            value = int(100 + 24 * math.sin(math.pi * (i / 8) ** 0.8))
            self.events.append((at + length * i / 8, bytes([0xB0 | channel, 11, value])))

    def shake(self, channel, at, length, depth):
        step = self.tempo / 60 / 40
        for i in range(int(length * 0.6 / step)):
            wide = depth * min(1, i * step / length * 3)
            self.bend(channel, at + length * 0.35 + i * step, wide * math.sin(i * step * 60 / self.tempo * 33))
        self.bend(channel, at + length * 0.96, 0)

    def slide(self, channel, at):
        for i in range(7):
            self.bend(channel, at + i * 0.03 - self.early[channel] * self.tempo / 60, (i - 6) / 4)

    def play(self, channel, melody, at=0, octave=0, strength=80, sings=0):
        """Who blows or bows `sings`: long notes swell, and shake that far."""
        for word in melody.replace("|", " ").split():
            if word in LOUDNESS:
                strength = LOUDNESS[word]
                continue
            tone, _, length = word.partition(":")
            length = float(length or 1)
            if tone != "-":
                pitch = self.pitch(tone.rstrip("/^~*"), octave)
                accent = 6 if at % 4 == 0 else 0 if at % 1 == 0 else -6
                accent += (pitch - self.key - 12 * octave) / 2  # a melody grows as it climbs
                if "/" in tone:
                    self.slide(channel, at)
                if "^" in tone:
                    self.touch(channel, at - 0.1, pitch + (3 if tone[0] in "36" else 2), 0.1, strength - 10)
                if sings and length >= 1:
                    self.sing(channel, at, length)
                if "~" in tone or sings and length >= 1.5:
                    self.shake(channel, at, length, sings or 0.3)
                if "*" in tone:
                    self.roll(channel, at, pitch, length, strength - 14, strength + accent)
                else:
                    self.touch(channel, at, pitch, length, strength + accent)
            at += length

    def drums(self, pattern, sounds, beats, at=0, step=0.25, strength=80, channel=9):
        """One letter a step; a capital is a strong beat."""
        pattern = pattern.replace(" ", "")
        for i in range(int(beats / step)):
            letter = pattern[i % len(pattern)]
            if letter.lower() in sounds:
                self.touch(channel, at + i * step, sounds[letter.lower()], step,
                           strength + (22 if letter.isupper() else 0))

    def place_notes(self):
        last = {}
        for channel, pitch, at, length, strength in sorted(self.notes, key=lambda one: -one[2]):
            after = last.get((channel, pitch), math.inf) - at  # a string struck again leaves its former note
            self.note(channel, at, pitch, min(length, after * 0.98), strength)
            last[channel, pitch] = at
        for at, tempo in self.paces:
            self.events.append((at, b"\xff\x51\x03" + int(60e6 / tempo).to_bytes(3, "big")))

    def midi(self, channels):
        track, last = b"", 0
        events = [one for one in self.events if one[1][0] == 0xFF or one[1][0] & 15 in channels]
        for at, event in sorted(events, key=lambda one: (one[0], one[1][0] & 0xF0 == 0x90)):
            tick = max(0, int(round(at * TICKS)))
            track += length_bytes(tick - last) + event
            last = tick
        track += b"\x00\xff\x2f\x00"
        return (b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk"
                + struct.pack(">I", len(track)) + track)


def length_bytes(value):
    data = [value & 127]
    while value > 127:
        value >>= 7
        data.append(value & 127 | 128)
    return bytes(reversed(data))


def render(score, name, beats=None, seconds=None, loud=0.8, quality=0, power=None):
    """A track of `beats` goes round without a seam: what still sounds at its end sounds at its start.
    Music has a hall around it and a mean `power` in decibels; a sound has a peak, `loud`."""
    score.place_notes()
    with tempfile.TemporaryDirectory() as folder:
        raw = os.path.join(folder, "a.wav")
        sound = synthesize(score, {*range(16)} - {*own_bodies(score)}, bool(power))
        for channel, body in own_bodies(score).items():
            for i, value in enumerate(give_body(synthesize(score, {channel}, bool(power)), body)):
                if i < len(sound):
                    sound[i] += value
                else:
                    sound.append(value)
        end = int((score.seconds(beats) if beats else seconds) * RATE) * 2
        sound.extend([0] * (end - len(sound)))
        sound, tail = sound[:end], sound[end:]
        if beats:
            for i, value in enumerate(tail[:end]):
                sound[i] += value
        else:
            fade = min(end, RATE // 10 * 2)
            for i in range(fade):
                sound[end - fade + i] = int(sound[end - fade + i] * (fade - i) / fade)
        if power:
            mean = math.sqrt(sum(map(operator.mul, sound, sound)) / len(sound))
            gain = 10 ** (power / 20) / mean
            sound = array.array("h", (int(32767 * soften(value * gain)) for value in sound))
        else:
            top = max(1, max(abs(value) for value in sound))
            sound = array.array("h", (int(value * loud * 32767 / top) for value in sound))
        with wave.open(raw, "wb") as file:
            file.setparams((2, 2, RATE, 0, "NONE", ""))
            file.writeframes(sound.tobytes())
        target = os.path.join(ASSETS, name + ".ogg")
        os.makedirs(os.path.dirname(target), exist_ok=True)
        smaller = [] if beats else ["--resample", "32000"]  # the game's mixer would clip the end of a loop
        subprocess.run(["oggenc", "-Q", "-q", str(quality), *smaller, "-s", "1", "-o", target, raw], check=True)
        print(f"{name}: {len(sound) / 2 / RATE:.1f} s, {os.path.getsize(target) // 1024} KB")


def own_bodies(score):
    return {channel: BODIES[program] for channel, program in score.programs.items() if program in BODIES}


def synthesize(score, channels, has_hall):
    """Some channels of a score as a list of samples, left and right in turn."""
    hall = "-o synth.reverb.room-size=0.75 -o synth.reverb.damp=0.3 -o synth.reverb.level=0.6"
    with tempfile.TemporaryDirectory() as folder:
        midi, raw = os.path.join(folder, "a.mid"), os.path.join(folder, "a.wav")
        with open(midi, "wb") as file:
            file.write(score.midi(channels))
        room = f"-g 0.4 {hall}" if has_hall else "-g 0.6"
        subprocess.run(["fluidsynth", "-ni", *room.split(), "-r", str(RATE), "-F", raw, FONT, midi],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        with wave.open(raw) as file:
            return list(array.array("h", file.readframes(file.getnframes())))


def give_body(sound, body):
    """Makes some ranges louder or softer, as an instrument's body does."""
    first = next(i for i, value in enumerate(sound) if value) // 2 * 2  # much of it is silence
    last = len(sound) - next(i for i, value in enumerate(reversed(sound)) if value)
    for hertz, decibels, octaves in body:
        angle, gain = 2 * math.pi * hertz / RATE, 10 ** (decibels / 40)
        wide = math.sin(angle) * math.sinh(math.log(2) / 2 * octaves * angle / math.sin(angle))
        scale = 1 + wide / gain
        now, before, then = (1 + wide * gain) / scale, -2 * math.cos(angle) / scale, (1 - wide * gain) / scale
        fades = (1 - wide / gain) / scale
        for side in (0, 1):
            x1 = x2 = y1 = y2 = 0.0
            for i in range(first + side, last, 2):
                x = sound[i]
                y = now * x + before * (x1 - y1) + then * x2 - fades * y2
                x2, x1, y2, y1 = x1, x, y1, y
                sound[i] = y
    return sound


def soften(value, knee=0.5):
    """Rounds off the few peaks, mostly drums, that would be too high."""
    if -knee < value < knee:
        return value
    return math.copysign(knee + 0.28 * math.tanh((abs(value) - knee) / 0.28), value)


# --- Music

def waves(score, channel, chords, at=0, strength=58, shape="01234321", step=0.5):
    """The left hand of a zither: each chord is broken in the order of `shape`, "-" lets it ring."""
    for chord in chords.split():
        tones = chord.split(".")
        for i, which in enumerate(shape):
            if which != "-":
                tone = score.pitch(tones[int(which) % len(tones)])
                score.touch(channel, at + i * step, tone, 2.5, strength - 5 * (i % 2) + 4 * (i == 0))
        at += len(shape) * step


def hold(score, channel, chords, at=0, strength=50, beats=4):
    """Long chords that breathe."""
    for chord in chords.split():
        if chord != "-":
            score.sing(channel, at, beats)
            for tone in chord.split("."):
                score.touch(channel, at, score.pitch(tone), beats, strength)
        at += beats


def sweep(score, channel, at, tones, beats, soft, loud):
    """A finger drawn over the strings, slowly at first."""
    tones = tones.split()
    for i, tone in enumerate(tones):
        share = i / len(tones)
        score.touch(channel, at + beats * share ** 0.8, score.pitch(tone), 2, soft + (loud - soft) * share)


FIRST = "6^:1.5 5:.5 2/:2 | 3 5:.5 6:.5 5:2 | 1':1.5 6:.5 5^ 2 | 3/:3 -"
SECOND = "6^:1.5 5:.5 2/:2 | 3 5:.5 6:.5 1'/:2 | 2' 1':.5 6:.5 5 3:.5 2:.5 | 1:3 -"
OPEN = "6,,.3,.6,.2.5 5,,.2,.5,.1.3 2,.6,.2.5.6 6,,.3,.6,.1.3 "  # chords under the first, under the second
CLOSE = "1,.5,.1.2.5 6,,.3,.6,.1.3 5,,.2,.5,.2.5 1,.5,.1.3.5 "


def home():
    """A day in the city; it goes on for hours, so much of it is air."""
    score = Score(63, 62)
    band = SimpleNamespace(
        harp=score.part(KONGHOU, 84, 50, 70), zheng=score.part(ZHENG, 76, 38, 80),
        flute=score.part(FLUTE, 64, 76, 100, early=0.03), erhu=score.part(ERHU, 46, 52, 110, early=0.04),
        xun=score.part(XUN, 60, 70, 110, early=0.03), pads=score.part(PADS, 54, 64, 110, early=0.15),
        bells=score.part(YANGQIN, 88, 94, 110))
    morning(score, band, 0)
    noon(score, band, 56)
    garden(score, band, 96)
    evening(score, band, 132)
    lanterns(score, band, 168)
    night(score, band, 204)
    render(score, "Music/scene_02home_music", beats=226, power=-26, quality=0.5)


def morning(score, band, at):
    """A few strings, then the flute."""
    waves(score, band.harp, "1,.5,.1.2.5 6,,.3,.6,.2.3 1,.5,.1.2.5 5,,.2,.5,.1.2", at, 50, "0-12-3--")
    score.play(band.zheng, "-:2 5~:2 | -:4 | -:2 6:.5 5:.5 2~", at, 0, 60)
    score.play(band.flute, "mp " + FIRST + " mf " + SECOND, at + 16, sings=0.12)
    waves(score, band.harp, OPEN + CLOSE, at + 16, 48, "0123-32-")
    score.play(band.bells, "-:3 5:.5 6:.5 | -:12 | -:3 2':.5 1':.5", at + 24, 1, 40)
    waves(score, band.harp, "1,.5,.1.2.5 1,.4,.1.2.4", at + 48, 46, "0-12-3--")
    score.play(band.zheng, "-:2 2':.5 1':.5 6 | 5~:3 -", at + 48, 0, 60)


def noon(score, band, at):
    """The sun comes out: a fourth higher, the zither leads."""
    score.key = 55
    score.play(band.zheng, "mf 3:.5 5:.5 6 5~:2 | 3:.5 2:.5 1 2~:2 | 5,:.5 1:.5 2 3 5 | 6~:3 - | "
               "1' 6:.5 5:.5 6~:2 | 5 3:.5 2:.5 3~:2 | 2:.5 3:.5 5 3:.5 2:.5 1 | 2~:3 -", at, 1)
    waves(score, band.harp, "1,.5,.1.3.5 6,,.3,.6,.1.3 1,.5,.1.3.5 2,.6,.2.3.6 "
          "6,,.3,.6,.1.3 3,.6,.1.3.5 2,.6,.2.3.5 5,,.2,.5,.1.2", at, 46, "0-213-2-")
    hold(score, band.pads, "1.5 6,.3 1.5 2.6 6,.3 1.5 2.6 2.5", at, 44)
    score.play(band.flute, "p -:14 3':.5 2':.5 1' | 6:3 - | -:8 | -:2 5 6", at, sings=0.12)
    score.key = 62
    waves(score, band.harp, "5,,.2,.5,.1.2 5,,.2,.5", at + 32, 44, "0-1234--")
    score.play(band.bells, "-:2 2':.5 1':.5 6", at + 32, 1, 40)
    score.slow(at + 36, 4, 0.8)
    sweep(score, band.zheng, at + 36, "5,, 6,, 1, 2, 3, 5, 6, 1 2 3 5 6", 3, 34, 56)


def garden(score, band, at):
    """The first melody again, bowed; the flute answers where it rests."""
    score.play(band.erhu, "mf " + FIRST + " " + SECOND, at, sings=0.25)
    score.play(band.flute, "p -:14 5:.5 6:.5 1' | -:14 5:.5 3:.5 2", at, sings=0.12)
    waves(score, band.harp, OPEN + CLOSE + "1,.5,.1.2.5", at, 50)
    hold(score, band.pads, "3.6 2.5 2.6 1.3 2.5 1.3 2.5 1.5 1.5", at, 42)
    score.slow(at + 32, 4, 0.85)


def evening(score, band, at):
    """Low and slow, hardly an accompaniment."""
    score.play(band.xun, "mp 6,:3 1 | 2/:3 3 | 5:1.5 3:.5 2:2 | 3:3 - | 2:1.5 1:.5 6,:2 | 5,:2 1:2 | "
               "2 3:.5 2:.5 1 5, | 6,:3 -", at, sings=0.15)
    hold(score, band.pads, "6,.3 6,.2 5,.2 6,.3 2,.6, 1,.5, 5,.2 6,.3 6,.3", at, 46)
    waves(score, band.harp, "6,,.3,.6, 2,.6,.2 5,,.2,.5, 6,,.3,.6, 2,.6,.2 1,.5,.1 5,,.2,.5, 6,,.3,.6, "
          "6,,.3,.6,", at, 46, "0--1-2--")
    score.play(band.bells, "-:14 6:.5 3:.5 - | -:14 3:.5 6:.5", at, 1, 38)


def lanterns(score, band, at):
    """A fifth higher, zither and dulcimer almost dance."""
    score.key = 57
    first = "1:.5 2:.5 3 5:.5 3:.5 2 | 3~:1.5 2:.5 6,:2 | 1:.5 2:.5 3 5:.5 6:.5 5 | 3~:3 - | "
    second = "6:.5 5:.5 3 5:.5 3:.5 2 | 1~:1.5 2:.5 6,:2 | 5,:.5 6,:.5 1 2 3:.5 2:.5 | 1~:3 -"
    score.play(band.zheng, "mp " + first + second, at, 1)
    score.play(band.bells, second, at + 16, 1, 46)
    waves(score, band.harp, "1,.5,.1.3 6,,.3,.6,.1 1,.5,.1.3 3,.6,.1.3 "
          "2,.6,.2.3 6,,.3,.6,.1 5,,.2,.5,.1 1,.5,.1.3", at, 46, "0-21-32-")
    score.play(band.flute, "p -:14 5:.5 6:.5 1' | 2':4 | 1':2 6:2 | 5:4 | 3:3 -", at, sings=0.12)
    score.key = 62
    score.slow(at + 32, 4, 0.8)
    waves(score, band.harp, "5,,.2,.5,.1.2", at + 32, 44, "0-1234--")


def night(score, band, at):
    """Home again, each in his own way, and a long breath."""
    score.play(band.zheng, "p " + SECOND.replace("/", "~").replace("^", ""), at, 1)
    score.play(band.flute, "mp " + SECOND, at, sings=0.12)
    waves(score, band.harp, CLOSE, at, 46, "0123-32-")
    hold(score, band.pads, "2.5 1.3 2.5 1.5 1.5", at, 42)
    score.slow(at + 12, 8, 0.75)
    waves(score, band.harp, "1,.5,.1.2.5", at + 16, 46, "0-1-2-3-")
    score.play(band.zheng, "-:2 6:.5 5:.5 2~", at + 16, 0, 50)


def story():
    """The eve of a great battle: a fire, a far drum, and nobody sleeps."""
    score = Score(60, 57)
    xun, erhu = score.part(XUN, 76, 72, 110, early=0.03), score.part(ERHU, 58, 52, 110, early=0.04)
    pads, harp = score.part(PADS, 66, 64, 110, early=0.15), score.part(KONGHOU, 80, 46, 90)
    pipa, drum = score.part(PIPA, 60, 84, 100), score.part(DRUM, 86, 64, 110)
    for bar in range(14):  # a heart that beats; it quickens before the end
        for at in (0, 0.6) if bar < 12 else (0, 0.6, 2, 2.6):
            score.touch(drum, bar * 4 + at, MARCH["o"], 1, 58 + bar - 10 * (at % 2 > 0))
    hold(score, pads, "6,.3 6,.3 6,.3 5,.2 2,.6, 3,.7, 6,.3 6,.3 2.6 1.5 5,.2 3,.7, 2,.6, 6,.3", 0, 58)
    waves(score, harp, "6,,.3,.6, 6,,.3,.6, 6,,.3,.6,.1 5,,.2,.5, 2,.6,.2 3,.7,.3 6,,.3,.6,.1 "
          "6,,.3,.6,.3 2,.6,.2.6 1,.5,.1.5 5,,.2,.5,.2 3,,.7,,.3, 2,,.6,,.2, 6,,.3,.6,", 0, 50, "0-1-2---")
    score.play(xun, "mf -:4 | -:4 | 6,:2.5 1:.5 2 | 3/:3 2 | 1:1.5 2:.5 6,:2 | 7,:3 - | 6,:4", 0, 1, sings=0.15)
    score.play(erhu, "mf -:2 3:.5 5:.5 6 | 6^:1.5 5:.5 3:2 | 5:1.5 3:.5 1:2 | 2/:3 3:.5 2:.5 | 1 7,:3 | "
               "6,:1.5 1:.5 2 1 | 6,:3 -", 28, 1, sings=0.2)
    score.play(pipa, "p -:16 | -:2 6*:2 | 7*:3 - | -:24 | f 3*:4 | 2*:2 3*:2 | mp 6,*:3 -", 0, 1)
    render(score, "Music/scene_story_music", beats=56, power=-25)


MARCH = {"o": 41, "u": 47, "k": 54}  # a big drum: its middle, further out, its rim
BAND = {"w": 76, "v": 77, "g": 52, "x": 49}  # two wood blocks, a Chinese cymbal, a crash


def campaign():
    """On the road with the army."""
    score = Score(88, 60)
    pipa, xiao = score.part(PIPA, 96, 42, 50), score.part(FLUTE, 70, 78, 90, early=0.03)
    low, strings = score.part(PLUCKED, 76, 58, 50, early=0.03), score.part(STRINGS, 70, 68, 90, early=0.07)
    horn, drum = score.part(HORN, 50, 84, 100, early=0.06), score.part(DRUM, 92, 64, 70)
    theme = ("6^:1.5 5:.5 3:2 | 5:.5 6:.5 1' 6/:2 | 2'^:1.5 1':.5 6 5 | 3:3 - | "
             "2:1.5 3:.5 5/:2 | 6:.5 5:.5 3 2:2 | 1 2:.5 3:.5 5 2 | 6,:3 -")
    bright = ("1:1.5 2:.5 3:2 | 5 6:.5 5:.5 3:2 | 6:1.5 1':.5 6 5 | 2:3 - | "
              "3:1.5 5:.5 6:2 | 1' 2':.5 1':.5 6:2 | 5:1.5 3:.5 2 5 | 3:3 -")
    roots, sunny = "6,, 6,, 2, 3, 2, 2, 5,, 6,,".split(), "1, 3, 6,, 5,, 6,, 6,, 5,, 3,".split()

    def walk(at, roots, strength):
        for i, root in enumerate(roots):
            for beat, tone in ((0, root), (1.5, root), (2, root + "'"), (3, root)):
                score.touch(low, at + i * 4 + beat, score.pitch(tone), 0.5, strength - 8 * (beat > 0))

    def steps(at, bars, strength, pattern="O--- --u- U--- u-uu"):
        score.drums(pattern, MARCH, bars * 4, at, strength=strength, channel=drum)

    def jingle(at, roots, strength):
        for i, root in enumerate(roots):
            for beat, tone in enumerate((root + "'", "3", "6,", "3", root + "'", "3", "5", "3")):
                score.touch(pipa, at + i * 4 + beat / 2, score.pitch(tone), 0.6, strength - 7 * (beat % 2))

    steps(0, 12, 44, "O--- --u- U--- ----")
    walk(0, ["6,,"] * 4, 60)
    score.play(pipa, "-:4 | p -:2 3:.5 5:.5 6 | -:4 | -:2 5:.5 3:.5 2", 0)
    score.play(xiao, "mf " + theme, 16, 0, sings=0.15)
    walk(16, roots, 66)
    steps(48, 8, 54)
    walk(48, roots, 70)
    jingle(48, roots, 54)
    score.play(strings, "mf " + theme, 48, 0, sings=0.1)
    score.play(xiao, "p -:12 | -:2 5':.5 3':.5 2' | -:12 | -:2 3:.5 5:.5 6", 48, 0, sings=0.15)
    steps(80, 8, 60)  # over the pass
    walk(80, sunny, 74)
    jingle(80, sunny, 56)
    score.play(horn, "f " + bright, 80, 0, sings=0.04)
    hold(score, strings, "1.5 3.5 1.6 2.5 3.6 1.6 2.5 3.5", 80, 62)
    steps(112, 4, 48, "O--u --u- U-u- k-kk")  # the drums alone, and a rest
    score.play(pipa, "mp 6,*:4 | mf 6,:.5 1:.5 2 3*:2 | 5:.5 3:.5 2 3*:2 | mp 2:.5 1:.5 6,:3", 112, 0)
    score.play(xiao, "mp " + theme, 128, 0, sings=0.15)
    hold(score, strings, "3.6 1.6 2.6 3.5 2.6 2.6 2.5 1.6", 128, 50)
    walk(128, roots, 62)
    steps(128, 8, 44, "O--- --u- U--- ----")
    score.slow(156, 4, 0.9)
    render(score, "Music/scene_battle", beats=160, power=-23.2)


class Fight:
    """A band for battles; each fight has a score of its own."""

    def __init__(self, tempo, key):
        self.score = score = Score(tempo, key)
        self.pipa, self.low = score.part(PIPA, 96, 40, 40), score.part(PLUCKED, 80, 60, 40, early=0.03)
        self.strings = score.part(STRINGS, 104, 72, 80, early=0.07)
        self.horn = score.part(HORN, 92, 82, 90, early=0.05)
        self.brass = score.part(TROMBONE, 76, 54, 90, early=0.03)
        self.suona, self.voices = score.part(SUONA, 94, 50, 100), score.part(VOICES, 88, 64, 110, early=0.06)
        self.drum = score.part(DRUM, 100, 64, 60)

    def ride(self, at, roots, strength, shape):
        """A figure under the melody, one bar to each root: r is the root, R its octave, a figure a tone."""
        for root in roots.split():
            for i, letter in enumerate(shape):
                if letter == "-":
                    continue
                tone = {"r": root, "R": root + "'"}.get(letter, letter + ",")
                loud = strength + (12 if i % 4 == 0 else 0)
                self.score.touch(self.low, at + i * 4 / len(shape), self.score.pitch(tone), 0.4, loud)
                self.score.touch(self.pipa, at + i * 4 / len(shape), self.score.pitch(tone, 1), 0.4, loud - 8)
            at += 4

    def beat(self, at, bars, pattern, strength, wood="-", fill=""):
        """A bar's pattern; each fourth bar has a fill of its own."""
        pattern = pattern * 3 + (fill or pattern)
        self.score.drums(pattern, MARCH, bars * 4, at, strength=strength, channel=self.drum)
        self.score.drums(wood, BAND, bars * 4, at, strength=strength - 26)

    def storm(self, at, beats):
        """A roll that grows and breaks with a cymbal."""
        self.score.roll(self.drum, at, MARCH["u"], beats, 40, 112)
        self.score.touch(9, at + beats, BAND["x"], 2, 84)
        self.score.touch(self.drum, at + beats, MARCH["o"] - 3, 1, 120)


def skirmish():
    """Riders meet in the open."""
    fight = Fight(126, 60)
    score, roots = fight.score, "6,, 6,, 5,, 6,, 2, 6,, 5,, 6,, "
    gallop, turn, wood = "O-uu O-uu O-uu U-kk", "O-uu O-uu Uuuu O-O-", "w--- w-v- w--- w-vv"
    theme = ("6,:1.5 6,:.5 3:2 | 2:.5 3:.5 5 3/:2 | 6:1.5 5:.5 3 2 | 3:3 - | "
             "6,:1.5 6,:.5 3:2 | 5:.5 6:.5 1' 6/:2 | 5 3:.5 2:.5 1 2 | 6,:3 -")
    answer = "-:12 | -:2 3':.5 2':.5 1':.5 6:.5 | -:12 | -:2 6:.25 1':.25 2':.25 3':.25 5'"
    fight.beat(0, 4, "O--- --u- O--- u-uu", 76)
    fight.ride(0, "6,, 6,, 6,, 6,,", 78, "r-rrr-rr")
    fight.storm(12, 4)
    fight.beat(16, 8, gallop, 70, wood, turn)
    fight.ride(16, roots, 74, "rRr3rRr5")
    score.play(fight.horn, "ff " + theme, 16, 0, sings=0.04)
    fight.beat(48, 8, gallop, 76, wood, turn)
    fight.ride(48, roots, 78, "rRr3rRr5")
    score.play(fight.strings, "f " + theme, 48, 1, sings=0.08)
    score.play(fight.brass, "mf " + theme, 48, 0, sings=0.03)
    score.play(fight.suona, "mf " + answer, 48, 0, sings=0.15)
    # Round the flank: the tones of the major, hardly a drum
    fight.beat(80, 8, "O--- --u- --O- u---", 62, "w-v- w-vv")
    fight.ride(80, "1, 6,, 5,, 5,, 1, 6,, 2, 3,", 70, "r-R-r-R5")
    score.play(fight.pipa, "ff 1'*:2 6:.5 5:.5 6 | 5*:2 3 5 | 6 5:.5 3:.5 2 3 | 5*:4 | "
               "1''*:2 2'':.5 1'':.5 6' | 5'*:2 6' 3' | 2':.5 3':.5 5' 6' 5' | 3'*:4", 80)
    hold(score, fight.strings, "1.5 1.6 2.5 2.5 1.5 1.6 2.6 3.6", 80, 64)
    fight.beat(112, 3, "O-u- u-O- u-u- U-kk", 84, "w-ww w-ww g--- w-ww")  # drums alone
    score.play(fight.brass, "f 6,,:1.5 6,,:.5 3,:2 | -:4 | 6,,:1.5 6,,:.5 3,:2", 112, 0)
    fight.storm(124, 4)
    score.key += 2  # the charge
    fight.beat(128, 8, gallop, 84, "w-ww g-vv w-ww w-vv", turn)
    fight.ride(128, roots, 82, "rRr3rRr5")
    score.play(fight.horn, "ff " + theme, 128, 0, sings=0.04)
    score.play(fight.strings, "ff " + theme, 128, 1, sings=0.08)
    score.play(fight.suona, "f " + answer, 128, 0, sings=0.15)
    hold(score, fight.voices, "3.6 3.6 2.5 3.6 2.6 3.6 2.5 3.6", 128, 70)
    score.key -= 2
    fight.beat(160, 4, "O--- --u- O--- ----", 76)
    fight.ride(160, "6,, 6,, 5,, 6,,", 78, "r-rrr-rr")
    score.touch(9, 160, BAND["x"], 2, 80)
    render(score, "Music/scene_05combat1_muisc", beats=176, power=-16)


def champion():
    """One strong enemy, and the ground shakes."""
    fight = Fight(104, 53)
    score, roots = fight.score, "6,, 6,, 2, 6,, 1, 5,, 3, 6,, "
    heavy, turn, figure = "O--u --O- --u- u-uu", "O--u --O- U-U- Uuuu", "r--R--34"
    theme = ("6,:2 1:1.5 6,:.5 | 3:3 2 | 6,:2 2:1.5 1:.5 | 6,:3 - | "
             "3:2 5:1.5 3:.5 | 6/:3 5 | 3 4 3 2 | 6,:3 -")
    fight.beat(0, 4, "O--- ---- O--- ----", 84)
    hold(score, fight.voices, "6,.3 6,.4 6,.3 6,.2", 0, 66)
    fight.ride(0, "6,, 6,, 6,, 6,,", 64, "r-----34")
    fight.storm(12, 4)
    fight.beat(16, 8, heavy, 78, fill=turn)
    fight.ride(16, roots, 76, figure)
    score.play(fight.brass, "f " + theme, 16, 0, sings=0.03)
    score.play(fight.horn, "f " + theme, 16, 0, sings=0.03)
    fight.beat(48, 8, heavy, 84, "w--w --w- --v- v-vv", turn)
    fight.ride(48, roots, 80, figure)
    score.play(fight.strings, "ff " + theme, 48, 1, sings=0.08)
    score.play(fight.brass, "f " + theme, 48, 0, sings=0.03)
    hold(score, fight.voices, "3.6 3.6 2.6 3.6 3.5 2.5 2.6 3.6", 48, 70)
    # He circles: a lone suona, the drum a heartbeat
    fight.beat(80, 8, "O-u- ---- ---- ----", 70)
    fight.ride(80, "6,, 6,, 2, 2, 6,, 6,, 3, 3,", 58, "r-------")
    score.play(fight.suona, "mf 3/:3 4:.5 3:.5 | 2:1.5 1:.5 6,:2 | 2/:3 3:.5 5:.5 | 3:4 | "
               "6/:3 5:.5 6:.5 | 5:1.5 3:.5 2:2 | 3 4:.5 3:.5 2 4 | 3:4", 80, 1, sings=0.2)
    hold(score, fight.strings, "6,.3 6,.3 6,.2 6,.2 6,.3 6,.3 7,.3 7,.3", 80, 58)
    fight.storm(108, 4)
    score.key += 3
    fight.beat(112, 8, "O-uu --O- u-u- U-uu", 88, "w-ww g-w- w-v- w-vv", turn)
    fight.ride(112, roots, 84, "rrRr3r34")
    score.play(fight.horn, "ff " + theme, 112, 0, sings=0.03)
    score.play(fight.brass, "ff " + theme, 112, 0, sings=0.03)
    score.play(fight.strings, "ff " + theme, 112, 1, sings=0.08)
    hold(score, fight.voices, "3.6 3.6 2.6 3.6 3.5 2.5 2.6 3.6", 112, 78)
    score.key -= 3
    score.touch(9, 144, BAND["x"], 2, 84)
    render(score, "Music/scene_05combat2_music", beats=144, power=-16)


def duel():
    """Two lords, neither gives way: pipa and suona take turns."""
    fight = Fight(138, 55)
    score, roots = fight.score, "6,, 5,, 6,, 3, 6,, 1, 5,, 6,, "
    quick, turn, wood = "O-u- uuO- u-u- O-uu", "O-u- uuO- UuuU uuU-", "w-v- w-vv w-v- wwvv"
    strike = ("6:.5 6:.5 1':.5 6:.5 5 3 | 5:.5 5:.5 6:.5 5:.5 3 2 | 3:.5 5:.5 6:.5 1':.5 2' 1' | 6*:3 - | "
              "6:.5 6:.5 1':.5 6:.5 5 3 | 5:.5 6:.5 1':.5 2':.5 3':2 | 2':.5 1':.5 6:.5 5:.5 3 5 | 6*:3 -")
    parry = ("3'/:3 2':.5 1':.5 | 2':1.5 1':.5 6:2 | 1'/:3 6:.5 5:.5 | 3:4 | "
             "5:1.5 6:.5 1':2 | 2':1.5 3':.5 5':2 | 3' 2':.5 1':.5 6 5 | 6:4")
    fight.beat(0, 4, "O--- u--- O-u- u-uu", 70, "w--- ---- w--- w-ww")
    score.play(fight.pipa, "f 6,*:4 | 1*:2 2*:2 | 3*:4 | ff 5*:2 6*:2", 0, 1)
    fight.storm(12, 4)
    fight.beat(16, 8, quick, 72, wood, turn)
    fight.ride(16, roots, 70, "r-Rr-rR-")
    score.play(fight.pipa, "ff " + strike, 16, 1)
    fight.beat(48, 8, quick, 76, wood, turn)
    fight.ride(48, roots, 74, "rrRrrrR5")
    score.play(fight.suona, "f " + parry, 48, 0, sings=0.15)
    hold(score, fight.strings, "3.6 2.5 3.6 3.5 3.6 1.5 2.5 3.6", 48, 68)
    # Blades locked: both at once, over one held note
    fight.beat(80, 8, "O--- ---- u-u- ----", 70, "w-w- w-w- w-w- wwww")
    fight.ride(80, "3, 3, 3, 3, 3, 3, 3, 3,", 66, "r-r-r-r-")
    score.play(fight.pipa, "f 3':.5 2':.5 3' -:2 | 2':.5 1':.5 2' -:2 | 1':.5 6:.5 1' -:2 | 6:.5 5:.5 3 -:2 | "
               "3*:4 | 5*:4 | ff 6*:4 | 7*:4", 80, 1)
    score.play(fight.suona, "f -:2 3':.5 5':.5 3' | -:2 2':.5 3':.5 2' | -:2 1':.5 2':.5 1' | -:2 6:.5 1':.5 6",
               80, 0, sings=0.15)
    hold(score, fight.strings, "- - - - 3.7 3.1' 3.2' 3.2'", 80, 72)
    fight.storm(108, 4)
    score.key += 2
    fight.beat(112, 8, "O-uu uuO- u-uu O-uu", 82, "w-vv g-vv w-vv wwvv", turn)
    fight.ride(112, roots, 80, "rrRrrrR5")
    score.play(fight.strings, "ff " + parry, 112, 0, sings=0.08)
    score.play(fight.horn, "f " + parry, 112, -1, sings=0.03)
    score.play(fight.pipa, "ff " + strike, 112, 1)
    score.key -= 2
    fight.beat(144, 4, "O--- u--- O-u- u---", 76)
    fight.ride(144, "6,, 6,, 5,, 6,,", 76, "r-Rr-rR-")
    score.touch(9, 144, BAND["x"], 2, 84)
    render(score, "Music/scene_05combat3_music", beats=160, power=-16)


def combat():
    skirmish()
    champion()
    duel()


def results():
    victory()
    defeat()


def victory():
    """It fades in, so a roll leads up to the call; then thanks, and a breath before it comes round."""
    score = Score(96, 62)
    horn, brass = score.part(HORN, 74, 80, 90, early=0.05), score.part(TROMBONE, 68, 52, 90, early=0.03)
    strings, flute = score.part(STRINGS, 92, 64, 100, early=0.07), score.part(FLUTE, 70, 74, 100, early=0.03)
    zheng, bells = score.part(ZHENG, 96, 42, 70), score.part(YANGQIN, 110, 90, 80)
    drum = score.part(DRUM, 100, 64, 70)
    call = "5,:.5 5,:.5 1 2 5 | 3:1.5 2:.5 5:2 | 6 1':.5 6:.5 5 2' | 1':4"
    score.roll(drum, 0, MARCH["u"], 4, 44, 104)
    sweep(score, zheng, 2, "5,, 6,, 1, 2, 3, 5, 6, 1 2 3 5 6 1' 2' 3'", 2, 50, 92)
    score.touch(9, 4, BAND["x"], 2, 84)
    score.drums("O--- u-u- O--- u-uu", MARCH, 16, 4, strength=72, channel=drum)
    score.play(horn, "ff " + call, 4, 0, sings=0.03)
    score.play(brass, "f " + call, 4, -1, sings=0.03)
    score.play(bells, "mf " + call, 4, 1)
    hold(score, strings, "1.5.1' 1.5.2' 6,.3.1' 1.5.1'", 4, 74)
    score.play(flute, "mf 3':1.5 2':.5 6:2 | 1' 2':.5 1':.5 5:2 | 6:1.5 5:.5 3 2 | 5:3 -", 20, 0, sings=0.12)
    hold(score, strings, "6,.3 1.5 2.6 2.5", 20, 54)
    waves(score, zheng, "6,,.3,.6,.1.3 1,.5,.1.3.5 2,.6,.2.3.6 5,,.2,.5,.2.5", 20, 60)
    score.play(horn, "mf 5,:.5 5,:.5 1 2 5 | 1:4", 36, 0, sings=0.03)
    hold(score, strings, "1.5 1.3.5", 36, 56)
    waves(score, zheng, "1,.5,.1.2.5 1,.5,.1.3.5", 36, 56, "0123----")
    score.touch(drum, 40, MARCH["o"], 1, 70)
    render(score, "Music/panel_win_music", beats=46, power=-17.8)


def defeat():
    """The field is empty, one still plays."""
    score = Score(54, 62)
    xun, harp = score.part(XUN, 70, 70, 120), score.part(KONGHOU, 84, 50, 90)
    erhu, pads = score.part(ERHU, 49, 54, 120, early=0.04), score.part(PADS, 52, 64, 120, early=0.15)
    drum = score.part(DRUM, 80, 64, 110)
    for at, strength in ((0, 66), (0.75, 58), (12, 56), (12.75, 48)):
        score.touch(drum, at, MARCH["o"], 1, strength)
    score.play(xun, "mf 6/:2.5 5:.5 3 | 2:1.5 3:.5 1:2 | 2 1:.5 6,:.5 5,:2", 0, 0, sings=0.15)
    score.play(erhu, "mf 3/:2.5 5:.5 6 | 5:1.5 3:.5 2:2 | 1 2:.5 1:.5 5, 6,:3", 12, 0, sings=0.25)
    hold(score, pads, "6,.3 6,.2 5,.2 6,.3 5,.2 6,.1", 0, 50)
    waves(score, harp, "6,,.3,.6,.1 2,.6,.2 5,,.2,.5, 6,,.3,.6,.1 2,.5,.2 6,,.3,.6,", 0, 50, "0-1-2---")
    score.slow(20, 4, 0.75)
    render(score, "Music/panel_lose_music", beats=27, power=-18)


# --- Sounds

def sound(name, seconds, loud, *parts):
    """Each part: a program (none = drums) and its notes (beat, pitch, length, strength).

    Up to twelve sound at once in a fight, several of them the same, over music at 0.4: what is heard
    often has to be soft. Small speakers play little below 250 Hz.
    """
    score = Score(60, 60)
    for program, *notes in parts:
        channel = 9 if program is None else score.part(program, 110, 64, 30)
        for note in notes:
            score.note(channel, *note)
    render(score, "Sound/" + name, seconds=seconds, loud=loud, quality=0)


def gliding(name, seconds, loud, program, pitch, bends, strength=90):
    score = Score(60, 60)
    channel = score.part(program, 110, 64, 50)
    score.note(channel, 0, pitch, seconds, strength)
    for at, semitones in bends:
        score.bend(channel, at, semitones)
    render(score, "Sound/" + name, seconds=seconds, loud=loud, quality=0)


def interface():
    def run(tones, step, strength):
        return [(i * step, tone, 0.5, strength) for i, tone in enumerate(tones)]

    sound("UI/Btn_click1", 0.2, 0.14, (MARIMBA, (0, 79, 0.1, 70)), (None, (0, 76, 0.1, 50)))
    sound("UI/Btn_coin", 0.7, 0.26, (BELLS, (0, 88, 0.2, 80), (0.08, 95, 0.5, 90)))
    sound("UI/Btn_jewel", 0.9, 0.24, (CELESTA, *run([86, 90, 93, 98], 0.06, 85)))
    sound("UI/Btn_draw", 0.9, 0.26, (ZHENG, *run([62, 64, 66, 69, 71, 74, 76, 78, 81, 83], 0.035, 85)),
          (BELLS, (0.38, 86, 0.5, 70)))
    sound("UI/SkillBallLink", 0.5, 0.26, (YANGQIN, (0, 81, 0.2, 85), (0.07, 86, 0.4, 95)))
    sound("UI/Click_ChangeSkill", 0.6, 0.32, (YANGQIN, *run([86, 83, 88], 0.06, 80)))
    sound("UI/Click_ActiveSkill1", 0.5, 0.39, (DRUM, (0, 52, 0.3, 100)), (ZHENG, (0.02, 69, 0.4, 95)))
    for count, tones in ((1, [69, 74]), (2, [69, 74, 78]), (3, [69, 74, 78, 81, 86])):
        sound(f"UI/Click_ActiveSkill2_{count}", 0.7 + count * 0.15, 0.22 + count * 0.11,
              (DRUM, (0, 50 - count, 0.4, 90 + count * 10)), (ZHENG, *run(tones, 0.05, 100)))
    sound("UI/Btn_opendoor", 0.9, 0.44, (None, (0, 74, 0.4, 80), (0.35, 77, 0.2, 100)),
          (DRUM, (0.4, 38, 0.4, 80)))
    sound("UI/Btn_leavesvoice", 1.2, 0.32, (BREATH, (0, 72, 0.9, 80)),
          (None, *[(i * 0.09, 82, 0.1, 45 + i % 3 * 15) for i in range(9)]))
    sound("UI/Btn_marketvoice", 1.6, 0.29, (CROWD, (0, 48, 1.3, 60)), (None, (0.2, 81, 0.5, 70)))
    sound("UI/Btn_cavevoice", 1.8, 0.2, (DROPS, (0, 67, 0.5, 90), (0.6, 60, 0.8, 70)))
    gliding("UI/Btn_eaglevoice", 1.1, 0.18, BIRD, 50, [(0, 2), (0.3, 0.5), (0.7, -2)])
    sound("UI/Btn_horsebreath", 0.8, 0.27, (BREATH, (0, 45, 0.3, 110), (0.35, 42, 0.4, 90)))
    sound("UI/Btn_horsevoice", 1.2, 0.44,  # hooves on stone
          (None, *[(at, pitch, 0.1, 90) for at, pitch in
                   ((0, 76), (0.14, 77), (0.42, 76), (0.56, 77), (0.84, 76), (0.98, 77))]))


def battle():
    for number, tone in (("", 88), (1, 92), (2, 85), (3, 82)):  # a spear, a sword, a halberd, a glaive
        sound(f"Battle/Swing{number}", 0.35, 0.16, (BREATH, (0, tone, 0.1, 120), (0.06, tone - 8, 0.12, 90)))
    sound("Battle/Miss", 0.35, 0.12, (BREATH, (0, 92, 0.18, 90)))
    for number, tone in enumerate((81, 86), 1):  # magic strikes
        sound(f"Battle/Spark{number}", 0.4, 0.12, (CELESTA, (0, tone, 0.1, 90), (0.04, tone + 7, 0.2, 100)),
              (BREATH, (0, 84, 0.1, 90)))
    sound("Battle/Clang", 0.6, 0.19, (BELLS, (0, 97, 0.4, 110), (0, 102, 0.4, 90)), (None, (0, 56, 0.1, 80)))
    sound("Battle/Bow", 0.5, 0.23, (PIPA, (0, 50, 0.12, 120)), (BREATH, (0.05, 90, 0.2, 100)))
    sound("Battle/Cast", 1.1, 0.17, (CELESTA, *[(i * 0.06, tone, 0.6, 80) for i, tone in
                                               enumerate([74, 78, 81, 86, 90])]), (BREATH, (0, 76, 0.6, 60)))
    sound("Battle/Cheer", 1.2, 0.16, (CROWD, (0, 60, 0.9, 70)),
          (DRUM, (0, 76, 0.2, 80), (0.18, 76, 0.2, 70), (0.36, 72, 0.4, 90)))


def skills():
    """A stage band: clappers for blows, a cymbal for a critical one, drum and gong for casts."""
    for number, block in enumerate((76, 77, 75), 1):
        sound(f"Battle/Clap{number}", 0.3, 0.34, (None, (0, block, 0.1, 120), (0, 37, 0.1, 80)),
              (DRUM, (0, 58 - number * 2, 0.15, 70)))
    sound("Battle/Cymbal", 0.9, 0.49, (None, (0, 52, 0.8, 120), (0, 76, 0.1, 110)), (DRUM, (0, 42, 0.3, 110)))
    sound("Battle/Drum", 0.6, 0.44, (DRUM, (0, 78, 0.1, 95), (0.09, 74, 0.4, 125)),
          (None, (0, 60, 0.1, 70), (0.09, 61, 0.3, 95)))
    sound("Battle/Gong", 1.9, 0.35, (BELLS, (0, 43, 1.8, 127), (0, 50, 1.8, 90)), (DRUM, (0, 36, 0.6, 120)),
          (None, (0, 52, 1.5, 90)))
    sound("Battle/Slash", 0.55, 0.34, (BREATH, (0, 94, 0.08, 127)), (DRUM, (0.02, 46, 0.3, 110)),
          (None, (0.02, 55, 0.4, 95)))
    sound("Battle/Fire", 0.9, 0.29, (BREATH, (0, 42, 0.6, 127), (0.1, 55, 0.5, 110)), (DRUM, (0, 36, 0.5, 110)))
    sound("Battle/Frost", 0.9, 0.19, (CELESTA, *[(i * 0.04, tone, 0.5, 100) for i, tone in
                                                enumerate([105, 100, 98, 93])]), (None, (0, 81, 0.6, 80)))
    sound("Battle/Thunder", 1.3, 0.51, (None, (0, 57, 1, 120), (0, 38, 0.1, 127)),
          (DRUM, *[(i * 0.07, 38 - i, 0.5, 127 - i * 14) for i in range(6)]))
    sound("Battle/Heal", 1.0, 0.25, (ZHENG, *[(i * 0.06, tone, 0.6, 85) for i, tone in enumerate([74, 78, 81, 86])]))
    sound("Battle/Curse", 1.0, 0.31, (PIPA, (0, 50, 0.3, 110), (0.1, 49, 0.3, 100), (0.2, 43, 0.6, 100)))
    sound("Battle/Gain", 0.8, 0.2, (YANGQIN, (0, 69, 0.2, 95), (0.09, 74, 0.2, 100), (0.18, 81, 0.5, 110)))


ALL = [home, campaign, story, combat, results, interface, battle, skills]

if __name__ == "__main__":
    for make in ALL:
        if len(sys.argv) == 1 or make.__name__ in sys.argv[1:]:
            make()
