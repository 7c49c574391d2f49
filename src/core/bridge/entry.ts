import type { globals, members } from '#bridge/operations';

type Page = typeof globals & { readonly nativePlugin: typeof members };

type Paths<Space> = {
  [Name in keyof Space & string]: Space[Name] extends (...given: never) => unknown
    ? Name
    : `${Name}.${keyof Space[Name] & string}`;
}[keyof Space & string];

/** Where the page has an operation of the phone: "initKeyboard", "nativePlugin.showWebView". */
export type Entry = Paths<Page>;

type At<Space, Path> = Path extends keyof Space
  ? Space[Path]
  : Path extends `${infer Name extends keyof Space & string}.${infer Rest}`
    ? At<Space[Name], Rest>
    : never;

/** What that operation takes, callbacks included. */
export type Taken<Path extends Entry> =
  At<Page, Path> extends (...given: infer Given) => unknown ? Given : never;
