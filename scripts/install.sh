# Installs what a bare Debian lacks, or says what to install. Sourced by ./play and ./test.
command -v dotnet >/dev/null || { echo "Please install the .NET SDK 10: https://dotnet.microsoft.com/download"; exit 1; }

# ca-certificates brings the encryption that .NET needs, under whatever name this system has it
need="ca-certificates libgl1 libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libfontconfig1 fonts-wqy-microhei libluajit-5.1-2"
[ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] && [ "${0##*/}" != test ] || need="$need xvfb xauth"
[ "${0##*/}" != test ] || need="$need xdotool"

if command -v dpkg-query >/dev/null; then
    there=" $(dpkg-query -W -f='${Package}:${db:Status-Status} ' $need 2>/dev/null) "
    missing=
    for p in $need; do [ "${there/ $p:installed /}" != "$there" ] || missing="$missing $p"; done
    if [ -n "$missing" ]; then
        root=; [ "$(id -u)" = 0 ] || root="sudo -n"
        if $root true 2>/dev/null && command -v apt-get >/dev/null; then
            echo "Installing$missing"
            log=$(mktemp)
            { $root apt-get update && $root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing; } >"$log" 2>&1 ||
                { tail -5 "$log"; echo "Could not install$missing"; exit 1; }
            rm -f "$log"
        else
            echo "Please install what is missing:  sudo apt-get install$missing"; exit 1
        fi
    fi
fi
