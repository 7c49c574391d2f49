/*
 * Serves the page of one debit card: its row, the linked account, the menu, and where each tap
 * leads. takeCard comes first, as it puts the card in hand and looks up its details, on which
 * parts of the menu depend. The rows follow the card live through CardInHand. A menu row carries a
 * Choice, from which follow finds the road and getFlashManageLimits the click to report.
 */
import { inject } from '@angular/core';
import { from, map, type Observable, of, switchMap } from 'rxjs';
import { accountLabel } from '#base/text';
import { accountOfCard } from '#business/cards/own-accounts';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { CardDetails } from '#domains/cards/shared/card-details';
import { cta } from '#lumora/builders';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { CardInHand } from './card-in-hand';
import { CardListingApi } from './card-listing-api';
import { type CardLink, entriesFor, isOwnEntry, type OwnEntry } from './card-menu';
import { CardRoads, opensFromMenu } from './card-roads';
import { stateWord } from './card-states';
import { isDebitReportLostReplaceAllowed, isReplaceCard } from './eligibility';
import { debitCardView, functionsClick, linkageClick, lostClick, pinClick } from './tags';
import { atmCardText, debitCardText, stateText } from './texts';

const flow = 'MobileApp|Lumora|Manage Cards and Accounts';

/** Roads that the bank's reports count to the card's services. All others are counted to its menu. */
const serviceClicks: Readonly<Partial<Record<CardLink | OwnEntry, typeof pinClick>>> = {
  pin: pinClick,
  account: linkageClick,
  LUMORA_CARDFUNCTIONS: functionsClick,
  reportLost: lostClick,
};

/**
 * Travels as the payload of a menu row. The road is chosen by target and isUnlock, the report by
 * target and label.
 */
interface Choice {
  readonly target: CardLink | OwnEntry;
  readonly label: string;
  /** The lock is for both. */
  readonly isUnlock: boolean;
}

/** One debit card, and all that the customer can do with it. */
export class DebitCardFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly listing = inject(CardListingApi);
  private readonly roads = inject(CardRoads);
  private readonly ktHelper = inject(KtHelperService);
  private readonly text = this.texts(debitCardText);
  private readonly atmCardText = this.texts(atmCardText);
  private readonly stateText = this.texts(stateText);
  private readonly visit = this.pageRoad((): { readonly details?: CardDetails } => ({}));

  /** Also for whoever comes back from another feature, where he may have changed something. */
  takeCard({ params: { cardId } }: Entry): Observable<'taken' | 'gone'> {
    return this.inHand.takeOwn(cardId).pipe(
      switchMap((isTaken) => {
        // Nothing is looked up for a card that isn't his.
        if (!isTaken) return of('gone' as const);
        // What can't be looked up is not offered.
        return this.load(this.listing.apiCardListing(), {
          ok: ({ cardDetails }) => cardDetails.find((one) => one.cardId === cardId),
          failed: () => undefined,
        }).pipe(
          map((details) => {
            // Set even when the lookup failed, so that details from an earlier entry can't linger.
            // The card still counts as taken, but reportLost and replace are then missing from its
            // menu.
            this.visit.set({ details });
            return 'taken' as const;
          }),
        );
      }),
    );
  }

  manageCardsAccountsHeader = () =>
    this.inHand.card.isAtmCard
      ? this.atmCardText.Hdr_Profile_settings_Manage_Atm_card
      : this.text.Hdr_Profile_settings_Manage_debit_card;

  card = () =>
    this.inHand.live(({ title, number, state }) => ({
      title,
      descValue: number,
      valueTag: stateWord(state, this.stateText),
    }));

  /** By its number alone where several have the same masked one. */
  linkedAccount = () =>
    this.inHand.live(({ accountNumber }) => {
      // Where no account of the profile matches, the number alone still gives a label. A card
      // without a number gets no row.
      const account = accountOfCard(this.profile, { accountNo: accountNumber }) ?? { accountNumber };
      return accountNumber ? [{ title: this.text.Lbl_DrawsOn, value: accountLabel(account) }] : [];
    });

  /** Anybody can lock it, but a child under parental control can't unlock it. */
  waitsForParent = () =>
    this.inHand
      .live(({ state, settledBy }) => state === 'LOCK' && settledBy === 'parent')
      .pipe(map((waits = false) => waits));

  /**
   * The offered roads are asked for once per subscription, while the entries are worked out anew
   * whenever the card changes.
   */
  menu = () =>
    from(this.roads.offered()).pipe(
      switchMap((links) =>
        this.inHand.live((card) =>
          entriesFor(card, this.lumoraRules.manageDebitCard).flatMap(({ name, icon, link }) => {
            const own = isOwnEntry(name) && this.isOffered(name) ? name : undefined;
            // A feature's link goes before the page's own road. An entry with neither, such as
            // dailyLimits while no feature brings its link, is left out.
            const target = link && links.has(link) ? link : own;
            const label = this.text[`Lbl_${name}`];
            return target
              ? [{ title: label, imageIcon: icon, payload: { target, label, isUnlock: name === 'unlock' } }]
              : [];
          }),
        ),
      ),
    );

  /**
   * Gives the key of the next step with its arguments, or nothing when another feature is opened.
   * It fails when no card is in hand.
   */
  follow({ payload: { target, isUnlock } }: Tap<Choice>) {
    const args = this.cardToServe();
    // Has to come first: unlock shares its link with lock and would otherwise leave under the key
    // for locking.
    if (isUnlock) return { key: 'unlock', args } as const;
    if (!isOwnEntry(target) && opensFromMenu(target)) return { key: target, args };
    if (!isOwnEntry(target)) return this.roads.open(target, args.cardId);
    // Under this rule both go to steps that take a list of cards, here with just the one. Without
    // it they keep their own names as keys.
    if ((target === 'reportLost' || target === 'replace') && this.rule('enableReportLostLvq')) {
      const key = target === 'replace' ? 'newCards' : 'lostCards';
      return { key, args: { cardIds: [args.cardId] } } as const;
    }
    return { key: target, args };
  }

  cardToServe = () => ({ cardId: this.inHand.card.cardId });
  getDcCardStatusForR47ReplaceCard = () => ({ preSelectedCards: [this.inHand.card.cardId] });

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Lnk_Terms });
  }

  getManageCardsDebitCardSiteCatalyst = () => debitCardView(this.inHand.card);

  /**
   * Roads with a click of their own come first, then the wallet with its fixed wording. The rest
   * are reported by the label on the row: "Limits" would give "Manage Debit Card:Limits", so
   * changing that text changes the report too.
   */
  getFlashManageLimits({ target, label }: Choice) {
    const ofService = serviceClicks[target];
    if (ofService) return ofService(this.inHand.card);
    if (target === 'LUMORA_CARDWALLET') return this.getUseWithApplePayClickSiteCatalyst();
    const page_inter = `Manage Debit Card:${label}`;
    return cta(`${flow}|Manage Debit Card`, [page_inter, 'Button', 'Footer'], {
      site_name: 'Banking',
      page_inter,
      action: `${flow}|Cards`,
    });
  }

  private getUseWithApplePayClickSiteCatalyst() {
    const page = `${flow}|Manage Debit Card`;
    return cta(page, ['Manage Debit Card:Use with Apple pay', 'Button', 'Footer'], {
      site_name: 'Banking',
      cta_clicks: 'Click',
      action: page,
    });
  }

  /**
   * Reporting and replacing need the details from the listing, and without them neither is
   * offered. The pin needs the legacy pages. onlinePin and account have no condition here.
   */
  private isOffered(entry: OwnEntry): boolean {
    const { details } = this.visit.state;
    if (entry === 'reportLost') return details !== undefined && isDebitReportLostReplaceAllowed(details);
    if (entry === 'replace') return details !== undefined && isReplaceCard(details);
    return entry === 'pin' ? this.ktHelper.hasLegacyPages : true;
  }
}
