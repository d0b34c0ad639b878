"""Contests that go on by themselves: sign-up, battle and pause follow each other, so that one is over in minutes.

    class Regatta(Phases, Shared):
        lengths = {SIGN_UP: 60, RACE: 300, OVER: 60}  # seconds, by the number that the client knows the phase by

        def turn(self, world, now):                   # now["phase"] has begun
            ...

All players are told of a new phase with tell(), as of all that they share."""
import time

from game import every, shared


class Phases:
    lengths = {}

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


@every(1)
def follow_all(role):
    for name, part in shared.items():
        if isinstance(part, Phases) and getattr(role.world, name)["until"] <= time.time():
            part.follow(role.world, getattr(role.world, name))
