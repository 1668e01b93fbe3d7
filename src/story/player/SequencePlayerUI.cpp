/*
 * Shows the words of one step and decides when the step is over. `Play` starts a routine that
 * dissolves or clears the screen, then starts the sounds and shows the speaker, and leaves the
 * typing to a second routine. `_isPlay` tells whether the step still runs: timed and dissolving
 * steps clear it themselves, the others wait for `Next`, automatic play or an entered name. The
 * row is kept by pointer and by reference, so it has to live until `EndRow`.
 */
#include "story/player/SequencePlayerUI.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "state/account/AccountName.h"
#include "story/player/StoryNameInput.h"
#include "story/player/TypedLine.h"
#include "tables/screens/SequenceRows.h"
#include "ui/SceneManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <array>

using enum Consts::SEQUENCE_TYPE;

namespace {

// Whoever taps through a story in his own rhythm hasn't read the answers that his finger lies on.
constexpr double PauseBeforeAnswers = 0.8;

// From the picture into a colour or out of it, and how much of the opacity changes in a second.
struct DissolveLook {
    const char* colour;
    float from;
    float speed;
};

// An entry with 0 and 2 goes from clear to the full colour in half a second; one with 1 and 4
// starts covered and clears in a quarter.
DissolveLook LookOf(Consts::DISSOLVE_TYPE type) {
    // In the order of DISSOLVE_TYPE.
    constexpr std::array<DissolveLook, 13> looks = {{{"#000000", 0, 0},
                                                     {"#FFFFFF", 0, 4},
                                                     {"#FFFFFF", 1, 4},
                                                     {"#FFFFFF", 0, 2},
                                                     {"#FFFFFF", 1, 2},
                                                     {"#000000", 0, 2},
                                                     {"#000000", 1, 2},
                                                     {"#000000", 0, 4},
                                                     {"#000000", 1, 4},
                                                     {"#DB0000", 0, 2},
                                                     {"#DB0000", 1, 2},
                                                     {"#DB0000", 0, 4},
                                                     {"#DB0000", 1, 4}}};
    // A type beyond the table throws here instead of reading past its end.
    return looks.at(static_cast<std::size_t>(type));
}

std::string Words(const std::string& textId) {
    return textId.empty() ? "" : WithAccountName(ExtensionMethod::ToTableText(textId));
}

}  // namespace

bool SequencePlayerUI::AsksForName(const Sequence_TableData& row) {
    // Outside the prologue an `Input` step opens no field, and `Next` can end it.
    return row.sequence_type == Input && SceneManager::Current() == SceneState::PrologueSequence;
}

void SequencePlayerUI::Init() {
    // Comes first, because its routines could still change the parts that are reset below.
    EndRow();
    // A place name may outlast its step, so `EndRow` lets it run and it has to be stopped here.
    _place.Stop();
    _dim->colour.a = 0;
    for (const Ref<Object>& part : {_buttons, _textBox, _subtitleObject}) part->SetActive(false);
    _placeNameField->SetActive(false);
    SetAlpha(1);
    UpdateAuto();
}

void SequencePlayerUI::Play(const Sequence_TableData& row, bool hasSkipPoint, bool isSkipped) {
    _row = &row;
    _isPlay = true;
    _isOption = row.sequence_type == Option;
    _textPlayEnd = false;
    // Where there is a skip point, a normal step doesn't bring the buttons up; it only keeps them
    // if they show already. A dissolve or a skip hides them on every type of step.
    const bool hasButtons = row.sequence_type == Option || row.sequence_type == Subtitle ||
                            (row.sequence_type == Normal && (!hasSkipPoint || _buttons->ActiveSelf()));
    _buttons->SetActive(hasButtons && row.dissolve_type == Consts::DISSOLVE_TYPE::None && !isSkipped);
    _play.Restart(*this, PlayRow(row));
    // Needs the fields set above, and starts the reading time for this step.
    UpdateAuto();
}

void SequencePlayerUI::EndRow() {
    // These routines read the row, so they stop before it is forgotten.
    for (RoutineSlot* routine : {&_play, &_text, &_auto}) routine->Stop();
    // The voice is cut off with its step, while an effect sound may play on into the next.
    if (!_lastNarrationKey.empty())
        AudioManager::Instance()->StopAudioEndEvent(std::exchange(_lastNarrationKey, {}));
    _hasNarrationSound = _isPlay = _isOption = false;
    _row = nullptr;
    _optionField->SetActive(false);
    _next->SetActive(false);
    _title->SetActive(false);
    _storyNameInput->Close();
}

Routine SequencePlayerUI::PlayRow(const Sequence_TableData& row) {
    const bool dissolves = row.dissolve_type != Consts::DISSOLVE_TYPE::None;
    const bool isTimed = row.sequence_next_if == Consts::SEQUENCE_NEXT_IF::Time;
    // Without a dissolve, the colour that an earlier one left is cleared first. If there is none,
    // the fade is over without waiting a frame.
    if (dissolves)
        co_await Dissolve(row);
    else
        co_await FadeDim(0, 2);
    PlaySounds(row);
    if (!row.place_name.empty()) _place.Restart(*this, PlaceNamePlay(row.place_name));
    ShowTitle(row);
    ShowSpeaker(row);
    _text.Restart(*this, TextPlay(row));
    if (AsksForName(row)) {
        // The story is about the name from here on, so nothing else ends the step.
        _storyNameInput->Show([this] { _isPlay = false; });
        co_return;
    }
    // A step that has neither a time nor a dissolve is ended from outside this routine.
    if (!isTimed && !dissolves) co_return;
    // On a timed step the clock decides, even if the line is still being typed. An untimed
    // dissolve needs no tap and ends once its line is complete.
    if (!dissolves)
        co_await RealSeconds(row.delay_time);
    else if (!isTimed && !_textPlayEnd)
        co_await Until([this] { return _textPlayEnd; });
    _isPlay = false;
}

// On a timed step its length counts: of 2 seconds the dissolve takes one.
Routine SequencePlayerUI::Dissolve(const Sequence_TableData& row) {
    const DissolveLook look = LookOf(row.dissolve_type);
    ExtensionMethod::SetColor(*_dim, look.colour);
    _dim->colour.a = look.from;
    const bool isTimed = row.sequence_next_if == Consts::SEQUENCE_NEXT_IF::Time;
    // A length of zero can't be divided by, so the colour jumps to its final opacity.
    if (isTimed && row.delay_time <= 0) {
        _dim->colour.a = 1 - look.from;
        co_return;
    }
    co_await FadeDim(1 - look.from, isTimed ? 2 / row.delay_time : look.speed);
}

Routine SequencePlayerUI::FadeDim(float to, float speed) {
    // The exact comparison works because each step is cut off at `to`: from 0.9, a step of 0.2
    // towards 1 gives 1 and not 1.1.
    while (_dim->colour.a != to) {
        co_await NextFrame();
        const float step = speed * Clock::UnscaledDeltaTime();
        _dim->colour.a =
            to > _dim->colour.a ? std::min(_dim->colour.a + step, to) : std::max(_dim->colour.a - step, to);
    }
}

void SequencePlayerUI::PlaySounds(const Sequence_TableData& row) {
    AudioManager& audio = *AudioManager::Instance();
    if (!row.effect_sound.empty()) {
        // One effect sound at a time: a new one silences the last.
        if (!_lastEffectSoundKey.empty()) audio.StopAudio(_lastEffectSoundKey);
        _lastEffectSoundKey = row.effect_sound;
        audio.PlayAudioEndEvent(row.effect_sound, Guard(this, [this, key = row.effect_sound] {
                                    // The end of an old sound may be reported after a new one has
                                    // begun. The key that was captured then differs, and the new
                                    // one is kept.
                                    if (_lastEffectSoundKey == key) _lastEffectSoundKey.clear();
                                }));
    }
    if (row.narration_sound.empty()) return;
    // Set before the sound starts, so that an end reported within the call below still clears it.
    _hasNarrationSound = true;
    // The converted key is kept, since `EndRow` has to stop the same clip that was played.
    _lastNarrationKey = audio.ConvertLanClip(row.narration_sound);
    audio.PlayAudioEndEvent(_lastNarrationKey, Guard(this, [this] { _hasNarrationSound = false; }));
}

void SequencePlayerUI::ShowTitle(const Sequence_TableData& row) {
    if (row.sequence_type != Title) return;
    _title->SetActive(true);
    ExtensionMethod::SetSprite(*_title, row.title_img);
    _titleText->SetText(Words(row.title_name));
}

void SequencePlayerUI::ShowSpeaker(const Sequence_TableData& row) {
    // A step without a line hides both boxes; otherwise the type picks one of them.
    const bool speaks = !row.narration_text_id.empty();
    _textBox->SetActive(speaks && row.sequence_type != Subtitle);
    _subtitleObject->SetActive(speaks && row.sequence_type == Subtitle);
    _nameField->SetActive(!row.target_text_id.empty());
    _nameText->SetText(Words(row.target_text_id));
}

ExTMPUI& SequencePlayerUI::LineOf(const Sequence_TableData& row) const {
    return row.sequence_type == Subtitle ? *_subtitleTextTmp : *_textField;
}

Routine SequencePlayerUI::TextPlay(const Sequence_TableData& row) {
    if (!row.narration_text_id.empty()) {
        co_await TypeLine(&LineOf(row), Words(row.narration_text_id));
        if (_isOption) {
            // The answers wait for a tap, or come by themselves on automatic play.
            _next->SetActive(true);
            // On manual play this waits until `TextFinish` stops the routine and brings the
            // answers. Switching to automatic play lets it go on.
            co_await Until([this] { return _isAuto; });
            co_await RealSeconds(1);
        }
    }
    CompleteText();
}

void SequencePlayerUI::TextFinish() {
    // Once the text is complete this does nothing, so the answers aren't set up twice.
    if (!_text.Running()) return;
    _text.Stop();
    CompleteText();
}

void SequencePlayerUI::CompleteText() {
    _textPlayEnd = true;
    // A line that was cut short stands there only in part, so it is written out in full.
    if (!_row->narration_text_id.empty()) ShowLine(LineOf(*_row), Words(_row->narration_text_id));
    if (_isOption) ShowOptions();
    // Shown only where a click is what ends the step.
    _next->SetActive(!_isOption && !AsksForName(*_row) &&
                     _row->sequence_next_if == Consts::SEQUENCE_NEXT_IF::click);
}

void SequencePlayerUI::ShowOptions() {
    if (EventSystem* events = EventSystem::Current()) events->Taps().WaitForPause(PauseBeforeAnswers);
    // Buttons and answers are matched by index, so there may be no more buttons than the three
    // entries here. An empty id hides its button.
    const std::string* options[] = {&_row->option_id_1, &_row->option_id_2, &_row->option_id_3};
    _optionField->SetActive(true);
    for (std::size_t i = 0; i < _optionButton.size(); ++i) {
        _optionButton[i]->SetActive(!options[i]->empty());
        _optionText[i]->SetText(Words(*options[i]));
    }
}

// The id is taken by value, because this goes on after its row has ended. Half a second in, three
// seconds of rest and half a second out make about four in all.
Routine SequencePlayerUI::PlaceNamePlay(std::string textId) {
    const auto fade = [this](float to) -> bool {
        const float step = 2 * Clock::UnscaledDeltaTime();
        _placeNameField->alpha = to > 0 ? std::min(_placeNameField->alpha + step, to)
                                        : std::max(_placeNameField->alpha - step, to);
        return _placeNameField->alpha == to;
    };
    _placeName->SetText(Words(textId));
    _placeNameField->alpha = 0;
    _placeNameField->SetActive(true);
    do co_await NextFrame();
    while (!fade(1));
    co_await RealSeconds(3);
    do co_await NextFrame();
    while (!fade(0));
    _placeNameField->SetActive(false);
}

// Automatic play goes on by itself, but for a step that asks for something.
void SequencePlayerUI::Next() {
    // On automatic play `AutoWait` ends the step and a call here changes nothing. `Input` is the
    // exception, as `UpdateAuto` starts no wait for it.
    if (_row && !AsksForName(*_row) && (!_isAuto || _row->sequence_type == Input)) _isPlay = false;
}

void SequencePlayerUI::OnClickAuto() {
    _isAuto = !_isAuto;
    UpdateAuto();
}

void SequencePlayerUI::ForceAutoOff() {
    _isAuto = false;
    UpdateAuto();
}

void SequencePlayerUI::UpdateAuto() {
    _autoOn->SetActive(_isAuto);
    _autoOff->SetActive(!_isAuto);
    // The wait starts over at each call, so switching automatic play on late still leaves the full
    // time to read.
    _auto.Stop();
    // `_row` is read only while `_isPlay` holds, since it is null between steps. Answers need a
    // choice and timed steps end by themselves, so neither gets a wait.
    const bool goesOn = _isPlay && !_isOption && _row->sequence_type != Input &&
                        _row->sequence_next_if == Consts::SEQUENCE_NEXT_IF::click;
    if (_isAuto && goesOn) _auto.Restart(*this, AutoWait());
}

// Leaves time to read, once the line stands there and the voice has said it.
Routine SequencePlayerUI::AutoWait() {
    // `PlaySounds` runs before the typing starts, so when the line is complete a voice has already
    // been noted and is waited for.
    co_await Until([this] { return _textPlayEnd && !_hasNarrationSound; });
    co_await RealSeconds(2);
    _isPlay = false;
}

void SequencePlayerUI::SetAlpha(float alpha) { _mainContant->alpha = alpha; }
