/*
 * Lets simple automatic players play three minigames and reports the middle result of 21 runs
 * each. Arcade opens a game, presses its start key and calls the player once before every frame
 * until the game takes no more input. Flier, Fall and Shepherd look at the objects of the running
 * game and answer with key events, as a person would. Their mistakes come from Random, which is
 * seeded anew for each run. The counters carry the results; the time of the benchmark itself says
 * little.
 */
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "minigames/flappy/FlappyBirdControl.h"
#include "minigames/flappy/FlappyBlock.h"
#include "minigames/flappy/FlappyBlockControl.h"
#include "minigames/host/MinigamePlayer.h"
#include "minigames/shaft/ShaftBlock.h"
#include "minigames/shaft/ShaftBlockManager.h"
#include "minigames/shaft/ShaftCharacterControl.h"
#include "minigames/snake/SnakeGameManager.h"
#include "minigames/snake/SnakeMapControl.h"
#include "support/game/LobbyTest.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <queue>

namespace {

// Both the step of a frame and the amount by which a run's seconds grow.
constexpr float FrameTime = 1.0f / 30;

template <class T>
T& Playing() {
    // Looks through the user interface first and then the roots of the scene, and stops at the
    // first hit. One has to exist, so this is for use while the game is open.
    T* found = UIManager::Instance()->GetObject().GetInChildren<T>(false);
    for (Object* root : World::Current().ActiveScene().Roots())
        if (!found) found = root->GetInChildren<T>(false);
    return *found;
}

// Plays one run after the other. The server never hears of them.
class Arcade final : public LobbyTest {
public:
    Arcade() {
        SetUpTestSuite();
        SetUp();
        // Doesn't call answer, so requests sent from here on get no reply.
        peer->GoBetween = [](const server::Request&, const TestServer::Answer&) {};
    }

    // The middle one of the results; `play` is called in each frame.
    template <class Play, class Result>
    double Middle(const std::string& tid, KeyCode start, Play play, Result result) {
        // An odd number, so that one result has ten on either side.
        constexpr int runs = 21;
        constexpr float longest = 300;
        auto& host = *UIManager::Instance()->Show<MinigamePlayer>({{UIOption::Tid, tid}});
        const Minigame& game = *host.GetObject().GetInChildren<Minigame>(false);
        std::vector<double> results;
        for (int run = 0; run < runs; ++run) {
            // Run 5 gets seed 5 in each game, so a change in the results comes from the game or
            // the player and not from new luck.
            Random::Seed(static_cast<std::uint64_t>(run));
            Pass(2.6f);
            PressKey(start);
            float seconds = 0;
            // Ends when the game stops taking input, or after 300 seconds, about 9,000 frames, for
            // a player who doesn't fail.
            for (; game.IsEnableInput() && seconds < longest; seconds += FrameTime) {
                play();
                Frames(1, FrameTime);
            }
            // A key still held from this run would otherwise reach into the next.
            for (const KeyCode key : {KeyCode::Space, KeyCode::LeftArrow, KeyCode::RightArrow})
                InputEvents::Key(key, false);
            // Has to be read before Retry starts the game over.
            results.push_back(result(seconds));
            host.Retry();
        }
        host.Close();
        std::ranges::nth_element(results, results.begin() + runs / 2);
        return results[runs / 2];
    }

private:
    void TestBody() override {}
};

// Aims at the middle of each passage, but up to a tenth of the screen's height too high or too low.
class Flier {
public:
    void operator()() {
        // A jump begins this far below the aim, so that its arc lies around it: for a middle of
        // 300 and no error, below 263.
        constexpr float halfJump = 37;
        const glm::vec3 bird = Playing<FlappyCharacterControl>().GetTransform().Position();
        const Object* next = nullptr;
        float ahead = 1e9f, middle = bird.y;
        for (FlappyBlock* block : UIManager::Instance()->GetObject().GetAllInChildren<FlappyBlock>(false)) {
            const Object &top = *block->GetObject().Find("Top"), &bottom = *block->GetObject().Find("Bottom");
            const float distance = block->GetTransform().Position().x - bird.x;
            // Walls up to 100 behind the bird still count, so it holds its height until it is
            // through. Of the rest, the nearest wins.
            if (distance < -100 || distance > ahead) continue;
            ahead = distance;
            middle = (EdgeOf(top, 0) + EdgeOf(bottom, 1)) / 2;
            next = &block->GetObject();
        }
        // A new error is drawn only when the next wall changes, so the aim stays steady on the way
        // to a passage.
        if (std::exchange(_next, next) != next) _error = Random::Range(-108.0f, 108.0f);
        // After a frame with the key down comes one with it up, so each press is a new one.
        _pressed = !_pressed && bird.y < middle - halfJump + _error;
        InputEvents::Key(KeyCode::Space, _pressed);
    }

private:
    static float EdgeOf(const Object& wall, int corner) {
        return RectTransform::Of(const_cast<Object&>(wall)).WorldCorners()[corner].y;
    }

    const Object* _next = nullptr;
    float _error = 0;
    bool _pressed = false;
};

// The highest block below a place that somebody who falls there can still reach.
const ShaftBlock* Reachable(glm::vec3 from, const ShaftBlock* but) {
    // Falling by 2.4 takes sqrt(4.8 / 30) = 0.4 seconds, enough for 1.6 to the side; with half a
    // block that reaches 2.4.
    constexpr float pace = 4, gravity = 30, halfBlock = 0.8f;
    const ShaftBlock* best = nullptr;
    for (const auto& block : Playing<ShaftBlockManager>().ActivatedBlocks()) {
        const glm::vec3 place = block->Position();
        const float below = from.y - place.y;
        // Leaves out the block he is just leaving and those of type Siren. If nothing remains, the
        // result is null.
        if (block.Get() != but && block->Type() != ShaftBlock::BlockType::Siren && below > 0 &&
            std::abs(place.x - from.x) < halfBlock + pace * std::sqrt(2 * below / gravity) &&
            (!best || place.y > best->Position().y))
            best = block.Get();
    }
    return best;
}

// Lets each block carry him up to the middle, and then leaves it on the side where the next one is nearer.
void Fall() {
    constexpr float edge = 1.4f, wall = 3.8f;
    const glm::vec3 at = Playing<ShaftCharacterControl>().GetTransform().Position();
    const ShaftBlock* floor = nullptr;
    for (const auto& block : Playing<ShaftBlockManager>().ActivatedBlocks()) {
        const glm::vec3 way = at - block->Position();
        // He stands on a block if he is less than 0.6 above its position and less than 1.4 to its
        // side.
        if (way.y > 0 && way.y < 0.6f && std::abs(way.x) < edge) floor = block.Get();
    }
    float way = 0;
    // In the air he steers for the block he can reach, or for the middle of the shaft if there is
    // none.
    if (!floor) {
        const ShaftBlock* next = Reachable(at, nullptr);
        way = (next ? next->Position().x : 0) - at.x;
    } else if (at.y > 0) {
        float highest = -100;
        for (const float side : {-edge, edge}) {
            const glm::vec3 from = floor->Position() + glm::vec3(side, 0, 0);
            // An edge too close to the wall is no way down: from a block at x 3 the right edge
            // would be at 4.4, so only the left one at 1.6 is tried.
            const ShaftBlock* next = std::abs(from.x) < wall ? Reachable(from, floor) : nullptr;
            // At equal heights the left side stays, as it is tried first.
            if (!next || next->Position().y <= highest) continue;
            highest = next->Position().y;
            way = side;
        }
    }
    // Within 0.2 of the goal both keys are up, so he doesn't tremble from side to side.
    InputEvents::Key(KeyCode::LeftArrow, way < -0.2f);
    InputEvents::Key(KeyCode::RightArrow, way > 0.2f);
}

// Takes the shortest way to the nearest animal; one turn in twenty comes a step late.
class Shepherd {
public:
    void operator()() {
        for (const KeyCode key : Keys) InputEvents::Key(key, false);
        SnakeGameManager& game = Playing<SnakeGameManager>();
        const glm::ivec2 head = game.Snake().Body().back();
        // Decides once for each tile the head enters. The new head is stored even when the turn is
        // missed, so the next chance comes a tile later.
        if (std::exchange(_head, head) == head || Random::Range(0, 20) == 0) return;
        if (const int way = WayFrom(head, *game.MapControl().Map()); way >= 0)
            InputEvents::Key(Keys[way], true);
    }

private:
    static constexpr KeyCode Keys[] = {KeyCode::UpArrow, KeyCode::DownArrow, KeyCode::LeftArrow,
                                       KeyCode::RightArrow};
    // In the order of Keys, since one index serves both: 2 is the left arrow and the step (-1, 0).
    static constexpr glm::ivec2 Steps[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

    // Searches outward in rings, and each tile carries the first step that led to it, so the first
    // animal found is the nearest. Without one in reach it returns the first free direction, or -1
    // if the head is shut in.
    static int WayFrom(glm::ivec2 head, const SnakeField& field) {
        SnakeMap<int> seen(field.Width(), field.Height());
        std::queue<std::pair<glm::ivec2, int>> open;
        int any = -1;
        const auto visit = [&](glm::ivec2 tile, int way) {
            // The bounds are checked first, because the lookups after it need a tile on the field.
            // Counting in seen lets each tile into the queue once.
            if (!field.Contains(tile) || seen[tile]++ > 0 || field[tile] == SnakeTile::Obstacle ||
                field[tile] == SnakeTile::Character)
                return;
            if (any < 0) any = way;
            open.emplace(tile, way);
        };
        for (int way = 0; way < 4; ++way) visit(head + Steps[way], way);
        for (; !open.empty(); open.pop()) {
            const auto [tile, way] = open.front();
            if (field[tile] == SnakeTile::Animal) return way;
            for (const glm::ivec2 step : Steps) visit(tile + step, way);
        }
        return any;
    }

    glm::ivec2 _head{-1};
};

// How far players get who are neither very good nor very bad. Half of their runs should pass 25 walls, last
// about 45 seconds in the shaft, and tame 30 animals.
void Minigames(benchmark::State& state) {
    Arcade arcade;
    for (auto _ : state) {
        // One Flier plays all the runs of this game.
        state.counters["1 walls"] = arcade.Middle("minigame_flappybird", KeyCode::Space, Flier(),
                                                  [](float) { return Playing<FlappyBirdControl>().Score(); });
        // Counts the time survived, which the limit of a run holds to about 300.
        state.counters["2 seconds in the shaft"] =
            arcade.Middle("minigame_shaft", KeyCode::RightArrow, Fall, [](float seconds) { return seconds; });
        state.counters["3 animals"] =
            arcade.Middle("minigame_snake", KeyCode::RightArrow, Shepherd(),
                          [](float) { return Playing<SnakeGameManager>().Score(); });
    }
}
BENCHMARK(Minigames)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
