/** After the first success, all calls return its result, even if they have other arguments. */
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
