/*
 * Keeps the player's clan state in step with the server's replies. A membership record fills
 * UserClanData, whose entry decides by its clan id whether he is in a clan; when a record's config
 * leaves him without one, his clan's data is dropped. Listed clans live in ClanDatas, from which
 * pages are drawn at random. The lists hold shared pointers, so a change to a clan or member shows
 * wherever the same object is held.
 */
#include "state/clan/ClanInfo.h"

#include "engine/base/Random.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"

using namespace shorthands;

namespace {

constexpr std::size_t ClansOnPage = 6;

bool ListsClan(const SharedList<ClanData>& clans, const ClanData& clan) {
    return std::ranges::count(clans, clan.Id, &ClanData::Id) > 0;
}

}  // namespace

void ClanInfo::UpdateUserClanInfo(JToken section) {
    ReadSection("claninfo", section, [&] {
        const auto record = ServerMap::Of(section);
        if (!record) return;
        // The constructor alone reads ClanState, so it comes from the first record; later ones go
        // through the two updates, and the object stays the same for whoever holds it.
        if (!UserClanData) UserClanData = std::make_shared<UserClan>(record.Token());
        UserClanData->UpdateUserClan(record.Token());
        if (!record["config"]) return;
        UserClanData->UpdateConfig(record.Map("config").Token());
        // Shares the entry instead of copying it: later changes show here too, until the
        // membership gets a new entry object.
        MyLastConfig = UserClanData->ClanConfig;
        if (!IsJoinClan()) MyClanData.reset();
    });
}

void ClanInfo::SetMyClanData(JToken token) {
    if (!ExtensionMethod::Member(token, "clandata")) return;
    if (!MyClanData) MyClanData = std::make_shared<ClanData>();
    MyClanData->Setup(token);
    // The name is passed on only when the ids agree, as the data may be of another clan than the
    // entry names.
    if (IsJoinClan() && MyClanData->Id == GetUserClanId())
        UserClanData->ClanConfig->ClanName = MyClanData->Name;
}

void ClanInfo::SetUserClan(std::shared_ptr<UserClan> membership) {
    if (membership) UserClanData = std::move(membership);
}

void ClanInfo::SetIsEnteredClan(JToken reply) {
    const JToken result = ExtensionMethod::Member(reply, "result");
    if (!result) return;
    std::string id;
    ReadSection("result", result, [&] { ServerMap::Of(result).Read("ID", id); });
    IsEnterdClan = !id.empty();
    // A fresh object, so nothing of a former clan remains.
    MyClanData = std::make_shared<ClanData>(result);
}

void ClanInfo::SetClanList(JToken reply) {
    if (reply) ClanDatas = ClanData::ListFrom(reply);
}

void ClanInfo::SetClanList() {
    if (_countShowData >= ClanDatas.size()) _countShowData = 0;
    auto left = ClanDatas;
    // Has to run before the clear below, while ShowClanList still holds the last page.
    std::erase_if(left, [this](const auto& clan) { return ListsClan(ShowClanList, *clan); });
    ShowClanList.clear();
    // With 14 clans the pages have 6, 6 and 2: the counter goes 6, 12, 14, which ends the round,
    // and the next call starts again at 0.
    while (ShowClanList.size() < ClansOnPage && !left.empty() && _countShowData < ClanDatas.size()) {
        const auto drawn = left.begin() + Random::Range(0, static_cast<int>(left.size()));
        ShowClanList.push_back(*drawn);
        left.erase(drawn);
        ++_countShowData;
    }
}

SharedList<ClanData> ClanInfo::SetSearchClanList(const std::string& clanId) const {
    auto found = ClanDatas;
    std::erase_if(found, [&](const auto& clan) { return clan->Id != clanId; });
    return found;
}

void ClanInfo::SetClanDatas(const std::shared_ptr<ClanData>& clan) {
    if (clan && !ListsClan(ClanDatas, *clan)) ClanDatas.push_back(clan);
}

void ClanInfo::UpdateClanDatas(const std::shared_ptr<ClanData>& clan) {
    for (auto& listed : ClanDatas)
        if (clan && listed->Id == clan->Id) listed = clan;
}

void ClanInfo::UpdateClanMembers(const std::shared_ptr<ClanConfig>& member) {
    if (member && MyClanData &&
        !std::ranges::count(MyClanData->Configs, member->PublicKey, &ClanConfig::PublicKey))
        MyClanData->Configs.push_back(member);
}

void ClanInfo::UpdateClanMembersOut(const std::shared_ptr<ClanConfig>& member) {
    if (!member || !MyClanData) return;
    std::erase_if(MyClanData->Configs,
                  [key = member->PublicKey](const auto& one) { return one->PublicKey == key; });
}

std::shared_ptr<ClanConfig> ClanInfo::GetUserClanConfig(const ClanConfig* newConfig) {
    if (!UserClanData) return nullptr;
    ClanConfig& own = *UserClanData->ClanConfig;
    const AccountInfo& account = Player().AccountInfo;
    // Takes just what depends on the clan; the week's and the day's points aren't touched.
    const auto takePlace = [&own](const ClanConfig& place) {
        own.ClanId = place.ClanId;
        own.Nation = place.Nation;
        own.ClanName = place.ClanName;
        own.Grade = place.Grade;
        own.Point = place.Point;
    };
    if (own.ClanId.empty()) {
        ClanConfig outside;
        outside.Nation = account.Nation;
        // Needed because the default grade of 0 would be the master's.
        outside.Grade = ToInt(MemberGrade::member);
        takePlace(outside);
        own.PublicKey = Session().GetPublicKey();
    } else if (newConfig) {
        takePlace(*newConfig);
    }
    own.Name = account.Name;
    own.Icon = account.GetIconID();
    own.Frame = account.GetLineID();
    own.Level = account.Level;
    own.TotalPower = Player().GetAllSarnTotalPower();
    own.LastLoginTime = 0;
    return UserClanData->ClanConfig;
}

// The clan's own time for the master comes first; when it is unset, the last login in his member
// entry stands in, and without either the answer is no. That second way also sets the player's
// PrevMasterName, whatever the answer turns out to be.
bool ClanInfo::NeedChangeMaster() const {
    if (!MyClanData) return false;
    DateTime lastSeen = MyClanData->MasterActiveTime;
    if (lastSeen == DateTime()) {
        const auto& members = MyClanData->Configs;
        const auto master = std::ranges::find(members, MyClanData->MasterPublicKey, &ClanConfig::PublicKey);
        if (master == members.end() || (*master)->LastLoginTime <= 0) return false;
        Player().PrevMasterName = (*master)->Name;
        lastSeen = DateTime((*master)->LastLoginTime);
    }
    return (Player().NowTime() - lastSeen).TotalSeconds() >= Define("qn_clan_auto_commission").opt_01_int;
}
