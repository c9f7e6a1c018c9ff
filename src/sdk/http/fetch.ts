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

/** As much of the standard's `fetch` as the SDK uses. */
export type Fetch = (url: string, request: HttpRequest) => Promise<HttpResponse>;
