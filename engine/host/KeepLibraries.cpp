// The graphics driver keeps memory that only its own data points to. Once the driver is unloaded, the address sanitizer
// would take that for leaks of ours, so nothing is unloaded in its builds.
#if __has_feature(address_sanitizer)
extern "C" int dlclose(void*) { return 0; }
#endif
