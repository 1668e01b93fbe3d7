/*
 * Binds a badge to one node of the red dot tree and shows it while the node's value is above 0. A
 * kind, an index and a parent are turned into a key by `RedDotManager::KeyOf`; `BindKey` looks the
 * node up and `Bind` enters the badge in the node's `UIRedDots`. A badge is in the list of at most
 * one node, because `Bind` leaves the old one before it joins another.
 */
#include "ui/widgets/UIRedDot.h"

#include "state/RedDotManager.h"
#include "tables/TableManager.h"
#include "tables/screens/RedDot_Table.h"
#include "ui/widgets/UIContentLcok.h"

namespace {

const RedDot_TableData* FindRow(const std::string& tid) {
    const TableManager* tables = TableManager::Instance();
    return tables ? tables->RedDot_Table().TryGetData(tid) : nullptr;
}

int IndexOfFirstParent(const RedDot_TableData& row) {
    const auto* parent = row.parent_tids.empty() ? nullptr : FindRow(row.parent_tids.front());
    // A kind without a parent, or with one that has no row, counts as lying below index 0.
    return parent ? parent->rd_index : 0;
}

RedDotInfo* FindNode(const std::string& tid, int key) {
    const RedDotManager* tree = RedDotManager::Instance();
    return tree ? tree->Find(tid, key) : nullptr;
}

}  // namespace

void UIRedDot::Init() {
    if (_rdTid.empty())
        SetEnableReddotImage(false);
    else if (FindRow(_rdTid))
        UpdateRedDot(std::string(_rdTid));
}

void UIRedDot::UpdateRedDot(const std::string& redDotTid) {
    const auto* row = FindRow(redDotTid);
    UpdateRedDot(redDotTid, row ? row->rd_index : 0);
}

void UIRedDot::UpdateRedDot() { UpdateRedDot(std::string(_rdTid), _rdIndex); }

void UIRedDot::UpdateRedDot(const std::string& redDotTid, int rdIndex, int parentIndex) {
    const auto* row = FindRow(redDotTid);
    _rdTid = row ? redDotTid : "";
    _rdIndex = row ? rdIndex : 0;
    // With index -1 the badge only leaves its node and keeps its look; an unknown kind hides it,
    // too.
    if (!row || rdIndex == -1) {
        Leave();
        if (!row) SetEnableReddotImage(false);
        return;
    }
    BindKey(RedDotManager::KeyOf(*row, rdIndex, parentIndex == -1 ? IndexOfFirstParent(*row) : parentIndex));
}

void UIRedDot::UpdateRedDotUI() {
    if (_rdKey == 0)
        Init();
    else
        BindKey(_rdKey);
}

void UIRedDot::UpdateInfo(int index, int parentIndex) {
    _rdIndex = index;
    if (const auto* row = FindRow(_rdTid)) BindKey(RedDotManager::KeyOf(*row, index, parentIndex));
}

void UIRedDot::UpdateInfo(int index, const std::string& parenttid, int parentkey) {
    _rdIndex = index;
    // The parent's children are searched here by kind and index, so no key has to be worked out.
    if (const RedDotInfo* parent = FindNode(parenttid, parentkey))
        for (const auto& child : parent->Childs)
            if (child && child->Tid == _rdTid && child->Index == index) return Bind(child);
    Bind(nullptr);
}

void UIRedDot::BindKey(int key) {
    RedDotInfo* node = FindNode(_rdTid, key);
    if (node && node->Index != _rdIndex)
        Log::Warning("The red dots {} and {} of {} have one key.", node->Index, _rdIndex, _rdTid);
    Bind(node);
    // `Bind` has set the key to 0 if there is no such node yet. Keeping it lets the next
    // `UpdateRedDotUI` look for the same node again.
    _rdKey = key;
}

void UIRedDot::Bind(RedDotInfo* node) {
    if (!node) {
        // What it shows belongs to the node that it leaves.
        if (_reddotInfo) SetEnableReddotImage(false);
        return Leave();
    }
    // Binding to the same node again only refreshes the image, without a second entry in its list.
    if (node != _reddotInfo) {
        Leave();
        _reddotInfo = node;
        node->UIRedDots.emplace_back(this);
    }
    _rdKey = node->Key;
    SetEnableReddotImage(node->Value > 0);
}

void UIRedDot::Leave() {
    // The node must forget the badge before the badge forgets the node, since the list is reached
    // through `_reddotInfo`.
    if (_reddotInfo)
        std::erase_if(_reddotInfo->UIRedDots, [this](const auto& badge) { return badge == this; });
    _reddotInfo = nullptr;
    _rdKey = 0;
}

void UIRedDot::SetEnableReddotImage(bool enable) {
    if (_reddot) _reddot->SetActive(enable && !CheckParentIsLock());
}

bool UIRedDot::CheckParentIsLock() const {
    const Object* parent = GetObject().Parent();
    if (!parent) return false;
    const auto* lock = parent->Get<UIContentLcok>();
    // A lock among the siblings goes before one on the parent itself, and the last sibling's
    // before the others.
    for (const Object* sibling : parent->Children())
        if (const auto* found = sibling->Get<UIContentLcok>()) lock = found;
    return lock && lock->IsCovered();
}
