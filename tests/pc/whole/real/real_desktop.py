"""real_desktop.py BUILD_FOLDER

The real client and sandbox programs on an X server with a window manager. Two tables open, each plays a hand
(table.txt), they are tiled on the only monitor, one is dragged and closed by its keyboard shortcut, and the lobby
is killed.
"""
import contextlib
import os
import re
import select
import struct
import subprocess
import sys
import tempfile
import time
import zlib
from pathlib import Path

HERE = Path(__file__).resolve().parent
PATIENCE = 300  # seconds for each wait; only a failure takes that long
CHILDREN_END_WITHIN = 5
SCREEN, MONITOR = 2560, 1920  # their widths: nothing shows what lies to the left of the monitor


class Desktop:
    """Owns the programs that it starts, and has their output in one file."""

    def __init__(self, folder, cleanup):
        self.folder, self.cleanup = folder, cleanup
        self.log = folder / "log"
        self.environment = {
            **os.environ, "HOME": str(folder), "XDG_DATA_HOME": str(folder), "XDG_CONFIG_HOME": str(folder),
            "XDG_CACHE_HOME": str(folder), "DBUS_SESSION_BUS_ADDRESS": "disabled:", "SDL_VIDEODRIVER": "x11",
            "SDL_AUDIODRIVER": "dummy", "BROWSER": "true"}
        self.lobby = None

    def start(self, *command, **options):
        with open(self.log, "a") as log:
            process = subprocess.Popen([str(word) for word in command], env=self.environment, cwd=self.folder,
                                       **{"stdout": log, "stderr": log, **options})
        self.cleanup.callback(process.wait)
        self.cleanup.callback(process.terminate)
        return process

    def open(self, width=1920):
        # The server picks a free display, and prints its number when it is ready.
        server = self.start("Xvfb", "-displayfd", 1, "-screen", 0, f"{width}x1080x24", "-fbdir", self.folder,
                            "-noreset", stdout=subprocess.PIPE, text=True)
        self.environment["DISPLAY"] = ":" + server.stdout.readline().strip()
        self.start("openbox", "--startup", "touch managed")
        self.wait_for("the window manager", (self.folder / "managed").exists)

    def wait_for(self, what, holds):
        end = time.monotonic() + PATIENCE
        while not (result := holds()):
            if self.lobby and self.lobby.poll() is not None:
                raise AssertionError(f"the lobby has ended, with {self.lobby.returncode}, before {what}")
            if time.monotonic() > end:
                raise AssertionError(f"waited in vain for {what}")
            time.sleep(0.1)
        return result

    def said(self, line):
        return self.log.read_text(errors="replace").splitlines().count(line)

    def ask(self, *command):
        return subprocess.run([*map(str, command)], env=self.environment, capture_output=True, text=True,
                              timeout=PATIENCE).stdout

    def xdotool(self, *words):
        return self.ask("xdotool", *words)

    def window_of(self, process):
        return self.xdotool("search", "--onlyvisible", "--pid", process).strip()

    def place_of(self, window):
        values = dict(line.split("=") for line in self.xdotool("getwindowgeometry", "--shell", window).split())
        return [int(values[name]) for name in ("X", "Y", "WIDTH", "HEIGHT")]

    def save_picture(self, file):
        dump = (self.folder / "Xvfb_screen0").read_bytes()
        header = struct.unpack(">25I", dump[:100])
        width, height, colours = header[4], header[5], header[19]
        pixels = dump[header[0] + 12 * colours:][:width * height * 4]
        rgb = bytearray(width * height * 3)
        rgb[0::3], rgb[1::3], rgb[2::3] = pixels[2::4], pixels[1::4], pixels[0::4]
        rows = b"".join(b"\0" + rgb[y * width * 3:(y + 1) * width * 3] for y in range(height))

        def chunk(content):
            return struct.pack(">I", len(content) - 4) + content + struct.pack(">I", zlib.crc32(content))

        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR" + struct.pack(">IIBBBBB", width, height, 8, 2, 0, 0, 0))
                         + chunk(b"IDAT" + zlib.compress(rows)) + chunk(b"IEND"))


def children_of(parent):
    children = []
    for stat in Path("/proc").glob("[0-9]*/stat"):
        with contextlib.suppress(OSError):
            state, its_parent = stat.read_text().rpartition(")")[2].split()[:2]
            if int(its_parent) == parent and state != "Z":
                children.append(int(stat.parent.name))
    return sorted(children)


def side_by_side(first, second):
    (left, _, width, _), (right, _, _, _) = sorted([first, second])
    return abs(left + width - right) <= 2 and first[1:] == second[1:]


def play(desktop, build, pictures):
    sandbox = desktop.start(build / "bin/sandbox", "--with-parent", "--scenario", HERE / "scenario.txt",
                            stdout=subprocess.PIPE, text=True)
    address = sandbox.stdout.readline().split()[1]
    lobby = desktop.lobby = desktop.start(build / "bin/client", "--pc", "--server", address, "--until", "LobbyHome",
                                          "--script", HERE / "lobby.txt", "--window-script", HERE / "table.txt")

    def stack():  # from the bottom up
        return desktop.xdotool("search", "--onlyvisible", "--class", "cardroom").split()

    # Nobody writes in the lobby, so a table that comes over it brings the keyboard.
    def has_come():
        top = stack()[-1]
        return top != lobby_window and desktop.xdotool("getactivewindow").strip() == top

    desktop.xdotool("mousemove", 0, 0)
    desktop.wait_for("two tables", lambda: len(stack()) == 3)
    lobby_window = desktop.window_of(lobby.pid)
    desktop.xdotool("windowactivate", "--sync", lobby_window)
    desktop.wait_for("a table over the lobby, with the keyboard", has_come)

    desktop.wait_for("a hand at each table", lambda: desktop.said("played") == 2)
    desktop.wait_for("the request to tile", lambda: desktop.said("tiled") == 2)
    tables = [child for child in children_of(lobby.pid) if desktop.window_of(child)]
    assert len(tables) == 2, f"{len(tables)} processes have a window"
    windows = [desktop.window_of(table) for table in tables]
    desktop.wait_for("tiled windows", lambda: side_by_side(*map(desktop.place_of, windows)))
    meet_at = max(desktop.place_of(window)[0] for window in windows)
    assert abs(meet_at - (SCREEN - MONITOR / 2)) <= 2, f"the tiles meet at {meet_at}, not in the monitor's middle"
    time.sleep(1)  # only for the picture's sake: the windows draw themselves anew
    desktop.save_picture(pictures / "tiled.png")

    # While one is dragged, another one gets the keyboard, and the button is let go there.
    def point_at(window):
        left, top, _, _ = desktop.place_of(window)
        return ["mousemove", left + 200, top + 15, "mousemove_relative", 7, 0]

    def stays():
        place = desktop.place_of(windows[0])
        desktop.xdotool(*point_at(windows[0]), "sleep", 0.3, "mousemove_relative", 31, 5, "sleep", 0.1,
                        "mousemove_relative", 12, 3, "sleep", 0.3)
        return desktop.place_of(windows[0]) == place

    desktop.xdotool("windowactivate", "--sync", windows[0], *point_at(windows[0]), "mousedown", 1, "sleep", 0.5,
                    "mousemove_relative", 9, 3, "windowactivate", "--sync", windows[1], "sleep", 0.5,
                    *point_at(windows[1]), "mouseup", 1)

    desktop.wait_for("the end of the drag", stays)

    desktop.xdotool("windowactivate", "--sync", windows[0], "key", "alt+F4")
    desktop.wait_for("the closed table's end", lambda: tables[0] not in children_of(lobby.pid))
    assert tables[1] in children_of(lobby.pid), "the other table has ended too"

    left = [os.pidfd_open(child) for child in children_of(lobby.pid)]
    lobby.kill()
    lobby.wait()
    end = time.monotonic() + CHILDREN_END_WITHIN
    for child in left:
        assert select.select([child], [], [], max(end - time.monotonic(), 0))[0], "a child outlives the lobby"

    errors = re.findall(r"^[\d:.]+ E .*", desktop.log.read_text(errors="replace"), re.MULTILINE)
    assert not errors, f"errors were logged: {errors}"


def main():
    build = Path(sys.argv[1]).resolve()
    pictures = build / "screenshots/pc-real-desktop"
    with tempfile.TemporaryDirectory() as folder, contextlib.ExitStack() as cleanup:
        desktop = Desktop(Path(folder), cleanup)
        try:
            desktop.open(SCREEN)
            desktop.ask("xrandr", "--setmonitor", "right", f"{MONITOR}/508x1080/286+{SCREEN - MONITOR}+0", "screen")
            play(desktop, build, pictures)
        except Exception:
            print(desktop.log.read_text(errors="replace"))
            with contextlib.suppress(OSError):
                desktop.save_picture(pictures / "failed.png")
            raise
    print(f"Pictures: {pictures}")


if __name__ == "__main__":
    main()
