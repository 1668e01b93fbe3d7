#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class ExImage;
class SpriteRenderer;
struct Sprite;

// Shows sprites one after another, in real time.
class SpriteAnimation : public Component {
public:
    // Plays from the start, in the place of what plays now.
    virtual void Play();

    Event<> Started;
    Event<> Ended;  // never, while it loops

    void OnDisabled() override { _playing.Stop(); }

    FIELDS(SpriteAnimation, _spriteList, _intervalDelayTime, _startDelayTime, _endDelayTime, _globalDelayTime,
           _isLoop)

protected:
    virtual void SetShown(bool shown) = 0;
    virtual void ShowFrame(const std::shared_ptr<const Sprite>& frame) = 0;
    // Between the last frame and the next pass.
    virtual Routine Rest() = 0;

    std::vector<std::shared_ptr<const Sprite>> _spriteList;
    OrderedMap<int, float> _intervalDelayTime;  // how much longer than the others some frames show
    float _startDelayTime = 0;
    float _endDelayTime = 0;
    float _globalDelayTime = 0.1f;  // how long a frame shows
    bool _isLoop = false;

private:
    Routine Run();

    RoutineSlot _playing;
};

// Sprites on an image. It plays when it appears for the first time.
class UIAnimation final : public SpriteAnimation {
public:
    // Also shows the object.
    void Play() override;
    void SetupSprite(const std::string& spriteName);
    void Clear() { _spriteList.clear(); }

    void OnStarted() override { Play(); }

    FIELDS(UIAnimation, _image)

private:
    void SetShown(bool shown) override;
    void ShowFrame(const std::shared_ptr<const Sprite>& frame) override;
    Routine Rest() override;

    Ref<ExImage> _image;
};

// Sprites in the world. It plays whenever it appears, and can't be seen between two passes.
class UISpriteRendererAnimation final : public SpriteAnimation {
public:
    void OnEnabled() override { Play(); }

    FIELDS(UISpriteRendererAnimation, _targetRenderer)

private:
    void SetShown(bool shown) override;
    void ShowFrame(const std::shared_ptr<const Sprite>& frame) override;
    Routine Rest() override;

    Ref<SpriteRenderer> _targetRenderer;
};
