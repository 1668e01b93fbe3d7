#pragma once

#include "engine/object/ComponentClass.h"
#include "support/CellRecords.h"
#include "support/Play.h"
#include "support/game/StageTest.h"
#include "ui/UIManager.h"

#include <gtest/gtest.h>

#include <string>

// A new player who is signed in, without a scene. A picture sets up what is to be seen, with `GoToLobby`,
// `Give` or `Enter` if need be; afterwards everything in sight is checked for flaws, and under
// `tools/pictures` it is saved as a PNG file.
//
//     PICTURE(UIStage) { Show<UIStage>({{UIOption::Index, 1}}); }
class Pictures : public StageTest {
protected:
    void SetUp() override;
    void TearDown() override;

    template <class T>
    T& Show(const UIOptions& options = {}) {
        return *UIManager::Instance()->Show<T>(options);
    }
    // A copy of a template that is no screen, before the backdrop. Several stand side by side.
    Object& Place(const std::string& key);
    template <class T>
    T& Place(const std::string& key) {
        return *Place(key).Get<T>();
    }
    // A cell of a list with this record.
    template <class T, class Data>
    T& PlaceCell(Data record) {
        return _records.Bind(Place<T>(ComponentClass::Find(typeid(T))->Name()), std::move(record));
    }
    // One more picture on the way: "UISetting" with "sound" is saved as "UISetting_sound".
    void Take(const std::string& step);
    // What is in sight belongs to the game's help, with a light on this object. `tools/art/help.py` saves it.
    void TakeForHelp(const std::string& page, std::string_view subject);

private:
    void Shelve(RectTransform& rect);

    CellRecords _records;
    Ref<Object> _shelf;
    glm::vec2 _next{0};  // where on the shelf the next thing goes, from its upper left corner
    float _lowest = 0;
};

#define PICTURE(Name) TEST_F(Pictures, Name)
