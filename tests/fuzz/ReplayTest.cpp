#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "tests/ErrorLog.h"
#include "tests/fuzz/readers.h"

// What the fuzzer once found interesting, and changes of it. The sanitizers are the judges.
TEST(Fuzz, BytesOfOthersDoNoHarm) {
    const ErrorLog log;
    std::mt19937 random;
    for (const auto& [name, read] : readers)
        for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::path(FUZZ_INPUTS) / name)) {
            std::ifstream file(entry.path(), std::ios::binary);
            std::string bytes{std::istreambuf_iterator<char>(file), {}};
            SCOPED_TRACE(entry.path());
            for (int change = 0; change < 50; ++change) {
                read(bytes);
                if (!bytes.empty()) bytes[random() % bytes.size()] = static_cast<char>(random());
            }
        }
}
