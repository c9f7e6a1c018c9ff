/**
 * Whether a web page may open a URL. An origin may have a wildcard, such as "https://*.greyvale.example"; "*" allows all.
 * Compares the whole host: the web view itself only compares the beginning, and would let
 * "https://www.greyvale.example.evil.example" pass. Uses a pattern, because phones lack `URL`.
 */
export function isAllowedUrl(url: string, allowedOrigins: readonly string[]): boolean {
  return (
    url === 'about:blank' ||
    allowedOrigins.some((origin) => {
      if (origin === '*') return true;
      const pattern = origin.replaceAll('.', '\\.').replace('*', '[\\w.-]+');
      return new RegExp(`^${pattern}(?=[/?#]|$)`, 'i').test(url);
    })
  );
}
