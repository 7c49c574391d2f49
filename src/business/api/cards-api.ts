import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { type Day, showDay } from '#base/days';
import type { FlowKey } from '#base/flow';
import type { FormReply, ServiceReply } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';
import type { Account } from '#core/stores/customer-profile';
import { ApiBase, keyOf } from './api-base';

interface Card {
  readonly cardUUID: string;
  /** "CREDIT" or "DEBIT". */
  readonly cardType?: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
}

/** A card as its flow has listed it, with the key of the flow. */
export type ListedCard = Pick<Card, 'cardUUID' | 'cardType'> & FlowKey;

/** All cards, also those that are in use. */
export interface CardsForActivation extends FormReply {
  readonly cardList: readonly (Card & { readonly status: string })[];
}

/** A debit card that can draw on another account. */
export interface LinkableCard extends Card {
  readonly cardNum: string;
  readonly linkedAccount: Account;
}

export interface LinkableAccount extends Account {
  /** The card draws on it now. */
  readonly isDefault: boolean;
}

/** "NavigateToAccountList": the customer has only one. */
export interface CardsForLinkage extends FormReply {
  readonly cards: readonly LinkableCard[];
}

export interface AccountsForLinkage extends FormReply {
  readonly accounts: readonly LinkableAccount[];
}

export interface DaysAbroad {
  readonly first: Day;
  readonly last: Day;
}

/** What a card pays out abroad, and on which days. Without days it pays nothing there. */
export interface UseAbroad extends FormReply {
  /** How long the days can last. */
  readonly maxDays: number;
  readonly from?: Day;
  readonly to?: Day;
}

/** All of them encrypted. */
export interface NewPin {
  readonly PIN: string;
  readonly changedPIN: string;
  /** The security code on the card, where the bank wants to know it. */
  readonly CVV?: string;
}

export interface TrustedMerchants {
  readonly cardDetails: readonly {
    readonly merchantDetails?: readonly { readonly merchantName?: string }[];
  }[];
}

const activation = 'debit_cardactivation';
const landingPage = 'ktro_crda_landingPage';

/** What the customer does with his cards. */
@Injectable({ providedIn: 'root' })
export class CardsApi extends ApiBase {
  /** The shops that a card trusts. One that trusts nobody comes with a merchant who has no name. */
  getInquiryMerchanttDetails(cardId: string): Observable<ServiceReply<TrustedMerchants> | null> {
    return this.request('viewAndDeleteTrustedMerchant', 'viewMerchantList', { cardId });
  }

  /** From then on the customer confirms each payment there. */
  deleteTrustedMerchant(cardId: string, merchantName: string): Observable<ServiceReply<object> | null> {
    return this.request('viewAndDeleteTrustedMerchant', 'deleteMerchant', { cardId, merchantName });
  }

  /** The contract of a credit card. */
  getIndCredAgreementBase64PDF(
    cardId: string,
  ): Observable<ServiceReply<{ readonly pdfBinary: string }> | null> {
    return this.request('cards', 'creditAgreement', { cardId });
  }

  /** All cards of whoever has this one, which may be a child of the customer's; without one, the customer's own. */
  getDebitCardsForActivation(cardNo?: string): Observable<CardsForActivation | null> {
    return this.step(activation, landingPage, { CAFlowMode: 'PostLoginFlow', ...(cardNo && { cardNo }) });
  }

  apiForDebitActivationExpiryConfirm(card: ListedCard): Observable<FormReply | null> {
    return this.step(activation, 'ktro_crda_crdaExpDateActivation', {
      _eventId: 'PostExpirydatedetails',
      ...keyOf(card),
      cardNo: card.cardUUID,
      status: 'A',
    });
  }

  /** Compares the date with the one on the card. */
  apiForActivateDebitAtmPin(EXPIRYDATE: string, key: FlowKey): Observable<FormReply | null> {
    return this.step(activation, 'ktro_crda_crdaExpDateContinue', {
      _eventId: 'crdtExpirydatevalidate',
      EXPIRYDATE,
      ...keyOf(key),
    });
  }

  /** Activates the card, which gets a PIN if there is one. */
  confirmCardActivation(key: FlowKey, pin?: NewPin): Plan<FormReply> {
    const form = { _eventId: 'crdtpostpinValidate', ...pin, ...keyOf(key) };
    return this.order(activation, landingPage, form, {
      whereToLook: 'accounts',
      endsAt: ['crda-pin-confirm'],
    });
  }

  /** How things stand. With new days, which come after the step-up, the card pays out cash abroad on these. */
  overseasAtmWithdrawalLimit(card: ListedCard, days?: DaysAbroad): Observable<UseAbroad | null> {
    return this.step(activation, 'ktro_crda_actOrdeactCard', {
      _eventId: 'overseasRecap',
      ...keyOf(card),
      cardNo: card.cardUUID,
      status: 'A',
      cardType: card.cardType,
      ...(days && {
        startDateSet: showDay(days.first, 'DD/MM/YYYY'),
        endDateSet: showDay(days.last, 'DD/MM/YYYY'),
      }),
    });
  }

  /** The cards whose account can be changed. */
  getAcclinkageCardDetails(): Observable<CardsForLinkage | null> {
    return this.step('account_linkage', 'ktro_crdLink_init', { _eventId: 'cardLinkageInit' });
  }

  /** The accounts on which the card could draw. */
  getAcclinkageAccountDetails(
    card: ListedCard & { readonly cardNum: string },
  ): Observable<AccountsForLinkage | null> {
    return this.step('account_linkage', 'ktro_crdLink_accDetail', {
      ...keyOf(card),
      cardNum: card.cardNum,
      cardUUID: card.cardUUID,
      _eventId: 'getAccountList',
    });
  }
}
