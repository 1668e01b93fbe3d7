/*
 * Checks that preferences and saved records survive a restart, a damaged file and a failed write.
 * StartAgain plays the restart by ending the world and opening the same folder again, so whatever
 * a test reads afterwards has come from disk. Some tests go behind the storage's back and change
 * its files directly, then look at the values, the files and the logged errors.
 */
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFile.h"
#include "engine/storage/Storage.h"
#include "support/TempFolder.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <memory>

namespace {

namespace fs = std::filesystem;

struct Preset {
    std::string tableTid;
    std::optional<std::string> illustration;
    FIELDS(Preset, tableTid, illustration)
    bool operator==(const Preset&) const = default;
};

class StorageTest : public testing::Test {
protected:
    void SetUp() override { StartAgain(); }
    void StartAgain() {
        // The old world must be gone before the next one is built. Assigning the new one directly
        // would construct it while the old one still lives.
        world.reset();
        world = std::make_unique<World>();
        Storage::Open(folder);
    }
    // Replaces the content with JSON that breaks off in the middle, as after an interrupted write.
    void Damage(const char* file) { std::ofstream(folder / file, std::ios::trunc) << "{\"half\": "; }

    TempFolder device;
    // Built from device, so it has to be declared after it. Members are destroyed in reverse
    // order, so the world ends while the folder's owner still exists.
    fs::path folder = device.Folder() / "player";
    std::unique_ptr<World> world;
};

TEST_F(StorageTest, AFolderHasOneLockAtATime) {
    auto lock = Storage::Lock(folder);
    EXPECT_TRUE(lock);
    // The second lock fails while the first is held, even within one process.
    EXPECT_FALSE(Storage::Lock(folder));
    lock.reset();
    EXPECT_TRUE(Storage::Lock(folder));
}

TEST_F(StorageTest, PreferencesKeepTheirTypesOverAStart) {
    Preferences::SetInt("Frame", 1);
    // A whole number on purpose: it must come back as a float, so GetInt further down gets its
    // default of 7 and not 2.
    Preferences::SetFloat("Volume", 2.0f);
    Preferences::SetFloat("Third", 1 / 3.0f);
    Preferences::SetString("guid가", "a\"\n");
    Preferences::SetInt("gone", 1);
    Preferences::Delete("gone");
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("Frame", 5), 1);
    EXPECT_EQ(Preferences::GetFloat("Volume"), 2.0f);
    EXPECT_EQ(Preferences::GetFloat("Third"), 1 / 3.0f);
    EXPECT_EQ(Preferences::GetString("guid가"), "a\"\n");
    EXPECT_FALSE(Preferences::Has("gone"));
    EXPECT_EQ(Preferences::GetInt("Volume", 7), 7);
    EXPECT_EQ(Preferences::GetFloat("Frame", 0.5f), 0.5f);
    EXPECT_EQ(Preferences::GetString("Frame", "none"), "none");
    Preferences::DeleteAll();
    StartAgain();
    EXPECT_FALSE(Preferences::Has("Frame"));
}

TEST_F(StorageTest, ChangesAreWrittenSoonAndOnPause) {
    const fs::path file = folder / "preferences.json";
    Preferences::SetInt("a", 1);
    // A change waits a little before it is written: not yet after 0.1 seconds, but done after 0.6.
    // A pause doesn't wait for that.
    world->Frame(0.1f);
    EXPECT_FALSE(fs::exists(file));
    world->Frame(0.5f);
    ASSERT_TRUE(fs::exists(file));
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(fs::status(folder).permissions(), fs::perms::owner_all);
    const auto size = fs::file_size(file);
    Preferences::SetInt("b", 2);
    world->NotifyPaused(true);
    EXPECT_GT(fs::file_size(file), size);
}

TEST_F(StorageTest, ADamagedFileGivesTheStateBeforeIt) {
    Preferences::SetInt("a", 1);
    StartAgain();
    // The second save sets the state with 1 aside, and that is what the damaged file falls back
    // to.
    Preferences::SetInt("a", 2);
    StartAgain();
    Damage("preferences.json");
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    EXPECT_EQ(TestLog::TakeErrors().size(), 1u);
    // Saving now must not set the damaged file aside in place of the good one. Otherwise the
    // second damage would leave nothing to read.
    Preferences::SetInt("a", 3);
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("a"), 3);
    // Still the good state, not the damaged one.
    Damage("preferences.json");
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    TestLog::ExpectError("is damaged");
}

// Whatever the reason is: no right to read it, or a disk that isn't there.
TEST_F(StorageTest, AFileThatCantBeOpenedIsLeftAlone) {
    // The link leads to a folder that doesn't exist. Taken for a missing file, it would be
    // replaced by an empty save, so opening has to throw instead.
    fs::create_symlink(device.Folder() / "unplugged" / "save.json", folder / "save.json");
    EXPECT_THROW(StartAgain(), fs::filesystem_error);
    EXPECT_TRUE(fs::is_symlink(folder / "save.json"));
}

TEST_F(StorageTest, AFailedWriteIsReportedAndLosesNothing) {
    Preferences::SetInt("a", 1);
    StartAgain();
    // A folder with something in it can't be replaced by a file, so the save fails when it sets
    // the old state aside.
    fs::create_directories(folder / "preferences.json.before" / "full");
    Preferences::SetInt("a", 2);
    world->Frame(1);
    EXPECT_EQ(TestLog::TakeErrors().size(), 1u);
    EXPECT_EQ(Preferences::GetInt("a"), 2);
    EXPECT_FALSE(fs::exists(folder / "preferences.json.new")) << "it takes no room on a full disk";
    fs::remove_all(folder / "preferences.json.before");
    // Nothing sets the value again, so the storage itself must remember that 2 is still unwritten.
    world->Frame(11);
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("a"), 2);
}

TEST_F(StorageTest, TheSaveFileHoldsRecordsByKey) {
    const Preset preset{"lobby_1", "ill"};
    const OrderedMap<std::string, bool> notices = {{"lock_2", true}, {"lock_1", false}};
    // The dots and the slash are part of the key and must not act as a path.
    SaveFile::Save("id../CustomLobby0", preset);
    SaveFile::Save("DailyReset", std::int64_t{638000000000000000});
    SaveFile::Save("notices", notices);
    SaveFile::Save("random", false);
    StartAgain();
    EXPECT_EQ(SaveFile::Load<Preset>("id../CustomLobby0"), preset);
    EXPECT_EQ(SaveFile::Load<std::int64_t>("DailyReset"), 638000000000000000);
    EXPECT_EQ((SaveFile::Load<OrderedMap<std::string, bool>>("notices")), notices);
    // Load gives an optional, so a stored false differs from an absent record.
    EXPECT_EQ(SaveFile::Load<bool>("random"), false);
    EXPECT_EQ(SaveFile::Load<Preset>("notices"), std::nullopt);
    EXPECT_EQ(SaveFile::Load<int>("random"), std::nullopt);
    // The stored number is far beyond the range of int, so it counts as absent and isn't cut off.
    EXPECT_EQ(SaveFile::Load<int>("DailyReset"), std::nullopt);
    EXPECT_EQ(SaveFile::Load<int>("absent"), std::nullopt);
    SaveFile::Delete("random");
    EXPECT_FALSE(SaveFile::Has("random"));
}

}  // namespace
