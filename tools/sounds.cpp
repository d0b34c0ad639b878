// Writes the client's own music and effects into a folder. The build runs it; a studio's files under image/sound/ win.
//
// Music is written down as text, one sign for each half beat, on a scale of five notes: "12356" are do re mi so la,
// "abcde" the same an octave higher, "vwxyz" an octave lower. A dot lets the last note ring.
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

constexpr int rate = 22050;
constexpr float pi = 3.14159265f;

// What lies beyond the end sounds at the beginning, so music goes round without a seam.
struct Sound {
    std::vector<float> samples;
    explicit Sound(float seconds) : samples(static_cast<size_t>(seconds * rate)) {}

    template <class Wave>  // from the seconds since its start to a height
    void add(float start, float length, Wave wave) {
        size_t at = static_cast<size_t>(start * rate) % samples.size();
        for (int i = 0; i < static_cast<int>(length * rate); ++i) {
            samples[at] += wave(static_cast<float>(i) / rate);
            if (++at == samples.size()) at = 0;
        }
    }
};

static float hiss() {
    static uint32_t state = 1;
    state = state * 1664525u + 1013904223u;
    return static_cast<float>(state >> 8) / (1 << 23) - 1;
}

// A plucked string: its high tones fade first.
static void pluck(Sound& sound, float start, float hertz, float loud) {
    for (int tone = 1; tone <= 7; ++tone) {
        const float height = loud * std::sin(tone * 0.9f) / static_cast<float>(tone * tone), fade = 1.5f + 1.1f * tone;
        const float turn = 2 * pi * hertz * tone * (1 + 0.0004f * tone * tone);
        sound.add(start, 2.4f, [=](float t) { return height * std::sin(turn * t) * std::exp(-fade * t) * std::min(1.f, t * 400); });
    }
}

// A soft flute that swells and goes.
static void blow(Sound& sound, float start, float hertz, float length, float loud) {
    sound.add(start, length + 0.5f, [=](float t) {
        const float swell = std::min({1.f, t / 0.35f, (length + 0.5f - t) / 0.5f}), turn = 2 * pi * hertz * t + 0.25f * std::sin(30 * t);
        return loud * swell * (std::sin(turn) + 0.25f * std::sin(2 * turn) + 0.08f * std::sin(3 * turn));
    });
}

static void drum(Sound& sound, float start, float hertz, float loud) {
    sound.add(start, 0.7f, [=](float t) {
        const float skin = std::sin(2 * pi * (hertz * t + 0.9f * (1 - std::exp(-30 * t))));
        return loud * (skin * std::exp(-8 * t) + 0.12f * hiss() * std::exp(-70 * t)) * std::min(1.f, t * 600);
    });
}

static void addRoom(Sound& sound) {
    const std::vector<float> dry = sound.samples;
    float share = 0.24f;
    for (const int milliseconds : {37, 61, 89, 131, 197, 283, 401}) {
        size_t from = dry.size() - static_cast<size_t>(milliseconds) * rate / 1000 % dry.size();
        for (float& sample : sound.samples) {
            if (from == dry.size()) from = 0;
            sample += dry[from++] * share;
        }
        share *= 0.8f;
    }
}

struct Music {
    const char* name;
    float key, halfBeat;                             // the middle "do" in hertz; seconds
    std::string_view melody, strings, flute, drums;  // the last three start anew until the melody ends
};

static float pitch(const Music& music, char sign) {
    constexpr std::string_view signs = "vwxyz12356abcde";
    constexpr int steps[] = {0, 2, 4, 7, 9};
    const size_t at = signs.find(sign);
    if (at == signs.npos) return 0;
    return music.key * std::exp2((steps[at % 5] + 12 * (static_cast<int>(at) / 5 - 1)) / 12.f);
}

static Sound play(const Music& music) {
    Sound sound(music.melody.size() * music.halfBeat);
    const auto sign = [](std::string_view part, size_t at) { return part.empty() ? '.' : part[at % part.size()]; };
    for (size_t at = 0; at < music.melody.size(); ++at) {
        const float start = at * music.halfBeat;
        if (const float hertz = pitch(music, music.melody[at])) pluck(sound, start, hertz, 0.5f);
        if (const float hertz = pitch(music, sign(music.strings, at))) pluck(sound, start + 0.012f, hertz / 2, 0.26f);
        if (const float hertz = pitch(music, sign(music.flute, at))) blow(sound, start, hertz, 7 * music.halfBeat, 0.05f);
        const char beat = sign(music.drums, at);
        if (beat == 'D') drum(sound, start, 58, 0.5f);
        if (beat == 'd') drum(sound, start, 96, 0.22f);
    }
    addRoom(sound);
    return sound;
}

static const Music pieces[] = {
    {"login", 293.66f, 0.42f,
     "5.6.a...6.5.3...2.3.5...3.2.1...3.5.6...a.6.5...6.5.3.2.1......."
     "a.b.c...b.a.6...5.6.a...6.5.3...2.3.5.6.5.3.2...3.2.1.z.1.......",
     "v.y.1.y.z.3.5.3.w.z.2.z.y.2.5.2.", "1.......6.......2.......5.......", ""},
    {"main", 261.63f, 0.33f,
     "3.5.6.5.3.2.3...5.6.a.6.5.3.5...6.a.b.a.6.5.6...5.3.2.3.1......."
     "a...6.5.6.a.6...5...3.2.3.5.3...2.3.5.6.a.6.5.3.2...3.2.1.......",
     "v.y.1.3.v.y.1.3.z.3.6.3.y.2.5.2.", "", "D.......d......."},
    {"pve", 220.f, 0.24f,
     "6.6.a.b.c...b.a.6...5.6.3.......6.6.a.b.c.d.c.b.a...b.a.6......."
     "c.c.b.a.6...5.6.a...6.5.3.......5.6.a.6.5.3.2.3.5...6.5.6.......",
     "z.3.6.3.z.3.6.3.y.2.5.2.z.3.6.3.", "", "D..d..d.D..dd.d."},
    {"pvp", 246.94f, 0.21f,
     "6...6.a.6.5.3...5.6.a...b.a.6...c...b.a.b...6...5.6.5.3.6......."
     "6.a.b.c.b.a.6...3.5.6.a.6.5.3...c.b.a.6.b.a.6.5.3.5.6.5.6.......",
     "z.z.3.z.z.z.3.5.y.y.2.y.z.z.3.z.", "", "D.d.d.D.D.d.ddd."},
    {"raid", 196.f, 0.29f,
     "3...5.6.5...3...2...3.5.3.......6...5.6.a...6...5.3.2.3.6......."
     "a...b.a.6...5...6.5.3.2.3.......2.3.5.6.a.6.5...3...2.1.z.......",
     "z...3.z...3...5.w...z.w.y...2...", "6...............3...............", "D.....d.D...d..."},
};

static Sound click() {  // a knock on wood
    Sound sound(0.09f);
    sound.add(0, 0.09f, [](float t) {
        return 0.5f * (std::sin(2 * pi * 880 * t) * std::exp(-70 * t) + 0.5f * std::sin(2 * pi * 1730 * t) * std::exp(-130 * t));
    });
    return sound;
}

static Sound skill() {  // a rush of air, then a gong
    Sound sound(2.2f);
    float air = 0;
    sound.add(0, 0.6f, [&](float t) {
        air += (hiss() - air) * (0.05f + 0.5f * t);
        return 0.7f * air * std::sin(pi * t / 0.6f);
    });
    for (const float hertz : {110.f, 163.f, 221.f, 297.f, 402.f})
        sound.add(0.4f, 1.8f,
                  [=](float t) { return 0.16f * std::sin(2 * pi * hertz * t) * std::exp(-t * hertz / 75) * (1.8f - t) / 1.8f; });
    return sound;
}

static Sound strike(bool isLucky) {  // air before the blade, a thud, and steel that rings on
    Sound sound(isLucky ? 1.1f : 0.8f);
    float air = 0;
    sound.add(0, 0.09f, [&](float t) {
        air += (hiss() - air) * 0.35f;
        return 0.5f * air * std::sin(pi * t / 0.09f);
    });
    drum(sound, 0.05f, isLucky ? 62 : 88, isLucky ? 1 : 0.7f);
    for (const float hertz : {1180.f, 1730.f, 2590.f})
        sound.add(0.05f, isLucky ? 0.9f : 0.3f, [=](float t) {
            return 0.09f * std::sin(2 * pi * hertz * t) * std::exp(-(isLucky ? 7 : 20) * t) * std::min(1.f, t * 900);
        });
    return sound;
}

static Sound sacrifice() {  // a low drum and a falling string
    Sound sound(1.4f);
    drum(sound, 0, 52, 0.8f);
    sound.add(0.05f, 1.3f,
              [](float t) { return 0.22f * std::sin(2 * pi * (230 * t - 40 * t * t)) * std::exp(-4 * t) * std::min(1.f, t * 60); });
    return sound;
}

static void number(std::string& bytes, uint32_t value, int count) {
    for (; count > 0; --count, value >>= 8) bytes += static_cast<char>(value);
}

static bool write(const std::string& path, const Sound& sound, float loudest) {
    float peak = 0;
    for (const float sample : sound.samples) peak = std::max(peak, std::abs(sample));
    const auto size = static_cast<uint32_t>(sound.samples.size() * 2);
    std::string bytes = "RIFF";
    number(bytes, 36 + size, 4);
    bytes += "WAVEfmt ";
    number(bytes, 16, 4), number(bytes, 1, 2), number(bytes, 1, 2);  // plain samples, one channel
    number(bytes, rate, 4), number(bytes, rate * 2, 4), number(bytes, 2, 2), number(bytes, 16, 2);
    bytes += "data";
    number(bytes, size, 4);
    for (const float sample : sound.samples) number(bytes, static_cast<uint16_t>(std::lround(sample / peak * loudest * 32767)), 2);
    FILE* file = std::fopen(path.c_str(), "wb");
    const bool done = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    if (!file || std::fclose(file) != 0 || !done) std::perror(path.c_str());
    return done;
}

int main(int count, char** arguments) {
    if (count != 2) return std::fputs("sounds FOLDER\n", stderr), 2;
    const std::string folder = std::string(arguments[1]) + "/";
    std::filesystem::create_directories(folder);
    // Players decode by content, so the names can stay as they are in the game.
    bool done = write(folder + "click.mp3", click(), 0.35f) && write(folder + "skill.mp3", skill(), 0.6f) &&
                write(folder + "sacrifice.mp3", sacrifice(), 0.6f) && write(folder + "blow.mp3", strike(false), 0.45f) &&
                write(folder + "luckyblow.mp3", strike(true), 0.7f);
    for (const Music& music : pieces) done = done && write(folder + music.name + ".mp3", play(music), 0.7f);
    return done ? 0 : 1;
}
