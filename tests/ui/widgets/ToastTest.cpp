/*
 * Checks when toasts appear, replace one another and run out. They are raised through screens,
 * through the manager or on a toast directly; Pass then moves time on, and the tests compare the
 * texts still on show or the toast's active state.
 */
#include "support/TestLog.h"
#include "tables/screens/Define_Table.h"
#include "ui/toasts/ToastMessageManager.h"
#include "ui/toasts/UIToastMessage.h"
#include "ui/widgets/WidgetFixture.h"

namespace {

class ToastTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        // In milliseconds: a toast given no time of its own lasts 3 seconds.
        tables.Give<Define_Table>({{.tid = "qn_announcement_msg_time", .opt_01_float = 3000}});
        screens->SettingDirect();
    }
    // What the toasts of the game say now.
    std::vector<std::string> Toasts() const {
        std::vector<std::string> texts;
        for (const auto* toast : screens->GetObject().GetAllInChildren<UIToastMessage>(false))
            texts.push_back(TextOf(toast->GetObject(), "tmp"));
        return texts;
    }
};

TEST_F(ToastTest, ANewToastTakesThePlaceOfItsKind) {
    // Toasts raised through screens must run out even while game time stands still.
    Clock::SetTimeScale(0);
    screens->ShowToastMessage("str_hello");
    Pass(2);
    screens->ShowToastMessage("as it is");
    screens->ShowToastMessage("str_level", "icon", 1);
    EXPECT_THAT(Toasts(), testing::UnorderedElementsAre("as it is", "str_level"));
    // Now at 3.5 seconds: the icon toast has used up its 1 second, while "as it is", raised at 2,
    // is 1.5 old and stays until 5.
    Pass(1.5f);
    EXPECT_THAT(Toasts(), testing::ElementsAre("as it is")) << "the second one has a time of its own";
    Pass(2);
    EXPECT_THAT(Toasts(), testing::IsEmpty());
    Clock::SetTimeScale(1);
    TestLog::ExpectError("no asset");
}

TEST_F(ToastTest, AToastDoesNotComeBackWithItsCanvas) {
    screens->ShowToastMessage("str_hello");
    screens->ActivateCanvas(false);
    // Raised while the canvas is off, this one must not turn up later either.
    screens->ShowToastMessage("unseen");
    screens->ActivateCanvas(true);
    Pass(0.1f);
    EXPECT_THAT(Toasts(), testing::IsEmpty());
}

TEST_F(ToastTest, TheManagerNeedsBothOptions) {
    auto& manager = *screens->GetObject().GetInChildren<ToastMessageManager>();
    manager.Show({{UIOption::Message, "str_hello"}});
    EXPECT_THAT(Toasts(), testing::IsEmpty());
    manager.Show({{UIOption::Message, "str_hello"}, {UIOption::Tid, ""}});
    EXPECT_THAT(Toasts(), testing::ElementsAre("안녕"));
}

// The toast of a panel of its own keeps to game time, and a second one starts it anew.
TEST_F(ToastTest, AToastOfItsOwnRestartsItsTime) {
    auto& toast = MakeWhole<UIToastMessage>("UIToastMessage");
    toast.Show("str_hello", 2);
    Pass(1.5f);
    toast.Show("str_hello", 2);
    // Now at 2.5 seconds, past the first end at 2 but before the new one at 1.5 + 2 = 3.5.
    Pass(1);
    EXPECT_TRUE(toast.ActiveSelf());
    Pass(1.5f);
    EXPECT_FALSE(toast.ActiveSelf());
}

}  // namespace
