#pragma once

// How many things made with `new` are there now. Unlike bytes, their number isn't blurred by what the allocator keeps for later.
long thingsInMemory();
