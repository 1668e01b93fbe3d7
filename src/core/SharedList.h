#pragma once

#include <memory>
#include <vector>

// Records that lists, screens and the player's state have in common: a change is seen by all of them.
template <class Record>
using SharedList = std::vector<std::shared_ptr<Record>>;
