/*
 * Builds a small running game for tests of screens: a world, the managers, the content folder and
 * tables without rows of their own. Derived fixtures call its SetUp first and then work through
 * scenes, screens and events, which are null until then.
 */
#pragma once

#include "app/Registration.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"
#include "core/TimerManager.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "support/Play.h"
#include "support/TestLog.h"
#include "tables/GivenTables.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

#include <gmock/gmock.h>

// The managers that screens talk to, the shipped content, and tables that a test fills itself.
class ScreenTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    void SetUp() override {
        Screen::SetSize(1920, 1080);
        ASSERT_TRUE(Assets::Current().OpenFolder("content"));
        // All managers sit on one persistent object, so they outlive the changes of scene that
        // tests make. The tables are kept the same way.
        Object& managers = Object::Create("Managers");
        world.MakePersistent(managers);
        Add<ResourceManager>(managers);
        Add<RestApiManager>(managers);
        Add<GameManager>(managers);
        Add<GameInfoManager>(managers);
        Add<RedDotManager>(managers);
        Add<TimerManager>(managers);
        Add<AudioManager>(managers);
        Add<InputManager>(managers);
        Add<CustomLobbyManager>(managers);
        scenes = &Add<SceneManager>(managers);
        screens = &Add<UIManager>(managers);
        events = screens->GetInChildren<EventSystem>();
        world.MakePersistent(tables.GetObject());
    }

    // Initializes each manager before the next is added, so the order in SetUp decides which
    // managers a later one can find ready.
    template <class T>
    T& Add(Object& object) {
        T& manager = object.Add<T>();
        manager.InitializeDirect();
        return manager;
    }

    // Declared first, so it exists when the next line creates the tables.
    World world;
    GivenTables& tables = GivenTables::Create();
    SceneManager* scenes = nullptr;
    UIManager* screens = nullptr;
    EventSystem* events = nullptr;
};
