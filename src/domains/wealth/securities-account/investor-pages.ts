/*
 * Shows the questions on investing as a list of dropdowns and opens a sheet for the one tapped.
 * The provider remembers which question is open, so both sheets can share its title and options.
 * Answers are stored at the tap, and the list reads them back.
 */
import { block, call, close, formPage, onlyIf, open, pickerSheet, tagged, tell } from '#lumora/builders';
import { investor, markets, start } from './steps';
import { investorText, text } from './texts';

export const investorForm = formPage({
  title: investorText.Hdr_Investor,
  tag: investor.getMoreInfo,
  entry: onlyIf(markets.hasMarkets, start),
  intro: investorText.Txt_Investor,
  fields: [
    block('v2-input', {
      from: investor.investorQuestions,
      on: {
        labelClicked: call(
          investor.ask,
          { one: open('lvq-pg-secacc-option'), several: open('lvq-pg-secacc-options') },
          { kv: true },
        ),
      },
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(investor.getUserInfoNext, open('lvq-pg-secacc-review')),
    { enabled: investor.validatePage3 },
  ],
});

const asked = { titleFrom: investor.question, entry: onlyIf(investor.isAsking, start) };

/**
 * One answer settles the question, so the tap also closes the sheet.
 */
export const one = pickerSheet({
  ...asked,
  options: investor.options,
  onPick: tell(investor.setSelectedOption, { then: close() }),
});

/**
 * Taps only toggle here; Done has nothing left to save.
 */
export const several = pickerSheet({
  ...asked,
  options: investor.options,
  onPick: tell(investor.setIconOrButtonMutlipleSelectedOption),
  footer: [text.Btn_Done, close()],
});
