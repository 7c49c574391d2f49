import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import type { Card, CardSwitch } from '#business/cards/records';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { SettingsState } from './card-links';

/** The bank's names of the change and of the step-up before it, in the order in which customers find them. */
const operations = {
  contactless: { service: 'cards/contactless', screen: 'Contactless' },
  quickPass: { service: 'cards/quickPass', screen: 'CardSettings200' },
  overseas: { service: 'cards/overseasUsage', screen: 'CardSettings200' },
} as const satisfies Record<CardSwitch, object>;

/** Those that the card has, whether or not it lets the customer turn them now. */
export const switchesOn = ({ switches = {} }: Card): readonly CardSwitch[] =>
  (Object.keys(operations) as CardSwitch[]).filter((name) => switches[name]);

/** Only a card that is in use can be changed. */
export const canTurn = ({ switches = {} }: Card, name: CardSwitch, state: SettingsState): boolean =>
  state === 'ACTIVE' && switches[name] !== 'NOT_ALLOWED';

/** What customers turn on and off on a card. Each change stands behind a step-up. */
@Injectable({ providedIn: 'root' })
export class CardSwitches {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** Contactless comes with the most that one payment takes. */
  turn({ encodedCardNumber: cardId, contactlessUpperLimit }: Card, name: CardSwitch, isOn: boolean): Plan {
    const { service, screen } = operations[name];
    const limit = isOn ? contactlessUpperLimit : ('0' as Decimal);
    return this.steps
      .given({ cardId, isOn, ...(name === 'contactless' && { limit }) })
      .stepUp(screen)
      .request((body) => this.bank.call(service, { body }), {
        whereToLook: 'settings',
      });
  }
}
