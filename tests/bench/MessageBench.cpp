#include "Bench.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"
#include "network/NMBaseMessage.h"
#include "network/hero.h"
#include "network/login.h"

// The fields of the list of heroes that fills a frame.
static std::string writeHeroes() {
    GCHeroListMessage message;
    const auto write = [&] {
        ByteArray out;
        writeRecord(out, message.layout, &message);
        return out.bytes;
    };
    HeroRecord hero;
    hero.intProperties.resize(12);
    hero.strProperties.resize(1);
    hero.karmaList.resize(6);
    hero.skillInfo.resize(4);
    hero.fateInfo.resize(1);
    hero.giftTempList.resize(5);
    hero.trainProperties.resize(8);
    std::string bytes = write();
    for (size_t size = 0; size + bytes.size() < 65535 - 4; bytes = write()) {
        size = bytes.size();
        message.heros.push_back(hero);
    }
    return bytes;
}

template <class T, class Read>
static void readList(ByteWindow& in, std::vector<T>& list, Read read) {
    list.resize(std::min<size_t>(std::max(in.readShort(), 0), in.getAvailable()));
    for (T& element : list) read(element);
}

// What somebody would write for this event alone.
static void readByHand(ByteWindow& in, GCHeroListMessage& message) {
    const auto readProperty = [&](IntProperty& property) {
        property.key = in.readShort();
        property.value = in.readInt();
        property.extraInfo = in.readString();
    };
    message.heroCount = in.readInt();
    readList(in, message.heros, [&](HeroRecord& hero) {
        hero.heroUUID = in.readLong();
        hero.leader = in.readBool();
        hero.battleState = in.readByte();
        hero.battleIndex = in.readInt();
        hero.heroTempID = in.readInt();
        hero.quality = in.readByte();
        hero.rebornFlag = in.readByte();
        hero.selected = in.readByte();
        hero.giftLevel = in.readInt();
        hero.karmaCount = in.readInt();
        hero.combineSkillCount = in.readInt();
        readList(in, hero.intProperties, readProperty);
        readList(in, hero.strProperties, [&](StrProperty& property) {
            property.key = in.readShort();
            property.value = in.readString();
            property.extraInfo = in.readString();
        });
        readList(in, hero.karmaList, [&](KarmaLink& karma) {
            karma.combineId = in.readInt();
            karma.combineState = in.readByte();
            karma.targetId = in.readInt();
            karma.extraInfo = in.readString();
        });
        readList(in, hero.skillInfo, [&](HeroSkill& skill) {
            skill.skillId = in.readInt();
            skill.state = in.readByte();
            skill.extraInfo = in.readString();
        });
        readList(in, hero.fateInfo, [&](HeroFate& fate) {
            fate.fateLevel = in.readShort();
            fate.fateExp = in.readInt();
            fate.fateTempId = in.readInt();
            fate.fateNextTempId = in.readInt();
            fate.extraInfo = in.readString();
        });
        readList(in, hero.giftTempList, [&](int& id) { id = in.readInt(); });
        readList(in, hero.trainProperties, readProperty);
        readList(in, hero.heroNirvanaSkills, [&](int& id) { id = in.readInt(); });
        hero.extraInfo = in.readString();
    });
    message.extraInfo = in.readString();
}

static const std::string heroes = writeHeroes();

static double readHeroes() {
    return milliseconds([] { readEvent(GC_HERO_LIST, ByteWindow(heroes)); });
}

static double readHeroesByHand() {
    return milliseconds([] {
        GCHeroListMessage message;
        ByteWindow in(heroes);
        readByHand(in, message);
    });
}

static const Figure reading("a list of heroes that fills a frame is read", 0.1, "ms", readHeroes);

// It takes 1.2 times as long, and one machine in two says 1.25.
static const Figure compared("the same, compared with code made for it by hand", 1.3, "times", [] {
    double time = 1, byHand = 1;
    for (int run = 0; run < 100; ++run) time = std::min(time, readHeroes()), byHand = std::min(byHand, readHeroesByHand());
    return time / byHand;
});

static const Figure writing("a request of ten fields is written, framed and numbered", 1, "us", [] {
    return milliseconds([] {  // a thousand times, so one takes as many microseconds
        for (int i = 0; i < 1000; ++i) {
            const RequestRecord request = CG_QUICKER_BIND{"quick", "secret", "account", "secret", 2, "model", "12", "4f2a", "1.0", "en"};
            NMBaseMessage message;
            message.writeStart(request.messageType, i);
            message.bytes += request.fields;
            message.writeOver();
        }
    });
});
