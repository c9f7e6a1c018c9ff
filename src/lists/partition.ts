/** Cuts a list into consecutive parts of nearly equal length, the longer ones first. */
export function getPartitionedArray<T>(entries: readonly T[], count: number): readonly (readonly T[])[] {
  const parts: (readonly T[])[] = [];
  let start = 0;
  for (let left = count; left > 0; left--) {
    const end = start + Math.ceil((entries.length - start) / left);
    parts.push(entries.slice(start, end));
    start = end;
  }
  return parts;
}
