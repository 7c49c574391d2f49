type Namespace = Readonly<Record<string, unknown>>;

/** What the phone, the build or the legacy pages may set for the bridge to read. */
export const page = globalThis as {
  /** Exactly "true": the phone's current RSA plugin takes the secrets of the legacy pages. */
  isE2ENative?: string;
  /** False: the legacy splash screen stays. */
  hideSplashScreen?: boolean;
  /** A timer that ends when the legacy pages are left. */
  webviewTimeout?: ReturnType<typeof setTimeout> | null;
};

/**
 * Calls a function of the page by its dotted path, as a method of its namespace. It is looked up at every
 * call, since the pages install their receivers when they need them.
 */
export function callPage(path: string, ...values: unknown[]): void {
  const names = path.split('.');
  const name = names.pop() ?? '';
  const owner = names.reduce<Namespace | undefined>(
    (space, part) => space?.[part] as Namespace | undefined,
    globalThis as unknown as Namespace,
  );
  const target = owner?.[name];
  if (typeof target !== 'function') throw new TypeError(`This page has no ${path}`);
  Reflect.apply(target, owner, values);
}
