/*
 * Fills the loading screen that shows both sides before a battle. Each UIPvpLoadingInfo reads its
 * side from PvpInfo when it is enabled, MyTeam for the player and EnemyTeam for the opponent, and
 * passes the hero ids on to its slots. UIPvpLoading itself only draws the progress that UILoading
 * keeps, and delays the fade at the end.
 */
#include "screens/social/arena/UIPvpLoading.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanConfig.h"
#include "state/clan/ClanInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <cmath>

using namespace shorthands;

// An id that the hero table does not know shows the empty frame and hides the pictures.
void UIPvpLoadingSlot::Show(const std::string& tid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    _empty->SetActive(!hero);
    for (ExImage* image : {_portrait.Get(), _Shadow.Get()}) {
        if (!image) continue;
        image->SetActive(hero != nullptr);
        if (hero) ExtensionMethod::SetSprite(*image, hero->char_icon_square_01);
    }
}

void UIPvpLoadingInfo::OnEnabled() {
    if (!GameInfoManager::IsInstance()) return;
    // The team is dereferenced at once, so MyTeam and EnemyTeam must be set before this object is
    // enabled.
    const PvPTeam& team = _isPlayer ? *Player().PvpInfo.MyTeam : *Player().PvpInfo.EnemyTeam;
    const auto member = Player().ClanInfo.GetUserClanConfig();
    const std::string clan = !_isPlayer ? team.GetClanName() : member ? member->ClanName : "";
    const std::string nation = _isPlayer ? Player().AccountInfo.Nation : team.GetNation();
    _name->SetText(_isPlayer ? Player().AccountInfo.Name : team.Name);
    _clanName->SetText(clan.empty() ? "-" : clan);
    _combatPower->SetText(ToText(team.GetCombatPower(!_isPlayer), "N0"));
    const auto* row = Tables().Nation_Table().TryGetData(nation);
    _nationImage->SetActive(row != nullptr);
    if (row) ExtensionMethod::SetSprite(*_nationImage, row->nation_img);
    // The player's tier comes from his rank data; without that, the tier kept in the team is
    // shown, as for the opponent.
    _tier->ShowPvp(_isPlayer && Player().PvpInfo.UserRankData ? Player().PvpInfo.UserRankData->Tier
                                                              : team.GetTier());
    for (int entry = 0; entry < std::ssize(_slots); ++entry) _slots[entry]->Show(ItemAt(team.Teams, entry));
    ShowLeader(team.Teams);
}

void UIPvpLoadingInfo::ShowLeader(const std::vector<std::string>& team) const {
    if (!_leader) return;
    // Gaps at the front are skipped: in a team of gap, A, B the leader is A. A team of gaps alone
    // hides the picture.
    const auto leader = std::ranges::find_if(team, [](const std::string& tid) { return !tid.empty(); });
    _leader->SetActive(leader != team.end());
    if (leader == team.end()) return;
    const std::string portrait = ExtensionMethod::ToPortraitName(*leader, Consts::PORTRAIT_TYPE::team);
    ExtensionMethod::SetSprite(*_leader,
                               _isPlayer ? ExtensionMethod::ToCostumeKey(portrait, *leader) : portrait);
}

void UIPvpLoading::OnFrame() {
    UILoading::OnFrame();
    // One to three dots, changing each second: at 4.7 seconds, 4 % 3 + 1 gives two.
    const std::string dots(static_cast<std::size_t>(_time) % 3 + 1, '.');
    _loadingDotTMP->SetText(ExtensionMethod::ToTableText("str_ui_loading_bottom_00") + dots);
    // Rounded up, so 0.421 reads 43%, and 100% already appears just above 0.99.
    _loadingRateTMP->SetText(fmt::format("{}%", static_cast<int>(std::ceil(_currentProgress * 100))));
}

void UIPvpLoading::PlayAnim() {
    if (_animator) _animator->Play("Meet", 0, 0.0f);
}

// The two sides can be looked at for a moment. It passes in the battle's time, or quick heroes would arrive
// behind them.
Routine UIPvpLoading::DisableAlpha(bool needCached) {
    co_await Seconds(2);
    co_await UILoading::DisableAlpha(needCached);
}
