// Graphics drivers keep some memory and are unloaded before the program ends: no fault of the game's.
#if defined(__has_feature) && __has_feature(address_sanitizer)
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:<unknown module>\n"; }
#endif
