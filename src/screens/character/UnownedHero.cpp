/*
 * Finds the stage whose first clear gives a missing hero and shows it with the hero's piece count.
 * Show works the stage out once and keeps its id in _stageTid, which OnClickGoToStage later reads,
 * so Show has to run before the button is of use. The stage isn't stored with the hero: it is
 * found by searching the stages' rewards.
 */
#include "screens/character/UnownedHero.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Every hero who isn't there from the start joins for the first clear of a stage.
std::string StageThatBrings(const std::string& heroTid) {
    // The first match in table order wins. For the hero "abc" the search looks for the item
    // "i_hero_abc"; if no stage gives it, the id comes back empty.
    for (const Stage_TableData& stage : Tables().Stage_Table().DataArray())
        for (const std::string& item : Tables().Reward_Table().GetRewardItems(stage.first_reward_clear))
            if (item == "i_hero_" + heroTid) return stage.tid;
    return {};
}

std::string HowHeJoins(const std::string& stageTid) {
    // A stage that isn't found gives an empty text, so the label is cleared instead of keeping the
    // former hero's stage.
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    if (!stage) return {};
    if (stage->contents_type_id == Consts::CONTENTS_TYPE_ID::manjang)
        return ExtensionMethod::ToTableArgs("str_ui_hero_joins_after_floor", {stage->stage_id});
    // The hard stages are called like the others.
    const std::string name =
        GameInfoManager::GetShortStageLabel(*stage) + " " + GameInfoManager::GetStageName(stageTid);
    return ExtensionMethod::ToTableArgs("str_ui_hero_joins_after", {name});
}

}  // namespace

void UnownedHero::Show(const std::string& tid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    if (!hero) return;
    _stageTid = StageThatBrings(tid);
    _stageText->SetText(HowHeJoins(_stageTid));
    if (const auto* piece = Tables().Item_Table()[hero->str_item_piece_tid])
        ExtensionMethod::SetSprite(*_pieceIcon, piece->icon_id);
    if (_picture) ExtensionMethod::SetSprite(*_picture, "IMG_" + tid + "_illust");
    _pieceCount->SetText(ToText(Player().GetAmount(hero->str_item_piece_tid), "N0"));
}

// The chapters' maps show for themselves what is still closed; the path of challenge opens as a whole.
void UnownedHero::OnClickGoToStage() {
    constexpr const char* pathLock = "content_tool_tower_unlock";
    // Only a stage that was found can count as being on the path, so the lock is asked about just
    // there. Otherwise the id goes straight to GoContent.
    const auto* stage = Tables().Stage_Table()[_stageTid];
    const bool isOnPath = stage && stage->contents_type_id == Consts::CONTENTS_TYPE_ID::manjang;
    if (isOnPath && !Player().CheckOpend(pathLock)) return Toast(Player().StageLockMessage(pathLock));
    UIManager::Instance()->GoContent(_stageTid);
}
