/*
 * Carries one application for the card from the offer to the bank's answer, and supplies the pages
 * with rows, conditions and analytics. The road is the shared state: open puts the offer there,
 * the boxes add the consents, and applicationSubmit sends them and then asks for a decision.
 * Methods that need the offer take it from the road, so open must have succeeded before them. The
 * same offer check also serves the customer's investments page, without beginning a road.
 */
import { inject } from '@angular/core';
import { catchError, map, of, switchMap, tap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { segments } from '#core/market/segments';
import { Submission } from '#core/step-up/submission';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { ACQ_KRQ_XSELL, KrqCards, type KrqOffer } from './krq-cards';
import { type PageRecord, steps } from './tags';
import { text } from './texts';

interface Road {
  readonly order: Submission;
  readonly offer?: KrqOffer;
  /** He has come from his investments, not by an offer of the phone. */
  readonly isGetMore: boolean;
  /**
   * A consent never touched is missing here, and counts as not given.
   */
  readonly agreed: Readonly<Partial<Record<keyof typeof ACQ_KRQ_XSELL, boolean>>>;
  /** Whether the bank has granted the card, or only said that it has the application. */
  readonly isGranted?: boolean;
  /** What analytics have heard so far. */
  readonly page: PageRecord;
}

const tracker = 'LUMORA_MYAPPLICATIONS';
const onboarding = 'KRQONBOARDING';
/** The way in from the customer's investments. */
const getMore = 'getMore';

/** Still to be handed in. */
const isOpen = ({ offer, order }: Road): boolean => offer !== undefined && !order.isSpent;
const isAgreed = ({ agreed }: Road): boolean => agreed.TNC === true && agreed.PD === true;

/** What the market says of the card. */
interface Fact {
  readonly title: string;
  readonly value?: string;
  readonly percent?: string;
  readonly note?: string;
}

/** From the offer to the bank's word. */
export class XsellkrqcardFdm extends LumoraProviderBase {
  private readonly cards = inject(KrqCards);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    isGetMore: false,
    agreed: {},
    page: {},
  }));

  /** For the page of his investments. Nobody else is asked about, and nothing shows while the bank can't tell. */
  getMore = () => {
    // Other customers get an empty list without any call to the bank.
    if (!this.isClient) return of([]);
    return this.cards.getOffer().pipe(
      map(() => [
        {
          title: this.text.Hdr_Card,
          note: this.text.Txt_Card,
          imageIcon: 'c-card',
          payload: getMore,
        },
      ]),
      catchError(() => of([])),
    );
  };

  /**
   * Passes the row's payload on as the entry parameter, which open compares with getMore to tell
   * the two ways in apart.
   */
  openGetMore = ({ payload: entry }: Tap<string>) => ({ key: 'card', args: { entry } }) as const;

  open({ params: { entry } }: Entry) {
    return this.load(this.cards.getOffer(), {
      ok: (offer) => {
        this.road.begin({ offer, isGetMore: entry === getMore });
        return 'shown';
      },
      // An unlisted code, or none, ends as unavailable. NOT_ELIGIBLE depends on the segment: a
      // customer of digital wealth sees "none", anyone else "others", where joining may be
      // offered.
      failed: ({ customCode }) => {
        if (customCode === 'HAS_CARD') return 'held';
        if (customCode === 'ALREADY_SENT') return 'sent';
        if (customCode !== 'NOT_ELIGIBLE') return 'unavailable';
        return this.isClient ? 'none' : 'others';
      },
    });
  }

  private get isClient(): boolean {
    const segment = this.commonService.getCustomerSegment(this.profile?.customerSegment);
    return segment === segments.digitalWealth;
  }

  isOpen = () => this.road.live(isOpen);
  isAgreed = () => this.road.live(isAgreed);
  /**
   * Both conditions are needed: after sending, the consents are still ticked but the order is
   * spent.
   */
  canSubmit = () => this.road.live((road) => isOpen(road) && isAgreed(road));
  isSent = () => this.road.live(({ order }) => order.isDone);
  /**
   * Asks whether there is an answer, not whether it was yes: getFinalSubmit writes isGranted as
   * true or false, and the success page has words for both.
   */
  isAnswered = () => this.road.has('isGranted');

  /**
   * An empty address becomes undefined, so that no picture is asked for under ''.
   */
  picture = () => ({ imgSrc: this.text.Url_Card || undefined, txt: this.text.Txt_Card });

  benefits = () => {
    const benefits: readonly Fact[] = this.text.Benefits;
    // Only the first benefit carries the section title, which would otherwise stand above each
    // row.
    return benefits.map((benefit, index) => ({
      ...benefit,
      imageIcon: 'c-tick',
      sectionTitle: index === 0 ? this.text.Hdr_Benefits : undefined,
    }));
  };

  ready = () => this.limit && fillIn(this.text.Txt_Ready, { limit: this.limit });

  // Key facts and terms

  keyFacts = () => {
    const facts: readonly Fact[] = this.text.KeyFacts;
    // A fact with a value of its own keeps it. The percent is formatted only where value is
    // undefined, and is taken out of what the page gets.
    return facts.map(({ percent, value = showPercent(percent, this.appUtils.format), ...fact }) => ({
      ...fact,
      value,
    }));
  };

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Url_Terms });
  }

  openDataUse(): void {
    this.commonService.openInBrowser(this.text.Url_Data);
  }

  termsBox = () => this.box('TNC');
  dataBox = () => this.box('PD');
  agreeToTerms = (tap: BoxTap): void => this.agree('TNC', tap);
  agreeToDataUse = (tap: BoxTap): void => this.agree('PD', tap);

  /**
   * The type picks the wording, so TNC needs a text named Txt_TNC and PD one named Txt_PD.
   */
  private box = (type: keyof typeof ACQ_KRQ_XSELL) =>
    this.road.live(({ agreed }) => consentView(this.text[`Txt_${type}`], agreed[type] === true));

  private agree(type: keyof typeof ACQ_KRQ_XSELL, { payload: { checked } }: BoxTap): void {
    // Spreads the earlier consents first, since set would otherwise drop the other one: with TNC
    // true, ticking PD gives both. Unticking writes false, which closes the button again.
    this.road.set({ agreed: { ...this.road.state.agreed, [type]: checked } });
  }

  // Summary and declaration

  summary = () => {
    const name = this.profile?.welcomeMessage?.userName;
    return [
      { title: this.text.Lbl_Product, value: this.text.Hdr_Card },
      ...(this.limit ? [{ title: this.text.Lbl_Limit, value: this.limit }] : []),
      ...(name ? [{ title: this.text.Lbl_Name, value: name.toUpperCase() }] : []),
    ];
  };

  /** The consents hand the application in. Whatever comes after that, the bank has it. */
  applicationSubmit() {
    const consents = this.cards.applicationUpdate(this.road.need('offer'), this.text.Txt_WhereToLook);
    // Sends under the road's own Submission, the one that isOpen and isSent read. Sending under
    // another would leave the terms open after the bank has the application.
    return this.send(consents, {
      once: this.road.state.order,
      // A name for use in here only: the switchMap below swaps it for the outcome of the second
      // call. Any other end goes to the page as it is, and no decision is asked for.
      ok: () => 'consented',
      failed: (why) => ({ ...refused(why, this.text, this.text.Txt_Error), key: 'someerrorEvent' }),
    }).pipe(switchMap((end) => (end === 'consented' ? this.getFinalSubmit() : of(end))));
  }

  /**
   * The second call, made only after the consents went through. It ends in successEvent or
   * thanksEvent, never in the error sheet, because the application is already with the bank.
   */
  private getFinalSubmit() {
    return this.load(this.cards.applicationSubmit(this.road.need('offer')), {
      ok: ({ applicationStatus }) => {
        // BOOKED gives true, any other status false; both go on to the success page.
        this.road.set({ isGranted: applicationStatus === 'BOOKED' });
        return 'successEvent';
      },
      // Leaves isGranted unset, so the thanks page is shown and the success page stays closed.
      failed: () => 'thanksEvent',
    }).pipe(
      // The card may be there even if no word of it has come.
      tap(() => {
        // Runs after either outcome, so that offers and profile don't go on showing what held
        // before the application.
        this.appStore.addCustStore('nboRefreshRequired', true);
        this.refreshProfile();
      }),
    );
  }

  // What has come of it

  successTitle = () => (this.road.state.isGranted ? this.text.Hdr_Success : this.text.Hdr_Thanks);
  successText = () => (this.road.state.isGranted ? this.text.Txt_Success : this.text.Txt_Thanks);

  resultLines = () => [
    { title: this.text.Lbl_Product, value: this.text.Hdr_Card },
    { title: this.text.Lbl_Reference, value: this.road.need('offer').applicationId },
  ];

  hasTracker = () => this.features.isOffered(tracker);
  openTracker = (): Promise<void> => this.features.open(tracker);
  canJoin = () => this.features.isOffered(onboarding);
  join = (): Promise<void> => this.features.open(onboarding);

  /**
   * Undefined where the offer names no limit; ready and summary then leave it out. A limit without
   * a currency is shown in the local one.
   */
  private get limit(): string | undefined {
    const { currencyCode = this.appUtils.getLocalCurrency(), creditLimit } = this.road.need('offer');
    return creditLimit && this.appUtils.formatCurrencyHelper(currencyCode, creditLimit);
  }

  // What analytics hear

  getLandingSitecatalyst = () =>
    this.road.state.isGetMore ? this.loadLandingDetailsGetmore() : this.loadLandingDetails();

  loadLandingDetails = () => this.record({ ...steps.landing, reminder_messages: 'NBO Entry' });
  loadLandingDetailsGetmore = () => this.record({ ...steps.landing, reminder_messages: 'Get More Entry' });
  loadTcDetails = () => this.record(steps.terms);
  loadSummaryDetails = () => this.record(steps.summary);
  loadSuccessDetails = () => this.record(steps.success);

  /** What a step has said holds until a later one says otherwise. */
  private record(step: PageRecord) {
    const { applicationId } = this.road.need('offer');
    // Later spreads win: the reminder_messages of the landing page stay through the terms unless
    // that step brings its own. The application's id comes last, so no step can replace it.
    const overwriteData = { ...this.road.state.page, ...step, application_ID: applicationId };
    // Stored before it is returned, because the next step builds on it.
    this.road.set({ page: overwriteData });
    return { overwriteData };
  }
}
