/*
 * Fades a picture and a dark ground over a set time, then hides itself and tells the caller.
 * ShowEffect prepares the first frame and starts Ani, which drives UpdateColor frame by frame and
 * finishes through End.
 */
#include "screens/items/details/UIHopaeReinforceEffect.h"

#include "core/Call.h"
#include "engine/base/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "ui/helpers/WidgetHelpers.h"

void UIHopaeReinforceEffect::ShowEffect(const std::string& spriteKey, std::function<void()> endCallback) {
    // Starting again before the end replaces the callback, so the earlier one isn't called.
    _endCallback = std::move(endCallback);
    SetActive(true);
    ExtensionMethod::SetSprite(*_hopae, spriteKey);
    _obj->SetActive(false);
    UpdateColor(0);
    _ani.Restart(*this, Ani());
}

void UIHopaeReinforceEffect::SetSprite(std::shared_ptr<const Sprite> sprite) {
    _hopae->sprite = std::move(sprite);
}

Routine UIHopaeReinforceEffect::Ani() {
    co_await EndOfFrame();  // only then the picture has its size
    for (const auto& spark : _reSizeObjs) spark->SetSizeDelta(_targetImage->Size());
    _obj->SetActive(true);
    // The last step can pass 1, so the curves must bear a progress slightly above it. With
    // _maxTime at 0 the loop is skipped.
    for (float time = 0; time < _maxTime;) {
        co_await NextFrame();
        time += Clock::DeltaTime();
        UpdateColor(time / _maxTime);
    }
    End();
}

void UIHopaeReinforceEffect::UpdateColor(float progress) {
    ExtensionMethod::SetAlpha(*_hopae, _hopaeCurve(progress));
    ExtensionMethod::SetAlpha(*_dim, _dimCurve(progress));
}

void UIHopaeReinforceEffect::End() {
    _obj->SetActive(false);
    SetActive(false);
    // The member is emptied before the call, so a callback may start the effect again without
    // losing its new callback.
    Call(std::exchange(_endCallback, nullptr));
}
