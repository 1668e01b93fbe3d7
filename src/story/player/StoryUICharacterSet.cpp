/*
 * Brings a story's character from the data of one step to the next. Initialize makes the portrait
 * and forgets the last look; SetData then sets only what differs from that look, while dissolve,
 * movement, size and overlay are applied each time. Fading and walking have a routine slot each,
 * so both can run together. Without a remembered look the next data counts as a first appearance.
 */
#include "story/player/StoryUICharacterSet.h"

#include "core/Cases.h"
#include "core/ResourceManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"
#include "engine/ui/RectTransform.h"
#include "story/player/SequenceCharacter.h"
#include "tables/screens/Sequence_Table.h"

#include <glm/common.hpp>

#include <cmath>

using Consts::CHARACTER_POSITION;

void StoryUICharacterSet::Initialize(const std::string& portraitKey, SequencePlayer& stage) {
    // The old portrait is released before its pointer is overwritten. If none can be created,
    // SetData does nothing.
    Dispose();
    _character = SequenceCharacter::Create(portraitKey, GetObject(), &stage);
    // Wholly dark at first, so that a first step of type 10 comes up from the dark.
    if (_character) _character->SetColorBlack(1);
    _look.reset();
}

void StoryUICharacterSet::Dispose() {
    if (_character) ResourceManager::Instance()->ReleaseInstance(&_character->GetObject());
    _character = nullptr;
}

// Being hidden has cut short whatever moved.
void StoryUICharacterSet::OnDisabled() { _look.reset(); }

void StoryUICharacterSet::SetData(const SequenceCharacterData& data) {
    if (!_character) return;
    const Look look{data.body, data.custom, data.emotion, data.characterPos};
    if (!_look || _look->body != look.body) _character->SetBody(look.body);
    if (!_look || _look->custom != look.custom) _character->SetCustom(look.custom);
    if (!_look || _look->emotion != look.emotion) _character->SetEmotion(look.emotion);
    SetDissolve(data.dissolveType);
    if (!_look || _look->position != look.position) CharacterMove(look.position);
    // Stored only after CharacterMove, which takes an empty look as the sign that the character
    // has yet to enter.
    _look = look;

    _character->Play(data.character_movement);
    if (data.effect != Consts::CHARACTER_EFFECT::normal) _character->SetEffectAnimation(data.effect);
    // A size of zero or less counts as 1.
    _character->Scale().SetLocalScale(glm::vec3(data.size > 0 ? data.size : 1));
    _character->SetOveray(data.overlay);
}

// 1 and 2 stand in the shade or in the dark; 10 to 12 go to the light, the shade or the dark; 20 goes and 21
// comes. Any other stands in the light.
void StoryUICharacterSet::SetDissolve(int type) {
    constexpr float shade = 0.75f;
    // A fade still running would overwrite what is set below.
    _dissolve.Stop();
    const bool fades = type == 20 || type == 21;
    _character->BlackAlpha(fades);
    if (fades) {
        _character->SetColorBlack(0);
        const float to = type == 21 ? 1 : 0;
        // 21 runs from 0 to 1, 20 from 1 to 0.
        return Slide(_dissolve, 1 - to, to, [this](float alpha) { _character->SetAlphaBlack(alpha); });
    }
    const float black = CaseOf<float>(type, {{1, shade}, {2, 1}, {11, shade}, {12, 1}}, 0);
    // Type 1 is at 0.75 at once, while 11 gets there from the present darkness. 10 and unknown
    // types have 0 as their goal, but only 10 fades to it.
    if (type < 10 || type > 12) return _character->SetColorBlack(black);
    Slide(_dissolve, _character->GetColorBlack(), black,
          [this](float amount) { _character->SetColorBlack(amount); });
}

void StoryUICharacterSet::CharacterMove(CHARACTER_POSITION position) {
    using enum CHARACTER_POSITION;
    struct Place {
        float x;
        bool slides;
    };
    // Each place has a pair that differs only in whether the character slides there. A position
    // not listed leaves him where he is.
    const auto place = CaseOf<std::optional<Place>>(position,
                                                    {{OutLeft_stand, Place{-2000, false}},
                                                     {OutRight_stand, Place{2000, false}},
                                                     {Left_stand, Place{-640, false}},
                                                     {Left_move, Place{-640, true}},
                                                     {LeftMiddle_stand, Place{-445, false}},
                                                     {LeftMiddle_move, Place{-445, true}},
                                                     {Middle_stand, Place{0, false}},
                                                     {Middle_move, Place{0, true}},
                                                     {RightMiddle_stand, Place{445, false}},
                                                     {RightMiddle_move, Place{445, true}},
                                                     {Right_stand, Place{640, false}},
                                                     {Right_move, Place{640, true}},
                                                     {OutLeft_move, Place{-2000, true}},
                                                     {OutRight_move, Place{2000, true}}},
                                                    std::nullopt);
    // Whoever is on the way there arrives, also when the player reads faster.
    if (!place || (_move.Running() && place->x == _target)) return;
    // Needed for a standing place too, or the old slide would carry the character off again in the
    // next frame.
    _move.Stop();
    // Set before Entrance, which reads its sign.
    _target = place->x;
    if (!place->slides) return SetPositionX(_target);
    // A character already seen walks from where he is, even in the middle of another slide; a new
    // one starts outside the stage.
    Slide(_move, _look ? GetTransform().LocalPosition().x : Entrance(), _target,
          [this](float x) { SetPositionX(x); });
}

// Just beyond the edge of the stage that is nearer to where the character will stand.
float StoryUICharacterSet::Entrance() const {
    const float stage = RectTransform::Of(*GetObject().Parent()).Width();
    // On a stage 1920 wide, a character 600 wide starts at -1260 for -640 and at 1260 for 640. A
    // target of 0 counts as positive, so he comes to the middle from the right.
    return std::copysign((stage + RectTransform::Of(GetObject()).Width()) / 2, _target);
}

void StoryUICharacterSet::SetPositionX(float x) {
    glm::vec3 position = GetTransform().LocalPosition();
    position.x = x;
    GetTransform().SetLocalPosition(position);
}

void StoryUICharacterSet::Slide(RoutineSlot& slot, float from, float to, std::function<void(float)> apply) {
    constexpr float seconds = 1.0f / 3;
    // Runs on unscaled time, so a slowed game clock doesn't stretch it. The function is captured
    // by value because the routine outlives this call.
    slot.Restart(*this, Tween(seconds, Clock::UnscaledDeltaTime,
                              [=](float share) { apply(glm::mix(from, to, share)); }));
}
