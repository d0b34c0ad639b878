"""Turns the text files of some folders into code and data. The build runs it: python3 generate --out FOLDER FOLDER..."""
import argparse
import pathlib
import sys

import screencode
import screendata
from screens import Reader
from source import Output


def main():
    parser = argparse.ArgumentParser(prog="generate", description=__doc__)
    parser.add_argument("--out", required=True, help="the folder to fill")
    parser.add_argument("folders", nargs="+", type=pathlib.Path, help="where the text files lie")
    options = parser.parse_args()
    output = Output(options.out)

    reader = Reader(["white", "grey", "gold", "dark", "red", "green", "blue", "purple", "orange"])
    screens = reader.read(sorted(path for folder in options.folders for path in folder.rglob("*.ui")))
    if not reader.mistakes:
        screencode.write_code(screens, output)
        screendata.write_data(screens, output)
    for mistake in reader.mistakes:
        print(mistake, file=sys.stderr)
    return 1 if reader.mistakes else 0


if __name__ == "__main__":
    sys.exit(main())
