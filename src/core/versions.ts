const groups = (version: string | undefined) =>
  version && /^\s*\d+(\.\d+)*\s*$/.test(version) ? version.split(".").map(Number) : undefined;

/** Compared group by group; missing groups count as 0, and what can't be read is up to date. */
export const isOlder = (installed: string | undefined, newest: string | undefined): boolean => {
  const [ours, theirs] = [groups(installed), groups(newest)];
  if (!ours || !theirs) return false;
  for (let i = 0; i < Math.max(ours.length, theirs.length); i++) {
    const difference = (ours[i] ?? 0) - (theirs[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return false;
};
