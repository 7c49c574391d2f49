/** Answers for what a browser has no counterpart of: the phone takes the call, and nothing changes. */
export const accept = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, () => 'OK'])) as Readonly<Record<Name, () => string>>;
