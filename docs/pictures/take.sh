#!/usr/bin/env bash
# Takes the pictures of the README anew, from the game as it is now. Needs ImageMagick. Look at each before it goes out:
# after a change of plays or footballers another seed or moment in shots.txt may be the better one.
set -euo pipefail
here=$(dirname "$(readlink -f "$0")")
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
"$here/../../tools/drive" "$here/shots.txt" "$work"
for picture in home free_kick celebration cup newspaper; do
  convert "$work/$picture.png" -quality 82 "$here/$picture.jpg"
done
