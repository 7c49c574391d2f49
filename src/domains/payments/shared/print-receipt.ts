/** What has this class is on the screen only. */
export const notPrinted = 'lv-print-hidden';

/** The phone's dialog, for the page that shows. */
export const printReceipt = (): void => print();
