/*
 * Writes preferences with different flags and checks what each kind of deletion leaves behind, and
 * how truth values are stored. A signed-in session supplies the public key that is put before the
 * names of account-bound entries.
 */
#include "app/Registration.h"
#include "core/QNPlayerPrefs.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "net/RestApiManager.h"

#include <gtest/gtest.h>

namespace {

class PreferencesTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    void SignIn(const std::string& publicKey) {
        Assets::Current().OpenFolder("content");
        auto& session = Object::Create("session").Add<RestApiManager>();
        session.InitializeDirect();
        session.publicKey = publicKey;
    }

    World world;
};

TEST_F(PreferencesTest, ALogOutKeepsWhatBelongsToTheDevice) {
    SignIn("me");
    QNPlayerPrefs::SetInt("Frame", 1, true);
    QNPlayerPrefs::SetFloat("Ratio", 0.25f, true);
    QNPlayerPrefs::SetString("once kept", "x", true);
    // Writing the key again without the flag takes its protection away, so the log-out below
    // removes it.
    QNPlayerPrefs::SetString("once kept", "y");
    // The fourth argument binds the entry to the account: it is stored as "me" + "pvpSpeed". In
    // GetInt the same choice is the third argument.
    QNPlayerPrefs::SetInt("pvpSpeed", 2, false, true);
    EXPECT_TRUE(QNPlayerPrefs::HasKey("mepvpSpeed"));
    EXPECT_EQ(QNPlayerPrefs::GetInt("pvpSpeed", 1, true), 2);

    QNPlayerPrefs::DeleteAll();
    EXPECT_EQ(QNPlayerPrefs::GetInt("Frame"), 1);
    EXPECT_EQ(QNPlayerPrefs::GetFloat("Ratio"), 0.25f);
    EXPECT_FALSE(QNPlayerPrefs::HasKey("once kept"));
    EXPECT_FALSE(QNPlayerPrefs::HasKey("mepvpSpeed"));
    // The list of protected keys survives too, without "once kept"; type 0 stands for the int and
    // 1 for the float.
    EXPECT_EQ(QNPlayerPrefs::GetString("QN_Delete_Info"),
              R"({"_infoList":[{"_key":"Frame","_valueType":0,"_isDontDelete":true},)"
              R"({"_key":"Ratio","_valueType":1,"_isDontDelete":true}]})");

    QNPlayerPrefs::DeleteAll_Force();
    EXPECT_FALSE(QNPlayerPrefs::HasKey("Frame"));
}

TEST_F(PreferencesTest, TruthIsStoredAsZero) {
    QNPlayerPrefs::SetBool("it", true);
    // The default of 7 tells a stored 0 from a missing key.
    EXPECT_EQ(QNPlayerPrefs::GetInt("it", 7), 0);
    EXPECT_TRUE(QNPlayerPrefs::GetBool("it"));
    EXPECT_TRUE(QNPlayerPrefs::GetBool("absent", true));
    EXPECT_FALSE(QNPlayerPrefs::GetBool("absent"));
}

}  // namespace
