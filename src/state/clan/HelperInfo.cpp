#include "state/clan/HelperInfo.h"

#include "state/Shorthands.h"

using namespace shorthands;

void HelperInfo::SetHelperValue() {
    HelperSetTerm = Define("qn_helper_set_reward").opt_01_int;
    HelperRewardAmount = Define("qn_helper_set_reward").opt_02_int;
}
