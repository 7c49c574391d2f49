/** In some markets customers sign on their phone, where it shows them whom they pay, before much money goes to somebody new. */
import Big from 'big.js';
import { type BankAmount, readDecimal } from '#base/money';
import type { IdentityAnswer, SigningRequest } from '#bridge/families/identity';
import { KT } from '../../record/record';
import { question } from '../device/question';
import { commonLogger } from '../log/log';
import { cancelPopup, showPopup } from '../page/popup';

export interface ToSign {
  readonly amount: BankAmount;
  /** As the phone's service knows it, such as "external". */
  readonly payeeType: string;
  readonly payeeName: string;
  readonly beneficiaryAccountId: string;
}

const markets: ReadonlySet<string | null | undefined> = new Set(['DEVAR', 'VOROZ']);

/** A broken setting must not switch it off. */
const threshold = () => readDecimal(KT.getPaymentTransmitContents()?.amount) ?? '10000';

export const isSignatureDue = ({ amount }: Pick<ToSign, 'amount'>): boolean =>
  markets.has(KT.getBusinessID()) && new Big(readDecimal(amount) ?? 0).gte(threshold());

/** The customer reads what he signs. */
const [rule, signature] = [question<{ isEnabled: boolean }>(), question<IdentityAnswer>(300_000)];

/** Answers whether the payment can be sent: signed, or where no signature is due. Else the customer knows why not. */
export async function transmitEnableChk(toSign: ToSign): Promise<boolean> {
  if (!isSignatureDue(toSign)) return true;
  try {
    const { checkRWDTransmitTSEnabled } = KT.digipassRwd;
    const { isEnabled } = await rule.ask(() =>
      checkRWDTransmitTSEnabled((enabled) => rule.settle({ isEnabled: enabled })),
    );
    if (!isEnabled || (await transmitTxnSign(toSign))) return true;
  } catch (error) {
    commonLogger(error);
  }
  showFailure();
  return false;
}

async function transmitTxnSign({ payeeType, payeeName, beneficiaryAccountId }: ToSign): Promise<boolean> {
  const details = { payeeType, payeeName, beneficiaryAccountId, requestDateTime: new Date().toISOString() };
  const request: SigningRequest = ['highvalue_transfer', 'transactionDetails', details];
  const { ktC3TransmitTxnSigning } = KT.digipassRwd;
  const { message } = await signature.ask(() => ktC3TransmitTxnSigning(request, signature.settle));
  return message === 'success';
}

function showFailure(): void {
  const { errorMsg = 'Transmit Failed for payments', errorCta = 'OK' } =
    KT.getPaymentTransmitContents() ?? {};
  showPopup({
    popupid: 'transmitFailPopup',
    content: errorMsg,
    leftLabel: errorCta,
    leftBtnFunc: () => cancelPopup(() => KT.presignon.getIsT58App() && KT.presignon.closeWebViewInT58()),
  });
}
