# What ./play and ./test share.

# Installs those of Debian's packages in tools/packages that are missing.
InstallPackages() {
  local installed missing as_root=
  installed=$(xargs dpkg-query -W -f '${db:Status-Status} ${Package}\n' < tools/packages 2> /dev/null |
    sed -n 's/^installed //p')
  missing=$(grep -vxF "$installed" tools/packages) || return 0

  if [ "$(id -u)" != 0 ]; then
    as_root=sudo
    if ! command -v sudo > /dev/null; then
      echo "Please install these packages as root, sudo is not there to do it:" $missing >&2
      exit 1
    fi
  fi
  echo "Installing" $missing
  $as_root apt-get update -qq
  $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -qq --no-install-recommends \
    -o DPkg::Lock::Timeout=300 $missing > /dev/null
}

# Build PRESET [TARGET...] builds these targets, or everything, in build/PRESET.
Build() {
  local preset=$1
  shift
  InstallPackages
  [ "build/$preset/build.ninja" -nt CMakePresets.json ] || cmake --preset "$preset" > /dev/null
  cmake --build "build/$preset" --target "${@:-all}"
}
