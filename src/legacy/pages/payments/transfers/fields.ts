/** Where the payment is entered: the pickers of who pays and who is paid, and the fields that the bank asks for by its own keys. */
export const [source, destination, place] = ['srcuuid', 'PT-ToDiv', 'PT-mandatory-fields'] as const;
export const [amount, tax, currency] = ['AMOUNT', 'TAXAMOUNT', 'CURRENCYOPTIONS'] as const;
export const [date, rhythm, end] = ['TRANSFERDATE', 'RECURRINGFREQUENCY', 'RECURRINGUNTILNOOFTXN'] as const;
export const [charges, message, email] = ['TRANSFERTYPE', 'PAYMENTDETAILS', 'PAYEEEMAIL'] as const;
/** Of money that goes abroad. */
export const speed = 'TRANSFEROPTIONSTTSTPKT';
/** Of somebody new. */
export const [payeeName, accountNumber, bankField] = ['PAYEENAME', 'ACCOUNTNUMBER', 'SORTCODE'] as const;
