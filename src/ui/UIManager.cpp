/*
 * Opens, hides, closes and destroys screens. ShowUI reuses a kept or open screen or makes one from
 * its template, lets MakeRoom hide what it covers, and then opens it; Close undoes this, and
 * ShowBelow brings back what lay underneath. Two dictionaries hold the open and the kept screens,
 * a list holds those that are not cached, and two stacks decide what the back key does. Screens
 * can vanish without Close, so dead entries are swept before the stacks guide a decision.
 */
#include "ui/UIManager.h"

#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "state/GameInfoManager.h"
#include "ui/SceneManager.h"
#include "ui/screens/UITopMenu.h"

#include <set>

namespace {

// These outlive a scene change: they stand in front of it.
bool StaysBetweenScenes(const std::string& name) {
    return name == "UIBlock" || name == "UILoading" || name == "UIPvpLoading";
}

void ShowBattleControls(bool shown) {
    if (GameManager* game = GameManager::Instance()) game->EnableUseController(shown);
}

// The home screen's heroes may speak again.
void EndSilence() {
    if (GameInfoManager* player = GameInfoManager::Instance()) player->IsSkipInteractionSounde = false;
}

void CoverWhatIsBehind(UIBase& popup) {
    popup.Rect().Stretch();
    popup.GetObject().Add<Image>().colour = {0, 0, 0, 0.6f};
}

}  // namespace

const std::string& UIManager::NameOfScreen(const std::type_info& screenClass) {
    if (const ComponentClass* found = ComponentClass::Find(screenClass)) return found->Name();
    // Nobody has registered it, and the error that follows should say whom.
    static std::set<std::string> unknown;
    // Elements of a set do not move, so the returned reference stays valid after later insertions.
    // The same class asked for twice yields the same element.
    return *unknown.insert(screenClass.name()).first;
}

// Null means either that no such screen is open or that its entry remains while the screen itself
// has been destroyed.
UIBase* UIManager::GetUIByName(const std::string& name) const {
    const Ref<UIBase>* screen = _activatedUIDict.Find(name);
    return screen ? screen->Get() : nullptr;
}

bool UIManager::IsInSight(const std::string& name) const {
    const UIBase* screen = GetUIByName(name);
    return screen && screen->ActiveInHierarchy();
}

UIBase* UIManager::FindCached(const std::string& name) const {
    const Ref<UIBase>* screen = _cachedUIDict.Find(name);
    return screen ? screen->Get() : nullptr;
}

UIBase* UIManager::TopFullUI() const { return _fullUIStack.empty() ? nullptr : _fullUIStack.back().Get(); }

UIBase* UIManager::ShowUI(const std::string& name, const UIOptions& options) {
    // Showing a kept screen does not take it out of _cachedUIDict, so it can stand in both
    // dictionaries at once. Close counts on this when it decides whether to destroy.
    Ref<UIBase> screen = FindCached(name);
    if (!screen) screen = GetUIByName(name);
    if (!screen) screen = Create(name);
    if (!screen) return nullptr;
    // A screen that is not to be cached gets no entry here, so lookups by name miss it and each
    // ShowUI makes another instance.
    if (screen->NeedCached()) _activatedUIDict.Set(name, screen);
    // Room is made before Open, so a `Full` screen is already the top one while its Open runs.
    MakeRoom(*screen);
    screen->Open(options, name);
    return screen;
}

UIBase* UIManager::Create(const std::string& name) {
    const auto original = ResourceManager::Instance()->Load<Template>(name);
    // The template's own root is examined first, so a wrong template is refused before anything is
    // instantiated.
    const UIBase* screen = original ? original->Root().Get<UIBase>() : nullptr;
    if (!screen) {
        Log::Error("there is no screen \"{}\"", name);
        return nullptr;
    }
    // Pop-ups go to their own canvas whatever their layer; other screens follow the layer of their
    // template.
    const Canvas* canvas = screen->IsPopup() ? GetCanvas(Consts::UICanvasType::UIPopup)
                                             : GetCanvasOfLayer(original->Root().Layer());
    UIBase& made = *original->Instantiate(canvas ? &canvas->GetObject() : nullptr).Get<UIBase>();
    // For these screens the list is the only record, and it is what CloseAllUI and DestroyScreens
    // use to destroy them.
    if (!made.NeedCached()) _notCachedUIList.emplace_back(&made);
    if (made.IsPopup() && !original->IsLaidOut()) CoverWhatIsBehind(made);
    // Init runs once for each instance, whereas Open runs every time ShowUI shows it.
    made.Init();
    return &made;
}

// Hides what a new screen covers and puts it on its stack.
void UIManager::MakeRoom(UIBase& screen) {
    ForgetGone();
    switch (screen.Type()) {
        case UIType::Default: _defaultUi = &screen; break;
        case UIType::Full: {
            UIBase* below = TopFullUI() ? TopFullUI() : _defaultUi.Get();
            // Showing the top screen again must not hide it, and one that is hidden already is not
            // hidden twice.
            if (below && below != &screen && !below->IsHide) below->Hide();
            // A copy is walked, so the loop stays valid even if a Hide changes the stack.
            for (const auto& entry : std::vector(_uiStack))
                if (entry->Screen()) entry->Screen()->Hide();
            ShowBattleControls(false);
            // A screen that is already on the stack moves to the top: with A, B, C, showing A
            // gives B, C, A.
            std::erase(_fullUIStack, &screen);
            _fullUIStack.emplace_back(&screen);
            break;
        }
        case UIType::Common:
        case UIType::Popup:
        case UIType::Top:
            // Without this flag a screen never enters the back stack here, so neither the back key
            // nor the hiding above reaches it through that stack.
            if (!screen.UseEscClose()) break;
            // The old entry is removed by its screen, because PushUiStack compares entries and
            // would not recognise the new one as the same.
            std::erase_if(_uiStack, [&](const auto& entry) { return entry->Screen() == &screen; });
            PushUiStack(std::make_shared<UIStack>(screen));
            break;
        case UIType::None: break;
    }
}

void UIManager::Close(const std::string& name, bool needCached) {
    if (UIBase* screen = GetUIByName(name)) Close(*screen, needCached);
}

void UIManager::Close(UIBase& screen, bool needCached) {
    // Only the instance filed under the name passes. One that is not cached skips this block: it
    // is merely deactivated below and waits in _notCachedUIList to be destroyed.
    if (GetUIByName(screen.UIName()) == &screen) {
        _activatedUIDict.Remove(screen.UIName());
        // A screen kept earlier is still in _cachedUIDict while it is open, so without needCached
        // only one that is not kept there is destroyed.
        if (needCached)
            _cachedUIDict.Set(screen.UIName(), &screen);
        else if (FindCached(screen.UIName()) != &screen)
            screen.GetObject().Destroy();
    }
    // Read before the erase, which would change the answer. A screen that leaves from deeper in
    // the stack uncovers nothing.
    const bool wasOnTop = TopFullUI() == &screen;
    std::erase(_fullUIStack, &screen);
    std::erase_if(_uiStack, [&](const auto& entry) { return entry->Screen() == &screen; });
    if (_defaultUi == &screen) _defaultUi = nullptr;
    screen.SetActive(false);
    if (screen.Type() == UIType::Full && _fullUIStack.empty()) ShowBattleControls(true);
    if (wasOnTop) ShowBelow();
}

// A `Full` screen has gone from the top. The pop-ups that it had hidden come back together with the screen
// that they stood on; over the home screen they do not.
void UIManager::ShowBelow() {
    ForgetGone();
    UIBase* below = TopFullUI();
    if (below) {
        below->Display();
        below->ShowTopMenu();
    } else {
        DisplayDefaultUI();
        Close<UITopMenu>();
    }
    // Say pop-up P stands on A, and B then covers both. When B goes, A is displayed, and P returns
    // because its Below is A; a hidden pop-up that stood on another screen stays hidden. The copy
    // is needed because closing and pushing change the stack during the loop.
    for (const auto& entry : std::vector(_uiStack)) {
        UIBase* screen = entry->Screen();
        if (!screen || !screen->IsHide) continue;
        if (!below) {
            screen->Close(true);
        } else if (entry->Below == below) {
            // The panels of the screen below came back before it.
            PushUiStack(entry);
            screen->Display();
            screen->Refresh();
        }
    }
}

void UIManager::DisplayDefaultUI() {
    if (_defaultUi && _defaultUi->IsHide) _defaultUi->Display();
}

// Screens can be destroyed without being closed.
void UIManager::ForgetGone() {
    std::erase_if(_fullUIStack, [](const auto& screen) { return !screen; });
    std::erase_if(_uiStack, [](const auto& entry) { return !entry->IsAlive(); });
}

// From below, or each would show the next one, which fades in from black.
void UIManager::ClearStack() {
    while (!_fullUIStack.empty()) {
        // With A, B, C, neither A nor B is on top when it closes, so only C leads to ShowBelow,
        // which then finds the stack empty.
        const Ref<UIBase> screen = _fullUIStack.front();
        if (screen) screen->Close(true);
        // Erased here as well, because a destroyed screen cannot take itself off and the loop
        // would never end.
        std::erase_if(_fullUIStack, [&](const auto& one) { return one.SameAs(screen); });
    }
}

void UIManager::CloseAllUI(std::span<const std::string> ignoreUINames) {
    // `Full` screens are closed first, whether or not they are named in ignoreUINames.
    ClearStack();
    // Closing removes entries from the dictionary, so a copy is walked.
    for (const auto& [name, screen] : OrderedMap(_activatedUIDict)) {
        if (!screen || std::ranges::find(ignoreUINames, name) != ignoreUINames.end()) continue;
        screen->Close(true);
        // Some stay a little while to fade away, but the back key is done with them.
        std::erase_if(_uiStack, [&](const auto& entry) { return entry->Screen() == screen; });
    }
    for (const auto& screen : std::exchange(_notCachedUIList, {}))
        if (screen) screen->GetObject().Destroy();
}

void UIManager::CloseAllPopup() {
    for (const auto& [name, screen] : OrderedMap(_activatedUIDict))
        if (screen && screen->IsPopup()) screen->Close(true);
}

void UIManager::CleanseAllUI() { DestroyScreens(false); }

void UIManager::Clear() { DestroyScreens(true); }

void UIManager::DestroyScreens(bool keepLoading) {
    // The stacks are emptied directly, not through Close, so that no screen below is displayed
    // just before it is destroyed.
    _fullUIStack.clear();
    for (const auto& entry : std::exchange(_uiStack, {}))
        if (entry->Obj()) entry->Obj()->Destroy();
    std::vector<Ref<UIBase>> screens = std::exchange(_notCachedUIList, {});
    for (auto* known : {&_activatedUIDict, &_cachedUIDict})
        for (const auto& [name, screen] : OrderedMap(*known)) {
            if (keepLoading && StaysBetweenScenes(name)) continue;
            screens.push_back(screen);
            known->Remove(name);
        }
    for (const auto& screen : screens) {
        if (!screen) continue;
        // The name is read from the screen, so the release has to come before Destroy.
        ResourceManager::Instance()->ForceRelease(screen->UIName());
        screen->GetObject().Destroy();
    }
}

void UIManager::PushUiStack(const std::shared_ptr<UIStack>& entry) {
    RemoveUIStack(entry);
    // Set anew on every push: an entry that is pushed again belongs to the `Full` screen that is
    // on top now. ShowBelow compares against this.
    entry->Below = TopFullUI();
    _uiStack.push_back(entry);
}

void UIManager::RemoveUIStack(const std::shared_ptr<UIStack>& entry) { std::erase(_uiStack, entry); }

// What the back key closes before it goes back on the top `Full` screen. Pop-ups that wait below that screen
// are not meant.
std::shared_ptr<UIStack> UIManager::EntryToClose() const {
    const auto found = std::find_if(_uiStack.rbegin(), _uiStack.rend(),
                                    [](const auto& entry) { return entry->IsInSight(); });
    if (found == _uiStack.rend()) return nullptr;
    const UIBase* screen = (*found)->Screen();
    const UIBase* full = TopFullUI();
    // On the same layer the sibling index decides: a pop-up at 5 lies above a `Full` screen at 3
    // and is closed, one at 2 is not. Plain objects and screens on another layer count as above.
    const bool isAbove = !screen || !full || screen->GetObject().Layer() != full->GetObject().Layer() ||
                         (*found)->GetSiblingIndex() > full->GetObject().SiblingIndex();
    return isAbove ? *found : nullptr;
}

void UIManager::GoBack() {
    const SceneState scene = SceneManager::Current();
    ForgetGone();
    // With nothing left to close, or no default screen, back means home. Battles and the intro are
    // left out and go on below.
    if (!IsBattle(scene) && scene != SceneState::IntroScene && (!_defaultUi || IsDefault())) return GoHome();
    if (const auto entry = EntryToClose()) {
        if (UIBase* screen = entry->Screen())
            screen->GoBack();
        else
            entry->Close();
        // Removed even if the screen stays for a while, so the next press reaches the next entry.
        return RemoveUIStack(entry);
    }
    UIBase* const full = TopFullUI();
    // Its GoBack may close it or deal with the press itself, so the top is read again below. After
    // this call `full` is only tested, not used.
    if (full) full->GoBack();
    if (scene == SceneState::CombatScene) return;
    ForgetGone();
    if (UIBase* below = TopFullUI()) return below->Refresh();
    EndSilence();
    DisplayDefaultUI();
    if (full) GoHome();
}

void UIManager::GoHome() {
    ClearStack();
    while (!_uiStack.empty()) {
        const auto entry = _uiStack.back();
        entry->Close();
        // Removing the entry here makes the loop end even when Close leaves it on the stack.
        RemoveUIStack(entry);
    }
    const SceneState scene = SceneManager::Current();
    if (scene == SceneState::LobbyScene) {
        EndSilence();
        DisplayDefaultUI();
        if (_defaultUi) _defaultUi->Refresh();
    } else if (scene != SceneState::IntroScene) {
        // Before the player has signed in there is no home to go to.
        SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    }
    Close<UITopMenu>();
}
