/*
 * Lays out the trial of another amount or price for an order: a form, the bond's facts that unfold
 * inside it, and a sheet with the result. The form's entry sets up the trial that the other two
 * need, and each of them goes to the start step when what it shows is missing.
 */
import {
  accordion,
  asSheet,
  call,
  close,
  confirmSheet,
  details,
  enter,
  field,
  formPage,
  onlyIf,
  open,
  page,
  tell,
} from '#lumora/builders';
import { calculation, start } from './steps';
import { calculatorText, orderText as text, resultText } from './texts';

export const calculator = asSheet(
  formPage({
    title: calculatorText.Hdr_Calculator,
    entry: call(calculation.calculateRefresh, { ready: enter, lost: start }),
    fields: [
      field(text.Lbl_quantity, calculation.amountField, tell(calculation.enterAmount), {
        kind: 'amount',
        onLeave: tell(calculation.leaveAmount),
      }),
      field(text.Lbl_customerPrice, calculation.priceField, tell(calculation.enterPrice), {
        kind: 'amount',
        onLeave: tell(calculation.leavePrice),
      }),
      accordion({ from: calculation.getAdCalculatorBuy }, ({ head }) => [head('v2-label-icon-group', {})]),
    ],
    submit: [
      calculatorText.Btn_Calculate,
      call(calculation.calculate, { success: open('lvq-pg-eBondsAdCalculator-600') }),
      { enabled: calculation.canCalculate },
    ],
  }),
);

/** Below their heading. */
export const bondFacts = page({
  entry: onlyIf(calculation.isTrying, start),
  blocks: [details(calculation.bondLines)],
});

/**
 * Confirming writes the tried figures into the order's edit before everything closes. Cancelling
 * writes nothing, so the figures he typed are still there for another try.
 */
export const calculated = confirmSheet({
  title: resultText.Hdr_Result,
  entry: onlyIf(calculation.isCalculated, start),
  details: calculation.resultLines,
  note: calculation.orderDetail100SectionRefer,
  confirm: [resultText.Btn_Use, tell(calculation.useCalculated, { then: close('all') })],
  cancel: [resultText.Btn_Again, close()],
});
