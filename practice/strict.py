"""A server that says as little as a real one may, and in an order that nobody can rely on: `python3 practice --strict`. Tests go through
the game with it, too, so that the client asks for what it needs."""
import random
import time

from game import parts, shared

# The client asks for these when it needs them, so they are told neither at the login nor when another feature has changed them.
ASKED = {
    "bowl", "cave", "contestprizes", "dinner", "elements", "formations", "granary", "guildcamps", "invasion", "terrace", "tombs",
    "trial", "troops", "warrecord",
}
PAUSE = ("", b"")  # among events: the rest is late
FIRST = "GC_SYS_BONUS_REMOVE"  # tells what the gift after it was in, so it comes first
LATE = 0.1         # seconds


class Strict:
    def __init__(self):
        self.random = random.Random(1)  # each time the same, so that a failure can be repeated
        self.feature = ""               # the file of the rule that runs
        self.waiting = {}               # {role: (since when it may be told, [event])}

    def tells_at_login(self, part):
        return part not in ASKED

    def tells_change(self, part):
        own = type(parts.get(part) or shared[part]).__module__
        return part not in ASKED or self.feature in (own, "rules.battles")  # a fight's end is told whatever it was about

    def mix(self, changes, words):
        """What belongs together comes in either order, and now and then the second half is late."""
        if not changes or not words or any(name == FIRST for name, _ in changes):
            return changes + words
        first, second = self.random.sample([changes, words], 2)
        return first + [PAUSE] * (self.random.random() < 0.2) + second

    def sift(self, role, events):
        """What the player hears now. Nothing overtakes what is late."""
        start, before = self.waiting.pop(role, (0, []))
        events = before + events
        if events and time.time() < start:
            self.waiting[role] = start, events
            return []
        if PAUSE in events:
            at = events.index(PAUSE)
            self.waiting[role] = time.time() + LATE, events[at + 1:]
            return events[:at]
        return events
