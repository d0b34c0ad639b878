"""What the build says about mistakes in message files."""
import unittest

from generating import generate


class Messages(unittest.TestCase):
    def test_mistakes_are_told_with_their_place(self):
        for lines, mistake in [
            ("request CG_B 501\n    byte", "this is no field, as in: int count"),
            ("request CG_B 501\n    bite size", "there is no bite above or in shared.msg"),
            ("request CG_B 501\n    int size\n    byte size", "there is a size already"),
            ("request CG_B 501\n    again size", "there is no size above"),
            ("request B 501", "this is no record, request or event, as in: request CG_PING 508"),
            ("request CG_A 501", "CG_A is taken at A.msg:1"),
            ("request CG_B 500", "500 is taken at A.msg:1"),
            ("request CG_B 40000", "numbers are below 32768"),
        ]:
            said, _ = generate({"A.msg": f"request CG_A 500\n{lines}\n"})
            self.assertEqual(said, f"A.msg:{1 + len(lines.splitlines())}: error: {mistake}")

    def test_two_events_may_have_a_number_when_one_is_spare(self):
        self.assertEqual(generate({"A.msg": "event GC_A 500\nevent GC_B 500 spare\nrequest CG_A 500\n"})[0], "")
