#include "combat/visuals/UISpeech.h"

#include "engine/base/Log.h"

void UISpeech::Show(Object&, const std::string&, int, int) { NOT_BUILT(); }
void UISpeech::Close() { NOT_BUILT(); }

void UISpeechBox::Show(const std::string&, const std::string&, int, int) { NOT_BUILT(); }
void UISpeechBox::Close() { NOT_BUILT(); }
