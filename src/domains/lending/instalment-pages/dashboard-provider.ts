/*
 * Finds the account to begin with, loads its offers and turns them into the rows, notes and
 * conditions of the dashboard. getUpdates comes first and puts accounts, account and offers on a
 * road of its own; the other members mostly read from there and answer with nothing or an empty
 * list until it is filled. Market rules decide which accounts and offers count. What lies outside
 * these pages is opened through FeatureLinks.
 */
import { inject } from '@angular/core';
import { accountLabel, fillIn } from '#base/text';
import { proposed } from '#base/told';
import { TransService } from '#business/cards/trans-service';
import { FeatureLinks } from '#business/feature-links';
import {
  type Account,
  accountsIn,
  categories,
  isPaidLater,
  isSameAccount,
} from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { type Offers, PayLaterOffers } from './pay-later-offers';
import { offersShown, promotionShown } from './tags';
import { dashboardText, promotionText } from './texts';

/**
 * Merges these keys into the rule service's own interface, so that this.rule knows their names and
 * types.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Loan accounts of this type stand among the cards. */
    enableOvPaylater: boolean;
    ovPaylater: { readonly productType: string };
    enableHideBlockedCardInPayLater: boolean;
    /** What was bought to be paid later shows under the offers. */
    enableBNPLInPaylater: boolean;
    /** Purchases can be converted where all of them are pending. */
    enablePendingTeppMenuInPaylater: boolean;
    enablePaylaterEppPdpaDisclaimer: boolean;
    /** It begins with the card that he has looked at last. Elsewhere it begins with the first one. */
    enableLoansSwiperSelectedCardId: boolean;
  }
}

/**
 * The road begins empty, so the fields are optional and their readers must cope with none of them
 * being there.
 */
interface Shown {
  readonly accounts?: readonly Account[];
  readonly account?: Account;
  readonly offers?: Offers;
}

type Offer = 'statement' | 'purchases';

const debitInstalments = 'LUMORA_DEBITEPP';
const instalments = 'LUMORA_INSTALMENTS';

/** What the customer could pay later, account by account. */
export class PayLaterFdm extends LumoraProviderBase {
  private readonly later = inject(PayLaterOffers);
  private readonly trans = inject(TransService);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(dashboardText);
  private readonly promotionText = this.texts(promotionText);
  private readonly road = this.pageRoad((): Shown => ({}));

  /** A link may name the card. */
  getUpdates({ params: { cardId = this.cardInHand } }: Entry) {
    const accounts = this.addOvAccountToProfileList();
    const account = proposed(accounts, ({ cloakedAccountNo }) =>
      isSameAccount(this.profile, cloakedAccountNo, cardId),
    );
    // The offers are asked for even when no account was found, as the page for that case may still
    // show retail offers.
    return this.load(this.later.on(account), {
      ok: (offers) => {
        // Stored before the key is returned, because the page that opens next reads from the road
        // at once.
        this.road.begin({ accounts, account, offers });
        return account ? 'shown' : 'none';
      },
      failed: () => 'unavailable',
    });
  }

  /**
   * Stands in only where the link names no card. Without the rule it is undefined, and so no
   * particular card is asked for.
   */
  private get cardInHand(): string | undefined {
    return this.rule('enableLoansSwiperSelectedCardId')
      ? this.trans.getCurrentCard()?.encodedCardNumber
      : undefined;
  }

  private addOvAccountToProfileList(): readonly Account[] {
    // The rule may have no value, and taking productType out of that would throw without the empty
    // object.
    const { productType: shown } = this.rule('ovPaylater') || {};
    const loans = this.rule('enableOvPaylater') ? accountsIn(this.profile, categories.loans) : [];
    const hidesBlocked = this.rule('enableHideBlockedCardInPayLater');
    // Cards come before loans, and the filter for blocked accounts runs over both. With
    // productType 'BNPL', a loan of another type stays out even if it is not blocked.
    return [
      ...accountsIn(this.profile, categories.cards),
      ...loans.filter(({ productType }) => productType === shown),
    ].filter(({ blockAccountStatus }) => !hidesBlocked || !blockAccountStatus);
  }

  getDisplayedCardDetails = () =>
    this.road.live(({ account }) => ({ chosen: account && accountLabel(account) }));

  /**
   * The chosen account is recognised by identity, so the account on the road has to be the very
   * object from the list. A copy would leave the picker without a mark.
   */
  accountOptions = () =>
    this.road.live(({ accounts = [], account: shown }) =>
      accounts.map((account) => ({
        title: account.accountName ?? '',
        note: account.accountNumber,
        isChosen: account === shown,
        payload: account.cloakedAccountNo,
      })),
    );

  chooseAccount = ({ payload: cardId }: Tap<string>) => ({ key: 'chosen', args: { cardId } }) as const;

  // The offers

  offerRows = () =>
    this.road.live(({ offers }) => {
      // Until the offers are loaded there are no rows; withoutOffer is silent then too, so nothing
      // is denied too early.
      if (!offers) return [];
      const { statement } = offers;
      const count = this.purchasesIn(offers);
      return [
        ...(statement
          ? [
              {
                title: this.text.Lbl_Statement,
                note: fillIn(this.text.Txt_From, {
                  amount: this.appUtils.formatCurrencyHelper(statement.currencyCode, statement.fromAmount),
                }),
                imageIcon: 'c-statement',
                payload: 'statement' as Offer,
              },
            ]
          : []),
        ...(count > 0
          ? [
              {
                title: this.text.Lbl_Purchases,
                note: fillIn(count === 1 ? this.text.Txt_OnePurchase : this.text.Txt_Purchases, { count }),
                imageIcon: 'c-shopping',
                payload: 'purchases' as Offer,
              },
            ]
          : []),
      ];
    });

  multiEPPLinkoutJudg({ payload: offer }: Tap<Offer>) {
    const args = { cardId: this.road.state.account?.cloakedAccountNo };
    // These keys are matched by name in the dashboard's page, where each opens the plans of its
    // own kind.
    return { key: offer === 'statement' ? 'LVQSTATEMENT' : 'LVQMULTIEPP', args } as const;
  }

  private purchasesIn({ settled, pending }: Offers): number {
    // Pending purchases count only when none is settled, and the two are not added up. Three
    // settled and two pending give 3; none settled and two pending give 2 with the rule on and 0
    // without it.
    return settled || (this.rule('enablePendingTeppMenuInPaylater') ? pending : 0);
  }

  private hasInstalmentOffer(offers: Offers): boolean {
    return offers.statement !== undefined || this.purchasesIn(offers) > 0;
  }

  /** That there is nothing, only the bank can say. */
  withoutOffer = () =>
    this.road.live(({ offers }) => {
      // Says nothing while the offers are unknown, or as soon as there is a statement, a purchase
      // or a bundle to show.
      if (!offers || this.hasInstalmentOffer(offers) || this.showsBundle(offers)) return undefined;
      // With isUntold the missing offers are no answer from the bank, so the text says unavailable
      // and not that there is none.
      return offers.isUntold ? this.text.Hdr_Unavailable : this.text.Txt_NoOffer;
    });

  hasPayLaterPdpaDisclaimer = () =>
    this.road.live(
      ({ offers }) =>
        offers !== undefined &&
        this.hasInstalmentOffer(offers) &&
        this.rule('enablePaylaterEppPdpaDisclaimer'),
    );

  hasPromotion = () => this.road.live(({ offers }) => (offers?.freeAt.length ?? 0) > 0);

  getCreditCardPromoContent = () =>
    this.road.live(({ offers }): readonly Line[] => {
      // The map leaves one row for each shop name. Shop A with 6 months, B with 12 and A again
      // with 24 give A 24 and B 12: the last months win, in the place of the first. Without offers
      // the map is empty.
      const months = new Map(offers?.freeAt.map((one) => [one.merchantName ?? '', one.months ?? '']));
      return [...months].map(([title, count]) => ({
        title,
        value: fillIn(this.text.Txt_FreeMonths, { count }),
      }));
    });

  recordPaylaterBookingPage110PageLoad = () =>
    promotionShown(this.promotionText.Hdr_PayLater110_StaticOfferHdr);

  /**
   * Retail offers are looked up only when there is no instalment offer, since either one is enough
   * for the tag.
   */
  siteCatalystEPPPayLaterOnLoadKesl = async () =>
    offersShown(this.hasInstalmentOffer(this.road.need('offers')) || (await this.showsRetailOffers()));

  // What was bought to be paid later

  hasBNPLContent = () => this.road.live(({ offers }) => offers !== undefined && this.showsBundle(offers));

  /** What was bought with any other card stands among its instalments: it is none of the pages of a Pay Later card. */
  async openBundle() {
    const account = this.road.need('account');
    const { cloakedAccountNo } = account;
    // A loan account has the Pay Later pages, and so does a card that isPaidLater recognises. An
    // ordinary credit card passes both tests by and goes on to the instalments feature.
    if (account.categoryCode !== categories.cards || isPaidLater(account))
      return { key: 'payLater', args: { cloakedAccountNo } } as const;
    await this.features.open(instalments, { cardId: cloakedAccountNo });
    // The feature has been opened by now, so there is no outcome left for the page to follow.
    return undefined;
  }

  private showsBundle({ hasBundle }: Offers): boolean {
    return hasBundle && this.rule('enableBNPLInPaylater');
  }

  // Elsewhere

  async showsRetailOffers(): Promise<boolean> {
    const { offers } = this.road.state;
    // The link is asked about only when the bank reports retail offers. Comparing with true makes
    // missing offers count as a plain no.
    return offers?.hasRetail === true && (await this.features.isOffered(debitInstalments));
  }

  openRetailOffers = () => this.features.open(debitInstalments);

  hasInstalments = () => this.features.isOffered(instalments);

  openInstalments = () => this.features.open(instalments);
}
