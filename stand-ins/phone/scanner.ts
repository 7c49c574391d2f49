/** The scanner for QR codes. */
import { codesAround, personalCodes } from '../payment-codes';
import { element, showSheet } from './sheet';

interface Options {
  readonly screenHeader?: string;
  readonly scanInstruction?: string;
  readonly allowPromptPayQR?: boolean;
}

/** The customer holds the phone on a code, or closes the scanner: then the answer is empty. */
export async function scanCode({
  screenHeader = 'Scan',
  scanInstruction = '',
  allowPromptPayQR = false,
}: Options): Promise<string> {
  const codes: Readonly<Record<string, string>> = {
    ...codesAround,
    ...(allowPromptPayQR && personalCodes),
  };
  const hint = element('p', { textContent: scanInstruction });
  return codes[await showSheet(screenHeader, [hint], [...Object.keys(codes), 'Close'])] ?? '';
}
