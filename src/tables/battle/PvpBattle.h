#pragma once

#include <functional>
#include <utility>

// Whether a PvP battle runs. Heroes, monsters, skills and hits have rows of their own for it, so their tables
// and rows ask at every lookup. The game manager, which knows the answer, sets how to ask it; until then
// there is none.
class PvpBattle {
public:
    static bool IsRunning() { return _isRunning && _isRunning(); }
    static void SetQuestion(std::function<bool()> isRunning) { _isRunning = std::move(isRunning); }

private:
    static inline std::function<bool()> _isRunning;
};
