/*
 * Hands out the Audio set last, or a silent one.
 */
#include "engine/platform/Audio.h"

static Audio* inUse = nullptr;

Audio& audio() {
    static Audio silent;
    return inUse ? *inUse : silent;
}

void useAudio(Audio* other) { inUse = other; }
