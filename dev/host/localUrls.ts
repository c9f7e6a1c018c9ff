/**
 * The screen names the maker's sites by their full addresses. Here the stand-in services answer for them all, at the
 * page's own address.
 */
export function toLocalUrl(address: string): string {
  if (!/^https?:/.test(address)) return address;
  const { pathname, search, hash } = new URL(address);
  return pathname + search + hash;
}

/** Browsers load pictures and frames past `fetch`, so their addresses are changed as they are set. */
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
  // Pictures of React Native are backgrounds here.
  Object.defineProperty(CSSStyleDeclaration.prototype, 'backgroundImage', {
    configurable: true,
    get(this: CSSStyleDeclaration) {
      return this.getPropertyValue('background-image');
    },
    set(this: CSSStyleDeclaration, value: string) {
      const own = value.replace(/(?<=^url\(")https?:[^"]*/, toLocalUrl);
      this.setProperty('background-image', own);
    },
  });
}
