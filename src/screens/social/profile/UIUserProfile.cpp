/*
 * Draws the player's profile from the account, clan, hero and progress state. UpdateUI is the one
 * way in: Show, Refresh and the callbacks of the editing panels all run it, and it redraws the
 * whole screen instead of the part that changed. The click handlers only open panels or copy the
 * id, so the panels do the changing and this screen reads the result afterwards.
 */
#include "screens/social/profile/UIUserProfile.h"

#include "core/text/TextHelpers.h"
#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/social/profile/UIUserProfileIconPopup.h"
#include "screens/social/profile/UIUserProfileIntroductionPopup.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "screens/social/profile/UIUserProfileRepresentativePopup.h"
#include "screens/social/profile/UIUserProfileTropy.h"
#include "screens/social/profile/UIUserProfileTropyPopup.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanConfig.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIUserProfile::Init() {
    UIBase::Init();
    // This panel's Show takes no callback, unlike those of the icon, the nickname and the
    // introduction, so its refresh is tied once here.
    _representativePopup->CloseCallback = [this] { UpdateUI(); };
}

void UIUserProfile::Show(const UIOptions&) { UpdateUI(); }

void UIUserProfile::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UIUserProfile::UpdateUI() {
    const AccountInfo& account = Player().AccountInfo;
    _accountInfo->Show();
    // The id shown is the session's public key, and OnClickCopyUID later copies it from this text.
    _uidText->SetText(Session().publicKey);
    Utils::ShowFlag(*_nationIconImage, account.Nation);
    _introductionText->SetText(
        account.About.empty() ? ExtensionMethod::ToTableText("str_ui_profile_introduce_01") : account.About);
    // Both having no clan entry and having an entry with an empty name lead to the text for no
    // clan.
    const auto member = Player().ClanInfo.GetUserClanConfig();
    const std::string clan = member ? member->ClanName : "";
    _clanNameText->SetText(clan.empty() ? ExtensionMethod::ToTableText("str_ui_profile_no_clan") : clan);
    UpdateTropyData();
    UpdateRepresentativeSprite();
    UpdateAbilityLevelUI();
    SetAreaProgress();
    SetChallengeRoadProgress();
    SetCollectionList();
}

void UIUserProfile::UpdateTropyData() {
    // Each medal reports a click with its leaderboard id, which opens the shared popup for that
    // board.
    for (const auto& medal : _tropys) medal->UpdateData([this](auto id) { ClickTropy(id); });
}

void UIUserProfile::UpdateRepresentativeSprite() {
    // A representative that is not in the table leaves the picture as it was.
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(Player().AccountInfo.Representative))
        ExtensionMethod::SetSprite(*_representativeCharacterImage, hero->char_icon_square_01);
}

void UIUserProfile::UpdateAbilityLevelUI() {
    const auto show = [](ExTMPUI& text, Consts::ATTRIBUTE style) {
        text.SetText(ToText(Player().AbilityInfo.GetLevel(style)));
    };
    show(*_redLevelTmp, Consts::ATTRIBUTE::red);
    show(*_blueLevelTmp, Consts::ATTRIBUTE::blue);
    show(*_greenLevelTmp, Consts::ATTRIBUTE::green);
    show(*_purpleLevelTmp, Consts::ATTRIBUTE::purple);
}

void UIUserProfile::SetAreaProgress() {
    // The entries and their difficulties come from the laid out list, so another difficulty needs
    // only another entry there.
    for (const UserLevelDifficultyStageUI& difficulty : _stageLevelInfos) {
        const auto* stage =
            Tables().Stage_Table().TryGetData(Player().StageInfo.GetBestClearStageID(difficulty.level));
        // No row is found when nothing has been cleared at that difficulty, and a fallback text is
        // shown in place of theme and stage.
        if (stage)
            ExtensionMethod::ToTableText(*difficulty.ValueText, "str_ui_stage_value_default",
                                         {stage->theme_id, stage->stage_id});
        else
            ExtensionMethod::ToTableText(*difficulty.ValueText, "str_ui_count_button_02");
    }
}

void UIUserProfile::SetChallengeRoadProgress() {
    const auto& cleared = Player().DungeonInfo.GetClearList(Consts::CONTENTS_TYPE_ID::manjang);
    // The last entry of the clear list stands for the furthest stage. The empty list is tested
    // first, since it has no element before its end.
    const auto* last =
        cleared.empty() ? nullptr : Tables().Stage_Table().TryGetData(*std::prev(cleared.end()));
    _challengeroadTMP->SetText(last ? ExtensionMethod::ToTableArgs("str_content_route", {last->stage_id})
                                    : "-");
}

void UIUserProfile::SetCollectionList() {
    using enum UserAchievementUI::UserAchievementUIType;
    for (const UserAchievementUI& counter : _achievementList) {
        // Whatever is not the hero counter is filled with the liberation numbers, so a new type
        // would need a case of its own.
        const bool isHeroes = counter.Type == CharacterCount;
        const int reached = isHeroes ? Player().CharacterInfo.OwnedSarnCount()
                                     : Player().LiberationInfo.GetCompleteLiberation();
        // The total of heroes counts only the rows marked with `party_page_print`, while that of
        // liberations takes the whole table. With 12 owned and 40 marked rows the text is 12/40.
        const auto all = isHeroes ? std::ranges::count_if(Tables().Character_PC_Table().DataArray(),
                                                          &Character_PC_TableData::party_page_print)
                                  : Tables().Liberation_Table().ArrayCount();
        counter.ValueText->SetText(Format("{0}/{1}", reached, static_cast<int>(all)));
    }
}

void UIUserProfile::OnClickIcon() {
    // UpdateUI runs only if the panel reports a change; closing it without one leaves the screen
    // alone.
    _iconPopup->Show([this] { UpdateUI(); });
}

void UIUserProfile::OnClickNickNameChangeButton() {
    _nicknamePopup->Show([this] { UpdateUI(); });
}

void UIUserProfile::OnClickIntrodutionButton() {
    _introductionLayer->Show([this] { UpdateUI(); });
}

// The refresh after this one comes from the CloseCallback set in Init.
void UIUserProfile::OnClickRepresentativeButton() { _representativePopup->Show(); }

void UIUserProfile::OnClickCopyUID() {
    // Taken from the text on screen, so the player gets exactly what he sees.
    Device::SetClipboard(_uidText->GetText());
    Toast("str_ui_profile_uidcopy_01");
}

void UIUserProfile::ClickTropy(Consts::LEADERBOARDID id) { _tropyPopup->Show(id); }
