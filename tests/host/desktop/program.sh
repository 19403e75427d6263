#!/bin/bash
# program.sh PROGRAM: starts the desktop program as a user would.
game=$1
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT
cd "$scratch" || exit 1
unset DISPLAY WAYLAND_DISPLAY SDL_VIDEODRIVER
export SDL_AUDIODRIVER=dummy XDG_RUNTIME_DIR=$scratch ASAN_OPTIONS=detect_leaks=0

fail() {
    cat said
    echo "FAILED: $1"
    exit 1
}

# refuses ADVICE OPTION...
refuses() {
    "$game" "${@:2}" >said 2>&1 && fail "${*:2} is no failure"
    grep -qe "$1" said || fail "${*:2} does not say \"$1\""
}

refuses "no display" --frames 1 --data data
refuses "can't be written to nowhere/a.png: No such file" --headless --screenshot nowhere/a.png
refuses "can't be written to /dev/full" --headless --frames 1 --screenshot /dev/full
refuses "another folder with --data" --headless --data /dev/null/data
refuses "rowena or newcomer" --headless --player nobody
refuses "--help lists" --size big

# The program was called "castle" once, and kept its players in a folder of that name. It moves when nobody plays there.
start() { SDL_VIDEODRIVER=offscreen XDG_DATA_HOME=$scratch/share timeout --signal INT --kill-after 60 5 "$game" >said 2>&1; }
"$game" --headless --player rowena --frames 1000000 --data share/castle >former 2>&1 &
until [ -s share/castle/server.json ] || ! kill -0 $!; do sleep 0.1; done
start
[ -s share/castle/server.json ] || fail "a folder stays where it is played in"
kill $! && wait $!
start
[ -s share/tavrel/server.json ] && [ ! -e share/castle ] || fail "a game in the former folder is found and moved"

for run in first second; do
    "$game" --headless --player rowena --frames 600 --data $run --screenshot $run.png >said 2>&1 || fail "a scripted run"
    [ -s said ] && fail "a good run has nothing to say"
    grep -q "login success" $run/log.txt || fail "the log is in the data folder"
    sleep 1  # another second of the system's clock
done
cmp first.png second.png || fail "scripted runs are the same each time"

mkdir full && ln -s /dev/full full/server.json.new
"$game" --headless --player rowena --frames 900 --data full >said 2>&1 || fail "a game on a full disk"
[ "$(grep -c "Show YesNoDialog" full/log.txt)" = 1 ] || fail "the window says once that nothing is saved"

# Settings, account, another account, and "Choose your kingdom": the gate waits for what the player chooses.
taps=(--tap 585,784@500 --tap 587,56@590 --tap 170,936@680 --tap 320,481@770 --tap 320,400@860)
"$game" --headless --player rowena "${taps[@]}" --frames 1300 --data back >said 2>&1 || fail "a way back to the gate"
grep -q "logout success" back/log.txt || fail "the player is back at the gate"
[ "$(grep -c "login success" back/log.txt)" = 1 ] || fail "nobody goes in again for the player"
