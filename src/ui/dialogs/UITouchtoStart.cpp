/*
 * Holds the start back until the network client is ready. Show hides the prompt and disables the
 * button, WaitLogin brings both back, and GameStart closes the screen once the start callback
 * agrees.
 */
#include "ui/dialogs/UITouchtoStart.h"

#include "core/audio/AudioManager.h"
#include "net/RestApiManager.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "ui/widgets/ExButton.h"

void UITouchtoStart::Show(const UIOptions& options) {
    _touch->SetActive(false);
    _button->interactable = false;
    GetObject().SetAsFirstSibling();
    if (const Value* action = options.Find(UIOption::Action))
        _startCallback = action->Get<std::function<bool()>>();
    _waiting.Restart(*this, WaitLogin());
}

Routine UITouchtoStart::WaitLogin() {
    // Asks first whether the client exists, as it may come later than this screen.
    co_await Until([] { return RestApiManager::IsInstance() && RestApiManager::Instance()->isInit; });
    _touch->SetActive(true);
    _button->interactable = true;
}

void UITouchtoStart::GameStart() {
    // A false answer leaves the callback in place for the next touch.
    if (!_startCallback || !_startCallback()) return;
    // Once the game has started, a further touch does nothing.
    _startCallback = nullptr;
    Close(true);
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    audio->PoolPlayAudio("sfx_button_01");
    const TableManager* tables = TableManager::Instance();
    const int voices = tables ? tables->Start_Sound_Table().ArrayCount() : 0;
    if (voices > 0) audio->PoolPlayAudio(tables->Start_Sound_Table()[Random::Range(0, voices)]->start_sound);
}
