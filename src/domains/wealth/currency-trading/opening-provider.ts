import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { accountLabel, fillIn } from '#base/text';
import { onlyOne, proposed, isYes } from '#base/told';
import { ProfileApi } from '#business/api/profile-api';
import { LumoraPages } from '#core/app/lumora-pages';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { type AddedCurrency, type WalletCard, WalletApi } from '../shared/wallet-api';
import { CurrencyProvider } from './currency-provider';
import type { CurrencyPair } from './records';
import { CurrencyTradeRoad } from './road';
import { openingText } from './texts';

interface Road {
  readonly opening: Submission<AddedCurrency>;
  /** What he was about to do, whatever he trades before he is back. */
  readonly wanted?: CurrencyPair;
  readonly missing?: string;
  readonly isLater?: boolean;
  readonly cards?: readonly WalletCard[];
  /** The one that he wants to pay from the new account, where several can. */
  readonly cardId?: string;
  /** He has gone to let his card pay in other currencies. */
  readonly isAway?: boolean;
}

const isEnrolled = ({ cardEnrollmentStatus }: WalletCard) =>
  cardEnrollmentStatus !== 'NOT_ENROLLED' && cardEnrollmentStatus !== 'DISENROLLED';

/** Who wants to sell or buy a currency in which he has no account opens one on the way. His debit card draws on it, too. */
export class FxAccountOpeningFdm extends CurrencyProvider {
  private readonly wallet = inject(WalletApi);
  private readonly profiles = inject(ProfileApi);
  private readonly trade = inject(CurrencyTradeRoad);
  private readonly pages = inject(LumoraPages);
  private readonly text = this.texts(openingText);
  private readonly road = this.pageRoad((scope): Road => ({ opening: new Submission(scope) }));

  /** Whoever has set up his card on the way finds here what he was about to do. */
  begin() {
    const { wanted, missing, isLater } = this.trade.state;
    const { isAway, missing: before } = this.road.state;
    const isBack = missing ? isAway && missing === before : this.road.resume();
    if (!isBack && !missing) return of('start' as const);
    if (!isBack) this.road.begin({ wanted, missing, isLater });
    return this.findCards().pipe(map(() => (this.canHold ? ('ready' as const) : ('help' as const))));
  }

  private findCards(): Observable<void> {
    return this.load(this.wallet.getMultiCurrencyAccountEligibility(), {
      ok: (cards) => this.road.set({ cards }),
      failed: () => this.road.set({ cards: [] }),
    });
  }

  private get currency(): string {
    return this.road.need('missing');
  }

  private get suitable(): readonly WalletCard[] {
    return (this.road.state.cards ?? []).filter(
      ({ currencyDetails }) =>
        currencyDetails?.some(({ currencyCode }) => currencyCode === this.currency) ?? true,
    );
  }

  private get canHold(): boolean {
    return this.suitable.length > 0;
  }

  private get enrolled(): readonly WalletCard[] {
    return this.suitable.filter(isEnrolled);
  }

  private get card(): WalletCard | undefined {
    const { cardId } = this.road.state;
    return proposed(this.enrolled, (card) => card.cardId === cardId);
  }

  title = () => fillIn(this.text.Hdr_AO_Create, { currency: this.currency });

  isEnrolled = () => this.road.live(() => this.card !== undefined);
  isNotEnrolled = () => this.road.live(() => this.card === undefined);

  hasSeveralCards = () => this.road.live(() => this.enrolled.length > 1);
  chosenCard = () => this.road.live(() => ({ chosen: this.card?.displayCardNumber }));

  cardOptions = () =>
    this.enrolled.map((card) => ({
      title: card.displayCardNumber,
      note: accountLabel(card.primary),
      isChosen: card === this.card,
      payload: card.cardId,
    }));

  chooseCard = ({ payload: cardId }: Tap<string>): void => this.road.set({ cardId });

  description = () => this.road.live(() => (this.card ? this.text.Txt_AO_Create : this.text.Txt_AO_Enrol));

  /** Whoever shares the card's own account shares the new one, too. */
  getRelationshipDesc = () =>
    this.road.live(() => {
      const primary = this.card?.accountDetails.find(({ primaryAccountFlag }) => primaryAccountFlag);
      const account = this.trade.state.accounts.find(({ accountId }) => accountId === primary?.accountId);
      if (!account?.isJoint) return undefined;
      const digits = account.displayAccountNumber.replace(/\D/g, '');
      return this.text.Txt_AO_CreateBuyingCurrency_Desc3.replace('[XXXX]', digits);
    });

  /** Whoever has a wallet with another card knows what it is. Once there is one more, he is led back. */
  joinWallet(): void {
    this.road.set({ isAway: true });
    const walletsBefore = this.road.state.cards?.filter(isEnrolled).length ?? 0;
    if (walletsBefore > 0)
      this.pages.leadOn('LUMORA_QXP_LANDING_PAGE', {
        cardId: onlyOne(this.suitable)?.cardId,
        walletsBefore,
      });
    else this.pages.leadOn('QXPEFXMARKETINGSCREEN', { walletsBefore });
  }

  /** Back from there, his card may draw on other accounts. He may have got the one that he lacked, too. */
  renew() {
    if (!this.road.state.isAway) return undefined;
    this.road.set({ isAway: false });
    return this.findCards().pipe(switchMap(() => (this.isHeld ? this.goOn() : of('missing' as const))));
  }

  private get isHeld(): boolean {
    return this.suitable.some(({ accountDetails }) =>
      accountDetails.some(({ currencyCode }) => currencyCode === this.currency),
    );
  }

  /** With what he was about to do, which may find the new account in the profile only. */
  private goOn() {
    const args = { ...this.road.need('wanted') };
    const next = { key: this.road.state.isLater ? 'futureOrder' : 'buySell', args } as const;
    return this.withLoader(this.profiles.updateCustomer()).pipe(
      catchError(() => of(next)),
      map(() => next),
    );
  }

  toCreateBuyCcyForGWEnrolled() {
    const { card, currency } = this;
    const enrolled = card?.accountDetails.find(({ enrollmentStatusFlag }) => enrollmentStatusFlag);
    // Where only one card can have a wallet, the bank wants an account on which it draws already.
    if (!card || (!enrolled && !this.wallet.hasSeveral)) return of('help' as const);
    const plan = this.steps
      .given({ cardId: card.cardId, currency, accountId: enrolled?.accountId ?? '' })
      .request((wish) => this.wallet.enrollSelectedCurrency(wish.cardId, wish.currency, wish.accountId), {
        whereToLook: 'accounts',
      });
    return this.send(plan, {
      once: this.road.state.opening,
      ok: (added) => (this.hasOpened(added) ? 'opened' : 'help'),
      failed: () => 'help',
    }).pipe(switchMap((outcome) => (outcome === 'opened' ? this.goOn() : of(outcome))));
  }

  /** Where only one card can have a wallet, the bank's yes is enough. */
  private hasOpened({ accountDetails: account = {} }: AddedCurrency): boolean {
    const isNew = isYes(account.newAccountOpenedFlag) && Boolean(account.accountId);
    return isNew || !this.wallet.hasSeveral;
  }
}
