#!/bin/sh
# Starts the game.
# large pictures go back to the system as soon as they are done with, what every picture needs anew stays
export MALLOC_MMAP_THRESHOLD_="${MALLOC_MMAP_THRESHOLD_:-262144}" MALLOC_TRIM_THRESHOLD_="${MALLOC_TRIM_THRESHOLD_:-33554432}"
exec "$(dirname "$(readlink -f "$0")")/program/Desktop" "$@"
