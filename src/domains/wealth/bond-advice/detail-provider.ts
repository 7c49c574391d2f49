/*
 * Supplies a bond's sections, facts, ratings, warnings and documents, and keeps track of what the
 * customer has read of them. The bond and its documents come from the road, while the records of
 * reading are kept by ReadBonds and BondReviews outside it. Methods that change those records
 * therefore call show afterwards, or the lists would keep their old notes. The warning sheet has a
 * small state of its own: openWarning fills it, the sheet's taps change it, and
 * closeBondDetailsSPPopup hands the outcome to the reviews.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, type Line } from '#lumora/providers/views';
import {
  BondPapers,
  BondReviews,
  featuresOf,
  overviewOf,
  ratingsOf,
  type Warning,
  warningsOf,
  wordsOf,
} from '../bond-detail/public';
import { countryNamed } from '../shared/bond-countries';
import { limitsOf } from '../shared/bond-limits';
import type { BondDocument, BondRecord } from '../shared/bond-records';
import { MailingProvider } from '../shared/mailing-provider';
import { AdvisedBonds } from './advised-bonds';
import { ReadBonds, type Section, sections } from './read-bonds';
import { AdviceRoad } from './road';
import * as tags from './tags';
import { bondText, countryText, detailText, warningSheetText } from './texts';

/**
 * The page that unfolds below each section. The type check demands an entry for every Section, so
 * a new one can't be forgotten here, and the names must match the keys of the domain's pages.
 */
const drawers = {
  overview: 'lvq-pg-ebonds-bonddetails-overview',
  rating: 'lvq-pg-ebonds-bonddetails-rating',
  specialfeature: 'lvq-pg-ebonds-bonddetails-specialfeature',
  documents: 'lvq-pg-ebonds-bonddetails-documents',
} as const satisfies Readonly<Record<Section, string>>;

interface Visit {
  /** The special feature at which he looks, and what he has said to it. */
  readonly warning?: Warning;
  /**
   * Code of the option picked for a contingent warning, undefined until there is one.
   */
  readonly contingent?: string;
  readonly hasAccepted: boolean;
}

/** The bond of an order: what it promises, how risky it is, and what there is to read. */
export class EBondsDetailFdm extends MailingProvider {
  private readonly advised = inject(AdvisedBonds);
  private readonly papers = inject(BondPapers);
  private readonly reviews = inject(BondReviews);
  private readonly read = inject(ReadBonds);
  private readonly road = inject(AdviceRoad);
  private readonly text = this.texts(detailText);
  private readonly bondText = this.texts(bondText);
  private readonly warningSheetText = this.texts(warningSheetText);
  private readonly countryText = this.texts(countryText);
  /**
   * Starts with nothing accepted and no warning, so hasWarning is false until openWarning has run.
   */
  private readonly visit = this.pageRoad((): Visit => ({ hasAccepted: false }));

  name = () => this.bond.securityName;

  /** What he has read shows at once. */
  sections = () =>
    this.road.live(({ documents }) =>
      sections.map((section) => ({
        title: this.text[`Hdr_${section}`],
        descValue: this.read.hasRead(this.road.known, section, documents)
          ? this.bondText.Txt_eBondsProductDetails_VIEWED
          : this.bondText.Txt_eBondsProductDetails_REVIEW_REQUIRED,
        section,
        accordionBody_layoutName: drawers[section],
      })),
    );

  changeBondDetailsExpandStatus({
    payload: { bindedData },
  }: Tap<{ readonly bindedData: { readonly section: Section } }>): void {
    // Note first, then show: sections reads the note when it is worked out again.
    this.read.noteSection(this.road.known, bindedData.section);
    this.show();
  }

  // What it promises

  overview = (): readonly Line[] => {
    const { bond, text } = this;
    const { issuerSector, issuerCountry } = bond;
    // Asks for the limits of a purchase whatever the side of the order, since the line is about
    // the smallest buy and its steps.
    const { minimum, increment } = limitsOf(bond, 'BUY', this.appUtils);
    // A flag that is undefined leaves the callable line without a value, as opposed to false,
    // which reads as No. The last line needs both limits: a minimum of 5,000 and an increment of
    // 1,000 give "5,000 / 1,000", and one of them alone gives no value.
    return [
      ...this.facts.map(({ label: title, value }) => ({ title, value })),
      {
        title: text.Txt_eBondsProductDetails_Callable,
        value:
          bond.callableBondFlag === undefined
            ? undefined
            : text[`Txt_eBondsProductDetails_${bond.callableBondFlag ? 'Yes' : 'No'}`],
      },
      { title: text.Txt_eBondsProductDetails_Currency, value: bond.securityCurrencyCode },
      { title: text.Txt_eBondsProductDetails_Isin, value: bond.isinNumber },
      {
        title: text.Txt_eBondsProductDetails_Industry,
        value: lookUp(this.words.sectors, issuerSector, undefined),
      },
      {
        title: text.Txt_eBondsProductDetails_Country,
        value:
          issuerCountry &&
          countryNamed(issuerCountry, this.countryText, this.commonService.getCurrentLocale()),
      },
      {
        title: text.Txt_eBondsProductDetails_MinBuyIncrAmt,
        value: minimum && increment && `${minimum} / ${increment}`,
      },
    ];
  };

  /** For whoever doesn't know the words of the trade. */
  explanations = () =>
    this.facts.flatMap(({ label: question, about: answer }) => (answer ? [{ question, answer }] : []));

  /**
   * The bond's own risk rating comes first, if it has one. In each group after it just the first
   * line carries the group's label as section title, so a group of two facts gives one titled line
   * and one without.
   */
  rating = (): readonly Line[] => [
    ...(this.bond.riskRating
      ? [
          {
            title: this.text.Txt_eBondsProductDetails_ProdRiskRating,
            value: fillIn(this.text.Txt_ProdRiskRating, { rating: this.bond.riskRating }),
            note: this.text.Txt_AboutRisk,
          },
        ]
      : []),
    ...ratingsOf(this.bond, this.words.ratings, this.showsFitch).flatMap(({ label, facts }) =>
      facts.map(({ label: title, value }, place) => ({
        sectionTitle: place === 0 ? label : undefined,
        title,
        value,
      })),
    ),
  ];

  // What is special about it

  warnings = () =>
    this.road.live(() =>
      warningsOf(this.bond).map((warning) => ({
        title: this.words.warnings[warning].label,
        note: this.reviews.hasViewed(this.bond, warning)
          ? this.bondText.Txt_eBondsProductDetails_VIEWED
          : this.bondText.Txt_eBondsProductDetails_REVIEW_REQUIRED,
        imageIcon: 'c-warning',
        payload: warning,
      })),
    );

  features = (): readonly Line[] =>
    featuresOf(this.bond, this.words.features).map(({ label: title, about: note }) => ({ title, note }));

  /**
   * Warnings count as well as features, or the note that there is nothing would stand below a list
   * of warnings.
   */
  hasNoFeature = () => this.features().length === 0 && warningsOf(this.bond).length === 0;

  /** One that he has accepted stands there as he left it. */
  openWarning({ payload: warning }: Tap<Warning>): void {
    // Sets all three values together, so that the tick or choice made for one warning doesn't
    // carry over to the next.
    this.visit.set({
      warning,
      contingent: this.reviews.of(this.bond).contingentIndicator,
      hasAccepted: this.reviews.hasViewed(this.bond, warning),
    });
  }

  hasWarning = () => this.visit.has('warning');

  warningTitle = () => this.words.warnings[this.visit.need('warning')].label;

  warningText = () => this.words.warnings[this.visit.need('warning')].about;

  /**
   * Decides whether the option picker shows. The same code is tested in canGoOn and
   * closeBondDetailsSPPopup, so the three have to change together.
   */
  isContingent = () => this.visit.live(({ warning }) => warning === 'WITHCONTIGENT');

  contingentOptions = () =>
    this.visit.live(({ contingent }) =>
      this.warningSheetText.Contingent.map(({ code, value }) => ({
        title: value,
        isChosen: code === contingent,
        payload: code,
      })),
    );

  chooseContingent({ payload: contingent }: Tap<string>): void {
    // Sets the choice alone; the warning and the tick must outlast it, as canGoOn reads all three.
    this.visit.set({ contingent });
  }

  acceptance = () =>
    this.visit.live(({ hasAccepted }) => consentView(this.warningSheetText.Txt_Accept, hasAccepted));

  accept({ payload: { checked: hasAccepted } }: BoxTap): void {
    this.visit.set({ hasAccepted });
  }

  /**
   * The tick is enough for most warnings, but the contingent one needs a choice too. Ticked with
   * no option picked, it stays false; ticked with one picked, it turns true.
   */
  canGoOn = () =>
    this.visit.live(
      ({ hasAccepted, warning, contingent }) =>
        hasAccepted && (warning !== 'WITHCONTIGENT' || contingent !== undefined),
    );

  closeBondDetailsSPPopup(): void {
    const { contingent: contingentIndicator } = this.visit.state;
    const warning = this.visit.need('warning');
    // The choice goes along for the contingent warning alone. The others send an empty object,
    // because openWarning loads the stored choice whichever warning is opened.
    this.reviews.note(this.bond, warning, warning === 'WITHCONTIGENT' ? { contingentIndicator } : {});
    this.show();
  }

  // What there is to read

  documents = () =>
    this.road.live(({ documents }) =>
      documents.map((document) => ({
        title: this.titleOf(document, documents),
        note: this.reviews.hasViewed(this.bond, document.item)
          ? this.bondText.Txt_eBondsProductDetails_VIEWED
          : this.bondText.Txt_eBondsProductDetails_REVIEW_REQUIRED,
        imageIcon: 'c-document',
        payload: document,
      })),
    );

  openDocument({ payload: document }: Tap<BondDocument>): void {
    // Viewing is noted under the document's item before the papers open, so the list already says
    // so when he comes back.
    this.reviews.note(this.bond, document.item);
    this.show();
    this.papers.open(document);
  }

  sendProductDetailEmailFocusOut(): void {
    const { emailAddress } = this.letter.state;
    // An empty field, or one with nothing but spaces, isn't called mistyped: he may simply not
    // have begun. Text in which no address is found is.
    const isMistyped = emailAddress.trim() !== '' && this.mailing.addressIn(emailAddress) === undefined;
    this.letter.set({ isMistyped });
  }

  /**
   * Fills in the sending for the mailing base class, with the bond that the road knows at that
   * moment.
   */
  protected mailTo(emailAddress: string, whereToLook: string) {
    return this.advised.mailDocuments(this.bond, emailAddress, whereToLook);
  }

  // What the analytics hear

  getEbondsBondDetailSiteCatalyst = () =>
    tags.sectionOpened(this.read.hasReadAll(this.road.known, this.road.state.documents));

  getBondDetailsDocumentViewBtn = () => tags.documentOpened(this.text.Btn_eBondsProductDetails_DocTermView);

  /** The market has words of its own for these pages, and for what they lack those of all bonds. */
  private get words() {
    // Later spreads win, so the words of these pages replace those of all bonds where both have a
    // key. The coupon type is set last, because its text stands under another key here.
    const { bondText, text } = this;
    return wordsOf({
      ...bondText,
      ...text,
      Txt_eBondsProductDetails_CpTyp: text.Txt_eBondsProductDetails_CoupRateType,
    });
  }

  /** A prospectus that comes in parts is called by them. */
  private titleOf({ documentTypeKey, title }: BondDocument, all: readonly BondDocument[]): string {
    // Compares the part of each key before the first hyphen. With Prospectus and Factsheet there
    // are two kinds for two documents, and the plain name is used. With Prospectus and
    // Prospectus-A there is one kind for two, so the document keeps its own title to be told
    // apart.
    const kinds = new Set(all.map((one) => one.documentTypeKey.split('-')[0]));
    return documentTypeKey === 'Prospectus' && kinds.size === all.length
      ? this.text.Txt_eBondsProductDetails_DocProspectus
      : title;
  }

  private get bond(): BondRecord {
    return this.road.known.bond;
  }

  /**
   * Feeds both the overview and the explanations, so what is blanked here is blanked for the two
   * of them.
   */
  private get facts() {
    const bond = {
      ...this.bond,
      // They stand in one line.
      minimumTradingLot: undefined,
      lotSize: undefined,
      // What the smallest order brings, and not his.
      maturityAmount: undefined,
      estimatedAnnualCoupon: undefined,
    };
    return overviewOf(bond, this.words.facts, this.appUtils);
  }

  /**
   * Needs an explicit true: with no ebonds settings or no flag, Fitch stays hidden.
   */
  private get showsFitch(): boolean {
    return this.appStore.getGlobalConfig().functionsEligible.ebonds?.isShowFitch === true;
  }

  /** What he has read stands outside the road. */
  private show(): void {
    // Sets no value, but makes the live lists work themselves out again and so pick up the new
    // notes.
    this.road.set({});
  }
}
