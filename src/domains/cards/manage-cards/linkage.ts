import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { type Observable, switchMap } from 'rxjs';
import { CardsApi, type LinkableAccount, type LinkableCard } from '#business/api/cards-api';
import { type FormReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** Lets a debit card draw on another account. */
@Injectable({ providedIn: 'root' })
export class AccountLinkages {
  private readonly bank = inject(BankService);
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
      .ask((link) => this.verifyAccDetails(link))
      .stepUp('ktro_crdLink_confirmation', { group: 'account_linkage' })
      .form((key) => this.bank.step('account_linkage/ktro_crdLink_confirmation', 'confirmation', {}, key), {
        whereToLook: { text: whereToLook },
        endsAt: ['NavigateToConfirmation'],
        refusesElsewhere: true,
      });
  }

  private verifyAccDetails({
    card,
    account,
  }: {
    readonly card: LinkableCard;
    readonly account: LinkableAccount;
  }): Observable<FormReply> {
    return this.cards.getAcclinkageCardDetails().pipe(
      switchMap((key) => this.cards.getAcclinkageAccountDetails(card, key)),
      switchMap((key) =>
        this.bank.step(
          'account_linkage/ktro_crdLink_verification',
          'verify',
          {
            'crd-linkage-acc-uuid': account.accUUID,
            'crd-linkage-acc-disp-num': account.accountNumber ?? '',
          },
          key,
        ),
      ),
    );
  }
}
