/*
 * Turns a request for a toast into one of two toast objects, made on first need, and shows it for
 * a while. Show picks the kind by whether a picture is named. Both ways meet in ShowFor, which
 * plays the sound, settles the time and hands over the text. A made toast is kept, so the next
 * message of its kind uses it again.
 */
#include "ui/toasts/ToastMessageManager.h"

#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"
#include "ui/toasts/UIToastMessage.h"

void ToastMessageManager::Setting() {
    const TableManager* tables = TableManager::Instance();
    const auto* time = tables ? tables->Define_Table().TryGetData("qn_announcement_msg_time") : nullptr;
    // The table holds milliseconds: 2000 becomes 2 seconds. Without the table or its row the field
    // keeps its value.
    if (time) _defaultDisplayTime = time->opt_01_float * 0.001f;
}

void ToastMessageManager::Show(const UIOptions& options) {
    const Value* message = options.Find(UIOption::Message);
    const Value* image = options.Find(UIOption::Tid);
    if (!message || !image) return;
    const auto imageId = image->Get<std::string>();
    if (imageId.empty())
        ShowToastMessage(message->Get<std::string>());
    else
        ShowImageToastMessage(message->Get<std::string>(), imageId);
}

void ToastMessageManager::ShowToastMessage(const std::string& textId, float displayTime) {
    if (auto* toast = Make(_uiToastMessage, "UIToastMessage"))
        ShowFor(*toast, ExtensionMethod::ToTableText(textId), displayTime);
}

void ToastMessageManager::ShowImageToastMessage(const std::string& message, const std::string& imageId,
                                                float displayTime) {
    auto* toast = Make(_uiImageToastMessage, "UIImageToastMessage");
    if (!toast) return;
    toast->SetImage(imageId);
    // The message goes out as it is, while ShowToastMessage looks its text up by id.
    ShowFor(*toast, message, displayTime);
}

void ToastMessageManager::ShowFor(UIToastMessage& toast, const std::string& text, float displayTime) {
    if (AudioManager* audio = AudioManager::Instance()) audio->PoolPlayAudio("sfx_toast_message");
    // The field starts at 0, so the first toast reads the table. As long as no positive time is
    // found, each toast tries again.
    if (_defaultDisplayTime <= 0) Setting();
    toast.ShowText(text, RealSeconds(displayTime > 0 ? displayTime : _defaultDisplayTime));
}

// The toast of a kind, which is made when it is needed first.
template <class T>
T* ToastMessageManager::Make(Ref<T>& toast, const char* name) {
    ResourceManager* resources = ResourceManager::Instance();
    // Nothing is made when the toast exists already or there is no resource manager. In the second
    // case the result is null, which both callers check.
    Object* made = toast || !resources ? nullptr : resources->Create(name, &GetObject());
    if (made) toast = made->Get<T>();
    return toast;
}
