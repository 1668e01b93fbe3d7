#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"

// The settings of all battles: the dash and the time stop.
class CombatOptionObject : public Asset {
public:
    float AvoidSpeed = 20;
    float AvoidLength = 4;
    float AvoidCoolTime = 2;  // seconds
    int AvoidCount = 2;       // dashes that can be saved up

    float TheWorldActiveTime = 5;  // seconds that a full gauge buys
    float TheWorldMinPoint = 2;
    float TheWorldMaxPoint = 10;
    float TheWorldCharacterSlowTime = 0.5f;  // the heroes are slowed too until the stop's clock passes this
    float AvoidSpaceCharacterSlowScale = 0.05f;

    void Read(AssetFile& file) override;

    FIELDS(CombatOptionObject, AvoidSpeed, AvoidLength, AvoidCoolTime, AvoidCount, TheWorldActiveTime,
           TheWorldMinPoint, TheWorldMaxPoint, TheWorldCharacterSlowTime, AvoidSpaceCharacterSlowScale)
};
