#pragma once

#include "engine/base/Fields.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class Animator;
class AudioClip;
class AudioSource;
class Image;
class UICardMatch;
struct Sprite;

// One card of the board. Two cards match when they have the same picture.
class UICard final : public Component {
public:
    void Setup(UICardMatch& board);
    void ChangeCard(std::shared_ptr<const Sprite> face);
    const std::string& Key() const { return _key; }
    bool IsOpen() const { return _isOpen; }

    void OnClickCard();
    void Hide();
    void Refresh() { _isOpen = false; }
    void PlayOpenSound();

    FIELDS(UICard, _image, _anim)
    OPERATIONS(UICard, OnClickCard)
    OPTIONAL_OPERATIONS(UICard, PlayOpenSound)

private:
    void Open();
    Routine CloseWhenHidden();

    Ref<Image> _image;
    Ref<Animator> _anim;
    Ref<UICardMatch> _uiCardMatch;
    std::string _key;
    bool _isOpen = false;
    RoutineSlot _closing;
};

// A game of pairs for the time of a download. It has no score and no end: a cleared board is dealt anew.
class UICardMatch final : public Component {
public:
    void Show();
    void OpenCard(UICard& card);
    void EndGame();
    void PlayOpenSound() { Play(_openAudio); }
    void PlaySuccessSound() { Play(_successAudio); }
    // Touches count for nothing meanwhile.
    bool IsWait() const { return _isWait; }

    void OnDisabled() override;

    FIELDS(UICardMatch, _bg, _uiCards, _animator, _audioSource, _openAudio, _successAudio, _startAudio,
           _clearAudio, _sprites)
    OPTIONAL_OPERATIONS(UICardMatch, EndGame)

private:
    void StartGame();
    void Shuffle();
    Routine StartSoon();
    Routine Judge(Ref<UICard> first, Ref<UICard> second);
    Routine ClearBoard();
    void Play(const AssetRef<AudioClip>& sound);

    Ref<Object> _bg;
    std::vector<Ref<UICard>> _uiCards;
    Ref<Animator> _animator;
    Ref<AudioSource> _audioSource;
    AssetRef<AudioClip> _openAudio;
    AssetRef<AudioClip> _successAudio;
    AssetRef<AudioClip> _startAudio;
    AssetRef<AudioClip> _clearAudio;
    std::vector<std::shared_ptr<const Sprite>> _sprites;

    std::vector<int> _indexList;  // the picture of each card
    Ref<UICard> _selectedCard;    // the first card of this turn
    int _successCount = 0;
    bool _playing = false;
    bool _isWait = false;
};
