#!/usr/bin/env python3
"""Draws what exists in many variants: playing cards, chips, tables, players and flags, as SVGs in the folders beside it.

Run it after a change; the SVGs are what the program reads.
"""
from itertools import groupby
from pathlib import Path

WIDTH, HEIGHT = 84, 118
IVORY, RED, BLACK = '#faf6ec', '#d2382e', '#1b2421'

# The letters of Lato Black (SIL Open Font License): width and outline, for a size of 100.
LETTERS = {
    'A': (71.1,
        'M72.4 0L59.3 0Q57.1 0 55.8 -1Q54.4 -2.1 53.7 -3.7L49.4 -16.4L21.7 -16.4L17.4 -3.7Q16.9 -'
        '2.3 15.4 -1.1Q14 0 11.9 0L-1.3 0L26.9 -72.9L44.2 -72.9L72.4 0ZM25.6 -27.9L45.5 -27.9L38.'
        '8 -47.8Q38.1 -49.7 37.2 -52.3Q36.4 -54.9 35.5 -57.9Q34.7 -54.8 33.9 -52.2Q33.1 -49.6 32.'
        '3 -47.7L25.6 -27.9Z'),
    '2': (58,
        'M29.8 -73.7Q35.2 -73.7 39.5 -72.1Q43.9 -70.5 46.9 -67.7Q50 -64.9 51.6 -61Q53.2 -57.2 53.'
        '2 -52.5Q53.2 -48.5 52.1 -45.1Q51 -41.7 49 -38.6Q47.1 -35.6 44.5 -32.7Q41.9 -29.8 39 -26.'
        '9L24.8 -12.3Q27.5 -13.1 30.2 -13.5Q32.9 -14 35.2 -14L48.8 -14Q51.3 -14 52.8 -12.6Q54.2 -'
        '11.3 54.2 -9L54.2 0L3 0L3 -5Q3 -6.5 3.6 -8.1Q4.2 -9.8 5.7 -11.1L26.7 -32.3Q29.4 -35 31.4'
        ' -37.4Q33.4 -39.9 34.7 -42.2Q36 -44.6 36.7 -47Q37.3 -49.4 37.3 -52Q37.3 -56.4 35.2 -58.7'
        'Q33.2 -61 28.9 -61Q25.5 -61 23.1 -59.2Q20.7 -57.4 19.8 -54.7Q18.8 -51.9 17.1 -51Q15.4 -5'
        '0.1 12.2 -50.6L4 -52.1Q4.8 -57.5 7.1 -61.6Q9.4 -65.6 12.7 -68.3Q16.1 -71 20.5 -72.3Q24.8'
        ' -73.7 29.8 -73.7Z'),
    '3': (58,
        'M30.2 -73.7Q35.6 -73.7 39.8 -72.1Q44 -70.6 46.9 -68Q49.8 -65.4 51.3 -62Q52.8 -58.6 52.8 '
        '-54.8Q52.8 -51.3 52.1 -48.7Q51.4 -46.1 50 -44.1Q48.7 -42.2 46.6 -40.9Q44.6 -39.5 42 -38.'
        '6Q54.1 -34.4 54.1 -22.2Q54.1 -16.4 52 -12.1Q49.9 -7.8 46.4 -4.9Q42.9 -2.1 38.2 -0.6Q33.6'
        ' 0.8 28.5 0.8Q23.3 0.8 19.3 -0.3Q15.2 -1.5 12.1 -3.8Q8.9 -6.2 6.5 -9.9Q4.2 -13.6 2.4 -18'
        '.7L9.3 -21.5Q12 -22.6 14.3 -22.1Q16.6 -21.6 17.6 -19.8Q19.9 -15.6 22.4 -13.7Q24.9 -11.9 '
        '28.3 -11.9Q30.9 -11.9 32.8 -12.7Q34.8 -13.6 36 -15Q37.3 -16.4 38 -18.1Q38.6 -19.9 38.6 -'
        '21.7Q38.6 -24 38.3 -25.9Q38 -27.8 36.5 -29.1Q35 -30.5 31.9 -31.2Q28.9 -31.9 23.5 -31.9L2'
        '3.5 -42.6Q28.1 -42.6 30.9 -43.3Q33.7 -44 35.2 -45.2Q36.7 -46.5 37.2 -48.2Q37.7 -50 37.7 '
        '-52.1Q37.7 -56.4 35.6 -58.7Q33.6 -61 29.3 -61Q25.9 -61 23.5 -59.2Q21.1 -57.4 20.2 -54.7Q'
        '19.2 -51.9 17.5 -51Q15.8 -50.1 12.6 -50.6L4.4 -52.1Q5.2 -57.5 7.5 -61.6Q9.8 -65.6 13.1 -'
        '68.3Q16.5 -71 20.9 -72.3Q25.2 -73.7 30.2 -73.7Z'),
    '4': (58,
        'M48.3 -28.3L55.8 -28.3L55.8 -19.6Q55.8 -18.5 55 -17.6Q54.2 -16.8 52.8 -16.8L48.3 -16.8L4'
        '8.3 0L34.8 0L34.8 -16.8L5.5 -16.8Q4 -16.8 2.8 -17.7Q1.7 -18.6 1.4 -19.9L-0.3 -27.6L33.5 '
        '-72.9L48.3 -72.9L48.3 -28.3ZM34.8 -47.3Q34.8 -49.1 34.9 -51.1Q35 -53.1 35.3 -55.3L16 -28'
        '.3L34.8 -28.3L34.8 -47.3Z'),
    '5': (58,
        'M50.8 -66.5Q50.8 -64.9 50.3 -63.6Q49.8 -62.3 48.7 -61.3Q47.6 -60.3 45.9 -59.8Q44.1 -59.3'
        ' 41.7 -59.3L24.3 -59.3L22.2 -47.2Q24.3 -47.6 26.2 -47.7Q28.1 -47.9 29.9 -47.9Q35.6 -47.9'
        ' 40 -46.2Q44.4 -44.4 47.4 -41.4Q50.4 -38.4 51.9 -34.3Q53.5 -30.2 53.5 -25.6Q53.5 -19.7 5'
        '1.4 -14.9Q49.3 -10.1 45.6 -6.6Q41.9 -3.1 36.8 -1.1Q31.7 0.8 25.6 0.8Q22 0.8 18.8 0.1Q15.'
        '6 -0.7 12.7 -2Q9.9 -3.3 7.5 -4.9Q5.1 -6.6 3.2 -8.5L8 -14.9Q8.7 -15.9 9.7 -16.4Q10.7 -17 '
        '11.9 -17Q13.4 -17 14.7 -16.1Q16 -15.3 17.6 -14.3Q19.2 -13.4 21.3 -12.6Q23.4 -11.8 26.5 -'
        '11.8Q29.6 -11.8 31.8 -12.8Q34 -13.8 35.3 -15.6Q36.7 -17.4 37.3 -19.7Q38 -22.1 38 -24.8Q3'
        '8 -30.1 35 -32.9Q32 -35.7 26.5 -35.7Q21.6 -35.7 16.9 -33.8L7.3 -36.4L13.5 -72.9L50.8 -72'
        '.9L50.8 -66.5Z'),
    '6': (58,
        'M28.3 -47.1Q27.8 -46.5 27.3 -45.9Q26.9 -45.4 26.4 -44.8Q28.2 -45.5 30.1 -45.8Q32 -46.2 3'
        '4.2 -46.2Q38.2 -46.2 42 -44.9Q45.9 -43.6 48.9 -40.9Q52 -38.2 53.8 -34Q55.7 -29.9 55.7 -2'
        '4.3Q55.7 -19.2 53.8 -14.6Q51.9 -10.1 48.4 -6.6Q45 -3.2 40.1 -1.2Q35.2 0.8 29.2 0.8Q23.1 '
        '0.8 18.3 -1.1Q13.4 -3.1 10 -6.5Q6.7 -10 4.9 -14.8Q3.1 -19.6 3.1 -25.3Q3.1 -36.1 11.4 -47'
        '.2L27.8 -69.3Q29 -70.8 31.1 -71.8Q33.3 -72.9 36.1 -72.9L49.9 -72.9L28.3 -47.1ZM18 -23.2Q'
        '18 -20.5 18.7 -18.4Q19.3 -16.2 20.7 -14.7Q22 -13.1 24.1 -12.3Q26.1 -11.5 28.9 -11.5Q31.3'
        ' -11.5 33.4 -12.4Q35.5 -13.3 37 -14.8Q38.5 -16.4 39.3 -18.5Q40.2 -20.7 40.2 -23.2Q40.2 -'
        '26 39.4 -28.2Q38.6 -30.4 37.1 -31.9Q35.6 -33.4 33.4 -34.2Q31.3 -35 28.7 -35Q26.4 -35 24.'
        '4 -34.1Q22.5 -33.3 21 -31.8Q19.6 -30.2 18.8 -28.1Q18 -25.9 18 -23.2Z'),
    '7': (58,
        'M55.2 -72.9L55.2 -66.4Q55.2 -63.5 54.5 -61.7Q53.9 -59.9 53.3 -58.7L28 -5.1Q26.9 -3 25 -1'
        '.5Q23.1 0 19.9 0L8.6 0L34.6 -52.2Q35.7 -54.3 36.9 -56Q38.1 -57.7 39.5 -59.3L7.5 -59.3Q6.'
        '8 -59.3 6.1 -59.5Q5.5 -59.8 5 -60.3Q4.6 -60.8 4.3 -61.4Q4 -62 4 -62.7L4 -72.9L55.2 -72.9'
        'Z'),
    '8': (58,
        'M29 0.8Q23.2 0.8 18.4 -0.8Q13.6 -2.3 10.2 -5.1Q6.8 -8 4.9 -12Q3 -16 3 -20.9Q3 -23.8 3.7 '
        '-26.4Q4.4 -29.1 5.8 -31.2Q7.3 -33.4 9.6 -35.1Q12 -36.8 15.3 -38Q10.3 -40.2 7.8 -44.2Q5.4'
        ' -48.2 5.4 -53.8Q5.4 -58.1 7.2 -61.7Q8.9 -65.3 12.1 -68Q15.2 -70.6 19.5 -72.1Q23.9 -73.7'
        ' 29 -73.7Q34.2 -73.7 38.5 -72.1Q42.8 -70.6 46 -68Q49.1 -65.3 50.9 -61.7Q52.6 -58.1 52.6 '
        '-53.8Q52.6 -48.2 50.2 -44.2Q47.7 -40.2 42.8 -38Q46 -36.8 48.3 -35.1Q50.7 -33.4 52.1 -31.'
        '2Q53.6 -29.1 54.3 -26.4Q55 -23.8 55 -20.9Q55 -16 53.1 -12Q51.3 -8 47.8 -5.1Q44.4 -2.3 39'
        '.6 -0.8Q34.8 0.8 29 0.8ZM29 -10.9Q31.6 -10.9 33.5 -11.7Q35.4 -12.5 36.6 -13.9Q37.9 -15.3'
        ' 38.4 -17.1Q39 -19 39 -21.2Q39 -23.5 38.5 -25.5Q38 -27.4 36.9 -28.8Q35.7 -30.2 33.8 -30.'
        '9Q31.9 -31.7 29 -31.7Q26.2 -31.7 24.2 -30.9Q22.3 -30.2 21.2 -28.8Q20 -27.4 19.5 -25.5Q19'
        ' -23.5 19 -21.2Q19 -19 19.6 -17.1Q20.2 -15.3 21.4 -13.9Q22.6 -12.5 24.5 -11.7Q26.4 -10.9'
        ' 29 -10.9ZM29 -43.5Q31.6 -43.5 33.3 -44.4Q34.9 -45.2 35.9 -46.6Q36.8 -48 37.2 -49.8Q37.5'
        ' -51.6 37.5 -53.5Q37.5 -55.2 37.1 -56.8Q36.6 -58.4 35.6 -59.6Q34.6 -60.9 32.9 -61.6Q31.3'
        ' -62.4 29 -62.4Q26.7 -62.4 25.1 -61.6Q23.5 -60.9 22.4 -59.6Q21.4 -58.4 21 -56.8Q20.5 -55'
        '.2 20.5 -53.5Q20.5 -51.6 20.9 -49.8Q21.2 -48 22.2 -46.6Q23.1 -45.2 24.8 -44.4Q26.4 -43.5'
        ' 29 -43.5Z'),
    '9': (58,
        'M31.1 -27.6Q31.8 -28.5 32.4 -29.2Q33 -30 33.6 -30.8Q31.4 -29.6 28.7 -29Q26.1 -28.4 23.2 '
        '-28.4Q19.6 -28.4 16.1 -29.7Q12.5 -31 9.6 -33.6Q6.8 -36.2 5 -40.1Q3.2 -44.1 3.2 -49.5Q3.2'
        ' -54.4 5 -58.8Q6.8 -63.2 10.2 -66.5Q13.6 -69.8 18.3 -71.7Q23 -73.7 28.8 -73.7Q34.7 -73.7'
        ' 39.3 -71.9Q44 -70.1 47.2 -66.8Q50.4 -63.6 52.1 -59.1Q53.9 -54.6 53.9 -49.2Q53.9 -42.1 5'
        '1.7 -36.4Q49.6 -30.8 46 -25.8L30.3 -3.5Q29.2 -2 27.1 -1Q25 0 22.3 0L8 0L31.1 -27.6ZM39.1'
        ' -50.6Q39.1 -53.3 38.3 -55.3Q37.5 -57.3 36.1 -58.7Q34.8 -60 32.8 -60.7Q30.9 -61.4 28.6 -'
        '61.4Q26.2 -61.4 24.4 -60.6Q22.6 -59.8 21.3 -58.3Q20 -56.9 19.3 -54.9Q18.7 -52.9 18.7 -50'
        '.6Q18.7 -39.7 28.8 -39.7Q33.7 -39.7 36.4 -42.7Q39.1 -45.7 39.1 -50.6Z'),
    'J': (43.6,
        'M37.2 -26.4Q37.2 -20.3 35.7 -15.3Q34.2 -10.3 31.1 -6.7Q28 -3.2 23.4 -1.2Q18.7 0.8 12.4 0'
        '.8Q9.6 0.8 6.8 0.5Q4 0.2 1 -0.5L1.9 -10.4Q2.1 -11.7 3 -12.5Q3.9 -13.3 5.5 -13.3Q6.4 -13.'
        '3 7.6 -13Q8.9 -12.7 10.6 -12.7Q13.1 -12.7 14.9 -13.4Q16.7 -14.1 17.9 -15.6Q19.1 -17.2 19'
        '.7 -19.8Q20.3 -22.3 20.3 -26.1L20.3 -72.9L37.2 -72.9L37.2 -26.4Z'),
    'Q': (81.5,
        'M78.6 -36.5Q78.6 -31.8 77.6 -27.4Q76.7 -23.1 74.8 -19.3Q73 -15.5 70.3 -12.3Q67.7 -9 64.3'
        ' -6.5L82.7 13.7L68.8 13.7Q65.8 13.7 63.4 12.9Q61.1 12.1 59 10L50 -0.2Q47.8 0.3 45.5 0.6Q'
        '43.2 0.8 40.8 0.8Q32.3 0.8 25.3 -2.1Q18.3 -4.9 13.3 -9.9Q8.4 -15 5.6 -21.8Q2.9 -28.6 2.9'
        ' -36.5Q2.9 -44.4 5.6 -51.2Q8.4 -58 13.3 -63Q18.3 -68 25.3 -70.8Q32.3 -73.7 40.8 -73.7Q49'
        '.3 -73.7 56.3 -70.8Q63.3 -67.9 68.2 -62.9Q73.2 -57.9 75.9 -51.1Q78.6 -44.3 78.6 -36.5ZM6'
        '1.3 -36.5Q61.3 -41.9 59.9 -46.2Q58.5 -50.5 55.9 -53.5Q53.3 -56.5 49.5 -58.1Q45.7 -59.7 4'
        '0.8 -59.7Q35.9 -59.7 32.1 -58.1Q28.3 -56.5 25.6 -53.5Q23 -50.5 21.6 -46.2Q20.2 -41.9 20.'
        '2 -36.5Q20.2 -31 21.6 -26.7Q23 -22.4 25.6 -19.4Q28.3 -16.4 32.1 -14.8Q35.9 -13.2 40.8 -1'
        '3.2Q45.7 -13.2 49.5 -14.8Q53.3 -16.4 55.9 -19.4Q58.5 -22.4 59.9 -26.7Q61.3 -31 61.3 -36.'
        '5Z'),
    'K': (70.7,
        'M24 -43.4L26.7 -43.4Q30.4 -43.4 32.1 -45.7L48.5 -69.5Q49.9 -71.4 51.6 -72.1Q53.3 -72.9 5'
        '5.8 -72.9L70.5 -72.9L48.9 -43.4Q46.6 -40.4 43.9 -39Q45.8 -38.3 47.4 -37.1Q48.9 -35.8 50.'
        '3 -33.8L72.3 0L57.2 0Q55.7 0 54.7 -0.2Q53.7 -0.4 52.9 -0.8Q52.2 -1.2 51.6 -1.8Q51.1 -2.4'
        ' 50.6 -3.1L34.1 -28.5Q33.2 -29.9 31.8 -30.4Q30.4 -31 28.1 -31L24 -31L24 0L7.1 0L7.1 -72.'
        '9L24 -72.9L24 -43.4Z'),
    '1': (58,
        'M11.1 -11.2L25.1 -11.2L25.1 -48Q25.1 -50.7 25.2 -53.6L17 -46.8Q15.9 -45.9 14.8 -45.7Q13.'
        '7 -45.6 12.8 -45.7Q11.8 -45.9 11.1 -46.4Q10.3 -46.9 10 -47.4L5.1 -53.9L27.8 -72.9L40.6 -'
        '72.9L40.6 -11.2L52.6 -11.2L52.6 0L11.1 0L11.1 -11.2Z'),
    '0': (58,
        'M56 -36.5Q56 -26.9 54 -19.9Q51.9 -12.9 48.3 -8.3Q44.7 -3.7 39.7 -1.5Q34.7 0.8 28.9 0.8Q2'
        '3.1 0.8 18.2 -1.5Q13.3 -3.7 9.7 -8.3Q6.1 -12.9 4 -19.9Q2 -26.9 2 -36.5Q2 -46 4 -53Q6.1 -'
        '60 9.7 -64.6Q13.3 -69.2 18.2 -71.4Q23.1 -73.7 28.9 -73.7Q34.7 -73.7 39.7 -71.4Q44.7 -69.'
        '2 48.3 -64.6Q51.9 -60 54 -53Q56 -46 56 -36.5ZM40 -36.5Q40 -44 39.1 -48.8Q38.1 -53.7 36.5'
        ' -56.4Q35 -59.2 33 -60.2Q31 -61.2 28.9 -61.2Q26.9 -61.2 24.9 -60.2Q22.9 -59.2 21.4 -56.4'
        'Q19.9 -53.7 18.9 -48.8Q18 -44 18 -36.5Q18 -28.9 18.9 -24.1Q19.9 -19.3 21.4 -16.5Q22.9 -1'
        '3.7 24.9 -12.7Q26.9 -11.7 28.9 -11.7Q31 -11.7 33 -12.7Q35 -13.7 36.5 -16.5Q38.1 -19.3 39'
        '.1 -24.1Q40 -28.9 40 -36.5Z'),
}

# In a square of 100.
SUITS = {
    'spade': 'M50 3C60 24 93 39 93 62C93 76 83 84 72 84C64 84 58 80 54.5 74C55.5 85 59 92 66 97L34 97'
             'C41 92 44.5 85 45.5 74C42 80 36 84 28 84C17 84 7 76 7 62C7 39 40 24 50 3Z',
    'heart': 'M50 95C22 70 4 52 4 30C4 14 15 5 28 5C38 5 46 11 50 20C54 11 62 5 72 5C85 5 96 14 96 30'
             'C96 52 78 70 50 95Z',
    'diamond': 'M50 2L86 50L50 98L14 50Z',
    'clover': 'M50 4A21.5 21.5 0 0 1 66.5 39.3A21.5 21.5 0 1 1 55 72C55.5 84 59 91.5 66 97L34 97'
              'C41 91.5 44.5 84 45 72A21.5 21.5 0 1 1 33.5 39.3A21.5 21.5 0 0 1 50 4Z',
}
RANKS = {'ace': 'A', 'two': '2', 'three': '3', 'four': '4', 'five': '5', 'six': '6', 'seven': '7', 'eight': '8',
         'nine': '9', 'ten': '10', 'jack': 'J', 'queen': 'Q', 'king': 'K'}
TWO_COLORS = {'spade': BLACK, 'heart': RED, 'diamond': RED, 'clover': BLACK}
FOUR_COLORS = {'spade': BLACK, 'heart': RED, 'diamond': '#2f6fb0', 'clover': '#2a7f52'}
BACKS = {'red': ('#8b2f2c', '#a9524c'), 'blue': ('#27527f', '#4a78a8'), 'green': ('#1c6b57', '#3f917b'),
         'violet': ('#56418c', '#7a66b0'), 'black': ('#26302d', '#4a5a54'), 'brass': ('#a87f30', '#cfa95c')}


def suit(name, x, y, size, color):
    return f'<path fill="{color}" transform="translate({x} {y}) scale({size / 100})" d="{SUITS[name]}"/>\n'


def width_of(text, size):
    return sum(LETTERS[letter][0] for letter in text) * size / 100 * (0.9 if len(text) > 1 else 1)


def letters(text, x, base, size, color):
    drawn = ''
    for letter in text:
        drawn += (f'<path fill="{color}" transform="translate({x:.1f} {base}) scale({size / 100})" '
                  f'd="{LETTERS[letter][1]}"/>\n')
        x += width_of(text, size) / len(text)
    return drawn


def paper(color=IVORY):
    return f'<rect width="{WIDTH}" height="{HEIGHT}" rx="10" fill="{color}"/>\n'


def face(shape, rank, color):
    """The small suit under the rank still shows when another card covers the large one."""
    return letters(rank, 8, 41, 44, color) + suit(shape, 9, 48, 19, color) + suit(shape, 34, 66, 42, color)


def large(shape, rank, color):
    """One large rank and one large suit: read at a glance, also when half covered."""
    return paper() + face(shape, rank, color)


def classic(shape, rank, color):
    """Rank and suit in two corners, the suit again in the middle."""
    middle = suit(shape, 24, 41, 36, color)
    corner = letters(rank, 16 - width_of(rank, 25) / 2, 26, 25, color) + suit(shape, 9, 30, 14, color)
    turned = f'<g transform="rotate(180 {WIDTH / 2} {HEIGHT / 2})">\n{corner}</g>\n'
    return paper() + corner + middle + turned


def dark(shape, rank, color):
    """Ivory on the suit's own colour."""
    return paper(color) + face(shape, rank, IVORY)


def back(field, lines):
    drawn = paper() + f'<rect x="5" y="5" width="{WIDTH - 10}" height="{HEIGHT - 10}" rx="6" fill="{field}"/>\n'
    shapes = ''
    for row in range(8):
        for column in range(5):
            x, y = 14 + column * 14, 10 + row * 14
            shapes += f'M{x} {y - 5}l4 5-4 5-4-5Z'
    return (drawn + f'<path fill="{lines}" opacity="0.45" d="{shapes}"/>\n'
            f'<rect x="8.5" y="8.5" width="{WIDTH - 17}" height="{HEIGHT - 17}" rx="3.5" fill="none" '
            f'stroke="{lines}" stroke-width="1.5"/>\n')


CHIPS = {'white': ('#f3eee2', '#c9c2b2', '#d9493f'), 'red': ('#d9493f', '#a8332b', '#faf6ec'),
         'blue': ('#3f86b8', '#2c6690', '#faf6ec'), 'green': ('#3fa06b', '#2b7a4e', '#faf6ec'),
         'black': ('#2b3633', '#161e1c', '#e0bb6a'), 'violet': ('#8d6fc9', '#6a4fa3', '#faf6ec')}


def chip(face, edge, marks):
    """Seen from above, 64 wide."""
    drawn = f'<circle cx="32" cy="32" r="30" fill="{face}" stroke="{edge}" stroke-width="2"/>\n'
    for turn in range(0, 360, 60):
        drawn += f'<path fill="{marks}" transform="rotate({turn} 32 32)" d="M26.4 3.6a29 29 0 0 1 11.2 0L35.9 13a19.5 19.5 0 0 0-7.8 0Z"/>\n'
    return drawn + (f'<circle cx="32" cy="32" r="18.5" fill="{face}" stroke="{marks}" stroke-width="1.5"/>\n'
                    f'<circle cx="32" cy="32" r="14.5" fill="{edge}" opacity="0.35"/>\n')


def stack(colors):
    """Chips on each other, seen from the side."""
    drawn = ''
    for level, (face, edge, marks) in enumerate(colors):
        y = 14 + 11 * (len(colors) - 1 - level)
        drawn += (f'<path fill="{edge}" d="M3 {y}v11a33 12 0 0 0 66 0v-11Z"/>\n'
                  f'<path fill="{marks}" d="M13 {y + 7}v11l9 3v-11ZM31 {y + 11}v11h10v-11ZM50 {y + 10}v11l9-3v-11Z"/>\n'
                  f'<ellipse cx="36" cy="{y}" rx="33" ry="12" fill="{face}" stroke="{edge}"/>\n')
    return drawn + f'<ellipse cx="36" cy="14" rx="20" ry="7" fill="none" stroke="{colors[-1][2]}" stroke-width="2.5"/>\n'


# Face, edge and marks by worth, from 1 in steps of ten. After four steps the colours grow richer.
WORTH = [CHIPS['white'], CHIPS['green'], CHIPS['red'], CHIPS['blue'],
         CHIPS['black'], CHIPS['violet'], ('#e8873a', '#b35f1d', IVORY), ('#e0bb6a', '#a8822f', '#3a2c0c'),
         ('#e06fa4', '#a94676', IVORY), ('#45bfc4', '#278a8f', IVORY), ('#7a2430', '#4f141d', '#e0bb6a'),
         ('#cfd6dc', '#8d979f', '#1b2421')]


def lying_chip(face, edge, marks):
    """Seen from the player's chair, 60 x 50, for piles."""
    rim = 'M1 21v7a29 21 0 0 0 58 0v-7Z'
    return (f'<path d="{rim}" fill="{edge}" stroke="#000" stroke-opacity="0.35" stroke-width="1.5"/>\n'
            f'<path d="M1 24.5a29 21 0 0 0 58 0" fill="none" stroke="{marks}" stroke-width="6" '
            f'stroke-dasharray="0 8 9 14 17 14 9 9" opacity="0.85"/>\n'
            f'<g transform="translate(-1 -1.4) scale(0.969 0.7)">\n{chip(face, edge, marks)}</g>\n')


def halo(color, strength, down=0):
    """A soft edge around a card, on a sheet that is 12 larger on every side."""
    return ''.join(f'<rect x="{12 - grow}" y="{12 - grow + down}" width="{WIDTH + 2 * grow}" '
                   f'height="{HEIGHT + 2 * grow}" rx="{10 + grow}" fill="none" stroke="{color}" stroke-width="1.1" '
                   f'opacity="{strength * (1 - (grow + down) / 12) ** 2:.3f}"/>\n' for grow in range(-down, 12 - down))


def outline(color):
    return halo(color, 0.7) + (f'<rect x="11" y="11" width="{WIDTH + 2}" height="{HEIGHT + 2}" rx="11" fill="none" '
                               f'stroke="{color}" stroke-width="4"/>\n')


def bingo_cell(shape, rank, color):
    return (f'<rect width="64" height="44" rx="8" fill="{IVORY}"/>\n'
            + letters(rank, 20 - width_of(rank, 29) / 2, 32.5, 29, color) + suit(shape, 38, 11, 22, color))


def table(width, height):
    """A rail of dark wood with a brass line, and the lit felt."""
    def ring(inset, look):
        w, h = width - 2 * inset, height - 2 * inset
        return f'<rect x="{inset}" y="{inset}" width="{w}" height="{h}" rx="{min(w, h) / 2}" {look}/>\n'
    return (f'<defs>\n<radialGradient id="felt" gradientUnits="userSpaceOnUse" cx="{width / 2}" cy="{height * 0.4}" '
            f'r="{max(width, height) * 0.58}">\n<stop offset="0" stop-color="#2a8a70"/>\n'
            f'<stop offset="0.5" stop-color="#1c6b57"/>\n<stop offset="1" stop-color="#0f4337"/>\n</radialGradient>\n'
            f'<linearGradient id="rail" x1="0" y1="0" x2="0" y2="1">\n<stop offset="0" stop-color="#3a2c26"/>\n'
            f'<stop offset="1" stop-color="#241b18"/>\n</linearGradient>\n</defs>\n'
            + ring(1, 'fill="url(#rail)" stroke="#7a6335" stroke-width="2"')
            + ring(16, 'fill="url(#felt)" stroke="#0a241e" stroke-width="3"')
            + ring(50, 'fill="none" stroke="#ffffff" stroke-opacity="0.16" stroke-width="2"'))


# Players without a picture of their own: behind the shoulders, the shoulders, and what makes them different.
SKIN, HAIR = ['#e9c6a2', '#c99b72', '#8c5f42', '#f0d7bd'], ['#8a8f8c', '#6b432b', '#2b2320', '#c9a04e']
FEATURES = {
    'cap': '<path fill="#d9493f" d="M29 42a19 19 0 0 1 38 0l9 4c1 3-3 4-6 3H29Z"/>',
    'glasses': '<path fill="{hair}" d="M28 44c-3-26 43-26 40 0-4-9-10-12-20-12s-16 3-20 12Z"/>'
               '<path fill="none" stroke="#1b2421" stroke-width="2.5" d="M33 47h12v7H33ZM51 47h12v7H51ZM45 49h6"/>',
    'beard': '<path fill="{hair}" d="M29 46c-3-26 41-26 38 0-3-8-8-11-19-11s-16 3-19 11Z'
             'M29.5 51c2 5 6 7 10 7 5-3 12-3 17 0 4 0 8-2 10-7 1 28-38 28-37 0Z"/><path fill="#a8332b" d="M43 61.5h10c-2 4-8 4-10 0Z"/>',
    'long': '<path fill="{hair}" d="M27 74c-6-44 0-50 21-50s27 6 21 50c-8 0-8-18-7-30-12 0-20-3-23-7 0 5-3 8-5 10 1 14 0 27-7 27Z"/>',
    'hat': '<path fill="#2b3633" d="M33 37c0-22 30-22 30 0ZM20 38c8-4 48-4 56 0 1 5-6 6-28 6s-29-1-28-6Z"/>'
           '<path fill="#e0bb6a" d="M33 33h30v5H33Z"/>',
    'bun': '<circle cx="48" cy="20" r="9" fill="{hair}"/><path fill="{hair}" d="M28 48c-4-29 44-29 40 0-4-9-9-14-20-14s-16 5-20 14Z"/>',
    'curls': '<path fill="{hair}" d="M28 49a8 8 0 0 1-3-13 9 9 0 0 1 9-12 12 12 0 0 1 20-3 10 10 0 0 1 14 8 9 9 0 0 1 4 13 8 8 0 0 1-4 7'
             'c-2-8-6-13-20-13s-18 5-20 13Z"/>',
    'visor': '<path fill="{hair}" d="M30 38c2-18 34-18 36 0Z"/><path fill="#3fa06b" d="M28 38h40l8 9c-14-4-42-4-56 0Z"/>',
}
ROOMS = ['#24675a', '#34588a', '#8b3632', '#57458a', '#8a6a2c', '#3c5a52', '#5a3f63', '#2d6b80']


def player(number, feature):
    hair = HAIR[number % len(HAIR)]
    return (f'<rect width="96" height="96" fill="{ROOMS[number]}"/>\n'
            f'<path fill="{ROOMS[(number + 3) % len(ROOMS)]}" d="M10 96c0-18 16-25 38-25s38 7 38 25Z"/>\n'
            f'<path fill="{SKIN[number % len(SKIN)]}" d="M40 62h16v11c-2 6-14 6-16 0Z"/>\n'
            f'<path fill="#000000" opacity="0.18" d="M40 62h16v6c-5 3-11 3-16 0Z"/>\n'
            f'<ellipse cx="48" cy="48" rx="18" ry="21" fill="{SKIN[number % len(SKIN)]}"/>\n'
            f'{FEATURES[feature].format(hair=hair)}\n')


# Flags, as simple as players see them beside a name: bands below each other (h) or side by side (v), then what lies on
# them: a disc (o), half a disc (u), star (*), crescent (c), triangle (t), canton (n), plus (p), crosses (+ x X, i in
# another one), a bar at the left (l).
FLAG_COLORS = {'r': '#d52b36', 'm': '#8a1f3d', 'o': '#f08a2c', 'y': '#f7cf3d', 'g': '#1f8f4e', 's': '#5aaee3', 'b': '#1f4fa3',
               'n': '#182f66', 'w': '#ffffff', 'k': '#22262a'}
FLAGS = """
ad v byr|ae h gwk lr|af v krg ow|al h r *k|am h rbo|ao h rk *y|ar h sws oy|at h rwr|au h n nb *w|az h srg cw|bb v byb *k
bd h g or|be v kyr|bf h rg *y|bg h wgr|bh h r lw|bj h yr lg|bo h ryg|br h g oy ob|by h rrg|ca v rwwr *r|ch h r pw|ci v owg
cl h wr nb|cm v gry *y|cn h r *y|co h yybr|cr h bwrrwb|cu h bwbwb tr|cy h w oo|cz h wr tb|de h kry|dk h r +w|dz v gw cr
ec h yybr os|ee h skw|eg h rwk *y|es h ryyr|et h gyr ob|fi h w +b|fr v bwr|ga h gys|gb h b xw Xr|ge h w Xr|gh h ryg *k|gn v ryg
gr h bwbwbwbwb nb|gt v sws|hk h r ow|hn h bwb *b|hr h rwb or|hu h rwg|id h rw|ie v gwo|il h wbwwwbw *b|in h owg ob|iq h rwk *g
ir h gwr or|is h b +w ir|it v gwr|jo h kwg tr|jp h w or|ke h krg ow|kg h r oy|kh h brrb ow|kp h brrrb ow|kr h w or ub|kw h gwr tk
kz h s oy|la h rbbr ow|lb h rwwr *g|lt h ygr|lu h rws|lv h mmwmm|ly h rkkg cw|ma h r *g|mc h rw|md v byr oo|mg h rg lw|mk h r oy
ml v gyr|mm h ygr *w|mn v rbr|mt v wr|mu h rbyg|mx v gwr og|my h rwrwrwrw nb|ng v gwg|ni h bwb|nl h rwb|no h r +w in|nz h n nb *r
pa h wb *r|pe v rwr|ph h br tw|pk v wggg cw|pl h wr|ps h kwg tr|pt v ggrrr oy|pw h s oy|py h rwb oy|qa h m lw|ro v byr|rs h rbw
ru h wbr|sa h g *w|sd h rwk tg|se h s +y|sg h rw cw|si h wbr|sk h wbr or|sl h gws|sn v gyr *g|so h s *w|sv h bwb oy|sy h rwk *g
td v byr|th h rwbbwr|tj h rwwg *y|tn h r ow|tr h r cw|tw h r nb|ua h by|ug h kyrkyr ow|us h rwrwrwrwrwrwr nb|uy h wbwbwbwbw oy
uz h swg|ve h ybr *w|vn h r *y|ye h rwk|za h rwb tk|00 h w
""".replace('\n', '|').split('|')


def flag(way, bands, marks):
    def rect(x, y, w, h, color):
        return f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" fill="{FLAG_COLORS[color]}"/>\n'
    size = (32 if way == 'h' else 48) / len(bands)
    drawn, at = '', 0
    for color, run in groupby(bands):  # no seams within a color
        width = len(list(run)) * size
        drawn += rect(0, at, 48, width, color) if way == 'h' else rect(at, 0, width, 32, color)
        at += width
    for mark, color in marks:
        fill = f'fill="{FLAG_COLORS[color]}"'
        drawn += {
            'o': f'<circle cx="24" cy="16" r="{6 if color != "y" else 7.5}" {fill}/>\n',
            'u': f'<path d="M18 16a3 3 0 0 0 6 0 3 3 0 0 1 6 0 6 6 0 0 1-12 0Z" {fill}/>\n'
                 '<path stroke="#22262a" stroke-width="3" d="M9 7l4 3M35 10l4-3M9 25l4-3M35 22l4 3"/>\n',
            '*': f'<path d="M24 8l1.9 5.4h5.7l-4.6 3.5 1.7 5.5-4.7-3.3-4.7 3.3 1.7-5.5-4.6-3.5h5.7Z" {fill}/>\n',
            'c': f'<path d="M27 9.5a7.5 7.5 0 1 0 0 13 6 6 0 1 1 0-13Z" {fill}/>\n',
            't': f'<path d="M0 0l22 16L0 32Z" {fill}/>\n',
            'n': rect(0, 0, 21, 16, color) + '<circle cx="10.5" cy="8" r="3.5" fill="#ffffff"/>\n',
            '+': rect(14, 0, 6, 32, color) + rect(0, 13, 48, 6, color),
            'i': rect(15.5, 0, 3, 32, color) + rect(0, 14.5, 48, 3, color),
            'p': rect(21, 7, 6, 18, color) + rect(15, 13, 18, 6, color),
            'x': f'<path stroke="{FLAG_COLORS[color]}" stroke-width="6" d="M4 2.7l40 26.6M44 2.7L4 29.3"/>\n'
                 + rect(19, 0, 10, 32, color) + rect(0, 11, 48, 10, color),
            'X': rect(21, 0, 6, 32, color) + rect(0, 13, 48, 6, color),
            'l': rect(0, 0, 13, 32, color)}[mark]
    return drawn + '<rect x="0.5" y="0.5" width="47" height="31" fill="none" stroke="#000000" stroke-opacity="0.25"/>\n'


def write(folder, name, drawn, width=WIDTH, height=HEIGHT):
    path = Path(__file__).parent / folder
    path.mkdir(exist_ok=True)
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">\n'
    (path / f'{name}.svg').write_text(head + drawn + '</svg>\n')


for folder, draw, colors in (('cards', large, TWO_COLORS), ('cards-four-colors', large, FOUR_COLORS),
                             ('cards-classic', classic, TWO_COLORS), ('cards-dark', dark, FOUR_COLORS)):
    for shape in SUITS:
        for rank_name, rank in RANKS.items():
            write(folder, f'{shape}_{rank_name}', draw(shape, rank, colors[shape]))
for name, colors in BACKS.items():
    write('cards', f'back-{name}', back(*colors))
for shape, color in TWO_COLORS.items():
    write('suits', shape, suit(shape, 0, 0, 48, color), 48, 48)
for name, colors in CHIPS.items():
    write('chips', name, chip(*colors), 64, 64)
write('chips', 'stack', stack([CHIPS[name] for name in ('green', 'white', 'red', 'white')]), 72, 72)
for unit, colors in enumerate(WORTH):
    write('chips', f'chip_{unit // 4 + 1}_{unit % 4 + 1}', lying_chip(*colors), 60, 50)
write('chips', 'chip_bbc', lying_chip(IVORY, '#3fa06b', '#3fa06b'), 60, 50)
write('chips', 'chip_shadow', '<ellipse cx="30" cy="28" rx="30" ry="22" fill="#000" opacity="0.3"/>\n', 60, 50)
for name, drawn in (('shadow', halo('#000', 0.5, 2)), ('card_effect', outline('#f0c85e')),
                    ('card_effect2', outline('#5aaee3')), ('bingo_cardlight', outline('#b99cf2'))):
    write('card-marks', name, drawn, WIDTH + 24, HEIGHT + 24)
write('card-marks', 'shade', f'<rect width="{WIDTH}" height="{HEIGHT}" rx="10" fill="#06100d" opacity="0.58"/>\n')
for shape in SUITS:
    for rank_name, rank in RANKS.items():
        write('bingo', f'{shape}_{rank_name}', bingo_cell(shape, rank, TWO_COLORS[shape]), 64, 44)
write('tables', 'upright', table(612, 764), 612, 764)
write('tables', 'wide', table(960, 500), 960, 500)
for number, feature in enumerate(FEATURES):
    write('players', str(number + 1), player(number, feature), 96, 96)
for name, way, bands, *marks in (line.split() for line in FLAGS if line):
    write('099.national_flag', name, flag(way, bands, marks), 48, 32)
