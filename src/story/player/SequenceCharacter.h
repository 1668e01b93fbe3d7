#pragma once

#include "core/consts/Story.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Object.h"
#include "engine/ui/SpriteAtlas.h"

#include <functional>
#include <string>

class Animator;
class CharacterImageViewer;
class Image;
class SequencePlayer;

// The large portrait of a hero or monster, as stories, the arena and the collection show it: a body, a face
// that changes with the mood and blinks, and small signs of what the character feels. `portraits.py` draws
// its layers.
//
//     auto* portrait = SequenceCharacter::Create("CH_raraze_01", *_defeatCHparent);
//     if (portrait) portrait->SetEmotion("angry");
class SequenceCharacter final : public Component {
public:
    // Stands with its feet on the lower edge of the parent, in the middle. None when there is no such
    // portrait.
    static SequenceCharacter* Create(const std::string& tid, Object& parent, SequencePlayer* stage = nullptr);

    // A face that the portrait lacks is the usual one, "normal", which also blinks.
    void SetEmotion(const std::string& emotion);
    // Of a number that it lacks, the first body is shown, and nothing for the custom layer.
    void SetBody(int number);
    void SetCustom(int number);

    void Play(Consts::CHARACTER_MOVEMENT movement);
    void SetEffectAnimation(Consts::CHARACTER_EFFECT effect);

    // How dark it is: 0 as it is, 1 a black shape.
    void SetColorBlack(float amount);
    float GetColorBlack() const { return _black; }
    // To be faded as a whole the portrait has to be one picture; each of its layers would show what lies
    // below it.
    void BlackAlpha(bool asOnePicture);
    void SetAlphaBlack(float alpha);
    // 1 a projection, 2 in the dusk, 3 a cold and 5 an angry enemy, 4 with a dark aura, 0 nothing of these.
    void SetOveray(int overlay);

    // The node that a story scales.
    Transform& Scale() const { return _scale->GetTransform(); }
    Image* EmotionImage() const { return _emotionImage; }

    void OnEnabled() override;

    FIELDS(SequenceCharacter, _layers, _scale, _characterImage, _emotionImage, _customImage, _animator,
           _characterImageViewer, _sign)

private:
    std::shared_ptr<const Sprite> Layer(const std::string& name) const;
    Routine Blink();
    void UpdateColour();
    void TakeAura(bool wears);

    AssetRef<SpriteAtlas> _layers;
    Ref<Object> _scale;
    Ref<Image> _characterImage;
    Ref<Image> _emotionImage;
    Ref<Image> _customImage;
    Ref<Animator> _animator;
    Ref<CharacterImageViewer> _characterImageViewer;
    Ref<Image> _sign;  // beside the head

    Ref<SequencePlayer> _sequencePlayer;  // lends the dark aura
    Ref<Object> _darkAura;
    glm::vec3 _tint{1};
    float _black = 0;
    bool _blinks = false;
    RoutineSlot _blink;
};
