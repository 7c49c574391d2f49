import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { StepFields, StepReply } from '#bank/calls';
import { type Day, readDay, showDay } from '#base/days';
import type { FlowKey } from '#base/flow';
import {
  type FormReply,
  isSet,
  needed,
  numberIn,
  listedOrNone,
  listedIfTold,
  isYes,
} from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Account, accountBy, type CustomerProfile, isSameAccount } from '#core/stores/customer-profile';
import { liveAccounts } from '../accounts-in-use';
import { accountOfCard } from '../cards/own-accounts';
import { ApiBase } from './api-base';

/** A card as its flow has listed it, with the key of the flow. */
export interface ListedCard extends FlowKey {
  readonly cardUUID: string;
  readonly cardType: string;
}

/** A debit card that can draw on another account. */
export interface LinkableCard {
  readonly cardUUID: string;
  readonly cardNum: string;
  readonly linkedAccount?: Account;
}

export interface LinkableAccount extends Account {
  readonly accUUID: string;
  /** The card draws on it now. */
  readonly isDefault: boolean;
}

export interface DaysAbroad {
  readonly first: Day;
  readonly last: Day;
}

/** On which days a card pays out cash abroad. The bank may not say so. */
export interface UseAbroad {
  /** How long the days can last, where the bank says so. */
  readonly maxDays?: number;
  readonly from?: Day;
  readonly to?: Day;
}

/** All of them encrypted. */
export type NewPin = Pick<
  StepFields<'debit_cardactivation/ktro_crda_landingPage', 'crdtpostpinValidate'>,
  'PIN' | 'changedPIN' | 'cvv'
>;

type StayTold = StepReply<'debit_cardactivation/ktro_crda_actOrdeactCard', 'overseasRecap'>;

const activation = 'debit_cardactivation/ktro_crda_landingPage';
const dayForm = 'DD/MM/YYYY';

/** What the customer does with his cards. */
@Injectable({ providedIn: 'root' })
export class CardsApi extends ApiBase {
  private readonly steps = inject(Steps);

  /** The names of the shops that a card trusts; with a word, of those that have it in their names. */
  getInquiryMerchanttDetails(cardId: string, merchantName?: string) {
    return this.call('viewAndDeleteTrustedMerchant/viewMerchantList', {
      body: { cardId, merchantName },
    }).pipe(
      map(({ cardDetails }) =>
        needed(cardDetails)
          // Of a card that trusts nobody, the bank sends a shop without a name.
          .flatMap(({ merchantDetails }) => listedOrNone('merchantName', needed(merchantDetails)))
          .map((merchant) => merchant.merchantName),
      ),
    );
  }

  /** From then on the customer confirms each payment there. */
  deleteTrustedMerchant(cardId: string, merchantName: string) {
    return this.call('viewAndDeleteTrustedMerchant/deleteMerchant', { body: { cardId, merchantName } });
  }

  /** The contract of a credit card. */
  getIndCredAgreementBase64PDF(cardId: string) {
    return this.call('cards/creditAgreement', { body: { cardId } }).pipe(
      map(({ pdfBinary }) => needed(pdfBinary)),
    );
  }

  /** Whether the customer may ask for a higher limit for good. */
  isPCLIEnabled(): Observable<boolean> {
    return this.call('cards/pcliEligibility').pipe(map(({ eligibilityFlag }) => isYes(eligibilityFlag)));
  }

  /** Refused unless this is the security code on the card. It comes encrypted. */
  getVerifyCvvJwsCall(cardId: string, cvv: string) {
    return this.call('cards/verifyCvv', { body: { cardId, cvv } });
  }

  /** The customer's own and his children's, also those that are in use. */
  getDebitCardsForActivation() {
    return this.step(activation, '', { CAFlowMode: 'PostLoginFlow' });
  }

  apiForDebitActivationExpiryConfirm(cardNo: string, key: FlowKey): Observable<FormReply> {
    return this.bank.step(
      'debit_cardactivation/ktro_crda_crdaExpDateActivation',
      'PostExpirydatedetails',
      { cardNo, status: 'A' },
      key,
    );
  }

  /** Compares the date with the one on the card. */
  apiForActivateDebitAtmPin(EXPIRYDATE: string, key: FlowKey): Observable<FormReply> {
    return this.bank.step(
      'debit_cardactivation/ktro_crda_crdaExpDateContinue',
      'crdtExpirydatevalidate',
      { EXPIRYDATE },
      key,
    );
  }

  /** Activates the card, which gets a PIN if there is one. */
  confirmCardActivation(key: FlowKey, pin: NewPin = {}): Plan<FormReply> {
    return this.steps
      .given({ key, pin })
      .stepUp('ktro_crda_landingPage', { group: 'debit_cardactivation' })
      .form((given) => this.step(activation, 'crdtpostpinValidate', given.pin, given.key), {
        whereToLook: 'accounts',
        endsAt: ['crda-pin-confirm'],
        refusesElsewhere: true,
      });
  }

  /** From then on the card pays out cash abroad on these days. Comes after the step-up. */
  overseasAtmWithdrawalLimit({ cardUUID, cardType, ...key }: ListedCard, { first, last }: DaysAbroad) {
    const form = {
      cardNo: cardUUID,
      status: 'A',
      cardType,
      startDateSet: showDay(first, dayForm),
      endDateSet: showDay(last, dayForm),
    } as const;
    return this.step('debit_cardactivation/ktro_crda_actOrdeactCard', 'overseasRecap', form, key).pipe(
      map(({ maxDays, ...reply }): FormReply & UseAbroad => ({ ...reply, ...useIn({ ...reply, maxDays }) })),
    );
  }

  /**
   * The cards whose account can be changed: those of the profile where the bank names none. "NavigateToAccountList": the
   * customer has only one.
   */
  getAcclinkageCardDetails() {
    const profile = this.appStore.getCustomerProfile();
    return this.step('account_linkage/ktro_crdLink_init', 'cardLinkageInit', {}).pipe(
      map(({ cards, ...reply }) => ({
        ...reply,
        cards:
          listedIfTold('cardUUID', cards)?.map(({ cardUUID, cardNum = '', accUUID }): LinkableCard => ({
            cardUUID,
            cardNum,
            linkedAccount: accountBy(profile, accUUID),
          })) ?? (reply.errorMsg ? [] : ownCards(profile)),
      })),
    );
  }

  /** The accounts on which the card could draw: those of the profile where the bank names none. */
  getAcclinkageAccountDetails({ cardNum, cardUUID, linkedAccount }: LinkableCard, key: FlowKey) {
    const profile = this.appStore.getCustomerProfile();
    return this.bank
      .step('account_linkage/ktro_crdLink_accDetail', 'getAccountList', { cardNum, cardUUID }, key)
      .pipe(
        map(({ accounts, ...reply }) => ({
          ...reply,
          accounts:
            listedIfTold('accUUID', accounts)?.map(({ accUUID, isDefault }): LinkableAccount => ({
              cloakedAccountNo: accUUID,
              ...accountBy(profile, accUUID),
              accUUID,
              isDefault: isSet(isDefault) ?? isSameAccount(profile, accUUID, linkedAccount?.cloakedAccountNo),
            })) ?? (reply.errorMsg ? [] : ownAccounts(profile, linkedAccount)),
        })),
      );
  }
}

const ownCards = (profile: CustomerProfile | undefined): readonly LinkableCard[] =>
  listedOrNone('cloakedZorvCardNo', profile?.activeZorvCardDetails)
    .filter(({ zorvCardStatusCode }) => [undefined, 'ACT'].includes(zorvCardStatusCode))
    .map((card) => ({
      cardUUID: card.cloakedZorvCardNo,
      cardNum: card.lastFourDigitsOfZorvCardNo ?? '',
      linkedAccount: accountOfCard(profile, card),
    }));

/** None where there is no other than the present one. */
function ownAccounts(
  profile: CustomerProfile | undefined,
  linkedAccount: Account | undefined,
): readonly LinkableAccount[] {
  const all = liveAccounts(profile).map((one) => ({
    ...one,
    accUUID: one.UUID ?? one.cloakedAccountNo,
    isDefault: one.cloakedAccountNo === linkedAccount?.cloakedAccountNo,
  }));
  return all.some(({ isDefault }) => !isDefault) ? all : [];
}

export const useIn = ({ deStartDate, deEndDate, maxDays }: Partial<StayTold>): UseAbroad => ({
  maxDays: numberIn(maxDays),
  from: readDay(deStartDate, dayForm),
  to: readDay(deEndDate, dayForm),
});
