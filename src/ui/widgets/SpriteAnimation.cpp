/*
 * Plays a list of sprites as timed frames in real time. Run holds the sequence, while the
 * subclasses supply showing, changing and resting for a UI image or a renderer. Play restarts the
 * routine from the start delay. Started is raised before that delay, and Ended after the last
 * rest, which isn't reached while _isLoop stays true.
 */
#include "ui/widgets/SpriteAnimation.h"

#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"
#include "engine/render/Renderer.h"
#include "ui/widgets/ExImage.h"

void SpriteAnimation::Play() { _playing.Restart(*this, Run()); }

Routine SpriteAnimation::Run() {
    Started.Raise();
    SetShown(false);
    co_await RealSeconds(_startDelayTime);
    do {
        SetShown(true);
        // The size is read anew each time, so a sprite that SetupSprite adds during a wait still
        // gets its turn.
        for (std::size_t i = 0; i < _spriteList.size(); ++i) {
            ShowFrame(_spriteList[i]);
            co_await RealSeconds(_globalDelayTime + _intervalDelayTime.Get(static_cast<int>(i)));
        }
        co_await Rest();
    } while (_isLoop);
    Ended.Raise();
}

void UIAnimation::Play() {
    SetActive(true);
    SpriteAnimation::Play();
}

void UIAnimation::SetupSprite(const std::string& spriteName) {
    ResourceManager* resources = ResourceManager::Instance();
    // A name without a sprite adds no frame, so the next sprite takes its index and with it the
    // delay of that index.
    if (auto sprite = resources ? resources->GetSprite(spriteName) : nullptr)
        _spriteList.push_back(std::move(sprite));
}

void UIAnimation::SetShown(bool shown) { _image->SetEnabled(shown); }

void UIAnimation::ShowFrame(const std::shared_ptr<const Sprite>& frame) {
    // An empty frame leaves the picture before it standing for its time.
    if (!frame) return;
    const LocalizeManager* language = LocalizeManager::Instance();
    // A sprite that the language has under the same name goes before the listed one.
    const auto translated = language ? language->GetSprite(frame->name) : nullptr;
    _image->sprite = translated ? translated : frame;
}

Routine UIAnimation::Rest() {
    if (_endDelayTime > 0) {
        SetShown(false);
        co_await RealSeconds(_endDelayTime);
    } else {
        // One frame has to pass even without an end delay: a loop over an empty list would
        // otherwise never give control back. The last sprite stays visible meanwhile.
        co_await NextFrame();
    }
}

void UISpriteRendererAnimation::SetShown(bool shown) { _targetRenderer->SetEnabled(shown); }
void UISpriteRendererAnimation::ShowFrame(const std::shared_ptr<const Sprite>& frame) {
    _targetRenderer->sprite = frame;
}

Routine UISpriteRendererAnimation::Rest() {
    // Hides the sprite even when the end delay is 0, so the renderer is off after a run that
    // doesn't loop.
    SetShown(false);
    co_await RealSeconds(_endDelayTime);
}
