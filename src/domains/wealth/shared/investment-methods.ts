/** How customers buy funds: at once, month by month, or both. */
export type Half = 'once' | 'monthly';
export type Method = Half | 'both';

/** By the market's number for it, which can bear a minus. */
export const methodNumbered = (value: string): Method =>
  (({ 1: 'once', 2: 'monthly' }) as const)[Math.abs(Number(value))] ?? 'both';

export const nameOf = (
  method: Method,
  named: readonly { readonly name: string; readonly value: string }[],
): string => named.find(({ value }) => methodNumbered(value) === method)?.name ?? '';

/** The same of both. */
export const eachHalf = <Made>(make: (half: Half) => Made): Readonly<Record<Half, Made>> => ({
  once: make('once'),
  monthly: make('monthly'),
});

export const halvesOf = (method: Method): readonly Half[] =>
  method === 'both' ? ['once', 'monthly'] : [method];
