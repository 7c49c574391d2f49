import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { currencyOf, mainBalance } from '#base/account-balances';
import { type Decimal, readDecimal } from '#base/money';
import { masked, maskNumber } from '#base/text';
import { type Having, isSet, isYes, listedIfTold, listedOrNone, onlyOne } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { accountOfCard } from '#business/cards/own-accounts';
import { AppController } from '#core/calls/app-controller';
import { judged } from '#core/calls/judged';
import { dataIn, listed, needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { accountBy } from '#core/stores/customer-profile';
import { type KnownAccounts, knownAccounts } from './known-accounts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Every debit card can have a wallet, not only the first. */
    QxpMultipleDebitCardSupported: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly nomara?: { readonly gwEnabled?: boolean; readonly gwMultipleDebitCardSupported?: boolean };
  }
  interface FunctionsEligible {
    nomara?: { readonly enable?: boolean };
  }
}

/** An account in foreign currency that the customer's debit card can draw on. */
export interface WalletAccount {
  readonly accountId: string;
  readonly currencyCode: string;
  readonly enrollmentStatusFlag: boolean;
  /** The card draws on it where no other account has the currency. */
  readonly primaryAccountFlag?: boolean;
  /** Masked. */
  readonly displayAccountNumber?: string;
  readonly accountBalance?: Decimal;
  readonly accountName?: string;
  /** All of it as the bank has told it. */
  readonly record: ToldAccount;
}

/** A debit card, and what it draws on or could draw on. */
export interface WalletCard {
  readonly cardId: string;
  readonly displayCardNumber: string;
  /** "NOT_ENROLLED" and "DISENROLLED": it has no wallet, but can get one. */
  readonly cardEnrollmentStatus: string;
  /** "ENROLLED": the card's own account pays what the foreign one can't. */
  readonly autoTopUpIndicator: string;
  /** What it can pay in. Where the bank doesn't tell it, it judges by itself. */
  readonly currencyDetails?: readonly { readonly currencyCode: string }[];
  /** The card's own account, where the bank tells it with the card, or the profile knows it. */
  readonly primary?: Omit<WalletAccount, 'accountId' | 'enrollmentStatusFlag' | 'record'>;
  readonly accountDetails: readonly WalletAccount[];
  /** Whether the bank has told them. It can choose them by itself. */
  readonly areAccountsTold: boolean;
}

export interface Enrolment {
  /** As the bank writes it. Set: the card has a wallet now. */
  readonly enrollmentStatusFlag?: string | number | boolean;
  readonly accountDetails?: readonly WalletAccount[];
}

/** The account in a currency that the card has got. */
export type AddedCurrency = Reply<'nwallet/multiCurrencyAccountEnrollmentWithCurrency'>;

/** Beside its yes, the bank may say why it has kept the wallet. */
export interface WalletEnd extends Enrolment {
  readonly errorCode?: string;
}

/** The profile may go on saying for a while that he has a wallet. */
const drawsOnOthers = ({ accountDetails }: Pick<WalletCard, 'accountDetails'>): boolean =>
  accountDetails.some((one) => one.enrollmentStatusFlag && !one.primaryAccountFlag);

/** The multi-currency wallet. */
@Injectable({ providedIn: 'root' })
export class WalletApi extends ApiBase {
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);

  /** The debit cards that have a wallet or can get one. */
  getMultiCurrencyAccountEligibility() {
    const cardIn = (told: Having<'cardId', ToldCard>) => walletCardIn(told, this.known);
    return this.hasSeveral
      ? this.call('nwallet/multiCurrencyAccountEligibilityV2').pipe(
          map(({ multiCurrencyAccountEligibility: cards }) => listed('cardId', cards).map(cardIn)),
        )
      : this.call('nwallet/multiCurrencyAccountEligibility').pipe(
          map(({ currencyDetails = [], ...card }) => {
            const hasCard = card.cardId || currencyDetails.length > 0 || card.accountDetails?.length;
            if (!hasCard) return [];
            // Where the bank doesn't name it, it is the only one that he has.
            const own = onlyOne(this.known.profile?.activeZorvCardDetails ?? []);
            const cardId = needed(card.cardId ?? own?.cloakedZorvCardNo);
            return [cardIn({ ...card, cardId, currencyDetails })];
          }),
        );
  }

  /** Lets the card draw on these accounts; without any, the bank chooses. */
  multiCurrencyAccountEnrollment1(
    cardId: string,
    accounts: readonly Pick<WalletAccount, 'accountId'>[],
    autoTopUpFlag?: boolean,
  ) {
    const account = accounts.map(({ accountId }) => ({ accountId }));
    return this.enrol(cardId, { account: account.length > 0 ? account : undefined, autoTopUpFlag });
  }

  /** Lets the card draw on these accounts. Screens send all that the bank has told of them. */
  multiCurrencyAccountEnrollment(cardId: string, accounts: readonly WalletAccount[], autoTopUpFlag: boolean) {
    const account = accounts.length > 0 ? accounts.map(({ record }) => record) : {};
    return this.enrol(cardId, { account, autoTopUpFlag });
  }

  /** A card that has a wallet already gets more accounts in the same way, or auto top-up. */
  private enrol(cardId: string, body: { readonly account?: unknown; readonly autoTopUpFlag?: boolean }) {
    return this.call(this.ofMarket('nwallet/multiCurrencyAccountEnrollment'), { uri: [cardId], body }).pipe(
      map(({ accountDetails, ...told }): Enrolment => ({
        ...told,
        accountDetails: accountDetails && walletAccountsIn(accountDetails, this.known),
      })),
    );
  }

  /** Ends the wallet, or only its top-up. */
  multiCurrencyAccountDisEnrollment(cardId: string, kept: 'nothing' | 'wallet' = 'nothing') {
    const service = this.ofMarket('nwallet/multiCurrencyAccountDeEnrollment');
    const query = { enrollmentStatusFlag: kept === 'wallet', autoTopUpFlag: false };
    return this.controller.call(service, { uri: [cardId], query }).pipe(
      judged(service, (reply): WalletEnd => ({
        ...dataIn(service)(reply),
        errorCode: reply?.rs?.errorData?.code,
      })),
    );
  }

  /** Adds a currency, by an account that the card draws on already. */
  enrollSelectedCurrency(cardId: string, currencyCode: string, accountId: string) {
    return this.call(this.ofMarket('nwallet/multiCurrencyAccountEnrollmentWithCurrency'), {
      uri: [cardId],
      body: { currencyCode, accountId },
    });
  }

  /** Several cards can have a wallet. */
  get hasSeveral(): boolean {
    const { nomara, functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    const areSupported =
      nomara?.gwMultipleDebitCardSupported === true ||
      this.common.getFeatureRuleByKey('QxpMultipleDebitCardSupported');
    return areSupported && nomara?.gwEnabled === true && functionsEligible?.nomara?.enable === true;
  }

  private get known(): KnownAccounts {
    return knownAccounts(this.appStore);
  }

  /** There the bank has operations of their own. */
  private ofMarket<Name extends string>(operation: Name): Name | `${Name}V2` {
    return this.hasSeveral ? `${operation}V2` : operation;
  }
}

type ToldCard = EntryOf<
  Reply<'nwallet/multiCurrencyAccountEligibilityV2'>['multiCurrencyAccountEligibility']
>;
type ToldAccount = EntryOf<ToldCard['accountDetails']>;

function walletCardIn(
  { cardId: toldId, accountDetails, currencyDetails, ...told }: Having<'cardId', ToldCard>,
  names: KnownAccounts,
): WalletCard {
  const { profile, mask } = names;
  const cardId = String(toldId);
  const accounts = walletAccountsIn(accountDetails, names);
  const isEnrolled = profile?.gwenrollstatus === 'Y' || drawsOnOthers({ accountDetails: accounts });
  const known = profile?.activeZorvCardDetails?.find((one) => String(one.cloakedZorvCardNo) === cardId);
  return {
    cardId,
    displayCardNumber: told.displayCardNumber
      ? maskNumber(told.displayCardNumber, mask)
      : masked(known?.lastFourDigitsOfZorvCardNo, mask),
    cardEnrollmentStatus: told.cardEnrollmentStatus ?? (isEnrolled ? 'ENROLLED' : 'NOT_ENROLLED'),
    autoTopUpIndicator: told.autoTopUpIndicator ?? '',
    currencyDetails: listedIfTold('currencyCode', currencyDetails),
    accountDetails: accounts,
    areAccountsTold: listedIfTold('accountId', accountDetails) !== undefined,
    primary: told.currencyCode
      ? {
          currencyCode: told.currencyCode,
          accountBalance: readDecimal(told.accountBalance),
          accountName: told.accountName,
          displayAccountNumber: maskNumber(told.displayAccountNumber, mask),
        }
      : ownAccountBy(names, known?.accountNo),
  };
}

/** The profile knows a card's own account by its number. */
function ownAccountBy({ profile, mask }: KnownAccounts, accountNo?: string): WalletCard['primary'] {
  const own = accountOfCard(profile, { accountNo });
  const currencyCode = own && accountNo && currencyOf(own);
  if (!currencyCode) return undefined;
  return {
    currencyCode,
    accountName: own.accountName,
    accountBalance: mainBalance(own).amount,
    displayAccountNumber: maskNumber(accountNo, mask),
  };
}

const walletAccountsIn = (
  told: ToldCard['accountDetails'],
  { profile, mask }: KnownAccounts,
): readonly WalletAccount[] =>
  listedOrNone('accountId', told).map((one) => {
    const known = accountBy(profile, one.accountId);
    return {
      accountId: one.accountId,
      currencyCode: one.currencyCode ?? known?.currency ?? '',
      enrollmentStatusFlag: isYes(one.enrollmentStatusFlag),
      primaryAccountFlag: isSet(one.primaryAccountFlag),
      displayAccountNumber: maskNumber(one.displayAccountNumber ?? known?.accountNumber, mask),
      accountName: known?.accountName,
      accountBalance: readDecimal(one.accountBalance) ?? mainBalance(known).amount,
      record: one,
    };
  });
