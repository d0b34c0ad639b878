#pragma once

// Where a place of a room leads when the day ends. The numbers are the server's.
struct DanOutlook {
    enum { stays, rises, falls = 255 };

    // Of a seat that nobody has taken yet. Nobody rises from the highest dan.
    static int ofEmptySeat(int seat, int dan) {
        if (seat <= 3) return dan == 1 ? stays : rises;
        return seat <= 7 ? stays : falls;
    }
};
