/*
 * Checks content that comes from a server: the catalogue is fetched first, then the files of a
 * label are downloaded, checked against their size and hash, and kept in a folder of this device.
 * FakeHttp answers from a map of addresses, so a test changes the server by changing that map.
 * Requests and callbacks advance with the frames of the world, which Step runs.
 */
#include "engine/content/ContentServer.h"

#include "engine/net/FakeHttp.h"
#include "engine/object/Registration.h"
#include "support/ContentFolder.h"
#include "support/TestLog.h"

#include <gmock/gmock.h>

#include <fstream>

namespace {

struct Song : Asset {
    std::string title;
    FIELDS(Song, title)
};

// A server with the songs "one" and "two" and a label for each.
class ContentServerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { REGISTER_ASSET(Song); }

    void SetUp() override {
        content.Write("server/catalogue.json",
                      R"({ "labels": ["All"], "folders": { "my songs": { "type": "Song" } },
                           "assets": { "two": { "file": "two.json", "type": "Song", "labels": ["Second"] } } })");
        content.Write("server/my songs/one.json", R"({ "title": "First" })");
        content.Write("server/two.json", R"({ "title": "The second" })");
        // Made from the real files, so their sizes and hashes are right. The answers below must
        // repeat the files' text exactly, or their downloads would fail.
        answers["http://cdn/v1/catalog.json"] = CatalogueForServer(content.Path() + "/server").value();
        // The space in the folder's name is encoded in the address, and the map must hold it in
        // that form.
        answers["http://cdn/v1/my%20songs/one.json"] = R"({ "title": "First" })";
        answers["http://cdn/v1/two.json"] = R"({ "title": "The second" })";
        // The map is looked up at each request, so a test may change or erase answers after SetUp.
        // An unknown address gives 404.
        http.reply = [this](const HttpRequest& request) {
            const auto found = answers.find(request.address);
            return found == answers.end() ? HttpReply{404, "no"} : HttpReply{200, found->second};
        };
        assets.SetDownloadFolder(content.Path() + "/downloads");
    }
    void Step() {
        for (int i = 0; i < 5; ++i) content.world.Frame(0.01f);
    }
    bool OpenServer() {
        // Stays false both when the callback reports failure and when it hasn't come within the
        // five frames.
        bool opened = false;
        assets.OpenServer("http://cdn/v1/catalog.json", [&](bool good) { opened = good; });
        Step();
        return opened;
    }
    ContentDownload::State Download(const char* label) {
        const auto download = assets.Download(label);
        Step();
        return download->GetState();
    }

    ContentFolder content;
    FakeHttp http;
    std::unordered_map<std::string, std::string> answers;
    Assets& assets = Assets::Current();
};

TEST_F(ContentServerTest, ALabelIsDownloadedOnceAndKept) {
    ASSERT_TRUE(OpenServer());
    // The file of one has 20 bytes and that of two has 25; only two carries the label Second.
    EXPECT_EQ(assets.DownloadSize("All"), 45);
    EXPECT_EQ(assets.DownloadSize("Second"), 25);
    EXPECT_FALSE(assets.Load<Song>("one"));

    const auto download = assets.Download("All");
    EXPECT_EQ(download->GetState(), ContentDownload::State::Running);
    Step();
    EXPECT_EQ(download->GetState(), ContentDownload::State::Succeeded);
    EXPECT_EQ(download->Received(), 45);
    EXPECT_EQ(download->Fraction(), 1);
    EXPECT_EQ(assets.Load<Song>("one")->title, "First");

    // Opens the catalogue afresh, but the files from the first download are found again, so
    // nothing is left to fetch.
    ASSERT_TRUE(OpenServer());
    EXPECT_EQ(assets.DownloadSize("All"), 0);
    EXPECT_EQ(Download("All"), ContentDownload::State::Succeeded);
    EXPECT_EQ(assets.Load<Song>("two")->title, "The second");
    TestLog::ExpectError("can't be read");
}

TEST_F(ContentServerTest, WhatDiffersFromTheCatalogueIsNotUsed) {
    ASSERT_TRUE(OpenServer());
    // This text has the same 25 bytes as the right one, so the size can't tell them apart and the
    // hash has to.
    answers["http://cdn/v1/two.json"] = R"({ "title": "A stranger" })";
    EXPECT_EQ(Download("Second"), ContentDownload::State::Failed);
    answers.erase("http://cdn/v1/two.json");
    EXPECT_EQ(Download("All"), ContentDownload::State::Failed);
    EXPECT_FALSE(assets.Load<Song>("two"));
    // The download failed because of two, but one arrived and was kept, so only the 25 bytes of
    // two are missing.
    EXPECT_EQ(assets.DownloadSize("All"), 25);

    ASSERT_EQ(Download("All"), ContentDownload::State::Failed);
    // Overwrites the kept files with a text as long as that of one, 20 bytes. Loading notices the
    // difference, and the file then counts as missing again: 20 + 25 = 45.
    for (const auto& file : std::filesystem::directory_iterator(content.Path() + "/downloads"))
        std::ofstream(file.path()) << R"({ "title": "Forge" })";
    EXPECT_FALSE(assets.Load<Song>("one"));
    EXPECT_EQ(assets.DownloadSize("All"), 45);
    TestLog::ExpectError("can't be");
    TestLog::ExpectError("is damaged");
}

TEST_F(ContentServerTest, AServerCantNameFilesOfThisDevice) {
    content.Write("secret.json", R"({ "title": "Secret" })");
    // Both the file's name and its hash lead out of the folder, so neither may be used as a path
    // here. The size is the true one, 21 bytes, and can't be the reason for the refusal.
    answers["http://cdn/v1/catalog.json"] = R"({ "folders": { "..": { "type": "Song" } },
        "files": { "../secret.json": { "size": 21, "sha256": "../secret.json" } } })";
    ASSERT_TRUE(OpenServer());
    EXPECT_FALSE(assets.Load<Song>("secret"));
    // No file is left to fetch under this label, and an empty download counts as a success.
    EXPECT_EQ(Download("All"), ContentDownload::State::Succeeded);
    TestLog::ExpectError("../secret.json");
}

TEST_F(ContentServerTest, WithoutACatalogueTheShippedContentStays) {
    ASSERT_TRUE(assets.OpenFolder(content.Path() + "/server"));
    // From here on even the catalogue gives 404, and the folder opened before must stay in use.
    answers.clear();
    EXPECT_FALSE(OpenServer());
    EXPECT_TRUE(assets.Load<Song>("one"));
    TestLog::ExpectError("the downloaded catalogue");
}

}  // namespace
