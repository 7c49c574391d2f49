/*
 * Sends the activation plan through a real submission against faked services, and checks both the
 * outcome and the calls that were made.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Scope } from '#base/scope';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { CardActivations } from './card-activations';

// The transID of the reply decides: the plan ends well only at crda-pin-confirm and counts another
// place as a refusal.
it.each([
  ['crda-pin-confirm', 'done'],
  ['crda-error', 'refused'],
])('activates a card after the proof, and with "%s" its outcome is %s', async (transID, outcome) => {
  const { calls } = startApp({
    services: {
      'interdiction/start': { challenge: { type: 'NONE' } },
      'debit_cardactivation/ktro_crda_landingPage': { transID },
    },
  });
  const plan = TestBed.inject(CardActivations).confirmCardActivation({ fek: 'K', fekName: 'key' });
  expect(await firstValueFrom(new Submission(new Scope()).send(plan))).toMatchObject({ kind: outcome });
  const screen = 'ktro_crda_landingPage';
  // The step-up has to start before the activation is sent. The key travels under the name in
  // fekName, hence key: 'K' in the second body.
  expect(calls.slice(0, 2)).toEqual([
    { name: 'interdiction/start', body: { group: 'debit_cardactivation', screen } },
    {
      name: `debit_cardactivation/${screen}`,
      body: { screenName: screen, _eventId: 'crdtpostpinValidate', key: 'K' },
    },
  ]);
});
