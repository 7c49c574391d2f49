import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import type { FlowKey } from '#base/flow';
import { maskNumber } from '#base/text';
import { ApiBase } from '#business/api/api-base';
import { type FormReply, granted, having } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Account, accountBy } from '#core/stores/customer-profile';

/** What the customer has in his hands. */
export interface ArrivedCard {
  readonly number: string;
  readonly hasPin: boolean;
  /** The bank asks it only of those who lack the PIN. */
  readonly nationalId?: string;
}

/** Whether the card draws on the account that it came with. */
export type ActOption = 'LINKED' | 'OTHER';

type Named = Pick<Account, 'accountName' | 'accountNumber'>;

export interface KnownCard extends FormReply {
  readonly card: Named;
  readonly linkedAccount: Named;
  /** "OTHER": the card can draw on another account. */
  readonly options: readonly string[];
}

export interface OtherAccount extends Account {
  readonly accountId: string;
}

export interface OtherAccounts extends FormReply {
  readonly accounts: readonly OtherAccount[];
}

const group = 'tw_card_activation';
const confirmation = 'ktro_mcActivation_confirm';

/** The bank's flow for ATM cards that it knows by their number. */
@Injectable({ providedIn: 'root' })
export class AtmCardActivations extends ApiBase {
  private readonly steps = inject(Steps);

  /** Begins the flow anew for each try: its key is good for one. */
  findCard(card: ArrivedCard): Observable<KnownCard> {
    return this.step('tw_card_activation/ktro_mcActivation_showOption', '', { modFunc: 'ATM' }).pipe(
      map(granted),
      switchMap((key) => this.getCardValidationTwCardActivation(card, key)),
    );
  }

  /** Of the accounts to which the card could be linked instead. */
  showLinkedAccountTw(ACTOPTION: ActOption, key: FlowKey): Observable<OtherAccounts> {
    const profile = this.appStore.getCustomerProfile();
    return this.step(
      'tw_card_activation/ktro_mcActivation_linkedAccount',
      'showAccounts',
      { ACTOPTION },
      key,
    ).pipe(
      map(granted),
      map(({ accounts, ...reply }) => ({
        ...reply,
        accounts: having('accUUID', accounts).map(({ accUUID }) => ({
          cloakedAccountNo: accUUID,
          ...accountBy(profile, accUUID),
          accountId: accUUID,
        })),
      })),
    );
  }

  otherLinkedAccountTw(SelectedAccountUUId: string, key: FlowKey) {
    return this.step(
      'tw_card_activation/ktro_mcActivation_otherAccount',
      'chooseAccount',
      { SelectedAccountUUId },
      key,
    );
  }

  /** Activates the card. */
  getConfirmSetupDebitCardTw(ACTOPTION: ActOption, key: FlowKey, uuid?: string): Plan<FormReply> {
    return this.steps
      .given({ ACTOPTION, ...(uuid && { uuid }) })
      .stepUp(confirmation, { group })
      .form((form) => this.step(`${group}/${confirmation}`, 'confirm', form, key), {
        whereToLook: 'accounts',
      });
  }

  private getCardValidationTwCardActivation(
    { number, hasPin, nationalId }: ArrivedCard,
    key: FlowKey,
  ): Observable<KnownCard> {
    const form = {
      ...(nationalId && { NATIONALID: nationalId }),
      screenName: 'ktro_mcActivation_validateCard',
      DEBITCARDNO: number,
      HASPIN: String(hasPin),
    };
    return this.step('tw_card_activation/ktro_mcActivation_showOption', 'validateCard', form, key).pipe(
      map(granted),
      map(({ card, accUUID, options = [], ...reply }) => ({
        ...reply,
        // Where the bank doesn't name it, he knows it by the number that he has typed.
        card: { accountNumber: maskNumber(number), ...card },
        linkedAccount: accountBy(this.appStore.getCustomerProfile(), accUUID) ?? {},
        options,
      })),
    );
  }
}
