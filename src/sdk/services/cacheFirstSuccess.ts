/** Caches the first successful result for all later calls, whatever their arguments. */
export function cacheFirstSuccess<Values extends readonly unknown[], T>(
  make: (...values: Values) => Promise<T>,
): (...values: Values) => Promise<T> {
  let first: Promise<T> | undefined;
  return async (...values) => {
    first ??= make(...values);
    try {
      return await first;
    } catch (error) {
      first = undefined;
      throw error;
    }
  };
}
