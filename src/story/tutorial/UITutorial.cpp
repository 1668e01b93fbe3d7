/*
 * Shows, places and clears the parts of the tutorial's layer. `TutorialManager` shows it for a
 * step, then sets the darkness and adds what the step needs; `ResetUI` clears that before the next
 * one. Places of foreign widgets come from `PlaceOf`, which the arrow asks again in each late
 * frame. Touches come back through the click methods, which run a stored action or ask the manager
 * to skip.
 */
#include "story/tutorial/UITutorial.h"

#include "combat/visuals/UISpeech.h"
#include "core/Call.h"
#include "core/Cases.h"
#include "core/ResourceManager.h"
#include "core/input/InputManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "state/account/AccountName.h"
#include "story/player/TypedLine.h"
#include "story/tutorial/TutorialManager.h"
#include "ui/widgets/ExTMPUI.h"

void TutorialArrow::Show(const std::string& direction, glm::vec2 offset, Object& target) {
    // An unknown direction gives zero, which hides the arrow below. For "up" the angle is 90 + 90
    // = 180, which turns the picture over; for "down" it is -90 + 90 = 0.
    _way = CaseOf<glm::vec2, std::string_view>(
        direction, {{"up", {0, 1}}, {"down", {0, -1}}, {"right", {1, 0}}, {"left", {-1, 0}}}, glm::vec2(0));
    _offset = offset;
    _target = RectTransform::Find(target);
    // Its picture points down.
    GetTransform().SetLocalEulerAngles({0, 0, glm::degrees(std::atan2(_way.y, _way.x)) + 90});
    SetActive(_way != glm::vec2(0));
    // Places the arrow at once, so that it isn't seen where the last step left it.
    OnLateFrame();
}

void TutorialArrow::OnLateFrame() {
    const auto* overlay = GetInParent<UITutorial>();
    if (!_target || !overlay) return;
    constexpr float gap = 56;
    // The target may be on a canvas of another scale; this turns its size into the overlay's
    // units.
    const float scale = _target->GetTransform().Scale().x / overlay->GetTransform().Scale().x;
    // Half the target and the gap, along the way it points. For "right" and a width of 200 at
    // scale 1 that is 100 + 56, so the arrow stands 156 left of the middle.
    const glm::vec2 reach = _way * (_target->Size() * scale / 2.0f + gap);
    RectTransform::Of(GetObject()).SetAnchoredPosition(overlay->PlaceOf(_target) - reach + _offset);
}

UITutorial::UITutorial() {
    _uiType = UIType::Top;
    _useEscClose = false;
}

void UITutorial::Show(const UIOptions&) {
    InputManager::Instance()->SetIsTutorialing(true);
    // Each step says something else, with the same widgets.
    if (EventSystem* events = EventSystem::Current()) events->Taps().ForgetClickedBelow(GetObject());
    // This also takes the darkness away, so `SetDimmed` has to come after `Show`.
    ResetUI();
}

// A change of the scene takes the screen away without closing it.
void UITutorial::OnDisabled() {
    if (InputManager* input = InputManager::Instance()) input->SetIsTutorialing(false);
}

void UITutorial::ResetUI() {
    _uiSpeechBox->Close();
    _uiSpeechBox->SetActive(false);
    // The last sentence would otherwise go on typing into the label.
    _sequenceSpeechRoutine.Stop();
    _sequenceBoxObject->SetActive(false);
    _lightBoxObject->SetActive(false);
    _arrow->Close();
    _onClickedNext = nullptr;
    _touchButton->SetActive(false);
    SetDimmed(0);
    SetActiveSkipButton(false);
    BlockScreen(false);
}

void UITutorial::SetDimmed(float alpha) {
    // Both get the same value, so the dark keeps its strength when a window opens in it.
    _dimmedGroup->alpha = _lightBoxObject->alpha = alpha;
    _dimmedGroup->SetActive(alpha > 0);
}

void UITutorial::ShowLightBox(glm::vec2 place, glm::vec2 size, std::function<void()> onClicked) {
    // The four sides take over from the full layer, which would cover the window too.
    _dimmedGroup->SetActive(false);
    _lightBoxObject->SetActive(true);
    _onClickedLightBox = std::move(onClicked);
    _lightBoxButton->SetActive(_onClickedLightBox != nullptr);
    auto& window = RectTransform::Of(*_lightBoxButton);
    window.SetSize(size);
    window.SetAnchoredPosition(place);
    // Left and right take the full height, top and bottom only the window's width, so they don't
    // overlap. On 1920 x 1080 a window of 200 x 100 at (100, 50) reaches from (0, 0) to (200,
    // 100): left is 960 wide, right 760, top 440 high and bottom 540.
    const glm::vec2 corner = Rect().Size() / 2.0f, min = place - size / 2.0f, max = place + size / 2.0f;
    const std::pair<const char*, ::Rect> sides[] = {
        {"Left", {-corner, {min.x + corner.x, 2 * corner.y}}},
        {"Right", {{max.x, -corner.y}, {corner.x - max.x, 2 * corner.y}}},
        {"Top", {{min.x, max.y}, {size.x, corner.y - max.y}}},
        {"Bottom", {{min.x, -corner.y}, {size.x, min.y + corner.y}}}};
    for (const auto& [name, area] : sides) {
        Object* side = _lightBoxObject->GetObject().Find(name);
        if (!side) continue;
        auto& rect = RectTransform::Of(*side);
        // A window that reaches over the edge would give a side a negative size.
        rect.SetSize(glm::max(area.size, glm::vec2(0)));
        rect.SetAnchoredPosition(area.Centre());
    }
}

void UITutorial::ShowSpeechBox(const std::string& heroTid, const std::string& textId, glm::vec2 place) {
    RectTransform::Of(_uiSpeechBox->GetObject()).SetAnchoredPosition(place);
    _uiSpeechBox->Show(heroTid, textId);
}

void UITutorial::ShowSequenceBox(const std::string& speakerTextId, const std::string& textId) {
    _sequenceBoxObject->SetActive(true);
    _sequenceNameTmp->SetLocalizeID(speakerTextId);
    _sequenceSpeechRoutine.Restart(
        *this, TypeLine(_sequenceSpeechTmp.Get(), WithAccountName(ExtensionMethod::ToTableText(textId))));
}

void UITutorial::ShowArrow(const std::string& direction, glm::vec2 offset, Object& target) {
    _arrow->Show(direction, offset, target);
}

void UITutorial::OpenImage(const std::string& key) {
    // A picture that is still open under this key is kept, not made a second time.
    Ref<Object>& image = _imageDic[key];
    if (!image) image = ResourceManager::Instance()->Instantiate(key, _highlightTransform);
}

void UITutorial::CloseImage(const std::string& key) {
    ResourceManager::Instance()->ReleaseInstance(_imageDic.Get(key));
    _imageDic.Remove(key);
}

void UITutorial::SetActiveTouch(std::function<void()> action) {
    // The action stays until `ResetUI`, so it may run at several touches; `TutorialManager` relies
    // on this to ignore one that comes too soon.
    _onClickedNext = std::move(action);
    _touchButton->SetActive(true);
}

void UITutorial::SetActiveSkipButton(bool shown) { _skipButton->SetActive(shown); }

void UITutorial::BlockScreen(bool blocked) { _screenBlockObject->SetActive(blocked); }

glm::vec2 UITutorial::PlaceOf(const Component* widget) const {
    const RectTransform* rect = widget ? RectTransform::Find(widget->GetObject()) : nullptr;
    if (!rect) return {0, 0};
    const auto corners = rect->WorldCorners();
    // Corners 0 and 2 lie opposite each other, so half their sum is the middle, wherever the pivot
    // is.
    return Rect().ScreenToLocal(glm::vec2(corners[0] + corners[2]) / 2.0f).value_or(glm::vec2(0));
}

void UITutorial::OnClickedLightBox() {
    _lightBoxObject->SetActive(false);
    // The action is taken out before it runs, so it can open another window with an action of its
    // own.
    Call(std::exchange(_onClickedLightBox, nullptr));
}

void UITutorial::OnClickTouch() { Call(_onClickedNext); }

void UITutorial::OnClickSkip() { TutorialManager::Instance()->Skip(); }
