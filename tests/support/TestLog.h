#pragma once

#include <string>
#include <string_view>
#include <vector>

// What the game has logged during the running test. Hooks, routines and replies swallow exceptions and log
// them, so an error that the test has not taken from here by its end fails it.
namespace TestLog {

// The errors since the last question; they count as expected.
std::vector<std::string> TakeErrors();
// Takes only the errors that contain these words, and says how many there were.
int TakeErrors(std::string_view words);
// Takes them, and fails the test when there is none.
void ExpectError(std::string_view words);
// The lines of all levels since the last question. Errors among them still have to be taken.
std::string TakeText();

// For main(): begins to watch the log of all tests.
void Watch();

}  // namespace TestLog
