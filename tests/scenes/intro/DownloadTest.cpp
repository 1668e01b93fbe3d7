/*
 * Tests the download of the game's content at the first start, with a go-between in the test
 * server that plays the content server. Its switches can withhold the catalogue, break off after a
 * number of files or leave requests open, and it counts the files it gives out. The tests follow
 * the alerts the player sees and read from the counts what was fetched again. A card game for the
 * waiting time and the size texts are tested as well.
 */
#include "engine/content/Assets.h"
#include "engine/content/ContentServer.h"
#include "engine/content/Files.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "scenes/intro/IntroCDNController.h"
#include "scenes/intro/UICardMatch.h"
#include "support/TestLog.h"
#include "support/game/WholeGameTest.h"
#include "ui/UIPopupAlert.h"

#include <filesystem>
#include <fstream>

namespace {

// The game server names a content server, which gives out the shipped content over plain HTTP only.
class DownloadTest : public WholeGameTest {
protected:
    // The go-between hangs on the server object, so each Start here is followed by this call. It
    // reads the switches at every request, which lets a test change them in the middle of a
    // download.
    void ServeContent() {
        // The catalogue is built once and shared by the tests.
        static const std::string catalogue = *CatalogueForServer("content");
        server->GoBetween = [this](const server::Request& request, TestServer::Answer answer) {
            const std::string& path = request.path;
            if (path == "global/getserverversion")
                return answer(
                    {200,
                     R"({ "result": "https://server.test/files/catalog.json", "prologue": 1, "tutorial": "1" })"});
            // The probe for a secure connection gets an empty reply, which leaves the game the
            // plain HTTP catalogue.
            if (path.ends_with("ssl.txt")) return answer({});
            if (path == "files/catalog_http.json")
                return answer(hasCatalogue ? HttpReply{200, catalogue} : HttpReply{404});
            if (!path.starts_with("files/")) return answer(server->Ask(request));
            // The request is neither answered nor refused, so the game goes on waiting.
            if (standsStill) return;
            // The count is compared before it is lowered: with 100, a hundred files are given out
            // and the next request gets an empty reply.
            if (filesLeft-- <= 0) return answer({});
            // Cuts off "files/", so files/tables/Item_Table.json is read from
            // content/tables/Item_Table.json.
            answer({200, ReadWholeFile("content/" + path.substr(6)).value_or("")});
            ++served[path];
        };
    }
    void SetUp() override {
        Start();
        ServeContent();
        ChooseLanguage();
    }
    std::string Alert() {
        return Sees("uiPopupAlert") ? world->Find("uiPopupAlert")->Get<UIPopupAlert>()->Message : "";
    }

    bool hasCatalogue = true;
    bool standsStill = false;
    int filesLeft = std::numeric_limits<int>::max();
    std::map<std::string, int> served;
};

TEST_F(DownloadTest, ADownloadThatIsCutOffIsTakenUpAgainAndKept) {
    hasCatalogue = false;
    EXPECT_THAT(Alert(), testing::HasSubstr("went wrong"));
    hasCatalogue = true;
    filesLeft = 100;
    ASSERT_TRUE(Taps("OnClickOk"));
    EXPECT_THAT(Alert(), testing::HasSubstr("MB of new data"));
    ASSERT_TRUE(Taps("OnClickOk"));
    EXPECT_THAT(Alert(), testing::HasSubstr("download failed"));
    TestLog::ExpectError("can't be downloaded");
    TestLog::ExpectError("the downloaded catalogue");

    filesLeft = std::numeric_limits<int>::max();
    ASSERT_TRUE(Taps("OnClickOk"));
    ASSERT_TRUE(Sees("uiProvision", 300));
    // The counts cover both attempts, so a 1 for every file means that those from before the break
    // were kept.
    for (const auto& [file, times] : served) EXPECT_EQ(times, 1) << file;

    served.clear();
    Start();
    ServeContent();
    AgreeToTerms();
    PlayAsGuest();
    ChooseCountry();
    EXPECT_TRUE(Sees("touch"));
    // The second launch has fetched nothing, neither for the title nor on the way there.
    EXPECT_TRUE(served.empty());
}

TEST_F(DownloadTest, ATableThatWasDamagedOnTheDeviceComesAgain) {
    ASSERT_TRUE(Taps("OnClickOk") && Sees("uiProvision", 300));
    const auto downloads = folder.Folder() / "downloads";
    const std::string table = *ReadWholeFile("content/tables/Item_Table.json");
    int damaged = 0;
    // The stored copy is found by its content, so the test needn't know how downloads are named;
    // comparing sizes first saves reading most files.
    for (const auto& file : std::filesystem::directory_iterator(downloads))
        if (file.file_size() == table.size() && ReadWholeFile(file.path()) == table) {
            // The spaces keep the file's length, so its size alone can't give the damage away.
            std::ofstream(file.path()) << std::string(table.size(), ' ');
            ++damaged;
        }
    ASSERT_EQ(damaged, 1);

    served.clear();
    Start();
    ServeContent();
    bool restarts = false;
    // The game merely asks for a restart; the test carries it out itself with the next Start.
    Device::RestartAsked().Add([&] { restarts = true; });
    ASSERT_TRUE(WaitFor([&] { return restarts; }));
    TestLog::ExpectError("is damaged");
    TestLog::ExpectError("has no Item_Table");
    TestLog::TakeErrors("can't be read");

    Start();
    ServeContent();
    EXPECT_THAT(Alert(), testing::HasSubstr("of new data"));
    ASSERT_TRUE(Taps("OnClickOk") && Sees("uiProvision"));
    // Exactly one file may be fetched again, however many others lie beside it.
    EXPECT_THAT(served, testing::ElementsAre(testing::Key("files/tables/Item_Table.json")));
}

TEST_F(DownloadTest, ThePlayerFindsPairsWhileTheDownloadStandsStill) {
    standsStill = true;
    ASSERT_TRUE(Sees("uiPopupAlert") && Taps("OnClickOk"));
    Pass(1);
    auto cards = world->FindComponents<UICard>();
    // Sorting by key puts the two cards of a pair side by side: pair 2 lies at places 4 and 5.
    // Places 0, 2 and 4 therefore belong to three different pairs.
    std::ranges::sort(cards, {}, &UICard::Key);
    const auto turn = [&](std::initializer_list<int> places) {
        for (const int place : places) EXPECT_TRUE(Tap(cards.at(place)->Name()));
    };
    const auto open = [&] { return std::ranges::count_if(cards, &UICard::IsOpen); };
    turn({0, 2, 4});
    EXPECT_EQ(open(), 2) << "a third card has to wait";
    Pass(1.5f);
    EXPECT_EQ(open(), 0);
    for (int pair = 0; pair < 4; ++pair) {
        turn({2 * pair, 2 * pair + 1});
        Pass(1.2f);
        // Found pairs stay open, so the third round, with pair 2, ends with six open cards.
        EXPECT_EQ(open(), 2 * pair + 2);
    }
    Pass(2.2f);
    EXPECT_EQ(open(), 0) << "the board is dealt anew";

    // The open requests come to nothing in the end: three retries meet network alerts before the
    // general one appears.
    for (const char* words : {"network", "network", "network", "went wrong"}) {
        EXPECT_THAT(Alert(), testing::HasSubstr(words));
        ASSERT_TRUE(Taps("OnClickOk"));
    }
}

// A unit begins just above its limit: 1024 is still written in bytes, while 1025 becomes 1KB with
// the tiny fraction dropped. 1536 is one and a half times 1024 and keeps its decimal.
TEST(DownloadSizeTest, SizesTakeTheUnitThatTheyExceed) {
    for (const auto& [size, text] : {std::pair{1LL, "0Bytes"},
                                     {1024, "1024Bytes"},
                                     {1025, "1KB"},
                                     {1536, "1.5KB"},
                                     {1048577, "1MB"},
                                     {2147483648, "2GB"}})
        EXPECT_EQ(IntroCDNController::FormatByte(size) + IntroCDNController::FormatUnit(size), text);
}

}  // namespace
