/*
 * Checks how points in time and spans become text through a format, and how text is read back.
 * ParseExact accepts one given form and Parse several common ones; both give nullopt for text they
 * can't read. Expected times are built with the DateTime constructor, so reading is tested apart
 * from writing.
 */
#include "engine/base/DateTime.h"

#include <gtest/gtest.h>

namespace {

TEST(DateTimeTest, WritesTimes) {
    const DateTime time(2024, 3, 9, 15, 4, 5, 60);
    EXPECT_EQ(time.ToString(), "2024-03-09 15:04:05");
    EXPECT_EQ(time.ToString("yyyy.MM.dd"), "2024.03.09");
    EXPECT_EQ(time.ToString("M/d/yy h:mm tt"), "3/9/24 3:04 PM");
    // The backslash makes the h after it a plain letter, and 60 milliseconds fill the three places
    // of fff as 060.
    EXPECT_EQ(time.ToString("HH\\hmm ss.fff"), "15h04 05.060");
    EXPECT_EQ(DateTime(2024, 1, 1).ToString("hh tt"), "12 AM");
}

TEST(DateTimeTest, SpansShowTheirPartsAndWrap) {
    // Adds up to 1 day and 02:01:01.5, so hh shows the 2 hours beyond the full day and not 26.
    const TimeSpan span = TimeSpan::FromHours(26) + TimeSpan::FromSeconds(61.5);
    EXPECT_EQ(span.ToString("hh\\:mm\\:ss"), "02:01:01");
    EXPECT_EQ(span.ToString("mm\\:ss\\.fff"), "01:01.500");
    EXPECT_EQ(span.ToString("d"), "1");
    EXPECT_EQ(span.ToString(""), "1.02:01:01.5000000");
    EXPECT_EQ((-TimeSpan::FromMinutes(5)).ToString(""), "-00:05:00");
}

TEST(DateTimeTest, ReadsExactlyOneForm) {
    constexpr std::string_view format = "MM/dd/yyyy HH:mm";
    EXPECT_EQ(DateTime::ParseExact("12/31/2024 23:59", format), DateTime(2024, 12, 31, 23, 59));
    EXPECT_EQ(DateTime::ParseExact("2024-02-29 00:00:01", "yyyy-MM-dd HH:mm:ss"),
              DateTime(2024, 2, 29, 0, 0, 1));
    // MM wants two digits, February 2024 ends on the 29th, hours end at 23, and text that is left
    // over or missing is refused as well.
    for (const std::string_view text : {"", "1/31/2024 23:59", "02/30/2024 10:00", "12/31/2024 24:00",
                                        "12/31/2024 23:59:00", "12/31/2024 2"})
        EXPECT_EQ(DateTime::ParseExact(text, format), std::nullopt) << text;
}

TEST(DateTimeTest, ReadsTheUsualForms) {
    const DateTime day(2024, 5, 1), time(2024, 5, 1, 18, 30);
    for (const std::string_view text :
         {"2024-05-01", "2024/5/1", "5/1/2024", "05.01.2024 00:00", "5/1/2024 12:00 AM"})
        EXPECT_EQ(DateTime::Parse(text), day) << text;
    for (const std::string_view text :
         {"2024-05-01T18:30:00Z", "5/1/2024 6:30 PM", " 2024-05-01 18:30 ", "2024-05-01 18:30:00.000"})
        EXPECT_EQ(DateTime::Parse(text), time) << text;
    for (const std::string_view text :
         {"", "soon", "2024-13-01", "5/1", "2024-05-01 18", "2024-05-01 13:00 PM", "1/2/2024x"})
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
}

}  // namespace
