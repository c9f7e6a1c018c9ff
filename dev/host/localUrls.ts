import { PROFILE_HOSTS } from '~/sdk/services/hosts';

/**
 * Removes the origin of an absolute URL: in the browser, the mock services stand for all of the marketplace's sites, at
 * the page's own origin. The mock profile service is at "/ravik/", even if the real one has another path.
 */
export function toLocalUrl(address: string): string {
  if (!/^https?:/.test(address)) return address;
  const profileHost = Object.values(PROFILE_HOSTS).find((host) => address.startsWith(host));
  if (profileHost) return address.replace(profileHost, '/ravik/');
  const { pathname, search, hash } = new URL(address);
  return pathname + search + hash;
}

/** Rewrites the URLs of images and frames when they are set: browsers load those without `fetch`. */
export function redirectImagesAndFrames(): void {
  const { setAttribute } = Element.prototype;
  Element.prototype.setAttribute = function (name, value) {
    setAttribute.call(this, name, name === 'src' ? toLocalUrl(value) : value);
  };
  for (const { prototype } of [HTMLImageElement, HTMLIFrameElement]) {
    Object.defineProperty(prototype, 'src', {
      ...Object.getOwnPropertyDescriptor(prototype, 'src'),
      set(this: Element, address: string) {
        this.setAttribute('src', address);
      },
    });
  }
  // React Native Web renders an `Image` as a background. Browsers differ in the class that has this property.
  Object.defineProperty(Object.getPrototypeOf(document.documentElement.style), 'backgroundImage', {
    configurable: true,
    get(this: CSSStyleDeclaration) {
      return this.getPropertyValue('background-image');
    },
    set(this: CSSStyleDeclaration, value: string) {
      const local = value.replace(/(?<=^url\(")https?:[^"]*/, toLocalUrl);
      this.setProperty('background-image', local);
    },
  });
}
