/*
 * Registers the network singleton and the server canvas with the component system, each under its
 * base class.
 */
#include "net/NetComponents.h"

#include "engine/object/Registration.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "ui/UIPopupAlert.h"
#include "ui/widgets/UITextMover.h"

void RegisterNetComponents() {
    REGISTER_COMPONENT(RestApiManager, SingletonBase);
    REGISTER_COMPONENT(ServerCanvas, Component);
}
