#pragma once

#include "engine/base/Json.h"
#include "state/RedDotManager.h"
#include "state/ServerValues.h"
#include "support/TestLog.h"
#include "support/game/HelpersTest.h"
#include "tables/AllTables.h"

#include <gmock/gmock.h>

#include <deque>

// For tests of the player's records: the server's values from plain JSON, and red dots to look at.
class RecordTest : public HelpersTest {
protected:
    // As it stands.
    JToken Plain(std::string_view json) { return &_replies.emplace_back(ParseJson(json).value()); }
    // With every value in its wrapping, and the same without the outermost one.
    JToken Wrapped(std::string_view json) { return &_replies.emplace_back(Wrap(*Plain(json))); }
    JToken Members(std::string_view json) { return ExtensionMethod::Member(Wrapped(json), "M"); }
    // A reply whose "result" has these sections.
    JToken ReplyWith(std::string_view json) {
        return &_replies.emplace_back(boost::json::object{{"result", *Members(json)}});
    }

    void GiveRedDots(std::vector<RedDot_TableData> kinds) {
        tables.Give<RedDot_Table>(std::move(kinds));
        dots.Init();
    }
    // The indexes of the nodes of a kind that are lit.
    std::vector<int> Lit(const std::string& kind) const {
        std::vector<int> indexes;
        for (const auto& [key, node] : GroupOf(dots.RedDotDic, kind))
            if (node->Value > 0) indexes.push_back(node->Index);
        return indexes;
    }
    bool IsLit(const std::string& kind) const { return !Lit(kind).empty(); }

    RedDotManager& dots = Add<RedDotManager>();

private:
    static boost::json::value Wrap(const boost::json::value& plain) {
        if (plain.is_string()) return boost::json::object{{"S", plain}};
        if (plain.is_number()) return boost::json::object{{"N", WriteJson(plain)}};
        boost::json::value inner = plain;
        if (auto* items = inner.if_array())
            for (auto& item : *items) item = Wrap(item);
        if (auto* members = inner.if_object())
            for (auto& member : *members) member.value() = Wrap(member.value());
        return boost::json::object{{plain.is_array() ? "L" : "M", inner}};
    }

    std::deque<boost::json::value> _replies;
};
