/*
 * Answers the requests about clans, from looking for one and founding or joining it to attending,
 * running and leaving it. AddClanRoutes ties the paths to the handlers; those for members go
 * through ForGrade, which fetches the player's clan and checks its id and his rank first. An
 * application is an id in "JL" of "claninfo", with its time under the same id in the private
 * "applied". Nothing runs in the background to grant it: ClanAfterApprovals does so when a handler
 * asks, so founding, joining and withdrawing call it before they decide.
 */
#include "engine/base/Sort.h"
#include "engine/base/Utf8.h"
#include "server/Routes.h"
#include "server/routes/Clan.h"
#include "server/routes/SharedRules.h"
#include "tables/content/Clan_Icon_Table.h"

// What a player could not know when he asked is no refusal: the reply names it as its "state".
namespace server {
namespace {

// So long the made-up masters think about an application, before they say yes.
constexpr TimeSpan TimeToApprove = TimeSpan::FromMinutes(5);
// Both count UTF-16 units, so a character outside the basic plane takes two: eight emoji of that
// sort fill a name.
constexpr std::size_t LongestClanName = 16, LongestClanNotice = 180;

struct SentMember {
    std::string Icon, Frame, Nation;
    int TotalPower = 0;
    FIELDS(SentMember, Icon, Frame, Nation, TotalPower)
};

// An optional text that is missing leaves the clan's own as it is. The numbers have no such mark,
// and ChangeClanSettings writes them each time.
struct SentClanSettings {
    std::optional<std::string> Name, Notice, Icon;
    int ConditionType = 0, ConditionValue = 0, JoinType = 0;
    OrderedMap<std::string, int> SkillInfos;
    FIELDS(SentClanSettings, Name, Notice, Icon, ConditionType, ConditionValue, JoinType, SkillInfos)
};

// The section goes along because ClanAfterApprovals may have made the player a member within this
// same request.
Reply InClanState(const Call& call, const char* state) {
    return call.Whole({"claninfo"}).With("state", state);
}

Reply Memberships(JsonArray memberships) {
    return Result(JsonObject()).With("claninfos", JsonObject{{"L", std::move(memberships)}});
}

// The parentheses matter: they ask for one copy of the record, where braces would list the number
// 1 and the record.
Reply OneMembership(Json membership) { return Memberships(JsonArray(1, membership)); }
Reply OwnMembership(const Call& call) { return OneMembership(call.player.Section("claninfo").Wire()); }

// The clan whose settings have a text under a key.
std::optional<Clan> FindClan(const Call& call, std::string_view key, std::string_view text) {
    // The comparison is exact, and the first match is copied out, because the list ends with the
    // loop.
    for (const Clan& clan : Clan::All(call))
        if (clan.Data().Text(key) == text) return clan;
    return std::nullopt;
}

Reply ListOfClans(const Call& call, const std::function<bool(const Clan&)>& isListed) {
    JsonArray clans;
    for (const Clan& clan : Clan::All(call))
        if (isListed(clan)) clans.push_back(clan.Wire());
    return Result(JsonObject()).With("clandatas", std::move(clans));
}

// In another order each time; those that are full stand last.
Reply OfferClans(Call& call) {
    std::vector<Clan> clans = Clan::All(call);
    // `left` counts the clans that have no place yet; one of them is drawn and swapped to their
    // end. With three clans the draws are from 0 to 2 and from 0 to 1. An empty list or a single
    // clan needs no draw.
    for (int left = static_cast<int>(clans.size()); left > 1; --left)
        std::swap(clans[left - 1], clans[call.dice.Between(0, left - 1)]);
    // The order is true only for one with room against a full one, so two of a kind count as
    // equal, and a stable sort keeps them as they were shuffled.
    StableSort(clans, [](const Clan& a, const Clan& b) { return !a.IsFull() && b.IsFull(); });
    JsonArray list;
    for (const Clan& clan : clans) list.push_back(clan.Wire());
    return Result(JsonObject()).With("clandatas", std::move(list));
}

// The player's clan, which one of his applications may have given him just now.
std::optional<Clan> ClanAfterApprovals(const Call& call) {
    // The applications are tried in the order of the list, and the first that is old enough ends
    // the search. One made at 12:00 gives nothing at 12:04 and the clan at 12:05. Ids that no
    // longer lead to a clan are passed over.
    for (const std::string& id : call.player.Section("claninfo").TextList("JL")) {
        const auto clan = FindClan(call, "ID", id);
        if (clan && call.now >= DateTime(call.player.Private("applied").Long(id)) + TimeToApprove)
            return clan->Admit();
    }
    return Clan::Own(call);
}

// "LT" is a time in ticks that must have passed. Founding and joining both come through here
// before they pay or enter, so a player who has to wait loses nothing.
void PrepareToJoin(Call& call) {
    Require(call.player.Section("claninfo").Long("LT") < call.now.Ticks(), "You have only just left a clan.");
    const auto sent =
        call.request.Has("clanConfig") ? call.request.Read<SentMember>("clanConfig") : SentMember();
    Json entry = Typed(
        JsonObject{{"IC", sent.Icon}, {"F", sent.Frame}, {"NAT", sent.Nation}, {"TP", sent.TotalPower}});
    UpdateClanEntry(call.player, Record(entry));
}

// Sixteen units pass and seventeen don't. Whether another clan has the name is for the callers to
// ask, since that ends in a state.
void RequireClanName(const std::string& name) {
    Require(!name.empty() && Utf16Length(name) <= LongestClanName, "A clan can't have this name.");
}

// The answers that are mere states come before the payment, so a name that is taken costs nothing.
Reply FoundClan(Call& call) {
    if (ClanAfterApprovals(call)) return InClanState(call, "AlreadyJoin");
    const std::string name = call.request.Text("name");
    RequireClanName(name);
    if (FindClan(call, "N", name)) return InClanState(call, "Overlapped");
    PrepareToJoin(call);
    const Define_TableData& cost = call.tables.Define("qn_clan_create_cost");
    call.player.Pay(cost.opt_01_str, cost.opt_01_int);
    // Found runs before the argument of AddTo is worked out, so Changed can take in what the
    // founding has written.
    return Clan::Found(call, name).AddTo(call.Changed());
}

// Asking again for the clan that he is already in gives that clan, even if an application has
// brought him there only now.
Reply JoinClan(Call& call) {
    const std::string id = call.request.Text("clanId");
    if (const auto own = ClanAfterApprovals(call))
        return own->Id() == id ? Result(own->Wire()) : InClanState(call, "AlreadyJoin");
    const auto clan = FindClan(call, "ID", id);
    if (!clan) return InClanState(call, "NotFound");
    Require(!clan->IsFull(), "This clan is full.");
    PrepareToJoin(call);
    // A "JT" of 0 means an open clan, which takes him at once; otherwise his wish is noted as an
    // application.
    if (clan->Data().Int("JT") == 0) return Result(clan->Admit().Wire());

    Record membership = call.player.Section("claninfo");
    // The time is written only if Enlist reports a new id, so that asking twice doesn't start the
    // wait again.
    if (membership.Enlist("JL", id)) call.player.Private("applied").Set(id, call.now.Ticks());
    // The new application is counted too: with a limit of 3 the third passes and the fourth is
    // refused.
    Require(std::ssize(membership.TextList("JL")) <= call.tables.Define("qn_clan_max_join").opt_01_int,
            "You have applied to too many clans.");
    return OwnMembership(call);
}

// An application that is old enough is granted first, and then it is too late to withdraw it. An
// id that is not in the list changes nothing. The time in "applied" stays, and a later application
// to the same clan overwrites it.
Reply WithdrawApplication(Call& call) {
    if (ClanAfterApprovals(call)) return InClanState(call, "Join");
    Texts applied = call.player.Section("claninfo").TextList("JL");
    std::erase(applied, call.request.Text("clanId"));
    call.player.Section("claninfo").Set("JL", applied);
    return OwnMembership(call);
}

Reply ChangeOwnEntry(Call& call) {
    Json sent = Typed(call.request.Read<Json>("config"));
    UpdateClanEntry(call.player, Record(sent));
    // The lent heroes carry a copy of the player's name, which has to follow the account's.
    const Record lent = call.player.Section("helperinfo")["HD"];
    for (const std::string& slot : lent.Keys()) lent[slot].Set("N", call.player.Account().Text("N"));
    return call.Changed();
}

// It is stamped with the next reset, and outlasts a change of clans.
Reply AttendClan(Call& call) {
    const auto clan = Clan::Own(call);
    Require(clan.has_value(), "You are in no clan.");
    Record entry = ClanEntryOf(call.player);
    // Until the reset NextDay gives the very time that was stamped, so a second visit is answered
    // without a reward. If the reset were at 5:00, a visit on Monday at 10:00 would stamp Tuesday
    // 5:00; on Tuesday at 6:00 the next reset is Wednesday's, and the reward is due again.
    if (entry.Long("A") < NextDay(call.now).Ticks()) {
        const Define_TableData& reward = call.tables.Define("qn_clan_attendance");
        entry.Set("A", NextDay(call.now).Ticks());
        call.player.GrantGroup(reward.opt_01_str);
        clan->Contribute(reward.opt_01_int);
    }
    return call.Rewarded();
}

// The routes below are those of members; each gets the player's clan.

Reply LeaveClan(Call& call, const Clan& clan) {
    // The grade stands in the player's entry and the mates are the others, so a master may go once
    // he is alone. Before that he can hand his rank on with SetGradeOfMember or expel them.
    const bool isMaster = ClanEntryOf(call.player).Int("G") == Clan::Master;
    Require(!isMaster || clan.Mates().Keys().empty(), "A master can't leave his members behind.");
    EndLending(call);
    clan.Leave();
    return call.Changed().With("claninfos",
                               JsonObject{{"L", JsonArray(1, call.player.Section("claninfo").Wire())}});
}

// The player himself is not among the mates, so a master can't expel or regrade himself through
// this.
Record NamedMate(const Call& call, const Clan& clan) {
    const Record mate = clan.Mates()[call.request.Text("targetPublicKey")];
    Require(mate.Exists(), "There is no such member.");
    return mate;
}

Reply ExpelMember(Call& call, const Clan& clan) {
    // The reply is made first, because the entry is no longer among the mates after TurnAway.
    Reply reply = OneMembership(clan.MembershipOf(NamedMate(call, clan)));
    clan.TurnAway(call.request.Text("targetPublicKey"));
    return reply;
}

Reply SetGradeOfMember(Call& call, const Clan& clan) {
    Record mate = NamedMate(call, clan);
    const int grade = call.request.Int("grade");
    Require(grade >= Clan::Master && grade <= Clan::Member, "There is no such rank.");
    mate.Set("G", grade);
    // The count follows the change, so the new manager is in it: with a limit of 2, a third makes
    // it 3 and is refused. The player needn't be counted, being the master here.
    const auto managers = std::ranges::count(clan.Mates().Keys(), Clan::Manager, [&](const std::string& key) {
        return clan.Mates()[key].Int("G");
    });
    Require(managers <= call.tables.Define("qn_clan_max_manager").opt_01_int,
            "The clan has enough managers.");
    if (grade != Clan::Master) return call.Whole({}).With("targetinfo", clan.MembershipOf(mate));

    // Naming another master hands the clan over: "MPK" takes his key and the player steps down,
    // which is why "claninfo" goes along in this reply alone.
    clan.Data().Set("MPK", mate.Text("PK"));
    ClanEntryOf(call.player).Set("G", Clan::Member);
    return call.Whole({"claninfo"}).With("targetinfo", clan.MembershipOf(mate));
}

Reply ChangeClanSettings(Call& call, const Clan& clan) {
    const auto sent = call.request.Read<SentClanSettings>("settings");
    Record data = clan.Data();
    // The same name sent again is no change. Without this test FindClan would meet the player's
    // own clan and call the name taken.
    if (sent.Name && *sent.Name != data.Text("N")) {
        RequireClanName(*sent.Name);
        if (FindClan(call, "N", *sent.Name)) return InClanState(call, "Overlapped");
        Require((call.now - DateTime(data.Long("NCT"))).TotalSeconds() >=
                    call.tables.Define("qn_clan_name_delay_time").opt_01_int,
                "The name was changed too recently.");
        clan.Rename(*sent.Name);
    }
    Require(Utf16Length(sent.Notice.value_or("")) <= LongestClanNotice, "The notice is too long.");
    if (sent.Notice) data.Set("NT", *sent.Notice);
    if (sent.Icon) data.Set("IC", RowOf(call.tables.Clan_Icon_Table(), *sent.Icon).tid);
    // Numbers other than 0 are stored as 1 in both types, and a value below 0 becomes 0.
    data.Set("CT", sent.ConditionType == 0 ? 0 : 1);
    data.Set("CV", std::max(sent.ConditionValue, 0));
    data.Set("JT", sent.JoinType == 0 ? 0 : 1);
    clan.SetSkills(sent.SkillInfos);

    // In an open clan nobody has to wait.
    for (const std::string& key : clan.Applicants().Keys())
        if (sent.JoinType == 0 && !clan.IsFull()) clan.Accept(key);
    // Room was asked for anew before each applicant: with one place free and three waiting, the
    // first gets in and the others go on waiting.
    return Result(clan.Wire());
}

Reply ListApplicants(Call& call, const Clan& clan) {
    JsonArray applicants;
    for (const std::string& key : clan.Applicants().Keys())
        applicants.push_back(clan.MembershipOf(clan.Applicants()[key]));
    if (applicants.empty()) return InClanState(call, "EmptyList");
    return Memberships(std::move(applicants));
}

// A result that is only a text says that the application is no longer there.
Reply AcceptApplicant(Call& call, const Clan& clan) {
    const std::string key = call.request.Text("targetPublicKey");
    if (!clan.Applicants().Has(key)) return Result("NoData");
    Require(!clan.IsFull(), "This clan is full.");
    clan.Accept(key);
    // Accept has moved the entry, so it is now found under the same key among the mates.
    return OneMembership(clan.MembershipOf(clan.Mates()[key]));
}

Reply RejectApplicant(Call& call, const Clan& clan) {
    const std::string key = call.request.Text("targetPublicKey");
    if (!clan.Applicants().Has(key)) return Result("NoData");
    clan.TurnAway(key);
    return Result(JsonObject());
}

// `isCheckKick` comes from whoever takes the clan for his own.
Reply ShowClan(Call& call) {
    const auto clan = FindClan(call, "ID", call.request.Text("clanId"));
    // Only the presence of the field counts, not its value. With it, a clan that exists but is not
    // the player's own is answered with "Kick".
    const bool isLookedAt = !call.request.Has("isCheckKick");
    if (clan && (isLookedAt || clan->IsOwn())) return Result(clan->Wire());
    return InClanState(call, isLookedAt ? "NotFound" : "Kick");
}

// A part of the name will do, in small letters or capitals.
Reply SearchClan(Call& call) {
    const std::string wanted = call.request.Text("clanName");
    // The exact name goes first, or a search for "Sun" could end at a "Sunrise" that stands
    // earlier in the list.
    if (const auto clan = FindClan(call, "N", wanted)) return Result(clan->Wire());
    for (const Clan& clan : Clan::All(call))
        if (ToLower(clan.Data().Text("N")).find(ToLower(wanted)) != std::string::npos)
            return Result(clan.Wire());
    return InClanState(call, "NotFound");
}

// A smaller grade is a higher rank, so `lowest` is the largest number that may pass: with Manager,
// 0 and 1 get through and 2 gets "NoPermission". A clan id that is not that of his present clan
// gives "Kick", before his rank is looked at.
Routes::Route ForGrade(int lowest, Reply (*route)(Call&, const Clan&)) {
    return [=](Call& call) {
        const auto clan = Clan::Own(call);
        if (!clan || clan->Id() != call.request.Text("clanId")) return InClanState(call, "Kick");
        if (ClanEntryOf(call.player).Int("G") > lowest) return InClanState(call, "NoPermission");
        return route(call, *clan);
    };
}

}  // namespace

void AddClanRoutes(Routes& routes) {
    routes.Add("userclan/getdata", [](Call& call) {
        // Called for its effect alone, so that the section below shows a membership granted just
        // now.
        ClanAfterApprovals(call);
        return call.Whole({"claninfo"});
    });
    routes.Add("userclan/getlist", OfferClans);
    routes.Add("userclan/getjoindatas", [](Call& call) {
        return ListOfClans(
            call, [&](const Clan& clan) { return call.player.Section("claninfo").Lists("JL", clan.Id()); });
    });
    routes.Add("userclan/getclandata", ShowClan);
    routes.Add("userclan/search", SearchClan);
    routes.Add("userclan/create", FoundClan);
    routes.Add("userclan/join", JoinClan);
    routes.Add("userclan/joincancel", WithdrawApplication);
    routes.Add("userclan/setconfig", ChangeOwnEntry);
    routes.Add("userclan/attendance", AttendClan);

    routes.Add("userclan/leave", ForGrade(Clan::Member, LeaveClan));
    // Fetching the clan in ForGrade has already brought it up to date, so there is nothing left to
    // do but send it.
    routes.Add("userclan/refreshweekpoint",
               ForGrade(Clan::Member, [](Call&, const Clan& clan) { return Result(clan.Wire()); }));
    routes.Add("userclan/addexp", ForGrade(Clan::Member, [](Call& call, const Clan& clan) {
                   clan.Contribute(call.request.Int("exp"));
                   return Result(clan.Wire());
               }));
    routes.Add("userclan/getmemberjoinlist", ForGrade(Clan::Manager, ListApplicants));
    routes.Add("userclan/joinaccept", ForGrade(Clan::Manager, AcceptApplicant));
    routes.Add("userclan/joinreject", ForGrade(Clan::Manager, RejectApplicant));
    routes.Add("userclan/out", ForGrade(Clan::Master, ExpelMember));
    routes.Add("userclan/setgrade", ForGrade(Clan::Master, SetGradeOfMember));
    routes.Add("userclan/setsettings", ForGrade(Clan::Master, ChangeClanSettings));
    // Deleting is leaving, for a master only; LeaveClan lets him do it once no mates are left.
    routes.Add("userclan/delete", ForGrade(Clan::Master, LeaveClan));
    routes.Acknowledge({"userclan/addskill", "userclan/setcondition", "userclan/getinfo"});
}

}  // namespace server
