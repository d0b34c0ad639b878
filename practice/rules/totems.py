"""Totems, and the patterns in them."""
from game import Part


class Totems(Part):
    """Patterns of all kinds and several levels, and what opens stones and decomposes patterns."""

    things = {81: 2000, 82: 30, 83: 30, 84: 30, **{kind * 1000 + level: 2 for kind in range(91, 97) for level in (0, 1, 4)}}
