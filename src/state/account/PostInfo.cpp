/*
 * Keeps the mailbox in step with the server. UpdatePostData takes in counts, letters, push times
 * and deletions, in this order, and then sets the red dot from the letters it holds.
 * CheckCustomPost goes the other way: it compares the server's list with the mailbox and sends
 * back the keys that are missing here.
 */
#include "state/account/PostInfo.h"

#include "core/TimeHelpers.h"
#include "net/RestApiManager.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"

#include <boost/json/value.hpp>

using namespace shorthands;

void PostData::Init(JToken members) {
    if (!members) return;
    const ServerMap post(members);
    // Read first but stored last, so a read that breaks off in between leaves Received as it was.
    const bool isReceived = ExtensionMethod::N_Int(post.Need("A")) != 0;
    post.Read("R", RewardGroupId);
    post.Read("CT", CreateTime);
    post.Read("ET", ExpiredTime);
    post.Read("RT", ReceivedTime);
    post.Read("RI", ReceiveIndex);
    post.Read("IL", Items);
    Received = isReceived;
}

void PostInfo::Init() {
    // Gives each row of the table an empty group, so a kind is present before its first letter
    // arrives.
    for (const auto& kind : Tables().Post_Table().DataArray()) _postDatas.Add(kind.tid, {});
}

void PostInfo::UpdatePostData(JToken postInfo, bool isClear, JToken deleteKeys) {
    if (!postInfo) return;
    ReadSection("postinfo.M", postInfo, [&] {
        const ServerMap section(postInfo);
        ActivateCount = ExtensionMethod::N_Int(section.Need("AC"));
        section.Read("RC", ReceivedCount);
        ReadPosts(section, isClear);
        // Push times are merged by type and day: a day sent again is overwritten, the others stay,
        // and isClear has no effect on them.
        for (const auto [type, days] : section.Map("DPPL")) {
            auto& times = _pushPostDatas[type];
            for (const auto [day, post] : ServerMap::Of(days))
                times.Set(day, ExtensionMethod::N_Long(ServerMap::Of(post).Need("CT")));
        }
        // Deletions come after the new letters, so a key that is in both ends up gone.
        DeletePosts(deleteKeys);
    });
    UpdatePostRedDot();
}

// Into a copy, so that a wrong letter doesn't cost the player the mailbox.
void PostInfo::ReadPosts(const ServerMap& section, bool isClear) {
    // Without "PL" the letters stay as they are, even with isClear.
    if (!section["PL"]) return;
    Posts posts = isClear ? Posts() : _postDatas;
    for (const auto [tid, letters] : section.Map("PL")) {
        auto& ofKind = posts[tid];
        for (const auto [key, letter] : ServerMap::Of(letters))
            ofKind[key].Init(ServerMap::Of(letter).Token());
    }
    _postDatas = std::move(posts);
}

void PostInfo::DeletePosts(JToken deleteKeys) {
    if (!deleteKeys || !deleteKeys->is_array()) return;
    for (const auto& entry : deleteKeys->get_array()) {
        const std::string name = ExtensionMethod::PlainText(&entry);
        // Split at the first dot, so a key may contain dots but a row's id may not: "a.b.c"
        // removes "b.c" from row "a". An entry without a dot is passed over.
        const auto dot = name.find('.');
        if (dot == std::string::npos) continue;
        if (auto* letters = _postDatas.Find(name.substr(0, dot))) letters->Remove(name.substr(dot + 1));
    }
}

bool PostInfo::IsExistPost(std::string_view postTid, std::string_view postKey) const {
    return GroupOf(_postDatas, postTid).Contains(postKey);
}

PostInfo::PostKeys PostInfo::GetExpiredPostKeys() const {
    // The clock is read once, so that all letters are judged by the same moment.
    const DateTime now = ExtensionMethod::ServerNow();
    PostKeys expired;
    for (const auto& [tid, letters] : _postDatas) {
        const auto* kind = Tables().Post_Table().TryGetData(tid);
        // Letters whose kind has no row in the table are left out as well.
        if (!kind || kind->post_type == Consts::POST_TYPE::payment) continue;
        for (const auto& [key, letter] : letters)
            if (!letter.Received && letter.ExpiredTime != DateTime() && letter.ExpiredTime < now)
                expired[tid].push_back(key);
    }
    return expired;
}

void PostInfo::UpdatePostRedDot() const {
    // One untaken letter is enough. Times aren't looked at, so a letter that has run out but
    // wasn't taken still lights the dot.
    bool waits = false;
    for (const auto& [tid, letters] : _postDatas)
        for (const auto& [key, letter] : letters) waits |= !letter.Received;
    RedDotManager::Instance()->SetActiveRedDot("reddot_menu_post_tab", waits);
}

void PostInfo::CheckCustomPost() {
    RestApiManager::Instance()->RequestPostGetCustomData(
        Guard(GameInfoManager::Instance(), [this](JToken reply) {
            PostKeys missing;
            ReadSection("custom posts", reply, [&] {
                for (const auto [key, post] : ServerMap(reply).Map("result")) {
                    const std::string tid = ExtensionMethod::S_String(ServerMap::Of(post).Need("T"));
                    // The reply is keyed by letter, while the mailbox and the next request go by
                    // row first, hence the regrouping under "T".
                    if (!IsExistPost(tid, key)) missing[tid].push_back(key);
                }
            });
            // When nothing is missing, no second request goes out.
            if (!missing.empty()) RestApiManager::Instance()->RequestPostCheckCustomPost(missing);
        }));
}
