"""Runs the generator for the tests."""
import contextlib
import io
import os
import pathlib
import runpy
import sys
import tempfile

ROOT = pathlib.Path(__file__).parents[2]
sys.path.insert(0, str(ROOT / "generate"))
run_generator = runpy.run_path(str(ROOT / "generate/__main__.py"))["main"]
temporary = tempfile.TemporaryDirectory()  # goes with the tests


def generate(files, *options):
    """Runs the generator over some files. Gives back what it says and the folder it has filled."""
    folder = pathlib.Path(tempfile.mkdtemp(dir=temporary.name))
    for name, text in files.items():
        (folder / name).write_text(text, encoding="utf-8", errors="surrogateescape")
    said = io.StringIO()
    os.chdir(folder)
    with contextlib.redirect_stderr(said):
        failed = run_generator(["--out", "out", *options, "."])
    assert bool(failed) == bool(said.getvalue())
    return said.getvalue().strip(), folder / "out"
