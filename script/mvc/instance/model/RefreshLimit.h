#pragma once

class RequestRecord;

// Some requests draw something anew, and players would do so all day: each may be sent 20 times a day. Counts this one, or tells
// the player that it was one too many.
bool countRefresh(const RequestRecord& request);
