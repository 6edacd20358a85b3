"""real_program.py PROGRAM: the game as players get it, in a real window, with real mouse and keyboard."""
import array
import itertools
import json
import os
import pathlib
import signal
import sys
import time

from desktop import Desktop


def answers_on_the_terminal(desktop):
    for arguments, changes, status, sentence in [
        (["--help"], {}, 0, "kickvane Gallery/Parts"),
        (["--version"], {}, 0, "Kickvane 1."),
        (["--nonsense"], {}, 1, "doesn't know \"--nonsense\""),
        ([], {"DISPLAY": ""}, 1, "there is no display"),
    ]:
        answer = desktop.run(*arguments, **changes)
        assert answer.returncode == status and sentence in answer.stdout + answer.stderr, answer


def plays_to_the_first_goal(desktop):
    desktop.start("--packages")
    desktop.tap("Button_Login", 0, -560)
    desktop.tap("Button_Accept_Nation", 300, -858)

    def name_himself():
        desktop.click(0, 740)
        desktop.xdotool("key", "--repeat", 11, "--delay", 1, "BackSpace")
        desktop.xdotool("type", "Leo")
        desktop.click(0, -858)
    desktop.until("/Button_Accept_Centered\n", doing=name_himself)

    # The fewer frames there are, the slower a swipe has to be.
    seconds = itertools.cycle([0.6, 0.6, 1.2, 2])
    desktop.until("a goal in minute", doing=lambda: desktop.swipe((0, -466), (144, 464), next(seconds)))


def keeps_its_folder_to_itself(desktop):
    second = desktop.run(DISPLAY="")  # on a display it waits until he has read why
    assert second.returncode == 1 and "running already" in second.stderr, second
    assert desktop.data.stat().st_mode & 0o077 == 0, "others may look into the data folder"
    version = json.loads((desktop.data / "settings.json").read_text())["GameResPackage_GAME_VERSION"]
    assert version != "source", "the content came from no package"
    assert not any(desktop.data.rglob("*.bundle")), "it fetched what came with the game"


def leaves_the_processor_to_the_window_in_use(desktop):
    def seconds_spent():
        times = pathlib.Path(f"/proc/{desktop.game.pid}/stat").read_text().rpartition(")")[2].split()[11:13]
        return sum(map(int, times)) / os.sysconf("SC_CLK_TCK")
    desktop.xdotool("windowfocus", 1, "mousemove", 9, 9)  # whichever lies under the pointer
    time.sleep(1)
    before = seconds_spent()
    desktop.xdotool(*["mousemove_relative", 1, 0, "sleep", 0.01, "mousemove_relative", "--", -1, 0, "sleep", 0.01] * 200)
    assert seconds_spent() - before < 2, "it draws as if he saw it"
    desktop.xdotool("windowfocus", desktop.window)


def saves_and_ends_when_asked_twice(desktop):
    def saves():
        return {file: file.stat().st_mtime_ns for file in desktop.data.rglob("*") if file.is_file() and "Log" not in file.name}
    before = saves()
    for number in (signal.SIGHUP, signal.SIGTERM) * 2:
        desktop.game.send_signal(number)
        time.sleep(0.01)  # or two of a kind would be one
    desktop.await_end()
    assert saves() != before, "nothing was saved"
    assert desktop.terminal() == "", "it wrote on the terminal"


def was_heard(desktop):
    loudest = max(map(abs, desktop.samples()), default=0)
    assert loudest > 1000, "the game is mute"


def outlives_other_programs(desktop):
    """One that reads its output, and one whose file is dragged over the window. Only without a window it ends."""
    def warns():
        warning = "the display refused"
        before = desktop.log().count(warning)
        desktop.until("a warning", lambda: desktop.log().count(warning) > before, doing=desktop.drag_from_nowhere)
    reader, writer = os.pipe()
    desktop.start("--packages", terminal=open(writer, "wb"))
    os.close(reader)
    warns()
    desktop.xdotool("windowclose", desktop.window)
    desktop.await_end()


def finds_its_sound_card_again(desktop):
    """One that is pulled out and plugged in, and one that the game gives back while its window is minimised."""
    path = desktop.home / "card"
    os.mkfifo(path)
    (desktop.home / "sound.conf").write_text(f"[general]\ndrivers=wave\nsample-type=int16\n[wave]\nfile={path}\n")

    def hear():
        try:
            return os.read(card, 1 << 16)
        except BlockingIOError:
            return bytes(2)

    def sounds():
        sound = hear()
        return max(map(abs, array.array("h", sound[128:len(sound) // 2 * 2])), default=0) > 1000  # behind its header

    desktop.start("--packages")
    card = os.open(path, os.O_RDONLY | os.O_NONBLOCK)
    desktop.until("a sound", sounds)
    os.close(card)
    desktop.until("The sound card is gone")
    card = os.open(path, os.O_RDONLY | os.O_NONBLOCK)
    desktop.until("a sound", sounds)
    desktop.xdotool("windowunmap", desktop.window)
    desktop.until("the card back", lambda: not hear())
    desktop.xdotool("windowmap", desktop.window)
    desktop.until("a sound", sounds)
    os.close(card)
    desktop.game.terminate()
    desktop.await_end()


if __name__ == "__main__":
    with Desktop(sys.argv[1]) as own_desktop:
        for step in (answers_on_the_terminal, plays_to_the_first_goal, keeps_its_folder_to_itself,
                     leaves_the_processor_to_the_window_in_use, saves_and_ends_when_asked_twice, was_heard, outlives_other_programs,
                     finds_its_sound_card_again):
            print(step.__name__.replace("_", " "), flush=True)
            step(own_desktop)
