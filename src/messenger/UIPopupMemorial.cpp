/*
 * Lists the memorial stages of one messenger profile that the player has cleared, and replays the
 * one that is tapped. Show stores the profile id, UpdateData filters the profile's stages into
 * _dataList, and the scroll then activates that many cells. A tap runs a routine that waits for
 * the press animation before it starts the story.
 */
#include "messenger/UIPopupMemorial.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/PlayToEnd.h"

using namespace shorthands;

void MemorialStageCell::ShowRecord(MemorialStageCellData& memorial) {
    const auto* stage = Tables().Stage_Table().TryGetData(memorial.Tid);
    if (!stage) return;
    _indexTmp->SetText(fmt::format("{:02}", stage->stage_id));
    ExtensionMethod::ToTableText(*_stageTitleTmp, stage->str_stage);
}

void MemorialStageCell::OnClickCell() {
    // Taps are ignored while the routine runs, so a quick double tap doesn't restart it.
    if (!_pressAnimationRoutine.Running()) _pressAnimationRoutine.Restart(*this, Press());
}

Routine MemorialStageCell::Press() {
    co_await PlayToEnd(_pressAnimator, "Pressed");
    // Read after the wait, so it is the entry that the cell holds now, which may be none.
    const auto memorial = Record();
    const auto* stage = memorial ? Tables().Stage_Table().TryGetData(memorial->Tid) : nullptr;
    if (stage) Utils::PlayMemorialSequence(stage->stage_scene, {}, {});
    // Runs even when no stage was found, so that the cell doesn't stay in its pressed look.
    if (_pressAnimator) _pressAnimator->Play("Normal");
}

void UIPopupMemorial::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<MemorialStageCell>()) cell->SetCellDatas(_dataList);
}

void UIPopupMemorial::Show(const UIOptions& options) {
    const Value* profile = options.Find(UIOption::Tid);
    if (!profile) return Close(true);
    _profileId = profile->Get<std::string>();
    // Has to come before the next two lines, which both depend on the new list.
    UpdateData();
    _memorialExistenceTmp->SetActive(_dataList.empty());
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UIPopupMemorial::UpdateData() {
    _dataList.clear();
    const auto* profile = Tables().SarnTalk_Profile_Table().TryGetData(_profileId);
    // The list is already empty here, so an unknown profile shows the text for no stories.
    if (!profile) return;
    for (const std::string& stage : profile->sarntalk_stage)
        if (Player().LikeAbilityinfo.IsClearMemorial(stage))
            _dataList.push_back(std::make_shared<MemorialStageCellData>(stage, profile->sarn_talk_character));
}
