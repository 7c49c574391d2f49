import { inject } from '@angular/core';
import { catchError, map, type Observable, of, skip, startWith, switchMap, tap } from 'rxjs';
import { showDay } from '#base/days';
import { tab } from '#base/storage';
import { liveAccounts } from '#business/accounts-in-use';
import { ProfileApi } from '#business/api/profile-api';
import { FeatureLinks } from '#business/feature-links';
import { Submission } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import {
  type Campaign,
  CardApplications,
  type PendingApplication,
  type Target,
  type Tracking,
} from './card-applications';
import {
  allCardsIn,
  type CardDrawer,
  cardsIn,
  hasCard,
  hasCreditLine,
  hasProduct,
  isForCards,
  isForLoans,
  partFor,
  type Product,
} from './products';
import { applyTapped } from './tags';
import {
  cardsText,
  catalogueText,
  creditLineText,
  groupsText,
  loanTermsText,
  loansText,
  termsText,
  text,
  trackingText,
} from './texts';
import type { Road } from './road';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The catalogue has groups where both of these are on. Only the value true counts. */
    isNthCardEnable: unknown;
    enableHKGrouping: unknown;
    /** Each segment has cards of its own. Only the value true counts. */
    segmentContentEnable: unknown;
    /** Cards and loans are for those alone whom the profile finds fit for them. */
    isPushNotificationEnabled: boolean;
  }
}

/** Loans that other features lend, each with its words. */
const loans = [
  { link: 'LUMORA_PERSONALLOAN', title: 'Btn_Personal', note: 'Txt_Personal', icon: 'c-loan' },
  { link: 'LUMORA_CASHLOAN', title: 'Btn_OnCard', note: 'Txt_OnCard', icon: 'c-card' },
] as const;

/** Loans that a market has among its cards, by the keys of their entries. */
const loanKeys: readonly string[] = ['personal', 'taxseasonal'];

const loanLinks = loans.map(({ link }) => link);

/** After a reload it says on which of the two roads he was. */
const targetKey = 'xsellTarget';

/** A group of cards, as the content has it for one segment. */
interface Group {
  readonly key: string;
  readonly title: string;
}

/** The first line bears the heading of them all: without any there is none. */
const under = <One extends Line>(sectionTitle: string | undefined, lines: readonly One[]): readonly One[] =>
  lines.map((line, index) => (index === 0 ? { ...line, sectionTitle } : line));

const isCalled =
  (code: string) =>
  ({ productDetails }: Product): boolean =>
    productDetails.productCode === code;

/** What there is to apply for, and what each product gives. */
export abstract class ProductProvider extends LumoraProviderBase {
  protected readonly applications = inject(CardApplications);
  protected readonly features = inject(FeatureLinks);
  private readonly profiles = inject(ProfileApi);
  protected readonly text = this.texts(text);
  private readonly catalogueText: Readonly<Record<string, unknown>> = this.texts(catalogueText);
  private readonly groupsText: { readonly subgroupSegments: Readonly<Record<string, readonly string[]>> } =
    this.texts(groupsText);
  private readonly cardsText: CardDrawer = this.texts(cardsText);
  private readonly creditLine: Product = this.texts(creditLineText);
  private readonly termsText = this.texts(termsText);
  private readonly loanTermsText = this.texts(loanTermsText);
  private readonly loansText = this.texts(loansText);
  private readonly trackingText: Readonly<Record<string, { mediaId: string; icId: string } | undefined>> =
    this.texts(trackingText);
  protected readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    target: tab.getItem(targetKey) === 'CreditLine' ? 'CreditLine' : 'Cards',
    inReview: [],
    employerName: '',
    income: { typed: '' },
    limit: { typed: '' },
    files: [],
  }));

  hasProduct = () => this.road.has('product');
  hasPending = () => this.road.has('pending');

  /** A link can name a card, to which it leads, as from an application that he has begun. It can name an offer, too. */
  openCatalogue({ params: { productCode, campaignId, waveId, OFR_API } }: Entry) {
    const isOffer = typeof campaignId === 'string' && typeof waveId === 'string';
    const { campaign, offeredCode } = isOffer
      ? {
          campaign: { campaignId, waveId },
          offeredCode: typeof productCode === 'string' ? productCode : undefined,
        }
      : this.road.state;
    const pillParams = (OFR_API as LinkParameters | undefined) ?? this.road.state.pillParams;
    return this.begin('Cards').pipe(
      switchMap(() => {
        const product = this.cards.find(({ productDetails }) => productDetails.productCode === productCode);
        this.road.set({ campaign, offeredCode, pillParams, product });
        if (!this.pushNotificationCC()) return this.begunOr('none');
        return of(product ? ('product' as const) : ('shown' as const));
      }),
    );
  }

  openCreditLine() {
    return this.begin('CreditLine').pipe(
      switchMap(() => {
        this.road.set({ product: this.creditLine });
        if (this.holdsCreditLine) return this.begunOr('held');
        return this.pushNotificationCC() ? of('shown' as const) : this.begunOr('none');
      }),
    );
  }

  /** Whether he is offered something new has no say over what he has begun. */
  private begunOr<Otherwise extends string>(otherwise: Otherwise): Observable<Otherwise | 'begun'> {
    return this.withLoader(this.applications.getPendingApplications(this.road.state.target)).pipe(
      map(({ length }) => (length > 0 ? ('begun' as const) : otherwise)),
      catchError(() => of(otherwise)),
    );
  }

  /** Where the road that he is on begins. */
  again = () => this.road.state.target;

  private begin(target: Target): Observable<void> {
    tab.setItem(targetKey, target);
    return this.readCustomer().pipe(map((customer) => this.road.begin({ target, customer })));
  }

  /** What he has opened or closed since his sign-on counts, too. */
  private readCustomer(): Observable<CustomerProfile | undefined> {
    if (!this.isForSome) return of(undefined);
    return this.withLoader(this.applications.encryptedProfileCall());
  }

  /** Where the bank isn't asked anew, by what the app knows of him now. */
  protected get customer(): CustomerProfile | undefined {
    return this.road.state.customer ?? this.profile;
  }

  protected get holdsCreditLine(): boolean {
    const { customer } = this;
    return customer !== undefined && hasCreditLine(customer);
  }

  /** The money goes to an account of his own. */
  canDraw = () => liveAccounts(this.profile).length > 0;

  /** Whether the market offers him cards and credit lines. */
  private pushNotificationCC(): boolean {
    const { customer } = this;
    return !this.isForSome || (customer !== undefined && isForCards(customer));
  }

  /** Whether the market offers him loans. */
  private pushNotification(): boolean {
    const { customer } = this;
    return !this.isForSome || (customer !== undefined && isForLoans(customer));
  }

  private get isForSome(): boolean {
    return this.rule('isPushNotificationEnabled');
  }

  // The catalogue

  /** Cards that are in no group stand above these. One that he has just got goes, also where no word of it has come. */
  cardRows = () =>
    this.liveWithProfile(() => {
      const { cards } = this;
      const inGroup = ({ key }: Group) => this.groupsText.subgroupSegments[key] ?? [];
      const groups = this.getCreditExtraSegments();
      const grouped = groups.flatMap(inGroup);
      const rowsOf = (codes: readonly string[], isIn: boolean) =>
        cards
          .filter(({ productDetails: { productCode } }) => codes.includes(productCode) === isIn)
          .map(this.cardRow);
      return [
        ...rowsOf(grouped, false),
        ...groups.flatMap((group) => under(group.title, rowsOf(inGroup(group), true))),
      ];
    });

  private getCreditExtraSegments(): readonly Group[] {
    const isGrouped = this.rule('isNthCardEnable') === true && this.rule('enableHKGrouping') === true;
    const part = isGrouped ? partFor(this.catalogueText, this.segment) : undefined;
    return (part as { readonly rewards_segment?: readonly Group[] } | undefined)?.rewards_segment ?? [];
  }

  private get segment(): string | undefined {
    return this.customer?.customerSegment;
  }

  /** Without those that he has, or has applied for. */
  private get cards(): readonly Product[] {
    const { customer: profile } = this;
    const { inReview } = this.road.state;
    return this.cardsOfSegment.filter(
      (card) =>
        !(profile && hasProduct(profile, card)) && !inReview.includes(card.productDetails.productCode),
    );
  }

  private get cardsOfSegment(): readonly Product[] {
    return cardsIn(this.cardsText, this.rule('segmentContentEnable') === true, this.segment);
  }

  private readonly cardRow = (product: Product) => ({
    title: product.title,
    note: product.desc,
    imgSrc: this.pictureOf(product),
    payload: product,
  });

  isEmpty = () => this.liveWithProfile(() => this.cards.length === 0);

  private liveWithProfile<View>(view: () => View): Observable<View> {
    const changes = this.profiles.getCustomerProfile().pipe(skip(1), startWith(undefined));
    return changes.pipe(switchMap(() => this.road.live(view)));
  }

  chooseCard({ payload: product }: Tap<Product>): void {
    this.road.set({ target: 'Cards', product });
  }

  pendingCards = () => this.pendingRows('Cards', this.text.Hdr_Pending);
  pendingCreditLine = () => this.pendingRows('CreditLine', this.text.Hdr_Pending);
  allPending = () => this.pendingRows(this.road.state.target);

  /** The page does not wait for them, and does without them where the bank can't tell. */
  private pendingRows(target: Target, heading?: string) {
    return this.applications.getPendingApplications(target).pipe(
      tap((all) =>
        this.road.set({ inReview: all.filter(({ isSent }) => isSent).map(({ productCode }) => productCode) }),
      ),
      map((all) =>
        under(
          heading,
          all.map((one) => ({
            title: this.titleOf(one) || one.applicationId,
            note: this.standingOf(one),
            imageIcon: one.isSent ? 'c-clock' : 'c-edit',
            payload: { target, pending: one },
          })),
        ),
      ),
      catchError(() => of([])),
    );
  }

  private standingOf({ isSent }: PendingApplication): string | undefined {
    if (isSent === undefined) return undefined;
    return isSent ? this.text.Txt_InReview : this.text.Txt_Begun;
  }

  openPending({
    payload: { target, pending },
  }: Tap<{ readonly target: Target; readonly pending: PendingApplication }>) {
    this.road.set({ target, pending, product: this.anew(target, pending) });
    if (pending.isSent) return 'waiting';
    return this.isOffered(target) ? 'choices' : 'last';
  }

  /** Whether he could begin another one. */
  private isOffered(target: Target): boolean {
    return !(target === 'CreditLine' && this.holdsCreditLine) && this.pushNotificationCC();
  }

  /** What he applies for when he starts over: as it is offered to him now, gift included. */
  private anew(target: Target, { productCode }: PendingApplication): Product | undefined {
    if (!this.isOffered(target)) return undefined;
    return target === 'CreditLine' ? this.creditLine : this.cards.find(isCalled(productCode));
  }

  /** Not every bank says which applications still wait for the customer. */
  perhapsSent = () =>
    this.road.live(({ pending }) =>
      pending && pending.isSent === undefined ? this.text.Txt_PerhapsSent : undefined,
    );

  pendingLines = () => {
    const pending = this.road.need('pending');
    return [
      { title: this.text.Lbl_Product, value: this.titleOf(pending) },
      ...(pending.startedOn ? [{ title: this.text.Lbl_Since, value: showDay(pending.startedOn) }] : []),
      { title: this.text.Lbl_Reference, value: pending.applicationId },
    ];
  };

  /** In the market's words, as other customers may read them, too. */
  protected titleOf = ({ productCode }: { readonly productCode: string }): string =>
    [this.creditLine, ...this.cardsOfSegment, ...allCardsIn(this.cardsText)].find(isCalled(productCode))
      ?.title ?? productCode;

  // One product

  productName = () => this.road.need('product').title;

  getNthCardContent = () => {
    const product = this.road.need('product');
    return { imgSrc: this.pictureOf(product), txt: product.desc };
  };

  getOffer = () =>
    under(
      this.text.Hdr_Benefits,
      this.road.need('product').benefits.map((benefit) => ({ ...benefit, imageIcon: 'c-tick' })),
    );

  getLinkdata = () => this.listed('Hdr_Process', 'c-clock', this.road.need('product').applyProcess);

  /** Who has a card is asked for none. */
  getDocuments = () => {
    const isAsked = this.isCreditLine || (this.commonService.countryCode === 'HK' && !this.isNthCard);
    return this.listed('Hdr_Documents', 'c-document', isAsked ? this.road.need('product').list : []);
  };

  getThingsSegment = () => {
    const { things } = this.road.need('product');
    const hasFirst = this.commonService.countryCode === 'SG' && this.isNthCard;
    return this.listed(
      'Hdr_Things',
      'c-information',
      this.isCreditLine ? things : things.slice(0, hasFirst ? 1 : 0),
    );
  };

  private listed(
    heading: 'Hdr_Process' | 'Hdr_Documents' | 'Hdr_Things',
    imageIcon: string,
    all: readonly string[],
  ) {
    return under(
      this.text[heading],
      all.map((title) => ({ title, imageIcon })),
    );
  }

  /** The market's own server has those without an address. */
  private pictureOf({ imageSrc }: Product): string | undefined {
    if (!imageSrc || imageSrc.startsWith('/') || imageSrc.includes('assets')) return imageSrc || undefined;
    return this.commonService.getServerAsset(`images/${imageSrc}`);
  }

  private get isCreditLine(): boolean {
    return this.road.state.target === 'CreditLine';
  }

  private get isNthCard(): boolean {
    return !this.isCreditLine && this.profile !== undefined && hasCard(this.profile);
  }

  getTermsandCondHeader = () => [{ title: this.termsTitle, imageIcon: 'c-document', payload: undefined }];

  private get termsTitle(): string {
    const isLoan = loanKeys.includes(this.road.state.product?.key ?? '');
    return (isLoan ? this.loanTermsText : this.termsText).Txt_Keytc;
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.termsTitle, docUrl: this.text[`Url_${this.road.state.target}`] });
  }

  /** An offer for one card is none for another. */
  protected get campaign(): Campaign | undefined {
    const { campaign, offeredCode, product } = this.road.state;
    return offeredCode && product && !isCalled(offeredCode)(product) ? undefined : campaign;
  }

  /** By the card, or else by the bank's offer. */
  protected getTrackingDetails(): Tracking {
    const { campaign } = this;
    const { product } = this.road.state;
    const { mediaId = '', icId: trackingId = '' } =
      this.trackingText[product?.key ?? ''] ?? (campaign ? this.trackingText['AOS_COPS'] : undefined) ?? {};
    return { mediaId, trackingId };
  }

  getSelectApplySitecatalyst = () => applyTapped(this.isNthCard);

  // Loans, which other features lend

  canActivatePILData = async () =>
    this.pushNotification() && (await this.features.offered(loanLinks)).size > 0;

  getPILData = async () => {
    const offered = await this.features.offered(loanLinks);
    return loans
      .filter(({ link }) => offered.has(link))
      .map(({ link, title, note, icon }) => ({
        title: this.loansText[title],
        note: this.loansText[note],
        imageIcon: icon,
        payload: link,
      }));
  };

  /** It hears what the offer says that has led him here. */
  openLoan({ payload: link }: Tap<(typeof loanLinks)[number]>): Promise<void> {
    return this.features.open(link, this.road.state.pillParams);
  }
}
