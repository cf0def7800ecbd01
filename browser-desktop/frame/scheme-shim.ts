import type { SchemeRoutes } from "../messages";

type Mapper = <Value>(value: Value) => Value;

/** Turns the addresses of custom schemes, wherever they stand in a text, into those of the host's scheme server. */
function addressMapper({ base, names }: SchemeRoutes): Mapper {
  const mapText = (text: string) => names.reduce((all, name) => all.replaceAll(`${name}://`, `${base}${name}/`), text);
  const isCustom = (address: string) => names.some((name) => address.startsWith(`${name}://`));
  return ((value: unknown) => {
    if (typeof value === "string") return value.startsWith("data:") ? value : mapText(value);
    if (value instanceof URL) return new URL(mapText(value.href));
    return value instanceof Request && isCustom(value.url) ? new Request(mapText(value.url), value) : value;
  }) as Mapper;
}

/** Replaces functions and classes by ones that see their arguments mapped. */
function mapArguments(owner: object, names: readonly string[], map: (args: unknown[]) => unknown[]): void {
  for (const name of names) {
    const replacement = new Proxy(Reflect.get(owner, name), {
      apply: (target, self, args) => Reflect.apply(target, self, map(args)),
      construct: (target, args, newTarget) => Reflect.construct(target, map(args), newTarget),
    });
    Reflect.set(owner, name, replacement);
  }
}

/** For pages and workers alike. A browser knows no custom scheme, so addresses are mapped just before they are loaded. */
export function shimRequests(routes: SchemeRoutes): void {
  const map = addressMapper(routes);
  mapArguments(globalThis, ["fetch"], (args) => args.map(map));
  mapArguments(XMLHttpRequest.prototype, ["open"], (args) => args.map(map));
}

export function shimElements(routes: SchemeRoutes): void {
  const map = addressMapper(routes);
  mapArguments(window, ["Audio"], (args) => args.map(map));
  mapArguments(Element.prototype, ["setAttribute"], (args) => args.map(map));
  for (const { prototype } of [HTMLImageElement, HTMLMediaElement, HTMLSourceElement]) {
    const source = Object.getOwnPropertyDescriptor(prototype, "src");
    Object.defineProperty(prototype, "src", {
      ...source,
      set(address: unknown) {
        source?.set?.call(this, map(String(address)));
      },
    });
  }

  // The host answers this query with a script that shims the worker and then runs the real one.
  mapArguments(window, ["Worker"], ([script, options]) => {
    const address = new URL(String(script), document.baseURI);
    if (address.protocol !== location.protocol) return [script, options];
    address.searchParams.set("desktop-worker", (options as WorkerOptions | undefined)?.type ?? "classic");
    address.searchParams.set("desktop-schemes", JSON.stringify(routes));
    return [address, options];
  });
}
