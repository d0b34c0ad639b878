"""What has happened in the guilds."""
import time

from game import Shared, answer, text
from rules.guilds import guild_of, number_of

KEPT = 40


class GuildNews(Shared):
    """{guild: its news, the oldest first}"""

    def new(self, world):
        return {number: [news(f"{guild['name']}: the guild was founded.")] for number, guild in world.guilds.items()}


def news(words):
    return {"lang": [text(words)], "time": int(time.time()), "extraInfo": {"1": words}}


def report(world, number, words):
    world.guildnews[number] = [*world.guildnews.get(number, []), news(words)][-KEPT:]


@answer("CG_GUILD_NOTICE_PANEL")
def show_news(role, ask):
    guild_of(role)
    role.tell("GC_GUILD_NOTICE_PANEL", notices=role.world.guildnews.get(number_of(role), []))
