"""Whether files include only what stands on their own floor or below, as docs/architecture.md has it."""
import pathlib
import re
import unittest

ROOT = pathlib.Path(__file__).parents[2]
FLOORS = ["engine", "brimvale/language", "base", "sdk", "brimvale/enum", "network", "mvc", "brimvale", "console"]


def floor_of(path):
    """Of a file below script/ or engine/, or of what a line includes: what the build makes of a text stands where that does."""
    path = re.sub(r"^profile/|^\w+\.tables\.h$", "mvc/", re.sub(r"^\w+\.ui\.h$", "brimvale/", path))
    found = [floor for floor in FLOORS if path.startswith(floor + "/")]
    return FLOORS.index(max(found, key=len)) if found else None


class Floors(unittest.TestCase):
    def test_nothing_below_knows_what_stands_above(self):
        wrong = []
        for file in [*ROOT.glob("engine/**/*"), *ROOT.glob("script/**/*")]:
            own = floor_of(str(file.relative_to(ROOT)).removeprefix("script/"))
            if file.suffix not in (".h", ".cpp") or own is None or (FLOORS[own] == "mvc" and file.suffix == ".cpp"):
                continue
            for included in re.findall(r'^#include "(.+)"', file.read_text(encoding="utf-8"), re.M):
                if (floor_of(included) or 0) > own:
                    wrong.append(f"{file.relative_to(ROOT)} includes {included}")
        self.assertEqual(wrong, [])


if __name__ == "__main__":
    unittest.main()
