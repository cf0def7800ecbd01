// The few globals beyond the language that Node and the pages both have, and that models may therefore use.

declare function structuredClone<T>(value: T): T;
declare const console: { warn(...values: unknown[]): void; error(...values: unknown[]): void };
declare function atob(base64: string): string;
/**
 * Throws on characters above U+00FF, so other text has to go through `TextEncoder` first.
 */
declare function btoa(bytes: string): string;

declare class TextEncoder {
  encode(text: string): Uint8Array;
}

declare class TextDecoder {
  /**
   * Without `fatal`, malformed bytes become U+FFFD; with it, `decode` throws.
   */
  constructor(encoding?: string, options?: { fatal?: boolean });
  decode(bytes: Uint8Array): string;
}

declare class URLSearchParams {
  constructor(query?: string | Record<string, string>);
  get(name: string): string | null;
  getAll(name: string): string[];
  has(name: string): boolean;
  set(name: string, value: string): void;
  keys(): IterableIterator<string>;
}

declare class URL {
  /**
   * Tells beforehand whether the constructor would throw.
   */
  static canParse(address: string, base?: string | URL): boolean;
  constructor(address: string | URL, base?: string | URL);
  readonly origin: string;
  /**
   * Live: setting a parameter here changes `search` and `href` too.
   */
  readonly searchParams: URLSearchParams;
  href: string;
  /**
   * With its colon, as in "https:".
   */
  protocol: string;
  username: string;
  password: string;
  host: string;
  hostname: string;
  /**
   * Empty for the scheme's default port, such as 443 for https.
   */
  port: string;
  pathname: string;
  search: string;
  hash: string;
}
