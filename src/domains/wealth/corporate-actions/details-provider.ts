/*
 * Turns the opened entitlement into the titles, rows and notes of the details page and of the
 * sheet for a figure. Everything is read from the road that the providers share, so an entitlement
 * must have been opened before. Two things are written back: the figure that was tapped and the
 * documents that were opened.
 */
import Big from 'big.js';
import { showDay } from '#base/days';
import { showPercent } from '#base/money';
import { fillIn, joined, noValue } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { CorporateActionProvider } from './provider-base';
import type { EntitlementDocument } from './records';
import type { Figure } from './road';
import * as tags from './tags';

/**
 * Names the text keys of each figure. `as const` keeps them as literal types, so that they can
 * index the texts.
 */
const figures = {
  currentHoldings: {
    title: 'Txt_ebonds_VCA_CurrentHoldingsTooltipHdr',
    value: 'Txt_ebonds_VCA_CurrentHoldingsTooltip',
  },
  nominalAmount: {
    title: 'Txt_ebonds_VCA_NominalAmtTooltipHdr',
    value: 'Txt_ebonds_VCA_NominalAmtTooltip',
  },
} as const;

/** One thing that a company asks, with the figures and documents by which customers decide. */
export class OpenedCorporateActionFdm extends CorporateActionProvider {
  securityName = () => this.entitlement.oldSecurityName;

  /**
   * A share shows its market and currency. A bond shows its coupon, when it matures, and its
   * currency; a perpetual one gets a fixed text, even if a maturity date came along.
   */
  getViewEntitlement = () => {
    const { securityType, marketName, oldSecurityCurrencyCode, ...bond } = this.entitlement;
    const { securitySubtype, couponRate, maturityDate, perpetualFlag } = bond;
    if (securityType !== 'Bonds') return joined(' | ', marketName, oldSecurityCurrencyCode);
    // Without the zeros that some replies end it with.
    const rate = showPercent(couponRate && new Big(couponRate).toFixed(), this.appUtils.format);
    // The rate is normalised by then: `toFixed()` without an argument writes 4.500 as 4.5, and
    // never with an exponent.
    return joined(
      ' | ',
      securitySubtype === 'ZERO_COUPON'
        ? this.text.Txt_ebonds_VCA_ZeroCoupon
        : joined(' ', rate, this.text.Txt_ebonds_VCA_Coupon),
      perpetualFlag
        ? this.text.Txt_Perpetual
        : maturityDate && fillIn(this.text.Txt_Matures, { date: showDay(maturityDate) }),
      oldSecurityCurrencyCode,
    );
  };

  description = () => this.entitlement.description ?? '';

  facts = () => {
    return [
      { title: this.text.Lbl_Action, value: this.kindOf(this.entitlement) ?? noValue },
      { title: this.text.Lbl_Until, value: showDay(this.entitlement.responseDate) },
      this.accountLine(),
    ];
  };

  /**
   * The payload is the key of the figure. It picks the amount here, and once `chooseFigure` has
   * stored it, the same key finds the title and text of the sheet.
   */
  figures = () =>
    this.road.live(({ entitlement }) =>
      (['currentHoldings', 'nominalAmount'] as const).map((payload) => ({
        title: this.text[figures[payload].title],
        value: entitlement && this.shown(entitlement[payload]),
        payload,
      })),
    );

  chooseFigure({ payload: figure }: Tap<Figure>): void {
    this.road.set({ figure });
  }

  hasFigure = () => this.road.has('figure');
  isOfHoldings = () => this.road.live(({ figure }) => figure === 'currentHoldings');
  isOfNominal = () => this.road.live(({ figure }) => figure === 'nominalAmount');
  /**
   * Needs a figure on the road, which is why the sheet checks `hasFigure` on entry.
   */
  figureName = () => this.text[figures[this.road.need('figure')].title];
  getBcaDetailsInfoTooltip = () => this.text[figures[this.road.need('figure')].value];

  hasDocuments = () => this.entitlement.doc.length > 0;

  /**
   * A document is known by its address, so two rows with the same address are marked as opened
   * together.
   */
  documents = () =>
    this.road.live(({ entitlement }) =>
      entitlement?.doc.map((payload) => ({
        title: payload.documentName,
        note: this.road.readHere.includes(payload.documentUrl) ? this.text.Txt_Opened : undefined,
        imageIcon: 'c-document',
        payload,
      })),
    );

  viewDocumentKESL({ payload: { documentName, documentUrl } }: Tap<EntitlementDocument>): void {
    const { entitlementNumber } = this.entitlement;
    // The address is kept with the number of the entitlement, so that it stays clear for which
    // offer it was read. A new array is set instead of changing the old one, and opening a
    // document twice adds a second pair.
    this.road.set({ read: [...this.road.state.read, [entitlementNumber, documentUrl]] });
    this.openPdf({ docTitle: documentName, docUrl: documentUrl });
  }

  // What the analytics hear

  getDetailsTaggingKESL = () => tags.shown('details', this.seen);
  getDocViewClickKESL = (document: EntitlementDocument) => tags.documentOpened(document, this.seen);
}
