"""four_tables.py BUILD_FOLDER [SECONDS [tiled|cascade|beside keys|clicks|letters|all]]

Four tables in real windows: tiled, in a cascade, and tiled beside the lobby, as on a second monitor. They are played by
keys alone; by the mouse alone; by who chats and takes notes all the time; and by who does that, too, but plays by keys,
adds chips, uses time chips, and answers all boxes by Return. Each lasts so many seconds, on a desktop of its own, and all
run at once. The player knows only what the screen shows: where the keyboard is, the buttons of a turn, and what he is
asked. He goes all-in now and then, and the house is wild: so he is asked while other tables wait for him. The server notes
what became of each turn and of each message. No turn may be lost, no key may be dead, and no key, letter or click may act
at another table than the one that he meant.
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
ADD_CHIPS, BESIDE_ADDED = (538, 318), [(430, 405), (575, 405)]
TIME_CHIP, BESIDE_USED = (658, 383), [(385, 501), (580, 501)]
TIME_CHIPS = 3  # that can be used at a table
PLAYERS = [(620, -323), (620, -679)]  # one of them may have gone
MESSAGE, NOTE, BACK = (359, -309), (243, -394), (50, -85)
FELT = (360, -365)  # where a press does nothing
CHAT, SEND, TAB_OF_PROFILE = (321, 45), (664, 45), (600, -474)
BUTTONS = {"tiled": (613, -93), "cascade": (674, -93), "beside": (613, -93)}
MEANS = ["keys", "clicks", "letters", "all"]
LAYOUT_WIDTH = 720
CLOCK = 15  # seconds that a turn lasts
# In the lobby's window, from its upper left corner. The first is the end of the button that no table covers.
TAKE_A_SEAT = (1260, 785)
TO_ACCOUNT, COUPON = [(1284, 64), (1150, 253), (140, 525)], (886, 448)
LOBBY_BESIDE = 2500, 100  # on the desktop, which is as wide as two monitors
BESIDE_CODE, BESIDE_TAKEN = [(540, 506), (780, 506)], [(540, 474), (780, 474)]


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

    def can_raise(self, window):
        """Or go all-in, which looks alike. Then there is no amount to send, and Return means nothing."""
        return self.can_call(window) and self.sees(window, BESIDE_ALL_IN, self.is_gold)

    def asks(self, window):
        return self.sees(window, BESIDE_OK, self.is_gold)

    def shows_chat(self, window):
        return self.sees(window, [(640, 45), (690, 45)], self.is_gold) and not self.sees(window, [(560, 45)], self.is_gold)

    def shows_profile(self, window):
        return self.sees(window, [TAB_OF_PROFILE], self.is_gold)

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
        self.dead = []  # answers by Return after which the box was still there
        self.deeds = []  # when each began, how long it took, the table with the keyboard, the one on top, and what it was

    def do(self, *words):
        began = time.time()
        self.desktop.xdotool(*words)
        top = next((self.tables[window] for window in self.eyes.stack if window in self.tables), None)
        self.deeds.append((began, round(time.time() - began, 2), self.tables.get(self.eyes.active), top, *words))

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
            self.do("key", "Return")
        else:
            self.do("mousemove", *self.eyes.point(window, BUY_IN), "sleep", 0.2, "click", 1)
        time.sleep(0.5)

    def press(self, window):
        if self.dice.random() < 0.12 and self.eyes.can_call(window):
            self.note(window, 1)
            self.do("key", "ctrl+1", "sleep", 0.3, "key", "ctrl+r")  # all-in
            return time.sleep(0.2)
        key = "x" if self.calls(window) else "grave"
        manner = self.dice.random()
        self.note(window, 2 if manner < 0.15 else 1)
        if manner < 0.15:  # a finger that bounces
            self.do("key", key, "sleep", self.dice.uniform(0.05, 0.4), "key", key)
        elif manner < 0.3:  # one that lingers, while the key repeats
            self.do("keydown", key, "sleep", self.dice.uniform(0.5, 1.5), "keyup", key)
        else:
            self.do("keydown", key, "sleep", 0.06, "keyup", key)
        time.sleep(0.2)

    def click(self, window):
        x, y = self.eyes.point(window, CHECK_OR_CALL if self.calls(window) else FOLD)
        self.do("mousemove", (x + self.x) // 2, y, "sleep", 0.05, "mousemove", x, y)
        self.x = x
        time.sleep(self.dice.uniform(0.05, 0.3))  # he is already pressing
        twice = self.dice.random() < 0.15
        self.note(window, 2 if twice else 1)
        self.do("click", *(["--repeat", 2, "--delay", 150] if twice else []), 1)
        time.sleep(0.2)

    def calls(self, window):
        return self.dice.random() < 0.25 and self.eyes.can_call(window)

    def note(self, window, presses):
        """A second one hits the same table. On a busy machine, that may take it for a choice ahead."""
        self.meant += [(time.time(), self.tables[window])] * presses
        self.sent += presses


class Writer(Player):
    """Chats and takes notes, and plays what he sees meanwhile: most of it by a click, the rest by keys, once he has left
    the field and the keyboard is there."""
    TEXTS = "gg x", "kk 25 nice", "lol max", "`brb` 10m", "x x thx", "bb 100k"
    LONG_AGO = "Sorry about that one. Rematch tonight?"  # the server has it from the start

    def __init__(self, *things):
        super().__init__(*things)
        self.texts, self.is_chat, self.rest = [], False, ""
        self.letters = 0

    def play(self, seconds, _):
        end = time.monotonic() + seconds
        while time.monotonic() < end:
            began = time.time()
            self.eyes.look()
            calling = [window for window in self.tables if window in self.eyes.stack and
                       (self.eyes.shows_turn(window) or self.eyes.asks(window))]
            if calling and self.dice.random() < 0.25:  # else he finishes the word
                self.answer(min(calling, key=self.eyes.stack.index))
                self.rest = ""
            else:
                self.write()
                if not calling:  # who enters a code is busy for longer
                    self.idle.append((began, min(time.time(), began + 1)))

    def answer(self, window):
        if self.eyes.asks(window):
            return self.buy_in(window, False)
        if self.dice.random() < 0.7:
            return self.click(window)
        if self.has_keyboard(window) and self.eyes.shows_turn(window):
            time.sleep(self.dice.uniform(0.3, 0.9))
            self.press(window)

    def has_keyboard(self, window):
        """He leaves the field that he writes in, if he still sees it, and waits for the keyboard to follow him."""
        if self.rest and self.eyes.active != window:
            self.do("key", "Escape")
        end = time.monotonic() + 3
        while self.eyes.active != window and time.monotonic() < end:
            time.sleep(0.05)
            self.eyes.look()
        return self.eyes.active == window

    def idle_table(self):
        """That he sees all of, and that wants nothing: the one where he is already, if it is one of those."""
        idle = [window for window in self.eyes.stack if window in self.tables and
                self.eyes.sees(window, [*PLAYERS, MESSAGE, NOTE, BACK, CHAT, SEND], lambda *_: True) and
                not self.eyes.shows_turn(window) and not self.eyes.asks(window)]
        before = self.seen[0] if self.seen else None
        return before if before in idle else next(iter(idle), None)

    def write(self):
        if not self.rest:
            return self.begin()
        letter, self.rest = self.rest[0], self.rest[1:]
        self.letters += 1
        self.do("type", "--delay", 0, "--", letter)
        time.sleep(self.dice.uniform(0.05, 0.25))
        if not self.rest and self.is_chat:
            self.do("key", "Return")

    def begin(self):
        """Leads one step further towards a field."""
        window = self.idle_table()
        if not window:
            return time.sleep(0.05)
        at_chat, at_profile = self.eyes.shows_chat(window), self.eyes.shows_profile(window)
        seen, self.seen = self.seen, (window, at_chat, at_profile)
        if seen != self.seen:  # what has only just come may be something else in a moment
            return time.sleep(0.6)
        leaves = (at_chat or at_profile) and self.dice.random() < 0.2
        is_note = at_profile and self.dice.random() < 0.5
        place = BACK if leaves else CHAT if at_chat else NOTE if is_note else MESSAGE if at_profile else \
            self.dice.choice(PLAYERS)
        self.do("mousemove", *self.eyes.point(window, place), "sleep", 0.1)
        self.eyes.look()
        if (self.idle_table(), self.eyes.shows_chat(window), self.eyes.shows_profile(window)) != self.seen:
            return
        self.do("click", 1)
        time.sleep(0.6)
        self.eyes.look()
        is_there = self.eyes.active == window and (self.eyes.shows_chat(window) or self.eyes.shows_profile(window))
        if place in (CHAT, NOTE) and is_there:
            self.is_chat, self.rest = place == CHAT, self.dice.choice(self.TEXTS)
            self.do("key", "ctrl+a")  # he may have broken off a message here
            self.texts += [self.rest] if self.is_chat else []


class Everything(Writer):
    """Clicks on nothing that a key can do. He also adds chips and time before he answers, and raises by Return: no Return
    may do what another one is for. Where the lobby lies beside the tables, he enters codes there meanwhile."""

    def __init__(self, *things):
        super().__init__(*things)
        self.lobby = None
        self.time_chips = dict.fromkeys(self.tables, TIME_CHIPS)

    def answer(self, window):
        if not self.has_keyboard(window):  # nobody is led back to a table that he has left himself
            if self.eyes.sees(window, [FELT], lambda *_: True):
                self.do("mousemove", *self.eyes.point(window, FELT), "sleep", 0.1, "click", 1)
            return
        if self.eyes.asks(window):
            return self.buy_in(window, True)
        time.sleep(self.dice.uniform(0.2, 0.6))
        self.eyes.look()
        if self.eyes.active == window and self.eyes.shows_turn(window):
            self.press(window)

    def press(self, window):
        manner = self.dice.random()
        if manner < 0.3:
            return self.ask(window, ADD_CHIPS, BESIDE_ADDED)  # his turn is still there
        if manner < 0.45 and self.time_chips[window]:
            self.time_chips[window] -= self.ask(window, TIME_CHIP, BESIDE_USED)
            return
        if manner < 0.6 and self.eyes.can_raise(window):
            self.note(window, 1)
            self.do("key", "Return", "sleep", 0.7, "key", "Return")
            return time.sleep(0.2)
        super().press(window)

    def ask(self, window, place, beside_yes):
        """Whether he was asked, and said yes."""
        self.do("mousemove", *self.eyes.point(window, place), "sleep", 0.1, "click", 1, "sleep", 0.8)
        self.eyes.look()
        if self.eyes.active != window or not self.eyes.sees(window, beside_yes, self.eyes.is_gold):
            return False
        self.questions += 1
        self.do("key", "Return", "sleep", 0.8)
        self.eyes.look()
        if self.eyes.active == window and self.eyes.sees(window, beside_yes, self.eyes.is_gold):
            self.dead.append((time.time(), self.tables[window], place))
        return True

    def begin(self):
        """Only while nobody waits for him."""
        if any(self.eyes.shows_turn(window) or self.eyes.asks(window) for window in self.tables):
            return time.sleep(0.05)
        if self.lobby and self.dice.random() < 0.1:
            return self.enter_code()
        super().begin()

    def enter_code(self):
        """Tables may call him all the while. But both times Return is for the box that he sees."""
        left, top, _, _ = self.desktop.place_of(self.lobby)

        def shows(places):
            return all(self.eyes.is_gold(left + x, top + y) for x, y in places)

        def is_soon(holds):
            end = time.monotonic() + 5
            while not holds() and time.monotonic() < end:
                time.sleep(0.05)
            return holds()

        self.do("mousemove", left + COUPON[0], top + COUPON[1], "sleep", 0.1, "click", 1, "sleep", 0.6)
        for letter in "SUMMER":
            self.do("type", "--delay", 0, "--", letter)
            time.sleep(self.dice.uniform(0.05, 0.25))
        for name, places in ("code", BESIDE_CODE), ("taken", BESIDE_TAKEN):
            if not is_soon(lambda: shows(places)):
                return self.dead.append((time.time(), "lobby", f"no {name}"))
            time.sleep(self.dice.uniform(0.4, 2))
            self.questions += 1
            self.do("key", "Return")
            if not is_soon(lambda: not shows(places)):
                self.dead.append((time.time(), "lobby", name))
                self.do("mousemove", left + places[0][0], top + places[0][1], "sleep", 0.1, "click", 1, "sleep", 0.6)
        time.sleep(0.5)
        if shows(BESIDE_CODE):  # it works only once, and stays in its field then
            self.do("key", "Escape", "sleep", 0.5, "key", "Escape")


class Judge:
    """The server's notes, and what they say of the player's keys and clicks."""

    def __init__(self, address):
        self.address = f"http://{address}/turns"

    def read(self):
        return json.load(urllib.request.urlopen(self.address))

    def messages(self):
        return json.load(urllib.request.urlopen(self.address.replace("turns", "letters")))

    def verdict(self, since, player):
        notes = self.read()
        shift = time.time() - notes["now"] / 1000
        turns = [turn for turn in notes["turns"] if turn["began"] / 1000 + shift > since and turn["ended"]]

        def with_deeds(turn, seconds):
            end = turn["ended"] / 1000 + shift
            deeds = [(round(deed[0] - end, 2), *deed[1:]) for deed in player.deeds if -seconds < deed[0] - end < 0.5]
            return {**turn, "deeds": deeds}

        # On a busy machine he may have been at the other tables all the time.
        lost = [with_deeds(turn, CLOCK) for turn in turns if turn["ended_by"] == "clock" and
                player.idled(turn["began"] / 1000 + shift, turn["ended"] / 1000 + shift) > CLOCK / 3]
        # He may press before a turn has lain there long enough to count, and a busy machine takes its time.
        dead = [with_deeds(turn, CLOCK) for turn in turns if turn["has_amount"]
                for pressed, name in player.meant if name == turn["name"] and
                turn["began"] / 1000 + shift + 1.5 < pressed < turn["ended"] / 1000 + shift - 4]
        meant = player.meant
        astray, open_presses = [], list(meant)
        for turn in sorted(turns, key=lambda turn: turn["ended"]):
            ended = turn["ended"] / 1000 + shift
            press = next((one for one in open_presses if one[1] == turn["name"] and -0.5 < ended - one[0] < 5), None)
            if turn["ended_by"] != "clock" and press:
                open_presses.remove(press)
            elif turn["ended_by"] != "clock":
                last = max((one[0] for one in meant if one[1] == turn["name"] and one[0] <= ended), default=0)
                astray.append({**with_deeds(turn, 4), "after_last_press": round(ended - last, 2)})
        return turns, lost, astray, dead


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


def put_lobby_beside(desktop, eyes):
    """Where no table covers it, and where codes are entered."""
    first = min(place[0] for place in eyes.places.values())
    for table, place in eyes.places.items():
        desktop.xdotool("windowmove", "--sync", table, place[0] - first, place[1])
    eyes.measure(eyes.places)
    lobby = desktop.window_of(desktop.lobby.pid)
    left, top = LOBBY_BESIDE
    desktop.xdotool("windowmove", "--sync", lobby, left, top, "windowactivate", "--sync", lobby, "sleep", 1)
    for x, y in TO_ACCOUNT:
        desktop.xdotool("mousemove", left + x, top + y, "sleep", 0.2, "click", 1, "sleep", 1)
    return lobby


def play(desktop, build, seconds, arrangement, means, pictures):
    """Says what went wrong."""
    scenario = "four_offers.txt" if means == "all" else "four_scenario.txt"  # that has no time chips
    sandbox = desktop.start(build / "bin/sandbox", "--with-parent", "--scenario", HERE / scenario,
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
    before = eyes.places
    while eyes.places == before:  # a window that has only just come takes no click
        desktop.xdotool("sleep", 0.6, "mousemove", *eyes.point(front, BUTTONS[arrangement]), "click", 1)
        time.sleep(3)
        eyes.measure(tables)
    desktop.save_picture(pictures / f"{arrangement}.png")

    kind = {"letters": Writer, "all": Everything}.get(means, Player)
    player = kind(desktop, eyes, tables)
    if arrangement == "beside":
        player.lobby = put_lobby_beside(desktop, eyes)
        desktop.save_picture(pictures / f"{arrangement}.png")
    since = time.time()
    player.play(seconds, means == "keys")
    turns, lost, astray, dead = judge.verdict(since, player)
    if isinstance(player, Writer):
        arrived = [text for text in judge.messages() if text != player.LONG_AGO]
        torn = [text for text in arrived if text not in player.TEXTS]
        print(f"{arrangement}: {player.letters} letters typed, {len(player.texts)} messages begun, {len(arrived)} sent, "
              f"torn: {torn}", flush=True)
    ran_out = sum(turn["ended_by"] == "clock" for turn in turns)
    print(f"{arrangement}, {means}: {len(turns)} turns, {len(lost)} lost, {ran_out - len(lost)} more ran out while he was "
          f"busy; {player.sent} keys or clicks, "
          f"{player.questions} questions, "
          f"{len(astray)} astray, {len(dead) + len(player.dead)} dead; the keyboard below another table for {player.apart:.1f} s at most", flush=True)
    failures = [f"{what}: {one}" for what, ones in
                {"lost": lost, "astray": astray, "dead": dead + player.dead}.items() for one in ones]
    played = {turn["table"] for turn in turns}
    if seconds > 3 * CLOCK and len(played) < TABLES:
        failures.append(f"only the tables {played} had turns")
    return failures + re.findall(r"^[\d:.]+ E .*", desktop.log.read_text(errors="replace"), re.MULTILINE)


def play_on_a_desktop(build, seconds, arrangement, means):
    pictures = build / "screenshots/pc-four-tables" / means
    with tempfile.TemporaryDirectory() as folder, contextlib.ExitStack() as cleanup:
        desktop = Desktop(Path(folder), cleanup)
        try:
            desktop.open(3840 if arrangement == "beside" else 1920)
            failures = play(desktop, build, seconds, arrangement, means, pictures)
        except Exception as error:
            failures = [repr(error), desktop.log.read_text(errors="replace")[-10000:]]
        if failures:
            with contextlib.suppress(OSError):
                desktop.save_picture(pictures / f"{arrangement}-failed.png")
        return [f"{pictures.name}, {arrangement}: {failure}" for failure in failures]


def main():
    build, seconds = Path(sys.argv[1]).resolve(), float(sys.argv[2]) if len(sys.argv) > 2 else 30
    chosen = [[word for word in words if word in sys.argv[3:]] or words for words in (list(BUTTONS), MEANS)]
    ways = [(arrangement, means) for arrangement in chosen[0] for means in chosen[1]
            if arrangement != "beside" or means == "all"]
    with ThreadPoolExecutor() as desktops:
        failures = sum(desktops.map(lambda way: play_on_a_desktop(build, seconds, *way), ways), [])
    sys.exit("\n".join(failures) or None)


if __name__ == "__main__":
    main()
