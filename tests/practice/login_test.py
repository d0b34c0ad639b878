import signal
import struct

from practising import Player, PracticeTest
import wire


def numbered(count, number, body=b""):
    """A request as clients write it that number their messages."""
    rest = struct.pack(">I", count) + body
    check = wire.check_bytes[sum((struct.pack(">HHB", len(body) + 9, number, 0) + rest)[7:]) & 255]
    return struct.pack(">HHB", len(body) + 9, number, check) + rest


class LoginTest(PracticeTest):
    def test_bytes(self):
        player = Player(self)
        player.line.sendall(bytes.fromhex("0004 01FE"))
        self.assertEqual(player.bytes(6), bytes.fromhex("0006 01FF 0000"))

    def test_numbered_bytes(self):
        player = Player(self)
        hello = numbered(0, 510)
        for byte in hello:
            player.line.sendall(bytes([byte]))
        self.assertEqual(player.expect("GC_HANDSHAKE").extraInfo, "")
        player.line.sendall(numbered(2, 1210, bytes.fromhex("0000 0003 6E696C")))  # the client has given up number 1
        self.assertTrue(player.expect("GC_LOGIN_GET_NAME").name)

    def test_bad_bytes_end_the_connection(self):
        hello = numbered(0, 510)
        for bad, why in {
            b"\0\3\1\xfe": "a frame of 3 bytes",
            b"\0\4\1\xff": "there is no request 511",
            bytes.fromhex("000D 01FC 00000005 0003 6E696C"): "CG_PING came before the handshake",
            hello[:4] + bytes([hello[4] ^ 1]) + hello[5:]: "a wrong check byte",
            hello + hello: "has the number 0 after 0",
            hello + numbered(1, 1210, b"\0"): "CG_LOGIN_GET_NAME ends too early",
            hello + numbered(1, 1210, bytes.fromhex("0000 0000 00")): "1 bytes too long",
            bytes.fromhex("000401FE 000704B10001FF"): "a text that is none",
            hello + numbered(1, 1219, bytes.fromhex("0000")): "CG_ENTER_GAME before a role is in the game",
        }.items():
            with self.subTest(why):
                player = Player(self)
                player.line.sendall(bad)
                while player.listen():
                    pass
                self.log.seek(0)
                self.assertIn(why, self.log.read())

    def test_the_way_into_the_game(self):
        player = self.player("anna")
        self.assertEqual(player.expect("GC_ROLE_LIST").roleList, [])
        player.send("CG_INITROLE_TEMPLATE")
        figure = player.expect("GC_INITROLE_TEMPLATE").initRoleList[1]
        player.send("CG_LOGIN_GET_NAME", sex=figure.sex)
        name = player.expect("GC_LOGIN_GET_NAME").name
        player.send("CG_CREATE_ROLE", id=figure.id, countryid=9, name=name)
        self.assertFalse(player.expect("GC_CREATE_ROLE_RESULT").success)
        player.send("CG_CREATE_ROLE", id=figure.id, countryid=3, name=name)
        role, = player.expect("GC_ROLE_LIST").roleList
        self.assertEqual((role.name, role.country), (name, 3))
        player.send("CG_ROLE_ENTER", roleUUID=role.roleUUID)
        player.expect("GC_LOGIN_NOTIC_FINISHED")
        self.assertEqual(player.heard["GC_CHARACTER_DETAIL_INFO"].characterInfo, role)

    def test_accounts_and_names_are_taken_once(self):
        self.role("anna")
        self.assertIn("do not match", self.player("anna", "guess").expect("GC_LOGIN_FAILED").errorMessage)
        self.assertTrue(self.player("").expect("GC_LOGIN_FAILED").errorMessage)
        player = self.player("bert")
        player.send("CG_CREATE_ROLE", id=1, countryid=1, name="Anna")
        self.assertIn("has this name", player.expect("GC_FAILED_MSG").extraInfo)
        player.send("CG_ROLE_ENTER", roleUUID=1)
        self.assertIn("not yours", player.expect("GC_FAILED_MSG").extraInfo)

    def test_roles_outlive_the_server(self):
        before = self.role("anna").heard["GC_CHARACTER_DETAIL_INFO"]
        self.stop(signal.SIGKILL)
        self.start()
        self.assertEqual(self.role("anna").heard["GC_CHARACTER_DETAIL_INFO"], before)

    def test_requests_without_a_rule_are_no_trouble(self):
        answer = self.role().ask("CG_ADD_ADVICE", content="More cake.")
        self.assertEqual([*answer][-2:], ["GC_LOGIC_OPERATE_FAIL", "GC_PING"])  # on a busy machine, more comes by itself

    def test_who_enters_twice_stays(self):
        player = self.role("anna")
        answer = player.ask("CG_ROLE_ENTER", roleUUID=1)
        self.assertIn("GC_LOGIN_NOTIC_FINISHED", answer)
        self.assertNotIn("GC_ALERT_BOX", answer)

    def test_a_strict_server_tells_some_things_only_when_asked(self):
        self.assertIn("GC_TONGQUE_PANEL", self.role().heard)
        self.stop()
        self.start("--strict")
        player = self.role()
        self.assertNotIn("GC_TONGQUE_PANEL", player.heard)
        self.assertIn("GC_TONGQUE_PANEL", player.ask("CG_OPEN_TONGQUE_PANEL"))

    def test_an_account_has_few_roles(self):
        player = self.player("anna")
        for number in range(5):
            player.send("CG_CREATE_ROLE", id=1, countryid=1, name=f"Anna {number}")
        self.assertIn("at most", player.expect("GC_FAILED_MSG").extraInfo)

    def test_who_does_not_listen_delays_nobody(self):
        deaf = self.role("anna")
        for _ in range(1000):
            deaf.send("CG_TOP_RANK_LIST")
        self.role("bert")  # waits only so long for each answer

    def test_newcomers_grow_up(self):
        self.stop()
        self.start("--newcomers")
        self.assertEqual(self.role().heard["GC_CHARACTER_DETAIL_INFO"].characterInfo.level, 1)

    def test_a_refusal_may_bring_news(self):
        answer = self.role().ask("CG_CHALLENGE_BATTLE", selfRank=7, targetRank=6)
        self.assertIn("ranks have changed", answer["GC_FAILED_MSG"].extraInfo)
        self.assertIn("GC_RANK_CHANGE", answer)

    def test_letters_are_news_until_they_are_seen(self):
        for news, look in ((True, False), (True, True), (False, False)):
            role = self.role()
            self.assertEqual("GC_HAS_NEW_MAIL" in role.heard, news)
            if look:
                role.ask("CG_OPEN_MAIL_PANEL")
            self.server.communicate()  # which ends the game as the player's window does
            self.start()
