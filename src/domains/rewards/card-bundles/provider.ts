/*
 * Keeps the state of one customer's way through the card bundles and turns it into what the pages
 * show and what the bank is asked. Loading the cards begins that state with the held card; a tap
 * on a bundle then adds the chosen one, and most views are worked out from these two. Requests
 * answer with a word that the pages map to their next step. After a yes, a switch or a renewal
 * change is written into the held card, whereas subscribing relies on a new load. Methods that
 * need the held card or the chosen bundle must run after the step that sets it.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { map, of } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { proposed } from '#base/told';
import { carouselItems } from '#business/api/rewards-api';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { RewardCards } from '../shared/reward-cards';
import { type Bundle, BundlesApi, type CardBundles, ownBundle } from './bundles';
import { BundleTags } from './tag-provider';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** What switching costs has been said. */
    switch_bundle_toolTip: string;
  }
}

interface Subscribing {
  readonly order: Submission;
  readonly cards: readonly CardBundles[];
  /** The card that he has chosen among them. */
  readonly held?: CardBundles;
  /**
   * One of the held card's own bundle objects, not a copy: it is compared by identity with the
   * card's present bundle.
   */
  readonly chosen?: Bundle;
  /**
   * Set by the bank's yes to a cancellation, while held still shows the subscription as it was.
   */
  readonly hasEnded?: true;
  /** Said on the page that shows next. */
  readonly news?: string;
}

/** A card's subscription to a bundle of shops in which it gives something back. */
export class PelvantoFdm extends BundleTags {
  private readonly api = inject(BundlesApi);
  private readonly rewardCards = inject(RewardCards);
  private readonly road = this.pageRoad((scope): Subscribing => ({
    order: new Submission(scope),
    cards: [],
  }));

  /** Of the card that the link names, else of the one that he has chosen before, else of one that has a bundle. */
  getSelectedBundleData({ params: { cardId } }: Entry) {
    return this.load(this.api.getBundles(), {
      ok: (cards) => {
        // A card named by the link wins over the remembered one. With neither, a card that has a
        // subscription is proposed, but not remembered as the customer's choice.
        const meant = this.rewardCards.namedIn(cards, cardId) ?? this.rewardCards.chosenOf(cards);
        const held = meant ?? proposed(cards, ({ subscription }) => subscription !== undefined);
        if (!held) return 'noCard' as const;
        // The one that he has chosen may have no bundles, and stays the chosen one elsewhere.
        if (meant) this.rewardCards.choose(meant);
        // The news is handed on by hand: subscribing leaves it just before this load, and the
        // toast that says it comes just after. The chosen bundle isn't handed on.
        this.road.begin({ cards, held, news: this.road.state.news });
        return held.subscription ? ('subscribed' as const) : ('new' as const);
      },
      failed: () => 'error' as const,
    });
  }

  isKnown = () => this.road.has('held');
  hasChosen = () => this.road.has('chosen');
  isSubscribed = () => this.road.live(({ held }) => held?.subscription !== undefined);
  hasEnded = () => this.road.has('hasEnded');
  /** The card has another bundle so far, and the bank lets it switch. */
  canSwitch = () =>
    this.road.live(({ held, chosen }) =>
      Boolean(held && chosen?.favouriteIconFlag && chosen !== ownBundle(held)),
    );

  /**
   * True only for a held card with an empty list; without a held card the comparison is with
   * undefined and gives false.
   */
  hasNone = () => this.road.live(({ held }) => held?.bundles.length === 0);

  cardField = () => {
    const { title, number } = this.road.need('held');
    return { chosen: `${title} ${number}` };
  };

  /**
   * A card without a subscription gets no value, since no bundle's identifier equals undefined.
   * The mark goes by cardId because held may be a newer object than the one in the list.
   */
  cardOptions = () =>
    this.road.state.cards.map((card) => ({
      title: card.title,
      note: card.number,
      value: ownBundle(card)?.title,
      isChosen: card.cardId === this.road.state.held?.cardId,
      payload: card,
    }));

  /**
   * Leaves held alone; the next load takes the remembered card up.
   */
  chooseCard({ payload: card }: Tap<CardBundles>): void {
    this.rewardCards.choose(card);
  }

  bundles = () =>
    this.road.live(({ held, chosen }) => {
      const own = held && ownBundle(held);
      // The flag matters only to a card that has a bundle. With bundles A and B, A being the
      // present one and B not open to a switch, A is labelled as current and B as not switchable;
      // without a present bundle neither gets a label.
      const standing = (bundle: Bundle) => {
        if (bundle === own) return this.text.Lbl_Current;
        return own && !bundle.favouriteIconFlag ? this.text.Lbl_NoSwitch : undefined;
      };
      // Until something is tapped, the present bundle is the marked one.
      return held?.bundles.map((bundle) => ({
        title: bundle.title,
        note: bundle.desc,
        value: standing(bundle),
        isChosen: bundle === (chosen ?? own),
        payload: bundle,
      }));
    });

  switchCurrentBundle({ payload: chosen }: Tap<Bundle>): void {
    this.road.set({ chosen });
  }

  offer = () => this.inWords(this.text.Txt_Choose);

  summary = () => {
    const { title, number } = this.road.need('held');
    const { title: bundle, shops } = this.road.need('chosen');
    // Undefined when the bank hasn't told a fee. The row then points to the terms, and its note
    // about paying today falls away too.
    const fee = this.inWords('{fee}');
    const { Lbl_Renewal: renewal } = this.text;
    return [
      { title: this.text.Lbl_Bundle, value: bundle, note: shops.join(', ') },
      { title: this.text.Lbl_Card, value: `${title} ${number}` },
      { title: this.text.Lbl_Back, value: this.inWords(this.text.Txt_Back) },
      {
        title: this.text.Lbl_Fee,
        value: fee ?? this.text.Txt_FeeInTerms,
        note: fee && this.text.Txt_FeeToday,
      },
      // Where the market says so.
      ...(renewal ? [{ title: renewal, value: showDay(addMonths(today(), 1)) }] : []),
    ];
  };

  /**
   * A missing fee is accepted as long as the bundle's terms or the common terms can be read. With
   * none of the three it answers refused at once, without asking the bank.
   */
  subscribe() {
    const { cardId, monthlyFee } = this.road.need('held');
    const { identifier: bundleId, title: bundle } = this.road.need('chosen');
    // Nobody buys what has no price.
    if (!monthlyFee && !this.ownTerms() && !this.termsTxt())
      return of({ key: 'refused', args: { reason: this.text.Txt_NoFee } } as const);
    // The order's Submission lives in the state, so another try from the same state goes out with
    // the same one.
    return this.send(this.api.subscribe({ cardId, bundleId, monthlyFee }), {
      once: this.road.state.order,
      ok: () => {
        // Worded now, while the chosen bundle is at hand, and said only after the details page has
        // loaded again.
        this.road.set({ news: fillIn(this.text.Txt_Subscribed, { bundle }) });
        return 'subscribed';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  /** The page is about the bundle that he has, also after a look at others. */
  openToast(): void {
    // Read before it is cleared, so the news is said once and not at each return to the page.
    const { news } = this.road.state;
    this.road.set({ news: undefined, chosen: undefined });
    if (news) this.toast(news, { pos: 'bottom', duration: 5000, variation: 'news' });
  }

  ownBundle = () =>
    this.road.live(({ held }) => {
      const own = held && ownBundle(held);
      return own && { imgSrc: own.imgSrc ?? 'c-card', title: own.title, desc: own.desc };
    });

  givenBack = () =>
    this.road.live(({ held }) => {
      if (!held?.subscription) return undefined;
      const { givenBack, autoRenewal, endDate } = held.subscription;
      // The percent is the share of the month's limit that is used up: 30 of 120 gives 25, and 10
      // of 30 gives 33 after rounding. It is undefined without an amount or without a positive
      // limit. Spreading an undefined value adds no keys, so a missing amount or date leaves out
      // its label together with its value.
      return {
        circularProgessBarPercent: shareOf(givenBack, held.mostBack),
        ...(givenBack && {
          remainingLabel: this.inWords(this.text.Txt_GivenBack) ?? this.text.Lbl_Back,
          remainingValue: this.appUtils.formatCurrencyHelper(held.currencyCode, givenBack),
        }),
        ...(endDate && {
          timeLabel: autoRenewal ? this.text.Lbl_Renews : this.text.Lbl_Ends,
          timeValue: showDay(endDate),
        }),
      };
    });

  shops = () =>
    this.getResponseForContainerId('PELVANTO_SHOPS').pipe(
      map((shops) => shops.map(({ merchantName, address }) => ({ title: merchantName, descValue: address }))),
    );

  /**
   * The container is filled for the held card, so this can't be asked before a card is held.
   */
  getResponseForContainerId(containerId: string) {
    const { cardId } = this.road.need('held');
    return this.api.getPelvantoData({ containerId, carouselItems: carouselItems({ cardId }) });
  }

  /**
   * Falls back to the bare day if the sentence needs a figure that isn't told.
   */
  renewal = () =>
    this.road.live(({ held }) => {
      if (!held?.subscription) return undefined;
      const { autoRenewal, endDate } = held.subscription;
      const words = autoRenewal ? this.text.Txt_RenewalOn : this.text.Txt_RenewalOff;
      const day = showDay(endDate);
      return { switchValue: autoRenewal, descValue: this.inWords(words, { day }) ?? day };
    });

  /**
   * The payload is the new position of the switch. It goes to the bank and, after a yes, into the
   * held card.
   */
  setAutoRenewal = ({ payload: autoRenewal }: Tap<boolean>) =>
    this.change(this.api.setAutoRenewal(this.road.need('held').cardId, autoRenewal), { autoRenewal });

  /** The first time, it also says what switching costs. */
  getSwitchManageData(): void {
    const toolTip = this.text.Txt_Switch;
    if (!toolTip || this.getValue('switch_bundle_toolTip')) return;
    // Marked as said in the shared values, which the check above reads, so that a later visit to
    // the page stays quiet.
    this.setValue('switch_bundle_toolTip', toolTip);
    this.toast(toolTip, { pos: 'bottom', duration: 5000, variation: 'news', srDuration: 10_000 });
  }

  /**
   * The confirmed identifier makes the chosen bundle the card's own without a new load. From A
   * with B chosen, a yes leaves B as the present bundle and nothing chosen, so canSwitch is false
   * again.
   */
  switchBundle() {
    const chosen = this.road.need('chosen');
    const request = this.api.switchBundle(this.road.need('held').cardId, chosen);
    return this.change(request, { bundleId: chosen.identifier });
  }

  /** The page below keeps what it shows. */
  unsubscribe() {
    return this.send(this.api.unsubscribe(this.road.need('held').cardId), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // Doesn't go through change, because held must stay untouched for the page below; this
        // mark alone tells that the subscription has ended.
        this.road.set({ hasEnded: true });
        // If he wants another bundle, it is for this card.
        this.rewardCards.choose(this.road.need('held'));
        return 'changed';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  switched = () => this.aboutOwn(this.text.Txt_Switched);
  /**
   * Without automatic renewal, or without a subscription, the words are those for ending early.
   */
  whatEnds = () => {
    const { autoRenewal } = this.road.need('held').subscription ?? {};
    return this.aboutOwn(autoRenewal ? this.text.Txt_Cancel : this.text.Txt_CancelEarly);
  };

  /** First what the bundle says of itself. */
  questions = () => {
    const { title: question = '', howItWorks: answer } = this.inView ?? {};
    return [
      ...(answer ? [{ question, answer }] : []),
      ...(['What', 'When', 'Fee', 'Change'] as const).flatMap((about) => {
        // A question whose answer names a figure that isn't known is left out whole. An answer
        // with {fee} needs a monthly fee, for example, while one without places stays.
        const answer = this.inWords(this.text[`Txt_${about}`]);
        return answer ? [{ question: this.text[`Qst_${about}`], answer }] : [];
      }),
    ];
  };

  hasOwnTerms = () => this.road.live(() => this.inView?.tnc !== undefined);
  ownTermsSubject = () => this.inView?.tncSubject ?? this.inView?.title ?? '';
  ownTerms = () => this.inView?.tnc ?? '';
  feeTerms = () => this.inWords(this.text.Txt_Terms1);
  programTnc = () => this.road.state.held?.programTnc ?? '';
  termsTxt = () => this.road.state.held?.termsTxt ?? '';
  /** Then the customer reads them before he subscribes. */
  isFeeInTerms = () => this.road.live(({ held }) => !held?.monthlyFee);

  /** The bundle that he has chosen, else that of his card. */
  private get inView(): Bundle | undefined {
    // The chosen one comes first, so that during a first choice or a switch the terms and
    // questions are about the bundle being taken, not the one being left.
    const { held, chosen } = this.road.state;
    return chosen ?? (held && ownBundle(held));
  }

  /** With the bank's yes, what the customer has confirmed holds. */
  private change(
    request: ReturnType<BundlesApi['switchBundle']>,
    confirmed: Partial<NonNullable<CardBundles['subscription']>>,
  ) {
    // Taken before the request, so the yes is applied to the card that was asked about.
    const held = this.road.need('held');
    // Only the confirmed fields are replaced. A card without a subscription doesn't gain one this
    // way.
    const subscription = held.subscription && { ...held.subscription, ...confirmed };
    return this.send(request, {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // The chosen bundle is dropped because the change is done; what is in view is the card's
        // own again.
        this.road.set({ held: { ...held, subscription }, chosen: undefined });
        return 'changed';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  /**
   * Fills in the present bundle and its end date without the check for missing figures that
   * inWords makes, so it suits words with just these two places.
   */
  private aboutOwn(words: string): string {
    const held = this.road.need('held');
    const { endDate = '' } = held.subscription ?? {};
    return fillIn(words, { bundle: ownBundle(held)?.title, day: showDay(endDate) });
  }

  /** Nothing where the words need a figure that the bank hasn't told. */
  private inWords(words: string, more?: { readonly day: string }): string | undefined {
    const { currencyCode, monthlyFee, mostBack, percentBack } = this.road.need('held');
    const money = (amount: Decimal | undefined) =>
      amount && this.appUtils.formatCurrencyHelper(currencyCode, amount);
    const percent = percentBack === undefined ? undefined : this.appUtils.amountFormatter(percentBack);
    const figures = { percent, fee: money(monthlyFee), most: money(mostBack), ...more };
    // Only figures that the words name must be known. For "{percent} back for {fee}" a missing
    // limit does no harm, but a missing fee makes the whole sentence undefined, so no customer
    // reads a sentence with a gap.
    const isTold = Object.entries(figures).every(
      ([name, figure]) => figure !== undefined || !words.includes(`{${name}}`),
    );
    return isTold ? fillIn(words, figures) : undefined;
  }
}

/** Percent. */
const shareOf = (part: Decimal | undefined, all: Decimal | undefined): number | undefined =>
  part && isPositive(all) ? new Big(part).div(all).times(100).round().toNumber() : undefined;
