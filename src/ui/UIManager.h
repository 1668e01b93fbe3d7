#pragma once

#include "core/Singleton.h"
#include "core/consts/Content.h"
#include "ui/UIBase.h"
#include "ui/UIStack.h"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <typeinfo>
#include <vector>

class Camera;
class Canvas;
class DimController;
class FadeController;
class MaintenanceController;
class SpeechController;
class ToastMessageManager;
class UILoading;
class UILog;
class Template;
struct Alert;
struct CameraSetting;
struct DimData;
struct ItemCellData;
struct Speech_TableData;

// Owns every screen of the game. A screen is known by its name, which is the key of its template and the name
// of its class; it opens with a set of options under the canvas of its layer:
//
//     UIManager::Instance()->Show<UIStage>({{UIOption::Index, 3}});
//
// Two stacks say what is on the screen. On one lie the open `Full` screens, of which only the top one is
// seen. The back stack holds what the back key closes first: pop-ups, and plain objects such as open lists. A
// closed screen is kept and used again until the next scene change.
class UIManager : public Singleton<UIManager> {
public:
    using Action = std::function<void()>;

    UIManager();
    ~UIManager() override;
    void InitializeDirect() override;
    void SettingDirect() override;

    // Opening and closing. A name that belongs to no screen opens nothing, which is logged.
    UIBase* ShowUI(const std::string& name, const UIOptions& options = {});
    UIBase* Show(const std::string& name, const UIOptions& options = {}) { return ShowUI(name, options); }
    template <class T>
    T* Show(const UIOptions& options = {}) {
        return dynamic_cast<T*>(ShowUI(NameOfScreen(typeid(T)), options));
    }
    // Takes a screen off the stacks; screens call this from `UIBase::Close`, which is what others call.
    void Close(UIBase& screen, bool needCached);
    void Close(const std::string& name, bool needCached);
    template <class T>
    void Close(bool needCached = true) {
        if (T* screen = GetUI<T>()) screen->Close(needCached);
    }
    void CloseAllUI(std::span<const std::string> ignoreUINames = {});
    void CloseAllPopup();
    void ClearStack();
    // Destroys everything on every canvas.
    void CleanseAllUI();
    // Before a new scene: destroys all screens but the input blocker and the loading screens.
    void Clear();

    void DisplayDefaultUI();
    void GoBack();
    void GoHome();
    // Takes the player to the content screen of a stage, through the lobby when he is elsewhere. `callback`
    // runs first.
    void GoContent(const std::string& stageTid, const Action& callback = {}, bool waitDim = false);

    // Opens a dungeon at the floor after the last one that was cleared.
    void ShowDungeon(Consts::CONTENTS_TYPE_ID content);

    // The open screen of a class or a name, or none.
    template <class T>
    T* GetUI() const {
        return dynamic_cast<T*>(GetUIByName(NameOfScreen(typeid(T))));
    }
    UIBase* GetUIByName(const std::string& name) const;
    // The `Full` screen that the player is on; none in the lobby.
    UIBase* TopFullUI() const;
    // Open and to be seen, not hidden below another screen.
    bool IsInSight(const std::string& name) const;
    template <class T>
    T* GetUIInSight() const {
        T* screen = GetUI<T>();
        return screen && screen->ActiveInHierarchy() ? screen : nullptr;
    }
    // Open, or closed and kept.
    template <class T>
    bool HasUI() const {
        return GetUI<T>() || Loaded<T>();
    }
    template <class T>
    bool Loaded() const {
        return FindCached(NameOfScreen(typeid(T)));
    }
    bool IsDefault() const { return _fullUIStack.empty() && _uiStack.empty(); }
    bool IsOpenPopup() const { return !_uiStack.empty(); }

    // The back stack. An entry that is on it already moves to its top.
    void PushUiStack(const std::shared_ptr<UIStack>& entry);
    void RemoveUIStack(const std::shared_ptr<UIStack>& entry);
    std::shared_ptr<UIStack> PeekUiStack() const { return _uiStack.empty() ? nullptr : _uiStack.back(); }

    // The top canvas also stands for those of click effects and fades; `GetUIFadeCanvas` gives the real one.
    Canvas* GetCanvas(Consts::UICanvasType type) const;
    Canvas* GetCanvas(const std::string& name) const;
    // The canvas on which the screens of an object layer stand.
    Canvas* GetCanvasOfLayer(int layer) const;
    Canvas* GetUIFadeCanvas() const;
    void SetCanvasMatch(float match);
    void ActivateCanvas(bool active);
    void UpdateCanvasPlaneDistance(float distance);
    void UpdateCanvasRenderCamera(Camera* camera);
    void UpdateClickEffectCanvasRenderCamera(Camera* camera);
    void SetModelCamera(const CameraSetting& setting);
    // Lets the skin camera draw the canvas of illustrations, or gives it back to the screen.
    void ChangeSkinPageUI(bool isChange);
    Camera* SkinCamera() const { return _skinCamera; }

    // Small services.
    ::FadeController* FadeController() const { return _fadeController; }
    ::MaintenanceController* MaintenanceController() const { return _maintenanceController; }
    ::SpeechController* SpeechController() const { return _speechController; }
    // The loading screen that belongs to the current scene, or none before the first one was shown.
    ::UILoading* UILoading();
    // A text id or a text, for the usual time unless it is given.
    void ShowToastMessage(const std::string& stringTid, const std::string& imageId = {},
                          float displayTime = -1);
    void ShowToastNotImplement();
    void ShowAlert(const Alert& alert);
    // An alert that needs no screen of its own, for when the server or the network fails.
    void ShowAlertPopup(Consts::PopupButtonType buttonType, const std::string& message, bool isShowExit,
                        const std::string& title = {}, const Action& onClickOk = {},
                        const Action& onClickCancel = {}, const Action& onClickClose = {});
    void ShowTextMove(const std::string& message);
    void ShowRewardItem(const std::vector<ItemCellData>& items, const Action& endCallback = {});
    // Keeps the player from pressing anything while requests run; it goes when none is left.
    void ShowUIBlock();
    void CloseUIBlock();
    void ShowUIBlockStore();
    void CloseUIBlockStore();
    void PlayDim(const DimData& data);
    void StartTutorial(const std::string& id, const Action& endCallback = {});
    void NextTutorial();
    bool IsWaitInputTutorial() const;
    void ShowSpeech(const std::string& receiveMessage);
    void ShowSpeechByTid(const std::string& tid);
    void CloseSpeech();
    void AddLog(const std::string& message);

private:
    static const std::string& NameOfScreen(const std::type_info& screenClass);
    UIBase* FindCached(const std::string& name) const;
    void Init(const Template& root);
    void InitServices();
    void StartSpeech(const std::vector<std::vector<const Speech_TableData*>>& chains);
    void SetupCanvasMatch();
    UIBase* Create(const std::string& name);
    void MakeRoom(UIBase& screen);
    void ShowBelow();
    void ForgetGone();
    void DestroyScreens(bool keepLoading);
    std::shared_ptr<UIStack> EntryToClose() const;

    Ref<Object> _root;
    OrderedMap<std::string, Ref<Canvas>> _canvasDict;
    OrderedMap<std::string, Ref<UIBase>> _activatedUIDict;
    OrderedMap<std::string, Ref<UIBase>> _cachedUIDict;
    std::vector<Ref<UIBase>> _notCachedUIList;
    std::vector<Ref<UIBase>> _fullUIStack;           // the top one last
    std::vector<std::shared_ptr<UIStack>> _uiStack;  // likewise
    Ref<UIBase> _defaultUi;
    Ref<::UILoading> _uiLoading;
    Ref<ToastMessageManager> _toastMessageManager;
    Ref<::FadeController> _fadeController;
    Ref<::MaintenanceController> _maintenanceController;
    Ref<::SpeechController> _speechController;
    Ref<DimController> _dimController;
    Ref<UILog> _uiLog;
    Ref<Camera> _skinCamera;
    std::vector<RoutineHandle> _speechRoutines;
};
