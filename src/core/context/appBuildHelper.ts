import type { HostModules } from './hostModules';

/** Compares the host's version with the first one that supports a feature. Any system but iOS is treated as Android. */
export function createAppBuildHelper(modules: HostModules) {
  const isBuildNumberLowerThan = (osName: string, version: string, android: string, ios: string) =>
    compareVersions(version, osName.toLowerCase() === 'ios' ? ios : android) < 0;

  return {
    isBuildNumberLowerThan,
    isVersionCompatibleWith: (
      version: string,
      osName: string,
      isBeta: boolean,
      androidBeta: string,
      iosBeta: string,
      android: string,
      ios: string,
    ): boolean =>
      isBeta
        ? !isBuildNumberLowerThan(osName, version, androidBeta, iosBeta)
        : !isBuildNumberLowerThan(osName, version, android, ios),
    isMobileBetaBuild: () => modules.getModule('ENVIRONMENT').isMobileBetaBuild(),
  };
}

/**
 * Compares the parts as numbers: "18.21" is later than "18.3". A missing part counts as 0. Some hosts return their version
 * as a number, or not at all.
 */
function compareVersions(one: string, other: string): number {
  const [ours, theirs] = [one, other].map((version) =>
    String(version)
      .split('.')
      .map((part) => Number.parseInt(part, 10) || 0),
  );
  const length = Math.max(ours?.length ?? 0, theirs?.length ?? 0);
  for (let index = 0; index < length; index++) {
    const difference = (ours?.[index] ?? 0) - (theirs?.[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}
