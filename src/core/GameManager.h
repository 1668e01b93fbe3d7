#pragma once

#include "core/Consts.h"
#include "core/ControllerType.h"
#include "core/Singleton.h"
#include "core/events/StateChanger.h"
#include "engine/base/Ordered.h"

#include <glm/vec2.hpp>

#include <functional>
#include <memory>
#include <string>
#include <vector>

class AIModule;
class ChatingController;
class CombatControllerBase;
class CombatControllerPvP;
class EventControllerNavigationArrow;
class PCResolutionObject;
class PvPController;
class SequenceManager;
class ServerCanvas;
struct StoryPlayData;

// Keeps the player's options for this device, and is where the managers, which live through the whole run,
// meet the battle, which lives as long as its scene: the battle registers itself here. It also owns the story
// player.
class GameManager : public Singleton<GameManager> {
public:
    Routine Setting() override;
    void InitializeDirect() override;
    void SettingDirect() override;

    Consts::BuildPlatform CurrentPlatform() const;
    bool IsLowSpec() const { return _isLowSpec; }
    // Whether the saved options have been applied.
    bool IsLoadComplete() const { return _isLoadComplete; }

    // Setting an option applies and saves it.
    int ResolutionMobile() const { return _resolutionMobile; }  // 0 to 2: how finely the world is drawn
    void SetResolutionMobile(int level);
    int ResolutionPC() const { return _resolutionPC; }  // the place in PCResolution
    void SetResolutionPC(int index);
    bool ScreenMode() const { return _screenMode; }  // full screen
    void SetScreenMode(bool fullScreen);
    int Frame() const { return _frame; }  // 0: 30 frames a second, 1: 60
    void SetFrame(int level);
    bool UseShadow() const { return _useShadow; }
    void SetUseShadow(bool use);
    bool UseVibration() const { return _useVibration; }
    void SetUseVibration(bool use);
    bool UseAutoTarget() const { return _useAutoTarget; }
    void SetUseAutoTarget(bool use);
    bool UseHpBar() const { return _useHpBar; }
    void SetUseHpBar(bool use);

    const PCResolutionObject& PCResolution();
    void ActiveScreenMode();

    // Physics steps a second, and the length of one, at full speed.
    float FrameSize() const;
    float FixedDeltaTime() const;

    // Listeners of its changes hear every setting.
    StateChanger<ControllerType> Controller{ControllerType::Keyboard};
    // The player's own choice, which outlives a log-out.
    void SetControllerType(ControllerType type);

    CombatControllerBase* CombatController() const { return _combatController; }
    // The same for those who may run before there is a game manager.
    static CombatControllerBase* CurrentBattle() {
        return IsInstance() ? Instance()->CombatController() : nullptr;
    }
    // The one that the player controls in it, or none.
    static AIModule* SelectedHero();
    void SetCombatController(CombatControllerBase* controller);
    CombatControllerPvP* CombatControllerPvp() const { return _combatControllerPvP; }
    // Where the two teams of a PvP battle stand; while there is one, PvP rules hold.
    ::PvPController* PvPController() const { return _pvpController; }
    void SetPvPController(::PvPController* controller);
    bool IsPvp() const { return static_cast<bool>(_pvpController); }
    // The place of the unit that the player controls, or none.
    Transform* GetModuleTransform() const;
    // What kind of content the current stage is.
    Consts::CONTENTS_TYPE_ID ContentType();
    void SetContentType(Consts::CONTENTS_TYPE_ID type) { _contentType = type; }
    // The player fights: no pause, no story, no end and no tutorial.
    bool IsPureCombatState() const;
    // Gives the player control of the battle and its canvas, or takes both.
    void EnableUseController(bool enable, bool waitForController = false);
    // Forgets the battle. Every unloaded scene does this.
    void Clear();

    // Shows what the server has to say. The intro brings it.
    Ref<::ServerCanvas> ServerCanvas;
    // The developers' chat box, where there is one.
    Ref<::ChatingController> ChatingController;

    // Plays a story of a sheet with the player's input and the battle's canvas off, and says whether it
    // plays. If not, `exit` has run at once, so that nobody waits for its end.
    bool StoryPlay(const std::string& sheetName, const std::string& storyName, std::function<void()> enter,
                   std::function<void()> exit);
    // The same with the screen dark from the start; input and canvas are the caller's matter.
    void StoryPlayFirstDim(const std::string& sheetName, const std::string& storyName,
                           std::function<void()> enter, std::function<void()> exit);
    // Plays the last story again.
    void PlayStoryDirect();
    // Plays `_tempStoryName`, whose first two words name its sheet: for trying a story out.
    void TempPlayStory();
    std::string _tempStoryName;
    bool IsStoryActive() const;
    // A story to play after a change of the scene.
    std::string CacheStoryName;

    void OnModuleNavigationArrow(Object* target);
    void OnClearNavigationArrow();
    EventControllerNavigationArrow* NaviArrow() const { return _naviArrow; }
    Object* GuidePrefab();

    // Objects are shown and hidden together by their link id.
    void UpdateLinkObj(const std::string& id, Object* object);
    void RemoveLinkObj(const std::string& id, const Object* object);
    void SetActiveLinkObjs(const std::string& id, bool active);

    Event<const std::string&> OnReceiveMessage;
    void BroadcastMsg(const std::string& text) const { OnReceiveMessage.Raise(text); }

private:
    int DefaultLevel(const std::array<int, 3>& byPlatform) const;
    void CheckLowSpec();
    void LoadOptions();
    void LoadWindowOptions();
    void LoadResolutionPC();
    void ActiveResolutionPC();
    void LoadVolumes();
    void RegisterScreenMode();
    bool FindStoryPlayer();
    void TakeStoryPlayer(Object* instance);
    bool Play(std::shared_ptr<StoryPlayData> data, const std::string& sheetName, const std::string& storyName,
              bool firstDim);
    Routine WaitInitController(std::function<void()> callback);
    Routine WaitSelectModule(std::function<void()> callback);
    void PointArrow(Object* target);

    int _resolutionMobile = 1;
    int _resolutionPC = 0;
    bool _screenMode = true;
    int _frame = 0;
    bool _useShadow = false;
    bool _useVibration = false;
    bool _useAutoTarget = false;
    bool _useHpBar = false;
    bool _isLowSpec = false;
    bool _isLoadComplete = false;
    std::shared_ptr<const PCResolutionObject> _pcResolution;

    Ref<CombatControllerBase> _combatController;
    Ref<CombatControllerPvP> _combatControllerPvP;
    Ref<::PvPController> _pvpController;
    Consts::CONTENTS_TYPE_ID _contentType{};

    Ref<SequenceManager> _storyPlayer;
    Ref<EventControllerNavigationArrow> _naviArrow;
    Ref<Object> _guidePrefab;
    OrderedMap<std::string, std::vector<Ref<Object>>> _linkObjs;
};
