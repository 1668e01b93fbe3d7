#pragma once

#include "core/consts/Content.h"
#include "core/consts/Item.h"
#include "server/Dice.h"
#include "server/Record.h"
#include "server/ServerTables.h"

#include <functional>
#include <memory>

struct Account_TableData;
struct Item_TableData;
struct Navi_Quest_TableData;
struct Quest_TableData;

namespace server {

// What the rules need beside an account.
struct Setting {
    const ServerTables& tables;
    Dice& dice;
    DateTime now;              // by the server's clock
    bool hasPrologue = false;  // new players begin with it and with the tutorials
};

// Amounts of items by their tids.
using Goods = OrderedMap<std::string, int>;

// The name under which a currency stands in documents: "G" for gold.
std::string CodeOfCurrency(std::string_view tid);

// Adds experience to a record with a level "L", the experience "E" within it and the total "CE", and says how
// many levels that brought. What goes beyond the limit is lost.
int Climb(Record record, std::int64_t exp, int limit, const std::function<int(int level)>& need);

// A copy of one account's document, and the rules that all requests share. The document's sections have the
// names and the form in which the client gets them ("datainfo", "characterinfo"); what only the server needs
// stands under `Private`. Whatever is paid or given goes through `Pay` and `Grant`.
class Player {
public:
    static constexpr std::size_t HeroesOfATeam = 3;
    static constexpr int PrologueEnd = 7;  // the step of those who have it behind them

    Player(Json document, const Setting& setting);
    // A new account with what its row gives it.
    static Player Create(const std::string& publicKey, const Account_TableData& row, const Setting& setting);

    const Json& Document() const { return *_document; }
    std::string PublicKey() const { return Private("identity").Text("publicKey"); }

    Record Section(std::string_view name) const { return Record(*_document)[name]; }
    Record Private(std::string_view name) const { return Section("private")[name]; }
    // A part of "datainfo".
    Record Data(std::string_view name) const { return Section("datainfo")[name]; }
    Record Account() const { return Data("account"); }
    bool Owns(std::string_view heroTid) const { return Section("characterinfo").Has(heroTid); }
    // Refuses a hero that the player doesn't own.
    Record Hero(std::string_view tid) const;
    // How often a stage of the main story, a dungeon or an event was won.
    int ClearCount(std::string_view stageTid) const { return Private("clears").Int(stageTid); }

    // Of a currency, an item, or equipment in a stack. Paid and free cash count together.
    int Amount(std::string_view tid) const;
    // Refuses when there isn't enough. Free cash goes first. Quests count what is paid.
    void Pay(const std::string& tid, std::int64_t amount);
    // Gives a currency, an item, equipment, a monster's soul or the token of a hero. A hero whom the player
    // has comes as pieces, and a costume or frame that he has as jade. The reply lists what was given under
    // `source`: "First" is shown as a reward of a first clear, "account" as that of a new level.
    void Grant(const std::string& tid, std::int64_t amount, std::string_view source = "Item");
    void Grant(const Goods& goods, std::string_view source = "Item");
    void GrantGroup(std::string_view rewardGroup, std::string_view source = "Item", int times = 1);
    // What a reward group gives this time: each of its rows with a chance of its weight in ten-thousandths.
    Goods Roll(std::string_view rewardGroup, int times = 1) const;
    // All that was granted to this copy: {source: [[tid, amount, item type], …]}.
    const JsonObject& Granted() const { return _granted; }
    // How much of one thing that is, from one source or from all.
    int GrantedAmount(std::string_view tid, std::string_view source = {}) const;
    // Notes a reward that can be had once, and refuses the second time. `family` is a RewardType's name.
    void Claim(std::string_view family, const std::string& key);
    // Puts what a reward group gives this time into the mailbox.
    void Mail(const std::string& postTid, const std::string& rewardGroup);
    void Mail(const std::string& postTid, const Goods& goods);
    // Brings the mailbox's counts up to date after mails have come or gone.
    void CountMail();

    // A hero who is owned already stays as he is.
    void AddHero(const std::string& tid);
    // Every hero comes with an icon for the profile. Accounts of older versions have heroes without theirs.
    void GiveHeroIcons();
    // Makes a single piece of equipment or an infinity pack, and gives its uuid.
    std::string AddPiece(const std::string& tid);
    // The highest level that a hero's awakening allows.
    int LevelLimit(std::string_view heroTid) const;
    // Experience beyond that level is lost.
    void AddHeroExp(const std::string& heroTid, std::int64_t exp);
    void AddAccountExp(std::int64_t exp);
    // The action points that have come together since they were last counted.
    void RefillActionPoints();

    // Tells the quests of something that the player has done.
    void CountQuests(Consts::QUEST_CONDITION_TYPE type, std::string_view value = "none",
                     std::int64_t amount = 1);
    // All steps of a feat share one.
    Record QuestEntry(const Quest_TableData& quest) const;
    // Makes a quest the current one of its entry, with so much progress.
    void BeginQuest(const Quest_TableData& quest, std::int64_t progress = 0);
    // After the step of a feat that was collected. Nothing comes after the last one, nor after other quests.
    void BeginNextStep(const Quest_TableData& feat);
    // Whether a step of the guide has been reached.
    bool IsDone(const Navi_Quest_TableData& step) const;
    // For the next one.
    void LeaveGuideStep(const Navi_Quest_TableData& step);
    // Gives back what a new day or week gives back, and empties `Private("today")`. On the same day again it
    // does nothing.
    void BeginDay();

private:
    struct Shelf {
        Record record;
        std::string key;
    };
    Shelf ShelfOf(std::string_view tid) const;
    // Of what can be had once.
    bool HasForGood(const Item_TableData& item) const;
    Consts::ITEM_TYPE TypeOf(std::string_view tid) const;
    void Store(const std::string& tid, int amount);
    void Advance(Record entry, const Quest_TableData& quest, std::int64_t amount);
    void BeginQuests(Consts::QUEST_TYPE type, DateTime end);
    void BeginGuide();
    // Sets every time that lies ahead of the calendar back to it, or the player would wait until then. Today
    // counts as begun, so that nothing is given twice.
    void ForgetTheFuture();

    std::unique_ptr<Json> _document;
    Setting _setting;
    JsonObject _granted;
};

}  // namespace server
