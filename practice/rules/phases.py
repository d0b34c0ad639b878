"""Contests that go on by themselves: sign-up, battle and pause follow each other, so that one is over in minutes.

    class Regatta(Phases, Shared):
        lengths = {SIGN_UP: 60, RACE: 300, OVER: 60}  # seconds, by the number that the client knows the phase by

        def turn(self, world, now):                   # now["phase"] has begun
            ...

All players are told of a new phase with tell(), as of all that they share."""
import time
from functools import partial

from game import every, is_over, shared


class Phases:
    lengths = {}

    def __init_subclass__(cls):
        """Each contest has a rule of its own, so that one that fails doesn't stop the others."""
        super().__init_subclass__()
        every(1)(partial(go_on, cls.__name__.lower()))

    def new(self, world):
        return {"phase": next(iter(self.lengths)), "until": int(time.time()) + next(iter(self.lengths.values()))}

    def turn(self, world, now):
        """The next phase has begun. World.here() tells who can see it."""

    def follow(self, world, now):
        """Time that passed while nobody was there counts as one phase."""
        order = [*self.lengths]
        now["phase"] = order[(order.index(now["phase"]) + 1) % len(order)]
        now["until"] = int(time.time()) + self.lengths[now["phase"]]
        self.turn(world, now)


def go_on(name, role):
    contest, now = shared[name], getattr(role.world, name)
    if is_over(now["until"], contest.lengths[now["phase"]]):
        contest.follow(role.world, now)
