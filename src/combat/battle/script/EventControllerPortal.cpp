/*
 * Switches between the start, loop and end objects of the light, with opening and closing sharing
 * one routine slot.
 */
#include "combat/battle/script/EventControllerPortal.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "core/GameManager.h"

Routine EventControllerPortal::Open() {
    _end->SetActive(false);
    _start->SetActive(true);
    co_await Seconds(_loopWaitTime);
    _loop->SetActive(true);
}

Routine EventControllerPortal::Close() {
    _start->SetActive(false);
    _loop->SetActive(false);
    _end->SetActive(true);
    co_await Seconds(_disableTime);
    // Given back only after the end object has had its time on screen.
    GameManager::CurrentBattle()->EventController()->PortalDispose(*this);
}
