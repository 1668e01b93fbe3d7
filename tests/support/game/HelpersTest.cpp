#include "support/game/HelpersTest.h"
