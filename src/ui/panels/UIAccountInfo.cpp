/*
 * Shows the player's account and animates a gain of experience. Show fills everything and
 * subscribes to changes of the main hero until the component is disabled. Level and experience go
 * through ShowProgress, both for the resting state and for each frame of Fill, which changes only
 * what is displayed and not the account.
 */
#include "ui/panels/UIAccountInfo.h"

#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/SarnInfo.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "ui/cells/RankerProfile.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// 0 from the highest level on.
int ExpForAccountLevel(int level) {
    // Levels start at 1 and rows at 0; a level of 0 is read as the first row.
    const auto* row = Tables().UserAccount_Level_Table()[std::max(level - 1, 0)];
    return row ? row->user_account_exp : 0;
}

}  // namespace

void UIAccountInfo::Show() {
    GameInfoManager& player = Player();
    if (const auto hero = player.GetMainCharacterInfo()) UpdateCharImage(hero->Tid);
    // Removing first keeps a repeated Show from subscribing twice.
    player.OnUpdateMainCharacter.RemoveAll(this);
    player.OnUpdateMainCharacter.Add(this, &UIAccountInfo::UpdateCharImage);
    ShowProgress(player.AccountInfo.Level, player.AccountInfo.Exp);
    UserNameUpdate();
    UpdateUserProfileIcon();
}

void UIAccountInfo::OnDisabled() {
    // Asks for the instance and checks it, since the manager may already be gone when the panel is
    // disabled.
    if (GameInfoManager* player = GameInfoManager::Instance()) player->OnUpdateMainCharacter.RemoveAll(this);
}

void UIAccountInfo::UpdateCharImage(const std::string& heroTid) {
    if (_charImage)
        ExtensionMethod::SetSprite(*_charImage,
                                   ExtensionMethod::ToPortraitName(heroTid, Consts::PORTRAIT_TYPE::change));
}

void UIAccountInfo::UserNameUpdate() { _nickNameText->SetText(Player().AccountInfo.Name); }

void UIAccountInfo::UpdateUserProfileIcon() {
    const AccountInfo& account = Player().AccountInfo;
    _userIcon->Show(account.IconTid(), account.LineTid());
}

// A need of 0 stands for the highest level and reads "MAX". The gauge helper needs its leading ::
// because the member of the same name would hide it.
void UIAccountInfo::ShowProgress(int level, int exp) {
    const int needed = ExpForAccountLevel(level);
    _levelTmp->SetText(ToText(level));
    ::ShowProgress(*_expSlider, exp, needed);
    _expText->SetText(needed > 0 ? Format("{0}/{1}", exp, needed) : "MAX");
}

Routine UIAccountInfo::Fill(int exp) {
    constexpr float seconds = 1.5f;
    int level = Player().AccountInfo.Level;
    int start = Player().AccountInfo.Exp;
    for (float share = 0; share < 1; co_await NextFrame()) {
        share = Clamp01(share + Clock::DeltaTime() / seconds);
        // Computed from the whole gain each frame, so rounding doesn't add up, and a share clamped
        // to 1 ends on exactly exp.
        const int gained = SaturatingCast<int>(static_cast<double>(exp) * share);
        // Paid levels are taken from start, which may turn negative. From 80 with a gain of 150
        // and needs of 100 and 200, start becomes -20 and the bar ends at 130/200. The check of
        // the next level also stops the loop where a need of 0 would be met forever.
        while (ExpForAccountLevel(level + 1) > 0 && start + gained >= ExpForAccountLevel(level))
            start -= ExpForAccountLevel(level++);
        ShowProgress(level, start + gained);
    }
}

void UIAccountStatus::Init() {
    const AccountInfo& account = Player().AccountInfo;
    _nameText->SetText(account.Name);
    _levelTMP->SetText(ToText(account.Level));
}
