/*
 * Gives the timeline of a boss's entrance its actions: the name card, a fade, particles and
 * sounds. ShowBossNameCard opens the card through the UI manager and passes the boss's id and a
 * camera as options, which the card's Show hands to its canvas and its text. The card goes again
 * when a fade has ended, when the timeline closes it or when the component is disabled.
 */
#include "combat/battle/script/DirectingEvent.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/StageRows.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"
#include "ui/widgets/ExTMPUI.h"

void UIBossNamecard::Show(const UIOptions& options) {
    auto* canvas = GetInParent<Canvas>();
    // Each option may be missing, and what it would have set then stays as it was.
    if (const Value* camera = options.Find(UIOption::Camera); camera && canvas)
        canvas->camera = camera->Get<Camera*>();
    if (const Value* tid = options.Find(UIOption::Tid)) UpdateUI(tid->Get<std::string>());
}

void UIBossNamecard::UpdateUI(const std::string& monsterTid) {
    const auto* row = TableManager::Instance()->Character_Monster_Table().TryGetData(monsterTid);
    // An unknown id or an empty name leaves the text already on the card.
    if (row && !row->str.empty()) _bossNameTMP->SetText(ExtensionMethod::ToTableText(row->str));
}

void DirectingEvent::ShowBossNameCard() {
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    UIManager::Instance()->Show<UIBossNamecard>({{UIOption::Tid, stage ? stage->boss_info : std::string()},
                                                 {UIOption::Camera, _namecardCamera.Get()}});
}

void DirectingEvent::CloseBossNameCard() {
    // OnDisabled also comes through here, possibly with no UI manager left, so its existence is
    // checked first.
    if (UIManager::IsInstance()) UIManager::Instance()->Close<UIBossNamecard>();
}

void DirectingEvent::FadeOut(int milliseconds) {
    // The fade counts in seconds, so 500 becomes 0.5. The card is closed only from the callback at
    // the fade's end.
    UIManager::Instance()->FadeController()->StartFade(1, static_cast<float>(milliseconds) * 0.001f,
                                                       Guard(this, [this] { CloseBossNameCard(); }));
}

void DirectingEvent::ShowParticle(int index) {
    if (index < 0 || index >= std::ssize(_particleObj)) return;
    if (Object* effect = _particleObj[index]) effect->SetActive(true);
}

void DirectingEvent::PlayAudio(const std::string& key) { AudioManager::Instance()->PoolPlayAudio(key); }

void DisableToEnable::OnDisabled() {
    if (_enableObject) _enableObject->SetActive(true);
}
