"""Gives an account a role at the practice server: newRole.py FILE ACCOUNT"""
import pathlib
import sys

sys.path.append(str(pathlib.Path(__file__).parents[3] / "practice"))
from roles import Roles  # noqa: E402

roles = Roles(sys.argv[1])
roles.admits(sys.argv[2], "")
roles.create(sys.argv[2], sys.argv[2])
