import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { Challenge, KneProductEntry } from './kne-service';

/** What the customer does at each address. */
export const steps = { profile: 'kne/kne-100', questionnaire: 'kne/kne-200' } as const;

export const fundSearch = 'mutual-fund-search/fund-search-mutual-fund';

interface Visit extends Challenge {
  hasEntered: boolean;
  /** "false": he wanted to buy something that he doesn't know yet. */
  KNEValid?: string;
  /** He comes from buying a bond, or a certificate of deposit. */
  fromECD: boolean;
  /** He was choosing a fund on a screen, where he can go on looking for one. */
  isBuyingFund: boolean;
  /** The contexts of all challenges that have come, most of which are met by now. */
  readonly taken: Set<string>;
  /** What he had answered when he went to read about funds. */
  answered?: readonly KneProductEntry[];
  readonly saving: Submission;
}

export const kneRoad = new Road(
  (scope): Visit => ({
    hasEntered: false,
    fromECD: false,
    isBuyingFund: false,
    kneTQFlow: '',
    contextId: '',
    taken: new Set(),
    saving: new Submission(scope),
  }),
  steps.profile,
  [`/${fundSearch}`],
);

/** Read once: what is done doesn't come back with the address. Another challenge can come while the page shows. */
export const takeEntry: CanActivateFn = ({ queryParamMap }) => {
  const { state } = kneRoad;
  const store = inject(AppStore);
  if (!state.hasEntered)
    Object.assign(state, {
      hasEntered: true,
      KNEValid: store.getCustStore('KNEValid'),
      fromECD: queryParamMap.get('from') === 'ECD',
      isBuyingFund: !queryParamMap.has('from'),
    });
  const contextId = queryParamMap.get('UniqueID') || queryParamMap.get('contextId');
  if (contextId && !state.taken.has(contextId)) {
    state.taken.add(contextId);
    Object.assign(state, { contextId, kneTQFlow: queryParamMap.get('flow') ?? '' });
  }
  const relayState = queryParamMap.get('relayState');
  if (relayState) store.addCustStore('actionChallengeRelayState', relayState);
  // Whoever comes later to change what he knows isn't buying anything.
  store.addCustStore('KNEValid');
  return true;
};
