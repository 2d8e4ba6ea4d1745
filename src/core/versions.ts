const parseVersion = (version: string | undefined) =>
  version && /^\s*\d+(\.\d+)*\s*$/.test(version) ? version.split(".").map(Number) : undefined;

/** Compares versions part by part. Missing parts count as 0. Returns `false` if a version can't be parsed. */
export const isOlder = (installed: string | undefined, newest: string | undefined): boolean => {
  const [ours, theirs] = [parseVersion(installed), parseVersion(newest)];
  if (!ours || !theirs) return false;
  for (let i = 0; i < Math.max(ours.length, theirs.length); i++) {
    const difference = (ours[i] ?? 0) - (theirs[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return false;
};
