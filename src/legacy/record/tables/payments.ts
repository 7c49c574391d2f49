export const payments = {
  getPnttThinCheck: '',

  getBarCodeRules: { barCodeMinLength: '15', barCodeMaxLength: '44', barCodeValidChar: '[0123456789]' },
  getbarCodeMsg1: 'Something went wrong and the bill payment could not be processed.',
  getbarCodeMsg2: 'Something went wrong and the tax payment could not be processed.',
  getbarCodeMsg3: 'Something went wrong and the utility payment could not be processed.',
  getbarCodeUnsuccess: 'BARCODE SCAN UNSUCCESSFUL',
  getbarCodeCancelButton: 'Cancel',
  getbarCodeErrorText:
    'The scanned barcode was not recognized. Please try again.' +
    '<div class="zvpMaxDeviceUserContain"><a id="goToManualScanBarCode" class="accountLink underline"> Enter the barcode manually</a></div>',
};
