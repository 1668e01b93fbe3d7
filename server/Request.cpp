/*
 * Reads amounts out of a request within strict limits, and builds replies by passing one temporary
 * through chained calls.
 */
#include "server/Request.h"

namespace server {

int Request::Count(std::string_view field, int most) const {
    const int count = Int(field);
    Require(count >= 1 && count <= most, "This amount is not allowed.");
    return count;
}

OrderedMap<std::string, int> Request::Items(std::string_view field) const {
    OrderedMap<std::string, int> items;
    for (const auto& entry : Read<std::vector<OrderedMap<std::string, std::string>>>(field)) {
        const int count = Parse<int>(entry.Get("count")).value_or(0);
        // Add is false for a key that is there already, so a tid listed twice refuses, as does a
        // count that is missing or no number.
        Require(count > 0 && items.Add(entry.Get("key"), count), "This list of items is not allowed.");
    }
    return items;
}

Reply&& Reply::With(std::string_view name, Json value) && {
    // Throws unless "result" is there and holds an object, so this can't follow a Result made from
    // a text.
    body.at("result").as_object()[name] = std::move(value);
    return std::move(*this);
}

Reply&& Reply::Beside(std::string_view name, Json value) && {
    body[name] = std::move(value);
    return std::move(*this);
}

Reply Result(Json value, int status) { return Reply({}, status).Beside("result", std::move(value)); }

}  // namespace server
