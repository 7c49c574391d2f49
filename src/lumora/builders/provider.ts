import type { Providers } from '#core/domains/names';
import type { Settled } from '../providers/calls';

declare const signature: unique symbol;

/**
 * The name of a provider's method, of which the compiler knows what it takes and what it comes to. One name stands
 * for all: beside a pattern such as `ProviderFunction` it overlooks the signature wherever a text is optional.
 */
export type Method<Signature> = 'Provider:method' & { readonly [signature]: Signature };

/** A text of the page's own. In its place the name of a method would show as it is written. */
export type Caption = string & { readonly [signature]?: never };

/** A text of the page's own, or the method that says it. */
export type Words = string & { readonly [signature]?: () => string | undefined };

/** A page's own texts are placeholders, and so never look like this. */
export const isMethod = (words: Words): words is Method<() => string | undefined> => /^\w+:\w+$/.test(words);

/** For what several providers' pages share. */
export type Methods<Provider> = {
  readonly [Name in keyof Provider]: Provider[Name] extends (...given: infer Given) => infer Result
    ? Method<(...given: Given) => Settled<Result>>
    : unknown;
};

/** Names a provider's methods without loading it: `provider('MoneyLock').confirm` is "MoneyLock:confirm". */
export const provider = <Name extends keyof Providers>(
  name: Name,
): Methods<Omit<Providers[Name], 'prepare'>> =>
  new Proxy({} as never, { get: (_, method) => `${name}:${String(method)}` });
