# Installs what a bare Debian lacks, or says what to install. Sourced by ./play and ./test.
need="libgl1 libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libfontconfig1 fonts-wqy-microhei libluajit-5.1-2"
[ "${0##*/}" = test ] && need="$need xvfb xauth xdotool"
missing=
for p in $need; do
    dpkg-query -W -f='${Status}' "$p" 2>/dev/null | grep -q 'ok installed' || missing="$missing $p"
done
if [ -n "$missing" ]; then
    if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
        { apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing; } >/tmp/vodra-install.log 2>&1 ||
            { tail -5 /tmp/vodra-install.log; echo "Could not install:$missing"; exit 1; }
    else
        echo "Please install:$missing"; exit 1
    fi
fi
