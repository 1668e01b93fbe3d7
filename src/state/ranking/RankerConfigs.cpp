#include "state/ranking/RankerConfigs.h"

InfinityConfig InfinityConfig::From(JToken token) {
    InfinityConfig config;
    const ServerMap entry(token);
    if (!entry.Read("N", config.Name)) return config;
    entry.Read("I", config.Icon);
    entry.Read("F", config.Frame);
    entry.Read("NT", config.Nation);
    entry.Read("CN", config.ClanName);
    entry.Read("T", config.Team);
    entry.Read("LV", config.Levels);
    return config;
}
