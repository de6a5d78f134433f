#!/bin/sh
# Starts the game. "play --menu" puts it into the desktop's menu.
here=$(dirname "$(readlink -f "$0")")

# who has clicked on it sees no terminal
tell() { echo "$1" >&2; [ -z "$DISPLAY" ] || { zenity --error --text "$1" || xmessage "$1"; } >/dev/null 2>&1; }

if [ "$1" = --menu ]; then
    menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
    mkdir -p "$menu" && cat >"$menu/vodra.desktop" <<END && echo "The game is in the menu now. To take it out delete $menu/vodra.desktop"
[Desktop Entry]
Type=Application
Name=Vodra
Comment=A fox, a camp, and twelve chapters of monsters
Exec="$here/play"
Icon=$here/content/icon.png
Categories=Game;ActionGame;
StartupWMClass=Vodra
END
    exit
fi

libraries=$(PATH=$PATH:/usr/sbin:/sbin ldconfig -p 2>/dev/null)
missing=
for one in libX11.so.6=libx11-6 libXrandr.so.2=libxrandr2 libXinerama.so.1=libxinerama1 libXcursor.so.1=libxcursor1 libXi.so.6=libxi6 libGL.so.1=libgl1 libfontconfig.so.1=libfontconfig1 libssl.so=openssl; do
    case $libraries in "" | *"${one%=*}"*) ;; *) missing="$missing ${one#*=}" ;; esac
done
[ -z "$missing" ] || [ "$1" = --version ] || { tell "The game needs something that this system lacks. On Debian, Ubuntu and the like this installs it:
sudo apt install$missing"; exit 1; }

# large pictures go back to the system as soon as they are done with, what every picture needs anew stays
export MALLOC_MMAP_THRESHOLD_="${MALLOC_MMAP_THRESHOLD_:-262144}" MALLOC_TRIM_THRESHOLD_="${MALLOC_TRIM_THRESHOLD_:-33554432}"
exec "$here/program/Desktop" "$@"
