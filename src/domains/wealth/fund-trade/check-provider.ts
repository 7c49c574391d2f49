/*
 * Puts the order to the bank and tells the pages what to show next. `preprocess` reads the draft,
 * keeps the bank's answer in the road's state as `reviewed`, and returns a key for the next step.
 * Care notice and concentration rows are worked out from that stored answer, so they make sense
 * only after it is there. Refusals and hindrances lie in the same state, from which the error
 * sheets take their headers and remedies.
 */
import { inject } from '@angular/core';
import { fillIn, joined } from '#base/text';
import { lookUp } from '#base/words';
import { FeatureLinks } from '#business/feature-links';
import type { Tap } from '#lumora/providers/calls';
import { careText } from '../shared/care-text';
import { missingAccounts } from '../shared/fund-accounts';
import type { Halves } from '../shared/fund-draft';
import { FundOrdersApi } from '../shared/fund-orders-api';
import { wishOf, lacksPayer } from '../shared/fund-purchase';
import type { Misfit } from '../shared/fund-records';
import type { Hindrance } from '../shared/hindrances';
import { halvesOf } from '../shared/investment-methods';
import { headerFor } from '../shared/process-errors';
import { vcValidationCheck } from '../shared/vc-validation';
import { FundReviewProvider } from './review-provider-base';
import * as tags from './tags';
import { concentrationText, orderText } from './texts';

declare module '#core/market/rule-service' {
  // Merged into the interface of the rule service, so that `this.rule` accepts this name with its
  // type.
  interface FeatureRules {
    /** Who comes from the search for money-market funds hears when he would put too much into one place. */
    isLvqConcentrationCheckSupported: boolean;
  }
}

/** What the customer has to read before the bank looks at his order, what it makes of that, and why it refuses one. */
export class FundTradeCheckFdm extends FundReviewProvider {
  private readonly orders = inject(FundOrdersApi);
  private readonly features = inject(FeatureLinks);
  private readonly orderText = this.texts(orderText);
  private readonly careWords = this.texts(careText);
  private readonly concentrationText = this.texts(concentrationText);

  // What the customer has to read

  hasInvestor = () => {
    // Comes before the question below, which has to be put to the resumed state and not to what
    // was there before.
    this.road.resume();
    return this.road.has('relationship');
  };

  factsConsent = () => this.readingConsent(this.text.Txt_KeyfactRead);

  override termsConsent = () => this.readingConsent(this.orderText.Txt_MFBuy_Terms_By_txt);

  getMFBuyTermsText = () => {
    // The first text is a plain title, the second an object with a label and an address: the row
    // shows the one and opens the other.
    const { Txt_MFBuy_Terms_By_Link: title, Txt_MFBuy_Terms_By_linkPage: terms } = this.orderText;
    return [{ title, imageIcon: 'c-document', payload: { title: terms.label, url: terms.url } }];
  };

  // What the bank makes of it

  buyDoneFromEvent() {
    // With key facts the bank isn't asked yet: that happens once the terms are accepted. Without
    // them the order goes to the bank at once.
    return this.hasKeyFacts ? ('keyfact' as const) : this.preprocess();
  }

  preprocess() {
    const { draft } = this.road;
    // A missing account ends the matter before a wish is formed. A draft from which no wish can be
    // formed comes to the same outcome, `openAccount`.
    const wish = missingAccounts(draft) ? undefined : wishOf(draft);
    if (!wish) return 'openAccount' as const;
    // Asked only when the accounts are there, so whoever lacks both account and payer hears of the
    // account first.
    if (lacksPayer(draft)) return 'noPayer' as const;
    return this.load(this.orders.preprocess(wish), {
      ok: (reviewed) => {
        // `draft` was taken before the call. If the amounts have changed since, the answer belongs
        // to another order: nothing is stored and no next step is named.
        if (!this.isStill(draft)) return undefined;
        // Returns before `reviewed` is set, so an unsuitable order never gets its answer into the
        // state.
        if (reviewed.misfit) return this.misfits(reviewed.misfit);
        // Has to come before the next line, since `careNotice` and `getConcentrationCheck` both
        // read `reviewed` from the state.
        this.road.set({ reviewed });
        // Care goes first. Its sheet calls `getConcentrationCheck` itself when the customer
        // proceeds, so the second check isn't lost.
        return this.careNotice ? 'care' : this.getConcentrationCheck();
      },
      failed: (why) => this.refused(why),
    });
  }

  /** With his offer, the order costs less, and so is priced anew. */
  useOffer() {
    // The flag must be in the draft before `preprocess` reads it, or the order would be priced
    // without the offer.
    this.road.change({ promoStatusFlag: true });
    return this.preprocess();
  }

  getConcentrationCheck() {
    const { once, monthly } = this.road.need('reviewed').concentrationCheckResult;
    // All three conditions must hold. With the rule on, `isFromTQ` set, no entry for once and one
    // for monthly, 0 + 1 is above 0 and the outcome is `concentration`; with no entries, or
    // without `isFromTQ`, it is `recap`.
    const isDue =
      this.rule('isLvqConcentrationCheckSupported') &&
      this.road.state.isFromTQ &&
      once.length + monthly.length > 0;
    return isDue ? 'concentration' : 'recap';
  }

  getMMFTrade500 = (): string => {
    const { concentrationText: text } = this;
    return joined(
      '<br><br>',
      text.Txt_AgreeConcCheck_Text1,
      text.Txt_AgreeConcCheck_Text2,
      text.Txt_AgreeConcCheck_Text3,
      text.Txt_AgreeConcCheck_Text4,
    );
  };

  generateConcentrationCheck = () => {
    const { fundName } = this.road.need('fund');
    const { once, monthly } = this.road.need('reviewed').concentrationCheckResult;
    const halves = [
      [this.text.Hdr_ConcentrationOnce, once],
      [this.text.Hdr_ConcentrationMonthly, monthly],
    ] as const;
    // Only the first row of each half carries the heading. Two entries for once and one for
    // monthly give three rows, with headings over the first and the third. An empty half gives
    // neither row nor heading. A threshold of 0 still gets its note, as only `undefined` leaves it
    // out.
    return halves.flatMap(([heading, items]) =>
      items.map(({ category, categoryResult, thresholdAdjustmentAmount: percent }, index) => ({
        sectionTitle: index === 0 ? `${heading} ${fundName}` : undefined,
        title: lookUp(this.text, `Lbl_${category ?? ''}`, this.text.Lbl_OtherCategory),
        value: this.resultIn(categoryResult),
        note:
          percent === undefined
            ? undefined
            : fillIn(this.text.Txt_Threshold, { percent: this.appUtils.amountFormatter(percent) }),
      })),
    );
  };

  needsCare = () => this.road.live(() => this.careNotice !== undefined);

  /**
   * The header is an empty string when there is no notice, while `careText` gives `undefined` and
   * `careRow` no rows.
   */
  careHeader = () => (this.careNotice ? this.careWords[this.careNotice.scHeader] : '');

  careText = () => this.careNotice && this.careWords[this.careNotice.scText];

  careRow = () =>
    this.careNotice
      ? [{ title: this.careWords[this.careNotice.scaLinkOut], imageIcon: 'c-people', payload: undefined }]
      : [];

  openAssessment = (): Promise<void> => this.features.open('LUMORA_SPECIALCARE');

  // What it refuses

  getErrorPageHeader = (): string => this.marketHeader ?? this.text.Hdr_Refused;
  notPlacedHeader = (): string => this.marketHeader ?? this.text.Hdr_NotPlaced;

  private get marketHeader(): string | undefined {
    // Without a refusal this is `undefined`, and both headers above fall back to their own text.
    const { refusal } = this.road.state;
    return refusal && headerFor(this.reasons, this.errorType(refusal.customCode));
  }

  /** Where the customer can put it right, if he can. */
  remedy = () =>
    this.road.live(({ hindrance }) =>
      hindrance
        ? [{ title: this.text[`Btn_${hindrance}`], imageIcon: 'c-portfolio', payload: hindrance }]
        : [],
    );

  putRight = ({ payload: hindrance }: Tap<Hindrance>) =>
    this.road.putRight(hindrance, this.road.need('relationship').relationshipId);

  /**
   * Names the relationship for which he is buying, so that the risk profile opens for the same
   * people.
   */
  ownRelationship = () => ({ cloakedRelNo: this.road.need('relationship').relationshipId });

  // What the analytics hear

  getErrorSitecatalystPage = () => this.refusalTag(this.road.state.refusal);

  TermsSitecatalyst = () =>
    tags.entered(
      ':terms and conditions',
      this.orderText.Hdr_MFBuy_PreProcess_Terms_Header,
      this.orderText.Btn_MFBuy_Terms_ConfirmButton,
    );

  /** The customer may have typed on while the bank was asked. */
  private isStill(asked: Halves): boolean {
    const { state } = this.road;
    // Compares the amounts half by half. If 100 was asked for once and the field now holds 200,
    // the answer is stale even when the monthly amount is the same.
    return halvesOf('both').every((half) => asked[half].amount === state[half].amount);
  }

  private resultIn(result: string): string {
    // Two results have words of their own; any other is shown just as the bank sent it.
    if (result === 'P') return this.text.Txt_P;
    return result === 'F' ? this.text.Txt_F : result;
  }

  /** What the customer has said of his plans stands against it: he can look that up. */
  private misfits(misfit: Misfit) {
    // The hindrance gives `remedy` its row on the error sheet, while the returned misfit serves as
    // the key for which sheet to open.
    this.road.set({ hindrance: 'profile' });
    return misfit;
  }

  private get careNotice() {
    // Read afresh from the state each time, so a new answer from the bank changes the notice too.
    // Before there is an answer the status passed on is `undefined`.
    return vcValidationCheck('others', 'BUY', this.road.state.reviewed?.vcStatus);
  }
}
