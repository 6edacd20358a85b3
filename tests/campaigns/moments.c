// Preloaded into the driver. The game changes its files only by renaming and removing, so what lies on the disk after each of
// these calls is all that a kill can leave behind. Every such moment is kept as $MOMENTS/NUMBER.
#define _GNU_SOURCE
#include <dlfcn.h>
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
    snprintf(kept, sizeof kept, "%s/%04d%s", getenv("MOMENTS"), count, path + strlen(folder));
    if (kind == FTW_D) mkdir(kept, 0755);
    if (kind == FTW_F && !strstr(path, ".tmp")) (void)!link(path, kept);
    return 0;
}

static int Change(const char* call, const char* path, const char* to) {
    const char* name = strstr(path, "/kickvane-");
    pthread_mutex_lock(&lock);
    const int result = ((int (*)(const char*, const char*))dlsym(RTLD_NEXT, call))(path, to);
    if (result == 0 && name && !strstr(name, "/Services") && !strstr(name, ".log")) {
        snprintf(folder, sizeof folder, "%.*s", (int)(name - path + strlen("/kickvane-XXXXXX")), path);
        ++count;
        nftw(folder, Keep, 8, FTW_PHYS);
    }
    pthread_mutex_unlock(&lock);
    return result;
}

int rename(const char* from, const char* to) { return Change("rename", from, to); }
int remove(const char* path) { return Change("remove", path, NULL); }
