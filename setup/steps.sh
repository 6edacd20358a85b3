# What ./play, ./test and ./bench share: finding out what is missing, installing it, building. Sourced, not run.

logs=build/logs
mkdir -p "$logs"

# step "Doing this" NAME command...: runs the command and shows how far it is. Its output goes to build/logs/NAME.log
# and is shown only when it fails.
step() {
  local what=$1 log=$logs/$2.log begin=$SECONDS shown=$SECONDS status=0
  shift 2
  printf '%s ...\n' "$what"
  "$@" >"$log" 2>&1 </dev/null &
  local job=$!
  while kill -0 "$job" 2>/dev/null; do
    sleep 0.2
    if [ -t 1 ]; then
      printf '\r\033[K  %s' "$(tail -n 1 "$log" | tr -d '\r' | cut -c "1-$(($(tput cols 2>/dev/null || echo 80) - 4))")"
    elif [ $((SECONDS - shown)) -ge 20 ]; then
      shown=$SECONDS
      printf '  %4d s  %s\n' $((SECONDS - begin)) "$(tail -n 1 "$log" | cut -c 1-100)"
    fi
  done
  [ ! -t 1 ] || printf '\r\033[K'
  wait "$job" || status=$?
  if [ "$status" -ne 0 ]; then
    grep -n -m 1 -A 40 -E '^FAILED|error:|^E: |npm ERR' "$log" || tail -n 40 "$log"
    printf '%s: failed. Everything it said is in %s\n' "$what" "$log"
    exit "$status"
  fi
  [ $((SECONDS - begin)) -lt 2 ] || printf '  done in %d s\n' $((SECONDS - begin))
}

# Installs the Debian packages of setup/packages.txt that are not there yet. The build fetches those of package.json.
install_missing() {
  local installed missing
  installed=$(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' 2>/dev/null | sed -n 's/^ii *//p')
  missing=$(grep -vxF "$installed" setup/packages.txt || true)
  # Node.js from elsewhere brings npm along, and Debian's package would not fit beside it.
  ! command -v npm >/dev/null || missing=$(grep -vx npm <<<"$missing" || true)
  if [ -n "$missing" ]; then
    local root=()
    if [ "$(id -u)" -ne 0 ]; then
      if ! command -v sudo >/dev/null; then
        printf 'These packages are missing, and only root may install them:\n  apt-get install %s\n' "$(xargs <<<"$missing")"
        exit 1
      fi
      root=(sudo)
      sudo -v
    fi
    step "Looking up Debian's packages" apt-update "${root[@]}" apt-get update
    # shellcheck disable=SC2086 # one word a package
    step "Installing $(wc -l <<<"$missing") Debian packages" apt-install \
      "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing
  fi
}

# build PRESET targets...: JOBS of them at a time
build() {
  local preset=$1
  shift
  # The build in a copied checkout still makes and tests the original.
  grep -qsxF "# Build directory: $PWD/build/$preset" "build/$preset/CTestTestfile.cmake" ||
    step "Preparing the build" "configure-$preset" cmake --fresh --preset "$preset"
  step "Building ($preset)" "build-$preset" cmake --build "build/$preset" ${JOBS:+-j "$JOBS"} ${1:+--target "$@"}
}
