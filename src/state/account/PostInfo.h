#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// One letter. Times are on the server's clock.
class PostData {
public:
    DateTime CreateTime;
    DateTime ExpiredTime;  // unset: never
    DateTime ReceivedTime;
    int ReceiveIndex = 0;
    bool Received = false;
    std::string RewardGroupId;
    OrderedMap<std::string, int> Items;

    // Takes the members of its entry.
    void Init(JToken members);
};

// The player's mailbox. A letter is known by its row of the Post table and a key of its own.
class PostInfo {
public:
    using Posts = OrderedMap<std::string, OrderedMap<std::string, PostData>>;
    using PushTimes = OrderedMap<std::string, OrderedMap<std::string, std::int64_t>>;
    using PostKeys = OrderedMap<std::string, std::vector<std::string>>;

    // As the server counts them.
    int ActivateCount = 0;
    int ReceivedCount = 0;

    void Init();
    // Takes the members of "postinfo". With `isClear` its letters replace all others. `deleteKeys` is a plain
    // list of "row.key".
    void UpdatePostData(JToken postInfo, bool isClear = false, JToken deleteKeys = nullptr);

    const Posts& GetPostDatas() const { return _postDatas; }
    // When each daily letter was written, in ticks: by the name of its PUSH_POST_TYPE, then by its day.
    const PushTimes& GetPushPostDatas() const { return _pushPostDatas; }
    bool IsExistPost(std::string_view postTid, std::string_view postKey) const;
    // The letters that have run out without being taken. What was paid for never runs out.
    PostKeys GetExpiredPostKeys() const;
    void UpdatePostRedDot() const;
    // Asks the server for mail that was written to all players.
    void CheckCustomPost();

private:
    void ReadPosts(const ServerMap& section, bool isClear);
    void DeletePosts(JToken deleteKeys);

    Posts _postDatas;
    PushTimes _pushPostDatas;
};
