import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, noValue } from '#base/text';
import { lookUp } from '#base/words';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { Entry } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { PartnerProvider } from '../shared/partner-provider';
import { type HealthQuoteContent, HealthQuoteApi } from './health-quote';
import { exampleClick, privacyClick, quoteClick, summaryView } from './tags';
import { text } from './texts';

/** Tells the customer what a partner's health insurance would cost him. */
export class HealthQuoteFdm extends PartnerProvider<HealthQuoteContent> {
  protected readonly group = 'healthQuote';
  private readonly api = inject(HealthQuoteApi);
  private readonly text = this.texts(text);
  private readonly origin = this.flow((): { readonly deeplinkParam?: LinkParameters } => ({}));

  getVantreo({ params }: Entry) {
    if (Object.keys(params).length > 0) this.origin.begin({ deeplinkParam: params });
    return this.show();
  }

  hasQuotation = () => this.visit.live(({ content }) => content?.quotation !== undefined);

  lastQuotation = () => {
    const { quotation } = this.content;
    if (!quotation) return [];
    const { plan, quotedOn } = quotation;
    const amount = this.appUtils.formatCurrencyHelper(plan.currency, plan.monthly);
    const note = fillIn(this.text.Txt_LastQuotation, { day: showDay(quotedOn), amount });
    return [{ title: this.text.Lnk_LastQuotation, note, payload: quotation }];
  };

  chooseIllustration(): void {
    this.visit.set({ section: this.content.illustration });
  }

  openInsurerPrivacy(): void {
    this.openDocument({ payload: this.content.insurerPrivacy });
  }

  getQuotation() {
    const { smokerStatus } = this.content.plan;
    return this.send(this.api.getQuotation(smokerStatus, this.origin.state.deeplinkParam), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: (quotation) => {
        this.visit.set({ content: { ...this.content, quotation } });
        return 'quoted';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  quotation = (): readonly Line[] => {
    const { quotation } = this.content;
    if (!quotation) return [];
    const { reference, insuredPerson: name, age, plan, validUntil } = quotation;
    return [
      { title: this.text.Lbl_Reference, value: reference },
      { title: this.text.Lbl_Insured, value: fillIn(this.text.Txt_Age, { name, age }) },
      { title: this.text.Lbl_Smoker, value: lookUp(this.text, `Txt_${plan.smokerStatus}`, noValue) },
      ...this.linesOf(plan),
      { title: this.text.Lbl_ValidUntil, value: showDay(validUntil) },
    ];
  };

  getSummaryDocumentsSiteCatalyst = () => summaryView(this.name());
  getIllustrativeSiteCatalyst = () => exampleClick(this.name(), this.text.Btn_Illustration);
  getPiDataSiteCatalyst = () => privacyClick(this.name());
  getButtonvantreoSiteCatalyst = () => quoteClick(this.name());
}
