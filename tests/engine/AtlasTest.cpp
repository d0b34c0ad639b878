#include <gtest/gtest.h>

#include <random>
#include <set>

#include "engine/draw/Atlas.h"

using namespace ui;

// Small pictures come and go; those that stay never lie on one another, and one texture holds them.
TEST(Atlas, UsesTheRoomOfPicturesThatAreGone) {
    Atlas atlas;
    std::minstd_rand random(7);
    std::vector<PicturePtr> held;
    std::set<const Texture*> textures;
    for (int i = 0; i < 1200; ++i) {
        const auto side = [&] { return static_cast<int>(20 + random() % 80); };
        const int height = side(), width = side();
        const PicturePtr added = atlas.add(Bitmap(width, height));
        textures.insert(added->texture.get());
        for (const PicturePtr& other : held)
            ASSERT_TRUE(other->texture != added->texture || other->part.intersect(added->part).empty()) << i;
        if (held.size() < 30)
            held.push_back(added);
        else
            held[random() % held.size()] = added;
    }
    EXPECT_EQ(textures.size(), 1);
}

TEST(Atlas, APieceOfAPictureKeepsItsPlace) {
    Atlas atlas;
    const PicturePtr piece = cut(*atlas.add(Bitmap(50, 50)), {10, 10, 10, 10});
    EXPECT_TRUE(atlas.add(Bitmap(50, 50))->part.intersect(piece->part).empty());
}
