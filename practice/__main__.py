"""A game server to practise on: it keeps your roles, decides by the game's tables and misbehaves when you tell it to."""
import argparse
import os
import pathlib
import socket
import time

DATA = os.environ.get("XDG_DATA_HOME") or os.path.expanduser("~/.local/share")
ROOT = pathlib.Path(__file__).parents[1]


def main():
    parser = argparse.ArgumentParser(prog="practice", description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter,
                                     epilog="It prints its address, for ./play --server, and ends with its standard input. A line there is "
                                            "a command.\nWith the name of a message, as in 'cut GC_ROLE_LIST', it waits for that message.")
    parser.add_argument("--port", type=int, default=0, help="a free one unless you say which")
    parser.add_argument("--save", metavar="FILE", help=f"where the roles are (in {DATA}/brimvale, newcomers for themselves)")
    parser.add_argument("--tables", default=ROOT / "build/play/generated/config/config.txt", metavar="FILE",
                        help="the game's tables, as a build makes them")
    parser.add_argument("--newcomers", action="store_true", help="new roles begin at level 1, with next to nothing")
    parser.add_argument("--strict", action="store_true", help="tell only what must be told, and in any order")
    parser.add_argument("--clock", type=float, metavar="SECONDS", help="for tests: the time since 1970, which stands still")
    parser.add_argument("commands", nargs="*", metavar="COMMAND", help="what to obey first")
    options = parser.parse_args()

    os.umask(0o077)  # the file holds hashes of passwords
    listener = socket.create_server(("127.0.0.1", options.port))
    print("{}:{}".format(*listener.getsockname()), flush=True)  # clients can connect while the rest is loaded
    if options.clock is not None:
        time.time = lambda: options.clock  # before the rules come, whose contest of the countries begins with them
    from game import tables
    from server import Server
    from strict import Strict
    tables.file = options.tables
    server = Server(listener, options.save or f"{DATA}/brimvale/{'newcomers' if options.newcomers else 'practice'}")
    server.world.newcomers = options.newcomers
    server.world.strict = Strict() if options.strict else None
    for command in options.commands:
        server.obey(command)
    server.run()


main()
