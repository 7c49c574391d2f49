import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { showDay } from '#base/days';
import { FeatureLinks } from '#business/feature-links';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import {
  CardApplications,
  type Catalogue,
  type PendingApplication,
  type Product,
  type Target,
} from './card-applications';
import { applyTapped } from './tags';
import { text } from './texts';
import type { Walk } from './walk';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The catalogue has groups where both of these are on. */
    isNthCardEnable: boolean;
    enableHKGrouping: boolean;
  }
}

const groups = ['rewardsgroup', 'octopusgroup'] as const;

/** Loans that other features lend, each with its words. */
const loans = [
  { link: 'LUMORA_PERSONALLOAN', title: 'Btn_Personal', note: 'Txt_Personal', icon: 'c-loan' },
  { link: 'LUMORA_CASHLOAN', title: 'Btn_OnCard', note: 'Txt_OnCard', icon: 'c-card' },
] as const;

const loanLinks = loans.map(({ link }) => link);

/** The first line bears the heading of them all: without any there is none. */
const under = <One extends Line>(sectionTitle: string, lines: readonly One[]): readonly One[] =>
  lines.map((line, index) => (index === 0 ? { ...line, sectionTitle } : line));

/** What there is to apply for, and what each product gives. */
export abstract class ProductProvider extends LumoraProviderBase {
  protected readonly applications = inject(CardApplications);
  protected readonly features = inject(FeatureLinks);
  protected readonly text = this.texts(text);
  protected readonly walk = this.flow((scope): Walk => ({
    order: new Submission(scope),
    target: 'Cards',
    catalogues: {},
    employerName: '',
    income: { typed: '' },
    limit: { typed: '' },
    files: [],
  }));

  hasProduct = () => this.walk.has('product');
  hasPending = () => this.walk.has('pending');

  /** A link can name a card, to which it leads, as from an application that he has begun. It can name an offer, too. */
  openCatalogue = ({ params: { productCode, campaignId, waveId } }: Entry) =>
    this.begin('Cards', ({ products }) => {
      const product = products.find((one) => one.productCode === productCode);
      this.walk.set({ product });
      if (typeof campaignId === 'string' && typeof waveId === 'string')
        this.walk.set({ campaign: { campaignId, waveId } });
      return product ? 'product' : 'shown';
    });

  openCreditLine = () =>
    this.begin('CreditLine', ({ products: [product] }) => {
      this.walk.set({ product });
      return 'shown';
    });

  /** Where the road that he is on begins. */
  again = () => this.walk.state.target;

  private begin<const Next extends string>(target: Target, next: (catalogue: Catalogue) => Next) {
    const { catalogues, campaign } = this.walk.state;
    this.walk.begin({ target, catalogues, campaign: target === 'Cards' ? campaign : undefined });
    return this.load(this.applications.getProducts(target), {
      ok: (catalogue) => {
        this.walk.set({ catalogues: { ...catalogues, [target]: catalogue } });
        return next(catalogue);
      },
      failed: ({ customCode }) => {
        if (customCode === 'HAS_LINE') return 'held';
        return customCode === 'NOT_ELIGIBLE' ? 'none' : 'unavailable';
      },
    });
  }

  // The catalogue

  cardRows = () => {
    const isGrouped = this.rule('isNthCardEnable') === true && this.rule('enableHKGrouping') === true;
    if (!isGrouped) return this.cards.map(this.cardRow);
    return groups.flatMap((group) =>
      under(this.text[`Hdr_${group}`], this.cards.filter((one) => one.group === group).map(this.cardRow)),
    );
  };

  private get cards(): readonly Product[] {
    return this.walk.state.catalogues.Cards?.products ?? [];
  }

  private readonly cardRow = (product: Product) => ({
    title: product.productName,
    note: product.summary,
    imgSrc: product.imageSrc,
    payload: product,
  });

  /** He has them all, or has applied for them. */
  isEmpty = () => this.cards.length === 0;

  chooseCard({ payload: product }: Tap<Product>): void {
    this.walk.set({ target: 'Cards', product });
  }

  pendingCards = () => this.pendingRows('Cards');
  pendingCreditLine = () => this.pendingRows('CreditLine');

  /** The page does not wait for them, and does without them where the bank can't tell. */
  private pendingRows(target: Target) {
    return this.applications.getPendingApplications(target).pipe(
      map((all) =>
        under(
          this.text.Hdr_Pending,
          all.map((one) => ({
            title: one.productName,
            note: one.isSent ? this.text.Txt_InReview : this.text.Txt_Begun,
            imageIcon: one.isSent ? 'c-clock' : 'c-edit',
            payload: { target, pending: one },
          })),
        ),
      ),
      catchError(() => of([])),
    );
  }

  openPending({
    payload: { target, pending },
  }: Tap<{ readonly target: Target; readonly pending: PendingApplication }>) {
    const products = this.walk.state.catalogues[target]?.products;
    const product = products?.find((one) => one.productCode === pending.productCode);
    this.walk.set({ target, pending, product });
    return pending.isSent ? 'waiting' : 'choices';
  }

  pendingLines = () => {
    const { applicationId, productName, startedOn } = this.walk.need('pending');
    return [
      { title: this.text.Lbl_Product, value: productName },
      { title: this.text.Lbl_Since, value: showDay(startedOn) },
      { title: this.text.Lbl_Reference, value: applicationId },
    ];
  };

  // One product

  productName = () => this.walk.need('product').productName;

  getNthCardContent = () => {
    const { imageSrc: imgSrc, summary } = this.walk.need('product');
    return { imgSrc, txt: summary };
  };

  getOffer = () =>
    under(
      this.text.Hdr_Benefits,
      this.walk.need('product').benefits.map((benefit) => ({ ...benefit, imageIcon: 'c-tick' })),
    );

  getLinkdata = () => this.listed('Hdr_Process', 'c-clock', this.walk.need('product').applyProcess);
  getDocuments = () => this.listed('Hdr_Documents', 'c-document', this.walk.need('product').list);
  getThingsSegment = () => this.listed('Hdr_Things', 'c-information', this.walk.need('product').things);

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

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text[`Url_${this.walk.state.target}`] });
  }

  getSelectApplySitecatalyst = () =>
    applyTapped(this.walk.state.catalogues[this.walk.state.target]?.isNthCard === true);

  // Loans, which other features lend

  canActivatePILData = async () => (await this.features.offered(loanLinks)).size > 0;

  getPILData = async () => {
    const offered = await this.features.offered(loanLinks);
    return loans
      .filter(({ link }) => offered.has(link))
      .map(({ link, title, note, icon }) => ({
        title: this.text[title],
        note: this.text[note],
        imageIcon: icon,
        payload: link,
      }));
  };

  openLoan({ payload: link }: Tap<(typeof loanLinks)[number]>): Promise<void> {
    return this.features.open(link);
  }
}
