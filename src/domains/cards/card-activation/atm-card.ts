import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { maskNumber } from '#base/text';
import { onlyOne, listedOrNone, listedIfTold } from '#base/told';
import { liveAccounts } from '#business/accounts-in-use';
import { ApiBase } from '#business/api/api-base';
import { accountOfCard } from '#business/cards/own-accounts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Account, accountBy, type CustomerProfile } from '#core/stores/customer-profile';

/** What the customer has in his hands. */
interface ArrivedCard {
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
  /** Empty where nobody knows it. */
  readonly linkedAccount: Named;
  /** The card can draw on another account. Where the bank doesn't say, it judges the one that he chooses. */
  readonly hasOthers: boolean;
}

export interface OtherAccount extends Account {
  readonly accountId: string;
}

interface OtherAccounts extends FormReply {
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
      switchMap((key) => this.getCardValidationTwCardActivation(card, key)),
    );
  }

  /** Of the accounts to which the card could be linked instead: those of the profile where the bank names none. */
  showLinkedAccountTw(ACTOPTION: ActOption, key: FlowKey): Observable<OtherAccounts> {
    const profile = this.appStore.getCustomerProfile();
    return this.step(
      'tw_card_activation/ktro_mcActivation_linkedAccount',
      'showAccounts',
      { ACTOPTION },
      key,
    ).pipe(
      map(({ accounts, ...reply }) => ({
        ...reply,
        accounts:
          listedIfTold('accUUID', accounts)?.map(({ accUUID }) => ({
            cloakedAccountNo: accUUID,
            ...accountBy(profile, accUUID),
            accountId: accUUID,
          })) ??
          liveAccounts(profile).map((one) => ({ ...one, accountId: one.UUID ?? one.cloakedAccountNo })),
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
      map(({ card, accUUID, options, ...reply }) => {
        const profile = this.appStore.getCustomerProfile();
        return {
          ...reply,
          // Where the bank doesn't name it, he knows it by the number that he has typed.
          card: { accountNumber: maskNumber(number), ...card },
          linkedAccount: accountBy(profile, accUUID) ?? accountOf(number, profile) ?? {},
          hasOthers: options?.includes('OTHER') ?? true,
        };
      }),
    );
  }
}

/** As far as the profile knows the card by its last digits. */
function accountOf(number: string, profile: CustomerProfile | undefined): Account | undefined {
  const cards = listedOrNone('cloakedZorvCardNo', profile?.activeZorvCardDetails);
  const known = cards.filter((one) => one.lastFourDigitsOfZorvCardNo === number.slice(-4));
  return accountOfCard(profile, onlyOne(known));
}
