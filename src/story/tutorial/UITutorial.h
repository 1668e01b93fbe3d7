#pragma once

#include "engine/base/Ordered.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class CanvasGroup;
class ExTMPUI;
class RectTransform;
class UISpeechBox;

// Points at a widget, and stays beside it while its screen still moves.
class TutorialArrow final : public Component {
public:
    // The way in which it points: "up", "down", "right" or "left".
    void Show(const std::string& direction, glm::vec2 offset, Object& target);
    void Close() { SetActive(false); }

    void OnLateFrame() override;

private:
    glm::vec2 _way{0};
    glm::vec2 _offset{0};
    Ref<RectTransform> _target;
};

// What a tutorial puts over the game: a dark layer, somebody who speaks, an arrow, a window in the dark,
// pictures, and the button to skip it. `TutorialManager` keeps it open while a step shows. Places are counted
// from the middle of the screen.
class UITutorial final : public UIBase {
public:
    UITutorial();
    void Show(const UIOptions& options) override;
    // Back to an empty layer; opened pictures stay.
    void ResetUI();

    void SetDimmed(float alpha);
    // With an action a tap on the bright window runs it and closes the window; without, the tap reaches what
    // stands there.
    void ShowLightBox(glm::vec2 place, glm::vec2 size, std::function<void()> onClicked = {});
    Object* LightBoxButton() const { return _lightBoxButton; }
    void ShowSpeechBox(const std::string& heroTid, const std::string& textId, glm::vec2 place);
    // The line appears letter by letter.
    void ShowSequenceBox(const std::string& speakerTextId, const std::string& textId);
    void ShowArrow(const std::string& direction, glm::vec2 offset, Object& target);
    // A template, which shows until it is closed.
    void OpenImage(const std::string& key);
    void CloseImage(const std::string& key);
    // A touch anywhere runs the action.
    void SetActiveTouch(std::function<void()> action);
    void SetActiveSkipButton(bool shown);
    void BlockScreen(bool blocked);

    // The middle of a widget of any canvas; the middle of the screen for none.
    glm::vec2 PlaceOf(const Component* widget) const;

    void OnClickedLightBox();
    void OnClickTouch();
    void OnClickSkip();
    void OnDisabled() override;

    FIELDS(UITutorial, _dimmedGroup, _lightBoxObject, _lightBoxButton, _uiSpeechBox, _sequenceBoxObject,
           _sequenceNameTmp, _sequenceSpeechTmp, _arrow, _highlightTransform, _touchButton, _skipButton,
           _screenBlockObject)
    OPERATIONS(UITutorial, OnClickedLightBox, OnClickTouch, OnClickSkip)

private:
    Ref<CanvasGroup> _dimmedGroup;
    Ref<CanvasGroup> _lightBoxObject;  // has the four dark sides of the window
    Ref<Object> _lightBoxButton;       // fills it
    Ref<UISpeechBox> _uiSpeechBox;
    Ref<Object> _sequenceBoxObject;
    Ref<ExTMPUI> _sequenceNameTmp;
    Ref<ExTMPUI> _sequenceSpeechTmp;
    Ref<TutorialArrow> _arrow;
    Ref<Object> _highlightTransform;  // where pictures open
    Ref<Object> _touchButton;
    Ref<Object> _skipButton;
    Ref<Object> _screenBlockObject;

    OrderedMap<std::string, Ref<Object>> _imageDic;
    std::function<void()> _onClickedLightBox;
    std::function<void()> _onClickedNext;
    RoutineSlot _sequenceSpeechRoutine;
};
