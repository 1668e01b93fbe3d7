/*
 * Answers a press on the lobby's hero with a line, a voice and a gesture. OnFrame finds the
 * touched area with a ray, and React draws a fitting row of the interaction table through
 * GetInteractionData and acts it out; PlayLobbyCharacterAnimation does the like for a welcome.
 * SetTouchAreaObject has to name the hero first, for without one no row is found. _soundKey holds
 * the voice begun last, so that the next touch can stop it, and _loadeds the keys to give back at
 * the end.
 */
#include "scenes/lobby/hero/TouchAreaController.h"

#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/hero/TouchAreaObject.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/TableManager.h"
#include "tables/screens/Interaction_Data_Table.h"
#include "ui/UIManager.h"

namespace {

void Say(const Interaction_Data_TableData& row) {
    CustomLobbyManager::ActiveTalkBoxUI(row.talk_str, static_cast<float>(row.interaction_time));
}

// The ray into the scene knows nothing of the interface drawn over it, so the point is tested
// against five canvases; a hit on one of them is enough.
bool IsUnderScreens(glm::vec2 screenPoint) {
    const UIManager& screens = *UIManager::Instance();
    using enum Consts::UICanvasType;
    return std::ranges::any_of(
        std::array{UITutorial, UIPopup, UITop, UILobby, UI}, [&](Consts::UICanvasType type) {
            return !EventSystem::FindHits(screenPoint, *screens.GetCanvas(type)).empty();
        });
}

}  // namespace

void TouchAreaController::SetTouchAreaObject(TouchAreaObject* hero) { _touchAreaObject = hero; }

void TouchAreaController::OnFrame() {
    if (!IsTouchActive || !(Input::MouseDown(0) || Input::KeyDown(KeyCode::JoystickButton0))) return;
    const UIManager& screens = *UIManager::Instance();
    if (screens.IsInSight("UISkinPageBG")) return;

    const glm::vec2 point = InputManager::Instance()->MousePosition();
    // The canvases are searched only once an area is hit, which spares that work for presses
    // beside the hero.
    if (TouchArea* area = AreaAt(point); area && !IsUnderScreens(point)) React(*area);

    // Runs for a press on the hero too: while the lobby's interface is hidden, a press anywhere
    // brings it back.
    UILobby* lobby = screens.GetUI<UILobby>();
    if (lobby && lobby->ActiveInHierarchy() && lobby->IsLobbyHide()) lobby->OnClickShowLobbyShowBtn();
}

// The areas overlap: the smaller one counts, whichever is nearer.
TouchArea* TouchAreaController::AreaAt(glm::vec2 screenPoint) const {
    const Ray ray = _camera->ScreenRay(screenPoint);
    // Takes all hits, not just the first. The names are tried in turn over the whole list, so a
    // head behind the normal area still wins.
    const std::vector<PhysicsHit> hits = Physics::RaycastAll(ray.origin, ray.direction, 100);
    for (const std::string& name :
         {TouchArea::HeadTouchArea, TouchArea::BreastTouchArea, TouchArea::NormalTouchArea})
        for (const PhysicsHit& hit : hits)
            if (hit.collider->Name() == name) return hit.collider->Get<TouchArea>();
    return nullptr;
}

void TouchAreaController::React(TouchArea& area) {
    const Interaction_Data_TableData* row = GetInteractionData(false, area.Name());
    // Without a row the touch has no effect, and a voice that is playing goes on.
    if (!row) return;
    // Has to come before _soundKey is replaced below, or the old voice could no longer be stopped.
    AllSoundOff();
    Say(*row);
    area.PlayAudio(row->talk_sound);
    _soundKey = area.SoundKey();

    const auto gesture = Parse<CharacterMainMenuType>(row->charactermainmenutype);
    // The hero needs no check here, since a row is found only when one is set. A row without a
    // gesture resets the animator for the normal area alone; elsewhere the current animation goes
    // on.
    if (gesture && gesture != CharacterMainMenuType::none)
        _touchAreaObject->SetTrigger(*gesture);
    else if (area.Name() == TouchArea::NormalTouchArea)
        AnimatorRebind();
}

void TouchAreaController::PlayLobbyCharacterAnimation(CharacterMainMenuType key) {
    if (!_touchAreaObject) return;
    // The gesture plays even when the hero has no line of welcome.
    _touchAreaObject->SetTrigger(key);
    const Interaction_Data_TableData* row = GetInteractionData(true, {});
    if (!row) return;
    Say(*row);
    // The flag silences only the voice: the line is already on show.
    if (GameInfoManager::Instance()->IsSkipInteractionSounde) return;
    _soundKey = AudioManager::Instance()->ConvertLanClip(row->talk_sound);
    AudioManager::Instance()->PoolPlayAudio(_soundKey);
    _loadeds.Add(_soundKey);
}

const Interaction_Data_TableData* TouchAreaController::GetInteractionData(
    bool isWelcome, const std::string& touchtype) const {
    // A touch needs the name of its area, a welcome does not.
    if (!_touchAreaObject || (!isWelcome && touchtype.empty())) return nullptr;
    const std::string heroTid = GetCharacterId(_touchAreaObject->CharacterName());
    // A hero without a record among the player's own gets the default manner, as does one whose
    // special touch is not 1.
    const auto hero = GameInfoManager::Instance()->CharacterInfo.GetSarn(heroTid);
    const auto manner = hero && hero->GetSpecialTouch() == 1 ? Consts::INTERACTION_PARENTS_TYPE::special
                                                             : Consts::INTERACTION_PARENTS_TYPE::defalt;
    // Any other name, the normal area's included, asks for the rows of no special part.
    const auto part = touchtype == TouchArea::HeadTouchArea     ? Consts::INTERACTION_PARTS::head
                      : touchtype == TouchArea::BreastTouchArea ? Consts::INTERACTION_PARTS::boobs
                                                                : Consts::INTERACTION_PARTS::none;
    const Interaction_Data_Table& table = TableManager::Instance()->Interaction_Data_Table();
    const auto rows =
        isWelcome ? table.GetWelcomeData(heroTid, manner) : table.GetTouchData(heroTid, part, manner);
    // One row by chance: of three, the index is 0, 1 or 2. Callers have to expect null.
    return ItemAt(rows, Random::Range(0, static_cast<int>(rows.size())));
}

// Objects made from a template carry "(Clone)" after its name; "abc(Clone)" gives "abc", the id
// that the tables know.
std::string TouchAreaController::GetCharacterId(const std::string& name) {
    return Utils::GetStringBefore(name, "(Clone)");
}

// Shows a line for the area without voice or gesture, and leaves _soundKey as it is.
void TouchAreaController::SetInteractionBox(const std::string& touchtype) const {
    if (const Interaction_Data_TableData* row = GetInteractionData(false, touchtype)) Say(*row);
}

void TouchAreaController::AllSoundOff() {
    AudioManager* audio = AudioManager::Instance();
    if (audio && !_soundKey.empty()) audio->StopAudio(_soundKey);
    // With the key cleared, a second call stops nothing.
    _soundKey.clear();
}

void TouchAreaController::AnimatorRebind() const {
    if (_touchAreaObject) _touchAreaObject->AnimatorRebind();
}

// The position is relative to the pivot's parent, not to the world. It is zero without a hero or a
// pivot, which a caller cannot tell from a pivot at the origin.
glm::vec3 TouchAreaController::GetTouchAreaPivot() const {
    const Object* pivot = _touchAreaObject ? _touchAreaObject->Pivot() : nullptr;
    return pivot ? pivot->GetTransform().LocalPosition() : glm::vec3(0);
}

void TouchAreaController::OnDestroyed() {
    // AllSoundOff only stops a voice; the keys that PlayLobbyCharacterAnimation has gathered are
    // given back here.
    if (AudioManager* audio = AudioManager::Instance())
        for (const std::string& key : _loadeds) audio->DisposeAudio(key);
}
