/*
 * Keeps a copy of each request that reports a fight or a minigame in a save file under the
 * player's public key, so that it can be sent again after a restart. Keep stores the request and
 * hooks into its decided callback, which takes the copy out again. Left counts one more sign-in
 * for each stored result and builds fresh requests under the old ids. Nothing is held in memory
 * between calls: each step loads the map, changes it and writes it back.
 */
#include "net/UnsentResults.h"

#include "engine/storage/SaveFile.h"
#include "net/RestQueue.h"
#include "state/ResultType.h"

namespace {

// A result that the server fails on each time must not keep the player out for ever.
constexpr int MostSignIns = 3;

struct UnsentResult {
    std::string path;
    RestData::Fields body;
    int signIns = 0;  // with which it was sent again
    FIELDS(UnsentResult, path, body, signIns)
};
using ResultsById = OrderedMap<std::string, UnsentResult>;

std::string ResultsKey(const std::string& publicKey) { return publicKey + "_unsentResults"; }

ResultsById SavedResults(const std::string& publicKey) {
    return SaveFile::Load<ResultsById>(ResultsKey(publicKey)).value_or(ResultsById());
}

void SaveResults(const std::string& publicKey, const ResultsById& results) {
    if (results.empty())
        SaveFile::Delete(ResultsKey(publicKey));
    else
        SaveFile::Save(ResultsKey(publicKey), results);
}

bool IsResult(const RestData& data) {
    constexpr std::string_view paths[] = {
        "userdata/stageclear", "userdata/dungeonclear", "eventstory/clear", "userguide/clear",
        "total/result",        "total/challengeresult", "pvp/result",       "userminigame/result"};
    // Nobody has fought in a sweep, which can be ordered again.
    return std::ranges::count(paths, data.path) > 0 && data.body &&
           data.body->Get("resultType") != NameOf(ResultType::Sweep);
}

}  // namespace

void UnsentResults::Keep(const std::string& publicKey, RestData& data) {
    if (!IsResult(data)) return;
    ResultsById results = SavedResults(publicKey);
    // A result sent again comes with the id it was stored under. Setting it anew would put signIns
    // back to 0, and the limit would never be reached.
    if (!results.Contains(data.id)) results.Set(data.id, {data.path, *data.body});
    SaveResults(publicKey, results);
    // Loads the map again instead of capturing it, since other results may have been kept or
    // removed before this one is decided.
    data.decided = [publicKey, id = data.id] {
        ResultsById others = SavedResults(publicKey);
        others.Remove(id);
        SaveResults(publicKey, others);
    };
}

std::vector<RestData> UnsentResults::Left(const std::string& publicKey) {
    ResultsById left;
    std::vector<RestData> requests;
    for (auto [id, result] : SavedResults(publicKey)) {
        // The count goes up before the test: a result is sent at the sign-ins that make it 1, 2
        // and 3. The fourth makes it 4, so the result isn't copied to left, and the save below
        // drops it for good.
        if (++result.signIns > MostSignIns) continue;
        requests.push_back({.path = result.path, .body = result.body, .withSession = true, .id = id});
        left.Set(id, std::move(result));
    }
    SaveResults(publicKey, left);
    return requests;
}
