/*
 * Defines the sheets on which the customer picks a tenor or an offered rate, and the tip that
 * explains tenors. Tapping an option only ticks it through `terms`. The apply button commits what
 * is ticked and then closes the sheet, while cancel closes it without a commit.
 */
import {
  asSheet,
  block,
  close,
  formPage,
  into,
  onlyIf,
  open,
  paragraph,
  sheet,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { setUp, start, terms } from './steps';
import * as tags from './tags';
import { setUpText as text } from './texts';

const hasRates = onlyIf(setUp.hasRates, start);

export const tenor = asSheet(
  formPage({
    title: text.Lbl_Tenor,
    entry: hasRates,
    fields: [
      block('v2-option-picker', {
        from: into('options', terms.tenorOptions),
        on: { itemClicked: tell(terms.tickTenor) },
      }),
      way(text.Hdr_TenorTip, tagged(tags.sheetTaps.tip('Tenor'), open('lvq-pg-ebq-tenor-tip')), {
        icon: 'c-info',
      }),
    ],
    submit: [
      text.Bttn_Tenor_Apply,
      tagged(terms.getSiteCatOnSelectTenorApplyAction, tell(terms.chooseTenor, { then: close() })),
    ],
    cancel: [text.Bttn_Tenor_Cancel, tagged(tags.sheetTaps.tenor('Cancel'), close())],
  }),
);

export const tenorTip = sheet({ title: text.Hdr_TenorTip, blocks: [paragraph(text.Txt_TenorTip)] });

/**
 * Apply is enabled only while an offer is ticked, because its event stores the tick as it finds
 * it, even undefined. The tenor sheet can do without this: its commit falls back to the tenor
 * already chosen.
 */
export const interestRate = asSheet(
  formPage({
    title: text.Lbl_Interest,
    entry: hasRates,
    fields: [
      block('v2-option-picker', {
        from: into('options', terms.offerOptions),
        on: { itemClicked: tell(terms.tickOffer) },
      }),
    ],
    submit: [
      text.Bttn_Tenor_Apply,
      tagged(
        terms.getSiteCatOnSelectIntRateandStrikePriceApplyAction,
        tell(terms.getEbqSetUpInterestRateEvent, { then: close() }),
      ),
      { enabled: terms.hasOffer },
    ],
    cancel: [text.Bttn_Tenor_Cancel, close()],
  }),
);
