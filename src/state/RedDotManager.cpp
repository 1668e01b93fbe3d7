/*
 * Builds the tree from the table, lets nodes be added while the game runs, and turns a kind with
 * its indexes into the switch of one node. Init stores the table's nodes, links them in a second
 * pass and then calls on the player's state. Registering, renewing and switching compute a key
 * with KeyOf or with KeyBelowParentKey, so a node is found only when both sides used the same
 * formula and the same numbers.
 */
#include "state/RedDotManager.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "tables/screens/RedDot_Table.h"

using namespace shorthands;

namespace {

const RedDot_Table& DotKinds() { return Tables().RedDot_Table(); }
bool IsContainer(const RedDot_TableData& kind) { return kind.rd_index == -1; }
const std::string& FirstParentOf(const RedDot_TableData& kind) { return ItemAt(kind.parent_tids, 0); }

// An unknown kind gives 0 and a container -1, which SetActiveRedDot takes as having no parent
// index.
int IndexOfKind(std::string_view tid) {
    const auto* kind = DotKinds().TryGetData(tid);
    return kind ? kind->rd_index : 0;
}

// The parent's key moves up one digit: key 120 and index 3 give 1203. Index 10 would give 1210,
// the same as index 0 below key 121.
int KeyBelowParentKey(const RedDot_TableData& kind, int index) {
    return index + RedDotManager::KeyBaseNo * DotKinds().SetRedDotKeys(FirstParentOf(kind));
}

// Counts climb through Parents, while Childs serves CheckChildValue. A count that the child
// already has is not added to the parent, and linking a pair twice would make each later change
// count twice.
void LinkDots(RedDotInfo& parent, RedDotInfo& child) {
    std::erase_if(parent.Childs, [](const auto& one) { return !one; });
    parent.Childs.emplace_back(&child);
    child.Parents.emplace_back(&parent);
}

}  // namespace

void RedDotManager::InitializeDirect() {
    RegisterInstance();
    // Without the tables there is nothing to build from, and the tree stays empty until Init is
    // called.
    if (TableManager::IsInstance()) Init();
}

void RedDotManager::Init() {
    RedDotDic.clear();
    const auto& kinds = DotKinds();
    for (const auto& kind : kinds.DataArray()) {
        // Containers get an empty group too, because the registrations with a parent index turn
        // away a kind that has no group.
        RedDotDic.Set(kind.tid, {});
        if (!IsContainer(kind))
            Store(kind, kind.rd_index, kinds.SetRedDotKeys(kind.tid), kinds.GetParentIds(kind.tid));
    }
    // Linking waits until all nodes are stored, so the order of the table's rows doesn't matter.
    for (const auto& [tid, nodes] : RedDotDic)
        for (const auto& [key, node] : nodes)
            for (const std::string& parentTid : node->ParentIds)
                if (RedDotInfo* parent = Find(parentTid, kinds.SetRedDotKeys(parentTid)))
                    LinkDots(*parent, *node);
    // This has to follow the linking: a node registered before it would already hang below its
    // parent and be linked a second time.
    if (GameInfoManager::IsInstance()) SetupDynamicReddotInfos();
}

void RedDotManager::SetupDynamicReddotInfos() {
    GameInfoManager& player = Player();
    player.SetMainStageByLevel();
    player.UpdateRedDotStoryData();
    player.UpdateRedDotQuestData();
    player.SetStoreReddotInfo();
    player.SetCashStoreReddotInfo();
}

// The level sets the leading digit: index 3 below parent index 1 at level 2 gives 3 + 10 + 1000 =
// 1013.
int RedDotManager::KeyOf(const RedDot_TableData& kind, int index, int parentIndex) {
    return index + KeyBaseNo * parentIndex + KeyBaseNo * RoundToInt(std::pow(10.0, kind.rd_level));
}

// Here parentIndex is the index of the very node whose key is wanted, and the kind above it
// supplies the other one. At level 1, index 2 below a kind with index 3 gives 2 + 30 + 100 = 132.
// With no kind above, or a container there, the row's own index and 0 are used. An unknown kind
// gives 0.
int RedDotManager::GetParentKey(std::string_view parentTid, int parentIndex) {
    const auto* kind = DotKinds().TryGetData(parentTid);
    if (!kind) return 0;
    const auto* above = DotKinds().TryGetData(FirstParentOf(*kind));
    if (!above || IsContainer(*above)) return KeyOf(*kind, kind->rd_index, 0);
    return KeyOf(*kind, parentIndex, above->rd_index);
}

RedDotInfo* RedDotManager::Find(std::string_view tid, int key) const {
    const auto* node = GroupOf(RedDotDic, tid).Find(key);
    return node ? node->get() : nullptr;
}

// A node that takes the place of another one gets its children.
RedDotInfo& RedDotManager::Store(const RedDot_TableData& kind, int index, int key,
                                 std::vector<std::string> parentIds) {
    auto node = std::make_shared<RedDotInfo>();
    node->Tid = kind.tid;
    node->Index = index;
    node->Key = key;
    node->ParentIds = std::move(parentIds);
    // The children must point to the new node before Set lets go of the old one, or their changes
    // would no longer climb through this place.
    if (RedDotInfo* old = Find(kind.tid, key)) {
        node->Childs = old->Childs;
        for (const auto& child : node->Childs)
            if (child) std::ranges::replace(child->Parents, old, node.get(), &Ref<RedDotInfo>::Get);
    }
    return *RedDotDic[kind.tid].Set(key, std::move(node));
}

// The nodes of a container count in the order in which they were registered; any other kind has one.
RedDotInfo* RedDotManager::ParentAt(const std::string& parentTid, int parentIndex) const {
    const auto* kind = DotKinds().TryGetData(parentTid);
    if (!kind) return nullptr;
    const auto& nodes = GroupOf(RedDotDic, parentTid);
    const int place = IsContainer(*kind) ? parentIndex : 0;
    return place >= 0 && place < std::ssize(nodes) ? std::next(nodes.begin(), place)->second.get() : nullptr;
}

void RedDotManager::UpdateRedDotDictionary(const std::string& tid, int index, int parentIndex) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (!kind || !RedDotDic.Contains(tid)) return;
    RedDotInfo& node = Store(*kind, index, KeyOf(*kind, index, parentIndex), DotKinds().GetParentIds(tid));
    if (RedDotInfo* parent = ParentAt(FirstParentOf(*kind), parentIndex)) LinkDots(*parent, node);
}

void RedDotManager::UpdateRedDotDictionary(const std::string& tid, int index, const std::string& parentTid,
                                           int parentIndex) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (!kind || !RedDotDic.Contains(tid)) return;
    RedDotInfo& node = Store(*kind, index, KeyOf(*kind, index, parentIndex), {parentTid});
    RedDotInfo* parent = ParentAt(parentTid, parentIndex);
    // With a kind named as its own parent, ParentAt can return the node just stored. Linked to
    // itself, it would pass a change on without end.
    if (parent && parent != &node) LinkDots(*parent, node);
}

void RedDotManager::UpdateRedDotDictionary(const std::string& tid, int index) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (!kind) return;
    RedDotInfo& node = Store(*kind, index, KeyBelowParentKey(*kind, index), DotKinds().GetParentIds(tid));
    const std::string& parentTid = FirstParentOf(*kind);
    if (RedDotInfo* parent = Find(parentTid, DotKinds().SetRedDotKeys(parentTid)))
        LinkDots(*parent, node);
    else
        Log::Warning("The red dot {} {} has no node of \"{}\" to hang below.", tid, index, parentTid);
}

// Says whether there is such a node that hangs where it belongs.
bool RedDotManager::Keep(const std::string& tid, int key) const {
    RedDotInfo* node = Find(tid, key);
    // Switched off before a possible replacement, so that the old node leaves no count of its own
    // in the nodes above.
    if (node) node->Switch(false);
    // A node that names parents but has no link counts as missing, as when it was registered
    // before its parent. Renew then registers it again.
    return node && (node->ParentIds.empty() || !node->Parents.empty());
}

void RedDotManager::Renew(const std::string& tid, int index, int parentIndex) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (kind && !Keep(tid, KeyOf(*kind, index, parentIndex))) UpdateRedDotDictionary(tid, index, parentIndex);
}

void RedDotManager::Renew(const std::string& tid, int index, const std::string& parentTid, int parentIndex) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (kind && !Keep(tid, KeyOf(*kind, index, parentIndex)))
        UpdateRedDotDictionary(tid, index, parentTid, parentIndex);
}

void RedDotManager::Renew(const std::string& tid, int index) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (kind && !Keep(tid, KeyBelowParentKey(*kind, index))) UpdateRedDotDictionary(tid, index);
}

void RedDotManager::SetActiveRedDot(const std::string& tid, int index, int parentIndex, bool isActive) {
    const auto* kind = DotKinds().TryGetData(tid);
    if (!kind) return;
    // A node without a parent is filed under parent index 0. This also keeps -1 from asking below
    // for the key of a parent that isn't there.
    if (FirstParentOf(*kind).empty()) parentIndex = 0;
    // With -1 the key is made from the parent's key, as in the registration without a parent
    // index.
    RedDotInfo* node =
        Find(tid, parentIndex == -1 ? KeyBelowParentKey(*kind, index) : KeyOf(*kind, index, parentIndex));
    if (node) node->Switch(isActive);
}

void RedDotManager::SetActiveRedDot(const std::string& tid, int index, bool isActive) {
    SetActiveRedDot(tid, index, -1, isActive);
}

void RedDotManager::SetActiveRedDot(const std::string& tid, bool isActive) {
    if (const auto* kind = DotKinds().TryGetData(tid))
        SetActiveRedDot(tid, kind->rd_index, IndexOfKind(FirstParentOf(*kind)), isActive);
}

void RedDotManager::SetActiveRedDot(const std::string& tid, const std::string& parentTid, bool isActive) {
    if (const auto* parent = DotKinds().TryGetData(parentTid))
        SetActiveRedDot(tid, IndexOfKind(tid), parent->rd_index, isActive);
}

// Each call also climbs, so a node rises by one for itself and by one for each way up from a node
// below it: a parent with two leaves gains three.
void RedDotManager::AddAllRedDotValue() {
    for (const auto& [tid, nodes] : RedDotDic)
        for (const auto& [key, node] : nodes) node->AddValue();
}
