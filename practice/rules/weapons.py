"""God weapons. The rules of each part of the feature stand in files of their own, such as weaponwear.py."""
from game import Part

SWORD, HAMMER, BOW, STAFF = 50000, 50100, 50200, 50300  # and the quality from 1 to 9


class Weapons(Part):
    """Enough to stage up, refine, compose and fill the atlas."""

    things = {30: 200, 31: 500, 32: 500, 40: 200, 72: 200,
              **{SWORD + quality: 5 for quality in range(1, 6)}, SWORD + 7: 1, SWORD + 8: 1, SWORD + 9: 3, HAMMER + 4: 1, BOW + 4: 1,
              STAFF + 4: 1, **{kind + weapon: 120 for kind in (52400, 52700, 52800, 52900) for weapon in range(1, 5)}}
