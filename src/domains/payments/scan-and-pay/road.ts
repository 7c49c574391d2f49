import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { type Choice, type ScannedCode, type Source, zero } from './code';
import type { Receipt } from './scan-pay-service';

/** What the customer does at each address. */
export const steps = {
  scan: 'pnt/scanandpay_100',
  enable: 'pnt/scanandpay_200',
  pay: 'pnt/scanandpay_300',
  checkFields: 'pnt/scanandpay_400',
  result: 'pnt/scanandpay_700',
} as const;

type Mutable<Record> = { -readonly [Key in keyof Record]: Record[Key] };

interface Payment extends Mutable<Choice> {
  scannedQRCode?: ScannedCode;
  /** As it was read, for the bank to look at once more. */
  content: string;
  readonly payment: Submission<Receipt>;
  /** What was confirmed last. */
  sent?: { readonly source: Source; readonly amount: Decimal; readonly tip: Decimal };
}

/** From one code to the result of its payment. */
export const scanRoad = new Road(
  (scope): Payment => ({
    content: '',
    tip: zero,
    selectedCard: 0,
    selctedPurposeValue: '',
    payment: new Submission(scope),
  }),
  steps.scan,
);

/** The guard of the steps between the scan and the payment. */
export const whilePaying = scanRoad.step(({ scannedQRCode, payment }) => scannedQRCode && !payment.isSpent);

/** Nothing of the code before is left. */
export function beginWith(content: string, scannedQRCode: ScannedCode): void {
  scanRoad.end();
  const { amount, tip = zero } = scannedQRCode;
  Object.assign(scanRoad.state, { content, scannedQRCode, amount, tip });
}

/** What is chosen stays so, unless it can't pay any more. */
export function takeSources({ sources }: ScannedCode): void {
  const { state } = scanRoad;
  const chosen = state.scannedQRCode?.sources[state.selectedCard];
  state.scannedQRCode = state.scannedQRCode && { ...state.scannedQRCode, sources };
  state.selectedCard = sources.findIndex(({ srcuuid }) => srcuuid === chosen?.srcuuid);
}
