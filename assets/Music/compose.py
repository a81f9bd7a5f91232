#!/usr/bin/env python3
"""Makes the music and sounds of the client: scores below, played by fluidsynth.

    apt install fluidsynth fluid-soundfont-gm vorbis-tools && assets/Music/compose.py [NAME...]

Melodies are written in numbers, as Chinese players read them: 1 2 3 5 6 are the five tones, "'" is an
octave up, "," one down, "-" a rest, and ":2" lasts two beats. "|" only helps the eye.
"""
import array
import os
import struct
import subprocess
import sys
import tempfile
import wave

FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
ASSETS = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
RATE = 44100
TICKS = 480  # to a beat

# Programs of the font that come near to the instruments of the time
ZHENG, PIPA, YANGQIN, DIZI, XIAO, STRINGS, BASS, HORN = 107, 106, 15, 72, 77, 48, 32, 60
BELLS, CELESTA, CHOIR, DRUM, MARIMBA, BREATH, BIRD, CROWD, DROPS = 14, 8, 52, 116, 12, 121, 123, 126, 102
STEPS = {1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11}


class Score:
    """Notes in beats, each part on a channel of its own."""

    def __init__(self, tempo, key):
        self.tempo, self.key, self.events, self.channels = tempo, key, [], 0

    def part(self, program, volume=90, pan=64, room=50):
        channel = self.channels + (self.channels >= 9)  # the tenth is for drums
        self.channels += 1
        self.events.append((0, bytes([0xC0 | channel, program])))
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

    def play(self, channel, melody, at=0, octave=0, strength=80, grace=False):
        """Returns the beat at which the melody ends."""
        for word in melody.replace("|", " ").split():
            tone, _, length = word.partition(":")
            length = float(length or 1)
            if tone != "-":
                pitch = self.pitch(tone, octave)
                accent = 8 if at % 4 == 0 else 0 if at % 1 == 0 else -8
                if grace and length >= 2:  # players lean into long notes from below
                    self.note(channel, at - 0.08, pitch - 2, 0.1, strength - 25)
                self.note(channel, at, pitch, length, strength + accent)
            at += length
        return at

    def drums(self, pattern, sounds, beats, at=0, step=0.5, strength=80):
        """One letter a step; a capital is a strong beat."""
        pattern = pattern.replace(" ", "")
        for i in range(int(beats / step)):
            letter = pattern[i % len(pattern)]
            if letter.lower() in sounds:
                self.note(9, at + i * step, sounds[letter.lower()], step,
                          strength + (20 if letter.isupper() else 0))

    def midi(self):
        track, last = b"", 0
        tempo = int(60e6 / self.tempo)
        track += b"\x00\xff\x51\x03" + tempo.to_bytes(3, "big")
        for at, event in sorted(self.events, key=lambda one: (one[0], one[1][0] & 0xF0 == 0x90)):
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


def render(score, name, beats=None, seconds=None, loud=0.8, quality=0):
    """A track of `beats` goes round without a seam: what still sounds at its end sounds at its start."""
    with tempfile.TemporaryDirectory() as folder:
        midi, raw = os.path.join(folder, "a.mid"), os.path.join(folder, "a.wav")
        with open(midi, "wb") as file:
            file.write(score.midi())
        subprocess.run(["fluidsynth", "-ni", "-g", "0.6", "-r", str(RATE), "-F", raw, FONT, midi],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        with wave.open(raw) as file:
            sound = array.array("h", file.readframes(file.getnframes()))
        end = int((beats * 60 / score.tempo if beats else seconds) * RATE) * 2
        sound.extend([0] * (end - len(sound)))
        sound, tail = list(sound[:end]), sound[end:]
        if beats:
            for i, value in enumerate(tail[:end]):
                sound[i] += value
        else:
            fade = min(end, RATE // 10 * 2)
            for i in range(fade):
                sound[end - fade + i] = int(sound[end - fade + i] * (fade - i) / fade)
        top = max(1, max(abs(value) for value in sound))
        sound = array.array("h", (int(value * loud * 32767 / top) for value in sound))
        with wave.open(raw, "wb") as file:
            file.setparams((2, 2, RATE, 0, "NONE", ""))
            file.writeframes(sound.tobytes())
        target = os.path.join(ASSETS, name + ".ogg")
        os.makedirs(os.path.dirname(target), exist_ok=True)
        subprocess.run(["oggenc", "-Q", "-q", str(quality), "--resample", "32000", "-s", "1",
                        "-o", target, raw], check=True)
        print(f"{name}: {len(sound) / 2 / RATE:.1f} s, {os.path.getsize(target) // 1024} KB")


# --- Music

def waves(score, channel, chords, at=0, strength=58):
    """The left hand of a zither: each chord is broken upwards and back, in halves of a beat."""
    for chord in chords.split():
        tones = chord.split(".")
        for i, tone in enumerate([tones[0], *tones[1:], *reversed(tones[1:-1])][:8]):
            score.note(channel, at + i * 0.5, score.pitch(tone), 1.6, strength - 4 * (i % 2))
        at += 4


def home():
    """A quiet morning in the city."""
    score = Score(72, 62)
    zheng, flute = score.part(ZHENG, 88, 44, 70), score.part(DIZI, 74, 74, 80)
    strings, bells = score.part(STRINGS, 46, 64, 90), score.part(YANGQIN, 56, 88, 70)
    first = "3:1.5 5:.5 6 5 | 1':1.5 6:.5 5:2 | 3 5:.5 3:.5 2 1 | 2:3 -"
    second = "3:1.5 5:.5 6 1' | 2':1.5 1':.5 6:2 | 5 6:.5 5:.5 3 2 | 1:3 -"
    middle = "6 6:.5 1':.5 2' 1' | 6 5 3:2 | 2 3:.5 5:.5 6 5:.5 3:.5 | 2:3 -"
    at = score.play(flute, first, 16, 1, 72, grace=True)
    at = score.play(flute, second, at, 1, 74, grace=True)
    at = score.play(zheng, middle, at, 1, 82)
    at = score.play(flute, second, at, 1, 70, grace=True)
    intro = "1,.5,.1.3.5 6,,.3,.6,.1.3 2,.6,.2.3.6 5,,.2,.5,.2.5 "
    rest = "1,.5,.1.3.5 6,,.3,.6,.1.3 5,,.2,.5,.2.5 1,.5,.1.3.5 "
    waves(score, zheng, intro + (intro + rest) * 2)
    for i, tone in enumerate("1 6, 2 5, 1 6, 5, 1 6, 3 2 5, 1 6, 5, 1 1 6, 2 5,".split()):
        score.note(strings, i * 4, score.pitch(tone, -1 if "," not in tone else 0), 4, 50)
        score.note(strings, i * 4, score.pitch("5" if tone[0] in "15" else "3", -1), 4, 42)
    for at in range(0, 80, 8):
        score.note(bells, at + 3, score.pitch("5", 1), 1, 44)
        score.note(bells, at + 3.5, score.pitch("6", 1), 1, 38)
    render(score, "Music/scene_02home_music", beats=80, loud=0.7)


def campaign():
    """On the road with the army."""
    score = Score(92, 57)
    pipa, xiao = score.part(PIPA, 80, 46, 50), score.part(XIAO, 80, 72, 80)
    strings, drum = score.part(STRINGS, 60, 64, 80), score.part(DRUM, 76, 64, 50)
    theme = ("6, 1 2:1.5 3:.5 | 5 3 2:2 | 3 5 6:1.5 5:.5 | 3:3 - | "
             "6 5 3:1.5 5:.5 | 2 3 1:2 | 2 3:.5 2:.5 1 6, | 6,:3 -")
    at = score.play(xiao, theme, 16, 1, 78, grace=True)
    at = score.play(pipa, theme, at, 1, 84)
    for bar in range(20):
        root = "6,, 6,, 5,, 3,, 6,, 2, 1, 6,,".split()[bar % 8]
        for i, tone in enumerate([root, "3,", "6,", "3,", root, "3,", "1", "3,"]):
            score.note(pipa, bar * 4 + i * 0.5, score.pitch(tone, 1), 0.6, 56 if i % 4 else 66)
        score.note(strings, bar * 4, score.pitch(root, 1), 4, 56)
        score.note(strings, bar * 4, score.pitch("3"), 4, 44)
        for beat, strength in ((0, 74), (1.5, 48), (2, 62), (3.5, 44)):
            score.note(drum, bar * 4 + beat, 45, 0.5, strength)
    render(score, "Music/scene_battle", beats=80, loud=0.7)


def fight(name, tempo, key, theme, bass, loud):
    score = Score(tempo, key)
    pipa, horn = score.part(PIPA, 84, 42, 30), score.part(HORN, 82, 78, 60)
    strings, low, drum = (score.part(STRINGS, 78, 60, 60), score.part(STRINGS, 74, 64, 40),
                          score.part(DRUM, 98, 64, 40))
    roots = bass.split()
    bars = 24
    for bar in range(bars):
        root = roots[bar % len(roots)]
        for i in range(8):  # horses at a gallop
            score.note(low, bar * 4 + i * 0.5, score.pitch(root, -1), 0.4, 74 if i % 4 == 0 else 56)
            tone = [root, "3", "6", "3", root, "5", "6", "3"][i]
            score.note(pipa, bar * 4 + i * 0.5, score.pitch(tone), 0.4, 72 if i % 2 == 0 else 58)
        for beat, strength in ((0, 104), (0.75, 60), (1.5, 74), (2, 92), (3, 72), (3.5, 64)):
            score.note(drum, bar * 4 + beat, 40 if beat in (0, 2) else 47, 0.4, strength)
    score.drums("W-w-W-ww", {"w": 76}, bars * 4, strength=38)
    at = score.play(horn, theme, 16, 0, 86)
    at = score.play(strings, theme, at, 1, 76)
    score.note(9, 0, 49, 2, 66)
    score.note(9, 48, 49, 2, 60)
    render(score, name, beats=bars * 4, loud=loud)


def combat():
    fight("Music/scene_05combat1_muisc", 126, 57,
          "6,:1.5 1:.5 2 3 | 5:1.5 6:.5 3:2 | 2 3:.5 5:.5 3 2 | 1 2 6,:2 | "
          "6:1.5 5:.5 3 5 | 6:1.5 1':.5 6:2 | 5 3:.5 5:.5 2 3 | 6,:3 - | "
          "1' 6 5 3 | 6:3 -", "6, 6, 5, 6, 1 2 3, 6,", 0.75)
    fight("Music/scene_05combat2_music", 112, 55,
          "6,:2 3:2 | 2:1.5 1:.5 6,:2 | 1 2 3 5 | 6:3 - | 6:2 5:2 | 3:1.5 2:.5 3:2 | "
          "5 3 2 1 | 6,:3 - | 3 5 6:2 | 6,:3 -", "6, 6, 2 3, 6, 1 5, 6,", 0.8)
    fight("Music/scene_05combat3_music", 138, 59,
          "3 3:.5 5:.5 6 5 | 3:1.5 2:.5 3:2 | 6 1':.5 6:.5 5 3 | 2:3 - | 3 3:.5 5:.5 6 1' | "
          "6:1.5 5:.5 6:2 | 3 2:.5 3:.5 1 2 | 6,:3 - | 6 5 3 2 | 6,:3 -",
          "6, 5, 6, 2 6, 1 3, 6,", 0.75)


def results():
    score = Score(104, 62)
    horn, zheng = score.part(HORN, 92, 56, 70), score.part(ZHENG, 96, 44, 70)
    bells, strings = score.part(YANGQIN, 76, 84, 70), score.part(STRINGS, 66, 64, 80)
    theme = "5, 1 3 5 | 6:1.5 5:.5 1':2 | 2' 1':.5 6:.5 5 6 | 1':4"
    at = score.play(horn, theme, 0, 0, 88)
    score.play(bells, theme, 0, 1, 66)
    score.play(zheng, "1 3:.5 5:.5 6 5 | 3:1.5 2:.5 1:2 | 2 3:.5 5:.5 6 5 | 1':4", at, 1, 80)
    for i, tone in enumerate("1 6, 5, 1 1 6, 5, 1".split()):
        score.note(strings, i * 4, score.pitch(tone, -1), 4, 60)
        score.note(strings, i * 4, score.pitch("5", -1), 4, 50)
    waves(score, zheng, "1.3.5.1'.3' 6,.1.3.6.1' 5,.2.5.6.2' 1.3.5.1'.3'", 0, 54)
    render(score, "Music/panel_win_music", beats=32, loud=0.7)

    score = Score(60, 57)
    xiao, zheng = score.part(XIAO, 88, 64, 90), score.part(ZHENG, 74, 46, 80)
    score.play(xiao, "6:1.5 5:.5 3:2 | 2 3 1:2 | 2:1.5 1:.5 6, 5, | 6,:4", 0, 1, 70, grace=True)
    waves(score, zheng, "6,,.3,.6,.1.3 2,.6,.2.3.6 5,,.2,.5,.2.5 6,,.3,.6,.1.3", 0, 50)
    render(score, "Music/panel_lose_music", beats=16, loud=0.6)


# --- Sounds

def sound(name, seconds, loud, *parts):
    """Each part: a program (none = drums) and its notes (beat, pitch, length, strength)."""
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

    sound("UI/Btn_click1", 0.2, 0.45, (MARIMBA, (0, 79, 0.1, 70)), (None, (0, 76, 0.1, 50)))
    sound("UI/Btn_coin", 0.7, 0.5, (BELLS, (0, 88, 0.2, 80), (0.08, 95, 0.5, 90)))
    sound("UI/Btn_jewel", 0.9, 0.5, (CELESTA, *run([86, 90, 93, 98], 0.06, 85)))
    sound("UI/Btn_draw", 1.6, 0.6, (ZHENG, *run([62, 64, 66, 69, 71, 74, 76, 78, 81, 83], 0.05, 85)),
          (BELLS, (0.55, 86, 0.9, 70)))
    sound("UI/SkillBallLink", 0.5, 0.5, (YANGQIN, (0, 81, 0.2, 85), (0.07, 86, 0.4, 95)))
    sound("UI/Click_ChangeSkill", 0.6, 0.5, (YANGQIN, *run([86, 83, 88], 0.06, 80)))
    sound("UI/Click_ActiveSkill1", 0.5, 0.6, (DRUM, (0, 52, 0.3, 100)), (ZHENG, (0.02, 69, 0.4, 95)))
    for count, tones in ((1, [69, 74]), (2, [69, 74, 78]), (3, [69, 74, 78, 81, 86])):
        sound(f"UI/Click_ActiveSkill2_{count}", 0.7 + count * 0.15, 0.55 + count * 0.08,
              (DRUM, (0, 50 - count, 0.4, 90 + count * 10)), (ZHENG, *run(tones, 0.05, 100)))
    sound("UI/Btn_opendoor", 0.9, 0.5, (None, (0, 74, 0.4, 80), (0.35, 77, 0.2, 100)),
          (DRUM, (0.4, 38, 0.4, 80)))
    sound("UI/Btn_leavesvoice", 1.2, 0.4, (BREATH, (0, 72, 0.9, 80)),
          (None, *[(i * 0.09, 82, 0.1, 45 + i % 3 * 15) for i in range(9)]))
    sound("UI/Btn_marketvoice", 1.6, 0.4, (CROWD, (0, 48, 1.3, 60)), (None, (0.2, 81, 0.5, 70)))
    sound("UI/Btn_cavevoice", 1.8, 0.5, (DROPS, (0, 67, 0.5, 90), (0.6, 60, 0.8, 70)))
    gliding("UI/Btn_eaglevoice", 1.1, 0.5, BIRD, 50, [(0, 2), (0.3, 0.5), (0.7, -2)])
    sound("UI/Btn_horsebreath", 0.8, 0.45, (BREATH, (0, 45, 0.3, 110), (0.35, 42, 0.4, 90)))
    sound("UI/Btn_horsevoice", 1.2, 0.5,  # hooves on stone
          (None, *[(at, pitch, 0.1, 90) for at, pitch in
                   ((0, 76), (0.14, 77), (0.42, 76), (0.56, 77), (0.84, 76), (0.98, 77))]))


def battle():
    sound("Battle/Swing", 0.35, 0.5, (BREATH, (0, 88, 0.1, 120), (0.06, 80, 0.12, 90)))
    sound("Battle/Miss", 0.35, 0.3, (BREATH, (0, 92, 0.18, 90)))
    sound("Battle/Blow", 0.45, 0.6, (DRUM, (0, 43, 0.3, 115)), (None, (0, 41, 0.2, 100), (0, 39, 0.1, 70)))
    sound("Battle/Crit", 0.8, 0.75, (DRUM, (0, 38, 0.5, 127)), (None, (0, 41, 0.2, 120), (0.02, 55, 0.7, 85)))
    sound("Battle/Clang", 0.6, 0.5, (BELLS, (0, 97, 0.4, 110), (0, 102, 0.4, 90)), (None, (0, 56, 0.1, 80)))
    sound("Battle/Bow", 0.5, 0.5, (PIPA, (0, 50, 0.12, 120)), (BREATH, (0.05, 90, 0.2, 100)))
    sound("Battle/Cast", 1.1, 0.5, (CELESTA, *[(i * 0.06, tone, 0.6, 80) for i, tone in
                                               enumerate([74, 78, 81, 86, 90])]), (BREATH, (0, 76, 0.6, 60)))
    sound("Battle/Cheer", 1.2, 0.5, (CROWD, (0, 60, 0.9, 70)),
          (DRUM, (0, 48, 0.2, 100), (0.18, 48, 0.2, 90), (0.36, 45, 0.4, 115)))


def skills():
    """A stage band: clappers for blows, a cymbal for a critical one, drum and gong for casts."""
    for number, block in enumerate((76, 77, 75), 1):
        sound(f"Battle/Clap{number}", 0.3, 0.55, (None, (0, block, 0.1, 120), (0, 37, 0.1, 80)),
              (DRUM, (0, 58 - number * 2, 0.15, 70)))
    sound("Battle/Cymbal", 0.9, 0.7, (None, (0, 52, 0.8, 120), (0, 76, 0.1, 110)), (DRUM, (0, 42, 0.3, 110)))
    sound("Battle/Drum", 0.6, 0.7, (DRUM, (0, 50, 0.1, 95), (0.09, 45, 0.4, 125)))
    sound("Battle/Gong", 1.9, 0.8, (BELLS, (0, 43, 1.8, 127), (0, 50, 1.8, 90)), (DRUM, (0, 36, 0.6, 120)),
          (None, (0, 52, 1.5, 90)))
    sound("Battle/Slash", 0.55, 0.65, (BREATH, (0, 94, 0.08, 127)), (DRUM, (0.02, 46, 0.3, 110)),
          (None, (0.02, 55, 0.4, 95)))
    sound("Battle/Fire", 0.9, 0.65, (BREATH, (0, 42, 0.6, 127), (0.1, 55, 0.5, 110)), (DRUM, (0, 36, 0.5, 110)))
    sound("Battle/Frost", 0.9, 0.5, (CELESTA, *[(i * 0.04, tone, 0.5, 100) for i, tone in
                                                enumerate([105, 100, 98, 93])]), (None, (0, 81, 0.6, 80)))
    sound("Battle/Thunder", 1.3, 0.8, (None, (0, 57, 1, 120), (0, 38, 0.1, 127)),
          (DRUM, *[(i * 0.07, 38 - i, 0.5, 127 - i * 14) for i in range(6)]))
    sound("Battle/Heal", 1.0, 0.45, (ZHENG, *[(i * 0.06, tone, 0.6, 85) for i, tone in enumerate([74, 78, 81, 86])]))
    sound("Battle/Curse", 1.0, 0.5, (PIPA, (0, 50, 0.3, 110), (0.1, 49, 0.3, 100), (0.2, 43, 0.6, 100)))
    sound("Battle/Gain", 0.8, 0.45, (YANGQIN, (0, 69, 0.2, 95), (0.09, 74, 0.2, 100), (0.18, 81, 0.5, 110)))


ALL = [home, campaign, combat, results, interface, battle, skills]

if __name__ == "__main__":
    for make in ALL:
        if len(sys.argv) == 1 or make.__name__ in sys.argv[1:]:
            make()
