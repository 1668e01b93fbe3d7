/*
 * Gives the clan screens shared ways to draw emblems and member pictures, to word a skill bonus
 * and to ask for confirmation. The functions keep no state: they read the tables and write
 * straight to the widgets they are given.
 */
#include "screens/social/clan/ClanHelpers.h"

#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/clan/ClanConfig.h"
#include "tables/PlainTables.h"
#include "tables/content/Clan_Icon_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void ShowClanEmblem(Image& image, const std::string& iconTid, const char* fallback) {
    if (iconTid.empty()) return ExtensionMethod::SetSprite(image, fallback);
    if (const auto* emblem = Tables().Clan_Icon_Table().TryGetData(iconTid))
        ExtensionMethod::SetSprite(image, emblem->icon_id);
}

void ShowMemberPicture(Image& icon, Image& frame, const ClanConfig& member) {
    ExtensionMethod::SetSprite(icon, member.Icon.empty() ? FallbackPicture : member.Icon);
    // The frame is switched both ways, so a reused cell doesn't keep the frame of the member it
    // showed before.
    frame.SetActive(!member.Frame.empty());
    if (!member.Frame.empty()) ExtensionMethod::SetSprite(frame, member.Frame);
}

// Follows the level to its bonus row and from there to the reward group. A missing link gives an
// empty text.
std::string ClanSkillBonusText(const Clan_Skill_TableData& level) {
    const auto* bonus = Tables().Item_Bonus_Table().TryGetData(level.bonus_id);
    const auto* reward = bonus ? Tables().Reward_Table().GetRewardDataByGroupId(bonus->reward) : nullptr;
    return reward ? ToText(reward->item_min) : "";
}

// Only OK has a callback; closing the window any other way runs nothing here.
void AskInClan(const std::string& title, const std::string& message, std::function<void()> onYes) {
    UIManager::Instance()->ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .title = title,
                                      .message = message,
                                      .isUseDimdClose = true,
                                      .onClickOK = onYes});
}
