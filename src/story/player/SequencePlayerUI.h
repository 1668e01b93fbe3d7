#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class CanvasGroup;
class ExImage;
class ExTMPUI;
class Image;
class StoryNameInput;
struct Sequence_TableData;

// The words of the story player: who speaks, the line letter by letter, titles, places and answers, the
// buttons at the top, and the automatic play. It also darkens the picture and plays the sounds of a step.
//
// A step shows until `IsPlay` falls: by a tap, after its time or a dissolve, by an answer, or on automatic
// play.
class SequencePlayerUI final : public Component {
public:
    // The step where a new player names himself. Read again later, it is only a line.
    static bool AsksForName(const Sequence_TableData& row);

    // Before a story, and between two.
    void Init();
    void Play(const Sequence_TableData& row, bool hasSkipPoint, bool isSkipped);
    // The step is over, however that came.
    void EndRow();

    bool IsPlay() const { return _isPlay; }
    bool IsOption() const { return _isOption; }
    bool IsAuto() const { return _isAuto; }
    // The line stands there completely.
    bool IsTextPlayEnd() const { return _textPlayEnd; }
    // Shows the rest of the line, and then the answers.
    void TextFinish();
    // Goes on unless the step ends by itself.
    void Next();

    void OnClickAuto();
    void ForceAutoOff();
    void SetAlpha(float alpha);

    FIELDS(SequencePlayerUI, _mainContant, _dim, _textBox, _textField, _subtitleObject, _subtitleTextTmp,
           _nameField, _nameText, _optionField, _optionButton, _optionText, _placeNameField, _placeName,
           _title, _titleText, _next, _buttons, _autoOn, _autoOff, _storyNameInput)
    OPERATIONS(SequencePlayerUI, OnClickAuto)

private:
    Routine PlayRow(const Sequence_TableData& row);
    Routine Dissolve(const Sequence_TableData& row);
    Routine TextPlay(const Sequence_TableData& row);
    Routine PlaceNamePlay(std::string textId);
    Routine AutoWait();
    Routine FadeDim(float to, float speed);
    void PlaySounds(const Sequence_TableData& row);
    void ShowSpeaker(const Sequence_TableData& row);
    void ShowTitle(const Sequence_TableData& row);
    void CompleteText();
    void ShowOptions();
    void UpdateAuto();
    ExTMPUI& LineOf(const Sequence_TableData& row) const;

    Ref<CanvasGroup> _mainContant;
    Ref<Image> _dim;  // dissolves the whole picture
    Ref<Object> _textBox;
    Ref<ExTMPUI> _textField;
    Ref<Object> _subtitleObject;
    Ref<ExTMPUI> _subtitleTextTmp;
    Ref<Object> _nameField;
    Ref<ExTMPUI> _nameText;
    Ref<Object> _optionField;
    std::vector<Ref<Object>> _optionButton;
    std::vector<Ref<ExTMPUI>> _optionText;
    Ref<CanvasGroup> _placeNameField;
    Ref<ExTMPUI> _placeName;
    Ref<ExImage> _title;
    Ref<ExTMPUI> _titleText;
    Ref<Object> _next;     // a tap goes on
    Ref<Object> _buttons;  // log, automatic play and skip
    Ref<Object> _autoOn;
    Ref<Object> _autoOff;
    Ref<StoryNameInput> _storyNameInput;

    const Sequence_TableData* _row = nullptr;
    bool _isPlay = false;
    bool _isOption = false;
    bool _isAuto = false;
    bool _textPlayEnd = false;
    bool _hasNarrationSound = false;
    std::string _lastEffectSoundKey;
    std::string _lastNarrationKey;
    RoutineSlot _play;
    RoutineSlot _text;
    RoutineSlot _auto;
    RoutineSlot _place;
};
