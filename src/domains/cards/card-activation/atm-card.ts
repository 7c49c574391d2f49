import { Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import type { FlowKey } from '#base/flow';
import { ApiBase, keyOf } from '#business/api/api-base';
import { type FormReply, granted } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';
import type { Account } from '#core/stores/customer-profile';

/** What the customer has in his hands. */
export interface ArrivedCard {
  readonly number: string;
  readonly hasPin: boolean;
  /** The bank asks it only of those who lack the PIN. */
  readonly nationalId?: string;
}

/** Whether the card draws on the account that it came with. */
export type ActOption = 'LINKED' | 'OTHER';

export interface KnownCard extends FormReply {
  readonly card: Account;
  readonly linkedAccount: Account;
  readonly options: readonly ActOption[];
}

export interface OtherAccounts extends FormReply {
  readonly accounts: readonly Account[];
}

/** The account that the customer has chosen, as the last step has to name it. */
export interface ChosenAccount extends FormReply {
  readonly uuid: string;
}

const group = 'tw_card_activation';
const showOption = 'ktro_mcActivation_showOption';

/** The bank's flow for ATM cards that it knows by their number. */
@Injectable({ providedIn: 'root' })
export class AtmCardActivations extends ApiBase {
  /** Begins the flow anew for each try: its key is good for one. */
  findCard(card: ArrivedCard): Observable<KnownCard | null> {
    return this.getTwCardActivation().pipe(
      map(granted),
      switchMap((key) => this.getCardValidationTwCardActivation(card, key)),
    );
  }

  /** Of the accounts to which the card could be linked instead. */
  showLinkedAccountTw(ACTOPTION: ActOption, key: FlowKey): Observable<OtherAccounts | null> {
    const form = { ...keyOf(key), _eventId: 'showAccounts', ACTOPTION };
    return this.stepWithoutRow(group, 'ktro_mcActivation_linkedAccount', form);
  }

  otherLinkedAccountTw(SelectedAccountUUId: string, key: FlowKey): Observable<ChosenAccount | null> {
    const form = { ...keyOf(key), _eventId: 'chooseAccount', SelectedAccountUUId };
    return this.stepWithoutRow(group, 'ktro_mcActivation_otherAccount', form);
  }

  /** Activates the card. */
  getConfirmSetupDebitCardTw(ACTOPTION: ActOption, key: FlowKey, uuid?: string): Plan<FormReply> {
    const form = { ACTOPTION, _eventId: 'confirm', ...(uuid && { uuid }), ...keyOf(key) };
    return this.order(group, 'ktro_mcActivation_confirm', form, {
      whereToLook: 'accounts',
    });
  }

  private getTwCardActivation(): Observable<FormReply | null> {
    return this.stepWithoutRow(group, showOption, { modFunc: 'ATM' });
  }

  private getCardValidationTwCardActivation(
    { number, hasPin, nationalId }: ArrivedCard,
    key: FlowKey,
  ): Observable<KnownCard | null> {
    return this.bank.postFormData<KnownCard>(group, showOption, {
      ...(nationalId && { NATIONALID: nationalId }),
      screenName: 'ktro_mcActivation_validateCard',
      DEBITCARDNO: number,
      HASPIN: String(hasPin),
      _eventId: 'validateCard',
      ...keyOf(key),
    });
  }
}
