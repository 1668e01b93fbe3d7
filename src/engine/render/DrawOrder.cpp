/*
 * Puts the batches of a draw list into runs that share a picture and a clipping rectangle, without
 * changing what ends up on top of what. The constructor first assigns each batch to a run,
 * comparing the coarse boxes that both cover on the screen, and then copies the list's indices so
 * that every run lies in one piece.
 */
#include "engine/render/DrawOrder.h"

#include <algorithm>
#include <bitset>
#include <utility>

namespace {

// The screen is cut into boxes, and two things may lie over each other when they touch the same box.
constexpr int BoxesAlong = 16;
using Boxes = std::bitset<std::size_t(BoxesAlong) * BoxesAlong>;

Boxes BoxesOf(const DrawList& list, const DrawList::Batch& batch, glm::vec2 screen) {
    Boxes boxes;
    for (std::uint32_t i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; i += 3) {
        glm::vec2 low(1e9f), high(-1e9f);
        for (std::uint32_t corner = i; corner < i + 3; ++corner) {
            const glm::vec2 place = list.vertices[list.indices[corner]].position;
            low = glm::min(low, place);
            high = glm::max(high, place);
        }
        // The limits let a triangle beside the screen mark nothing: one that ends left of it gets
        // to.x = -1 below from.x = 0, and one that begins right of it gets from.x = 16 or more
        // above to.x = 15.
        const glm::ivec2 from(glm::clamp(glm::floor(low / screen * float(BoxesAlong)), 0.0f, 1e3f));
        const glm::ivec2 to(
            glm::clamp(glm::floor(high / screen * float(BoxesAlong)), -1.0f, BoxesAlong - 1.0f));
        for (int y = from.y; y <= to.y; ++y)
            for (int x = from.x; x <= to.x; ++x) boxes.set(static_cast<std::size_t>(y * BoxesAlong + x));
    }
    return boxes;
}

}  // namespace

DrawOrder::DrawOrder(const DrawList& list, std::optional<glm::vec2> screen) {
    std::vector<Boxes> taken;        // by each run
    std::vector<std::size_t> runOf;  // by batch
    for (std::size_t i = 0; i < list.batches.size(); ++i) {
        const DrawList::Batch& batch = list.batches[i];
        const Boxes boxes = screen ? BoxesOf(list, batch, *screen) : Boxes().set();
        std::size_t joined = runs.size();
        // Searched from the latest run backwards, because joining a run means being drawn before
        // all later ones. The first later run that touches the same boxes ends the search, and the
        // batch opens a run of its own.
        for (std::size_t run = runs.size(); run-- > 0;) {
            const DrawList::Batch& other = list.batches[runs[run].batch];
            if (other.picture == batch.picture && other.clip == batch.clip) {
                joined = run;
                break;
            }
            if ((taken[run] & boxes).any()) break;
        }
        if (joined == runs.size()) {
            runs.push_back({.batch = i});
            taken.emplace_back();
        }
        taken[joined] |= boxes;
        runs[joined].indexCount += batch.indexCount;
        runOf.push_back(joined);
    }

    std::uint32_t end = 0;
    // Running sums: counts of 6, 3 and 9 give the starts 0, 6 and 9, and an end of 18.
    for (Run& run : runs) run.firstIndex = std::exchange(end, end + run.indexCount);
    indices.resize(end);
    std::vector<std::uint32_t> next;
    for (const Run& run : runs) next.push_back(run.firstIndex);
    for (std::size_t i = 0; i < list.batches.size(); ++i) {
        const DrawList::Batch& batch = list.batches[i];
        std::copy_n(list.indices.begin() + batch.firstIndex, batch.indexCount,
                    indices.begin() + next[runOf[i]]);
        next[runOf[i]] += batch.indexCount;
    }
}
