import { id, text } from '../fields';

/** What any step of a legacy flow can bring that stands still until the customer has proved who he is. */
export const stepUp = {
  /** The method that the bank has chosen. */
  defaultMfa: text,
  mfaDetails: [
    {
      mfaType: id,
      mfaTypeHeader: text,
      /** "true": the customer accepts first what messages cost him. */
      carrierRateDisclaimer: text,
      question: [
        {
          questionID: text,
          questionText: text,
          /** What his token has to sign. */
          challengeCode: text,
        },
      ],
    },
  ],
  /** "true": a method that he chooses is used at once. */
  isSuppressPage: text,
  /** "true": he may have a code from before. */
  isAlreadyHaveCode: text,
  /** Markup. */
  disclaimer: text,
  /** The page of the flow that the proof is for. */
  errorPage: text,
  /** Where the flow stands still, and where it goes on. */
  mfaInterdictedPage: text,
  mfaInterdictedToPage: text,
  /** "true": he has a soft token. */
  zvpRegistered: text,
  /** "Y": he has a DIGIPASS, and it is the one on this phone. */
  dP_activeReg: text,
  dP_deviceIDMatch: text,
  /** Whether a finger is proof enough for what is risky. */
  hrtEligibility: text,
  /** Reminds him of his security word. */
  secHintMessage: text,
};
