/*
 * Declares one free function that takes nothing and returns nothing.
 */
#pragma once

void RegisterMessengerComponents();
