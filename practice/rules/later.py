"""What has no rule yet. Whoever writes a rule for a request need not look here: the rule is heard instead."""
EMPTY = {  # what the client asks by itself, and the event that says "nothing here"
    "CG_ALERT_BOX_CLICK": None,
    "CG_BEAST_MASTER_PANEL": "GC_BEAST_MASTER_PANEL",
    "CG_CLIENT_TABLE_ERROR": None,
    "CG_INVASION_DETAIL": "GC_INVASION_DETAIL",
    "CG_OPEN_BEAST_HANDBOOK_PANEL": "GC_BEAST_HANDBOOK",
    "CG_OPEN_TOTEM_PANLE": "GC_TOTEM_PANLE",
    "CG_POP_MESSAGE": "GC_POP_MESSAGE",
    "CG_REPORT_DEVICE": None,
    "CG_REQUEST_SUBSCRIBE_INFO": "GC_RESPONSE_SUBSCRIBE_INFO",
    "CG_WTF_PLAYER_INFO": None,
    "CG_WXBG_OPEN": None,
    "CG_WXBG_STATUS": "GC_WXBG_STATUS",
}


def answer_empty(role, request, log):
    """Without a word to the player. The client only stops waiting."""
    if request not in EMPTY:
        log(f"nobody has written an answer to {request}")
        role.tell("GC_LOGIC_OPERATE_FAIL")
    elif EMPTY[request]:
        role.tell(EMPTY[request])
