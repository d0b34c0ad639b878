import contextlib
import pathlib
import sqlite3

from practising import Player, PracticeTest
from rules.role import LEVEL, OWN
from world import THE_WORLD, World


class FaultsTest(PracticeTest):
    def assertHangsUp(self, player):
        """After what may come by itself on a busy machine."""
        self.assertIn("", (player.listen() for _ in range(50)))

    def test_cut(self):
        player = self.role()
        self.command("cut")
        self.assertHangsUp(player)
        self.role()

    def test_cut_when_a_message_is_due(self):
        for message in ("CG_HANDSHAKE", "GC_HANDSHAKE", "CG_PLAYER_LOGIN", "GC_ROLE_LIST", "CG_ROLE_ENTER", "GC_BAG_UPDATE",
                        "GC_LOGIN_NOTIC_FINISHED"):
            with self.subTest(message):
                self.stop()
                self.start(f"cut {message}")
                with self.assertRaises((AssertionError, OSError)):
                    self.role()
                self.role()  # it was for once

    def test_silent(self):
        player = self.role()
        self.command("silent")
        player.line.settimeout(0.3)
        with self.assertRaises(TimeoutError):
            player.ask("CG_ENTER_GAME")
        self.command("behave")
        player.line.settimeout(60)
        self.assertIn("GC_ENTER_GAME", player.ask("CG_ENTER_GAME"))

    def test_crumbs(self):
        self.command("crumbs")
        self.assertIn("GC_ENTER_GAME", self.role().ask("CG_ENTER_GAME"))

    def test_grow(self):
        player, levels = self.role(), []
        self.command("grow\ngrow\ngrow")
        while len(levels) < 3:
            told = player.expect("GC_PROPERTY_CHANGED_NUMBER")
            levels += [one.value for one in told.properties if (told.roleType, one.key) == (OWN, LEVEL)]
        self.assertEqual(levels, [131, 132, 133])

    def test_junk(self):
        player = self.role()
        self.command("junk")
        sizes = []
        while len(sizes) < 50 and sizes[-4:] != [5, 34, 34, 34]:
            size = int.from_bytes(player.bytes(2), "big")
            sizes.append(len(player.bytes(size - 2)) + 2)
        self.assertEqual(sizes[-4:], [5, 34, 34, 34])
        self.assertIn("GC_ENTER_GAME", player.ask("CG_ENTER_GAME"))

    def test_repeat(self):
        player = self.role()
        self.assertNotIn("GC_BLACKSMITH_SELF_INFO", player.ask("CG_BLACKSMITH_CITY_LIST", index=1))
        self.command("repeat")
        self.assertIn("GC_BLACKSMITH_SELF_INFO", player.ask("CG_BLACKSMITH_CITY_LIST", index=1))

    def test_late(self):
        player = self.role()
        self.command("late")
        self.assertNotIn("GC_ENTER_GAME", player.ask("CG_ENTER_GAME"))
        player.expect("GC_ENTER_GAME")
        player.send("CG_ENTER_GAME")
        self.command("behave")
        player.expect("GC_ENTER_GAME")

    def test_deny(self):
        player = self.role()
        self.command("deny")
        self.assertFalse(player.ask("CG_PURCHASE_NUMBER", number=1)["GC_PURCHASE_NUMBER"].result)
        self.assertEqual(player.ask("CG_MALL_SHOP_BUY_ITEM", goodsId=10010, buyCount=1)["GC_FAILED_MSG"].extraInfo, "")
        self.assertIn("GC_BLACKSMITH_CITY_LIST", player.ask("CG_BLACKSMITH_CITY_LIST", index=1))

    def test_refuse(self):
        player = self.role()
        self.command("refuse")
        self.assertHangsUp(player)
        with self.assertRaises(ConnectionRefusedError):
            Player(self)
        self.command("behave")
        self.command("behave")
        while True:
            try:
                self.role()
                break
            except ConnectionRefusedError:
                pass

    def test_full(self):
        self.stop()
        self.start("full")
        self.assertIn("full", self.player().expect("GC_LOGIN_FAILED").errorMessage)

    def test_kick(self):
        player = self.role()
        self.command("kick")
        self.assertIn('"extra": "kicked"', player.expect("GC_ALERT_BOX").extraInfo)
        old, new = self.role(), self.role()
        self.assertIn('"extra": "kicked"', old.expect("GC_ALERT_BOX").extraInfo)
        old.send("CG_MALL_SHOP_BUY_ITEM", goodsId=10010, buyCount=1)  # nobody hears him any more
        old.line.close()
        self.assertIn("GC_ENTER_GAME", new.ask("CG_ENTER_GAME"))

    def test_damaged_file(self):
        save = pathlib.Path(self.folder.name, "save")
        for spoil in (lambda: save.write_bytes(b"rubbish" * 1000), save.mkdir):
            self.stop()
            for file in save.parent.glob("save*"):
                file.unlink()
            spoil()
            self.start()
            self.assertRegex(self.role().expect("GC_ALERT_BOX").extraInfo, "is forgotten when it ends|was damaged")

    def test_a_damaged_part(self):
        self.role()
        for part in ("heroes", "about", "bags"):
            with self.subTest(part):
                self.stop()
                self.damage(1, part)
                self.start()
                self.role("bert")
                self.assertIn(part, self.role().expect("GC_ALERT_BOX").extraInfo)
                self.assertNotIn("GC_ALERT_BOX", self.role().ask("CG_ENTER_GAME"))

    def damage(self, role, part):
        with contextlib.closing(sqlite3.connect(f"{self.folder.name}/save")) as save, save:
            save.execute("update part set state = '{' where role = ? and name = ?", (role, part))

    def test_a_damaged_guild_locks_nobody_out(self):
        self.role()
        for role, part in ((1, "membership"), (THE_WORLD, "guilds")):
            with self.subTest(part):
                self.stop()
                self.damage(role, part)
                self.start()
                self.role()
                self.role("bert")

    def test_a_second_window_keeps_nothing_and_says_so(self):
        self.role()
        second = World(f"{self.folder.name}/save")
        self.assertIn("open in another window", second.trouble)
        second.create("bert", "Bert")
        self.stop()
        self.start()
        self.assertNotIn("GC_ALERT_BOX", self.role().ask("CG_ENTER_GAME"))
        self.assertEqual(self.player("bert").expect("GC_ROLE_LIST").roleList, [])

    def test_a_damaged_page(self):
        self.role()
        self.stop()
        save = pathlib.Path(self.folder.name, "save")
        for place in range(1, save.stat().st_size // 4096):
            with self.subTest(place):
                good = save.read_bytes()
                save.write_bytes(good[:place * 4096] + bytes(range(256)) * 16 + good[(place + 1) * 4096:])
                self.start()
                self.role()
                self.role("bert")
                self.stop()
                save.write_bytes(good)

    def test_wrong_commands(self):
        self.command("dance")
        self.command("cut CG_DANCE")
        self.command("")
        self.server.communicate()
        self.log.seek(0)
        said = self.log.read()
        self.assertIn("there is no command dance. There are:\n  cut", said)
        self.assertIn("there is no message CG_DANCE", said)
        self.assertEqual(self.server.returncode, 0)
