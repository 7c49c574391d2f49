/*
 * Stands behind the pages of the health quote: it supplies their titles, rows and conditions, asks
 * the bank for a quotation and builds what analytics hear. `getVantreo` and `getDrawerContent` are
 * the two ways in, and both note the campaign first, so that `getQuotation` can send it later. The
 * content in the visit is the shared state. A new quotation is written into it, and so the landing
 * page's row and the result page read the same one. What sets this product apart from other
 * partners' covers is filled in for the base class through members such as `getContent` and `own`.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { Entry } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { PartnerProvider } from '../shared/partner-provider';
import { type HealthQuoteContent, HealthQuoteApi } from './health-quote';
import { exampleClick, privacyClick, quoteClick, summaryView } from './tags';
import { documentsText, landingText, text } from './texts';

/** Tells the customer what a partner's health insurance would cost him. */
export class HealthQuoteFdm extends PartnerProvider<HealthQuoteContent> {
  protected readonly group = 'healthQuote';
  protected readonly answerPage = 'lvq-pg-vantreo-faq-details-list';
  private readonly api = inject(HealthQuoteApi);
  private readonly text = this.texts(text);
  private readonly landingText = this.texts(landingText);
  private readonly documentsText = this.texts(documentsText);
  /** The offer that has brought the customer here, if one has. */
  private readonly origin = this.pageRoad((): { readonly campaignId?: string } => ({}));

  getVantreo({ params }: Entry) {
    this.noteOrigin(params);
    return this.show();
  }

  getDrawerContent({ params }: Entry) {
    this.noteOrigin(params);
    return this.enterQuote();
  }

  /**
   * Only a string counts as a campaign. Without one nothing is begun, and `origin` stays as it is.
   */
  private noteOrigin({ campaignId }: Entry['params']): void {
    if (typeof campaignId === 'string') this.origin.begin({ campaignId });
  }

  protected getContent = () => this.api.getContent();

  protected get own() {
    const { Hdr_AIASIG_Header: name, Txt_Product: words } = this.landingText;
    return { name, words, documents: this.documentsText.title };
  }

  /** The bank's words hold, where it has any. */
  private get landing() {
    // The order of the two spreads decides: if the bank sends only `Txt_Proceed`, `quoteWords`
    // shows the bank's text while `quoteTitle` keeps the app's.
    return { ...this.landingText, ...this.content.landing };
  }

  quoteTitle = () => this.landing.Txt_Personalised_quote;
  quoteWords = () => this.landing.Txt_Proceed;
  quoteButton = () => this.landing.Txt_Btn_Personalised_quote;

  /**
   * The content may not be there yet, hence the `?.`: that counts as having no quotation. The
   * result page asks this on entry.
   */
  hasQuotation = () => this.visit.live(({ content }) => content?.quotation !== undefined);

  /**
   * Gives a list of one row or none, as `ways` takes lists: without a quotation the row is simply
   * absent.
   */
  lastQuotation = () => {
    const { quotation } = this.content;
    if (!quotation) return [];
    const { plan, quotedOn } = quotation;
    // The plan's own currency comes first; the local one only fills in where the plan names none.
    const currency = plan.currency ?? this.appUtils.getLocalCurrency();
    const amount = plan.monthly && this.appUtils.formatCurrencyHelper(currency, plan.monthly);
    // The note needs both the day and the monthly amount. If either is missing the row still
    // appears, with its title alone.
    const note =
      quotedOn && amount && fillIn(this.text.Txt_LastQuotation, { day: showDay(quotedOn), amount });
    return [{ title: this.text.Lnk_LastQuotation, note, payload: quotation }];
  };

  /**
   * The illustration travels as the payload, so that a tap hands `chooseSection` a section, just
   * as the rows of benefits do.
   */
  example = () => {
    const { illustration: payload } = this.content;
    return payload ? [{ title: this.landing.bottomlistvalue2, imageIcon: 'c-calculator', payload }] : [];
  };

  /**
   * Has to name the same conditions as the rows under the "more" heading of the landing page. If a
   * row is added there and not here, it can end up without its heading. With questions alone, this
   * is true and one row follows.
   */
  hasMore = () =>
    this.content.sections.length > 0 || this.hasDocuments() || this.hasQuestions() || this.hasPrivacy();

  /**
   * Takes both the bank's switch and a paper to show. The switch is off only when the bank says
   * `false` outright, so a bank that says nothing leaves it on.
   */
  hasBankPaper = () => this.content.hasPapersInDrawer && this.hasPrivacy();
  hasInsurerPaper = () => this.content.hasPapersInDrawer && Boolean(this.content.insurerPrivacy);

  /**
   * The address is optional in the content; without one nothing happens.
   */
  openInsurerPrivacy(): void {
    const { insurerPrivacy: address } = this.content;
    if (address) this.openDocument({ payload: { title: this.text.Lnk_InsurerPrivacy, address } });
  }

  /**
   * Asks for a quotation with the smoker's choice and the campaign noted on the way in. The keys
   * that come back, such as 'quoted', are the ones the quote sheet maps to pages, so they have to
   * change together.
   */
  getQuotation() {
    // Whatever is not 'smoker', a missing plan or status included, goes out as 'non-smoker'.
    const status = this.content.plan?.smokerStatus === 'smoker' ? 'smoker' : 'non-smoker';
    return this.send(this.api.getQuotation(status, this.origin.state.campaignId), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: (quotation) => {
        // Must come before 'quoted' is returned: the result page checks `hasQuotation` on entry,
        // and would turn the customer away if the quotation were not yet in the content. The
        // spread keeps the rest of the content.
        this.visit.set({ content: { ...this.content, quotation } });
        return 'quoted';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /**
   * Gives the result page its lines in the order shown, with the plan's own between the smoker's
   * status and the last day. A part that the bank leaves out gives a line with no value.
   */
  quotation = (): readonly Line[] => {
    const { quotation } = this.content;
    if (!quotation) return [];
    const { reference, insuredPerson: name, age, plan, validUntil } = quotation;
    // The keys are the two values of `smokerStatus`; any other status finds no text and leaves its
    // line without a value.
    const statuses = { smoker: this.text.Txt_smoker, 'non-smoker': this.text['Txt_non-smoker'] };
    return [
      { title: this.text.Lbl_Reference, value: reference },
      { title: this.text.Lbl_Insured, value: name && age ? fillIn(this.text.Txt_Age, { name, age }) : name },
      { title: this.text.Lbl_Smoker, value: lookUp(statuses, plan.smokerStatus, undefined) },
      ...this.linesOf(plan),
      { title: this.text.Lbl_ValidUntil, value: validUntil && showDay(validUntil) },
    ];
  };

  /**
   * These ask for the name when called, not when the provider is built, so the tags carry the
   * product's name as it stands at that moment.
   */
  getSummaryDocumentsSiteCatalyst = () => summaryView(this.name());
  getIllustrativeSiteCatalyst = () => exampleClick(this.name(), this.landing.bottomlistvalue2);
  getPiDataSiteCatalyst = () => privacyClick(this.name());
  getButtonvantreoSiteCatalyst = () => quoteClick(this.name());
}
