import type { EntryOf, StepUpReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { type Having, listedOrNone } from '#base/told';

/** A reply that asks for a further proof of identity before the flow goes on. */
export type MfaReply = FormReply &
  StepUpReply & { readonly transID: ChallengeId; readonly mfaErrorSkipID?: string };

export type Method = Having<'mfaType', EntryOf<StepUpReply['mfaDetails']>>;
export type Question = EntryOf<Method['question']>;

/** Those by which the customer can prove himself. */
export const methodsIn = ({ mfaDetails }: StepUpReply): readonly Method[] =>
  listedOrNone('mfaType', mfaDetails);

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

export const isChallenge = (reply: FormReply): reply is MfaReply =>
  challenges.some((id) => id === reply.transID);
