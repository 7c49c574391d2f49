/*
 * Builds the lists of fields in which a visitor proves his card and chooses a password. The lists
 * keep no state: each field reads its view from a method of the provider and reports typing and
 * leaving back through tell. The chosen means decides, by isByCvv or isByPin, which fields show.
 */
import { chips, field, heading, type Methods, open, tell } from '#lumora/builders';
import type { CardProofProvider } from './card-proof';
import { passwordText, proofText } from './texts';

type Proof = Methods<Omit<CardProofProvider, 'prepare'>>;

export const questionsButton = {
  icon: 'c-question',
  label: proofText.Lbl_A11Y_Questions,
  onTap: open('lvq-pg-signon-questions'),
};

interface CardPin {
  /**
   * Without a title, the list has no heading above the PIN.
   */
  readonly pinTitle?: string;
  /**
   * Has to agree with the provider's own longestPin, by which validatePinDetails decides whether a
   * PIN is sealed at all.
   */
  readonly longestPin?: number;
}

/** By which a visitor proves that a card is his. */
export const proofFields = (proof: Proof, { pinTitle, longestPin }: CardPin) => [
  field(proofText.Lbl_CardNumber, proof.cardField, tell(proof.enteredCardnumber), {
    kind: 'numeric-with-spaces',
    onLeave: tell(proof.leaveCardnumber),
  }),
  chips(proofText.Lbl_Proof, proof.meansOfProof, tell(proof.chooseMeans)),
  field(proofText.Lbl_CvvField, proof.cvvField, tell(proof.validateCvvDetails), {
    when: proof.isByCvv,
    maxLength: 3,
    onLeave: tell(proof.validateFocusOutCvvDetails),
  }),
  field(proofText.Lbl_DateOfBirth, proof.dateOfBirthField, tell(proof.dobEntered), {
    when: proof.isByCvv,
    kind: 'date-with-slash',
    onLeave: tell(proof.validateFocusOutDobDetails),
  }),
  ...(pinTitle ? [heading(pinTitle, { when: proof.isByPin })] : []),
  field(proofText.Lbl_PinField, proof.pinField, tell(proof.validatePinDetails), {
    when: proof.isByPin,
    maxLength: longestPin,
    onLeave: tell(proof.validateFocusOutPinDetails),
  }),
];

/**
 * The 20 is also the ceiling in forNewPassword.
 */
export const passwordFields = (proof: Proof) => [
  field(passwordText.Lbl_Password, proof.passwordField, tell(proof.enterPassword), {
    maxLength: 20,
    onLeave: tell(proof.leavePassword),
  }),
  field(passwordText.Lbl_Repeat, proof.repeatField, tell(proof.repeatPassword), {
    maxLength: 20,
    onLeave: tell(proof.leaveRepeat),
  }),
];
