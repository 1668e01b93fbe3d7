#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class RedDotInfo;

// The badge on buttons, tabs and cells that says that something new waits there. It shows one node of the
// tree of red dots and hears of its changes. A badge whose kind stands in its layout finds its node by
// itself; lists bind the badges of their cells.
//
// While a content lock beside it is closed, the badge stays hidden.
class UIRedDot final : public Component {
public:
    const std::string& RdTid() const { return _rdTid; }
    int RdKey() const { return _rdKey; }

    // Shows the node that its layout names.
    void Init();
    // Shows the only node of a kind.
    void UpdateRedDot(const std::string& redDotTid);
    // Shows the node of a kind with an index below a parent with another index; without that, below the first
    // parent of the kind. Index -1 leaves the old node and keeps the badge as it is.
    void UpdateRedDot(const std::string& redDotTid, int rdIndex, int parentIndex = -1);
    void UpdateRedDot();
    // Looks at its node again, which may have been made anew.
    void UpdateRedDotUI();
    // The same kind of badge for another node: by its index and the key or the index of its parent.
    void UpdateInfo(int index, const std::string& parenttid, int parentkey);
    void UpdateInfo(int index, int parentIndex);

    // The node calls this whenever its count changes.
    void SetEnableReddotImage(bool enable);
    // Whether a content lock beside it is closed.
    bool CheckParentIsLock() const;

    void OnEnabled() override { UpdateRedDotUI(); }

    FIELDS(UIRedDot, _rdTid, _reddot)

private:
    void BindKey(int key);
    void Bind(RedDotInfo* node);
    void Leave();

    std::string _rdTid;
    Ref<Object> _reddot;
    int _rdIndex = 0;
    int _rdKey = 0;  // 0: of no node
    Ref<RedDotInfo> _reddotInfo;
};
