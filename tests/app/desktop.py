"""A desktop of its own for the game: a virtual display, a home folder, and a sound card that writes into a file."""
import array
import ctypes
import os
import pathlib
import subprocess
import tempfile
import time

PAGE_HEIGHT = 2048
PATIENCE_SECONDS = 120  # for each step; only a failing test waits so long


class Desktop:
    def __init__(self, program, screen="640x540"):
        self.program = program
        self.folder = tempfile.TemporaryDirectory(prefix="kickvane-desktop-")
        self.home = pathlib.Path(self.folder.name)
        self.data = self.home / ".local/share/kickvane"
        self.recording = self.home / "sound.wav"
        self.game = None
        (self.home / "sound.conf").write_text(
            f"[general]\ndrivers=wave\nchannels=stereo\nsample-type=int16\nfrequency=44100\n[wave]\nfile={self.recording}\n")
        self.display = subprocess.Popen(["Xvfb", "-displayfd", "1", "-screen", "0", screen + "x24", "-nolisten", "tcp", "-noreset"],
                                        stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        # Nothing of the developer's own desktop: no reminder or sound gets there.
        self.environment = {name: value for name, value in os.environ.items() if name == "PATH" or name.endswith("SAN_OPTIONS")}
        self.environment.update(HOME=str(self.home), XDG_RUNTIME_DIR=str(self.home), LANG="C.UTF-8", LP_NUM_THREADS="2",
                                DISPLAY=":" + self.display.stdout.readline().strip(),
                                ALSOFT_CONF=str(self.home / "sound.conf"))

    def __enter__(self):
        return self

    def __exit__(self, failure, *_):
        if failure:
            print("The end of the game's log:", *self.log().splitlines()[-25:], "Its terminal:", self.terminal(), sep="\n")
        if self.game:
            self.game.kill()
            self.game.wait()
        self.display.terminate()
        self.display.wait()
        self.folder.cleanup()

    def run(self, *arguments, **changes):
        """The program from its start to its end."""
        return subprocess.run([self.program, *arguments], env=self.environment | changes, capture_output=True, text=True,
                              timeout=PATIENCE_SECONDS)

    def start(self, *arguments, terminal=None):
        with terminal or open(self.home / "terminal.txt", "w") as terminal:
            self.game = subprocess.Popen([self.program, *arguments], env=self.environment, stdout=terminal, stderr=terminal)
        self.until("a window", lambda: self.windows())
        self.window = self.windows()[-1]
        self.xdotool("windowfocus", self.window)
        self.measure()

    def await_end(self):
        assert self.game.wait(PATIENCE_SECONDS) == 0, f"it ended with status {self.game.returncode}"

    def windows(self):
        return self.xdotool("search", "--onlyvisible", "--name", "^Kickvane$").split()

    def measure(self):
        geometry = dict(line.split("=") for line in self.xdotool("getwindowgeometry", "--shell", self.window).split())
        self.width, self.height = int(geometry["WIDTH"]), int(geometry["HEIGHT"])

    def xdotool(self, *words):
        return subprocess.run(["xdotool", *map(str, words)], env=self.environment, capture_output=True, text=True).stdout

    def text(self, path):
        return path.read_text(errors="replace") if path.exists() else ""

    def log(self):
        return self.text(self.data / "Log.txt")

    def terminal(self):
        return self.text(self.home / "terminal.txt")

    def until(self, what, is_there=None, doing=lambda: None):
        """Does something again and again until `what` is in the log: a busy machine shows each page when it can."""
        end = time.monotonic() + PATIENCE_SECONDS
        while not (is_there() if is_there else what in self.log()):
            assert self.game.poll() is None, f"the game ended with status {self.game.returncode} before: {what}"
            assert time.monotonic() < end, f"never came: {what}"
            doing()
            time.sleep(0.3)

    def move(self, x, y):
        """Page units from the middle of the window, y up, as in the templates."""
        scale = self.height / PAGE_HEIGHT
        return ["mousemove", "--window", self.window, round(self.width / 2 + x * scale), round(self.height / 2 - y * scale)]

    def click(self, x, y):
        self.xdotool(*self.move(x, y), "click", 1)

    def tap(self, button, x, y):
        self.until(f"/{button}\n", doing=lambda: self.click(x, y))

    def drag_from_nowhere(self):
        """What the window hears when a file is dragged over it from a program that has just ended."""
        x11 = ctypes.CDLL("libX11.so.6")
        x11.XOpenDisplay.restype = ctypes.c_void_p
        display = ctypes.c_void_p(x11.XOpenDisplay(self.environment["DISPLAY"].encode()))
        client_message, window, gone = 33, int(self.window), 2  # 0 and 1 would be the pointer's and the focused one
        message = (ctypes.c_long * 24)(client_message, 0, 0, 0, window, x11.XInternAtom(display, b"XdndPosition", 0), 32, gone)
        x11.XSendEvent(display, ctypes.c_ulong(window), 0, ctypes.c_long(0), message)
        x11.XCloseDisplay(display)

    def swipe(self, start, end, seconds, steps=20):
        words = [*self.move(*start), "mousedown", 1]
        for step in range(1, steps + 1):
            words += ["sleep", seconds / steps, *self.move(*(a + (b - a) * step / steps for a, b in zip(start, end)))]
        self.xdotool(*words, "sleep", seconds / 4, "mouseup", 1)

    def samples(self):
        """What was heard so far, left and right in turn."""
        sound = self.recording.read_bytes().partition(b"data")[2][4:] if self.recording.exists() else b""
        return array.array("h", sound[:len(sound) // 2 * 2])
