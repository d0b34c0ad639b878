"""The treasures behind the six doors, and rare books."""
from game import Part


class TreasureHall(Part):
    """Pieces for one treasure and two stars of it, a few of others, and stones that read books faster."""

    things = {600101: 60, 600102: 40, 600201: 30, 600301: 10, 97: 30, 98: 20, 99: 5}
