/*
 * Gives the parts of the game a shared base that copies the two scales from each setting it is
 * told of. An override of OnNext must call this one to keep them current.
 */
#pragma once

#include "engine/object/Component.h"
#include "minigames/flappy/FlappyBirdSetting.h"

// What takes part in the flight game and follows its settings.
class FlappyObject : public Component {
public:
    virtual void OnNext(const FlappyBirdSetting& setting) {
        _sizeScale = setting.SizeScale;
        _physicsScale = setting.PhysicsScale;
    }
    virtual void Initialize() {}
    virtual void Play() {}
    virtual void Stop() {}

    // OnNext is virtual, so the member pointer reaches the override.
    void Subscribe(FlappyBirdSetting& setting) { setting.Changed.Add(this, &FlappyObject::OnNext); }
    float SizeScale() const { return _sizeScale; }

protected:
    float _sizeScale = 1;
    float _physicsScale = 1;
};
