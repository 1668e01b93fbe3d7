#pragma once

// FOR_EACH(M, context, a, b, c) expands to M(context, a) M(context, b) M(context, c), for up to some 340
// names.
#define MACRO_PARENS ()
#define MACRO_EXPAND(...) MACRO_EXPAND3(MACRO_EXPAND3(MACRO_EXPAND3(MACRO_EXPAND3(__VA_ARGS__))))
#define MACRO_EXPAND3(...) MACRO_EXPAND2(MACRO_EXPAND2(MACRO_EXPAND2(MACRO_EXPAND2(__VA_ARGS__))))
#define MACRO_EXPAND2(...) MACRO_EXPAND1(MACRO_EXPAND1(MACRO_EXPAND1(MACRO_EXPAND1(__VA_ARGS__))))
#define MACRO_EXPAND1(...) MACRO_EXPAND0(MACRO_EXPAND0(MACRO_EXPAND0(MACRO_EXPAND0(__VA_ARGS__))))
#define MACRO_EXPAND0(...) __VA_ARGS__
#define FOR_EACH(M, context, ...) __VA_OPT__(MACRO_EXPAND(FOR_EACH_STEP(M, context, __VA_ARGS__)))
#define FOR_EACH_STEP(M, context, first, ...) \
    M(context, first) __VA_OPT__(FOR_EACH_AGAIN MACRO_PARENS(M, context, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
