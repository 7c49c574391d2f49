/**
 * The page's one thing of this name. The generations are built apart, so each has its own copy of this folder's
 * code: what they must have in common is made by whichever asks first.
 */
export function oncePerPage<Thing>(name: string, make: () => Thing): Thing {
  const key = Symbol.for(`quenlo.${name}`);
  if (!(key in globalThis)) Reflect.set(globalThis, key, make());
  return Reflect.get(globalThis, key) as Thing;
}
