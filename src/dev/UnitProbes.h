#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <string>

// Keeps a readable copy of the aggro table of the unit beside it, by the names of its enemies.
class AggroDisplay final : public Component {
public:
    OrderedMap<std::string, int> AggroDic;

    void OnFrame() override;
};

// Throws all units but the played one into the air, again and again.
class TestAirBoen final : public Component {
public:
    float ff = 3;  // seconds between two throws
    FIELDS(TestAirBoen, ff)

    void OnStarted() override { StartRoutine(Throw()); }

private:
    Routine Throw();
};
