/*
 * Turns a button's number into a ServerType and sets it on those of the two network clients that
 * exist at that moment.
 */
#include "ui/dialogs/UIServerSelector.h"

#include "net/RestApiManager.h"
#include "scenes/intro/IntroRestApiManager.h"

void UIServerSelector::OnClickServer(int value) {
    const auto server = static_cast<ServerType>(value);
    if (RestApiManager* client = RestApiManager::Instance()) client->SetServer(server);
    if (IntroRestApiManager* client = IntroRestApiManager::Instance()) client->SetServer(server);
}
