#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <random>

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size);

// What the fuzzer once found interesting, and changes of it. The sanitizers are the judges.
TEST(Fuzz, BytesFromTheServerDoNoHarm) {
    std::mt19937 random;
    for (const auto& entry : std::filesystem::directory_iterator(FUZZ_INPUTS)) {
        std::ifstream file(entry.path(), std::ios::binary);
        std::string bytes{std::istreambuf_iterator<char>(file), {}};
        SCOPED_TRACE(entry.path().filename());
        for (int change = 0; change < 50; ++change) {
            LLVMFuzzerTestOneInput(bytes.data(), bytes.size());
            if (!bytes.empty()) bytes[random() % bytes.size()] = static_cast<char>(random());
        }
    }
}
