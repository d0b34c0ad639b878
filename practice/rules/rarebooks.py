"""Rare books."""
from game import Part


class RareBooks(Part):
    """Stones that read them faster"""

    things = {97: 30, 98: 20, 99: 5}
