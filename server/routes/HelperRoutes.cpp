/*
 * Lets the player lend heroes to his clan and borrow theirs. A slot that he fills earns gold by
 * time and by uses; CountBorrowings works out the uses, and it has to run before RewardOf reads
 * them, as it does in CollectLendingReward and EndLending. In the other direction, HeroLentBy
 * decides which hero a clan member offers, and UseHelper takes the gold and records the use under
 * "HS", from which CountHelperUses gets the day's count.
 */
#include "server/Routes.h"
#include "server/routes/Clan.h"
#include "server/routes/People.h"
#include "server/routes/SharedRules.h"

#include <algorithm>

namespace server {
namespace {

// The place of a name here is also the place of the hero in a lender's list: "data_2" offers his
// third hero.
const Texts LendingSlots{"data_0", "data_1", "data_2", "data_3"};

JsonObject LentHero(const std::string& tid, const std::string& lender, int level, int power,
                    std::int64_t since) {
    return {{"PT", tid}, {"N", lender}, {"RT", since}, {"UT", since},
            {"UC", 0},   {"LV", level}, {"CP", power}};
}

JsonObject NoHero() { return LentHero("", "", 0, 0, 0); }

// The made-up players who lend heroes to this one.
std::vector<Player> LendersOf(const Call& call) {
    std::vector<Player> lenders;
    if (const auto clan = Clan::Own(call))
        for (const std::string& mate : clan->Mates().Keys()) lenders.push_back(call.Other(mate));
    return lenders;
}

// A made-up player lends his heroes in their order. Empty when he lends none there, or not to this player.
std::string HeroLentBy(const Call& call, const std::string& lenderKey, const std::string& slot) {
    // An unknown slot gives the place 4, one past the last, which the test below turns down, as it
    // admits at most 0 to 3.
    const auto place = static_cast<std::size_t>(std::ranges::find(LendingSlots, slot) - LendingSlots.begin());
    for (const Player& lender : LendersOf(call)) {
        const Texts heroes = lender.Section("characterinfo").Keys();
        if (lender.PublicKey() == lenderKey && place < std::min(heroes.size(), LendingSlots.size()))
            return heroes[place];
    }
    return {};
}

// Forgets the uses of the days before, and counts the others.
int CountHelperUses(const Call& call) {
    Record section = call.player.Section("helperinfo");
    JsonObject uses;
    int count = 0;
    for (const std::string& lender : section["HS"].Keys())
        for (const std::string& slot : section["HS"][lender].Keys()) {
            const std::int64_t time = section["HS"][lender].Long(slot);
            // Only uses since midnight count. The others are left out of the new object, which
            // then replaces "HS".
            if (time < call.now.Date().Ticks()) continue;
            // A new key holds null, and as_object() would throw on that.
            if (!uses.contains(lender)) uses[lender].emplace_object();
            uses[lender].as_object()[slot] = time;
            ++count;
        }
    section.Set("HS", uses);
    section.Set("UC", count);
    return count;
}

// The members of the player's clan borrow his heroes, each up to three times a day in the first week after he
// was lent or last brought something.
void CountBorrowings(const Call& call) {
    const auto clan = Clan::Own(call);
    if (!clan || clan->Mates().Keys().empty()) return;
    Record slots = call.player.Section("helperinfo")["HD"];
    for (const std::string& slot : slots.Keys()) {
        const DateTime since(slots[slot].Long("RT"));
        if (slots[slot].Text("PT").empty() || since.Ticks() == 0) continue;
        // Counted from nothing each time and then written over "UC", so calling this often adds
        // nothing twice. Moments before "RT" or still to come are left out, and seven days with
        // three moments each give at most 21.
        int uses = 0;
        constexpr int daysCounted = 7;
        for (int day = 0; day < daysCounted; ++day)
            for (const DateTime use :
                 MomentsOf(call.player.PublicKey() + slot, since.AddDays(day), "lend", 3))
                uses += use > since && use <= call.now;
        slots[slot].Set("UC", uses);
    }
}

// Of what is sent, only the hero and its combat power are taken.
Reply SetLendingSlots(Call& call) {
    Record slots = call.player.Section("helperinfo")["HD"];
    for (const auto& [slot, sent] : call.request.Read<OrderedMap<std::string, Json>>("helperDatas")) {
        Require(std::ranges::count(LendingSlots, slot) > 0, "There is no such slot.");
        // A null empties the slot. Entries are applied one by one, so a hero moves from "data_0"
        // to "data_1" only when the null for "data_0" is handled first.
        if (sent.is_null()) {
            slots.Set(slot, NoHero());
            continue;
        }
        Json typed = Typed(sent);
        const Record helper(typed);
        const std::string tid = helper.Text("PcTid");
        // The same slot is exempt, so that a hero can be sent again with a new combat power.
        for (const std::string& other : slots.Keys())
            Require(other == slot || slots[other].Text("PT") != tid, "This hero is lent already.");
        slots.Set(slot, LentHero(tid, call.player.Account().Text("N"), call.player.Hero(tid).Int("L"),
                                 helper.Int("CombatPower"), call.now.Ticks()));
    }
    return call.Changed();
}

Reply ListClanHelpers(Call& call) {
    JsonObject lenders;
    for (const Player& lender : LendersOf(call)) {
        const Texts heroes = lender.Section("characterinfo").Keys();
        JsonObject slots;
        // The same order and the same limit as in HeroLentBy; a change to one alone would let the
        // player borrow another hero than the one he was shown.
        for (std::size_t i = 0; i < std::min(heroes.size(), LendingSlots.size()); ++i) {
            const int level = lender.Hero(heroes[i]).Int("L");
            slots[LendingSlots[i]] =
                LentHero(heroes[i], lender.Account().Text("N"), level, GuessCombatPower(level), 0);
        }
        lenders[lender.PublicKey()] = Typed(slots);
    }
    return lenders.empty() ? Result("NoData") : call.Whole({}).With("helperdatas", std::move(lenders));
}

Reply ChooseHelper(Call& call) {
    const std::string lender = call.request.Text("targetPublicKey");
    const std::string hero = HeroLentBy(call, lender, call.request.Text("slotKey"));
    if (hero.empty()) return Result("NotAvailable");
    return Result(SectionsOfHeroes(call.Other(lender), {hero}, "likeAbilityInfo"));
}

struct LendingReward {
    std::int64_t seconds, uses, forTime, forUses;
    std::int64_t Gold() const { return forTime + forUses; }
};

LendingReward RewardOf(const Call& call, const Record& slot) {
    if (slot.Text("PT").empty()) return {};
    const Define_TableData& term = call.tables.Define("qn_helper_set_reward");
    const auto seconds = static_cast<std::int64_t>((call.now - DateTime(slot.Long("RT"))).TotalSeconds());
    const std::int64_t uses = slot.Long("UC");
    // Only full terms are paid, as the division comes first: with 60 seconds worth 5 gold, 150
    // seconds give 2 terms and 10 gold. The max keeps a term of 0 from dividing by zero.
    return {seconds, uses, seconds / std::max(term.opt_01_int, 1) * term.opt_02_int,
            uses * call.tables.Define("qn_helper_default").opt_02_int};
}

Reply CollectLendingReward(Call& call) {
    CountBorrowings(call);
    Record slot = call.player.Section("helperinfo")["HD"][call.request.Text("slotKey")];
    const LendingReward reward = RewardOf(call, slot);
    Require(reward.Gold() > 0, "No reward is waiting.");
    call.player.Grant("i_gold", reward.Gold());
    // Both measures start again from here, as RewardOf counts time and CountBorrowings counts uses
    // from "RT". "UT" stays at the time of lending.
    slot.Set("RT", call.now.Ticks());
    // CountBorrowings leaves "UC" alone when there are no clan mates, so without this line the
    // same uses could be paid again.
    slot.Set("UC", 0);
    return call.Changed().With("rewardResult", JsonObject{{"time", reward.seconds},
                                                          {"count", reward.uses},
                                                          {"timeReward", reward.forTime},
                                                          {"countReward", reward.forUses}});
}

}  // namespace

void EndLending(Call& call) {
    // Has to run while the player is still in the clan: without one nothing is counted, and the
    // uses since the last count would go unpaid.
    CountBorrowings(call);
    Record slots = call.player.Section("helperinfo")["HD"];
    std::int64_t gold = 0;
    for (const std::string& slot : slots.Keys()) {
        gold += RewardOf(call, slots[slot]).Gold();
        slots.Set(slot, NoHero());
    }
    if (gold > 0) call.player.Mail("post_helper", Goods{{"i_gold", static_cast<int>(gold)}});
}

void UseHelper(Call& call, const std::string& lender, const std::string& slot) {
    Require(!HeroLentBy(call, lender, slot).empty(), "This hero can't be borrowed.");
    Record uses = call.player.Section("helperinfo")["HS"][lender];
    // Counting drops the uses of earlier days first, so a slot borrowed yesterday is no longer in
    // "HS" when Has looks for it.
    const bool isAnyLeft = CountHelperUses(call) < call.tables.Define("qn_helper_use_max_count").opt_01_int;
    Require(isAnyLeft && !uses.Has(slot), "This hero can't be borrowed again today.");
    call.player.Pay("i_gold", call.tables.Define("qn_helper_default").opt_01_int);
    uses.Set(slot, call.now.Ticks());
    // The second count brings the new use into "UC".
    CountHelperUses(call);
}

JsonObject SectionsOfHeroes(const Player& owner, const Texts& heroes, std::string_view affectionSection) {
    Json document = Typed(JsonObject());
    // Typed puts an object's fields under "M", so the sections are written through a Record and
    // only the inner object is returned.
    Record sections(document);
    for (const std::string& tid : heroes) sections["characterinfo"].Put(tid, owner.Hero(tid).Wire());
    sections["datainfo"].Put("ability", owner.Data("ability").Wire());
    for (const char* name : {"equipmentinfo", "monsterinfo"}) sections.Put(name, owner.Section(name).Wire());
    sections.Put(affectionSection, owner.Section("likeabilityinfo").Wire());
    return document.at("M").as_object();
}

void AddHelperRoutes(Routes& routes) {
    routes.Add("userhelper/getdata", [](Call& call) {
        // "UC" changes as time passes, not only through requests, so it is worked out before the
        // section is sent.
        CountBorrowings(call);
        return call.player.Section("helperinfo").Exists() ? call.Whole({"helperinfo"}) : call.Whole({});
    });
    routes.Add("userhelper/setdata", SetLendingSlots);
    routes.Add("userhelper/getclanhelpers", ListClanHelpers);
    routes.Add("userhelper/choose", ChooseHelper);
    routes.Add("userhelper/use", [](Call& call) {
        UseHelper(call, call.request.Text("targetPublicKey"), call.request.Text("slotKey"));
        return call.Changed();
    });
    routes.Add("userhelper/getreward", CollectLendingReward);
    routes.Add("userhelper/refreshcount", [](Call& call) {
        CountHelperUses(call);
        CountBorrowings(call);
        return call.Whole({"helperinfo"});
    });
}

}  // namespace server
