import { inject } from '@angular/core';
import { map } from 'rxjs';
import { accountLabel, joined } from '#base/text';
import { proposed } from '#base/told';
import { ProfileApi } from '#business/api/profile-api';
import { StorageService } from '#core/device/storage-service';
import type { Entry, Tap } from '#lumora/providers/calls';
import { keepRoads } from '#lumora/providers/visit';
import { dashboardClick, dashboardView } from './page-tags';
import { WalletProvider } from './provider-base';
import { hasWallet, isReminderDue, topsUp } from './wallets';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The wallet is turned on and off on its first page; elsewhere the customer's settings have that. */
    enable_isQXP3_0: boolean;
  }
}

const visitCount = 'QXP3_LANDING_PAGE_VISITING_COUNT';

/** A debit card pays in foreign currencies from the customer's own accounts: what that is, and where his card stands. */
export class MultiCurrencyWalletFdm extends WalletProvider {
  private readonly profiles = inject(ProfileApi);
  private readonly storage = inject(StorageService);

  /**
   * Also after each change: the bank says how things stand. Whoever comes to set up a card is not asked about another, and
   * goes back once that is done, if he has come from the middle of something.
   */
  arrive({ params }: Entry) {
    const wanted = params['cardId'];
    const walletsBefore = this.walletsBefore(params);
    const { cardId = wanted } = this.visit.state;
    const isReminded = this.visit.state.isReminded || wanted !== undefined;
    return this.load(this.wallets.cards(), {
      ok: (cards) => {
        if (cards.filter(hasWallet).length > (walletsBefore ?? cards.length)) return 'joined';
        const card = cards.find((one) => one.cardId === cardId) ?? proposed(cards, hasWallet);
        this.visit.begin({ cards, cardId: card?.cardId, isReminded, walletsBefore });
        return card ? 'shown' : 'none';
      },
      failed: () => 'error',
    });
  }

  private walletsBefore({ walletsBefore }: Entry['params']): number | undefined {
    return typeof walletsBefore === 'number' ? walletsBefore : this.visit.state.walletsBefore;
  }

  // What a wallet is

  learn({ params }: Entry) {
    this.visit.set({ walletsBefore: this.walletsBefore(params) });
    return 'shown' as const;
  }

  isCustomer = () =>
    this.profiles.getCustomerProfile().pipe(map(({ gwenrollstatus }) => gwenrollstatus === 'Y'));
  isNewcomer = () => this.isCustomer().pipe(map((isCustomer) => !isCustomer));

  /** His profile may not know yet of a card that has a wallet. */
  checkForEnrollment() {
    const { walletsBefore } = this.visit.state;
    const begins = { key: 'nomarasuccesspage', args: { walletsBefore } } as const;
    return this.load(this.wallets.cards(), {
      ok: (cards) => (cards.some(hasWallet) ? 'nomarafailurepage' : begins),
      failed: () => begins,
    });
  }

  /** On screens, too, he may be in the middle of something. */
  toSettings = () => {
    keepRoads();
    return { isAwaited: this.visit.state.walletsBefore === undefined ? undefined : true };
  };

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Url_Terms });
  }

  // The first page

  hasCard = () => this.visit.has('cardId');
  isOn = () => this.visit.ofCard(hasWallet, false);
  isNewer = () => this.rule('enable_isQXP3_0') === true;
  isOlder = () => !this.isNewer();
  isOnNewer = () => this.visit.ofCard((card) => this.isNewer() && hasWallet(card), false);
  warns = () => this.visit.ofCard((card) => this.isNewer() && !hasWallet(card), false);

  autoTopupPopup() {
    const renewed = this.renew();
    if (renewed) return renewed.pipe(map(() => 'noop' as const));
    const { isReminded, cards = [] } = this.visit.state;
    const card = [this.visit.card, ...cards].find((one) => hasWallet(one) && !topsUp(one));
    if (isReminded || !card || !this.isNewer()) return 'noop';
    this.visit.set({ isReminded: true });
    const visits = Number(this.storage.getItemLocalStorage(visitCount, 0)) + 1;
    this.storage.setItemLocalStorage(visitCount, visits);
    const every = this.lumoraRules.functionsEligible?.nomaraLumoraRule?.autoTopupReminder;
    if (!isReminderDue(visits, every)) return 'noop';
    // It is about the card that lacks it.
    this.visit.set({ cardId: card.cardId });
    return 'LUMORA_AUTOTOPUP_POPUP';
  }

  // The card

  cardLine = () =>
    this.visit.ofCard(({ displayCardNumber: value }) => ({ title: this.text.Lbl_Card, value }), undefined);
  canChangeCard = () => this.visit.live(({ cards = [] }) => cards.length > 1);

  cardOptions = () =>
    this.visit.need('cards').map((card) => ({
      title: `${this.text.Lbl_Card} ${card.displayCardNumber}`,
      note: joined(' · ', accountLabel(card.primary), hasWallet(card) && this.text.Hdr_Enabled),
      value: card.primary && this.money(card.primary.currencyCode, card.primary.accountBalance),
      isChosen: card === this.visit.card,
      payload: card.cardId,
    }));

  changeCard({ payload: cardId }: Tap<string>): void {
    this.visit.set({ cardId });
  }

  /** For the pages of other features. */
  cardToServe = () => ({ key: 'card', args: { cardId: this.visit.card.cardId } }) as const;

  // What the analytics hear

  /** Of a wallet that is on. */
  getCardlistDepositesSiteCatalyst = () =>
    this.visit.state.cardId !== undefined && hasWallet(this.visit.card)
      ? dashboardView(this.customer)
      : undefined;
  getNomaraAddSiteCatalyst = () => dashboardClick(this.customer, 'add');
}
