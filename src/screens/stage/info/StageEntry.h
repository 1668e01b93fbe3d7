#pragma once

#include <functional>
#include <string>

struct Stage_TableData;

// The ways from a screen into a stage. Whatever refuses has told the player why.
namespace StageEntry {

// The next battle carries the content's dish, as long as the player has one; otherwise the server forgets it.
void TakeFood(const Stage_TableData& stage);
// Whether the selected team has a hero; and whether it has a borrowed one.
bool CheckTeam();
bool HasHelper();

// Asks the server for its time, and goes on while the stage's event or season runs. Otherwise the player is
// told that it is over, and led back to the screen before. Nothing happens when he has gone on himself.
void WhileOpen(const Stage_TableData& stage, const std::function<void()>& enter);

// With the selected team. `entered` runs once the server agrees.
void Enter(const Stage_TableData& stage, const std::function<void()>& entered = {});
// Into the boss raid, after the player has confirmed it, or into a challenge or a trial.
void EnterRanked(const Stage_TableData& stage);
// The battle that was entered last begins again, without a word to the server.
void Restart();
// The end of a stage switches automatic play off. After this the next battle begins as the player had it.
void RestoreAutoMode();

// Why the selected team can't sweep the stage, as a text id; empty when it can.
std::string SweepRefusal(const Stage_TableData& stage);
// Opens the sweep pop-up, offers the tickets that are missing for it, or says why not.
void OfferSweep(const Stage_TableData& stage);

}  // namespace StageEntry
