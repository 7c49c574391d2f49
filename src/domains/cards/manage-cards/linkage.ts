import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { isSet, listedIfTold, listedOrNone } from '#base/told';
import { liveAccounts } from '#business/accounts-in-use';
import { ApiBase } from '#business/api/api-base';
import { accountOfCard } from '#business/cards/own-accounts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Account, accountBy, type CustomerProfile, isSameAccount } from '#core/stores/customer-profile';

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

/** Lets a debit card draw on another account. */
@Injectable({ providedIn: 'root' })
export class AccountLinkages extends ApiBase {
  private readonly steps = inject(Steps);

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
    return this.step(
      'account_linkage/ktro_crdLink_accDetail',
      'getAccountList',
      { cardNum, cardUUID },
      key,
    ).pipe(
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
      .form((key) => this.step('account_linkage/ktro_crdLink_confirmation', 'confirmation', {}, key), {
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
    return this.getAcclinkageCardDetails().pipe(
      switchMap((key) => this.getAcclinkageAccountDetails(card, key)),
      switchMap((key) =>
        this.step(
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
