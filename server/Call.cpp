/*
 * Carries one request from the player's document to the reply. `player` and `_before` start from
 * the same document, the handling of the request changes `player`, and the replies are made by
 * comparing the two. Objects in these documents keep their members under "M", so the comparison
 * steps through that at each level. The functions at the end differ in how they wrap the result:
 * whole sections, only the changes, or the changes together with rewards.
 */
#include "server/Call.h"

#include "server/Accounts.h"
#include "tables/PlainTables.h"

namespace server {
namespace {

constexpr std::string_view Inventory = "inventoryinfo";

// The sections that a client applies, in an order in which it can: what is worn before the heroes, and the
// heroes before their teams. `depth` says how far down it merges; what has changed there is sent whole.
struct SentSection {
    std::string_view name;
    int depth;
};
// `Changes` goes through this from first to last, so the order here is the order in the reply. A
// section that isn't listed is never among the changes, which is why `Rewarded` compares
// "rewardinfo" by itself.
constexpr SentSection SentSections[] = {{"equipmentinfo", 1}, {"infinitypackinfo", 1}, {Inventory, 2},
                                        {"characterinfo", 1}, {"datainfo", 1},         {"likeabilityinfo", 1},
                                        {"monsterinfo", 0},   {"guideinfo", 0},        {"supplyinfo", 1},
                                        {"eventinfo", 2},     {"minigameinfo", 1},     {"storeinfo", 0},
                                        {"storyinfo", 1},     {"postinfo", 0},         {"helperinfo", 0},
                                        {"claninfo", 0},      {"hotdealinfo", 0}};

// Gives null when anything on the way is missing and also accepts null, so calls can be nested
// without checks between them.
const Json* MemberOf(const Json* typed, std::string_view key) {
    const Json* members = typed && typed->is_object() ? typed->get_object().if_contains("M") : nullptr;
    return members && members->is_object() ? members->get_object().if_contains(key) : nullptr;
}

// With depth 1, a before of {a: 1, b: 2} and an after of {a: 1, b: 3} give only {b: 3}; with depth
// 0 they give both. Without a `before`, all of it counts as changed.
std::optional<Json> Difference(const Json* before, const Json* after, int depth) {
    if (!after || (before && AreSame(*before, *after))) return std::nullopt;
    const Json* members = after->as_object().if_contains("M");
    // A value without members, such as a number, is sent whole at any depth.
    if (depth == 0 || !members) return *after;
    JsonObject changed;
    for (const auto& member : members->as_object())
        if (auto part = Difference(MemberOf(before, member.key()), &member.value(), depth - 1))
            changed[member.key()] = std::move(*part);
    // Happens when members have only gone: the two differ, but nothing in `after` is new.
    if (changed.empty()) return std::nullopt;
    return JsonObject{{"M", std::move(changed)}};
}

// Of the items that it holds one by one, the client wants to know how many have come or gone.
void TurnIntoSteps(Json& inventory, const Json* before) {
    // An item that went from 5 to 8 is sent as 8 - 5 = 3, and one from 5 to 2 as -3. An item not
    // held before keeps its full count, which is its step from zero.
    for (const char* category : {"split", "onlyone"}) {
        Record items = Record(inventory)[category];
        for (const std::string& tid : items.Keys())
            if (const Json* held = MemberOf(MemberOf(before, category), tid))
                items.Add(tid, -static_cast<std::int64_t>(NumberIn(*held)));
    }
}

Json EntryOf(JsonObject sections) { return JsonObject{{"Item", std::move(sections)}}; }

}  // namespace

Call::Call(const Request& request, const Json& document, const Setting& setting)
    : request(request),
      player(document, setting),
      tables(setting.tables),
      dice(setting.dice),
      now(setting.now),
      _before(document) {}

// Made afresh from the row at each call, so what is changed in the result doesn't last.
Player Call::Other(std::string_view publicKey) const {
    Require(publicKey != StartingAccount, "There is no such player.");
    const Account_TableData& row = RowOf(tables.Account_Table(), publicKey);
    return Player::Create(row.tid, row, {tables, dice, now});
}

// Looks only at the rows of the table, the starting one included, and not at the accounts of real
// players.
bool Call::IsNameTaken(std::string_view name) const {
    const auto& madeUp = tables.Account_Table().DataArray();
    return std::ranges::find(madeUp, name, &Account_TableData::name) != madeUp.end();
}

JsonObject Call::Changes() const {
    JsonObject changes;
    for (const auto& [name, depth] : SentSections) {
        const Json* before = MemberOf(&_before, name);
        auto section = Difference(before, MemberOf(&player.Document(), name), depth);
        if (!section) continue;
        // Has to follow the comparison: by now only items whose count has changed are left, so no
        // step is zero.
        if (name == Inventory) TurnIntoSteps(*section, before);
        changes[name] = std::move(*section);
    }
    return changes;
}

// The section itself is the result, without its name, while `Whole` puts each under its name. Both
// send everything, changed or not.
Reply Call::Bare(std::string_view section) const { return Result(player.Section(section).Wire()); }

Reply Call::Whole(std::initializer_list<std::string_view> sections) const {
    JsonObject named;
    for (const std::string_view name : sections) named[name] = player.Section(name).Wire();
    return Result(std::move(named));
}

Reply Call::Changed() const { return Result(Changes()); }

Reply Call::Rewarded() const {
    JsonObject result;
    result["server"].emplace_array().push_back(EntryOf(Changes()));
    result["reward"] = player.Granted();
    if (auto claimed =
            Difference(MemberOf(&_before, "rewardinfo"), MemberOf(&player.Document(), "rewardinfo"), 1))
        result["rewardinfo"] = std::move(*claimed);
    return Result(std::move(result));
}

// The sections in `first` lead in the order given, and the other changes follow in their usual
// one. A leading section without changes is sent empty, so each keeps its position: the second
// name is always the second entry.
Reply Call::Entries(std::initializer_list<std::string_view> first) const {
    JsonObject changes = Changes();
    JsonArray entries;
    for (const std::string_view name : first) {
        const Json* section = changes.if_contains(name);
        entries.push_back(EntryOf({{name, section ? *section : Typed(JsonObject())}}));
        // The entry has its own copy by now, as this ends what `section` points to. A plain
        // `erase` would move the last member into the gap and upset the order of the rest.
        changes.stable_erase(name);
    }
    for (const auto& section : changes) entries.push_back(EntryOf({{section.key(), section.value()}}));

    JsonArray result;
    result.push_back(
        JsonObject{{"json", JsonObject{{"response", std::move(entries)}, {"reward", player.Granted()}}}});
    return Result(std::move(result));
}

}  // namespace server
