/** Splits an array into `count` consecutive parts of nearly equal length, longer ones first. */
export function getPartitionedArray<T>(entries: readonly T[], count: number): readonly (readonly T[])[] {
  const parts: (readonly T[])[] = [];
  let start = 0;
  for (let remaining = count; remaining > 0; remaining--) {
    const end = start + Math.ceil((entries.length - start) / remaining);
    parts.push(entries.slice(start, end));
    start = end;
  }
  return parts;
}
