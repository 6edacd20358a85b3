#!/usr/bin/env bash
# Draws the picture behind the game's title, from the stadium, the footballer and the ball of the matches. Needs ImageMagick.
set -euo pipefail
here=$(dirname "$(readlink -f "$0")")
out=$here/../../Resources/Opening.jpg
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
"$here/../../../tools/drive" "$here/shots.txt" "$work"
cd "$work"
size=$(identify -format %wx%h stadium.png)
read -r w h <<<"${size/x/ }"

# light NAME COLOUR CENTRE_X CENTRE_Y WIDTH HEIGHT: a soft pool of light, in parts of the picture
light() {
  local rw rh x y
  rw=$(awk "BEGIN{print int($w*$5)}") rh=$(awk "BEGIN{print int($h*$6)}")
  x=$(awk "BEGIN{print int($w*$3-$rw/2)}") y=$(awk "BEGIN{print int($h*$4-$rh/2)}")
  convert -size "$size" xc:black \( -size 400x400 radial-gradient:"$2"-black -resize "${rw}x${rh}!" \) \
    -geometry "$(printf '%+d%+d' "$x" "$y")" -compose screen -composite "$1.png"
}

# alone NAME WHITE BLACK: where a thing before white and before black differs, there is nothing of it.
alone() {
  convert "$2" "$3" -compose difference -composite -colorspace gray -negate cover.png
  convert "$3" cover.png -alpha off -compose copy-opacity -composite "$1.png"
}
alone ball ball_white.png ball_black.png
convert ball.png -trim +repage -resize 256x256 "$(dirname "$out")/OpeningBall.png"
alone he white.png black.png

light pool '#8FD0A0' .5 .62 1.5 .46
light glow '#2C8BE0' .5 .42 .95 .66
light left '#BFE6FF' .06 .06 .8 .5
light right '#BFE6FF' .94 .06 .8 .5
# Flashes in the stands.
convert -size "$size" xc:black -seed 7 +noise Random -colorspace gray -threshold 99.975% \
  \( -size "$size" gradient:white-black -function polynomial -6,5.4,-.7 \) -compose multiply -composite flashes.png
convert flashes.png -morphology dilate disk:1.6 \( +clone -blur 0x7 -evaluate multiply 9 \) -compose screen -composite flashes.png

convert stadium.png -blur 0x3 \( +clone -fill '#2A5FB0' -colorize 100 \) -compose multiply -composite -modulate 62,115 night.png
convert \( stadium.png -blur 0x3 pool.png -compose multiply -composite \) night.png -compose screen -composite \
  flashes.png -compose screen -composite glow.png -compose screen -composite \
  \( left.png right.png -compose screen -composite -evaluate multiply .55 \) -compose screen -composite ground.png

# His shadow, a rim of light, and he himself; quiet above for the title and below for the button.
convert ground.png \
  \( -size "$size" xc:none -fill '#02142699' -draw "ellipse $((w / 2 + w / 100)),$((h * 645 / 1000)) $((w / 9)),$((h / 110)) 0,360" -blur 0x8 \) -composite \
  \( cover.png -blur 0x14 -fill '#7FD4FF' -tint 100 -evaluate multiply .7 \) -compose screen -composite \
  he.png -compose over -composite \
  \( -size "${w}x$((h * 36 / 100))" gradient:'#03142EE0'-'#03142E00' \) -gravity north -composite \
  \( -size "${w}x$((h * 34 / 100))" gradient:'#04182E00'-'#04182EF8' \) -gravity south -composite \
  -resize 1200x -quality 86 "$out"
