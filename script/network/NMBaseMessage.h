#pragma once

#include "network/ByteArray.h"

// A request as it goes to the server:
//
//     bytes 0-1  the length of it all
//           2-3  the type of the request
//           4    the check byte, and
//           5-8  how many came before it on this connection, both only if the server counts them
//           then its fields
class NMBaseMessage : public ByteArray {
public:
    void writeStart(int type, int number);  // -1: the server doesn't count
    bool writeOver();                       // after the fields; false: it is too long to be sent

private:
    bool numbered = false;
};
