#include "server/Player.h"
#include "server/Calendar.h"

// The device's clock is the server's, and it may have been ahead for a while.
namespace server {
namespace {

DateTime ThisMoment(DateTime now) { return now; }

// What the player waits for, or what is worked out from the time since then: where it is kept ("*" stands for
// each key), and the latest that can have been written there until now.
struct Moment {
    const char* place;
    DateTime (*latest)(DateTime now);
};
constexpr Moment Moments[] = {
    {"datainfo/account/AD", ThisMoment},
    {"datainfo/account/CT", ThisMoment},
    {"datainfo/account/LN", NextWeek},
    {"datainfo/quest/daily/T", NextDay},
    {"datainfo/quest/week/T", NextWeek},
    {"datainfo/ticket/NRT", NextDay},
    {"claninfo/LT", NextDay},
    {"claninfo/config/A", NextDay},
    {"eventinfo/attendance/*/NT", NextDay},
    {"helperinfo/HD/*/RT", ThisMoment},
    {"helperinfo/HD/*/UT", ThisMoment},
    {"helperinfo/HS/*/*", ThisMoment},
    {"hotdealinfo/HD/*/ST", ThisMoment},
    {"minigameinfo/*/PT", ThisMoment},
    {"postinfo/DPPL/*/*/CT", ThisMoment},
    {"private/applied/*", ThisMoment},
    {"private/arena/attacks/*/ET", NextDay},
    {"private/arena/daily", NextDay},
    {"private/arena/looked", ThisMoment},
    {"private/arena/refresh", ThisMoment},
    {"private/arena/weekly", NextWeek},
    {"private/clan/bonusEnd", NextDay},
    {"private/clan/data/NCT", ThisMoment},
    {"private/clan/data/WRT", NextWeek},
    {"private/clan/dayEnd", NextDay},
    {"private/clan/joined/*", ThisMoment},
    {"private/clan/refused/*", ThisMoment},
    {"private/clansLeft/*/bonusEnd", NextDay},
    {"private/clansLeft/*/data/NCT", ThisMoment},
    {"private/clansLeft/*/data/WRT", NextWeek},
    {"private/clansLeft/*/dayEnd", NextDay},
    {"private/clansLeft/*/joined/*", ThisMoment},
    {"private/clansLeft/*/refused/*", ThisMoment},
    {"private/day/end", NextDay},
    {"storeinfo/D", NextDay},
    {"storeinfo/M", NextMonth},
    {"storeinfo/W", NextWeek},
    {"supplyinfo/*/RT", ThisMoment},
    {"supplyinfo/*/SRT", ThisMoment},
};

// Times stand there as ticks, as ticks in a text, or as a date.
void SetBack(Record record, const std::string& key, DateTime latest) {
    const std::string text = record.Text(key);
    if (record.Long(key) > latest.Ticks())
        record.Set(key, latest.Ticks());
    else if (Parse<std::int64_t>(text).value_or(0) > latest.Ticks())
        record.Set(key, std::to_string(latest.Ticks()));
    else if (DateTime::Parse(text).value_or(DateTime()) > latest)
        record.Set(key, latest.ToString());
}

void SetBackAt(const Record& record, std::string_view place, DateTime latest) {
    const std::size_t end = place.find('/');
    const std::string step(place.substr(0, end));
    for (const std::string& key : step == "*" ? record.Keys() : Texts{step}) {
        if (end == place.npos)
            SetBack(record, key, latest);
        else
            SetBackAt(record[key], place.substr(end + 1), latest);
    }
}

}  // namespace

void Player::ForgetTheFuture() {
    const DateTime now = _setting.now;
    for (const Moment& moment : Moments) SetBackAt(Record(*_document), moment.place, moment.latest(now));

    // Deliveries bought then begin now, and last as long.
    const Record deliveries = Section("eventinfo")["attendance"];
    for (const std::string& tid : deliveries.Keys()) {
        Record delivery = deliveries[tid];
        const std::int64_t early = delivery.Long("ST") - now.Ticks();
        if (early <= 0) continue;
        for (const char* end : {"ST", "ET"}) delivery.Add(end, -early);
    }
}

}  // namespace server
