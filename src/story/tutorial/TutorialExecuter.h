#pragma once

#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

// One tutorial of a screen. With a lock it waits until the player has reached that content.
struct TutorialGroup {
    std::string _groupId;
    std::string _lockTid;
    FIELDS(TutorialGroup, _groupId, _lockTid)
};

// Starts the first tutorial of its list that the player hasn't done, whenever its screen is shown. One that
// has begun comes first.
class TutorialExecuter final : public Component {
public:
    void OnEnabled() override;

    FIELDS(TutorialExecuter, _groupList)

private:
    std::vector<TutorialGroup> _groupList;
};

// Keeps the player from using a skill in the battle in whose scene it stands.
class TutorialSkillIgnore final : public Component {
public:
    void OnStarted() override;
    void OnDisabled() override;

    FIELDS(TutorialSkillIgnore, _state)

private:
    Routine WaitForBattle();

    CharacterState _state{};
};
