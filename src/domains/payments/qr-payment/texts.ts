import { map } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Texts = typeof content.PNT_ScanAndPay;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('postlogin', 'PNT_ScanAndPay', content.PNT_ScanAndPay);

/** What the list of accounts says that can pay. */
export const loadFromWords = () =>
  loadTexts('SnP_ScanQR_210').pipe(
    map((texts) => ({
      Lbl_From: texts.Lbl_SnP_ScanQR_210_TransferFrom,
      Lbl_Available: texts.Lbl_SnP_ScanQR_210_From_Account_AvblBalance,
      Lbl_Cancel: texts.Lbl_SnP_ScanQR_210_Cancel,
    })),
  );
