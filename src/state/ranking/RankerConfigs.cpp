#include "state/ranking/RankerConfigs.h"

InfinityConfig InfinityConfig::From(JToken token) {
    InfinityConfig config;
    const ServerMap entry(token);
    if (!ReadRanker(entry, config)) return config;
    entry.Read("T", config.Team);
    entry.Read("LV", config.Levels);
    return config;
}
