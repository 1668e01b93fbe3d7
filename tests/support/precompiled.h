// What nearly every test needs, compiled once. No test includes this itself.
#include <precompiled.h>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
