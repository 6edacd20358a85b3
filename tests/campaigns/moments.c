// Preloaded into the driver. The game changes its files only by renaming and removing, so what lies on the disk after each of
// these calls is all that a kill can leave behind. Every such moment is kept as $MOMENTS/NUMBER, and as NUMBER.part until it is
// whole.
#define _GNU_SOURCE
#include <dlfcn.h>
#include <fcntl.h>
#include <ftw.h>
#include <pthread.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <sys/stat.h>
#include <unistd.h>

static pthread_mutex_t lock = PTHREAD_MUTEX_INITIALIZER;
static char folder[4096];
static int count;

static int Keep(const char* path, const struct stat* facts, int kind, struct FTW* place) {
    char kept[8192];
    snprintf(kept, sizeof kept, "%s/%04d.part%s", getenv("MOMENTS"), count, path + strlen(folder));
    if (kind == FTW_D) mkdir(kept, 0755);
    if (kind == FTW_F && !strstr(path, ".tmp")) (void)!link(path, kept);
    return 0;
}

// The path of what a call names, which may be relative to an open folder.
static const char* Name(char* whole, size_t size, int at, const char* path) {
    char descriptor[64], open[4096] = "";
    snprintf(descriptor, sizeof descriptor, "/proc/self/fd/%d", at);
    if (*path != '/' && at != AT_FDCWD && readlink(descriptor, open, sizeof open - 1) > 0)
        snprintf(whole, size, "%s/%s", open, path);
    else
        snprintf(whole, size, "%s", path);
    return strstr(whole, "/kickvane-");
}

static void KeepMoment(const char* path, const char* name) {
    if (strstr(name, "/Services") || strstr(name, ".log")) return;
    snprintf(folder, sizeof folder, "%.*s", (int)(name - path + strlen("/kickvane-XXXXXX")), path);
    ++count;
    nftw(folder, Keep, 8, FTW_PHYS);
    char part[8192], whole[8192];
    snprintf(part, sizeof part, "%s/%04d.part", getenv("MOMENTS"), count);
    snprintf(whole, sizeof whole, "%s/%04d", getenv("MOMENTS"), count);
    ((int (*)(const char*, const char*))dlsym(RTLD_NEXT, "rename"))(part, whole);
}

#define CHANGE(call, parameters, arguments, at, path)                                       \
    int call parameters {                                                                   \
        char whole[8192];                                                                   \
        const char* name = Name(whole, sizeof whole, at, path);                             \
        pthread_mutex_lock(&lock);                                                          \
        const int result = ((int(*) parameters)dlsym(RTLD_NEXT, #call))arguments;           \
        if (result == 0 && name) KeepMoment(whole, name);                                   \
        pthread_mutex_unlock(&lock);                                                        \
        return result;                                                                      \
    }

CHANGE(rename, (const char* from, const char* to), (from, to), AT_FDCWD, from)
CHANGE(renameat, (int a, const char* from, int b, const char* to), (a, from, b, to), a, from)
CHANGE(remove, (const char* path), (path), AT_FDCWD, path)
CHANGE(unlink, (const char* path), (path), AT_FDCWD, path)
CHANGE(unlinkat, (int at, const char* path, int how), (at, path, how), at, path)
CHANGE(rmdir, (const char* path), (path), AT_FDCWD, path)
