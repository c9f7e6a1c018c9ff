export type HttpHeaders = Readonly<Record<string, string>>;

export type HttpRequest = {
  method: string;
  headers: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
  credentials?: 'same-origin' | 'include';
};
export type HttpResponse = {
  readonly ok: boolean;
  readonly status: number;
  readonly headers: { get(name: string): string | null };
  text(): Promise<string>;
};

/** The part of the standard `fetch` that the SDK uses. */
export type Fetch = (url: string, request: HttpRequest) => Promise<HttpResponse>;
