#!/usr/bin/env python3
"""Draws badges, trophies and portrait frames, as SVGs in the folders beside it.

Run it after a change; the SVGs are what the program reads.
"""
import math
import re
from pathlib import Path

HERE = Path(__file__).parent
METALS = {'brass': ('#f7dc94', '#b98a2c', '#6e4f12'), 'green': ('#7fd6a8', '#23764f', '#0f3d28'),
          'blue': ('#9cc9ee', '#2f6ea3', '#15364f'), 'violet': ('#cdb6ff', '#6a4bb0', '#33225c'),
          'red': ('#f2a09a', '#b0372f', '#551713'), 'steel': ('#f2f5f7', '#8d99a3', '#414b53')}

# What is on each badge: an icon of the folder "icons", and a metal.
BADGES = {1: ('cards', 'green'), 2: ('crown', 'brass'), 3: ('fire', 'red'), 4: ('star-full', 'violet'),
          5: ('table', 'green'), 6: ('clock', 'blue'), 7: ('slots', 'red'), 8: ('friends', 'blue'),
          9: ('ranking', 'brass'), 10: ('tiles', 'steel'), 11: ('gift', 'violet'), 12: ('shop', 'steel')}
TROPHIES = {1: 'brass', 2: 'steel', 3: 'violet', 4: 'red'}
FRAMES = {1: 'green', 2: 'brass', 3: 'red', 4: 'violet', 5: 'blue', 6: 'steel'}
LEVELS = 5


def write(name, size, body):
    (HERE / name).write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}">\n{body}\n</svg>\n')


def gradient(name, light, dark):
    return (f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{light}"/>'
            f'<stop offset="1" stop-color="{dark}"/></linearGradient>')


def icon(name):
    text = (HERE / 'icons' / f'{name}.svg').read_text()
    head, body = re.match(r'.*?<svg([^>]*)>(.*)</svg>', text, re.S).groups()
    inherited = ' '.join(re.findall(r'(?:fill|stroke)[a-z-]*="[^"]*"', head))
    return f'<g {inherited}>{body.strip()}</g>'


def points(count, outer, inner, middle):
    places = []
    for i in range(2 * count):
        radius, angle = (outer, inner)[i % 2], math.pi * i / count - math.pi / 2
        places.append(f'{middle + radius * math.cos(angle):.1f} {middle + radius * math.sin(angle):.1f}')
    return 'M' + 'L'.join(places) + 'Z'


def badge(picture, metal):
    light, mid, dark = METALS[metal]
    return '\n'.join([
        f'<defs>{gradient("rim", light, mid)}{gradient("face", mid, dark)}</defs>',
        f'<path d="M40 82 28 126l18-9 11 13 9-40ZM88 82l12 44-18-9-11 13-9-40Z" fill="{dark}"/>',
        f'<path d="{points(12, 58, 51, 64)}" transform="translate(0 -6)" fill="url(#rim)"/>',
        '<circle cx="64" cy="58" r="43" fill="url(#face)"/>',
        f'<circle cx="64" cy="58" r="43" fill="none" stroke="{light}" stroke-opacity="0.55" stroke-width="2.5"/>',
        '<path d="M30 44a37 37 0 0 1 68 0 60 60 0 0 0-68 0Z" fill="#ffffff" fill-opacity="0.13"/>',
        f'<g transform="translate(34 28) scale(1.25)">{icon(picture)}</g>'])


def trophy(metal):
    light, mid, dark = METALS[metal]
    return '\n'.join([
        f'<defs>{gradient("cup", light, mid)}{gradient("foot", mid, dark)}</defs>',
        f'<path fill="none" stroke="{mid}" stroke-width="8" d="M36 26H14c0 26 10 38 30 42M92 26h22c0 26-10 38-30 42"/>',
        '<path fill="url(#cup)" d="M30 12h68v30c0 28-14 42-34 42S30 70 30 42Z"/>',
        '<path fill="#ffffff" fill-opacity="0.35" d="M38 18h11v26c0 15 2 25 8 33-13-4-19-16-19-35Z"/>',
        f'<path fill="{dark}" fill-opacity="0.75" d="{points(5, 17, 7.5, 0)}" transform="translate(66 44)"/>',
        '<path fill="url(#foot)" d="M57 82h14v18H57ZM36 100h56v16H36Z"/>',
        f'<path fill="{light}" fill-opacity="0.5" d="M36 100h56v3H36Z"/>'])


def gem(angle, size, light, dark):
    return (f'<path transform="rotate({angle} 51 51)" d="M51 {6 - size}L{51 + size * 0.8:.1f} 6L51 {6 + size}'
            f'L{51 - size * 0.8:.1f} 6Z" fill="{light}" stroke="{dark}" stroke-width="1"/>')


def leaf(angle, light, dark):
    return (f'<path transform="rotate({angle} 51 51)" d="M51 -1c5 4 5 9 0 13-5-4-5-9 0-13Z" fill="{light}" '
            f'stroke="{dark}" stroke-width="0.8"/>')


def frame(metal, level):
    light, mid, dark = METALS[metal] if level else ('#86968e', '#4b5853', '#2b3431')
    parts = [f'<defs>{gradient("m", light, mid)}</defs>',
             f'<circle cx="51" cy="51" r="44.5" fill="none" stroke="{dark}" stroke-width="{6 + level * 0.4:.1f}"/>',
             f'<circle cx="51" cy="51" r="44.5" fill="none" stroke="url(#m)" stroke-width="{4 + level * 0.4:.1f}"/>']
    if level >= 3:
        parts += [leaf(side * angle, light, mid) for side in (1, -1) for angle in range(112, 112 + 17 * level, 17)]
    if level >= 4:
        parts.append(f'<circle cx="51" cy="51" r="39.5" fill="none" stroke="{light}" stroke-width="1.4" stroke-opacity="0.8"/>')
    if level:
        around = [0] if level == 1 else [-26, 0, 26] if level < 5 else [-52, -26, 26, 52]
        parts += [gem(angle, 5.5, light, dark) for angle in around]
    if level == 5:
        parts.append(f'<path d="M37 13 34-1l9 6 8-7 8 7 9-6-3 14Z" fill="url(#m)" stroke="{dark}" stroke-width="1"/>')
    return '\n'.join(parts)


for code, (picture, metal) in BADGES.items():
    write(f'024.achievement_badge/badge_{code}.svg', 128, badge(picture, metal))
for code, metal in TROPHIES.items():
    write(f'026.achievement_trophy/trophy_{code}.svg', 128, trophy(metal))
for code, metal in FRAMES.items():
    for level in range(LEVELS + 1):
        write(f'025.achievement_frame/frame_{code}_{level}.svg', 102, frame(metal, level))
write('profile/ring.svg', 120, '<circle cx="60" cy="60" r="53" fill="none" stroke="#ffffff" stroke-width="9"/>')
write('profile/pie.svg', 200, '<circle cx="100" cy="100" r="74" fill="none" stroke="#ffffff" stroke-width="44"/>')
write('profile/bar.svg', 100, '<rect width="100" height="100" fill="#ffffff"/>')
write('profile/dot.svg', 24, '<circle cx="12" cy="12" r="10" fill="#ffffff"/>')
