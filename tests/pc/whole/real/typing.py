"""typing.py BUILD_FOLDER [ibus-hangul] [ibus-anthy] [fcitx5-hangul] [fcitx5-anthy]

Korean and Japanese by real keys in a real window, with the input methods themselves, slowly and as fast as nobody
types. Then the method hangs, ends and comes again while he writes. Needs the packages of those names, and xclip.
Anthy learns from it, in the user's own home: which word it offers first may differ from run to run.
"""
import contextlib
import re
import signal
import sys
import tempfile
import time
from pathlib import Path

from real_desktop import Desktop

# What is typed, with names of other keys in <>, and what stands in the field then.
CASES = {
    "hangul": {
        "dkssudgktpdy sodlf aksskdy?": "안녕하세요 내일 만나요?",
        "rkskek<BackSpace><BackSpace><BackSpace><BackSpace><BackSpace><BackSpace>x": "ㅌ",
        "rkskek<Left><Left>ak": "가마나다",
        "rk25000sk!, ek.": "가25000나!, 다.",
        "gks<F9><Return>": "韓",
        "rk<ctrl+a>sk": "나",
        "rk<Delete>sk<Home>ek": "다가나",
    },
    "anthy": {
        "konnnichiha<Return>": "こんにちは",
        "kyouha<Escape>ka<Return>": "か",
        "nihonn<space><Return>": "[日二]本",
        "nihonnnonihonn<space><Right><space><Left><Return>": r"[日二]本の.+",
    },
}
NAMES = {" ": "space", "?": "question", ".": "period", ",": "comma", "!": "exclam"}
# A bus that starts no service, such as a key ring that asks for a password.
BUS = """<busconfig><type>session</type><listen>unix:path={}</listen><policy context="default">
<allow send_destination="*"/><allow receive_sender="*"/><allow own="*"/></policy></busconfig>"""
IBUS = """[org/freedesktop/ibus/engine/hangul]
initial-input-mode='hangul'
[org/freedesktop/ibus/engine/anthy/common]
input-mode=0
"""
FCITX = """[Groups/0]
Name=Default
Default Layout=us
DefaultIM={0}
[Groups/0/Items/0]
Name={0}
[GroupOrder]
0=Default
"""


class Typist(Desktop):
    def open(self, method):
        super().open()
        self.framework, self.engine = method.split("-")
        bus = self.folder / "bus"
        self.environment.update(PATH="/usr/bin:/bin", GSETTINGS_BACKEND="keyfile", XDG_RUNTIME_DIR=str(self.folder),
                                DBUS_SESSION_BUS_ADDRESS=f"unix:path={bus}")
        for name, text in {"bus.xml": BUS.format(bus), "glib-2.0/settings/keyfile": IBUS,
                           "fcitx5/profile": FCITX.format(self.engine)}.items():
            (self.folder / name).parent.mkdir(parents=True, exist_ok=True)
            (self.folder / name).write_text(text)
        self.start("dbus-daemon", "--nofork", f"--config-file={self.folder / 'bus.xml'}")
        self.wait_for("the bus", bus.exists)
        self.start_method()

    def start_method(self):
        if self.framework == "fcitx5":
            self.method = self.start("fcitx5", "--disable=wayland,waylandim")
            self.wait_for("fcitx5", lambda: self.ask("fcitx5-remote").strip())
        else:
            self.method = self.start("ibus-daemon", "--emoji-extension=disable")
            time.sleep(3)  # its panel chooses another engine at first
            self.wait_for("ibus", lambda: self.ask("ibus", "engine", self.engine) or
                          self.ask("ibus", "engine").strip() == self.engine)
        time.sleep(1)

    def type(self, keys, delay=10):
        keys = re.findall(r"<(.+?)>|(.)", keys)
        self.xdotool("key", "--delay", delay, *[name or NAMES.get(letter, letter) for name, letter in keys])

    def check(self, wanted):
        """Looks at what stands in the field, and takes it away."""
        time.sleep(0.5)
        self.type("<ctrl+a><ctrl+c>", 60)
        time.sleep(0.3)
        text = self.ask("xclip", "-o", "-selection", "clipboard")
        self.type("<BackSpace>", 60)
        assert text == wanted or re.fullmatch(wanted, text), f"{text!r}, not {wanted!r}"


def play(desktop, build):
    script = desktop.folder / "script.txt"
    script.write_text("press _inputMessage\nsay ready\n")
    client = desktop.start(build / "bin/client", "--screen", "TransferPopup", "--script", script)
    desktop.wait_for("the field", lambda: desktop.said("ready"))
    window = desktop.window_of(client.pid)
    desktop.xdotool("windowactivate", "--sync", window)
    time.sleep(0.5)
    for keys, wanted in CASES[desktop.engine].items():
        for delay in (60, 10):
            desktop.type(keys, delay)
            desktop.check(wanted)
    if desktop.engine != "hangul":
        return

    # It offers Chinese letters as he goes away.
    desktop.type("gks<F9>")
    desktop.xdotool("windowunmap", "--sync", window, "sleep", 0.5, "windowmap", "--sync", window,
                    "windowactivate", "--sync", window, "sleep", 0.5)
    desktop.type("rnr")
    desktop.check("한국")

    desktop.type("dkssud")
    time.sleep(0.5)
    desktop.method.send_signal(signal.SIGSTOP)
    desktop.type("<BackSpace>abc")
    desktop.check("안abc")
    desktop.method.send_signal(signal.SIGCONT)
    time.sleep(1)
    desktop.type("dkssud")
    time.sleep(0.5)
    desktop.method.terminate()
    desktop.method.wait()
    desktop.type(" x1")
    desktop.check("안녕 x1")
    desktop.start_method()
    desktop.type("dkssud")
    time.sleep(0.5)
    desktop.method.terminate()
    desktop.method.wait()
    desktop.start_method()
    desktop.type("dkssud ")
    desktop.check("안녕안녕 ")


def main():
    build = Path(sys.argv[1]).resolve()
    for method in sys.argv[2:] or ["ibus-hangul", "ibus-anthy", "fcitx5-hangul", "fcitx5-anthy"]:
        with tempfile.TemporaryDirectory() as folder, contextlib.ExitStack() as cleanup:
            desktop = Typist(Path(folder), cleanup)
            desktop.open(method)
            play(desktop, build)
            print(method, "types well", flush=True)


if __name__ == "__main__":
    main()
