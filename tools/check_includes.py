#!/usr/bin/env python3
"""Refuses an include of a folder that the including folder's target doesn't use, directly or through others.

    check_includes.py build/targets.txt      from the top of the checkout; CMake writes that file
"""
import re
import sys
from collections import defaultdict
from pathlib import Path


def read_targets(path):
    uses, owners = defaultdict(set), {}
    for line in Path(path).read_text().splitlines():
        name, folder, *used = line.split()
        uses[name].update(used)
        if folder not in ("-", "./"):
            owners[Path(folder)] = name
    return uses, owners


def reach(name, uses):
    found, waiting = set(), [name]
    while waiting:
        target = waiting.pop()
        if target not in found:
            found.add(target)
            waiting.extend(uses[target])
    return found


def main():
    uses, owners = read_targets(sys.argv[1])

    def owner(file):
        return next((owners[folder] for folder in file.parents if folder in owners), None)

    faults = 0
    for file in sorted(f for top in ("src", "sandbox", "tests", "benchmarks") for f in Path(top).rglob("*")):
        if file.suffix not in (".h", ".cpp") or not owner(file):
            continue
        allowed = reach(owner(file), uses)
        for name in re.findall(r'^#include "(.+)"', file.read_text(), re.MULTILINE):
            header = Path(name) if name.startswith("sandbox/") else "src" / Path(name)
            if header.exists() and owner(header) not in allowed:
                print(f"{file}: {owner(file)} doesn't use {owner(header)}, to which {name} belongs")
                faults += 1
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
