#pragma once

#include "app/Registration.h"
#include "core/LocalizeManager.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "tables/GivenTables.h"

#include <gtest/gtest.h>

// A game without content: a test gives it the rows and the player's records that it needs. Texts are Korean.
class HelpersTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    template <class Manager>
    static Manager& Add() {
        auto& manager = Object::Create("Manager").Add<Manager>();
        manager.InitializeDirect();
        return manager;
    }

    World world;
    GivenTables& tables = GivenTables::Create();
    LocalizeManager& language = Add<LocalizeManager>();
    GameInfoManager& player = Add<GameInfoManager>();
};
