#include "messenger/SlideOut.h"

#include "core/input/InputHold.h"
#include "ui/UIManager.h"
#include "ui/widgets/PlayToEnd.h"

namespace {

// Also gone when the page is hidden before it has slid out.
struct ScreenBlock {
    ScreenBlock() { UIManager::Instance()->ShowUIBlock(); }
    ScreenBlock(const ScreenBlock&) = delete;
    ScreenBlock& operator=(const ScreenBlock&) = delete;
    ~ScreenBlock() {
        if (UIManager::IsInstance()) UIManager::Instance()->CloseUIBlock();
    }
};

}  // namespace

Routine SlideOut(Ref<Animator> page) {
    const ScreenBlock block;
    InputHold hold;
    hold.Take();
    co_await PlayToEnd(page, "ProfilePageOff");
}
