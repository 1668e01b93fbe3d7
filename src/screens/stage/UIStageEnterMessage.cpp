/*
 * Shows a stage's title and holds back the player's controls until it has played. Show does so by
 * setting StageEnter, and EndAnimation gives the controls back unless a callback was passed, which
 * then has that duty.
 */
#include "screens/stage/UIStageEnterMessage.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "state/GameInfoManager.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

constexpr const char* StageStartSound = "sfx_ui_stage_start";

}  // namespace

void UIStageEnterMessage::Show(const UIOptions& options) {
    using Action = std::function<void()>;
    _stageNameTMP->SetText(GameInfoManager::GetStageName(options.Get(UIOption::Tid).Get<std::string>()));
    if (const auto onShow = options.Get(UIOption::Action).Get<Action>()) {
        AudioManager::Instance()->PoolPlayAudio(StageStartSound);
        onShow();
    }
    _onEndAnimCallback = options.Get(UIOption::Callback).Get<Action>();
    // Without a running battle there are no controls to hold back.
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->SetUseController(ControllType::StageEnter);
}

void UIStageEnterMessage::EndAnimation() {
    // The member is emptied before the call, so a second EndAnimation can't run the callback
    // again.
    if (const auto callback = std::exchange(_onEndAnimCallback, nullptr)) {
        AudioManager::Instance()->DisposeAudio(StageStartSound);
        callback();
    } else if (CombatControllerBase* battle = GameManager::CurrentBattle()) {
        battle->SetUseController(ControllType::CanUse);
    }
    Close(true);
}
