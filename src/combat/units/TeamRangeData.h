#pragma once

#include "engine/base/Fields.h"

#include <optional>

// The distances that keep the player's heroes together. "Power" is the square of a distance.
struct TeamRangeData {
    float _teamIdleDistanceLimit = 3;    // how far a hero may stray from its place outside a fight
    float _teamCombatDistanceLimit = 5;  // and in one
    float _teamAdsorptionDistance = 3;   // so near, a hero has arrived
    std::optional<float> _retargetDistance;
    FIELDS(TeamRangeData, _teamIdleDistanceLimit, _teamCombatDistanceLimit, _teamAdsorptionDistance,
           _retargetDistance)

    float TeamAdsorptionDistance() const { return _teamAdsorptionDistance; }
    float TeamIdleDistanceLimitPower() const { return _teamIdleDistanceLimit * _teamIdleDistanceLimit; }
    float TeamCombatDistanceLimitPower() const { return _teamCombatDistanceLimit * _teamCombatDistanceLimit; }
    float TeamAdsorptionDistancePower() const { return _teamAdsorptionDistance * _teamAdsorptionDistance; }
    // The radius in which the played hero looks for its next target.
    float BasicDistancePower() const {
        return _retargetDistance ? *_retargetDistance * *_retargetDistance : 3;
    }
};
