/**
 * Whether a web page may open a URL. An origin may have a wildcard, such as "https://*.greyvale.example"; "*" allows
 * all. Compares the whole host: the web view itself only compares the beginning, and would let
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

/**
 * Whether a web page's message comes from the site: the page can navigate to another one. `url` is the sender's full
 * URL, or only its origin on Android.
 */
export const isFromSite = (url: string, site: string): boolean => originOf(url) === originOf(site);

const originOf = (url: string) => /^https?:\/\/[^/?#]+/i.exec(url)?.[0].toLowerCase();
