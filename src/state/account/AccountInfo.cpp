/*
 * Takes the account's fields from the server and fills gaps in the profile from the design tables.
 * The level changes in two ways: UpdateAccount adopts the server's level and raises OnClearLevelUp
 * when it is higher, while AddExp counts up from the level table and raises nothing. Picture and
 * frame are kept as item ids and become sprites only through the item table.
 */
#include "state/account/AccountInfo.h"

#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "tables/items/Item_Table.h"

#include <algorithm>

using namespace shorthands;

namespace {

// Lets an id through only if the item table has it, so a default that names no item comes out
// empty.
std::string IfItem(std::string tid) { return Tables().Item_Table().TryGetData(tid) ? tid : ""; }

std::string SpriteOfItem(std::string_view tid) {
    const auto* item = Tables().Item_Table().TryGetData(tid);
    return item ? item->icon_id : "";
}

}  // namespace

void AccountInfo::UpdateAccount(JToken accountData) {
    ReadSection("account", accountData, [&] {
        const auto account = ServerMap::Of(accountData);
        account.Read("CT", CreateTime);
        account.Read("CE", CumulativeExp);
        account.Read("E", Exp);
        if (int level = 0; account.Read("L", level)) {
            // Compared with the level held so far, so going from 5 to 7 raises the event once,
            // with 7. As Level starts at 0, the first level above 0 counts as a rise too. A reply
            // with the same level sets the flag back; one without "L" leaves it alone.
            IsLevelUp = level > Level;
            if (IsLevelUp) OnClearLevelUp.Raise(level);
            Level = level;
        }
        account.Read("LL", LastLogin);
        account.Read("N", Name);
        account.Read("LN", LastNicknameChange);
        // A player without a name goes by the public key; where there is no RestApiManager the
        // name stays empty.
        if (Name.empty() && RestApiManager::IsInstance()) Name = RestApiManager::Instance()->GetPublicKey();
        // A step that couldn't be saved isn't taken back: the next request brings the server up to it.
        if (int step = 0; account.Read("PI", step))
            PrograssIndex = std::max(PrograssIndex, static_cast<PrologueStep>(step));
        account.Read("S", State);
        account.Read("R", Representative);
        account.Read("AD", LastActionPointTime);
        account.Read("AB", About);
        account.Read("IC", _icon);
        account.Read("LI", _line);
        account.Read("NT", Nation);
        account.Read("TCG", TutorialClearGroups);
    });
}

void AccountInfo::UpdateAdsInfo(JToken adsdata) {
    ReadSection("ads", adsdata, [&] {
        for (const auto [tid, count] : ServerMap::Of(adsdata).Map("AD"))
            AdsRewardCount.Set(tid, ExtensionMethod::N_Int(count));
    });
}

void AccountInfo::SetDeleteDate(JToken token) {
    ReadSection("deletion", token, [&] { ServerMap::Of(token).Read("DT", DeleteDate); });
}

std::string AccountInfo::GetDefaultIcon() {
    const std::string& icons = Define("qn_icon").opt_01_str;
    // The constant may list several ids with commas between them, and the first is the default:
    // "a,b" gives "a". Without a comma, find returns npos and substr takes the whole text.
    return IfItem(icons.substr(0, icons.find(',')));
}

std::string AccountInfo::GetDefaultFrame() { return IfItem(Define("qn_edge").opt_01_str); }
std::string AccountInfo::GetIconID() const { return SpriteOfItem(IconTid()); }
std::string AccountInfo::GetLineID() const { return SpriteOfItem(LineTid()); }

std::shared_ptr<SarnInfo> AccountInfo::GetRepresentative() const {
    const CharacterInfo& roster = Player().CharacterInfo;
    return roster.HasSarn(Representative) ? roster.GetSarn(Representative) : roster.GetSarn();
}

// The number of rows serves as the highest level, which relies on the table having one row for
// each level from 1.
bool AccountInfo::GetIsMaxLevel() const { return Level >= Tables().UserAccount_Level_Table().ArrayCount(); }

void AccountInfo::AddExp(int exp) {
    // Added in 64 bits and then narrowed, so a large gain can't wrap around to a negative value.
    Exp = SaturatingCast<int>(std::int64_t{Exp} + exp);
    // Each round pays for the current level and carries the rest over. With costs of 100 and 120
    // for levels 1 and 2, 250 at level 1 leaves 150 at level 2 and 30 at level 3. At the highest
    // level, or at one without a row, the rest stays in Exp.
    while (!GetIsMaxLevel()) {
        const auto* level = Tables().UserAccount_Level_Table().GetDataByLevel(Level);
        if (!level || Exp < level->user_account_exp) return;
        Exp -= level->user_account_exp;
        ++Level;
    }
}

void AccountInfo::UpdateCollectionStat(const CollectionInfo& info) {
    UpdateCollectionStat(info, Player().CharacterInfo.GetAllSarn());
}

void AccountInfo::UpdateCollectionStat(const CollectionInfo& info, const SharedList<SarnInfo>& sarnInfos) {
    for (const auto& hero : sarnInfos)
        if (hero) hero->UpdateCollectionStat(info);
}
