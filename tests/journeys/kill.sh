#!/usr/bin/env bash
# Kills the game at random moments of its first journey and starts it again: a career that had been made must be there.
#   tests/journeys/kill.sh [TIMES] [SEED]
set -uo pipefail
home=$(cd "$(dirname "$(readlink -f "$0")")/../.." && pwd)
driver=${DRIVER:-$home/build/dev/tools/driver/driver}
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
RANDOM=${2:-$$}

printf 'start data=killed-%s\nuntil Button_Login in 60\ntap Button_Login\nuntil Panel_MainNav in 60\nwait 1\nexpect Label_Name "Leo Kick"\n' $$ >"$work/career.txt"
printf 'start data=killed-%s\nuntil Button_Login in 60\ntap Button_Login\nuntil Panel_NewProfile in 60\n' $$ >"$work/new.txt"
kept=$home/build/careers/killed-$$

# How long the whole journey takes on this machine now.
begin=$(date +%s%N)
"$driver" "$home/tests/journeys/first_career.txt" "$work" >/dev/null 2>&1 || { echo "the journey itself fails"; exit 1; }
milliseconds=$((($(date +%s%N) - begin) / 1000000))

# It never ends by itself: a driver that is done clears its data away.
{ cat "$home/tests/journeys/first_career.txt"; echo 'wait 1000000'; } >"$work/journey.txt"

failed=0 careers=0
for ((i = 1; i <= ${1:-20}; ++i)); do
  mkdir -p "$work/tmp"
  TMPDIR=$work/tmp "$driver" "$work/journey.txt" "$work" >/dev/null 2>&1 &
  game=$!
  after=$((RANDOM * 32768 % milliseconds + RANDOM % milliseconds))
  after=$((after % milliseconds))
  sleep "$((after / 1000)).$(printf '%03d' $((after % 1000)))"
  kill -KILL "$game" 2>/dev/null
  wait "$game" 2>/dev/null
  rm -rf "$kept"
  data=$(find "$work/tmp" -maxdepth 1 -name 'kickvane-*' | head -n 1)
  if [ -n "$data" ]; then
    cp -r "$data" "$kept"
    expected=new
    [ -d "$kept/0" ] && [ -s "$kept/Profiles" ] && expected=career && careers=$((careers + 1))
    if ! "$driver" "$work/$expected.txt" "$work" >"$work/said" 2>&1; then
      failed=$((failed + 1))
      echo "killed after $after ms, expected $expected:"
      grep -E "error|warning|killed|there" "$work/said" | head -n 5
      cp -r "$kept" "$home/build/careers/failed-$i"
    fi
  fi
  rm -rf "$work/tmp" "$kept"
done
echo "$((i - 1)) kills, $careers of them with a career, $failed failures"
[ "$failed" -eq 0 ]
