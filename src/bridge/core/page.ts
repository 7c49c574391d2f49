declare global {
  interface Window {
    // What the phone, the build or the legacy pages may set for the bridge to read.
    /** Exactly "true": the phone's current RSA plugin takes the secrets of the legacy pages. */
    isE2ENative?: string;
    /** False: the legacy splash screen stays. */
    hideSplashScreen?: boolean;
    /** A timer that ends when the legacy pages are left. */
    webviewTimeout?: ReturnType<typeof setTimeout> | null;
  }
}

/**
 * Calls a function of the page by its dotted path, as a method of its namespace. It is looked up at every
 * call, since the pages install their receivers when they need them.
 */
export function callPage(path: string, ...values: unknown[]): void {
  const names = path.split('.');
  const name = names.pop() ?? '';
  const owner = names.reduce<unknown>(member, window);
  const target = member(owner, name);
  if (typeof target !== 'function') throw new TypeError(`This page has no ${path}`);
  Reflect.apply(target, owner, values);
}

const member = (space: unknown, name: string): unknown =>
  (space as Readonly<Record<string, unknown>> | undefined)?.[name];
