/*
 * Builds clans from the server's replies. ListFrom makes one ClanData per element of a listing,
 * and each goes through Setup, which reads the clan's own map and, from beside it, the list of
 * members. Members and applicants both pass through ReadMembers.
 */
#include "state/clan/ClanData.h"

#include "engine/base/Sort.h"

#include <boost/json/array.hpp>
#include <boost/json/value.hpp>

namespace {

// The entries of a list; with `key`, each stands under that key in its element.
SharedList<ClanConfig> ReadMembers(JToken list, std::string_view key = {}) {
    SharedList<ClanConfig> members;
    if (const auto* elements = ExtensionMethod::L_JArray(list))
        for (const auto& element : *elements) {
            const auto map = ServerMap::Of(&element);
            members.push_back(std::make_shared<ClanConfig>((key.empty() ? map : map.Map(key)).Token()));
        }
    return members;
}

}  // namespace

void ClanData::Setup(JToken token) {
    ReadSection("clan", token, [&] {
        const auto clan = ServerMap::Of(ExtensionMethod::Member(token, "clandata"));
        if (!clan) return;
        if (const JToken memberships = ExtensionMethod::Member(token, "claninfos")) {
            // The member list is replaced as a whole, and only when the token brings one; with
            // just "clandata" the former list stays.
            Configs = ReadMembers(memberships, "config");
            // The master's grade 0 comes first; members of equal grade keep the server's order.
            StableSort(Configs, [](const auto& a, const auto& b) { return a->Grade < b->Grade; });
        }
        clan.Read("ID", Id);
        clan.Read("MPK", MasterPublicKey);
        clan.Read("PMN", PrevMasterName);
        clan.Read("N", Name);
        clan.Read("SP", SkillPoint);
        clan.Read("G", Grade);
        clan.Read("NT", Notice);
        clan.Read("IC", Icon);
        clan.Read("LV", Level);
        clan.Read("E", Exp);
        clan.Read("CT", ConditionType);
        clan.Read("CV", ConditionValue);
        clan.Read("MMC", MaxMemberCount);
        clan.Read("JT", JoinType);
        clan.Read("CMC", CurrentMemberCount);
        clan.Read("MAT", MasterActiveTime);
        clan.Read("WRT", WeekRefreshTime);
        clan.Read("NCT", NameChangeTime);
        clan.Read("ML", Members);
        clan.Read("CML", ConfirmMasterList);
        if (clan["JL"]) JoinList = ReadMembers(clan["JL"]);
        // Set skill by skill, so a skill that the map doesn't name keeps its level, unlike the
        // applicants above, who are replaced together.
        for (const auto [skill, level] : clan.Map("SL")) SkillInfos.Set(skill, ExtensionMethod::N_Int(level));
    });
}

SharedList<ClanData> ClanData::ListFrom(JToken reply) {
    using ExtensionMethod::Member;
    SharedList<ClanData> clans;
    const JToken list = Member(Member(reply, "result"), "clandatas");
    if (list && list->is_array())
        for (const auto& clan : list->get_array()) clans.push_back(std::make_shared<ClanData>(&clan));
    return clans;
}

std::shared_ptr<ClanConfig> ClanData::GetClanMasterInfo() const {
    const auto master =
        std::ranges::find(Configs.rbegin(), Configs.rend(), ToInt(MemberGrade::master), &ClanConfig::Grade);
    // The empty entry isn't part of Configs, so changes made to it don't reach the clan.
    return master == Configs.rend() ? std::make_shared<ClanConfig>() : *master;
}
