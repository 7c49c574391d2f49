/** How the bank knows the demo customer before he signs on. */
export const cardHolder = {
  /** Of his Platinum Card. */
  cardNumber: '4000000000000093',
  cvv: '123',
  expiry: '2029-08',
  /** Of the card that a partner brings out with the bank. */
  partnerCardNumber: '4000000000005566',
  /** Of the card that somebody else has had made out to him, with the word that they agreed on. */
  addOnCardNumber: '4000000000000101',
  securityWord: 'harbour',
  bornOn: '1985-04-12',
  postcode: '10115',
  taxNumber: '1234567',
  phone: '5550142',
};
