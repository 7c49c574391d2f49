import type { FlowReply } from '#base/flow';

/** A reply that asks for a further proof of identity before the flow goes on. */
export interface MfaReply extends FlowReply {
  readonly transID: ChallengeId;
  /** The method that the bank has chosen. */
  readonly defaultMfa?: string;
  readonly mfaDetails?: readonly Method[];
  /** "true": a method that the customer chooses is used at once. */
  readonly isSuppressPage?: string;
  /** "true": the customer may have a code from before. */
  readonly isAlreadyHaveCode?: string;
  /** Markup. */
  readonly disclaimer?: string;
  /** The page of the flow that the proof is for. */
  readonly errorPage?: string;
  /** Where the flow goes on. */
  readonly mfaInterdictedToPage?: string;
  /** "true": the customer has a soft token. */
  readonly zvpRegistered?: string;
  /** "Y": the customer has a DIGIPASS, and it is the one on this phone. */
  readonly dP_activeReg?: string;
  readonly dP_deviceIDMatch?: string;
  readonly mfaErrorSkipID?: string;
}

export interface Method {
  readonly mfaType: string;
  readonly mfaTypeHeader?: string;
  readonly carrierRateDisclaimer?: string;
  readonly question?: readonly Question[];
}

export interface Question {
  readonly questionID: string;
  readonly questionText?: string;
  /** What the customer's token has to sign. */
  readonly challengeCode?: string;
}

/** What the bank calls its methods. */
export const methods = {
  sms: '2',
  hardwareToken: '3',
  softToken: '4',
  signing: '6',
  /** The customer calls the bank, which tells him a code. */
  call: '8',
  securityWord: '11',
  billingZip: '12',
  digipass: '15',
} as const;

const challenges = [
  'mfasecurityCheckpoint',
  'mfachooseMethod',
  'mfaenterOTP',
  'mfa3Method',
  'mfaenterCYOTA',
  'mfa_skip',
  'mfa_done',
  'mfa_review',
  // A customer who signed on with a finger confirms with it: that page is another family's.
  'highRiskTransaction',
  // So is the one on which he authorises a PIN of his soft token.
  'otpAuthenticate',
] as const;

type ChallengeId = (typeof challenges)[number];

export const isChallenge = (reply: FlowReply): reply is MfaReply =>
  challenges.some((id) => id === reply.transID);
