import { inject } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { AppStore } from '#core/stores/app-store';

/**
 * The outside wealth platform waits for the customer's first investment, and names its challenge in the link: "IC" for
 * shares, "TQ" for whatever he chooses.
 */
export function takeChallenge(parameters: ParamMap): void {
  const flow = parameters.get('flow');
  if (flow !== 'TQ' && flow !== 'IC') return;
  const store = inject(AppStore);
  const contextId = parameters.get('contextId') ?? undefined;
  if (flow === 'TQ') {
    store.addCustStore('investmentSelectorTQFlow', 'TQ');
    store.addCustStore('investmentSelectorTQContextId', contextId);
  }
  store.addCustStore('investmentSelectorICFlow', 'IC');
  store.addCustStore('investmentSelectorICContextId', contextId);
  store.addCustStore('actionChallengeRelayStateForDashboard', parameters.get('relayState') ?? undefined);
}

/** He has invested, and goes back to the platform. A further order doesn't lead there again. */
export function endChallenge(store: AppStore): void {
  store.addCustStore('investmentSelectorTQFlow');
  store.addCustStore('investmentSelectorTQContextId');
  store.addCustStore('investmentSelectorICFlow');
  store.addCustStore('investmentSelectorICContextId');
}
