/*
 * Fetches a file over HTTP, unpacks it if its kind comes packed, and writes it where Folder
 * allows. The name is checked before anything is asked for. After that the result arrives in a
 * callback, and each way through ends with one call of `done`, on which the console's prompt
 * depends.
 */
#include "console/Download.h"

#include <zlib.h>

#include <filesystem>
#include <optional>

#include "console/Folder.h"
#include "engine/platform/Files.h"
#include "engine/platform/Http.h"

// The server has them packed.
static bool comesPacked(const std::string& name) {
    const std::string extension = std::filesystem::path(name).extension();
    return extension == ".txt" || extension == ".plist";
}

static std::optional<std::string> unpack(std::string packed) {
    constexpr size_t most = 32 << 20;  // a few packed bytes can hold any number of others
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) return std::nullopt;
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string bytes;
    int state = Z_OK;
    // Ends with the stream, at an error, or once the limit is reached; the last part may go beyond
    // it by less than 64 KiB.
    while (state == Z_OK && bytes.size() < most) {
        char part[1 << 16];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        state = inflate(&stream, Z_NO_FLUSH);
        bytes.append(part, sizeof part - stream.avail_out);
    }
    inflateEnd(&stream);
    // Only a stream that came to its end counts. Data that is cut off or damaged leaves an error
    // in `state`, and too much of it leaves Z_OK; both give nothing.
    return state == Z_STREAM_END ? std::optional(std::move(bytes)) : std::nullopt;
}

static bool save(const std::string& name, const std::string& body) {
    // Looked up again after the transfer, since folders and links may have changed meanwhile.
    const auto place = Folder::placeOf(name);
    const auto bytes = comesPacked(name) ? unpack(body) : body;
    return place && bytes && Files::write(*place, *bytes);
}

void download(const std::string& address, const std::string& name, std::function<void(const std::string& line)> tell,
              std::function<void()> done) {
    const auto tellResult = [=](bool isSaved) { tell("wget " + name + (isSaved ? " ok" : " fail")); };
    if (!Folder::placeOf(name)) {
        tellResult(false);
        return done();
    }
    // Holds copies of the name and the callbacks, because it may run after download has returned.
    const auto finish = [=](const HttpAnswer& answer) {
        constexpr int found = 200;
        if (answer.status == 0) {
            tell("failed");
        } else {
            tell("completed");
            tell("0");  // errors
            // Only a 200 is saved. A 404 sends the line "404" and writes nothing.
            answer.status == found ? tellResult(save(name, answer.body)) : tell(std::to_string(answer.status));
        }
        done();
    };
    // Total first, then what has come: "1000>250" is a quarter.
    const auto progress = [=](int64_t total, int64_t now) { tell(std::to_string(total) + ">" + std::to_string(now)); };
    httpGet(address, finish, {.timeout = 20, .progress = progress});
}
