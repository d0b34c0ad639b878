"""Turns the text files of some folders into code and data. The build runs it: python3 generate --out FOLDER FOLDER..."""
import argparse
import pathlib
import sys

import messagecode
import rows
import screencode
import screendata
import tablecode
from messages import Messages
from names import check_names, find_twins
from screens import Reader
from source import Output
from tables import Tables


def find(folders, *endings):
    return sorted(path for folder in folders for path in folder.rglob("*") if path.suffix in endings)


def main(arguments=None):
    parser = argparse.ArgumentParser(prog="generate", description=__doc__)
    parser.add_argument("--out", required=True, help="the folder to fill")
    parser.add_argument("--check", action="store_true", help="check the names in the sources instead")
    parser.add_argument("--rows", type=pathlib.Path, help="make the database of the rows in this folder instead")
    parser.add_argument("folders", nargs="+", type=pathlib.Path, help="where the text files and the sources lie")
    options = parser.parse_args(arguments)
    output = Output(options.out)
    tables = Tables(find(options.folders, ".tables"))
    reader = Reader()
    screens = reader.read(find(options.folders, ".ui"))
    if options.rows:
        return tell(tables.mistakes or rows.write_database(tables, find([options.rows], ".rows"), screens.modules.keys(),
                                                           output.folder / "config/config.txt"))

    messages = Messages(find(options.folders, ".msg"))
    mistakes = [*reader.mistakes, *messages.mistakes, *tables.mistakes, *find_twins(screens, messages)]
    if options.check or mistakes:  # whoever must mend something hears of all of it
        mistakes += check_names(screens, find(options.folders, ".cpp", ".h"))
    if mistakes:
        return tell(mistakes)
    if options.check:
        output.write("names", "checked\n")
    else:
        screencode.write_code(screens, output)
        screendata.write_data(screens, output)
        messagecode.write_code(messages, output)
        tablecode.write_readers(tables, output)
    return 0


def tell(mistakes):
    for mistake in sorted(mistakes, key=lambda mistake: (mistake.place, str(mistake))):
        print(mistake, file=sys.stderr)
    return 1 if mistakes else 0


if __name__ == "__main__":
    sys.exit(main())
