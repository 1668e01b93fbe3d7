/*
 * Picks a tutorial for a screen when the component is enabled, and keeps a skill state on the
 * battle's ignore list until its component is disabled.
 */
#include "story/tutorial/TutorialExecuter.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "state/GameInfoManager.h"
#include "story/tutorial/TutorialManager.h"

void TutorialExecuter::OnEnabled() {
    TutorialManager* tutorials = TutorialManager::Instance();
    GameInfoManager* player = GameInfoManager::Instance();
    // `StartTutorial` stops whatever runs, so without this check showing the screen again would
    // cut a tutorial short.
    if (!tutorials || !player || tutorials->HasBegun()) return;
    const auto next = std::ranges::find_if(_groupList, [&](const TutorialGroup& group) {
        return !tutorials->IsClear(group._groupId) &&
               (group._lockTid.empty() || player->GetLockedIndexs(group._lockTid).empty());
    });
    if (next != _groupList.end()) tutorials->StartTutorial(next->_groupId);
}

void TutorialSkillIgnore::OnStarted() { StartRoutine(WaitForBattle()); }

// The battle may not exist yet when the component starts, so it is looked for once a frame.
Routine TutorialSkillIgnore::WaitForBattle() {
    while (!GameManager::CurrentBattle()) co_await NextFrame();
    GameManager::CurrentBattle()->AddIgnoreSkill(_state);
}

void TutorialSkillIgnore::OnDisabled() {
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->RemoveIgnoreSkill(_state);
}
