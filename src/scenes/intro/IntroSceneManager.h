#pragma once

#include "engine/base/Fields.h"
#include "ui/UIBase.h"

#include <memory>

class CanvasGroup;
class String_Intro_Table;
class Text;
class UILanguageSetting;
class UITouchtoStart;

// The first scene: from the launch to the first touch. It asks for the language on a device's first start,
// brings up all managers, signs the player in and then waits for his touch. When the game returns here later,
// the managers are there already.
class IntroSceneManager final : public Component {
public:
    // The running one, or none.
    static IntroSceneManager* Instance() { return _instance; }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    // Shows the touch-to-start screen; a download that was shown elsewhere ends with this.
    void ShowUITouchToStart(const UIOptions& options = {});
    // Takes the player into the game; the touch-to-start screen calls it.
    bool ShowLevelSelector();

    FIELDS(IntroSceneManager, _dim, _uiLanguageSetting, _uiTouchtoStart, _waitLoadingTMP, _uiVersion)

private:
    Routine ShowNextFlow();
    Routine Fade(float alpha, float seconds);
    Routine LoadManagers();
    void CheckLogin();

    static inline Ref<IntroSceneManager> _instance;
    Ref<CanvasGroup> _dim;
    Ref<UILanguageSetting> _uiLanguageSetting;
    Ref<UITouchtoStart> _uiTouchtoStart;
    Ref<Text> _waitLoadingTMP;
    Ref<Text> _uiVersion;
    std::shared_ptr<const String_Intro_Table> _string_Intro_Table;
};
