#include <cstdio>

#include "GameClient.h"
#include "Options.h"

int main(int count, char** arguments) {
    Options options;
    const std::string wrong = readOptions({arguments + 1, arguments + count}, options);
    if (!wrong.empty()) {
        std::fprintf(stderr, "%s\n%s", wrong.c_str(), helpText().c_str());
        return 2;
    }
    if (options.help) {
        std::printf("%s", helpText().c_str());
        return 0;
    }
    GameClient::start(options);
    return 0;
}
