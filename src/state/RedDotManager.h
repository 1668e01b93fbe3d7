#pragma once

#include "core/Singleton.h"
#include "engine/base/Ordered.h"
#include "state/RedDotInfo.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct RedDot_TableData;

// The tree of red dots that tell the player where something new waits. The table gives its kinds, most with
// one node each. Kinds that exist once for each chapter, tab or room are containers, whose nodes are
// registered while the game runs, parents first. The player's state switches the leaves; badges only look.
//
// A node is filed under its kind and a key, which is made of its index and of either its parent's index or
// its parent's key. Whoever registers, switches and shows a node has to arrive at the same key, and there is
// room for ten nodes below a parent.
class RedDotManager : public Singleton<RedDotManager> {
public:
    static constexpr int KeyBaseNo = 10;

    // All nodes by their kind, then by their key.
    OrderedMap<std::string, OrderedMap<int, std::shared_ptr<RedDotInfo>>> RedDotDic;

    void InitializeDirect() override;
    // Builds the tree anew, all dark.
    void Init();

    // The key of a node by its parent's index.
    static int KeyOf(const RedDot_TableData& kind, int index, int parentIndex);
    static int GetParentKey(std::string_view parentTid, int parentIndex);

    // Registers a dark node: below its kind's first parent, or below another kind. It takes the place of one
    // with the same key, whose count stays in the nodes above, so switch that off first.
    void UpdateRedDotDictionary(const std::string& tid, int index, int parentIndex);
    void UpdateRedDotDictionary(const std::string& tid, int index, const std::string& parentTid,
                                int parentIndex);
    // The same below the only node of its kind's first parent, with a key made of that node's key.
    void UpdateRedDotDictionary(const std::string& tid, int index);
    // For those who may have registered before: a node that is there stays with its badges, and goes dark
    // unless something below it is lit.
    void Renew(const std::string& tid, int index, int parentIndex);
    void Renew(const std::string& tid, int index, const std::string& parentTid, int parentIndex);
    void Renew(const std::string& tid, int index);

    // Switching on twice counts once. A node that does not exist is passed over.
    void SetActiveRedDot(const std::string& tid, int index, int parentIndex, bool isActive);
    // For nodes that were registered without a parent index.
    void SetActiveRedDot(const std::string& tid, int index, bool isActive);
    // The only node of a kind.
    void SetActiveRedDot(const std::string& tid, bool isActive);
    void SetActiveRedDot(const std::string& tid, const std::string& parentTid, bool isActive);
    void AddAllRedDotValue();

    // A node, or none.
    RedDotInfo* Find(std::string_view tid, int key) const;

private:
    void SetupDynamicReddotInfos();
    RedDotInfo& Store(const RedDot_TableData& kind, int index, int key, std::vector<std::string> parentIds);
    RedDotInfo* ParentAt(const std::string& parentTid, int parentIndex) const;
    bool Keep(const std::string& tid, int key) const;
};
