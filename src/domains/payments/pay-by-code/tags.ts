import { addTags } from '#core/analytics/app-constants';

const page = (name: string) => ({ pageName: `MobileApp|R47|Cards|Card Payment|${name}` });

/** Of the two tabs. */
export const { qrcodeGenerator, barcodeGenerator } = addTags({
  qrcodeGenerator: page('QR Code'),
  barcodeGenerator: page('Barcode'),
});

export const shown = {
  self_serv: 'complete',
  self_serv_type: 'Payment & Transfer:Pay To Card Via Bar/QR Code:Financial',
};

/** Both tabs report by the QR code. */
export const notShown = { cust_error: 'Card Payment-QR Code|Unable to Load' };
