#!/usr/bin/env bash
# Plays the real game in a real window, with mouse and keys: from the first picture to the first steps on the ferry.
#   tools/walk.sh [FOLDER [WIDTH HEIGHT]]
# leaves a picture of every screen and a recording of the sound in the folder, and fails when the game logs an error, stays silent or
# doesn't get on.
set -euo pipefail

pictures=$(mkdir -p "${1:-walk}" && cd "${1:-walk}" && pwd)
width=${2:-1280} height=${3:-720}
if [ -z "${WALK_SCREEN:-}" ]; then
    export WALK_SCREEN=1
    exec xvfb-run -a -s "-screen 0 ${width}x${height}x24 -noreset" "$0" "$pictures" "$width" "$height"
fi

cd "$(dirname "$0")/.."
data=$(mktemp -d)
trap 'kill $(jobs -p) 2>/dev/null || true; wait; rm -rf "$data"' EXIT

# A sound device of the walk's own, which plays to nobody.
export PULSE_SERVER="unix:$data/speaker"
HOME=$data XDG_RUNTIME_DIR=$data pulseaudio -n --daemonize=no --use-pid-file=no --exit-idle-time=-1 --realtime=no --disable-shm \
    -L "module-null-sink sink_name=walk" -L "module-native-protocol-unix auth-anonymous=1 socket=$data/speaker" 2>"$pictures/device.txt" &
device=$!
until pactl info >/dev/null 2>&1; do
    kill -0 $device 2>/dev/null || { cat "$pictures/device.txt" && exit 1; }
    sleep 0.2
done
parec --device=walk.monitor --latency-msec=200 --file-format=wav "$pictures/sound.wav" 2>/dev/null &

start() {
    dotnet src/App/bin/Debug/net10.0/App.dll --data "$data" --width "$width" --height "$height" >>"$pictures/log.txt" 2>&1 &
    game=$!
}

leave() {
    kill $game
    wait $game || fail "the game had ended in order"
}

fail() {
    import -window root "$pictures/failed.png"
    cat "$pictures/log.txt"
    echo "The walk ended before $1." >&2
    exit 1
}

# The interface counts from the middle of the screen, of which 1280 by 720 units are always seen.
unit=$((width * 9 < height * 16 ? width * 9 / 16 : height))
place() { echo $((width / 2 + $1 * unit / 720)) $((height / 2 - $2 * unit / 720)); }

# The mean red, green and blue, 0 to 255, of a small piece of the screen.
color() {
    read -r x y < <(place "$1" "$2")
    import -window root -crop "24x10+$x+$y" -resize 1x1! -depth 8 rgb:- | od -An -tu1
}

# Waits only for what lasts until the next click or key: a slow machine would miss anything that passes by itself.
until_true() {
    for _ in $(seq 150); do
        if "${@:2}"; then return; fi
        kill -0 $game 2>/dev/null || fail "$1"
        sleep 0.4
    done
    fail "$1"
}

# Only the button that leads on is amber there.
is_amber() {
    read -r red green blue < <(color "$1" "$2")
    [ "$red" -gt 170 ] && [ $((red - blue)) -gt 130 ]
}

# The button of the gate, or that of the list which several servers open before it.
leads_ashore() { is_amber -120 -256 || is_amber -80 -204; }

# The full bar of hit points hangs on the upper left corner. It is dimmed while the guide speaks.
is_playing() { is_amber $((129 - width * 360 / unit)) $((height * 360 / unit - 41)); }

# What the server has written down about the first person who plays on it.
has_saved() { grep -qs "$1" "$data/players/100001.json"; }

# The recording holds more than its head and silence.
has_sounded() { [ "$(tr -d '\0' <"$pictures/sound.wav" | wc -c)" -gt 10000 ]; }

# Presses a key once more, unless the guide has come to this step.
leads_to() { has_saved "\"currentGuideId\":$2" || { hold "$1" && false; }; }

picture() { import -window root "$pictures/$1.png"; }

# Buttons and keys are held for a while, since a slow machine looks only now and then.
click() {
    xdotool mousemove $(place "$1" "$2") sleep 0.3 mousedown 1 sleep 0.5 mouseup 1 sleep 0.4
}

hold() { xdotool keydown "$1" sleep "${2:-0.4}" keyup "$1" sleep 0.3; }

rm -f "$pictures/log.txt"
start
sleep 2
picture 1-splash
until_true "the gate or the list of servers" leads_ashore
until_true "the first music" has_sounded
if ! is_amber -120 -256; then
    picture 2-servers
    click 0 -204
    until_true "the gate" is_amber -120 -256
fi
xdotool type --delay 300 Edda
picture 3-gate
hold Return
until_true "the choice of a role" is_amber 475 -304
click -110 0
sleep 2
picture 4-role
click 350 -304
until_true "the new role" has_saved '"Name":"Edda"'
until_true "the end of the radio's words" leads_to space 1002
until_true "the deck of the ferry" is_playing
picture 5-ferry
until_true "the way to the radio" leads_to w 1003
picture 6-radio

# Whoever closes the window and starts again at once gets into the game, and finds the news, which can be ticked away for today.
closing=$game
kill $closing
start
wait $closing || fail "the game had ended in order"
until_true "the news" is_amber 215 -226
picture 7-news
click -369 -226
click 295 -226
until_true "the gate after the news" leads_ashore
leave
grep -q "\"notice\": \"$(date +%Y):" "$data/settings.json" || fail "the news were ticked away with today's date"

if grep -E '^Error|^Server:|^Unhandled' "$pictures/log.txt"; then
    fail "its end without errors"
fi
echo "The walk left its pictures in $pictures."
