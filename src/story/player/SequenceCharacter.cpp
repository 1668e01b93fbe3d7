/*
 * Builds a portrait from layers of an atlas and changes its face, body, movement and light. The
 * face is either fixed or driven by the blinking routine, which has to be stopped and started with
 * each change of mood. Colour comes from two values, a tint and a darkness, which are always
 * combined in one place. For fading, the layers give way to a single picture made by the
 * CharacterImageViewer.
 */
#include "story/player/SequenceCharacter.h"

#include "core/Cases.h"
#include "core/ResourceManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/window/Window.h"
#include "story/player/CharacterImageViewer.h"
#include "story/player/SequencePlayer.h"
#include "ui/helpers/WidgetHelpers.h"

namespace {

constexpr const char* UsualFace = "normal";

}  // namespace

SequenceCharacter* SequenceCharacter::Create(const std::string& tid, Object& parent, SequencePlayer* stage) {
    const std::string key = tid + "_Sequence";
    if (!Assets::Current().Exists(key)) return nullptr;
    Object* instance = ResourceManager::Instance()->Instantiate(key, &parent);
    auto* portrait = instance ? instance->Get<SequenceCharacter>() : nullptr;
    // A prefab without this component is given back at once, so callers get either a whole
    // portrait or none.
    if (!portrait) {
        ResourceManager::Instance()->ReleaseInstance(instance);
        return nullptr;
    }
    portrait->_sequencePlayer = stage;
    // Other threads decode it until it is first drawn.
    if (const auto body = portrait->Layer("body0"); body && body->picture && Window::Current())
        body->picture->Prepare();
    portrait->SetBody(0);
    portrait->SetCustom(0);
    portrait->SetEmotion(UsualFace);
    return portrait;
}

std::shared_ptr<const Sprite> SequenceCharacter::Layer(const std::string& name) const {
    return _layers ? _layers->Find(name) : nullptr;
}

void SequenceCharacter::SetEmotion(const std::string& emotion) {
    auto face = Layer(emotion);
    // Must be worked out before the next line moves the face away. A missing face counts as the
    // usual one, which blinks.
    _blinks = emotion == UsualFace || !face;
    _emotionImage->sprite = face ? std::move(face) : Layer(UsualFace);
    // An old routine would go on putting the usual face and its lids over the new mood.
    _blink.Stop();
    if (_blinks) _blink.Restart(*this, Blink());
}

void SequenceCharacter::SetBody(int number) {
    auto body = Layer("body" + std::to_string(number));
    _characterImage->sprite = body ? std::move(body) : Layer("body0");
}

void SequenceCharacter::SetCustom(int number) {
    _customImage->sprite = Layer("custom" + std::to_string(number));
    _customImage->SetActive(_customImage->sprite != nullptr);
}

// Every few seconds, and now and then twice. The lids are faces of their own.
Routine SequenceCharacter::Blink() {
    const auto open = Layer(UsualFace), half = Layer("eyes1"), shut = Layer("eyes2");
    // A portrait that lacks either lid doesn't blink at all.
    if (!half || !shut) co_return;
    co_await RealSeconds(0.5f);
    while (true) {
        co_await RealSeconds(Random::Range(3.0f, 10.0f));
        // Three times in ten it blinks twice. One blink takes 0.13 seconds, two with the pause
        // between them 0.31.
        for (int left = Random::Value() <= 0.3f ? 2 : 1; left > 0; --left) {
            for (const auto& [frame, seconds] : {std::pair(half, 0.015f), {shut, 0.1f}, {half, 0.015f}}) {
                _emotionImage->sprite = frame;
                co_await RealSeconds(seconds);
            }
            _emotionImage->sprite = open;
            if (left > 1) co_await RealSeconds(0.05f);
        }
    }
}

// A step that asks for nothing lets a jump end, and brings up again whoever has sunk.
void SequenceCharacter::Play(Consts::CHARACTER_MOVEMENT movement) {
    using enum Consts::CHARACTER_MOVEMENT;
    if (movement != None || _animator->CurrentState().name == NameOf(Under_Down))
        _animator->Play(NameOf(movement), 0, 0);
}

void SequenceCharacter::SetEffectAnimation(Consts::CHARACTER_EFFECT effect) {
    const std::string name = NameOf(effect);
    // An effect without a picture of its own leaves the last one in the sign, and the animation
    // plays all the same.
    if (const std::string sign = "story/" + name; Assets::Current().Exists(sign))
        ExtensionMethod::SetSprite(*_sign, sign);
    _animator->Play(name, 1, 0);
}

void SequenceCharacter::SetColorBlack(float amount) {
    _black = amount;
    UpdateColour();
}

void SequenceCharacter::UpdateColour() {
    // With a tint of 0.5 and a darkness of 0.4 the light is 0.3. The alpha of each layer is kept,
    // so light and fading don't disturb each other.
    const glm::vec3 light = _tint * (1 - _black);
    for (Image* layer : {_characterImage.Get(), _emotionImage.Get(), _customImage.Get()})
        layer->colour = glm::vec4(light, layer->colour.a);
    _characterImageViewer->SetLight(light);
}

void SequenceCharacter::BlackAlpha(bool asOnePicture) {
    // Disabled rather than made inactive, since ViewOn leaves out layers that aren't active in the
    // hierarchy.
    for (Image* layer : {_characterImage.Get(), _emotionImage.Get(), _customImage.Get()})
        layer->SetEnabled(!asOnePicture);
    if (!asOnePicture) return _characterImageViewer->ViewOff();
    // The body comes first because it gives the picture its size; face and custom layer are
    // painted over it in this order.
    _characterImageViewer->ViewOn({_characterImage, _emotionImage, _customImage});
}

void SequenceCharacter::SetAlphaBlack(float alpha) { _characterImageViewer->SetAlpha(alpha); }

void SequenceCharacter::SetOveray(int overlay) {
    // Other numbers change nothing, so the last overlay stays.
    if (overlay < 0 || overlay > 5) return;
    if (overlay == 3) _black = 0;
    // 0 and 4 aren't listed and get the plain white tint; what sets 4 apart is the aura below.
    _tint = CaseOf<glm::vec3>(
        overlay,
        {{1, {0.5f, 0.78f, 1}}, {2, glm::vec3(0.5f)}, {3, {0.4f, 0.46f, 0.75f}}, {5, {0.8f, 0.34f, 0.38f}}},
        glm::vec3(1));
    UpdateColour();
    TakeAura(overlay == 4);
}

void SequenceCharacter::TakeAura(bool wears) {
    // Does nothing when the aura is already as wanted, so that a repeated overlay doesn't borrow a
    // second one. Without a SequencePlayer there is none to lend.
    if (!_sequencePlayer || wears == static_cast<bool>(_darkAura)) return;
    if (!wears) {
        // It goes back to the pool before the reference is dropped, as it is only borrowed.
        _sequencePlayer->PoolDarkAura(*_darkAura);
        _darkAura = nullptr;
        return;
    }
    _darkAura = _sequencePlayer->GetDarkAura();
    _darkAura->SetParent(&_animator->GetObject(), false);
    _darkAura->SetAsFirstSibling();
    _darkAura->SetActive(true);
}

// Hiding it has ended the blinking.
void SequenceCharacter::OnEnabled() {
    if (_blinks) _blink.Restart(*this, Blink());
}
