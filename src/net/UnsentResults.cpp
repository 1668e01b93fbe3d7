#include "net/UnsentResults.h"

#include "engine/storage/SaveFile.h"
#include "net/RestQueue.h"
#include "state/ResultType.h"

namespace {

struct UnsentResult {
    std::string path;
    RestData::Fields body;
    FIELDS(UnsentResult, path, body)
};
using ResultsById = OrderedMap<std::string, UnsentResult>;

std::string ResultsKey(const std::string& publicKey) { return publicKey + "_unsentResults"; }

ResultsById SavedResults(const std::string& publicKey) {
    return SaveFile::Load<ResultsById>(ResultsKey(publicKey)).value_or(ResultsById());
}

bool IsResult(const RestData& data) {
    constexpr std::string_view paths[] = {"userdata/stageclear", "userdata/dungeonclear",
                                          "eventstory/clear",    "total/result",
                                          "total/challengeresult", "pvp/result",
                                          "userminigame/result"};
    // Nobody has fought in a sweep, which can be ordered again.
    return std::ranges::count(paths, data.path) > 0 && data.body &&
           data.body->Get("resultType") != NameOf(ResultType::Sweep);
}

}  // namespace

void UnsentResults::Keep(const std::string& publicKey, RestData& data) {
    if (!IsResult(data)) return;
    ResultsById results = SavedResults(publicKey);
    results.Set(data.id, {data.path, *data.body});
    SaveFile::Save(ResultsKey(publicKey), results);
    data.decided = [publicKey, id = data.id] {
        ResultsById others = SavedResults(publicKey);
        others.Remove(id);
        if (others.empty())
            SaveFile::Delete(ResultsKey(publicKey));
        else
            SaveFile::Save(ResultsKey(publicKey), others);
    };
}

std::vector<RestData> UnsentResults::Left(const std::string& publicKey) {
    std::vector<RestData> requests;
    for (const auto& [id, result] : SavedResults(publicKey))
        requests.push_back({.path = result.path, .body = result.body, .withSession = true, .id = id});
    return requests;
}
