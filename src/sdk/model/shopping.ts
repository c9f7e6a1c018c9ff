/** Anti-forgery token for one group of shopping services. `validUntil` is in milliseconds. */
export type CsrfToken = { scope: string; token: string; validUntil: number };

export type ShoppingBrand = { id: string; image: string; contextName: string; brandRoles: readonly string[] };
export type ShoppingMetadata = { brandType: string; brandList: readonly ShoppingBrand[]; expireTime: number };
