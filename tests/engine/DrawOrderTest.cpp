#include "engine/render/DrawOrder.h"

#include <gtest/gtest.h>

namespace {

struct Thing {
    int picture;
    glm::vec2 from, to;
};

// The numbers of the things in the order in which they are drawn, with a bar between two pictures.
std::string Drawn(const std::vector<Thing>& things) {
    static const std::array pictures{std::make_shared<Picture>(1, 1), std::make_shared<Picture>(1, 1),
                                     std::make_shared<Picture>(1, 1)};
    DrawList list;
    for (const Thing& thing : things) {
        const auto first = static_cast<std::uint32_t>(list.vertices.size());
        const glm::vec2 from = thing.from, to = thing.to;
        for (const glm::vec2 corner : {from, glm::vec2(from.x, to.y), to, glm::vec2(to.x, from.y)})
            list.vertices.push_back({{corner, 0}, {0, 0}, glm::vec4(1)});
        list.batches.push_back({pictures.at(thing.picture), {}, std::uint32_t(list.indices.size()), 6});
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) list.indices.push_back(first + corner);
    }
    const DrawOrder order(list, glm::vec2(1600, 1600));
    std::string text;
    for (const DrawOrder::Run& run : order.runs) {
        text += text.empty() ? "" : "|";
        for (std::uint32_t i = 0; i < run.indexCount; i += 6)
            text += std::to_string(order.indices.at(run.firstIndex + i) / 4);
        EXPECT_EQ(list.batches[run.batch].picture, pictures.at(things[text.back() - '0'].picture));
    }
    return text;
}

TEST(DrawOrderTest, OnePictureIsDrawnInOneGoUnlessSomethingLiesBetween) {
    constexpr glm::vec2 a(0, 0), b(800, 0), c(0, 800), size(300, 300);
    const auto at = [&](int picture, glm::vec2 place) { return Thing{picture, place, place + size}; };
    // Two buttons with a sign each.
    EXPECT_EQ(Drawn({at(0, a), at(1, a), at(0, b), at(1, b)}), "02|13");
    // What lies over another thing stays over it, also by an edge.
    EXPECT_EQ(Drawn({at(0, a), at(1, a), at(0, a)}), "0|1|2");
    EXPECT_EQ(Drawn({at(0, a), at(1, a), at(0, a + 250.0f)}), "0|1|2");
    EXPECT_EQ(Drawn({at(0, a), at(1, b), at(2, c), at(1, a), at(0, c)}), "0|13|2|4");
    // What can't be seen is in nobody's way.
    EXPECT_EQ(Drawn({at(0, a), at(1, {-900, 0}), at(1, {2000, 0}), at(0, {-900, 0})}), "03|12");
}

}  // namespace
