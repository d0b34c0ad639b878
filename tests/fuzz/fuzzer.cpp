// Clang's fuzzer calls this again and again, searching for bytes that harm the client. See ./run.
#include <cstdlib>

#include "engine/platform/Log.h"
#include "tests/fuzz/readers.h"

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
    static const auto read = [] {
        reportErrorsTo([](const std::string&) {});
        return readers.at(std::getenv("READER"));
    }();
    read({bytes, size});
    return 0;
}
