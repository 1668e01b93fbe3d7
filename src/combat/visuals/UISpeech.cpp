/*
 * Runs speeches as a queue of routines, one for each text, that take turns by a shared pair of
 * counters. Enqueue switches the object on and starts Say, which hides the body, waits out the
 * delay, fills in the text, shows the body and waits again; the last routine closes the object.
 * The bubble's fill also fits its body to the text, and the bubble follows its target every late
 * frame. The box's fill sets the text and, where a speaker is given, his name and portrait.
 */
#include "combat/visuals/UISpeech.h"

#include "combat/units/AIModule.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Log.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/WidgetHelpers.h"

#include <algorithm>

void TimedSpeech::Close() {
    // The reset is called directly as well, so it does not depend on the engine reporting the
    // change; running it twice changes nothing.
    SetActive(false);
    OnDisabled();
}

void TimedSpeech::OnDisabled() {
    // Stopping the routines and zeroing the counters belong together: a routine left over would
    // wait for a turn from the old count.
    StopAllRoutines();
    Activated = false;
    _queued = _finished = 0;
}

void TimedSpeech::Enqueue(Object& body, std::function<void()> fill, int displayTime, int delayTime) {
    SetActive(true);
    Activated = StartRoutine(Say(&body, std::move(fill), displayTime, delayTime)).Running();
}

Routine TimedSpeech::Say(Ref<Object> body, std::function<void()> fill, int displayTime, int delayTime) {
    // The turn is the number of texts queued before this one. With two ahead it is 2, and the wait
    // ends once two have finished.
    for (const int turn = _queued++; _finished < turn;) co_await NextFrame();
    // The body goes off even without a delay, so that switching it on below shows it anew.
    body->SetActive(false);
    if (delayTime > 0) co_await Seconds(static_cast<float>(delayTime) * 0.001f);
    fill();
    body->SetActive(true);
    co_await Seconds(static_cast<float>(displayTime) * 0.001f);
    // Texts added meanwhile have raised the queued count, so the two are equal only when nobody
    // waits any more. Close stops all routines, this one too, and therefore comes last.
    if (++_finished == _queued) Close();
}

void UISpeech::Show(Object& target, const std::string& text, int displayTime, int delayTime) {
    _target = &target;
    _offset = _pivotPos;
    // Over a unit with a head pivot the bubble floats 0.5 above that pivot: a pivot at height 3.2
    // on a unit at 1.0 gives an offset of 2.7. Other targets keep the height of _pivotPos.
    if (const auto* unit = target.GetInChildren<AIModule>(); unit && unit->HeadPivot)
        _offset.y = unit->HeadPivot->GetTransform().Position().y - target.GetTransform().Position().y + 0.5f;
    Enqueue(*_parentObj, [this, text] { Fill(text); }, displayTime, delayTime);
}

void UISpeech::Fill(const std::string& text) {
    // Counts line breaks, not lines: three lines have two breaks and rise by 0.4.
    _lift = static_cast<float>(std::ranges::count(text, '\n')) * 0.2f;
    _messageTMP->SetText(text);
    // The preferred size depends on the text, so it is read after the text is set. A padding of 34
    // adds 68 to the width and 34 to the height.
    _body->SetSizeDelta(_messageTMP->PreferredSize() + glm::vec2(2 * _paddingSize, _paddingSize));
}

void UISpeech::OnLateFrame() {
    if (!_target) return;
    // A place may be hidden and speak all the same.
    if (const auto* unit = _target->Get<AIModule>(); unit && !unit->ActiveInHierarchy()) return Close();
    GetTransform().SetPosition(_target->GetTransform().Position() + _offset + glm::vec3(0, _lift, 0));
    if (const Camera* camera = Camera::Main()) GetTransform().SetRotation(camera->GetTransform().Rotation());
}

void UISpeechBox::Show(const std::string& speakerTid, const std::string& text, int displayTime,
                       int delayTime) {
    _speechId = speakerTid;
    // The id and the text are captured as copies, because the fill may run long after this call
    // has returned.
    const auto fill = [this, speakerTid, text] {
        SetSpeaker(speakerTid);
        _messageTMP->SetText(text);
    };
    Enqueue(*_animatorObj, fill, displayTime, delayTime);
}

void UISpeechBox::Show(const std::string& text, int displayTime, int delayTime) {
    Enqueue(*_animatorObj, [this, text] { _messageTMP->SetText(text); }, displayTime, delayTime);
}

void UISpeechBox::Show(const std::string& heroTid, const std::string& textId) {
    // This way goes round the queue: the text is set at once, and no routine is started that would
    // end it.
    if (!TutorialSpeechBoxInit(heroTid, textId)) return;
    SetActive(true);
    _animatorObj->SetActive(true);
}

bool UISpeechBox::TutorialSpeechBoxInit(const std::string& heroTid, const std::string& textId) {
    // An id outside the hero table is turned down before anything in the box has changed.
    if (!TableManager::Instance()->Character_PC_Table().TryGetData(heroTid)) return false;
    SetSpeaker(heroTid);
    _messageTMP->SetText(ExtensionMethod::ToTableText(textId));
    return true;
}

void UISpeechBox::SetSpeaker(const std::string& tid) {
    const auto* row = TableManager::Instance()->CharacterTableCombiner().GetData(tid);
    // For an unknown speaker the earlier name and portrait stay as they were.
    if (!row) return Log::Error("There is no character \"{}\" to speak", tid);
    _nameTMP->SetText(ExtensionMethod::ToTableText(row->str));
    const bool isHero = row->char_type == Consts::CHAR_TYPE::pc;
    ExtensionMethod::SetSprite(*_portraitImage, isHero ? row->char_icon_square_02 : row->char_icon);
}
