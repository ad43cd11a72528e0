"""four_tables.py BUILD_FOLDER [SECONDS [tiled|cascade]]

Four tables in real windows, tiled and in a cascade, played by keys alone and by the mouse alone, for so many
seconds each: on four desktops at once. The player knows only what the screen shows: where the keyboard is, the
buttons of a turn, and the question whether he buys in again. He goes all-in now and then, and the house is wild: so he is
asked while other tables wait for him. The server notes what became of each turn. None may be lost, and no key and no
click may act at another table than the one that he meant.
"""
import contextlib
import json
import mmap
import random
import re
import struct
import subprocess
import sys
import tempfile
import time
import urllib.request
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from real_desktop import HERE, Desktop

TABLES = 4
# Places in a table's window, in layout units: from the left, and from the bottom or (negative) from the top.
CHECK_OR_CALL, BESIDE_ITS_TEXT = (360, 45), [(290, 45), (430, 45)]
FOLD, BESIDE_ALL_IN = (130, 45), [(500, 45), (665, 45)]
BUY_IN, BESIDE_OK = (504, 432), [(427, 432), (581, 432)]
BUTTONS = {"tiled": (613, -93), "cascade": (674, -93)}
LAYOUT_WIDTH = 720
CLOCK = 15  # seconds that a turn lasts
TAKE_A_SEAT = (1260, 785)  # in the lobby's window, at the end of the button that no table covers


class Eyes:
    """What the screen shows, and which window is where."""

    def __init__(self, desktop):
        self.desktop = desktop
        self.file = open(desktop.folder / "Xvfb_screen0", "rb")
        self.screen = mmap.mmap(self.file.fileno(), 0, access=mmap.ACCESS_READ)
        header = struct.unpack(">25I", self.screen[:100])
        self.start, self.line = header[0] + 12 * header[19], header[12]
        self.places = {}

    def look(self):
        """The tables' windows from the top down, and the one that has the keyboard."""
        words = self.desktop.ask("xprop", "-root", "_NET_CLIENT_LIST_STACKING", "_NET_ACTIVE_WINDOW").split("\n")
        stack, active = ([int(word, 16) for word in re.findall("0x[0-9a-f]+", line)] for line in words[:2])
        self.stack = stack[::-1]
        self.active = active[0] if active else 0

    def measure(self, windows):
        self.places = {window: self.desktop.place_of(window) for window in windows}

    def point(self, window, place):
        left, top, width, height = self.places[window]
        x, y = (value * width / LAYOUT_WIDTH for value in place)
        return int(left + x), int(top + height - y if y > 0 else top - y)

    def colour(self, x, y):
        at = self.start + y * self.line + 4 * x
        return self.screen[at:at + 3]

    def is_green(self, x, y):
        blue, green, red = self.colour(x, y)
        return 95 < green < 200 and red < 0.6 * green and 0.5 * green < blue < 0.85 * green

    def is_gold(self, x, y):
        blue, green, red = self.colour(x, y)
        return red > 180 and 0.7 * red < green < 0.9 * red and blue < 0.7 * green

    def covers(self, window, x, y):
        left, top, width, height = self.places[window]
        return left <= x < left + width and top <= y < top + height

    def sees(self, window, places, is_colour):
        above = [other for other in self.stack[:self.stack.index(window)] if other in self.places]
        points = [self.point(window, place) for place in places]
        return not any(self.covers(other, *point) for other in above for point in points) and \
            all(is_colour(*point) for point in points)

    def can_call(self, window):
        return self.sees(window, BESIDE_ITS_TEXT, self.is_green)

    def asks(self, window):
        return self.sees(window, BESIDE_OK, self.is_gold)

    def shows_turn(self, window):
        """Whether a turn's buttons are in sight there. Who has few chips left can only fold or go all-in."""
        return self.can_call(window) or self.sees(window, BESIDE_ALL_IN, self.is_gold)


class Player:
    """Answers what he sees, after a while, and not always neatly."""

    def __init__(self, desktop, eyes, tables):
        self.desktop, self.eyes, self.tables = desktop, eyes, tables
        self.dice = random.Random(1)
        self.questions = 0  # that he has answered
        self.sent, self.meant = 0, []  # keys or clicks; the turns that he has answered: when and where
        self.seen, self.patience = None, 0
        self.x = 0  # of the pointer
        self.idle = []  # from when to when he saw nothing to do
        self.together, self.apart = time.monotonic(), 0  # when the keyboard was last at the top; and the longest that it wasn't

    def play(self, seconds, by_keys):
        end = time.monotonic() + seconds
        while time.monotonic() < end:
            began = time.time()
            self.eyes.look()
            self.watch_keyboard()
            calling = [window for window in self.tables if window in self.eyes.stack and
                       (self.eyes.shows_turn(window) or self.eyes.asks(window))]
            if by_keys:
                calling = [window for window in calling if window == self.eyes.active]
            calling.sort(key=self.eyes.stack.index)
            if not calling or (self.seen and self.seen[0] not in calling):
                self.seen = None
            if not calling:
                time.sleep(0.03)
                self.idle.append((began, time.time()))
            elif not self.seen:
                self.seen, self.patience = (calling[0], time.monotonic()), self.dice.uniform(0.15, 0.9)
            elif time.monotonic() - self.seen[1] > self.patience:
                window, self.seen = self.seen[0], None
                if self.eyes.asks(window):
                    self.buy_in(window, by_keys)
                else:
                    self.press(window) if by_keys else self.click(window)

    def idled(self, since, until):
        return sum(max(min(end, until) - max(start, since), 0) for start, end in self.idle)

    def watch_keyboard(self):
        """The keys must not go to a table that lies below another one."""
        top = next(window for window in self.eyes.stack if window in self.tables)
        if self.eyes.active in (top, 0) or self.eyes.active not in self.tables:
            self.together = time.monotonic()
        self.apart = max(self.apart, time.monotonic() - self.together)

    def buy_in(self, window, by_keys):
        self.questions += 1
        if by_keys:
            self.desktop.xdotool("key", "Return")
        else:
            self.desktop.xdotool("mousemove", *self.eyes.point(window, BUY_IN), "sleep", 0.2, "click", 1)
        time.sleep(0.5)

    def press(self, window):
        if self.dice.random() < 0.12 and self.eyes.can_call(window):
            self.note(window, 1)
            self.desktop.xdotool("key", "ctrl+1", "sleep", 0.3, "key", "ctrl+r")  # all-in
            return time.sleep(0.2)
        key = "x" if self.calls(window) else "grave"
        manner = self.dice.random()
        self.note(window, 2 if manner < 0.15 else 1)
        if manner < 0.15:  # a finger that bounces
            self.desktop.xdotool("key", key, "sleep", self.dice.uniform(0.05, 0.4), "key", key)
        elif manner < 0.3:  # one that lingers, while the key repeats
            self.desktop.xdotool("keydown", key, "sleep", self.dice.uniform(0.5, 1.5), "keyup", key)
        else:
            self.desktop.xdotool("keydown", key, "sleep", 0.06, "keyup", key)
        time.sleep(0.2)

    def click(self, window):
        x, y = self.eyes.point(window, CHECK_OR_CALL if self.calls(window) else FOLD)
        self.desktop.xdotool("mousemove", (x + self.x) // 2, y, "sleep", 0.05, "mousemove", x, y)
        self.x = x
        time.sleep(self.dice.uniform(0.05, 0.3))  # he is already pressing
        twice = self.dice.random() < 0.15
        self.note(window, 2 if twice else 1)
        self.desktop.xdotool("click", *(["--repeat", 2, "--delay", 150] if twice else []), 1)
        time.sleep(0.2)

    def calls(self, window):
        return self.dice.random() < 0.25 and self.eyes.can_call(window)

    def note(self, window, presses):
        """A second one hits the same table. On a busy machine, that may take it for a choice ahead."""
        self.meant += [(time.time(), self.tables[window])] * presses
        self.sent += presses


class Judge:
    """The server's notes, and what they say of the player's keys and clicks."""

    def __init__(self, address):
        self.address = f"http://{address}/turns"

    def read(self):
        return json.load(urllib.request.urlopen(self.address))

    def verdict(self, since, player):
        notes = self.read()
        shift = time.time() - notes["now"] / 1000
        turns = [turn for turn in notes["turns"] if turn["began"] / 1000 + shift > since and turn["ended"]]
        # On a busy machine he may have been at the other tables all the time.
        lost = [turn for turn in turns if turn["ended_by"] == "clock" and
                player.idled(turn["began"] / 1000 + shift, turn["ended"] / 1000 + shift) > CLOCK / 3]
        meant = player.meant
        astray, open_presses = [], list(meant)
        for turn in sorted(turns, key=lambda turn: turn["ended"]):
            ended = turn["ended"] / 1000 + shift
            press = next((one for one in open_presses if one[1] == turn["name"] and -0.5 < ended - one[0] < 5), None)
            if turn["ended_by"] != "clock" and press:
                open_presses.remove(press)
            elif turn["ended_by"] != "clock":
                last = max((one[0] for one in meant if one[1] == turn["name"] and one[0] <= ended), default=0)
                astray.append({**turn, "after_last_press": round(ended - last, 2)})
        return turns, lost, astray


def open_tables(desktop):
    """One after another: a slow machine would ask for the next before the server knows of the last one. And on a fast
    one the button would still take the click for the second half of a double click."""
    desktop.wait_for("the list of tables", lambda: desktop.said("ready"))
    left, top, _, _ = desktop.place_of(desktop.window_of(desktop.lobby.pid))
    clicked = 0

    def is_seated(seats):  # he clicks again if nothing comes of it
        nonlocal clicked
        if time.monotonic() - clicked > 40:
            desktop.xdotool("mousemove", left + TAKE_A_SEAT[0], top + TAKE_A_SEAT[1], "click", 1)
            clicked = time.monotonic()
        return desktop.said("seated") == seats

    for seats in range(1, TABLES + 1):
        time.sleep(2)
        clicked = 0
        desktop.wait_for(f"{seats} seats", lambda: is_seated(seats))


def play(desktop, build, seconds, arrangement, by_keys, pictures):
    """Says what went wrong."""
    sandbox = desktop.start(build / "bin/sandbox", "--with-parent", "--scenario", HERE / "four_scenario.txt",
                            stdout=subprocess.PIPE, text=True)
    address = sandbox.stdout.readline().split()[1]
    desktop.lobby = desktop.start(build / "bin/client", "--pc", "--server", address, "--until", "LobbyHome",
                                  "--script", HERE / "four_lobby.txt", "--window-script", HERE / "four_table.txt")
    open_tables(desktop)
    names = {int(window): desktop.xdotool("getwindowname", window).strip()
             for window in desktop.xdotool("search", "--onlyvisible", "--class", "cardroom").split()}
    tables = {window: name.rpartition(" - ")[2] for window, name in names.items() if " - " in name}
    assert len(tables) == TABLES, names

    eyes, judge = Eyes(desktop), Judge(address)
    eyes.look()
    eyes.measure(tables)
    front = next(window for window in eyes.stack if window in tables)
    desktop.xdotool("windowactivate", "--sync", front)
    desktop.xdotool("mousemove", *eyes.point(front, BUTTONS[arrangement]), "click", 1)
    time.sleep(3)
    eyes.measure(tables)
    desktop.save_picture(pictures / f"{arrangement}.png")

    player, since = Player(desktop, eyes, tables), time.time()
    player.play(seconds, by_keys)
    turns, lost, astray = judge.verdict(since, player)
    means = "keys" if by_keys else "clicks"
    print(f"{arrangement}, {means}: {len(turns)} turns, {len(lost)} lost; {player.sent} {means}, "
          f"{player.questions} questions, "
          f"{len(astray)} astray; the keyboard below another table for {player.apart:.1f} s at most", flush=True)
    failures = [str(turn) for turn in lost + astray]
    played = {turn["table"] for turn in turns}
    if seconds > 3 * CLOCK and len(played) < TABLES:
        failures.append(f"only the tables {played} had turns")
    return failures + re.findall(r"^[\d:.]+ E .*", desktop.log.read_text(errors="replace"), re.MULTILINE)


def play_on_a_desktop(build, seconds, arrangement, by_keys):
    pictures = build / "screenshots/pc-four-tables" / ("keys" if by_keys else "clicks")
    with tempfile.TemporaryDirectory() as folder, contextlib.ExitStack() as cleanup:
        desktop = Desktop(Path(folder), cleanup)
        try:
            desktop.open()
            failures = play(desktop, build, seconds, arrangement, by_keys, pictures)
        except Exception as error:
            failures = [repr(error), desktop.log.read_text(errors="replace")[-10000:]]
        if failures:
            with contextlib.suppress(OSError):
                desktop.save_picture(pictures / f"{arrangement}-failed.png")
        return [f"{pictures.name}, {arrangement}: {failure}" for failure in failures]


def main():
    build, seconds = Path(sys.argv[1]).resolve(), float(sys.argv[2]) if len(sys.argv) > 2 else 30
    ways = [(arrangement, by_keys) for arrangement in sys.argv[3:] or BUTTONS for by_keys in (True, False)]
    with ThreadPoolExecutor() as desktops:
        failures = sum(desktops.map(lambda way: play_on_a_desktop(build, seconds, *way), ways), [])
    sys.exit("\n".join(failures) or None)


if __name__ == "__main__":
    main()
