"""Runs the generator for the tests."""
import pathlib
import subprocess
import sys
import tempfile

ROOT = pathlib.Path(__file__).parents[2]
temporary = tempfile.TemporaryDirectory()  # goes with the tests


def generate(files, *options):
    """Runs the generator over some files. Gives back what it says and the folder it has filled."""
    folder = pathlib.Path(tempfile.mkdtemp(dir=temporary.name))
    for name, text in files.items():
        (folder / name).write_text(text)
    run = subprocess.run([sys.executable, ROOT / "generate", "--out", "out", *options, "."], cwd=folder, capture_output=True, text=True)
    assert (run.returncode == 0) == (run.stderr == ""), run.stderr
    return run.stderr.strip(), folder / "out"
