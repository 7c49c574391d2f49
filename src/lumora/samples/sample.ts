import type { Type } from '@angular/core';
import type { Aria } from '../primitives/core/aria';

/** Controls offer their record for screen readers under names of their own, which all end alike. */
type Inputs<Shown> = Partial<Shown> & { readonly [name: `${string}Aria`]: Aria | object | undefined };

export interface Samples {
  readonly component: Type<unknown>;
  /** Inputs by caption. Those of a list show side by side, as far as they fit. */
  readonly cases: Readonly<Record<string, object | readonly object[]>>;
}

/** Whatever a `*.samples.ts` exports of these shows on the page of samples, under the file's name. */
export const samplesOf = <Shown>(
  component: Type<Shown>,
  cases: Readonly<Record<string, Inputs<NoInfer<Shown>> | readonly Inputs<NoInfer<Shown>>[]>>,
): Samples => ({ component, cases });

/** The notation in which samples write their amounts, whatever the market is. */
export const signs = { thousandSeparator: ',', decimalSeparator: '.' };

/** Stands in for a photograph. */
export const photo = `data:image/svg+xml,${encodeURIComponent(
  `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="200" viewBox="0 0 32 20">
    <path fill="#bfdcf5" d="M0 0h32v20H0z"/><circle cx="24" cy="6" r="3" fill="#f6c35b"/>
    <path fill="#4f86b8" d="M0 20V14l8-8 9 10 5-4 10 8z"/><path fill="#1a6f66" d="M0 20v-2q16-5 32 0v2z"/>
  </svg>`,
)}`;

export { waitingFor } from '../widgets/core/loading';
