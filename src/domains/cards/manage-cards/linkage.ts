import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { ApiBase, keyOf } from '#business/api/api-base';
import { CardsApi, type LinkableAccount, type LinkableCard } from '#business/api/cards-api';
import { type FormReply, granted } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { outspoken } from '#domains/cards/shared/outspoken';

const group = 'account_linkage';
const confirmation = 'ktro_crdLink_confirmation';

/** Lets a debit card draw on another account. */
@Injectable({ providedIn: 'root' })
export class AccountLinkages extends ApiBase {
  private readonly cards = inject(CardsApi);
  private readonly steps = inject(Steps);

  /** Walks the bank's flow from its start, so that it can be sent again after a refusal. */
  updateSelectedAccDetails(
    card: LinkableCard,
    account: LinkableAccount,
    whereToLook: string,
  ): Plan<FormReply> {
    return this.steps
      .given({ card, account })
      .prepare((link) => this.verifyAccDetails(link))
      .stepUp(confirmation, { group })
      .form(
        (key) =>
          this.step(group, confirmation, { _eventId: 'confirmation', ...keyOf(key) }).pipe(map(outspoken)),
        {
          whereToLook: { text: whereToLook },
          endsAt: ['NavigateToConfirmation'],
        },
      );
  }

  private verifyAccDetails({
    card,
    account,
  }: {
    readonly card: LinkableCard;
    readonly account: LinkableAccount;
  }): Observable<FormReply> {
    return this.cards.getAcclinkageCardDetails().pipe(
      map(granted),
      switchMap(({ fek, fekName }) => this.cards.getAcclinkageAccountDetails({ ...card, fek, fekName })),
      map(granted),
      switchMap((key) =>
        this.step(group, 'ktro_crdLink_verification', {
          _eventId: 'verify',
          ...keyOf(key),
          'crd-linkage-acc-uuid': account.accountId,
          'crd-linkage-acc-disp-num': account.accountNumber,
        }),
      ),
      map(outspoken),
      map(granted),
    );
  }
}
