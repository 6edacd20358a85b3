#!/usr/bin/env bash
# Lets twenty random players loose in the menu for five minutes of the game each, and tells whose game complained.
#   tests/journeys/roam.sh [PLAYERS] [SECONDS]
set -uo pipefail
home=$(cd "$(dirname "$(readlink -f "$0")")/../.." && pwd)
export driver=${DRIVER:-$home/build/dev/tools/driver/driver} work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

"$driver" "$home/tests/journeys/first_career.txt" "$work" >/dev/null 2>&1 || { echo "there is no career to play"; exit 1; }
for ((player = 1; player <= ${1:-20}; ++player)); do
  sed "s/^roam [0-9]* seed=[0-9]*/roam ${2:-300} seed=$player/" "$home/tests/journeys/roam.txt" >"$work/$player.txt"
done
seq "${1:-20}" | xargs -P 4 -I{} sh -c '"$driver" "$work/{}.txt" "$work/{}" >"$work/{}.log" 2>&1 || { tail -n 6 "$work/{}.log"; exit 1; }' ||
  exit 1
echo "all ${1:-20} played on without a complaint"
