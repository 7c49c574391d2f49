import { inject } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { AppStore } from '#core/stores/app-store';

/** The outside wealth platform waits for the customer's first investment, and names its challenge in the link. */
export function takeChallenge(parameters: ParamMap): void {
  if (parameters.get('flow') !== 'TQ') return;
  const store = inject(AppStore);
  store.addCustStore('investmentSelectorTQFlow', 'TQ');
  store.addCustStore('investmentSelectorTQContextId', parameters.get('contextId') ?? undefined);
  store.addCustStore('actionChallengeRelayStateForDashboard', parameters.get('relayState') ?? undefined);
}
