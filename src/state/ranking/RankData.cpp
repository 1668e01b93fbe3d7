/*
 * Reads one ranking entry, in which rank and score are asked for as required while tier and public
 * key may be absent.
 */
#include "state/ranking/RankData.h"

RankData::RankData(JToken token) {
    const ServerMap entry(token);
    if (!entry) return;
    Rank = ExtensionMethod::PlainInt(entry.Need("rank"));
    Score = ExtensionMethod::PlainInt(entry.Need("score"));
    if (entry["tier"]) Tier = ExtensionMethod::PlainText(entry["tier"]);
    if (entry["publicKey"]) PublicKey = ExtensionMethod::PlainText(entry["publicKey"]);
}
