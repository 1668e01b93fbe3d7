#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Fields.h"
#include "engine/device/Device.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class Camera;
class CanvasGroup;
class IntroCDNController;
class Text;
class UIIntroEmailSetUp;
class UILanguageSetting;
class UILogin;
class UIPopupAlert;
class UIProvision;
class UISelectCountry;
class UIServerSelector;
class UITouchtoStart;

// The first scene: from the launch to the first touch. It checks the version, the server and the content,
// brings up all managers, signs the player in and then waits for his touch. When the game returns here later,
// the managers are there already and it begins with the log-in.
//
// Whatever keeps the player out ends in a pop-up that lets him try again or quit.
class IntroSceneManager final : public Component {
public:
    // The running one, or none.
    static IntroSceneManager* Instance() { return _instance; }

    void OnCreated() override;
    void OnStarted() override { NextFlow(); }
    void OnFrame() override;

    // The server is in maintenance, and the player has been told.
    bool IsInspection = false;

    // Each of these three goes on with the next, and the last calls back unless the server is in maintenance.
    void ServerCheck(int storeVersion, std::function<void()> onEnter);
    void GetNowTime(std::function<void()> callback);
    void CheckInspection(std::function<void()> callback);
    // Asks the server of system messages whether players may pass.
    void DisplaySysteMessage(std::function<void()> onPass);
    // Says that the server can't be reached.
    void Quit();

    void Login();
    void GuestLogin();
    void ShowUniversalLoginUI(std::function<void()> closed);
    void LoginRootSelect(SystemLanguage language);
    static bool CheckProvisionData();
    static bool IsNationSelected();
    void ShowNationSelect(std::function<void()> closed);
    // Takes the device's language when the player has chosen none.
    static void CheckDeviceLanguge();

    // Shows the touch-to-start screen; a download that was shown elsewhere ends with this.
    void ShowUITouchToStart(const UIOptions& options = {});
    void TouchToStartRay(bool takesTouches);
    // Takes the player into the game; the touch-to-start screen calls it.
    bool ShowLevelSelector();

    FIELDS(IntroSceneManager, _dim, _uiLanguageSetting, _mainCamera, _uiTouchtoStart, _uiLogin, _emailLogin,
           _introCDNController, _uiVersion, _waitLoginTMP, _waitLoadingTMP, _uiProvision, _uiServerSelector,
           _uiSelectCountry, _uiMaintenancePopup, _eventSystem)
    OPTIONAL_OPERATIONS(IntroSceneManager, Login, GuestLogin)

private:
    void NextFlow();
    Routine ShowNextFlow();
    Routine Fade(float alpha, float seconds);
    Routine FirstStart();
    Routine Return();
    void ShowServerSelector();
    void CheckLogin();
    Routine WaitForPlayerData();
    bool IsAskingPlayer() const;
    void CheckIsAccessable(const std::string& address, const std::string& messageId,
                           std::function<void()> callback);
    void ShowLastWords(Consts::AlerType size, const std::string& title, const std::string& message);

    static inline Ref<IntroSceneManager> _instance;
    Ref<CanvasGroup> _dim;
    Ref<UILanguageSetting> _uiLanguageSetting;
    Ref<Camera> _mainCamera;
    Ref<UITouchtoStart> _uiTouchtoStart;
    Ref<UILogin> _uiLogin;
    Ref<UIIntroEmailSetUp> _emailLogin;
    Ref<IntroCDNController> _introCDNController;
    Ref<Text> _uiVersion;
    Ref<Text> _waitLoginTMP;
    Ref<Text> _waitLoadingTMP;
    Ref<UIProvision> _uiProvision;
    Ref<UIServerSelector> _uiServerSelector;
    Ref<UISelectCountry> _uiSelectCountry;
    Ref<UIPopupAlert> _uiMaintenancePopup;
    Ref<Object> _eventSystem;  // until the screen manager brings its own
    DateTime _now;             // on the server
};
