# What ./play and ./test share.

# Installs those of Debian's packages in tools/packages that are missing.
InstallPackages() {
  local installed missing sudo=
  installed=$(xargs dpkg-query -W -f '${db:Status-Status} ${Package}\n' < tools/packages 2> /dev/null |
    sed -n 's/^installed //p')
  missing=$(grep -vxF "$installed" tools/packages) || return 0

  echo "Installing" $missing
  [ "$(id -u)" = 0 ] || sudo=sudo
  if ! {
    $sudo apt-get update -qq
    $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -qq --no-install-recommends \
      -o DPkg::Lock::Timeout=300 $missing > /dev/null
  }; then
    echo "That failed. Please install these packages as root, then try again." >&2
    exit 1
  fi
}

# Build PRESET [TARGET...] builds these targets, or everything, in build/PRESET.
Build() {
  local preset=$1
  shift
  InstallPackages
  [ "build/$preset/build.ninja" -nt CMakePresets.json ] || cmake --preset "$preset" > /dev/null
  cmake --build "build/$preset" --target "${@:-all}"
}
